// OutfitShop: how it is built, opened and stopped, and its carousel.
#include "outfits/outfitShop.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/outfitShopSheet.h"

namespace {

constexpr int rowCount = int(std::size(skins));
// A drag steps beyond 50 and a tap must stay under 30, so a move of 40 does neither.
constexpr double swipeDistance = 50, tapDistance = 30;
constexpr double musicFade = 1000;

// The first row with the profile's spine. The skin must be in the catalogue, as no match gives
// rowCount, one past the last card.
int wornRow(const ProfileManager& profile) {
    return int(std::ranges::find(skins, profile.getSkinSpine(), &Outfit::spine) - std::begin(skins));
}

// Not drawn, but still found by touches. The handler just answers true until another is assigned,
// as createTouchAreas does for the carousel.
Ref<Rectangle> newTouchArea(double width, double height) {
    const auto area = std::make_shared<Rectangle>(width, height);
    area->isVisible = false;
    area->hitTestable = true;
    area->onTouch = [](const Touch&) { return true; };
    return area;
}

} // namespace

// Members are initialised in the header's order, not this list's: `game` and `sheet` must be
// declared before `room`, and `worn` before `selected`, which copies it.
OutfitShop::OutfitShop(GameHud& hud)
    : hud(hud),
      game(hud.game),
      sheet(game.spriteLoader->get(sprites::outfitShop)),
      room(game, sheet),
      dog(game, -FittingRoom::wallX),
      carouselArea(newTouchArea(hud.visible.width(), 470)),
      worn(wornRow(*game.profileManager)),
      selected(worn),
      timers(game.timeline),
      stepTimers(game.timeline) {
    for (int row = 0; row < rowCount; ++row) {
        // A deque builds the card in place and leaves earlier ones where they are. With row 2
        // worn, row 0 is placed at -2 and row 3 at 1.
        cards.emplace_back(game, sheet, skins[row]).placeAt(row - selected);
        updateTag(row);
    }
    outfits->y = 30;
    stackCards();

    // The far hangers would show beside the shop while it grows and shrinks.
    const auto window = std::make_shared<Window>(hud.visible.width(), hud.visible.height());
    view->insert(newTouchArea(hud.visible.width(), hud.visible.height()));
    view->insert(window);
    window->insert(room.closet);
    window->insert(outfits);
    window->insert(room.stage);
    window->insert(dog.view);
    createTouchAreas(*view);
    updateButtons();
}

void OutfitShop::createTouchAreas(Group& group) {
    carouselArea->y = 200;
    carouselArea->onTouch = [this](const Touch& touch) {
        hearCarousel(touch);
        return true;
    };
    dog.dogTouchCatch->onTouch = [this](const Touch& touch) {
        if (isOpen && touch.phase == Phase::ended) describeSelected();
        return true;
    };
    group.insert(carouselArea);
    group.insert(dog.dogTouchCatch);
}

void OutfitShop::initialize(bool firstTime) {
    // The shop outlives visits to the gold and diamond shops, so its handlers are set on the first
    // entry only.
    if (firstTime) {
        hud.button(BarButton::equip).onRelease([this] { equip(); });
        hud.button(BarButton::buyOutfitWithGold).onRelease([this] { buy(Currency::gold); });
        hud.button(BarButton::buyOutfitWithDiamonds).onRelease([this] { buy(Currency::diamonds); });
    }
    isOpen = true;
    game.audioManager->playSound(
        {.cue = outfitShop_AudioData::outfitMusic, .channel = channels::musicCue, .loops = -1, .fadein = musicFade});
    game.audioManager->fadeOut(channels::music, musicFade);
    timers.newTimer(300, [this] {
        room.openCurtains();
        describeSelected();
    });
}

void OutfitShop::stop() {
    // The timers that would clear a step's flags are cancelled below, so the flags are cleared
    // here.
    isOpen = isScrolling = isStepHoldingHud = false;
    startTouchX.reset();
    timers.cancelAll();
    stepTimers.cancelAll();
}

void OutfitShop::exit() {
    // Comes first, so that an opening still waiting from initialize cannot follow the closing.
    stop();
    room.closeCurtains();
    dog.exit();
}

// The entry, a step and a change each call this at their end, and the HUD stays busy until neither
// flag holds it.
void OutfitShop::releaseHud() {
    if (!isChanging && !isStepHoldingHud) hud.hudIsBusy(false);
}

bool OutfitShop::isOwned(int row) const {
    // Ownership goes by product id, so outfits that share one become owned together.
    return game.profileManager->getPurchasedOutfits(std::string(skins[row].productID));
}

void OutfitShop::updateTag(int row) {
    using enum OutfitCard::Tag;
    if (!isOwned(row)) return cards[row].setTag(notOwned);
    cards[row].setTag(row == worn ? equipped : owned);
}

void OutfitShop::describeSelected() {
    dog.createSpeech(game.profileManager->getText({"outfits", "description", std::string(skins[selected].file)}));
}

