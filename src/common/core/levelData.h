// A level as its file or a drawing tells it: what stands in each cell, the mode, the checkpoints.
#pragma once

#include "base/names.h"

#include <string>
#include <vector>

/// Names a level. The default is the first level of the game.
struct CurrentPosition {
    int world = 1, area = 1;
    std::string level = "1"; ///< "1" to "18", or with a letter as "2a"
    static void fields(auto& self, auto&& each) {
        each("world", self.world), each("area", self.area), each("level", self.level);
    }
    bool operator==(const CurrentPosition&) const = default;
};

/// The properties of one cell. One that the level does not give keeps its default.
struct TileProperties {
    std::string name = "open";   ///< "open", "startTile", "exitTile" or a kind of tile
    std::string item{}, enemy{}; ///< who stands in an open cell
    std::string frozenItem{}, frozenEnemy{}, frozenEnemyDirection{};
    std::string state{};     ///< a gear's or a geyser's; any makes a frog start as a ball
    int index = 0;           ///< variant of the art, or the place in a gear's beat
    std::string type{};      ///< which decoration, artifact, chest, key, scroll or trap
    int spawnFacing = -1;    ///< of a bat or a mole; 1 is right
    std::string direction{}; ///< of a dog or a frog
    int ammount = 0;         ///< of a coin, a diamond or a clock; 0 unless given
    static void fields(auto& self, auto&& each) {
        each("name", self.name), each("item", self.item), each("enemy", self.enemy);
        each("frozenItem", self.frozenItem), each("frozenEnemy", self.frozenEnemy);
        each("frozenEnemyDirection", self.frozenEnemyDirection), each("state", self.state);
        each("index", self.index), each("type", self.type), each("spawnFacing", self.spawnFacing);
        each("direction", self.direction), each("ammount", self.ammount);
    }
    bool operator==(const TileProperties&) const = default;
};

enum class Mode { normal, scroll, collapse, time, dig, coin, artifact };
constexpr Names<7> namesOf(Mode) { return {"normal", "scroll", "collapse", "time", "dig", "coin", "artifact"}; }

struct LevelProperties {
    Mode mode = Mode::normal;
    bool collapse = false; ///< a retry lets the collapse wall fall again
    static void fields(auto& self, auto&& each) { each("mode", self.mode), each("collapse", self.collapse); }
    bool operator==(const LevelProperties&) const = default;
};

/// Where the camera rests in a dig level, and how many digs are granted there.
struct CameraObject {
    int posX = 1, posY = 1; ///< cell
    int type = 0;
    bool operator==(const CameraObject&) const = default;
};

constexpr int levelWidth = 7;

struct LevelData {
    int width = levelWidth, height = 0;
    std::vector<TileProperties> level{}; ///< row by row from the top left
    LevelProperties properties{};
    std::vector<CameraObject> camera{}; ///< from the top down

    /// Cells count from 1.
    const TileProperties& at(int gridX, int gridY) const { return level[(gridY - 1) * width + gridX - 1]; }
    TileProperties& at(int gridX, int gridY) { return level[(gridY - 1) * width + gridX - 1]; }
};
