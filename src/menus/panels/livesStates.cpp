/*
 * Shows the lives popup for losing a life, defending it with a shield or refilling lives. paramsOf
 * turns the request into what the popup shows, the popup grows and starts, and its callback moves
 * the HUD on, at which exitState shrinks it away.
 */
#include "panels/livesStates.h"

#include "hud/gameHud.h"
#include "panels/useEnergyHud.h"

namespace {

using namespace hudState;
using Show = UseEnergyHud::Show;

UseEnergyHud::Params paramsOf(const HudRequest& request) {
    if (const UseEnergy* loss = request.get<UseEnergy>()) {
        return {.show = loss->hasLifeShield ? Show::defendLife : Show::loseLife, .callback = loss->callback};
    }
    // A request of any other kind would give a null pointer here, so this must be called with
    // UseEnergy or GetEnergy.
    const GetEnergy& refill = *request.get<GetEnergy>();
    return {.show = Show::refillLife, .livesBefore = refill.currentLives, .callback = refill.callback};
}

/// The HUD stays busy throughout. The request's callback decides which state follows.
class LivesState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        hud.hudIsBusy(true);
        UseEnergyHud::Params params = paramsOf(request);
        // Without a callback nothing here would lead out of the busy HUD, so the root state comes
        // next.
        if (!params.callback) params.callback = [this] { hud.changeState(hud.root()); };
        popup = std::make_unique<UseEnergyHud>(hud.game, std::move(params));

        // Play is dimmed already. The map is not, and its title would show through behind the count.
        const bool isOnMap = hud.host.rootState == RootState::mainMenu;
        hud.showCard(isOnMap ? 0.8 : 0.6);
        hud.addPanel(popup->view);
        popup->view->y = hud.visible.top + hud.visible.height() / 3;
        hud.grow(popup->view, {.y = popup->view->y, .delay = 0, .onComplete = [this] { popup->initialize(); }});
        // A lost life hides the bars everywhere, while a refill leaves them on the map.
        if (request.is<UseEnergy>() || !isOnMap) {
            hud.hideBar(Bar::upper);
            hud.hideBar(Bar::lower);
        }
    }

    void exitState(const HudRequest&) override {
        constexpr double exitTime = 300;
        hud.hudIsBusy(true);
        // Read first, because the call below gives the popup away.
        const double y = popup->view->y;
        hud.shrinkAndRelease(std::move(popup), {.y = y, .time = 200});
        if (hud.currentState().is<GetEnergy>()) hud.hideCard({.delay = exitTime});
        hud.enterNext(exitTime);
    }

    std::unique_ptr<UseEnergyHud> popup;
};

} // namespace

void addLivesStates(HudStates& states) {
    states.add<UseEnergy, LivesState>();
    states.add<GetEnergy, LivesState>();
}
