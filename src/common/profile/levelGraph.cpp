/*
 * Builds the tree of a treasure map from its JSON in two passes: `grow` first gives each level its
 * room, then walks outward from the levels in order and adds the cells of the ways between them. A
 * fault in the map is thrown as `BadMapKey` and caught in the constructor, which then leaves an
 * empty graph. `readProgress` later fills in the states from the profile, and
 * `forEachSubsequentChild` visits the finished tree by distance.
 */
#include "profile/levelGraph.h"

#include "core/loaderService.h"
#include "profile/profileManager.h"

#include <algorithm>

namespace {

std::string fileOf(int area) { return "data/stageMaps/" + std::to_string(area) + ".json"; }

// The steps stand in the numeric order of `Side`, which is the index here: value 0 leads from (2,
// 5) to (2, 4).
MapCell neighbour(MapCell cell, Side side) {
    constexpr MapCell steps[] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};
    return {cell.gridX + steps[int(side)].gridX, cell.gridY + steps[int(side)].gridY};
}

// Relies on the values of two opposite sides adding up to that of `Side::bot`.
Side opposite(Side side) { return Side(int(Side::bot) - int(side)); }

BadMapKey badCell(MapCell cell) {
    return BadMapKey("Paths/data, column " + std::to_string(cell.gridX) + ", row " + std::to_string(cell.gridY));
}

} // namespace

LevelGraph::LevelGraph(const Files& files, int area) : LevelGraph(loadJson(files, fileOf(area)), fileOf(area)) {}

LevelGraph::LevelGraph(const Value& json, const std::string& file) {
    if (!json) return; // the reader of the file has logged why
    try {
        map = readStageMap(json, file);
        grow();
    } catch (const BadMapKey& key) {
        reportBadMapKey(file, key.what());
        // Nodes and levels point to each other, and nodes refer to tiles of the map, so all three
        // are emptied together.
        levels.clear();
        nodes.clear();
        map = {};
    }
}

void LevelGraph::grow() {
    for (const MapLevel& level : map.levels) {
        const PathTile* tile = map.tileAt(level.cell);
        if (!tile || !tile->isRoom || nodeAt(level.cell)) throw BadMapKey("Levels/" + level.name + "/x, y");
        // A deque keeps its elements in place while it grows at the end, which the references
        // between nodes and levels need.
        MapNode& room = addNode(level.cell);
        room.level = &levels.emplace_back(int(levels.size()), level.name, level.levelType, room);
    }
    for (LevelEntry& level : levels) {
        // Level order matters: a room gets its distance from the walk of an earlier level, before
        // its own walk starts.
        if (level.index > 0 && level.room.distance == 0) throw badCell(level.room.cell); // no earlier level leads here
        walkFrom(level);
    }
}

// Goes along every way from the level's room up to the next rooms. In a tree each cell has one side that leads back
// and is entered once, so a cell that is met again is a fault of the file.
void LevelGraph::walkFrom(LevelEntry& level) {
    for (std::deque<MapNode*> queue{&level.room}; !queue.empty(); queue.pop_front()) {
        MapNode& node = *queue.front();
        for (const Side side : node.tile.openSides) {
            // The first room has distance 0 and no way back, so all its open sides are followed.
            if (node.distance > 0 && side == node.parentDirection) continue;
            const MapCell cell = neighbour(node.cell, side);
            const PathTile* tile = map.tileAt(cell);
            if (!tile || std::ranges::count(tile->openSides, opposite(side)) == 0) throw badCell(node.cell);

            MapNode* next = nodeAt(cell);
            if (tile->isRoom) {
                // The index test also refuses the first room, whose distance stays 0. Rooms are
                // not queued here, since `grow` walks on from them later.
                if (!next || next->distance > 0 || next->level->index <= level.index) throw badCell(cell);
                node.levelToUnlock.push_back(next);
                level.childrenLevels.push_back(next->level);
            } else {
                if (next) throw badCell(cell);
                next = &addNode(cell);
                node.children.push_back(next);
                queue.push_back(next);
            }
            next->distance = node.distance + 1;
            next->parentDirection = opposite(side);
        }
    }
}

// The cell must have a tile, which both callers check beforehand.
MapNode& LevelGraph::addNode(MapCell cell) { return nodes.emplace_back(int(nodes.size()), cell, *map.tileAt(cell)); }

MapNode* LevelGraph::nodeAt(MapCell cell) {
    const auto found = std::ranges::find(nodes, cell, &MapNode::cell);
    return found == nodes.end() ? nullptr : &*found;
}

void LevelGraph::readProgress(ProfileManager& profile, int world, int area) {
    for (LevelEntry& level : levels) {
        const LevelProgress& stored = level.currentProgress = profile.getProgress({world, area, level.name});
        level.state = !stored.unlocked ? LevelState::locked
                      : stored.passed  ? LevelState::cleared
                                       : LevelState::unlocked;
    }
    // Needs a second pass, since the first would overwrite a child's state. `std::max` uses the
    // order of the enum, so a cleared child stays cleared.
    for (const LevelEntry& level : levels) {
        if (level.state != LevelState::cleared) continue;
        for (LevelEntry* child : level.childrenLevels) child->state = std::max(child->state, LevelState::unlocked);
    }
}

LevelEntry* LevelGraph::find(std::string_view name) {
    const auto found = std::ranges::find(levels, name, &LevelEntry::name);
    return found == levels.end() ? nullptr : &*found;
}

void forEachSubsequentChild(const MapNode& start, const SubsequentChildren& walk) {
    std::vector<MapNode*> bucket = start.children;
    bool goesOn = true;
    // Without a limit, `count` is compared with itself and only `goesOn` ends the loop. For two
    // way cells in a row, the step function runs three times, the last time after an empty bucket.
    for (int count = 1; goesOn && count <= walk.limit.value_or(count); ++count) {
        goesOn = false;
        for (MapNode* node : std::exchange(bucket, {})) {
            walk.functionForEachChild(*node);
            if (walk.limitFunctionPerChild && !walk.limitFunctionPerChild(*node)) continue;
            goesOn = true;
            bucket.insert(bucket.end(), node->children.begin(), node->children.end());
            bucket.insert(bucket.end(), node->levelToUnlock.begin(), node->levelToUnlock.end());
        }
        if (walk.functionForEachStep) walk.functionForEachStep();
    }
}
