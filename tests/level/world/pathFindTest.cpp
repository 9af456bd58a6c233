/*
 * Checks the route that getPath finds through solid cells. It is listed from the target back to
 * the start, both included, and is empty for an open target or one equal to the start.
 */
#include "play.h"
#include "scene/worldManager.h"

TEST(PathFind, goesThroughSolidGroundOnly) {
    const Play play(R"(
        D...
        dd.d
        .d.d
        dddd
        ...C)");
    const auto find = [&](GridCell start, GridCell target) {
        const int left = 1; // the picture stands in the middle
        std::vector<GridCell> path =
            play.scene.worldManager->getPath({start.x + left, start.y}, {target.x + left, target.y});
        // Back to the columns of the drawing, so that the expected cells can be read off it.
        for (GridCell& cell : path) cell.x -= left;
        return path;
    };
    EXPECT_EQ(find({1, 1}, {4, 2}),
              (std::vector<GridCell>{{4, 2}, {4, 3}, {4, 4}, {3, 4}, {2, 4}, {2, 3}, {2, 2}, {1, 2}, {1, 1}}));
    EXPECT_TRUE(find({1, 1}, {1, 5}).empty()); // an open cell
    EXPECT_TRUE(find({1, 2}, {1, 2}).empty());
}
