/*
 * Plays the show of a claim as a schedule that the constructor sets up completely, with delays
 * counted from construction and chosen by the kind. Bonuses travel through `fly`, whose landing
 * callback updates the shelf's rate or reports the cap bonus. The callbacks hold `this` and
 * references to shelf, wallet and rates, so all of these must live as long as the timers run.
 * `end` closes every kind of show.
 */
#include "museum/artifactClaim.h"

#include "core/game.h"
#include "profile/language.h"
#include "profile/profileManager.h"

namespace {

constexpr double bonusSize = 60;
constexpr double fadeTime = 200; // ms

} // namespace

ArtifactClaim::ArtifactClaim(Game& game, const MuseumArt& art, Params given)
    : game(game),
      params(std::move(given)),
      flyingRate(game, "", {.fontSize = bonusSize, .color = rateColour}),
      capText(game, "+" + formatNumber(*game.profileManager, params.capBonus),
              {.fontSize = bonusSize, .color = walletColour}),
      title(game, game.profileManager->getText({params.kind == Kind::first ? "newCollection" : "collectionComplete"}),
            {.fontSize = bonusSize}),
      timers(game.timeline) {
    // Text and chest are centred as a pair with a gap of 5. A text 95 wide and a chest 45 wide get
    // x = -25 and 50, so they span -72.5 to 22.5 and 27.5 to 72.5.
    const Ref<Image> chest = art.parts.newImage("chestIcon", 2.0 / 3);
    chest->x = (capText.view->width() + 5) / 2;
    capText.view->x = -(chest->width() + 5) / 2;
    capGroup->insert(capText.view);
    capGroup->insert(chest);
    capGroup->alpha = flyingRate.view->alpha = title.view->alpha = 0;
    // Long translations shrink to the shelf, short ones keep their size: a title of 500 on a shelf
    // of 400 is scaled to 0.8.
    title.view->xScale = title.view->yScale = std::min(1.0, params.shelf.width / title.view->width());
    params.wallet.view->insert(capGroup);
    params.shelf.view->toFront(); // The title reaches up to the next shelf.
    params.shelf.view->insert(title.view);
    params.shelf.view->insert(flyingRate.view);

    // A flight lands 1,300 ms after its start, and the delays build on that. For `first`, the
    // flights land at 1,400, 3,150 and 4,600 ms, and the title fades from 4,700 to 4,900. The two
    // rate flights share one text, so the second must not start before the first has landed.
    switch (params.kind) {
    case Kind::first:
        timers.newTimer(100, [this] { params.shelf.revealName(); });
        // The label stops at the plain rate here; the second flight adds the extra for the first
        // artifact and brings it to `newRate`.
        timers.newTimer(100, [this] { flyRate(params.rates.rateFromNext, params.rates.rateFromNext); });
        timers.newTimer(1750, [this] { showTitle(); });
        timers.newTimer(1850, [this] { flyRate(params.rates.rateFromFirst, params.newRate); });
        timers.newTimer(3300, [this] { flyCapBonus(); });
        timers.newTransition(title.view, {.time = fadeTime, .delay = 4700, .alpha = 0, .onEnd = [this] { end(); }});
        break;
    case Kind::middle:
        timers.newTimer(100, [this] { flyRate(params.rates.rateFromNext, params.newRate); });
        timers.newTimer(1750, [this] { end(); });
        break;
    case Kind::completing:
        timers.newTimer(100, [this] { params.shelf.turnGolden(); });
        timers.newTimer(100, [this] { flyRate(params.rates.rateFromNext, params.newRate); });
        timers.newTimer(1750, [this] { showTitle(); });
        timers.newTimer(1850, [this] { flyCapBonus(); });
        timers.newTransition(title.view, {.time = fadeTime, .delay = 3250, .alpha = 0, .onEnd = [this] { end(); }});
        break;
    }
}

void ArtifactClaim::fly(const Ref<Group>& bonus, Point from, Point high, const Ref<Group>& goal,
                        std::function<void()> onLanding) {
    // The goal's x and y serve directly as the bonus's target, so both must lie in the same
    // coordinate space.
    bonus->x = from.x;
    bonus->y = from.y;
    // Four toggles of 150 ms run from 200 to 800 ms. The number must be even, or the bonus would
    // be invisible on its flight, which starts at 1,000 ms.
    const auto blink = [this, bonus] { timers.newTimer(150, 4, [bonus] { bonus->isVisible = !bonus->isVisible; }); };
    timers.newTransition(
        bonus, {.time = fadeTime, .x = high.x, .y = high.y, .alpha = 1, .transition = outQuad, .onEnd = blink});
    const auto land = [bonus, onLanding = std::move(onLanding)] {
        bonus->alpha = 0;
        onLanding();
    };
    timers.newTransition(bonus,
                         {.time = 300, .delay = 1000, .x = goal->x, .y = goal->y, .transition = inQuad, .onEnd = land});
    // The goal starts to swell 50 ms before the landing, is largest at 1,400 ms and is back to
    // normal at 1,800 ms.
    timers.newTransition(goal, {.time = 150, .delay = 1250, .xScale = 1.3, .yScale = 1.3, .transition = outQuad});
    timers.newTransition(goal, {.time = 200, .delay = 1600, .xScale = 1, .yScale = 1, .transition = inQuad});
}

void ArtifactClaim::flyRate(double bonus, double rateAfterwards) {
    Shelf& shelf = params.shelf;
    const Point artifact = shelf.placeOf(params.slot);
    flyingRate.setText("+" + formatNumber(*game.profileManager, bonus));
    fly(flyingRate.view, artifact, {artifact.x, artifact.y - 80}, shelf.rateLabel.view,
        [&shelf, rateAfterwards] { shelf.showRate(rateAfterwards); });
}

void ArtifactClaim::flyCapBonus() {
    MuseumWallet& wallet = params.wallet;
    // The slot is given in the shelf's coordinates but `capGroup` hangs in the wallet's view, so
    // the point is converted by way of content coordinates.
    const Point artifact = wallet.view->toLocal(params.shelf.view->toContent(params.shelf.placeOf(params.slot)));
    fly(capGroup, artifact, {0, -500}, wallet.countGroup, params.onCapBonus);
}

void ArtifactClaim::showTitle() {
    // The title starts at the height of the claimed slot and moves to `titleY` while it fades in.
    title.view->y = params.shelf.placeOf(params.slot).y;
    timers.newTransition(title.view, {.time = fadeTime, .y = titleY, .alpha = 1, .transition = outQuad});
}

void ArtifactClaim::end() {
    // `onEnd` must leave this object alive, since its kind and the bus are still read afterwards.
    params.onEnd();
    if (params.kind != Kind::middle) game.bus.send(ClaimFirstArtifact{});
}
