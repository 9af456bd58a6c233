// The digger has died. An iris closes on him, and while the screen counts down the death can be taken back. Then two
// lines comment on it, and the lives popup takes a life.
#include "controls/pressUndo.h"
#include "controls/undoButton.h"
#include "core/dropShadowText.h"
#include "core/game.h"
#include "panels/useEnergyHud.h"
#include "play/iris.h"
#include "play/overlays.h"
#include "profile/achievementManager.h"
#include "profile/profileManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

// The iris starts at 4, closes to 1 for the countdown, and opens to 8 when the death is taken
// back.
constexpr double openIris = 4, wideIris = 8; // scales
constexpr double tiny = 0.0001;              // the scale of what is shut
constexpr int countFrom = 3;
constexpr double tickTime = 1000, pulseTime = 200, blinkTime = 400, fadeTime = 300; // ms
constexpr double pulseScale = 1.2, dimAlpha = 0.5;
// This gives (3 - 1) * 4 = 8 switches, or 3200 ms, so the blinking slightly outlasts the 3000 ms
// of the count. An even number leaves the text at full alpha.
constexpr int blinks = (countFrom - 1) * 4;
constexpr double offScreen = 1000;  // units from the middle, where the comments wait
constexpr double popupRadius = 220; // units, of the lives popup's glow at its widest

// The steps hand over to one another at the ends of timers and transitions. didShow leads to
// countDown, which ends in giveUp unless a press calls takeBack first; giveUp goes on to takeLife
// and closeLivesPopup. The way out is params.undoDeath or params.restart.
class DeathOverlay final : public Page {
public:
    // The initializers of ouch and tapToUndo read profile, so it has to be declared before them.
    DeathOverlay(Game& game, const DeathParams& params)
        : game(game),
          profile(*game.profileManager),
          params(params),
          visible(game.screen.visible),
          centre(game.screen.contentWidth / 2),
          timers(game.timeline),
          listeners(game.bus),
          keys(game.keys, [](const KeyEvent&) { return true; }),
          iris(game, {params.playerPos.x - 10, params.playerPos.y - 50}, openIris),
          ouch(game.newImage("images/FE/words/" + profile.getLanguage() + "/ouch.png")),
          count(game, std::to_string(countFrom), {.fontSize = 80, .color = rgb(255, 210, 58)}),
          undoButton(params.scene, 1.15),
          tapToUndo(game, profile.getText({"tapToUndo"}), {.fontSize = 50}) {}

private:
    void create() override {
        view->insert(iris.view);
        add(ouch, centre, visible.top + ouch->height() + 40);
        ouch->xScale = ouch->yScale = 0.01;
        ouch->isVisible = false;
        add(undoButton.view, centre, visible.top + visible.height() * 0.667 + 80);
        add(tapToUndo.view, centre, undoButton.view->y + 100);
        undoButton.view->isVisible = tapToUndo.view->isVisible = undoButton.canPay();
        // The count stays clear of the button, also when the camera has not yet caught up with a long fall.
        add(count.view, centre, std::min(iris.centre.y + iris.radius() + 80, undoButton.view->y - 110));
        addComments();
    }

    void add(const Ref<DisplayObject>& object, double x, double y) {
        object->x = x;
        object->y = y;
        view->insert(object);
    }

    // Both lines come from one random choice, so that they belong together. They wait off screen,
    // one on either side, until giveUp slides them to the middle.
    void addComments() {
        std::string_view cause = nameOf(params.cause);
        // A cause without texts of its own borrows those of the unknown cause, so these have to
        // exist.
        if (!profile.findTexts({"deathComments", cause})) cause = nameOf(DeathCause::unknown);
        const int choice = game.looks.whole(1, double(profile.getTexts({"deathComments", cause}).list().size()));
        const DropShadowStyle style{.fontSize = 50, .width = visible.width() - 150};
        const View& first = comments[0].emplace(game, profile.getText({"deathComments", cause, choice, 1}), style).view;
        const View& second =
            comments[1].emplace(game, profile.getText({"deathComments", cause, choice, 2}), style).view;
        add(first, centre - offScreen, visible.top + visible.height() * 2 / 3 + 50);
        add(second, centre + offScreen, first->y + first->height() + second->height() / 2);
    }

