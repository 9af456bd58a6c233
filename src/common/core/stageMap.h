// The treasure map of one area as its file tells it: data/stageMaps/1.json is a map of the Tiled editor with the
// layers "Paths", "Decos" and "Levels".
#pragma once

#include "base/json.h"
#include "base/names.h"

#include <stdexcept>

namespace sprites {
struct PathName;
}

/// In the order in which a walk tries them.
enum class Side { top, left, right, bot };

enum class LevelType { normal, movie, artifact, coin, collapse, time, scroll, shovel };
constexpr Names<8> namesOf(LevelType) {
    return {"normal", "movie", "artifact", "coin", "collapse", "time", "scroll", "shovel"};
}

/// Columns and rows count from 1.
struct MapCell {
    int gridX, gridY;
    bool operator==(const MapCell&) const = default;
};

/// A piece of a way, or the room under a level.
struct PathTile {
    std::vector<Side> openSides;
    bool isRoom;
    std::string spriteType; ///< the open sides and the variant, as the table of dots names them: "topBot_a"
    const sprites::PathName* piece;
};

struct MapDecoration {
    MapCell cell;
    int type; ///< 0 to 9
    bool isMirrored;
};

struct MapLevel {
    std::string name;
    LevelType levelType;
    MapCell cell;
};

/// Tells the key of the file under which something is missing or wrong.
struct BadMapKey : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct StageMap {
    int width = 5, height = 8;                    ///< in cells; these give an empty paper that fills the screen
    std::vector<std::optional<PathTile>> paths{}; ///< row by row
    std::vector<MapDecoration> decos{};
    std::vector<MapLevel> levels{}; ///< in level order: "1", "2", "2a", "10"

    /// Null outside the map and where there is no tile.
    const PathTile* tileAt(MapCell cell) const;
};

/// Throws a BadMapKey. An unknown decoration or level type is only logged, under the name of the file.
StageMap readStageMap(const Value& map, const std::string& file);

void reportBadMapKey(const std::string& file, const std::string& key);
