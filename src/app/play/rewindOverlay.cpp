// The undo screen: the level as a paused tape. Two buttons wind it back and forth, and a third plays on from there.
#include "core/game.h"
#include "core/namedButton.h"
#include "play/overlays.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"
#include "ui/button.h"

#include <cmath>
#include <list>
#include <utility>

namespace {

// It is added to a step's own duration, and the buttons stay locked for the sum.
constexpr double lockTime = 120; // ms after a step
constexpr double minWindSpeed = 8, maxWindSpeed = 50;
constexpr double margin = 10, signMargin = 20, signGap = 40; // units
constexpr double blinkTime = 600;

constexpr Size stripSize{480, 108};
// Negative factors mirror a strip as well as stretch it, so one picture passes for several.
constexpr double widthFactors[] = {1, 3, -2, 8}; // which every strip goes through
constexpr double flickerTime = 80, vignetteTime = 60;

/// How one layer of static looks, and how it does while the tape winds.
struct StaticLook {
    double size; // of its strips, as a part of the screen's width
    double alpha, windingAlpha;
    double height, windingHeight;
    double speed; // units a frame
};
// The large layer has strips twice as wide as the screen, flattened to a fifth of their height,
// and moves twice as fast as the small one.
constexpr StaticLook smallStatic{1, 0.12, 0.35, 1, 1, 1}, largeStatic{2, 0.2, 0.6, 0.2, 0.4, 2};

/// Bands of noise that drift over the picture.
class Static {
public:
    // The strips are stacked from just above the screen to below it and form a ring that drift()
    // keeps turning. Two timings run on top of that: flicker() changes the widths, and burst()
    // changes speed, height and opacity for a while.
    Static(Game& game, Group& parent, const StaticLook& look)
        : look(look),
          view(parent),
          timers(game.timeline),
          visible(game.screen.visible),
          stripHeight(look.size * visible.width() * stripSize.height / stripSize.width) {
        // The two spare strips cover the edges while the ring moves. With strips 108 high and a
        // screen of 640 there are 6 + 2 = 8.
        const int count = int(std::ceil(visible.height() / stripHeight)) + 2;
        for (int i = 0; i < count; ++i) {
            const Ref<Image> strip =
                game.newImage("images/FE/temp/vhs_texture.png", Size{look.size * visible.width(), stripHeight});
            strip->blend = Blend::screen;
            strip->x = (visible.left + visible.right) / 2;
            // The first strip's middle lies half a strip above the top edge, which is also the
            // upper limit in drift().
            strip->y = visible.top + (i - 0.5) * stripHeight;
            // Every second strip is mirrored, so that neighbours with the same factor still
            // differ.
            strip->xScale = game.looks.pick(widthFactors) * (i % 2 ? -1 : 1);
            strip->yScale = look.height;
            view->insert(strip);
            strips.push_back(strip);
        }
        view->alpha = look.alpha;
        timers.newTimer(flickerTime, forever, [this] { flicker(); });
    }

    /// One frame.
    void drift() {
        // This is the height of the whole ring. A strip that passes either end is moved by exactly
        // this much, which keeps the spacing even in both directions.
        const double whole = double(strips.size()) * stripHeight;
        for (const Ref<Image>& strip : strips) {
            strip->y += speed * direction;
            if (strip->y < visible.top - stripHeight / 2) strip->y += whole;
            if (strip->y > visible.top - stripHeight / 2 + whole) strip->y -= whole;
        }
    }

    // Makes the layer denser, taller and faster for `time` ms, then takes another fifth of that to
    // calm down. The speed is scaled by the layer: at a wind speed of 16 the large one moves 32
    // units a frame.
    void burst(int windDirection, double time, double windSpeed) {
        // Otherwise the pending end of an earlier burst would calm this one too soon.
        changes.cancel();
        speed = windSpeed * look.speed;
        direction = windDirection;
        timers.newTransition(view, {.time = time / 3, .alpha = look.windingAlpha, .transition = outBack});
        stretch(look.windingHeight, time / 5, inQuad);
        changes = timers.newTimer(time, [this, time] {
            speed = look.speed;
            stretch(look.height, time / 5, outQuad);
            // The strips keep their winding direction until the layer has faded back, and only
            // then take up their usual upward drift.
            timers.newTransition(view, {.time = time / 5, .alpha = look.alpha, .transition = inBack, .onEnd = [this] {
                                            direction = -1;
                                        }});
        });
    }

private:
    void flicker() {
        ++step;
        for (std::size_t i = 0; i < strips.size(); ++i) {
            // Each strip moves on to the next factor at every tick. At step 1, strip 0 gets 3, and
            // strip 1 gets -2 times -1, which is 2.
            strips[i]->xScale = widthFactors[(i + step) % std::size(widthFactors)] * (i % 2 ? -1 : 1);
        }
    }

