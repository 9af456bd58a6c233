/*
 * Runs two panels over the map, one for a new rank and one for a find. Both lock the map, show a
 * card, and free the HUD once the panel has grown. The rank panel borrows the level badge from the
 * upper bar, which flies to its place on the panel and on leaving flies back. The find panel
 * shrinks into a button of the lower bar before the next screen opens.
 */
#include "panels/progressStates.h"

#include "core/spineHelper.h"
#include "hud/gameHud.h"
#include "panels/rankUpHud.h"
#include "panels/unlockHud.h"
#include "profile/analyticsRecords.h"
#include "profile/profileManager.h"

namespace {

class RankUpState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.hudIsBusy(true, {.upperHud = true});
        panel = std::make_unique<RankUpHud>(hud, hud.panelWidth());
        hud.upperHud.endPrepForRankUp();
        hud.toFront({hud.upperHud.view});
        hud.addPanel(panel->view);
        // The badge leaves the upper bar for the HUD's own view, after the panel and before
        // `view_over`, so it can fly over the one and under the other.
        hud.view->insert(hud.upperHud.levelBadge);
        hud.view->insert(panel->view_over);
        hud.toFront({hud.lowerHud.view});
        panel->view_over->x = hud.centre().x;
        const double y = hud.centre().y + 25;
        panel->view_over->y = y + RankUpHud::badgeY;
        hud.host.map->lockMap();
        // The id is kept so that exitState can take this action off the back button.
        wayOn = hud.host.backButtonActions.pushOnce([this] { hud.goOnWithPass(); });
        hud.showCard();
        // The badge sets off at 300 ms and is animated from 1100, and the panel starts to grow at
        // 1500.
        hud.after(300, [this] { presentBadge(); });
        hud.grow(panel->view, {.y = y, .delay = 1500, .onComplete = [this] { offerReward(); }});
    }

    void presentBadge() {
        const Ref<SpineHelper>& badge = hud.upperHud.levelBadge;
        hud.hideTopSides();
        constexpr double scale = RankUpHud::badgeScale;
        flight.newTransition(badge, {.time = 600, .xScale = scale, .yScale = scale, .transition = outBack});
        flight.newTransition(badge,
                             {.time = 500, .x = panel->view_over->x, .y = panel->view_over->y, .transition = outQuad});
        // Growing takes 600 ms and the flight 500, so the badge is at rest by now.
        hud.after(800, [this] { panel->animateBadge(); });
    }

    void offerReward() {
        panel->dogAppear();
        panel->initialize();
        hud.hudIsBusy(false, {.upperHud = true});
    }

    void exitState(const HudRequest&) override {
        hud.hudIsBusy(true);
        hud.host.backButtonActions.remove(wayOn);
        hud.host.hasLeftRankUp = !hud.game.profileManager->hasLevelUpBeenClaimed();
        // Stops an arrival still under way, which would otherwise compete with the flight back.
        flight.cancelAll();
        panel->hideBadge();
        const double y = panel->view->y;
        // The panel is gone after 900 + 200 = 1100 ms, the badge then flies for 500, and the card
        // is hidden at 1600, before the next state at 1900.
        hud.shrinkAndRelease(std::move(panel),
                             {.y = y, .time = 200, .delay = 900, .onComplete = [this] { returnBadge(); }});
        hud.woosh({.delay = 760, .pitch = 80});
        hud.after(1600, [this] { hud.hideCard(); });
        hud.enterNext(1900);
    }

    void returnBadge() {
        UpperHudBar& bar = hud.upperHud;
        // `bar` belongs to the HUD, so the reference still holds when this runs after returnBadge
        // has returned.
        const auto settle = [this, &bar] {
            bar.returnBadge();
            // While the reward is unclaimed, the bar is made ready for the rank-up again.
            if (!hud.game.profileManager->hasLevelUpBeenClaimed()) bar.prepRankUp();
        };
        hud.showTopSides({.delay = 0, .transition = inExpo});
        flight.newTransition(bar.levelBadge, {.time = 500,
                                              .x = bar.badgePlace.x,
                                              .y = bar.badgePlace.y,
                                              .xScale = UpperHudBar::badgeScale,
                                              .yScale = UpperHudBar::badgeScale,
                                              .transition = inBack,
                                              .onEnd = settle});
    }

    std::unique_ptr<RankUpHud> panel;
    BackStack::Id wayOn = 0;
    Timers flight{hud.game.timeline}; ///< of the badge
};

class UnlockState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        hud.hudIsBusy(true);
        const double width = std::min(hud.panelWidth(), 550.0);
        panel = std::make_unique<UnlockHud>(hud, width, request.get<hudState::Unlock>()->record);
        hud.toFront({hud.upperHud.view});
        hud.addPanel(panel->view);
        hud.toFront({hud.lowerHud.view});
        hud.host.map->lockMap();
        hud.showCard();
        hud.liftUpperBar();
        const double y = hud.visible.top + hud.visible.height() / 3 + 140;
        hud.grow(panel->view, {.y = y, .delay = 0, .onComplete = [this] { present(); }});
    }

    void present() {
        panel->show();
        panel->initialize();
        hud.hudIsBusy(false, {.upperHud = true});
    }

    /// Whatever was asked for, the find is claimed and leads to its own screen.
    void exitState(const HudRequest&) override {
        hud.hudIsBusy(true);
        panel->stop();
        // Kept as a value, like `next` below, because flyInto gives the panel away before the
        // delayed step runs.
        const bool isArtifact = panel->isArtifact();
        if (!isArtifact) hud.game.bus.send(analytics::endedPolaroid(hud.host.area));
        claimFind(*hud.game.profileManager, panel->record);

        const HudRequest next = isArtifact ? HudRequest(hudState::MuseumMenu{.newUnlock = true,
                                                                             .artifactName = panel->artifactName,
                                                                             .artifactPack = panel->artifactPack})
                                           : HudRequest(hudState::PolaroidMenu{.newUnlock = true});
        flyInto(isArtifact ? BarButton::museum : BarButton::polaroid);
        hud.hideCard({.delay = 1000});
        hud.after(1300, [this, isArtifact, next] {
            hud.host.map->changeMapState(isArtifact ? HudMap::State::nonInteractive : HudMap::State::polaroid);
            hud.enterInstead(next);
        });
    }

    void flyInto(BarButton name) {
        const View& button = hud.button(name).view;
        button->isVisible = true;
        // The button is not yet in place, so the panel aims at where it will rest. With a resting
        // y of 40 and the button at 140, the offset from the button is -100.
        const double y = hud.lowerHud.positionsOf(name).onScreen;
        const Point place = button->toContent({0, y - button->y});
        const auto swallow = [this, name] {
            hud.hideButton(name, {.delay = 200, .transition = outBack});
            hud.showBar(Bar::upper);
        };
        // Takes 300 ms, half of the panel's flight, so the button is there before the panel
        // arrives.
        hud.showButton(name, {.time = 300});
        hud.shrinkAndRelease(std::move(panel), {.x = place.x, .y = place.y, .time = 600, .onComplete = swallow});
    }

    std::unique_ptr<UnlockHud> panel;
};

} // namespace

void addProgressStates(HudStates& states) {
    states.add<hudState::RankUp, RankUpState>();
    states.add<hudState::Unlock, UnlockState>();
}
