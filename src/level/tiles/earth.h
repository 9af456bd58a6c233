// What dirt and vines share: the look of earth, the gold in it, and how it sinks under the digger.
#pragma once

#include "tiles/tile.h"

/// What undo brings back of its gold.
struct GoldRecord {
    bool isCollected = false;
    bool operator==(const GoldRecord&) const = default;
};

/// The cell info of every kind of earth except plain dirt.
inline constexpr GridInfo darkEarth{
    .isClosedTop = true,
    .isClosedLeft = true,
    .isClosedRight = true,
    .isDiggable = true,
    .isStepTrigger = true,
    .fxTint = {117, 75, 63},
    .surfaceTint = {209, 195, 191},
};

class Earth : public Rewinds<GoldRecord, Tile> {
public:
    Earth(Scene& scene, const TileKind& kind, GridCell start);

    void show() override;
    void resume() override;
    /// Takes the payment back, or pays again.
    void restore(int keyframe) override;
    void stepOff(Occupant& mover) override;

protected:
    static constexpr double sinkDepth = 6, sinkTime = 80; ///< units, ms

    void play(bool isSinking);
    /// Shows the earth giving way under a step. Returns false if it holds: it has gold, or has sunk already.
    bool sink();
    void payGold(double feedbackDelay);
    void endSparkle();

    const int index; ///< of the look, 1 to 3
    const int gold;  ///< pieces; none in plain earth
    const Ref<Sprite> earth;
    const Ref<Image> goldOverlay;

private:
    Ref<Image> newGold() const;
    void sparkle();
    void score(int ammount) const;
};
