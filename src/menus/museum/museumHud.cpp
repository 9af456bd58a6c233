/*
 * Keeps a running count of the museum's earnings between visits to the economy. The totals are
 * copied into amount and cap, one timer per active pack moves its fraction on, and each full coin
 * goes through refreshWallet(), which also decides whether the earnings popup must open. The
 * fractions live in the shared museum data, so a pause loses nothing. initialize() belongs after
 * the opening animation, and close() before the panel is let go, since the callbacks here reach
 * the HUD unless isClosed stops them.
 */
#include "museum/museumHud.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "museum/museumHall.h"

using artifactData::packCount;

namespace {

constexpr double tickTime = 100; // ms
// 60,000 / 100 = 600 ticks. A pack with a rate of 6 coins a minute gains 6 / 600 = 0.01 of a coin
// each tick, thus one coin every ten seconds.
constexpr double ticksPerMinute = 60'000 / tickTime;

/// Of a claim in a pack that earned before it.
ArtifactClaim::Kind laterKindOf(const PackData& claimed) {
    // Must be asked after claimArtifact(), so that the new find counts when the pack is tested for
    // being collected.
    return claimed.hasCollected() ? ArtifactClaim::Kind::completing : ArtifactClaim::Kind::middle;
}

} // namespace

MuseumHud::MuseumHud(GameHud& hud, double availableHeight)
    : hud(hud),
      game(hud.game),
      height(availableHeight),
      art(game),
      museum(game.museumManager->getMuseumHudData()),
      scrollView(game, {.width = hud.visible.width(),
                        .height = height,
                        .scrollHeight = museumHall::height,
                        .canBounce = false,
                        .background = {0, 0, 0}}),
      wallet(game, art),
      progressTimers(game.timeline) {
    // Has to come before the totals are copied and the shelves are built, as both read the data
    // that this call refreshes.
    game.museumManager->updateMuseumData();
    amount = museum.totalAmmount;
    cap = museum.totalCap;

    const Ref<Group> hall = museumHall::create(game, art);
    hall->x = hud.visible.width() / 2;
    // Packs count from 1, while packData and shelves count from 0: pack 1 is at index 0.
    for (int pack = 1; pack <= packCount; ++pack) {
        const Shelf& shelf = shelves.emplace_back(game, art, museum.packData[pack - 1]);
        shelf.view->y = museumHall::shelfY(pack);
        hall->insert(shelf.view);
    }
    scrollView.content->insert(hall);
    scrollView.setPosition(lowestPosition());
    view->insert(scrollView.view);
    createShade();

    wallet.show(amount, cap);
    walletGroup->insert(wallet.view);
}

void MuseumHud::createShade() {
    const auto shade = std::make_shared<Rectangle>(hud.visible.width(), 240);
    shade->gradient = Gradient{{0.07, 0, 0.1, 0}, {0.07, 0, 0.1, 0.9}};
    shade->anchorY = 1;
    shade->y = height / 2;
    view->insert(shade);
}

// Content moves up by going negative: a hall 2000 high in a view of 800 gives -1200. A hall that
// fits gives 0, which also keeps the lower bound of the clamp in scrollToShelf() from passing its
// upper one.
double MuseumHud::lowestPosition() const { return std::min(0.0, height - museumHall::height); }

void MuseumHud::scrollToShelf(int pack) {
    // The claim's title stands above the plaque, and must be in view too.
    constexpr double roomAboveTitle = 50;
    const double titleTop = museumHall::shelfY(pack) + ArtifactClaim::titleY - roomAboveTitle;
    scrollView.scrollTo(std::clamp(-titleTop, lowestPosition(), 0.0));
}

// refreshWallet() can close the screen here if the wallet is full. The claim still goes ahead,
// because the find has to reach the museum manager even when it is not shown.
void MuseumHud::initialize(const hudState::MuseumMenu& params) {
    scrollView.setPosition(lowestPosition());
    refreshWallet();
    const std::optional<int> slot = artifactData::getArtifactIndex(params.artifactName);
    if (params.newUnlock && slot && params.artifactPack >= 1 && params.artifactPack <= packCount) {
        claim(params.artifactPack, *slot);
    } else if (params.newUnlock && !isClosed) {
        // The state leaves the HUD busy when newUnlock is set and counts on the claim to free it.
        // With an unknown artifact or a pack out of range no claim runs, so it is freed here.
        hud.hudIsBusy(false);
    }
    // Comes after the claim, since packs are tested for being active at this point and the claimed
    // one may have just become so.
    resumeProgressTimers();

    // Timers stand still while the device sleeps, but the museum earns on.
    clockWatch.emplace(game, [this] { catchUp(); });
}

