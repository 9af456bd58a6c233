/*
 * Moves the two bars, their buttons, the card and the digger as the HUD changes from one state to
 * the next. A state's `enterState` builds its look from the request, and its `exitState` takes it
 * down and ends with `enterNext`, whose delay leaves time for the leaving animations. Most exits
 * raise the busy flag, and the states that wait for the player lower it once their entrance is far
 * enough. Work put off with `after` runs later than the call that asked for it, so it must hold
 * its own copy of what it needs from the request.
 */
#include "hud/barStates.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/earnedExperience.h"
#include "profile/museumManager.h"

#include <utility>

namespace {

using enum BarButton;
using namespace hudState;

constexpr BarButton menuButtons[] = {settings, polaroid, museum, shop};

void hideMenuButtons(GameHud& hud) { hud.hideButtonsInTurn({settings, polaroid, museum, shop}); }

void bringBarsToFront(GameHud& hud) {
    hud.toFront({hud.colorCard, hud.upperHud.view, hud.lowerHud.view, hud.newsArrowsGroup});
}

/// The digger makes room as the menu buttons leave.
void sinkDigger(GameHud& hud) {
    hud.after(210, [&hud] {
        hud.animateDigger(portrait::moveDown);
        hud.lowerDigger();
    });
}

/// Every HUD starts here, so the exit is what brings the bars in.
class OffscreenState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.hudIsBusy(true);
        hud.hideBar(Bar::upper);
        hud.hideBar(Bar::lower);
        if (hud.colorCard->isVisible) hud.hideCard({.time = 400, .delay = 150});
    }

    void exitState(const HudRequest& next) override {
        constexpr double delay = 250;
        hud.hudIsBusy(true);
        // For these requests the digger is put away and lowered in no time, before a bar can show
        // it. For the others it appears after the same 250 as the bars.
        if (next.is<PauseMenu, VictoryMenu, GameBuyEnergy, GameBuyUndo, OutfitShop>()) {
            hud.diggerAway({.time = 0, .delay = 0});
            hud.lowerDigger({.time = 0});
        } else {
            hud.after(delay, [this] { hud.showDigger(); });
        }
        if (next.is<PauseMenu, VictoryMenu, GameBuyUndo>()) hud.hideTopSides({.time = 0});
        // The victory menu gets no bars here, because its own state brings in the lower one when
        // the show is over.
        if (!next.is<VictoryMenu>()) {
            hud.showBar(Bar::lower, {.delay = delay});
            hud.showBar(Bar::upper, {.delay = delay});
            hud.woosh({.delay = delay, .pitch = 120, .volume = 70});
        }
        hud.enterNext(400);
    }
};

/// The map shows what has changed, and the player waits.
class NonInteractiveState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.hideCard({.time = 350});
        for (const BarButton name : hud.lowerHud.allButtons()) hud.hideButton(name, {.delay = 50});
        // The height is checked when the delay has passed, not now, so it reflects where the
        // digger stands by then.
        hud.after(50, [this] {
            if (hud.isDiggerTall()) hud.animateDigger(portrait::moveDown);
            hud.lowerDigger();
        });
        hud.animateDigger(portrait::idle, {.delay = 500});
    }

    void exitState(const HudRequest&) override { hud.enterNext(50); }
};