    void stretch(double height, double time, Ease ease) {
        for (const Ref<Image>& strip : strips) {
            timers.newTransition(strip, {.time = time, .yScale = height, .transition = ease});
        }
    }

    // Held by reference, so the look must outlive the layer, as the constants above do. It and
    // `visible` are declared before `stripHeight` and `speed`, which are computed from them.
    const StaticLook& look;
    const View view;
    Timers timers;
    const Box visible;
    const double stripHeight;
    std::vector<Ref<Image>> strips;
    Handle changes;
    std::size_t step = 0;
    double speed = look.speed;
    int direction = -1;
};

class RewindOverlay final : public Page {
public:
    // The key listener answers true to every key and does nothing else with it.
    RewindOverlay(Game& game, const RewindParams& params)
        : game(game),
          params(params),
          timers(game.timeline),
          frames(game.bus),
          keys(game.keys, [](const KeyEvent&) { return true; }),
          sheet(game.spriteLoader->get(sprites::undoAssets)),
          visible(game.screen.visible) {}

private:
    void create() override {
        // The order of insertion is the order of drawing: the static lies lowest, then the
        // vignette, then buttons and signs.
        for (const StaticLook* look : {&smallStatic, &largeStatic}) {
            statics.push_back(std::make_unique<Static>(game, *view, *look));
        }
        vignette = game.newImage("images/FE/temp/Vignete.png", Size{visible.width(), visible.height()});
        vignette->x = (visible.left + visible.right) / 2;
        vignette->y = (visible.top + visible.bottom) / 2;
        vignette->blend = Blend::multiply;
        vignette->alpha = 0.6;
        view->insert(vignette);

        addStepButton(-1);
        addStepButton(1);
        resumeButton.emplace(game.touches, "resumeButton", sheet.newImage("undoDone_unpressed"),
                             sheet.newImage("undoDone_pressed"), [this](const Touch& touch) {
                                 // Setting the flag in the same test lets only the first release
                                 // resume, and from then on hear() ignores the step buttons.
                                 if (touch.phase == Phase::ended && !std::exchange(isLeaving, true)) params.resume();
                             });
        resumeButton->view->x = vignette->x;
        resumeButton->view->y = visible.bottom - margin - resumeButton->view->height() / 2;
        view->insert(resumeButton->view);
        names.emplace_back(game, resumeButton->id, resumeButton->view);

        pauseSign = newSign("vhsHud_bar", 1);
        rewindSign = newSign("vhsHud_arrow", 1);
        forwardSign = newSign("vhsHud_arrow", -1);
        // This shows the pause sign and the resume button, so it has to come before the two lines
        // that hide them again. It also needs both step buttons and all three signs to exist.
        refreshButtons();
        pauseSign->isVisible = false;                          // until its first blink
        resumeButton->view->isVisible = !params.isDeathRewind; // It comes after the step back to life.
    }

    // Until this has run, hear() ignores touches. After a death the first step back is taken
    // without a press, and it comes last because step() has to stop the flicker that was started
    // just before.
    void didShow() override {
        game.audioManager->playSound({.cue = undoMode_audioData::enterUndo});
        frames.listen<Frame>([this](const Frame&) {
            for (const auto& layer : statics) layer->drift();
        });
        startVignetteFlicker();
        isShown = true;
        if (params.isDeathRewind) step(-1);
    }

    void startVignetteFlicker() {
        // The opacity starts at 0.6, so the first tick gives 0.8, and after that 0.55 and 0.8
        // alternate.
        vignetteLook =
            timers.newTimer(vignetteTime, forever, [this] { vignette->alpha = vignette->alpha == 0.8 ? 0.55 : 0.8; });
    }

    /// Drawn for the way back; the way forward is its mirror.
    void addStepButton(int direction) {
        const Ref<Sprite> graphic = sheet.newSprite("control_unpressed");
        const double reach = margin + graphic->drawnWidth() / 2;
        graphic->x = direction < 0 ? visible.left + reach : visible.right - reach;
        graphic->y = visible.bottom - margin - graphic->drawnHeight() / 2;
        // A direction of -1 leaves the picture as it is, and 1 flips it.
        graphic->xScale *= -direction;
        graphic->onTouch = [this, direction](const Touch& touch) { return hear(touch, direction); };
        view->insert(graphic);
        // setValid() changes this graphic, so it must be stored before the first refreshButtons().
        buttonOf(direction).graphic = graphic;
        names.emplace_back(game, direction < 0 ? "rewindButton" : "forwardButton", graphic,
                           [this, direction] { return isShown && buttonOf(direction).isValid; });
    }

