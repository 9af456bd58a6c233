// What all tiles share. A kind is a row of properties and, if it answers to anything, a class over Tile.
#pragma once

#include "core/levelData.h"
#include "world/occupant.h"

/// What undo brings back of a tile.
struct TileRecord {
    int currentHP = 0;
    bool isSteppedOn = false;
    bool operator==(const TileRecord&) const = default;
};

struct TileKind;

class Tile : public Rewinds<TileRecord> {
public:
    Tile(Scene& scene, const TileKind& kind, int posX, int posY);

    const TileKind& kind;
    char letter() const override;

protected:
    /// Takes it out of the grid and off the screen. What stood on it falls.
    void breakTile();
};

template <class Kind> std::unique_ptr<Tile> create(Scene& scene, const TileKind& kind, int posX, int posY) {
    return std::make_unique<Kind>(scene, kind, posX, posY);
}

struct TileKind {
    std::string_view name; ///< in level files
    GridInfo gridInfo{};
    int hp = 10;
    double breakDelay = 0; ///< ms from a hit or a step to the break
    std::unique_ptr<Tile> (*make)(Scene&, const TileKind&, int, int) = create<Tile>;
};

std::unique_ptr<Tile> makeTile(Scene& scene, std::string_view kind, int posX, int posY);