// The exit undoes what `letPlayerIn` grants: the busy flag, the idle map and the museum's popups.
// Whoever adds a permission to one should add its withdrawal to the other.
class MainMenuState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        if (const std::optional<Talk>& speech = request.get<MainMenu>()->diggerSpeech) {
            // The talk is copied into the function, since the request need not live until the
            // delay is over.
            hud.after(500, [this, talk = *speech] { hud.diggerTalk(talk); });
        }
        bringBarsToFront(hud);
        double time = 300;
        for (const BarButton name : menuButtons) {
            hud.button(name).view->isVisible = true;
            hud.showButton(name, {.time = time});
            // The buttons arrive one after the other: settings takes 300, polaroid 360, museum 420
            // and shop 480.
            time += 60;
        }
        hud.placeButton(back, false);
        hud.woosh({.delay = 100, .pitch = 120});
        hud.animateDigger(portrait::moveUp, {.then = portrait::idle});

        // A portrait that is already tall gives the player control at once. Otherwise control
        // waits for the end of the rise, so that no tap lands in the middle of it.
        if (hud.lowerHud.portraitFrame->y == LowerHudBar::tallY) {
            hud.raiseDigger();
            letPlayerIn();
        } else {
            hud.raiseDigger({.onComplete = [this] { letPlayerIn(); }});
        }
    }

    void letPlayerIn() {
        showExperience(hud.game, hiddenExperience(hud.game));
        hud.hudIsBusy(false);
        hud.host.map->changeMapState(HudMap::State::idle);
        hud.game.museumManager->setCanShowPopup(true);
    }

    void exitState(const HudRequest&) override {
        hud.hudIsBusy(true);
        hud.host.map->changeMapState(HudMap::State::nonInteractive);
        hud.game.museumManager->setCanShowPopup(false);
        hideMenuButtons(hud);
        hud.woosh({.delay = 40, .pitch = 120});
        sinkDigger(hud);
        hud.woosh({.delay = 310});
        hud.enterNext(300);
    }
};

/// Only the card and the back button. It leaves the busy flag to whoever asks for it.
class SimpleMenuState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.showCard();
        hud.showButton(back);
    }

    void exitState(const HudRequest&) override {
        hud.hideCard();
        hud.hideButton(back, {.delay = 10});
        hud.enterNext(300);
    }
};

// Shows the settings button alone, and lowers the busy flag only after 500, when the digger has
// had time to sink.
class JustSettingsState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.host.screenPath.push("justSettings");
        hud.showButton(settings, {.delay = 50});
        hud.after(50, [this] {
            if (!hud.isDiggerTall()) return;
            hud.animateDigger(portrait::moveDown, {.then = portrait::idle});
            hud.lowerDigger();
        });
        hud.after(500, [this] { hud.hudIsBusy(false); });
    }

    void exitState(const HudRequest& next) override {
        hud.hudIsBusy(true);
        // The main menu shows the settings button too, so on the way there it stays. Any other
        // state hides it and gets a way back to this one.
        if (!next.is<MainMenu>()) {
            hud.pushWayBack(JustSettings{});
            hud.hideButton(settings, {.time = 300});
        }
        hud.enterNext(350);
    }
};

/// The digger says the steps one after the other, and each waits for a tap. The map then goes on with its pass.
class TutorialState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        // The script is kept as a member because later steps are read from it long after the
        // request has been handled.
        script = *request.get<Tutorial>();
        hud.hudIsBusy(true);
        hud.showCard(0.4);
        if (script.setScene) script.setScene();
        showStep(0);
    }

    void showStep(std::size_t index) {
        const std::vector<TutorialStep>& steps = script.sequence;
        // The end is tested before a step is read, so an empty sequence completes at once.
        if (index == steps.size()) {
            if (script.completeTutorial) script.completeTutorial();
            if (hud.host.map) hud.host.map->nextUpdate();
            return;
        }
        const TutorialStep& step = steps[index];
        const TutorialStep* following = index + 1 < steps.size() ? &steps[index + 1] : nullptr;
        // The function remembers the visit in which its step was shown. If the state was left
        // meanwhile, say with visit 0 remembered and 1 current, a late tap does nothing instead of
        // reading a script that has been emptied.
        const auto goOn = [this, index, thisVisit = visit] {
            if (thisVisit == visit) showStep(index + 1);
        };
        // The flags join neighbouring steps of the same type into one animation. For the types A,
        // A, B the second step skips its opening, the first does not finish on idle, and only the
        // third plays idle. The arrow is dropped just after a highlighted step that no highlighted
        // step follows.
        closeStep = hud.diggerTalk({.text = step.speech,
                                    .type = step.type,
                                    .skipAnim = index > 0 && steps[index - 1].type == step.type,
                                    .finishOnIdle = !following || following->type != step.type,
                                    .playIdle = !following,
                                    .important = true,
                                    .highlight = step.highlight,
                                    .shouldKeepNewsArrow = !step.highlight || (following && following->highlight),
                                    .levelButton = step.levelButton,
                                    .callback = goOn});
    }

    void exitState(const HudRequest& next) override {
        hud.hudIsBusy(true);
        ++visit; // A step that is still open is closed, and no other follows it.
        // The count has gone up before this call, so if closing the step runs its callback, that
        // callback finds another visit and shows nothing. The exchange clears the member first, so
        // the step cannot be closed twice.
        if (closeStep) std::exchange(closeStep, nullptr)();
        hud.removeNewsArrow(Talk{}.highlightName);
        script = {};
        if (!next.is<RankUp, ForceButton, MuseumMenu>()) hud.hideCard();
        hud.hideButton(back, {.delay = 10});
        hud.enterNext(300);
    }

    Tutorial script;
    std::function<void()> closeStep;
    int visit = 0;
};

