// The undo screen: a paused tape of the level. Two buttons wind it back and forth, and a third plays on from there.
#include "core/game.h"
#include "engine/button.h"
#include "play/overlays.h"
#include "play/rewindManager.h"
#include "play/scene.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double lockTime = 120; // ms, after a step

// create fills rewind, both step buttons and resumeButton, and the other methods rely on that. A
// step puts all three buttons out of use until its timer calls refreshButtons.
class RewindOverlay final : public Screen {
public:
    explicit RewindOverlay(Game& game)
        : game(game), timers(game.timeline), keys(game.keys, [](const KeyEvent&) { return true; }),
          sheet(game.spriteLoader->get(sprites::undoAssets)) {}

private:
    // `params` must hold a RewindParams, or any_cast throws. The overlay keeps its own copy.
    void create(const std::any& params) override {
        rewind.emplace(std::any_cast<const RewindParams&>(params));
        const Box& visible = game.screen.visible;
        for (const int direction : {-1, 1}) {
            // Index 0 is the left button, which steps by -1, and index 1 the right one, which
            // steps by +1.
            StepButton& button = buttons[direction > 0];
            button.graphic = sheet.newSprite("control_unpressed");
            // Half the drawn width is added to the margin of 10: a button 100 wide, with the left
            // edge at 0, gets x = 60.
            button.graphic->x = direction < 0 ? visible.left + 10 + button.graphic->drawnWidth() / 2
                                              : visible.right - 10 - button.graphic->drawnWidth() / 2;
            button.graphic->y = visible.bottom - 10 - button.graphic->drawnHeight() / 2;
            // One drawing serves both directions, mirrored for the right button. The flip comes
            // after the placing, which has used drawnWidth by then.
            if (direction > 0) button.graphic->xScale *= -1;
            button.graphic->onTouch = [this, direction](const Touch& touch) { return hear(touch, direction); };
            view->insert(button.graphic);
        }
        resumeButton.emplace(game.touches, "resumeButton", sheet.newImage("undoDone_unpressed"),
                             sheet.newImage("undoDone_pressed"), [this](const Touch& touch) {
                                 if (touch.phase == Phase::ended) rewind->resume();
                             });
        resumeButton->view->x = (visible.left + visible.right) / 2;
        resumeButton->view->y = buttons[0].graphic->y;
        view->insert(resumeButton->view);
        // Both step buttons begin with isValid false and would ignore touches without this call.
        refreshButtons();
    }

    void didShow() override {
        game.audioManager->playSound({.cue = undoMode_audioData::enterUndo});
        if (rewind->isDeathRewind) step(-1);
    }

    void refreshButtons() {
        for (const int direction : {-1, 1}) {
            StepButton& button = buttons[direction > 0];
            // Asked anew for both directions, since a step back can open the way forward and the
            // other way round.
            button.isValid = rewind->scene.rewindManager->checkPossibleRewind(direction);
            button.graphic->setSequence(button.isValid ? "control_unpressed" : "control_off");
            button.graphic->alpha = button.isValid ? 1 : 0.5;
        }
        resumeButton->view->isVisible = true;
    }

    // A step comes with the release: began takes the focus and shows the pressed picture, moved
    // does nothing, and any other phase steps. Touches on an invalid button are answered with true
    // as well, but have no effect.
    bool hear(const Touch& touch, int direction) {
        StepButton& button = buttons[direction > 0];
        if (!button.isValid) return true;
        if (touch.phase == Phase::began) {
            game.touches.setFocus(touch.finger, button.graphic);
            button.graphic->setSequence("control_pressed");
        } else if (touch.phase != Phase::moved) {
            step(direction);
        }
        return true;
    }

    void step(int direction) {
        // didShow calls step without passing through hear, so the check can't be left to isValid.
        if (!rewind->scene.rewindManager->checkPossibleRewind(direction)) return;
        // The answer is how long the winding takes. If that is 400 ms, the buttons come back after
        // 520.
        const double duration = rewind->scene.rewindManager->rewindToKeyframe(direction);
        // Both directions are locked, not just the pressed one, so no second step can start from a
        // button while the tape is winding.
        for (StepButton& button : buttons) {
            button.isValid = false;
            button.graphic->setSequence("control_off");
            button.graphic->alpha = 0.5;
        }
        resumeButton->view->isVisible = false;
        timers.newTimer(duration + lockTime, [this] { refreshButtons(); });
    }

    Game& game;
    Timers timers;
    KeyListener keys;
    const SpriteData sheet;
    std::optional<RewindParams> rewind;
    struct StepButton {
        Ref<Sprite> graphic;
        bool isValid = false;
    } buttons[2];
    std::optional<PushButton> resumeButton;
};

} // namespace

std::unique_ptr<Screen> newRewindOverlay(Game& game) { return std::make_unique<RewindOverlay>(game); }
