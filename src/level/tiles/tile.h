// What all tiles share. A kind is a row of properties and, if it answers to anything, a class over Tile.
#pragma once

#include "core/levelData.h"
#include "display/sheet.h"
#include "profile/statistics.h"
#include "sound/cue.h"
#include "sprites/definition.h"
#include "world/bodies.h"
#include "world/occupant.h"

enum class Breaking : unsigned char { no, begun, done };

/// What undo brings back of a tile.
struct TileRecord {
    int currentHP = 0;
    bool isSteppedOn = false;
    Breaking breaking = Breaking::no;
    bool operator==(const TileRecord&) const = default;
};

struct TileKind;

class Tile : public Rewinds<TileRecord> {
public:
    Tile(Scene& scene, const TileKind& kind, GridCell start);

    const TileKind& kind;
    char letter() const override;
    bool isBusy() const override { return breaking == Breaking::begun; }
    void show() override;
    bool hasChanged() const override;
    /// Finishes a break that undo has led back into.
    void resume() override;
    void collapseEnter(Occupant&) override { breakAtOnce(channels::tileBreakCollapse); }
    /// Does nothing to a tile that has no graphic or is broken already.
    void breakAtOnce(Channel channel);

    const double offsetX; ///< units from the centre of its cell

protected:
    const TileProperties& properties() const; ///< of its cell in the level

    // These make the tile's graphic, of one part or of several from the lowest up.
    Ref<Sprite> newSprite(const sprites::Definition& sheet, std::string_view sequence, double scale = 1) const;
    Ref<Image> newImage(const sprites::Definition& sheet, std::string_view frame, double scale = 1) const;
    void setGraphic(std::initializer_list<Ref<DisplayObject>> parts);
    virtual void setShown(bool isShown);

    void playSound(const Cue& cue, Channel channel = channels::tileBreak) const;
    void spawnFX(std::string_view preset, std::optional<Tint> tint = {}) const;
    void spawnChunks(std::string_view type = "dirt", int number = 3) const;
    void count(Statistic statistic) const;

    virtual void spawnBreakFX() const;
    virtual const Cue& breakSound() const;
    /// The last step of a break: the picture goes in a moment.
    void breakTile();
    virtual void finishBreak() {}
    /// What `breakAtOnce` does beside the sound. Its cell stays closed.
    virtual void destroy();

private:
    mutable char mark = 0; ///< its letter, once it has been looked up
};

template <class Kind> std::unique_ptr<Tile> create(Scene& scene, const TileKind& kind, GridCell start) {
    return std::make_unique<Kind>(scene, kind, start);
}

struct TileKind {
    std::string_view name; ///< in level files
    GridInfo gridInfo{};
    int hp = 10;
    double breakDelay = 0;    ///< ms from a hit or a step to the break
    double removeDelay = 200; ///< ms from the break until the picture goes
    int goldMin = 0, goldMax = 0;
    int scatter = 0; ///< units by which the graphic is moved to either side at random
    Cue breakSound{};
    bool isBackground = false; ///< under the collapse wall its sound never cuts off another
    std::string_view chunkType = "dirt";

    std::unique_ptr<Tile> (*make)(Scene&, const TileKind&, GridCell) = create<Tile>;
};
