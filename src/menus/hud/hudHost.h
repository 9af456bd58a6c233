// What the HUD, its states and its panels share with the page that shows them.
#pragma once

#include "base/names.h"
#include "display/display.h"
#include "sprites/stageSelect_colorData.h"

#include <span>
#include <string>
#include <vector>

class Game;
struct BarSlot;

/// The menu that a host comes back to. It also decides which buttons the lower bar has.
enum class RootState { mainMenu, pauseMenu, victoryMenu, game_buyEnergy, game_buyUndo };
constexpr Names<5> namesOf(RootState) {
    return {"mainMenu", "pauseMenu", "victoryMenu", "game_buyEnergy", "game_buyUndo"};
}

/// The map's scene as the HUD and its panels see it.
class HudMap {
public:
    enum class State { idle, nonInteractive, polaroid };

    /// Runs the next step of the pass that follows the opening of the map, 10 ms later.
    virtual void nextUpdate() = 0;
    /// Brings the map into view and starts such a pass.
    virtual void showMapStartUpdates() = 0;
    virtual void changeArea(int area) = 0;

    virtual void changeMapState(State state) = 0;
    /// Stops scrolling and level buttons until the map is idle again.
    virtual void lockMap() = 0;
    /// Points at this level, and accepts no other.
    virtual void forceButton(const std::string& level) = 0;

    /// The paper, which `changeArea` replaces, and the y at which it rests in view.
    virtual Ref<Group> mapView() const = 0;
    virtual double finalY() const = 0;

    int areaSelected = 1; ///< on the polaroid screen

protected:
    ~HudMap() = default;
};

/// The names of the screens that the player has come through, for analytics.
class ScreenPath {
public:
    ScreenPath(std::string root) : entries{std::move(root)} {}
    ScreenPath(const char* root) : entries{root} {}

    void push(std::string name) { entries.push_back(std::move(name)); }
    void pushUnlessLast(std::string name);
    /// Does nothing when the path is empty.
    void pop();
    /// Empty when the path is.
    std::string_view last() const { return entries.empty() ? std::string_view() : entries.back(); }

    std::vector<std::string> entries;
};

/// What the back button and the back key do. The newest action runs, and stays until it is removed.
class BackStack {
public:
    using Id = int; ///< never 0

    Id push(std::function<void()> action);
    /// The action is removed just before it runs. `leadsTo` names the state of the HUD to which it goes back.
    Id pushOnce(std::function<void()> action, std::string_view leadsTo = {});
    /// For a state that opens by another way: drops the way back to it, and what was pushed after that.
    void dropWayTo(std::string_view state);
    /// Does nothing when the action has gone already.
    void remove(Id id);
    void runTop();
    int depth() const { return int(actions.size()); }

private:
    struct Entry {
        Id id;
        std::function<void()> action;
        bool isOnce;
        std::string_view leadsTo{};
    };
    std::vector<Entry> actions;
    Id lastId = 0;
};

/// A member of the hosting page, before its HUD.
struct HudHost {
    Game& game;
    RootState rootState = RootState::mainMenu;
    ScreenPath screenPath = std::string(nameOf(rootState));
    int world = 1, area = 1;
    std::string level{};

    HudMap* map = nullptr; ///< only under the root `mainMenu`

    std::span<const BarSlot> barLayout{}; ///< the buttons of the lower bar, in place of those of the root menu

    // Of the overlays of play.
    bool isAskedFor = true; ///< Otherwise it opens by itself, perhaps under the thumb of a player who taps on.
    std::function<void()> resumeGame{}, resumePaused{};
    std::function<void()> updateUndoButton{};
    bool openUndo = false; ///< An undo was granted, so play goes straight into it.

    // The back key has left these popups. They don't open by themselves again on this visit to the map.
    bool hasLeftEarnings = false, hasLeftRankUp = false;

    // Written by the HUD.
    bool isHudBusy = true; ///< No button answers meanwhile.
    int timesMadeBusy = 0; ///< By this a button knows that its press began in a menu that has gone.
    std::string spineSkin = "Explorer";
    SkinColors skinColors = stageSelect_colorData::rows[0].colors;
    BackStack backButtonActions{};

    /// Such as "levelMap/goldMenu".
    std::string getScreenPath() const;
};

namespace hudColors {

inline constexpr Colour purchase = rgb(94, 255, 117);
inline constexpr Colour valid = rgb(114, 179, 255), validOff = rgb(160, 160, 180);
inline constexpr Colour unselected = rgb(128, 186, 255), selected = rgb(102, 253, 255);
inline constexpr Colour socialHudTitle = rgb(49, 43, 35), socialHudText = rgb(80, 63, 40);
inline constexpr Colour barColorNormal = rgb(213, 186, 156), barColorMe = rgb(232, 216, 199);
inline constexpr Colour barColorReward = rgb(162, 182, 199), barColorRewardPrize = rgb(175, 215, 155);

inline constexpr Colour off = rgb(160, 160, 160); ///< of a deactivated button
inline constexpr Colour ink = rgb(42, 23, 18);
inline constexpr Colour brown = rgb(90, 48, 34), clay = rgb(168, 103, 58); ///< of words on paper

} // namespace hudColors
