// The HUD of the older stage select: a bar with four panels, the statistics, an exit button, and under the photograph
// of an area a button that says "play" or "locked". Its host moves it between a polaroid view and a map view.
#pragma once

#include "stageSelect/mapStats.h"
#include "stageSelect/panels.h"
#include "ui/button.h"

namespace older {

struct StageSelectHost {
    Game& game;
    double pScaleRatio = 1;                    ///< the scale of the photograph, and of the button under it
    std::array<bool, areaCount> areaUnlocks{}; ///< of the first area first
    int pCurrentIndex = 1;                     ///< the area that is shown, from 1
    bool isInMapView = false;
    /// The play and exit buttons are deaf meanwhile. The play button sets it, and only the host clears it.
    bool isScreenUpdating = true;

    std::function<void()> enterPolaroid, pressExit, openBuyEnergyOverlay;
};

class StageSelectHud {
public:
    /// The bar and both buttons wait below the screen. `polaroidBottom` is the y of the photograph's lower edge.
    StageSelectHud(StageSelectHost& host, double polaroidBottom);

    /// Arms the level panel and the play button.
    void initializeHud();

    void setupMapStats() { mapStats.setup(); }
    /// Raises a count of that area by one, and draws the count of the area that is shown.
    void addMapStats(MapStat type, int area);

    void showMapStats(std::function<void()> callback = {});
    void hideMapStats(std::function<void()> callback = {});
    void showNavigationButtons();
    void hideNavigationButtons();

    void showMapHud();
    void hideMapHud(); ///< The bar stays.
    void showPolaroidHud();
    void hidePolaroidHud();
    void showPlayButton();
    void showLockedButton();

    const View view;

private:
    /// The play or the locked button.
    struct AreaButton {
        AreaButton(StageSelectHost& host, Group& parent, const char* textKey, const Colour& colour, double top);

        const View view;
        const double startY; ///< where it rests in view
        std::optional<Label> label;
        bool isRaised = false; ///< from the start of its rise to the start of its drop
        Handle move;
    };

    void addBottomBar();
    void addPanels();
    void hearPlay(const Touch& touch);
    void releasePlay();
    void hearExit(const Touch& touch);
    void raise(AreaButton& button, double time, double delay);
    void drop(AreaButton& button);
    void raiseBar();
    void fade(const Ref<Group>& group, Handle& running, bool isShown, std::function<void()> callback = {});

    StageSelectHost& host;
    Game& game;
    const Box visible;
    Timers timers, squashes;
    Handle barMove, mapHudEntry, statsFade, navigationFade;

    AreaButton playButton, lockedButton;
    const View bottomHudGroup{*view};
    EnergyPanel energyPanel;
    PortraitPanel portraitPanel;
    std::optional<MoneyPanel> moneyPanel;
    std::optional<LevelPanel> levelPanel;
    MapStats mapStats;
    const View navigationButtonGroup;
    std::optional<PushButton> playTouch;
    PushButton exitButton;
    std::optional<NamedButton> playName;
    const NamedButton exitName;
};

} // namespace older
