// On a slow beat a geyser shoots up a column of water, two cells high, and later lets it sink. The water lifts what
// stands in it, and takes down what rests on it. How a mover rides is told in world/lift.cpp.
#pragma once

#include "tiles/tile.h"

#include <array>

/// Whether this is a tile or the end of the grid.
bool stopsWater(const Grid& grid, GridCell cell);

/// What undo brings back of a geyser. Its water follows from this and the play time.
struct GeyserRecord {
    bool isOn = false;
    int index = 0;        ///< in its beat
    int waterCells = 0;   ///< so far up it came when it last turned on
    double beatAt = 0;    ///< play time of the last beat
    double turnedAt = -1; ///< play time; -1 unless the water is just rising or sinking
    bool operator==(const GeyserRecord&) const = default;
};

class GeyserWater;

class Geyser final : public Rewinds<GeyserRecord, Tile> {
public:
    Geyser(Scene& scene, const TileKind& kind, GridCell start);

    /// Adds the cells of its water to those who live in the level.
    void makeWater();
    void beat();
    void update(double dt) override;

private:
    char letter() const override { return isOn ? 'z' : 'y'; }
    void show() override;
    void resume() override;
    void setShown(bool isShown) override;
    void stepOn(Occupant&) override { isSteppedOn = true; }
    void stepOff(Occupant&) override { isSteppedOn = false; }

    double sinceTurn() const;
    void toggle();
    void wobble();
    void fillCells();
    void showWater();
    void liftRiders() const;
    void lowerRiders() const;

    static constexpr int height = 2; ///< cells of water, where nothing is in its way
    const Ref<Sprite> base, jet;
    const double tileScale = base->xScale;
    std::array<GeyserWater*, height> water{}; ///< from below; null above the grid
};

/// Gives all geysers of a level one beat.
class GeyserManager final : public Rewindable {
public:
    explicit GeyserManager(Scene& scene);

    void registerGeyser(Geyser& geyser) { geysers.push_back(&geyser); }
    /// Once all tiles are made.
    void makeWater();
    void startGeysers();
    void update(double dt);

private:
    void recordKeyframe(int) override {}
    void forgetKeyframesFrom(int) override {}
    void restore(int) override { timers.cancelAll(); }
    void resume() override { startGeysers(); }

    Timers timers;
    std::vector<Geyser*> geysers;
};
