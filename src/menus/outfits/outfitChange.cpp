// OutfitShop: buying an outfit, and putting it on behind the curtains.
#include "core/game.h"
#include "hud/gameHud.h"
#include "outfits/outfitShop.h"
#include "profile/achievementManager.h"
#include "profile/analyticsRecords.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

// In ms from the start of a change.
constexpr double dressTime = 750, revealTime = 1500, releaseTime = 1900, cheerTime = 2000;
// A purchase waits this long before changeOutfit starts the times above, so its curtains open 300
// + 1500 = 1800 ms after the press and the change ends after 2200.
constexpr double changeDelay = 300; // ms from a purchase

} // namespace

void OutfitShop::equip() {
    if (isChanging || selected == worn) return;
    // The profile takes the new skin before the curtains move, while `worn` keeps the old row
    // until revealOutfit, because changeOutfit still needs it to find the card that gives up its
    // equipped tag.
    game.profileManager->saveTogether([this] { wearSelected(); });
    lockForChange();
    changeOutfit();
    cards[selected].squash();
}

void OutfitShop::buy(Currency currency) {
    if (isChanging || isOwned(selected)) return;
    ProfileManager& profile = *game.profileManager;
    const Outfit& outfit = skins[selected];
    const Price price = currency == Currency::gold ? Price{.gold = outfit.gold} : Price{.diamonds = outfit.diamond};
    const auto giveOutfit = [&] {
        profile.purchaseOutfitCurrency(std::string(outfit.productID));
        wearSelected();
        game.achievementManager->recordStats({.category = "outfits_purchased_total", .type = "total", .value = 1});
    };
    // A refused payment leads to the shop for that currency. `isChanging` is still false here, so
    // the purchase can be tried again on the way back.
    if (!profile.pay(price, giveOutfit)) {
        hud.hudIsBusy(true);
        if (currency == Currency::gold) return hud.changeState(hudState::BuyGoldMenu{});
        return hud.changeState(hudState::BuyDiamondMenu{});
    }

    lockForChange();
    profile.saveData();
    reportPurchase(currency);
    game.audioManager->playSound({.cue = outfitShop_AudioData::makePurchase});
    // Hidden at once, before hideButtons moves them away. updateButtons makes the fitting one
    // visible again in revealOutfit.
    for (const BarButton name : buttons) hud.button(name).view->isVisible = false;
    // Two outfits may share a product id. The bought one's own tag changes with the curtains.
    for (int row = 0; row < std::ssize(cards); ++row) {
        // The selected row is not yet `worn`, so updateTag would show it as owned at once and
        // spoil the flip.
        if (row != selected) updateTag(row);
    }

    timers.newTimer(changeDelay, [this] {
        hideButtons();
        changeOutfit();
    });
}

/// In the profile. The digger changes behind the curtains later.
void OutfitShop::wearSelected() { game.profileManager->setSkin(std::string(skins[selected].file)); }

void OutfitShop::reportPurchase(Currency currency) {
    const Outfit& outfit = skins[selected];
    const bool isGold = currency == Currency::gold;
    const analytics::Spending spending{.spendPath = hud.host.getScreenPath() + "/outfit_" + std::string(outfit.spine),
                                       .spendValue = isGold ? outfit.gold : outfit.diamond,
                                       .spendRank = game.profileManager->getPlayerCurrentRank()};
    game.bus.send(isGold ? analytics::goldSink(analytics::SpendType::skin, spending)
                         : analytics::diamondSink(spending));
}

// `isChanging` turns away equip, buy and the carousel. Forgetting the touch start keeps a drag
// under way from being measured after the change.
void OutfitShop::lockForChange() {
    isChanging = true;
    startTouchX.reset();
    hud.hudIsBusy(true);
}

void OutfitShop::changeOutfit() {
    room.closeCurtains();
    hud.hideBar(Bar::upper);
    hud.hideBar(Bar::lower);
    cards[selected].flipTag(OutfitCard::Tag::equipped);
    cards[worn].flipTag(OutfitCard::Tag::owned);

    // These four count from the same moment and run on `timers`, so stop() drops those still
    // pending.
    timers.newTimer(dressTime, [this] { dressDigger(); });
    timers.newTimer(revealTime, [this] { revealOutfit(); });
    timers.newTimer(releaseTime, [this] {
        // Cleared first, because releaseHud leaves the HUD busy while it is set.
        isChanging = false;
        releaseHud();
    });
    timers.newTimer(cheerTime, [this] { game.audioManager->playSound({.cue = outfitShop_AudioData::diggerHappy}); });
}

void OutfitShop::dressDigger() {
    game.audioManager->playSound({.cue = outfitShop_AudioData::changeOutfit});
    room.createDigger();
    hud.changeSkin();
}

void OutfitShop::revealOutfit() {
    room.openCurtains();
    hud.showBar(Bar::upper, {.time = 300});
    hud.showBar(Bar::lower, {.time = 300});
    // Must come before updateButtons, which compares the two rows to make the equip button
    // inactive.
    worn = selected;
    updateButtons();
    showButtons();
}
