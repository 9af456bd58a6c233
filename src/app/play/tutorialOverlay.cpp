// Plays a dog's lesson: speech bubbles and looping films, one after the other. A tap ends each step.
#include "controls/bubble.h"
#include "core/game.h"
#include "core/namedButton.h"
#include "digger/digger.h"
#include "display/film.h"
#include "play/lesson.h"
#include "play/overlays.h"
#include "profile/profileManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sound/itemAudio.h"

namespace {

constexpr double poofDelay = 150, voiceDelay = 500; // ms
constexpr double dimTime = 500, undimTime = 300;    // ms, around a film
// How dark the screen gets behind a film. Bubbles are shown without any dimming.
constexpr double dimAlpha = 0.4;
constexpr double filmSide = 400, filmBorder = 10;
constexpr double belowSpeaker = 200; // units from a speaker to the place of his bubble

// Each step goes round the same loop: beginStep() shows a bubble or a film, a tap leads to
// endStep(), and advance() moves the cursor and begins the next. `isAwaitingTap` opens the loop
// for exactly one tap, once there is something to dismiss.
class TutorialOverlay final : public Page {
public:
    TutorialOverlay(Game& game, const TutorialParams& params)
        : game(game),
          params(params),
          scene(params.scene),
          camera(scene.viewManager->camera),
          lesson(loadLesson(game.files, scene.setup.shownStage(), params.index, game.profileManager->getInputType())),
          touchCatch(std::make_shared<Rectangle>(game.screen.visible.width(), game.screen.visible.height())),
          buttonName(game, "lesson", touchCatch, [this] { return isAwaitingTap; }),
          timers(game.timeline) {}

private:
    void create() override {
        const Box& visible = game.screen.visible;
        touchCatch->x = (visible.left + visible.right) / 2;
        touchCatch->y = (visible.top + visible.bottom) / 2;
        touchCatch->fill = rgb(0, 0, 0);
        touchCatch->alpha = 0;
        // Needed because the rectangle is fully transparent except around a film, yet has to
        // receive the taps.
        touchCatch->hitTestable = true;
        touchCatch->onTouch = [this](const Touch& touch) {
            // The flag is cleared by the tap that uses it, so a second quick tap can't end the
            // same step twice. Taps that come too early are swallowed.
            if (touch.phase == Phase::ended && std::exchange(isAwaitingTap, false)) endStep();
            return true;
        };
        view->insert(touchCatch);
    }

    void didShow() override { beginStep(); }
    void willHide() override { camera.endFreeLook(); } // A script may end the lesson early.

    void beginStep() {
        // A lesson without steps finishes at once, and so does one whose last step has just ended.
        if (cursor == lesson.steps.size()) return finish();
        if (cursor > 0) play(tutorialAudioData::bubbleOpen);
        const LessonStep& step = lesson.steps[cursor];
        if (step.film.empty()) return showBubble(step);
        // The film is made only when the dimming is over. `step` may be held by reference because
        // the lesson is constant and lives as long as the page.
        timers.newTransition(
            touchCatch,
            {.time = dimTime, .alpha = dimAlpha, .transition = outQuad, .onEnd = [this, &step] { showFilm(step); }});
    }

    // Closes what the present step shows. A bubble was given advance() as its callback, so nothing
    // is advanced here for it. For a film advance() runs once the screen is bright again.
    void endStep() {
        if (lesson.steps[cursor].film.empty()) {
            play(tutorialAudioData::bubbleClose);
            timers.newTimer(poofDelay, [this] { play(tutorialAudioData::bubblePoof); });
            return bubbles.back()->pop();
        }
        filmView.reset();
        timers.newTransition(touchCatch,
                             {.time = undimTime, .alpha = 0, .transition = outQuad, .onEnd = [this] { advance(); }});
    }

    void advance() {
        ++cursor;
        beginStep();
    }

    // The camera is released before the callback, which receives the lesson's command.
    void finish() {
        camera.endFreeLook();
        params.callBack(lesson.command);
    }

