// Shows the photograph of the area that the player is in. "Play" takes it away, which leaves the map view.
#include "museum/polaroid.h"
#include "screens/screenHost.h"
#include "sprites/mapSheets.h"
#include "stageSelect/stageSelectHud.h"
#include "victory/showKit.h"

namespace older {

namespace {

// Switches between the photograph and the map view. The buttons of the HUD reach `changeView`
// through the callbacks in `host`, which fades the photograph and swaps the two parts of the HUD.
class StageSelectScreen final : public ScreenHost {
public:
    StageSelectScreen(Game& game, int area)
        : ScreenHost(game, area),
          host{.game = game,
               .pCurrentIndex = area,
               .enterPolaroid = [this] { changeView("enterPolaroid", true); },
               .pressExit = [this] { changeView("pressExit", false); },
               .openBuyEnergyOverlay = [this] { announce("openBuyEnergyOverlay"); }},
          polaroid(game),
          timers(game.tnt) {
        // Areas count from 1 and the array from 0, so the unlocks of area 1 go into entry 0.
        for (int i = 1; i <= areaCount; ++i) host.areaUnlocks[i - 1] = game.profileManager->getAreaUnlocks(i);
        // Inserted before the polaroid, so that the shade lies behind it.
        putInto(*photograph, newRectangle({visible.width(), visible.height()}, {0, 0, 0, 0.5}), centre);
        polaroid.dress(area, game.spriteLoader->get(sprites::mapWorld(area).sheet));
        const Point place{centre.x, centre.y - 140};
        putInto<Group>(*photograph, polaroid.view, place, host.pScaleRatio / polaroid.pScaleRatio);

        // The HUD needs the y of the photograph's lower edge, so it is built only after the
        // polaroid has been dressed and scaled. With the centre at 500 and a drawn height of 400,
        // that is 360 + 200 = 560.
        hud.emplace(host, place.y + polaroid.view->drawnHeight() / 2);
        view->insert(hud->view);
    }

private:
    void willShow() override {
        hud->initializeHud();
        hud->setupMapStats();
    }

    void didShow() override {
        hud->showPolaroidHud();
        host.isScreenUpdating = false;
    }

    // The event is announced and the screen freed even if the view stays as it is. A second
    // "enterPolaroid" in a row finds the map view already set and returns, so the fade doesn't
    // start again.
    void changeView(std::string_view event, bool toMapView) {
        announce(event);
        host.isScreenUpdating = false;
        if (std::exchange(host.isInMapView, toMapView) == toMapView) return;
        // A fade in the other direction may still be running, and both would change the same
        // alpha.
        timers.cancelAll();
        timers.newTransition(photograph, {.time = 400, .alpha = toMapView ? 0 : 1, .transition = outQuad});
        if (toMapView) {
            hud->hidePolaroidHud();
            hud->showMapHud();
        } else {
            hud->hideMapHud();
            hud->showPolaroidHud();
        }
    }

    // A line to add stats counts as understood only if it has a known stat and a whole number for
    // the area.
    bool follow(const ScriptLine& line) override {
        const std::string& word = line.words[0];
        const std::optional<MapStat> stat = named<MapStat>(line.words[1]);
        if (word == "showLockedButton") hud->showLockedButton();
        else if (word == "showPlayButton") hud->showPlayButton();
        else if (word == "addMapStats" && stat && numberIn(line, 2)) hud->addMapStats(*stat, *numberIn(line, 2));
        else return false;
        return true;
    }

    // Comes before `hud`, which is built with it.
    StageSelectHost host;
    const View photograph{*view}; ///< with the shade behind it
    Polaroid polaroid;
    std::optional<StageSelectHud> hud;
    Timers timers;
};

} // namespace

std::unique_ptr<Page> newStageSelectScreen(Game& game) {
    return std::make_unique<StageSelectScreen>(game, game.profileManager->getCurrentPosition().area);
}

} // namespace older
