// He has died. An iris closes on him, and while it counts down the death can be taken back; then it costs a life.
#include "controls/pressUndo.h"
#include "controls/undoButton.h"
#include "core/dropShadowText.h"
#include "core/game.h"
#include "digger/digger.h"
#include "hud/panel.h"
#include "play/overlays.h"
#include "profile/achievementManager.h"
#include "profile/profileManager.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

constexpr double openIris = 4, wideIris = 8, shutIris = 0.0001;
constexpr double closeTime = 400, shutTime = 400, openTime = 500; // ms
constexpr int countFrom = 3;
constexpr double far = 2000; // units

class DeathOverlay final : public Page {
public:
    DeathOverlay(Game& game, const DeathParams& params)
        : game(game),
          params(params),
          timers(game.timeline),
          listeners(game.bus),
          keys(game.keys, [](const KeyEvent&) { return true; }),
          count(game, std::to_string(countFrom),
                {.fontSize = 92, .color = colours::sun, .shadowColor = colours::ink, .strokeColor = colours::ink}) {}

private:
    void create() override {
        const ProfileManager& profile = *game.profileManager;
        const Box& visible = game.screen.visible;
        const double centre = game.screen.contentWidth / 2;
        const Point digger = params.scene.digger->graphic->toContent({});
        mask = game.newImage("images/FE/temp/mask.png");
        mask->x = digger.x - 10;
        mask->y = digger.y - 50;
        view->insert(mask);
        for (auto& side : sides) {
            side = std::make_shared<Rectangle>(far, far);
            side->fill = rgb(0, 0, 0);
            view->insert(side);
        }
        placeIris();

        ouch = game.newImage("images/FE/words/" + profile.getLanguage() + "/ouch.png");
        ouch->x = centre;
        ouch->y = visible.top + ouch->height() + 40;
        ouch->isVisible = false;
        view->insert(ouch);
        count.view->x = centre;
        count.view->y = std::min(mask->y + mask->height() / 2 + 80, visible.top + visible.height() * 0.6);
        view->insert(count.view);
        undoButton.emplace(params.scene, 1.15);
        undoButton->view->x = centre;
        undoButton->view->y = visible.top + visible.height() * 0.667 + 80;
        view->insert(undoButton->view);
        tapToUndo = newLabel(game, profile.getText({"tapToUndo"}), {.size = 50});
        tapToUndo->x = centre;
        tapToUndo->y = undoButton->view->y + 100;
        view->insert(tapToUndo);
    }

    void willShow() override {
        game.audioManager->playSound({.cue = deathAudioData::deathJingle, .channel = channels::music});
    }

    void didShow() override {
        game.achievementManager->recordStats({.category = "deaths_total", .type = "total", .value = 1});
        listeners.listen<Frame>([this](const Frame&) { placeIris(); });
        undoButton->isUndoBusy = false;
        listeners.listen<PressUndo>([this](const PressUndo& press) {
            if (press.type == "rewind") takeBack();
        });
        moveIris(1, closeTime, outQuad, 0, [this] { countDown(); });
        showOuch();
    }

    void moveIris(double scale, double time, Ease ease, double delay = 0, std::function<void()> then = {}) {
        timers.newTransition(
            {.time = time, .delay = delay, .goals = {{&iris, scale}}, .transition = ease, .onEnd = std::move(then)});
    }

    /// The mask and, around it, four black sides.
    void placeIris() {
        mask->xScale = mask->yScale = iris;
        const double reach = (mask->width() * iris + far) / 2 - 4 * iris;
        for (int i = 0; i < 4; ++i) {
            const bool isBeside = i < 2;
            const double way = i % 2 == 0 ? -reach : reach;
            sides[i]->x = mask->x + (isBeside ? way : 0);
            sides[i]->y = mask->y + (isBeside ? 0 : way);
        }
    }