// Buttons

void OutfitShop::updateButtons() {
    SlicedButton& equipButton = hud.button(BarButton::equip);
    SlicedButton& goldButton = hud.button(BarButton::buyOutfitWithGold);
    SlicedButton& diamondButton = hud.button(BarButton::buyOutfitWithDiamonds);
    const bool owned = isOwned(selected);
    equipButton.view->isVisible = owned;
    goldButton.view->isVisible = diamondButton.view->isVisible = !owned;

    // Toggle state 1 goes with an inactive button. The gold button has a textOff that names the
    // rank needed.
    const auto setActive = [](SlicedButton& button, bool isActive) {
        button.setToggleState(isActive ? 0 : 1);
        isActive ? button.activate() : button.deactivate();
    };
    if (owned) return setActive(equipButton, selected != worn);

    const Outfit& outfit = skins[selected];
    const ProfileManager& profile = *game.profileManager;
    goldButton.setText({.textOn = formatNumber(profile, outfit.gold),
                        .textOff = profile.getText({"requiresRank"}) + std::to_string(outfit.rank)});
    diamondButton.setText({.textOn = formatNumber(profile, outfit.diamond)});
    // Rank limits gold alone: for an outfit of rank 10, a player of rank 9 gets an inactive gold
    // button, while the diamond button is left as it is.
    setActive(goldButton, profile.getPlayerCurrentRank() >= outfit.rank);
}

void OutfitShop::showButtons(double delay) {
    // All three are moved, since updateButtons decides through `isVisible` which of them can be
    // seen.
    for (const BarButton name : buttons) hud.showButton(name, {.delay = delay});
}

void OutfitShop::hideButtons(double delay) {
    for (const BarButton name : buttons) hud.hideButton(name, {.delay = delay});
}

// The carousel

void OutfitShop::stackCards() {
    // The selected card goes in last, and nearer cards after farther ones. With five rows and row
    // 2 selected the order is 0, 1, 4, 3, 2.
    for (int row = 0; row < selected; ++row) outfits->insert(cards[row].view);
    for (int row = rowCount - 1; row >= selected; --row) outfits->insert(cards[row].view);
}

void OutfitShop::hearCarousel(const Touch& touch) {
    const bool hasEnded = touch.phase == Phase::ended || touch.phase == Phase::cancelled;
    // Done before the checks below, so a touch that ends during a step or a change still gives up
    // its focus.
    if (hasEnded) game.touches.freeFocus(touch.finger);
    if (!isOpen || isScrolling || isChanging) return;

    if (hasEnded) {
        // A cancelled touch is no tap, nor is a release straight after a swipe, which has emptied
        // `startTouchX`.
        if (startTouchX && touch.phase == Phase::ended) hearTap(touch);
        startTouchX.reset();
    } else if (touch.phase == Phase::began || startTouchX != touch.startX) {
        // After a swipe the same touch counts from its own start again, so a held drag keeps stepping.
        // A second finger is never measured from where the first one began.
        game.touches.setFocus(touch.finger, carouselArea);
        // The distance counts from where the finger came down. A drag from 100 to 151 steps once;
        // if it is held past the 200 ms of the step, its next move sets 100 again and the one
        // after that steps again.
        startTouchX = touch.startX;
    } else if (const double dragged = touch.x - *startTouchX; std::abs(dragged) > swipeDistance) {
        startTouchX.reset();
        game.touches.freeFocus(touch.finger);
        scrollOutfits(dragged < 0 ? 1 : -1);
    }
}

void OutfitShop::hearTap(const Touch& touch) {
    const double belowMiddle = touch.startY - hud.visible.height() / 2;
    // With a visible height of 960 the touch must begin strictly between 510 and 830.
    if (belowMiddle <= 30 || belowMiddle >= 350 || std::abs(touch.x - touch.startX) >= tapDistance) return;
    if (touch.startX != hud.centre().x) scrollOutfits(touch.startX > hud.centre().x ? 1 : -1);
}

bool OutfitShop::scrollOutfits(int direction) {
    if (selected + direction < 0 || selected + direction >= rowCount) return false;
    selected += direction;
    isScrolling = isStepHoldingHud = true;
    hud.hudIsBusy(true);
    describeSelected();
    game.audioManager->playSound({.cue = outfitShop_AudioData::slideHanger});
    // `selected` is the new row by now: going from 2 to 3, card 3 moves to offset 0 and card 2 to
    // -1.
    for (int row = 0; row < rowCount; ++row) cards[row].moveTo(row - selected, direction);
    stackCards();

    // A second step may begin after 200 ms, before the first has let go of the HUD. With steps at
    // 0 and 300 ms, the hold ends at 1100 and not at 800.
    stepTimers.cancelAll();
    stepTimers.newTimer(200, [this] {
        isScrolling = false;
        updateButtons();
    });
    stepTimers.newTimer(800, [this] {
        isStepHoldingHud = false;
        releaseHud();
    });
    return true;
}