// Leaves one named button usable and switches off the other buttons of the lower bar and the two
// currency buttons. The name is kept until the exit, which needs it to remove the arrow.
class ForceButtonState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        forced = request.get<ForceButton>()->button;
        for (const BarButton name : hud.lowerHud.allButtons()) {
            if (nameOf(name) != forced) hud.button(name).deactivate();
        }
        for (ImageButton* currency : {&hud.upperHud.gold.button, &hud.upperHud.diamonds.button}) {
            if (currency->name() != forced) currency->toggle(false);
        }
        hud.showCard();
        bringBarsToFront(hud);
        for (const BarButton name : menuButtons) {
            hud.button(name).view->isVisible = true;
            hud.showButton(name);
        }
        hud.placeButton(back, false);
        hud.animateDigger(portrait::moveUp.looping(), {.then = portrait::idle, .thenAfter = 500});
        const auto pointAtMuseum = [this] {
            hud.createNewsArrow(forced, *hud.button(museum).view);
            hud.hudIsBusy(false);
        };
        // The busy flag falls only when the rise has ended, together with the arrow's arrival.
        hud.raiseDigger({.time = 400, .transition = outBack, .onComplete = pointAtMuseum});
    }

    void exitState(const HudRequest&) override {
        hud.hudIsBusy(true);
        hud.game.museumManager->setCanShowPopup(false);
        // The exit activates the buttons without asking which were off, so it need not know what
        // the entrance changed.
        for (const BarButton name : hud.lowerHud.allButtons()) hud.button(name).activate();
        hud.upperHud.gold.button.activate();
        hud.upperHud.diamonds.button.activate();
        hud.removeNewsArrow(forced);
        hideMenuButtons(hud);
        sinkDigger(hud);
        hud.enterNext(300);
    }

    std::string forced;
};

/// Both bars stay away until the victory show has ended.
class VictoryMenuState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        listeners.listen<FinishedVictory>([this](const FinishedVictory&) {
            // The first event ends the listening, so a second one cannot bring the bar in again.
            listeners.removeAll();
            hud.showButton(retry, {.delay = 100});
            hud.showButton(ok, {.delay = 100});
            hud.showBar(Bar::lower, {.time = 500, .onComplete = [this] { hud.hudIsBusy(false); }});
        });
    }

    void exitState(const HudRequest&) override {
        // If the player leaves before the show has ended, its event must not bring the lower bar
        // into the next state.
        listeners.removeAll();
        hud.hudIsBusy(true);
        hud.game.museumManager->setCanShowPopup(false);
        hud.hideCard({.delay = 100});
        hud.hideBar(Bar::upper, {.time = 350, .delay = 50});
        hud.hideBar(Bar::lower, {.time = 350, .delay = 50});
        // The bars are gone at 50 + 350 = 400, shortly before the next state enters.
        hud.enterNext(450);
    }

    Listeners listeners{hud.game.bus};
};

} // namespace

// The first type of a pair is the request, the second the state that serves it. The pairs must
// match, because states such as MainMenuState dereference `request.get` for their own request
// unchecked.
void addBarStates(HudStates& states) {
    states.add<Offscreen, OffscreenState>();
    states.add<NonInteractive, NonInteractiveState>();
    states.add<MainMenu, MainMenuState>();
    states.add<SimpleMenu, SimpleMenuState>();
    states.add<JustSettings, JustSettingsState>();
    states.add<Tutorial, TutorialState>();
    states.add<ForceButton, ForceButtonState>();
    states.add<VictoryMenu, VictoryMenuState>();
}
