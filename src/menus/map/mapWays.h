// The level graph on the paper: ways with their dots, rooms with their buttons. What is locked fades with its
// distance, and a first clear opens the ways behind its level cell by cell.
#pragma once

#include "map/levelButton.h"
#include "map/mapLayout.h"

/// Both in ms from the call.
struct PassTimes {
    double clearDelay; ///< until the button has shown the clear, and the ways begin to open
    double endTime;    ///< until they have opened
};

class MapWays {
public:
    MapWays(Game& game, LevelGraph& graph, const MapLayout& layout);

    /// Shows the win on the level's button and, if it is the first, opens the ways up to the next levels.
    PassTimes passLevel(LevelEntry& level, const LevelProgress& newProgress);
    /// Shows a better record of a cleared level at once.
    void showRecord(LevelEntry& level, const LevelProgress& newProgress);

    /// An arrow and a ring point at this level's button, and no longer at an earlier one.
    void pointAt(const LevelEntry& level);

    LevelButton& buttonOf(const LevelEntry& level) { return buttons[std::size_t(level.index)]; }

    const View view;

private:
    struct Dot {
        Ref<Image> image;
        double finalY;
        int step; ///< at which it appears when the way opens
    };
    struct DrawnCell {
        Ref<Image> image;
        std::vector<Dot> dots{};
        Handle tint{};
    };

    void drawCell(const MapNode& node);
    void drawDots(const MapNode& node);
    void fadeBehind(const MapNode& node, int openDistance);

    void open(MapNode& node);
    void brighten(const MapNode& node, int cellsAway, double time);
    void showDot(const Dot& dot);

    Game& game;
    const MapLayout& layout;
    const SpriteData sheet;
    Timers timers, pingTimers;
    const View paths, dots, mapFxUnder, buttonGroup, mapFxOver;
    std::vector<DrawnCell> cells;    ///< by the index of their node
    std::deque<LevelButton> buttons; ///< by the index of their level
};