    void willShow() override {
        game.audioManager->playSound({.cue = deathAudioData::deathJingle, .channel = channels::music});
    }

    void didShow() override {
        // The death counts as soon as the overlay shows; takeBack doesn't subtract it.
        game.achievementManager->recordStats({.category = "deaths_total", .type = "total", .value = 1});
        undoButton.isUndoBusy = !undoButton.canPay();
        listeners.listen<PressUndo>([this](const PressUndo& press) {
            if (press.type == "rewind") takeBack();
        });
        // The count starts once the iris has closed, so its ticks fall about 1400, 2400 and 3400
        // ms after this call.
        moveIris(1, {.time = 400, .transition = outQuad, .onEnd = [this] { countDown(); }});
        showOuch();
    }

    // Drives the scale through a pointer to the field, so the iris has to outlive the transition.
    // Goals set by the caller are replaced.
    void moveIris(double scale, Transition transition) {
        transition.goals = {{&iris.scale, scale}};
        timers.newTransition(std::move(transition));
    }

    void fade(const Ref<DisplayObject>& object, Transition transition = {.time = fadeTime, .transition = outQuad}) {
        transition.alpha = 0;
        timers.newTransition(object, std::move(transition));
    }

    // The image stays hidden until its growth begins, or it would show as a speck at scale 0.01.
    void showOuch() {
        constexpr double delay = 400; // ms
        timers.newTimer(delay, [this] { ouch->isVisible = true; });
        timers.newTransition(ouch, {.time = 300,
                                    .delay = delay,
                                    .y = ouch->y - 150,
                                    .xScale = 1.5,
                                    .yScale = 1.5,
                                    .transition = outExpo,
                                    .onEnd = [this] { settleOuch(); }});
    }

    // Has to run after the growth, since it reckons from the y reached there. An image created at
    // y = 240 rises to 90 and settles at 140.
    void settleOuch() {
        timers.newTransition(ouch, {.time = 200, .y = ouch->y + 50, .xScale = 1, .yScale = 1, .transition = outQuad});
        constexpr double wobbleTime = 80; // ms
        double delay = 0;
        // The swings start at 0, 80 and 160 ms. x is reckoned from the centre, not from the last
        // swing, and the closing zeros leave the image upright and centred.
        for (const auto& [rotation, shift] : {std::pair(5, 5), {-2, -2}, {0, 0}}) {
            timers.newTransition(
                ouch,
                {.time = wobbleTime, .delay = delay, .x = centre + shift, .rotation = rotation, .transition = outQuad});
            delay += wobbleTime;
        }
    }

    void countDown() {
        if (undoButton.canPay()) blinkInvitation();
        // left goes from 3 to 2, 1 and 0. The last tick skips the iris's pulse, which would
        // contend with the closing in giveUp. The other pulses take 200 + 300 ms and so end before
        // the next tick.
        timers.newTimer(tickTime, countFrom, [this] {
            pulseCount(--left);
            if (left == 0) return giveUp();
            moveIris(pulseScale, {.time = pulseTime, .transition = outQuad});
            moveIris(1, {.time = 300, .delay = pulseTime, .transition = outBack});
        });
    }

    /// It only dims in between, so that a slow reader isn't interrupted.
    void blinkInvitation() {
        timers.newTimer(
            blinkTime, blinks, [this] { tapToUndo.view->alpha = tapToUndo.view->alpha < 1 ? 1 : dimAlpha; },
            [this] { fade(tapToUndo.view, {.time = blinkTime, .transition = outQuad}); });
    }

