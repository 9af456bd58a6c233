// The cave that falls in behind the digger.
#include "play.h"

namespace {

/// The lowest row that it has closed, above the floor.
int frontOf(const Play& play) {
    // Starts in the row above the floor and goes up to the first closed one; 0 means that none is
    // closed. Only column 7 is looked at, so the answer holds for the whole row just as long as
    // the front is straight.
    int front = play.scene.grid->height - 1;
    while (front > 0 && !play.scene.grid->getGridInfo({7, front})->isClosedTop) --front;
    return front;
}

} // namespace

TEST(Collapse, buriesRowByRowAndGoesBackWithUndo) {
    Play play(R"(
        .......
        .......
        .......
        .......
        .......
        D......
        sssssss
        mode collapse)");
    EXPECT_EQ(frontOf(play), 3); // the first rows at once
    play.press(right).wait(4000);
    EXPECT_EQ(frontOf(play), 4);
    play.press(right).wait(2200);
    EXPECT_EQ(frontOf(play), 5);
    EXPECT_TRUE(play.scene.digger->isAlive);
    play.undo();
    // The undo opens row 5 again, and the collapse has to take it a second time.
    EXPECT_EQ(frontOf(play), 4);
    play.wait(1000 + 1800);
    EXPECT_EQ(frontOf(play), 5); // sooner than before
    // He stands in row 6, the next one to be closed.
    play.wait(2200);
    EXPECT_FALSE(play.scene.digger->isAlive);
}

TEST(Collapse, breaksWhatStandsThereAndLightsFuses) {
    Play play(R"(
        ddddddd
        ddddddd
        sssssss
        sssssss
        xxxxxxx
        ......D
        sssssss
        mode collapse)");
    play.wait(6000).shows(R"(
        ddddddd
        ddddddd
        sssssss
        sssssss
        .......
        ......D
        sssssss)");
}

TEST(Collapse, isOneStraightRowAfterUndoAndLeavesChanceAlone) {
    // Row 4 closes at about this time, so the sweep puts the keyframe of the press before, during
    // and after it.
    for (double moment = 3400; moment < 3800; moment += 50) {
        Play play(R"(
            .......
            .......
            .......
            .......
            .......
            D......
            sssssss
            mode collapse)");
        play.wait(moment).press(right).wait(1000).undo();
        // Column 7 is the one that frontOf() reads, so the other six are compared with it.
        for (int column = 1; column < 7; ++column) {
            EXPECT_EQ(play.scene.grid->getGridInfo({column, 4})->isClosedTop, frontOf(play) == 4) << moment;
        }
        // A new game still has its random state untouched. Being equal to it shows that neither
        // the collapse nor the undo has drawn from it.
        EXPECT_EQ(play.game.random, Game({.resources = resources}).random);
    }
}