    // Builds a sign from two copies of one frame, 40 units apart in the upper left corner. A
    // mirror of -1 turns the arrows round. It starts hidden, and showSign() decides when it is
    // seen.
    Ref<Group> newSign(const char* frame, int mirror) {
        const auto sign = std::make_shared<Group>();
        for (const int place : {0, 1}) {
            const Ref<Image> part = sheet.newImage(frame);
            part->x = visible.left + signMargin + part->width() / 2 + place * signGap;
            part->y = visible.top + signMargin + part->height() / 2;
            part->xScale = mirror;
            sign->insert(part);
        }
        sign->isVisible = false;
        view->insert(sign);
        return sign;
    }

    void showSign(const Ref<Group>& shown) {
        // A blink left running would bring the pause sign back beside the arrows.
        blink.cancel();
        for (const auto& sign : {pauseSign, rewindSign, forwardSign}) sign->isVisible = sign == shown;
        if (shown != pauseSign) return;
        blink = timers.newTimer(blinkTime, forever, [this] { pauseSign->isVisible = !pauseSign->isVisible; });
    }

    // Brings the screen back to its paused state, after a step, a cancelled press or a step that
    // isn't possible. Each direction is asked for anew, since a step may have reached one end of
    // the tape.
    void refreshButtons() {
        for (const int direction : {-1, 1}) {
            setValid(buttonOf(direction), params.scene.rewindManager->checkPossibleRewind(direction));
        }
        resumeButton->view->isVisible = true;
        showSign(pauseSign);
    }

    // Always answers true, even when the button is off. The pressed picture doubles as the memory
    // of the press: a release counts only if the touch began while the button was valid.
    bool hear(const Touch& touch, int direction) {
        StepButton& button = buttonOf(direction);
        if (!button.isValid || !isShown || isLeaving) return true;
        const bool isPressed = button.graphic->sequence() == "control_pressed";
        if (touch.phase == Phase::began) {
            // With the focus set, the end of this touch comes to the button even if the finger has
            // slid off it.
            game.touches.setFocus(touch.finger, button.graphic);
            button.graphic->setSequence("control_pressed");
            // It can't be pressed while a step button is held. refreshButtons() brings it back.
            resumeButton->view->isVisible = false;
        } else if (touch.phase == Phase::ended && isPressed) {
            step(direction);
        } else if (touch.phase == Phase::cancelled && isPressed) {
            refreshButtons();
        }
        return true;
    }

    // Moves the level by one keyframe and fits the effects to how long that takes. Everything is
    // locked until the timer calls refreshButtons(), so steps made by touch can't overlap.
    void step(int direction) {
        RewindManager& history = *params.scene.rewindManager;
        if (!history.checkPossibleRewind(direction)) return refreshButtons();
        // Has to be asked before the rewind below, so that the payment falls on the first step
        // only and later ones are free.
        if (!history.hasStepped()) params.pay();
        const auto [_, span, duration] = history.rewindToKeyframe(direction);
        // The wind speed follows how much time is covered in how little. A span of 3000 in 300 ms
        // gives 20, while 300 in 300 ms would give 2 and is raised to 8.
        const double speed = std::clamp(2 * span / duration, minWindSpeed, maxWindSpeed);
        const double lock = duration + lockTime;
        for (const auto& layer : statics) layer->burst(direction, lock, speed);
        for (StepButton& button : buttons) setValid(button, false);
        resumeButton->view->isVisible = false;
        showSign(direction < 0 ? rewindSign : forwardSign);
        timers.newTimer(lock, [this] { refreshButtons(); });
        // One handle serves both the flicker and its delayed restart, so a quick second step also
        // cancels a restart still to come.
        vignetteLook.cancel();
        vignetteLook =
            timers.newTimer(lock + lock / 5, [this] { startVignetteFlicker(); }); // when the static has calmed
    }

    struct StepButton {
        Ref<Sprite> graphic;
        bool isValid = false;
    };
    // Direction -1 picks the first button and 1 the second.
    StepButton& buttonOf(int direction) { return buttons[direction > 0]; }
    // Also ends the pressed look, because either choice sets a new sequence.
    static void setValid(StepButton& button, bool isValid) {
        button.isValid = isValid;
        button.graphic->setSequence(isValid ? "control_unpressed" : "control_off");
        button.graphic->alpha = isValid ? 1 : 0.5;
    }

    Game& game;
    const RewindParams params;
    Timers timers;
    Listeners frames;
    KeyListener keys;
    const SpriteData sheet;
    const Box visible;
    std::vector<std::unique_ptr<Static>> statics;
    Ref<Image> vignette;
    StepButton buttons[2];
    std::optional<PushButton> resumeButton;
    // A list never moves its elements, so the names stay where they were made as more are added.
    std::list<NamedButton> names;
    Ref<Group> pauseSign, rewindSign, forwardSign;
    Handle blink, vignetteLook;
    bool isShown = false, isLeaving = false;
};

} // namespace

std::unique_ptr<Page> newRewindOverlay(Game& game, const RewindParams& params) {
    return std::make_unique<RewindOverlay>(game, params);
}