    /// The new number shows at the height of the pulse.
    void pulseCount(int number) {
        const auto shrink = [this, number] {
            count.setText(std::to_string(number));
            timers.newTransition(count.view, {.time = pulseTime, .xScale = 1, .yScale = 1, .transition = outBack});
        };
        timers.newTransition(
            count.view,
            {.time = pulseTime, .xScale = pulseScale, .yScale = pulseScale, .transition = outQuad, .onEnd = shrink});
    }

    void takeBack() {
        listeners.removeAll();
        // Stops the countdown, or giveUp could still take the life. It has to come before the new
        // fades, which run on the same timers. If the iris is still closing, its onEnd is
        // cancelled too, so the count doesn't begin.
        timers.cancelAll();
        fade(ouch, {.time = fadeTime, .delay = 200, .transition = outQuad});
        fade(tapToUndo.view, {.time = fadeTime, .delay = 200, .transition = outQuad});
        fade(undoButton.view);
        fade(count.view);
        // undoDeath is called 800 ms after the press; the longest fade is over at 500 ms.
        moveIris(wideIris, {.time = 500, .delay = 300, .transition = inBack, .onEnd = params.undoDeath});
    }

    void giveUp() {
        // From here on the death can't be taken back.
        listeners.removeAll();
        undoButton.isUndoBusy = true;
        // The wait lets the last number, 0, swell and shrink before it fades.
        timers.newTimer(2 * pulseTime, [this] {
            fade(undoButton.view, {.time = fadeTime, .transition = outBack});
            fade(count.view);
        });
        timers.newTransition(comments[0]->view, {.time = 450, .delay = 400, .x = centre, .transition = outBack});
        timers.newTransition(comments[1]->view, {.time = 450, .delay = 800, .x = centre, .transition = outBack});
        moveIris(tiny, {.time = 400, .transition = inBack, .onEnd = [this] { takeLife(); }});
    }

    void takeLife() {
        params.scene.viewManager->fadeOut(50, 1);
        const auto show = params.scene.hasLifeShield ? UseEnergyHud::Show::defendLife : UseEnergyHud::Show::loseLife;
        livesPopup.emplace(game, UseEnergyHud::Params{.show = show, .callback = [this] { closeLivesPopup(); }});
        // y grows downwards. With the image at 140 and 200 high, the popup's centre lies at 460 or
        // below, which keeps its glow off the image; an iris centre at 700 is used as it is.
        const double clearOfOuch = ouch->y + ouch->height() / 2 + popupRadius;
        add(livesPopup->view, centre, std::max(iris.centre.y, clearOfOuch));
        livesPopup->view->xScale = livesPopup->view->yScale = tiny;
        const auto start = [this] { livesPopup->initialize(); };
        timers.newTransition(livesPopup->view,
                             {.time = 400, .xScale = 1, .yScale = 1, .transition = outBack, .onEnd = start});
    }

    void closeLivesPopup() {
        // The popup is destroyed here, after it has shrunk, and not in the callback that it makes
        // itself.
        const auto end = [this] {
            livesPopup.reset();
            params.restart();
        };
        timers.newTransition(
            livesPopup->view,
            {.time = 200, .delay = 1000, .xScale = tiny, .yScale = tiny, .transition = inBack, .onEnd = end});
    }

    Game& game;
    const ProfileManager& profile;
    const DeathParams params;
    const Box visible;
    const double centre; ///< x of the screen's middle
    Timers timers;
    Listeners listeners;
    KeyListener keys;
    Iris iris;
    const Ref<Image> ouch;
    DropShadowText count;
    UndoButton undoButton;
    DropShadowText tapToUndo;
    // Filled in create, where the texts are chosen; giveUp relies on both being there.
    std::optional<DropShadowText> comments[2];
    std::optional<UseEnergyHud> livesPopup;
    int left = countFrom;
};

} // namespace

std::unique_ptr<Page> newDeathOverlay(Game& game, const DeathParams& params) {
    return std::make_unique<DeathOverlay>(game, params);
}
