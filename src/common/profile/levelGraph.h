// The levels of a treasure map and the ways between them, as a tree that grows from the first level. It knows
// nothing of the screen.
#pragma once

#include "core/stageMap.h"
#include "profile/records.h"

#include <deque>
#include <functional>

class Files;
class ProfileManager;
struct LevelEntry;

enum class LevelState { locked, unlocked, cleared };
constexpr Names<3> namesOf(LevelState) { return {"Locked", "Unlocked", "Cleared"}; }

/// One cell of the tree: a piece of a way, or the room of a level.
struct MapNode {
    int index; ///< in the graph's `nodes`
    MapCell cell;
    const PathTile& tile;
    LevelEntry* level = nullptr;           ///< null for a piece of a way
    int distance = 0;                      ///< in cells from the first level
    Side parentDirection = Side::top;      ///< the side by which a way is entered
    std::vector<MapNode*> children{};      ///< the pieces of way that lead on from here
    std::vector<MapNode*> levelToUnlock{}; ///< the rooms that lie next to this cell
};

struct LevelEntry {
    int index; ///< in the graph's `levels`
    std::string name;
    LevelType levelType;
    MapNode& room;
    std::vector<LevelEntry*> childrenLevels{}; ///< the levels that its first clear opens
    LevelState state = LevelState::locked;
    LevelProgress currentProgress{};
};

class LevelGraph {
public:
    /// A missing or broken file logs one line and gives a graph without levels.
    LevelGraph(const Files& files, int area);
    LevelGraph(const Value& json, const std::string& file);
    LevelGraph(const LevelGraph&) = delete;

    /// Takes the levels' states from the profile. What a cleared level leads to is open, whatever is stored of it.
    void readProgress(ProfileManager& profile, int world, int area);

    /// Null if the map has no level of that name.
    LevelEntry* find(std::string_view name);

    StageMap map;
    std::deque<MapNode> nodes;     ///< only the cells that a level leads to
    std::deque<LevelEntry> levels; ///< in level order

private:
    void grow();
    void walkFrom(LevelEntry& level);
    MapNode& addNode(MapCell cell);
    MapNode* nodeAt(MapCell cell);
};

struct SubsequentChildren {
    std::optional<int> limit{}; ///< the most buckets to run
    /// Answers whether the walk goes on behind a node. Without it the walk passes every node.
    std::function<bool(const MapNode&)> limitFunctionPerChild{};
    std::function<void(MapNode&)> functionForEachChild;
    std::function<void()> functionForEachStep{}; ///< runs after each bucket
};

/// Visits what lies behind `start` in buckets of equal distance, the nearest first. A room that touches `start`
/// itself is not visited. A passed node opens one more bucket even if nothing lies behind it.
void forEachSubsequentChild(const MapNode& start, const SubsequentChildren& walk);
