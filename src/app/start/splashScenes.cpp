/*
 * Plays the full-screen films that lead into the game: the logo, then the intro before a first
 * play or the title before the main menu. A shared base page shows the film and decides when to
 * leave, while each page built on it names its film, its time and what opens next. The timer or a
 * touch ends a page, not the film's own end, so a film that fails doesn't hold the player up.
 */
#include "start/splashScenes.h"

#include "core/game.h"
#include "display/film.h"
#include "profile/analyticsRecords.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "wipe/transitionManager.h"

namespace {

constexpr Size designSize{768, 1136};
constexpr double guardTime = 2000; // ms from the film's start in which no touch skips it
constexpr double heldEnd = 0.2;    // s before its end at which a film is paused

/// Fills the screen with a film, and goes on after a fixed time or a tap, whatever has become of the film.
class FilmScene : public Page {
protected:
    FilmScene(Game& game, const std::string& path, double time)
        : game(game), timers(game.timeline), listeners(game.bus), time(time) {
        const Box& screen = game.screen.visible;
        // The larger ratio fills the screen and lets the film stick out on the other side. On 1080
        // by 1920 the ratios are 1.41 and 1.69, so the film becomes about 1298 by 1920 and loses
        // some 109 at the left and right.
        const double scale = std::max(screen.width() / designSize.width, screen.height() / designSize.height);
        film = std::make_shared<Film>(game, Size{designSize.width * scale, designSize.height * scale});
        film->x = (screen.left + screen.right) / 2;
        film->y = (screen.top + screen.bottom) / 2;
        film->isVisible = false;
        film->volume = game.profileManager->getOptions().music ? 1 : 0;
        film->onFilm = [this](const FilmNotice& notice) { hear(notice); };
        film->load(path);
        view->insert(film);
    }

    virtual void goOn(bool isSkipped) = 0;

    void didShow() override {
        film->isVisible = true;
        film->play();
        advance = timers.newTimer(time, [this] { leave(false); });
        listeners.listen<Touch>([this, start = game.time()](const Touch& touch) {
            // The lifting of the finger counts: one put down during the guard time and lifted
            // after it still skips the film.
            if (touch.phase == Phase::ended && game.time() - start >= guardTime) leave(true);
        });
    }

    Game& game;
    Timers timers;

private:
    void hear(const FilmNotice& notice) {
        // Pausing just before the end leaves a picture standing until the page is left.
        if (notice.phase == FilmNotice::playing && notice.total - notice.seconds <= heldEnd) film->pause();
        if (notice.phase == FilmNotice::failed)
            game.alerts.alert({.title = game.profileManager->getText({"error"}), .message = notice.message});
    }

    // Timer and touch both lead here, so the first to come removes the other. Otherwise goOn()
    // could run twice and open a second scene.
    void leave(bool isSkipped) {
        advance.cancel();
        listeners.removeAll();
        goOn(isSkipped);
    }

    Listeners listeners;
    const double time; ///< ms
    Ref<Film> film;
    Handle advance;
};

class LogoScene final : public FilmScene {
public:
    explicit LogoScene(Game& game) : FilmScene(game, "video/LogoVerticalFull.mp4", 5000) {}

private:
    void goOn(bool) override {
        if (game.profileManager->getFirstPlay()) game.pages.open(scenes::splash_firstGameplay);
        else game.pages.open(scenes::splash_titleMovie);
    }
};

class IntroScene final : public FilmScene {
public:
    explicit IntroScene(Game& game) : FilmScene(game, "video/world1/area1/Intro.mp4", 15000) {}

private:
    void create() override {
        constexpr double fadeTime = 500;
        game.audioManager->fadeOut(channels::music, fadeTime);
    }

    void goOn(bool isSkipped) override {
        // Only a film that was given its whole time counts as watched.
        if (!isSkipped) game.profileManager->setVideoWatchedTrue(Video::newGame);
        game.pages.open(scenes::gameScene);
    }
};

class TitleScene final : public FilmScene {
public:
    TitleScene(Game& game, const TitleParams& params) : FilmScene(game, pathOn(game.screen), 21010), params(params) {}

private:
    // Static, because its result goes to the base's constructor, before this class's own members
    // exist.
    static std::string pathOn(const ScreenSize& screen) {
        return screen.contentScaleX < 0.8 ? "video/splashCinematic.mp4" : "video/splashCinematic_smaller.mp4";
    }

    void didShow() override {
        // Another scene may open while the wipe lifts.
        const auto begin = [this, scene = Ref<Group>(view)] {
            if (!scene->isRemoved()) FilmScene::didShow();
        };
        // The film and its timer start once the wipe calls back, so the wipe takes nothing from
        // the film's time.
        if (game.transitionManager->isBusy()) game.transitionManager->uncover({begin});
        else begin();
    }

    void goOn(bool isSkipped) override {
        if (params.isFirstClear) {
            ProfileManager& profile = *game.profileManager;
            // Marked before the event is sent, so that the event already includes this viewing.
            if (!isSkipped) profile.setVideoWatchedTrue(Video::title);
            game.bus.send(analytics::videosWatched(profile.getVideoWatched(Video::newGame),
                                                   profile.getVideoWatched(Video::title)));
        }
        game.pages.open(scenes::mainMenu);
    }

    const TitleParams params;
};

} // namespace

std::unique_ptr<Page> newLogoScene(Game& game, const NoParams&) { return std::make_unique<LogoScene>(game); }
std::unique_ptr<Page> newIntroScene(Game& game, const NoParams&) { return std::make_unique<IntroScene>(game); }
std::unique_ptr<Page> newTitleScene(Game& game, const TitleParams& params) {
    return std::make_unique<TitleScene>(game, params);
}
