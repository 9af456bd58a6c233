// The one list of all kinds of tile, item and beast. Levels are built from it, and drawings, scripts, tests and the
// map editor's palette use its letters. The rows are in alphabet.cpp.
#pragma once

#include "core/levelData.h"

#include <memory>
#include <span>
#include <string_view>

class Item;
class Mover;
class Scene;
class Tile;
struct BeastKind;
struct GridCell;
struct ItemKind;
struct TileKind;

/// The editor's palette has this many places, whether or not a letter takes them.
constexpr int palettePlaces = 64;

/// What a cell with this letter holds. A row without a tile is an open cell.
struct Letter {
    int number; ///< its place in the editor's palette; map files hold it, so it never changes
    char letter;
    const TileKind* tile = nullptr;
    const ItemKind* item = nullptr;
    const BeastKind* beast = nullptr;
    std::string_view state{};
    std::string_view direction{};
    int ammount = 0;

    int weight = 1;          ///< how often random play draws it, compared with the others; 0 leaves it out
    bool isRestless = false; ///< it changes the grid without waiting for the player

    TileProperties properties() const;
};

std::span<const Letter> alphabet();
/// Null for a character that is no letter.
const Letter* letterOf(char letter);
/// The letter that tells most about a cell; null if none fits.
const Letter* letterOf(const TileProperties& cell);

// Each of these answers null for an unknown kind. `cell` is what the level file says about the place.
std::unique_ptr<Tile> makeTile(Scene& scene, std::string_view kind, GridCell start);
std::unique_ptr<Item> makeItem(Scene& scene, std::string_view kind, GridCell start, const TileProperties& cell);
std::unique_ptr<Mover> makeBeast(Scene& scene, std::string_view kind, GridCell start, const TileProperties& cell);