    void showOuch() {
        const double y = ouch->y;
        ouch->isVisible = true;
        ouch->xScale = ouch->yScale = 0.01;
        timers.newTransition(
            ouch, {.time = 300,
                   .delay = 400,
                   .y = y - 150,
                   .xScale = 1.3,
                   .yScale = 1.3,
                   .transition = outExpo,
                   .onEnd = [this, y] {
                       timers.newTransition(
                           ouch, {.time = 200, .y = y - 100, .xScale = 1, .yScale = 1, .transition = outQuad});
                       wobble();
                   }});
    }

    void wobble() {
        constexpr double turns[] = {5, -2, 0};
        for (int i = 0; i < 3; ++i) {
            timers.newTransition(ouch, {.time = 80, .delay = i * 80.0, .rotation = turns[i], .transition = outQuad});
        }
    }

    void countDown() {
        blinking = timers.newTimer(400, forever, [this] { tapToUndo->isVisible = !tapToUndo->isVisible; });
        timers.newTimer(1000, countFrom, [this] {
            count.setText(std::to_string(--left));
            timers.newTransition(count.view, {.time = 200, .xScale = 1.2, .yScale = 1.2, .transition = outQuad});
            timers.newTransition(count.view,
                                 {.time = 200, .delay = 200, .xScale = 1, .yScale = 1, .transition = outBack});
            if (left == 0) return giveUp();
            moveIris(1.2, 200, outQuad, 0, [this] { moveIris(1, 300, outBack); });
        });
    }

    void fade(const Ref<DisplayObject>& object, double delay = 0) {
        timers.newTransition(object, {.time = 300, .delay = delay, .alpha = 0, .transition = outQuad});
    }

    void takeBack() {
        if (isDecided) return;
        isDecided = true;
        timers.cancelAll();
        for (const Ref<DisplayObject>& object : {Ref<DisplayObject>(ouch), Ref<DisplayObject>(tapToUndo),
                                                 Ref<DisplayObject>(count.view), Ref<DisplayObject>(undoButton->view)})
            fade(object);
        moveIris(wideIris, openTime, inBack, 200, params.undoDeath);
    }

    void giveUp() {
        isDecided = true;
        undoButton->isUndoBusy = true; // too late to spend a token
        blinking.cancel();
        tapToUndo->isVisible = false;
        fade(undoButton->view);
        fade(count.view, 200);
        moveIris(shutIris, shutTime, inBack, 0, [this] { sayWhy(); });
    }

    /// Two lines on how it came, in his own words.
    void sayWhy() {
        const ProfileManager& profile = *game.profileManager;
        const std::string_view cause = nameOf(params.cause);
        const int choice = game.looks.whole(1, double(profile.getTexts({"deathComments", cause}).list().size()));
        const double centre = game.screen.contentWidth / 2, height = game.screen.visible.height();
        for (int line = 1; line <= 2; ++line) {
            const Ref<Group> text =
                newLabel(game, profile.getText({"deathComments", cause, choice, line}), {.size = 50});
            text->x = centre + (line == 1 ? -1000 : 1000);
            text->y = game.screen.visible.top + height / 2 + (line - 1) * 76;
            view->insert(text);
            timers.newTransition(text, {.time = 450, .delay = 400.0 * (line - 1), .x = centre, .transition = outBack});
        }
        timers.newTimer(2200, params.restart);
    }

    Game& game;
    const DeathParams params;
    Timers timers;
    Listeners listeners;
    KeyListener keys;
    Ref<Image> mask, ouch;
    std::array<Ref<Rectangle>, 4> sides;
    DropShadowText count;
    std::optional<UndoButton> undoButton;
    Ref<Group> tapToUndo;
    Handle blinking;
    double iris = openIris;
    int left = countFrom;
    bool isDecided = false;
};

} // namespace

std::unique_ptr<Page> newDeathOverlay(Game& game, const DeathParams& params) {
    return std::make_unique<DeathOverlay>(game, params);
}
