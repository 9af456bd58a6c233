// What the grid tells of its cells, and whom it tells of a newcomer.
#include "play.h"
#include "scene/worldManager.h"

namespace {

/// Stands in a cell and counts the boulders that enter it.
struct Witness final : Occupant {
    // Enters the grid by itself and leaves it when destroyed, so a Witness has to be declared
    // after its Play and go before it.
    Witness(Scene& scene, GridCell start) : Occupant(scene, start) { enterGrid(); }
    ~Witness() override { leaveGrid(); }
    void boulderEnter(Mover&) override { ++boulders; }
    int boulders = 0;
};

} // namespace

// The index is (y - 1) * width + x: cell {7, 2} in a grid of width 7 gives 1 * 7 + 7 = 14.
TEST(Grid, indexesRunRowByRowFromOne) {
    const std::pair<int, GridCell> cases[] = {{1, {1, 1}}, {7, {7, 1}}, {8, {1, 2}}, {14, {7, 2}}};
    for (const auto& [index, cell] : cases) {
        EXPECT_EQ(freeSize_oneDToTwoD(index, 7), cell);
        EXPECT_EQ(freeSize_twoDToOneD(cell, 7), index);
    }
}

TEST(Grid, hasNoNeighboursBeyondItsEdges) {
    const Play play("Dd.....\nissssss");
    const Grid& grid = *play.scene.grid;
    const Adjacent<GridInfo> corner = grid.getAdjacentGridInfos({1, 1});
    EXPECT_FALSE(corner.left || corner.up);
    EXPECT_TRUE(corner.center->isEatable && corner.right->isDiggable && corner.down->isSliding);
    EXPECT_EQ(grid.getAdjacentGrids({2, 1}).left->back(), play.scene.digger);
    EXPECT_EQ(grid.getAdjacentGrids({1, 2}).up->back(), play.scene.digger);
    // The cell to the right, {1, 1}, does exist, but a centre outside the grid gets no neighbours
    // at all.
    EXPECT_FALSE(grid.getAdjacentGrids({0, 1}).right);
}

TEST(Grid, setsAnOccupantWithoutTellingThoseWhoAreThere) {
    Play play("D.O....\nsssssss");
    Grid& grid = *play.scene.grid;
    const Witness witness(play.scene, {5, 1});
    // Names a cell of its own for a boulder that really lies in column 3, so the grid can be tried
    // without moving it.
    const Placement boulder{.gridX = 5, .gridY = 1, .object = *grid.getGrid({3, 1}).back()};
    grid.setEntity(boulder);
    EXPECT_TRUE(grid.getGridInfo({5, 1})->isClosedTop);
    EXPECT_EQ(witness.boulders, 0);
    // Taken out first, so that the boulder isn't in the cell twice when it is placed there with
    // notice.
    grid.removeEntity(boulder);
    grid.placeEntity(boulder);
    EXPECT_EQ(witness.boulders, 1);
}

TEST(Grid, aBoulderEntersItsCellAnewWhenItsRestEndsAndBegins) {
    Play play("DO.....\nsssssss");
    // Built after the boulder is in place, so its first arrival isn't counted. Behind hears it
    // once, as its rest ends in column 2; ahead hears it twice, as it comes in and as it settles.
    const Witness behind(play.scene, {2, 1}), ahead(play.scene, {3, 1});
    play.press(right).settles("D.O.... sssssss");
    EXPECT_EQ(behind.boulders, 1);
    EXPECT_EQ(ahead.boulders, 2);
}

TEST(Grid, theDiggerTakesTheOffsetOfTheTileThatHeStartsOn) {
    int shifted = 0;
    for (std::size_t column = 0; column < levelWidth; ++column) {
        // One level for each column, with the digger put in place of one dot of the first row.
        const Play play(std::string(levelWidth, '.').replace(column, 1, "D") + "\nsssssss");
        const Digger& digger = *play.scene.digger;
        const double floorX = play.scene.grid->getGrid({digger.posX, 2}).front()->graphic->x;
        EXPECT_EQ(digger.graphic->x, floorX);
        EXPECT_EQ(play.scene.worldManager->getTileOffset({digger.posX, 1}).x, 0);
        shifted += floorX != cellCentre(digger.posX);
    }
    // At least one floor tile has to be off the centre of its cell, or the comparisons above would
    // hold without any offset being taken.
    EXPECT_GT(shifted, 0);
}
