/*
 * Runs columns of water from two clocks. The manager's beat steps the index of each geyser, which
 * wobbles the base and toggles the water. In between, update derives the rest from the time since
 * the toggle: which cells are wet, how the jet looks and who is lifted. The cells of water are
 * occupants of their own, owned by the scene; makeWater creates them once, before the beat starts,
 * and they enter and leave the grid as they fill and drain. As the record and the play time settle
 * the water, undo can land in the middle of a rise.
 */
#include "tiles/geyser.h"

#include "core/game.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "world/mover.h"

namespace {

constexpr double beatPeriod = 551, halfBeat = beatPeriod / 2; // ms
// Toggling sets the index back to 1, so the water turns on or off every 10 beats, 5510 ms. A
// geyser that starts at 11 or more ignores the beat.
constexpr int wobbleIndex = 9, descentIndex = 10, toggleIndex = 11;
constexpr double riseTime = 0.75 * beatPeriod;                         // of the stream that lifts
// One entry for each cell of Geyser::height: the lower cell closes first and dries last.
constexpr double fillDelays[] = {80, 120}, drainDelays[] = {300, 200}; // ms, from below
constexpr double streamStart = 30, streamEnd = -2 * cellSize - 5;      // units from the geyser's centre
constexpr double squashDepth = 20;                                     // units

constexpr Tint rock{61, 48, 71}, spray{140, 246, 251};

constexpr GridInfo waterInfo(bool isClosed) {
    return {.isClosedTop = isClosed,
            .isClosedLeft = true,
            .isClosedRight = true,
            .isStepTrigger = true,
            .showInvalid = true,
            .isWater = true,
            .fxTint = rock,
            .surfaceTint = spray};
}

/// How far a motion has come, from 0 to 1.
double progress(double elapsed, double time, double delay = 0) {
    return std::clamp((elapsed - delay) / time, 0.0, 1.0);
}

/// Calls those in a cell who could ride and don't yet.
template <class Call> void forEachRider(Grid& grid, GridCell cell, Call&& call) {
    grid.forEach(cell, [&](Occupant& occupant) {
        auto* mover = dynamic_cast<Mover*>(&occupant);
        if (mover && mover->posY == cell.y && mover->riding == Mover::Riding::no) call(*mover);
    });
}

struct GeyserWaterRecord {
    bool isClosed = true; ///< on top; it is open while it rises and sinks
    bool operator==(const GeyserWaterRecord&) const = default;
};

} // namespace

/// One cell of the column. It stands in the grid only while it is wet.
class GeyserWater final : public Rewinds<GeyserWaterRecord> {
public:
    using Rewinds::Rewinds;

    // Called on every update while wet, so it returns early if nothing changes. isClosed is set
    // before the cell enters the grid, as infoIn chooses by it.
    void fill(bool closes) {
        if (inGrid && isClosed == closes) return;
        isClosed = closes;
        if (inGrid) scene.grid->updateGridInfo(cell());
        else enterGrid();
    }

    void drain() {
        if (!inGrid) return;
        leaveGrid();
        // Open water is still a floor to things, so the grid has not told them that it is gone.
        if (scene.grid->getGridInfo(cell())->isClosedTop) return;
        scene.grid->forEach(cell().above(), [this](Occupant& above) { above.tileOpenBelow(cell().above()); });
    }

private:
    const GridInfo& infoIn(GridCell) const override {
        static constexpr GridInfo closed = waterInfo(true), open = waterInfo(false);
        return isClosed ? closed : open;
    }
};

// Movers don't count, since the stream lifts them. The edge is tested first, so that getGrid is
// not asked for a cell outside.
bool stopsWater(const Grid& grid, GridCell cell) {
    return !grid.isInside(cell) || std::ranges::any_of(grid.getGrid(cell), [](const Occupant* one) {
        return one->gridInfo.isClosedTop && !dynamic_cast<const Mover*>(one);
    });
}