    void showBubble(const LessonStep& step) {
        const CurrentPosition& place = scene.setup.shownStage();
        const auto text =
            game.profileManager->getText({"tutorials", place.area, place.level, params.index, step.number});
        bubbles.push_back(std::make_unique<Bubble>(scene, BubbleContent{.actorPos = anchorOf(step),
                                                                        .actor = step.actor,
                                                                        .text = text,
                                                                        .callback = [this] { advance(); },
                                                                        .bOffset = step.bOffset}));
        scene.viewManager->insertObject(bubbles.back()->view, ViewLayer::feedback);
        // Taps count only from here on, when the bubble has appeared.
        bubbles.back()->appear([this] { isAwaitingTap = true; });
        camera.endFreeLook(); // It also parks the focus, from which an offset counts.
        // Without an offset the camera stays where the line above has put it.
        if (step.offset) camera.startFreeLook(step.offset);

        // The dog has just barked, so he does not pant in the first step.
        if (cursor > 0) timers.newTimer(voiceDelay, [this, &step] { playVoice(step.actor); });
        else if (step.actor != "Dog") playVoice(step.actor);
    }

    /// Where in the level the bubble of this step belongs.
    Point anchorOf(const LessonStep& step) const {
        // For any actor other than these two the bubble stands at a fixed x of 400, level with the
        // digger.
        const DisplayObject &digger = *scene.digger->graphic, &dog = *params.dogGraphic;
        if (step.actor.starts_with("Digger")) return {digger.x, digger.y + belowSpeaker};
        if (step.actor != "Dog") return {400, digger.y};
        Point anchor{dog.x + (dog.xScale < 0 ? 15 : 0), dog.y + belowSpeaker + step.offset.value_or(0)};
        // An offset may push the bubble too low, and then it goes above instead. A dog at y 250
        // with an offset of 100 gives 550, which becomes 350. Without an offset the place is kept.
        if (step.offset && anchor.y > 300) anchor.y -= belowSpeaker;
        return anchor;
    }

    void playVoice(std::string_view actor) {
        if (actor.starts_with("Digger")) scene.digger->talk(Voice::jibb);
        // An actor who is neither of the two stays silent.
        if (actor == "Dog") play(tutorialAudioData::dogPant);
    }

    /// A border in the bubbles' colour sets the film off from the level behind it, which looks alike.
    void showFilm(const LessonStep& step) {
        constexpr double side = filmSide + 2 * filmBorder;
        const auto border = std::make_shared<Rectangle>(side, side, 1.5 * filmBorder);
        border->fill = rgb(bubbleTint.red, bubbleTint.green, bubbleTint.blue);
        const auto film = std::make_shared<Film>(game, Size{filmSide, filmSide});
        // The film owns this callback, so it captures a plain pointer. A shared one would make the
        // film hold itself and never be freed.
        film->onFilm = [this, film = film.get()](const FilmNotice& notice) { hear(*film, notice); };
        film->load(step.film);
        film->play();

        Group& group = *filmView.emplace(*view);
        group.insert(border);
        group.insert(film);
        group.x = touchCatch->x;
        // The film's middle lies at two fifths of the screen's height, a little above the centre.
        group.y = game.screen.visible.top + 0.4 * game.screen.visible.height();
        isAwaitingTap = true;
    }

    // Loops the film by winding it back at each end. After a failure the frame is hidden and the
    // message shown, but the step still waits for its tap, so the lesson can go on.
    void hear(Film& film, const FilmNotice& notice) {
        if (notice.phase == FilmNotice::ended) {
            film.seek(0);
            film.play();
        } else if (notice.phase == FilmNotice::failed) {
            (*filmView)->isVisible = false;
            game.alerts.alert({.title = game.profileManager->getText({"error"}), .message = notice.message});
        }
    }

    void play(const Cue& cue) { game.audioManager->playSound({.cue = cue}); }

    Game& game;
    const TutorialParams params;
    Scene& scene;
    Camera& camera;
    const Lesson lesson;
    const Ref<Rectangle> touchCatch; ///< It also dims the screen behind a film.
    const NamedButton buttonName;
    Timers timers;
    // Popped bubbles are kept until the page goes. The next bubble is added from within the last
    // one's callback, so that one must not be destroyed there.
    std::vector<std::unique_ptr<Bubble>> bubbles; ///< The last one is that of the present step.
    std::optional<View> filmView;
    std::size_t cursor = 0;
    bool isAwaitingTap = false;
};

} // namespace

std::unique_ptr<Page> newTutorialOverlay(Game& game, const TutorialParams& params) {
    return std::make_unique<TutorialOverlay>(game, params);
}
