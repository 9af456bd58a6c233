/*
 * Moves the menu from state to state and ties the bars, the back stack and the talks to these
 * moves. changeState notes the wanted state as pending and runs the exit of the current one. That
 * exit has to call enterNext or enterInstead, at once or later, which makes the pending state
 * current and enters it. A request that comes in between waits in held until the entry has
 * returned. States are made at their first request and kept as long as the HUD.
 */
#include "hud/gameHud.h"

#include "base/log.h"
#include "core/game.h"
#include "core/scriptLine.h"
#include "hud/hudScript.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"

#include <utility>

namespace {

// Runs while the constructor prepares its base, so the host has its skin before HudMoves receives
// it. A skin for which no colours are found leaves the earlier ones in place.
HudHost& dressed(HudHost& host) {
    host.spineSkin = host.game.profileManager->getSkinSpine();
    if (const SkinColors* colors = stageSelect_colorData::getColors(host.spineSkin)) host.skinColors = *colors;
    return host;
}

} // namespace

GameHud::GameHud(HudHost& host)
    : HudMoves(dressed(host)), newsArrows(*this), speech(*this, newsArrows), listeners(game.bus) {
    hudIsBusy(true);
}

GameHud::~GameHud() {
    releasePanels();
    // The states were given a reference to this HUD, so they go while its members still exist. The
    // back actions capture it too, and the host outlives it.
    states.clear();
    host.backButtonActions = {};
}

void GameHud::initialize() {
    game.museumManager->initialize();
    upperHud.initialize();
    host.backButtonActions = {};
    host.backButtonActions.push([this] {
        host.screenPath = std::string(nameOf(host.rootState));
        changeState(root());
    });
    armButtons();
    listeners.listen<CollectMuseumProfit>([this](const CollectMuseumProfit& profit) {
        if (!host.hasLeftEarnings) changeState(hudState::CollectMuseumProfit{.ammount = profit.params.ammount});
    });
    listeners.listen<ScriptLine>([this](const ScriptLine& line) { answerScript(*this, line); });
}

void GameHud::armButtons() {
    if (SlicedButton* back = lowerHud.find(BarButton::back)) {
        back->onRelease([this] {
            host.screenPath.pop();
            goBack();
        });
    }
    upperHud.gold.button.onRelease([this] {
        hudIsBusy(true);
        host.screenPath = std::string(nameOf(host.rootState));
        changeState(hudState::BuyGoldMenu{});
    });
    upperHud.diamonds.button.onRelease([this] {
        hudIsBusy(true);
        changeState(hudState::BuyDiamondMenu{});
    });
    button(BarButton::museumCollect).onRelease([this] {
        hudIsBusy(true);
        game.museumManager->updateMuseumData();
        changeState(hudState::CollectMuseumProfit{.ammount = game.museumManager->getProfitProgress().totalAmmount});
    });
}

// The host's root state must be known to hudStates, as the answer is dereferenced unchecked.
HudRequest GameHud::root() const { return *game.hudStates->requestFor(nameOf(host.rootState)); }

HudState* GameHud::stateFor(const HudRequest& request) {
    // An unknown name leaves an empty slot, so the next request looks it up and logs again. The
    // keys are views, so the names must outlive the map.
    std::unique_ptr<HudState>& state = states[request.name];
    if (state) return state.get();
    if (const HudStates::Make* make = game.hudStates->find(request.name)) state = (*make)(*this);
    else logLine("nobody serves the HUD state " + std::string(request.name));
    return state.get();
}

void GameHud::changeState(HudRequest next) {
    if (pending || isEntering) {
        held = std::move(next);
        return;
    }
    // The currency and collect buttons make the HUD busy before they ask for a state. Without this
    // a request that nobody serves would leave it locked.
    if (!stateFor(next)) return hudIsBusy(false);
    // Set before exitState, which may call enterNext at once and would find nothing to enter.
    pending = next;
    beginExit();
    stateFor(current)->exitState(next);
}

void GameHud::enterNext(double delay) {
    timers.newTimer(delay, [this] { enterNext(); });
}

void GameHud::enterInstead(HudRequest other) {
    // If nobody serves the other state, the one first asked for is entered.
    if (pending && stateFor(other)) pending = std::move(other);
    enterNext();
}

void GameHud::enterNext() {
    if (!pending) return logLine("the HUD state " + std::string(current.name) + " went on without being asked to");
    lastState = current.name;
    current = *std::exchange(pending, std::nullopt);
    endExit();
    host.backButtonActions.dropWayTo(current.name);
    upperHud.showPurse();

    // Set before the message goes out, so that a listener's changeState is held as well.
    isEntering = true;
    game.bus.send(HudStateEntered{current.name});
    stateFor(current)->enterState(current);
    isEntering = false;
    // If C and then D are asked for while A leaves for B, held ends up as D: B is entered, then
    // left for D, and C is skipped.
    if (held) changeState(*std::exchange(held, std::nullopt));
}

void GameHud::hudIsBusy(bool flag, BusyOptions options) {
    host.isHudBusy = flag;
    if (flag) ++host.timesMadeBusy;
    upperHud.setIsBusy(options.upperHud.value_or(flag));
}

void GameHud::hearBackKey(const KeyEvent& key) {
    if (key.key == "back" && !key.isDown && !host.isHudBusy) goBack();
}

BackStack::Id GameHud::pushWayBack(HudRequest state) {
    const auto goBackTo = [this, state] {
        host.screenPath.pop();
        changeState(state);
    };
    return host.backButtonActions.pushOnce(goBackTo, state.name);
}

void GameHud::goOnWithPass() {
    hudIsBusy(true);
    host.map->nextUpdate();
}

void GameHud::checkForNewsArrows() {
    const auto pointAt = [this](const HudButton& target) {
        if (game.profileManager->getScreenUpdates(target.name())) createNewsArrow(target.name(), *target.view);
    };
    pointAt(upperHud.gold.button);
    pointAt(upperHud.diamonds.button);
    for (const BarButton name : lowerHud.allButtons()) pointAt(button(name));
    if (game.profileManager->getScreenUpdates("outfit")) announceOutfit();
}

void GameHud::announceOutfit() {
    toFront({colorCard, lowerHud.view});
    colorCard->alpha = 0;
    showCard(0.6, {.time = 300});
    // Being important, this talk stays until a tap on the card or the lower bar, and its callback
    // then takes the card away.
    diggerTalk({.text = game.profileManager->getText({"newOutfit"}),
                .type = Mood::shop,
                .finishOnIdle = true,
                .important = true,
                .callback = [this] { hideCard(); }});
}

void GameHud::changeSkin() {
    dressed(host);
    lowerHud.changeSkin();
    upperHud.changeSkin();
}