Geyser::Geyser(Scene& scene, const TileKind& kind, GridCell start)
    : Rewinds(scene, kind, start),
      base(newSprite(sprites::tiles5, "gesyerBase")),
      jet(newSprite(sprites::tiles5, "geyserWater")) {
    isOn = properties().state == "On";
    index = properties().index;
    gridInfo.showInvalid = !isOn;
    setGraphic({base});
    replay.add(jet);
    scene.viewManager->insertObject(jet, ViewLayer::gameSpaceOver, sortOrder());
    scene.worldManager->geyserManager.registerGeyser(*this);
}

/// Nobody stands in the grid yet, so the level tells where the water of a geyser that starts on has room.
void Geyser::makeWater() {
    for (int i = 0; i < height && posY - 1 - i >= 1; ++i) {
        const TileProperties& above = scene.levelData.at(posX, posY - 1 - i);
        const bool hasRoom = above.name == "open" || above.name == "exitTile" || above.state == "Open";
        // Counts an unbroken run from below: with the lower cell blocked and the upper one open it
        // stays 0. The cells are made all the same, because toggle may find room there later.
        if (hasRoom && waterCells == i) ++waterCells;
        auto wet = std::make_unique<GeyserWater>(scene, cell().above(1 + i));
        wet->inGrid = isOn && i < waterCells;
        water[std::size_t(i)] = wet.get();
        scene.occupants.push_back(std::move(wet));
    }
}

// The beat.

void Geyser::beat() {
    if (breaking != Breaking::no || index >= toggleIndex) return;
    beatAt = scene.playTime;
    ++index;
    if (index == wobbleIndex && !isOn) wobble();
    if (index == toggleIndex) toggle();
}

void Geyser::toggle() {
    index = 1;
    isOn = !isOn;
    turnedAt = scene.playTime;
    // When the water turns off the old count stays, because fillCells and showWater need it while
    // the column sinks.
    if (!isOn) return;
    waterCells = 0;
    while (waterCells < height && !stopsWater(*scene.grid, cell().above(1 + waterCells))) ++waterCells;
}

/// It ducks and shakes before it turns on.
void Geyser::wobble() {
    const double y = cellCentre(posY);
    const double time = jitter(5, [this, y] {
        timers.newTransition(
            base, {.time = 200, .delay = 100, .y = y, .xScale = tileScale, .yScale = tileScale, .transition = outBack});
    });
    timers.newTransition(base, {.time = time - 20,
                                .y = y + squashDepth,
                                .xScale = 1.05 * tileScale,
                                .yScale = 0.85 * tileScale,
                                .transition = inQuad});
}

// The water.

double Geyser::sinceTurn() const { return turnedAt < 0 ? beatPeriod : scene.playTime - turnedAt; }

void Geyser::update(double) {
    // Read before turnedAt is cleared, so that the last update of a turn still draws the water in
    // its final state.
    const bool isTurning = turnedAt >= 0;
    replay.isResting = !isTurning && (isOn || index < wobbleIndex);
    if (isTurning) keepForUndo();
    if (sinceTurn() >= beatPeriod) turnedAt = -1;
    fillCells();
    if (isTurning) showWater();
    if (!isOn || breaking != Breaking::no) return;
    if (sinceTurn() <= riseTime) liftRiders();
    // Riders start down half a beat after the tenth beat, about 275 ms before the water turns off.
    // Later updates repeat the call, but forEachRider passes over those already riding.
    if (index == descentIndex && scene.playTime - beatAt >= halfBeat) lowerRiders();
}

void Geyser::fillCells() {
    for (std::size_t i = 0; i < std::size_t(waterCells); ++i) {
        // A sinking column dries from the top, the upper cell after 200 ms and the lower one after
        // 300. Breaking dries both at once.
        const bool isWet = breaking == Breaking::no && (isOn || sinceTurn() < drainDelays[i]);
        if (isWet) water[i]->fill(isOn && sinceTurn() >= fillDelays[i]);
        else water[i]->drain();
    }
}

