// The level select of one area: a paper that scrolls between the two bars. Its state decides whether the player
// may scroll it and tap its levels.
#pragma once

#include "core/namedButton.h"
#include "map/mapPaper.h"
#include "map/mapWays.h"
#include "map/paperRoll.h"
#include "ui/scrollView.h"

/// The map is locked in every state but `idle`.
enum class MapState { offscreen, idle, tutorial, progressUpdate, polaroid, nonInteractive };
constexpr Names<6> namesOf(MapState) {
    return {"offscreen", "idle", "tutorial", "progressUpdate", "polaroid", "nonInteractive"};
}

/// The player has no life left to play with.
struct NotEnoughEnergy {
    static constexpr std::string_view name = "notEnoughEnergy";
    static void fields(auto&, auto&&) {}
};

struct MapParams {
    int world, area;
    std::string& level;            ///< the scene's current level, which a tap changes
    double topSpacing, botSpacing; ///< units that the bars take
    std::function<void()> onProgressStored;
};

class TreasureMap {
public:
    /// It starts locked, below the screen and scrolled to the far end of the paper.
    TreasureMap(Game& game, MapParams params);

    /// What a state has started goes on when the state is left.
    void changeState(MapState next);
    void lockMap() { setLocked(true); }

    /// From now on only this level can be started, and an arrow points at it.
    void forceButton(const std::string& name);

    /// If another scroll takes the place of this one, `done` is never called.
    void scrollToCurrentLevel(double time, std::function<void()> done);

    /// For scripts.
    Value describe();

    const View view;
    double finalY() const;

private:
    void arrange();
    void listenTo(const LevelEntry& level);
    bool hearTouch(const LevelEntry& level, const Touch& touch);
    bool canStart(const LevelEntry& level) const;
    void start(const LevelEntry& level);
    void setLocked(bool shallLock);
    void watchScrolling();

    // The progress update, in progressUpdate.cpp.
    void enterProgressUpdate();
    void showClear(LevelEntry& passed, const Updates& updates);
    const LevelEntry* nextNumber(const LevelEntry& level);
    const LevelEntry* levelAfter(const LevelEntry& passed);
    void storeProgress(const Updates& updates);

    /// The scroll position that shows the level 2.4 cells below the upper roll.
    double positionOf(const LevelEntry& level) const { return -layout.centreOf(level.room.cell).y; }
    /// The scroll position nearest to `wanted` that shows what a cleared level has opened, and the next number.
    double positionBehind(const LevelEntry& level, double wanted);
    // The paper is seen between these heights of the screen. The digger covers what reaches further right.
    double upperEdge() const;
    double lowerEdge(double right) const;
    bool isInSight(Point place) const;
    /// The first level stands in for a current level that is not on this map. Null on an empty map.
    const LevelEntry* currentLevel();
    double contentY() const; ///< of the top edge of row 1, in the scroll view
    double farEnd() const;
    double offscreenY() const;
    double windowHeight() const;

    Game& game;
    const MapParams params;
    LevelGraph graph;
    const MapLayout layout;
    const MapTitle title;
    Timers timers;
    Listeners listeners;
    PaperRoll topScroll, botScroll;
    ScrollView scrollView;
    std::optional<MapWays> ways;
    std::deque<NamedButton> names;

    MapState state = MapState::offscreen;
    bool isMapLocked = true;
    const LevelEntry* forcedLevel = nullptr;
    std::optional<int> tappingFinger;
    int tickCount = 0;
    double scrollLast = 0;
};
