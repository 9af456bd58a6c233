// In some levels the cave falls in behind the digger: a wall of rocks, five rows deep, comes down row by row
// and buries all that it reaches.
#pragma once

#include "base/random.h"
#include "display/sheet.h"
#include "world/occupant.h"

class CollapseWall;

/// One rock of the wall. Each falls after a delay of its own.
class CollapsePiece final : public Occupant {
public:
    CollapsePiece(CollapseWall& wall, Scene& scene, int column, int row);

    /// Trembles, then drops to the wall's next row.
    void fall(int wallRow);
    void setWallRow(int wallRow) { posY = wallRow - row; }
    /// The row of the wall's front, worked out from this piece's place.
    int wallRow() const { return posY + row; }

private:
    void announceTo(Occupant& earlier) override { earlier.collapseEnter(*this); }
    void show() override;
    void drop(int wallRow);
    double restingY(int wallRow) const;
    void play(std::string_view a, std::string_view b);

    CollapseWall& wall;
    const int row; ///< from the front, which is 0
    const Ref<Sprite> rock;
    bool isSecondLook = false; ///< which changes with each fall
    Handle start;
};

class CollapseWall final : public Rewindable {
public:
    /// Puts its pieces among the occupants. They are seen from the start, but wait outside the grid.
    explicit CollapseWall(Scene& scene);

    /// Buries the first rows.
    void startCollapse();

    const Ref<Rectangle> panel; ///< the dark above it, whose lower edge is the front

private:
    friend class CollapsePiece;
    void moveCollapse();
    void startNext(double delay);
    void recordKeyframe(int keyframe) override { records.record(keyframe, random); }
    void forgetKeyframesFrom(int keyframe) override { records.forgetFrom(keyframe); }
    void restore(int keyframe) override;
    void resume() override;

    Scene& scene;
    Timers timers;
    Random random{7}; ///< With a seed of its own the wall falls the same way every time, and can be learnt.
    History<Random> records;
    std::vector<CollapsePiece*> pieces; ///< the front row first, from the left
};