/// The stream lifts what it reaches from below, and pushes back what comes in from a side behind its head.
void Geyser::liftRiders() const {
    constexpr double slack = 10; // units
    const double head = cellCentre(posY) + std::lerp(streamStart, streamEnd, progress(sinceTurn(), riseTime));
    // Rows and y grow downwards, so the stream has reached a cell once its head is at or above the
    // cell's lower edge.
    for (int gridY = posY - 1; gridY >= posY - waterCells && head <= cellCentre(gridY) + cellSize / 2; --gridY) {
        forEachRider(*scene.grid, {posX, gridY}, [&](Mover& mover) {
            const double offCentre = mover.getAdjustedPosition().x - cellCentre(posX);
            const int side = offCentre > 0 ? 1 : -1;
            const GridInfo* beside = mover.neighbour(side, 0);
            // With the head over 10 units above the cell's centre, a mover over 10 units off to a
            // side is taken to have come in late. It is pushed back to that side if the cell there
            // is open, and otherwise lifted like the rest.
            const bool isLate = head < cellCentre(gridY) - slack && std::abs(offCentre) > slack;
            if (isLate && beside && !beside->isClosedTo(side) && mover.canRide(0)) {
                mover.getLifted({.destinationX = posX + side, .destinationY = gridY});
            } else if (mover.canRide(-1)) {
                // The cell on top of a full column: row 5 for a geyser in row 8.
                mover.getLifted({.direction = -1, .destinationX = posX, .destinationY = posY - height - 1});
            }
        });
    }
}

void Geyser::lowerRiders() const {
    // Without water the row looked at would be the one right above the geyser, where there is
    // nothing to sink through. With two cells over row 8, riders go from row 5 to row 7.
    if (waterCells == 0) return;
    forEachRider(*scene.grid, cell().above(waterCells + 1), [this](Mover& mover) {
        if (mover.canRide(1)) mover.getLifted({.direction = 1, .destinationX = posX, .destinationY = posY - 1});
    });
}

// What is seen of it.

void Geyser::showWater() {
    const double elapsed = sinceTurn();
    // outBack overshoots 1, so the jet springs up too high and then settles; alpha is capped for
    // that reason.
    const double rise = isOn ? outBack(progress(elapsed, beatPeriod)) : 1 - progress(elapsed, halfBeat);
    const double size = rise * waterCells / height;
    jet->isVisible = size > 0 && breaking != Breaking::done;
    jet->x = cellCentre(posX);
    jet->y = cellCentre(posY) - 5 - cellSize * size;
    // Narrowing runs from about 92 to 275 ms and fading from about 184 to 275, so both end
    // together with the sinking.
    jet->xScale = tileScale * (isOn ? 1 : std::lerp(1, 0.7, progress(elapsed, beatPeriod / 3, beatPeriod / 6)));
    jet->yScale = tileScale * size;
    jet->alpha = isOn ? std::min(1.0, rise) : 1 - outQuad(progress(elapsed, beatPeriod / 6, beatPeriod / 3));
}

void Geyser::show() {
    Tile::show();
    base->xScale = base->yScale = tileScale;
    base->setSequence("gesyerBase");
    jet->setSequence("geyserWater");
    showWater();
}

void Geyser::resume() {
    base->play();
    jet->play();
}

void Geyser::setShown(bool isShown) {
    Tile::setShown(isShown);
    // Showing the tile leaves the jet alone, since showWater decides by the height of the water.
    if (!isShown) jet->isVisible = false;
}

GeyserManager::GeyserManager(Scene& scene) : timers(scene.game.tnt) { scene.rewindManager->join(*this); }

void GeyserManager::makeWater() {
    for (Geyser* geyser : geysers) geyser->makeWater();
}

void GeyserManager::startGeysers() {
    timers.cancelAll();
    if (geysers.empty()) return;
    timers.newTimer(beatPeriod, forever, [this] {
        for (Geyser* geyser : geysers) geyser->beat();
    });
}

void GeyserManager::update(double dt) {
    for (Geyser* geyser : geysers) geyser->update(dt);
}

namespace tiles {
extern constexpr TileKind geyser{
    .name = "geyser",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isStepTrigger = true,
                 .fxTint = rock,
                 .surfaceTint = spray},
    .breakSound = geyser_audioData::tileStoneBreak,
    .chunkType = "stone",
    .make = create<Geyser>,
};
} // namespace tiles