void MuseumHud::close() {
    isClosed = true;
    pauseProgressTimers();
}

// A cap of 0 means no wallet yet and never counts as full. A full wallet opens the popup unless
// earnings were left there before; then the museum stays open with its collect button active.
void MuseumHud::refreshWallet() {
    wallet.show(amount, cap);
    if (isClosed) return;
    const bool isFull = cap > 0 && amount >= cap;
    if (isFull) pauseProgressTimers();
    if (isFull && !hud.host.hasLeftEarnings) {
        // Closing first keeps the later callbacks of this screen from touching the buttons of the
        // state that follows.
        close();
        hud.changeState(hudState::CollectMuseumProfit{.ammount = cap});
    } else if (amount > 0) {
        hud.button(BarButton::museumCollect).activate();
    } else {
        hud.button(BarButton::museumCollect).deactivate();
    }
}

// Cancels before it starts, so that repeated calls cannot leave two timers on one pack and double
// its earnings.
void MuseumHud::resumeProgressTimers() {
    pauseProgressTimers();
    if (isClosed || museum.profitData.isComplete != false) return;
    for (int pack = 1; pack <= packCount; ++pack) {
        if (!museum.packData[pack - 1].isPackActive()) continue;
        shelves[pack - 1].bar.show(museum.profitData.percentCompleted[pack - 1]);
        progressTimers.newTimer(tickTime, forever, [this, pack] { tick(pack); });
    }
}

// The part above a whole coin is kept: with a step of 0.01, 0.995 becomes 1.005, pays one coin and
// goes on from 0.005.
void MuseumHud::tick(int pack) {
    double& fraction = museum.profitData.percentCompleted[pack - 1];
    fraction += museum.packData[pack - 1].rate / ticksPerMinute;
    if (fraction >= 1) {
        fraction -= 1;
        ++amount;
        wallet.popCoin();
        refreshWallet();
    }
    shelves[pack - 1].bar.show(fraction);
}

// During a claim the new totals must wait, or the wallet would show them ahead of the animation.
// endClaim() calls this again.
void MuseumHud::catchUp() {
    if (isClosed || isClaiming) return;
    game.museumManager->updateMuseumData();
    amount = museum.totalAmmount;
    refreshWallet();
    resumeProgressTimers();
}

void MuseumHud::claim(int pack, int slot) {
    // Read before claimArtifact(), which can make the pack active and so hide that this was its
    // first find.
    const bool isFirst = !museum.packData[pack - 1].isPackActive();
    game.museumManager->claimArtifact(pack, slot);
    if (isClosed) return;

    isClaiming = true;
    hud.hudIsBusy(true);
    scrollToShelf(pack);
    scrollView.lock(true);
    Shelf& shelf = shelves[pack - 1];
    shelf.lightUp();

    const PackData& claimed = museum.packData[pack - 1];
    const artifactData::PackRates& rates = artifactData::getPackRatesByNumber(pack);
    // cap is still the old one here. If it is 0, the first find also brings the start cap: 50 from
    // the find and a start cap of 100 would show as 150.
    const int firstBonus = rates.capFromFirst + (cap == 0 ? artifactData::startCap : 0);
    // Holds the raised cap back until the animation reports it; until then the wallet goes on with
    // the old one.
    const auto raiseCap = [this] {
        cap = museum.totalCap;
        refreshWallet();
    };
    artifactClaim.emplace(game, art,
                          ArtifactClaim::Params{.kind = isFirst ? ArtifactClaim::Kind::first : laterKindOf(claimed),
                                                .shelf = shelf,
                                                .slot = slot,
                                                .wallet = wallet,
                                                .rates = rates,
                                                .newRate = claimed.rate,
                                                .capBonus = isFirst ? firstBonus : rates.capFromComplete,
                                                .onCapBonus = raiseCap,
                                                .onEnd = [this] { endClaim(); }});
}

void MuseumHud::endClaim() {
    // Cleared before catchUp(), which would otherwise return at once and leave the wallet behind.
    isClaiming = false;
    scrollView.lock(false);
    if (!isClosed) hud.hudIsBusy(false);
    catchUp();
}
