// Motion that is interrupted: by a long frame, by a cell that closes, by undo.
#include "play.h"
#include "scene/gameManager.h"
#include "world/mover.h"

TEST(Motion, aLongFrameSkipsNoCell) {
    for (const double frame : {67, 150, 700}) {
        Play falling(R"(
        D.
        s.
        s.
        s1
        s.
        s.
        s1
        s.
        sE
        s.
        ss)");
        Play sliding(R"(
        D..1.1E
        iiiiiis)");
        for (Play* play : {&falling, &sliding}) {
            play->press(right);
            for (int i = 0; i < 60; ++i) play->game.step(frame);
            EXPECT_TRUE(play->scene.hasWon) << frame;
            for (const std::string& row : play->rows()) EXPECT_EQ(row.find('1'), row.npos) << frame;
        }
    }
}

TEST(Motion, aBoulderWhoseNextCellClosesTurnsBackAndCanBePushedAgain) {
    int turns = 0;
    for (double delay = 2000; delay < 3400; delay += 50) {
        Play play(R"(
        DOo.
        ssss)");
        play.wait(delay).press(right).wait(1500);
        if (play.rows()[0][1] != 'O') continue;
        turns += play.scene.rewindManager->count() > 2;
        const auto& boulder = dynamic_cast<const Mover&>(*play.scene.grid->getGrid(3, 1).front());
        EXPECT_EQ(boulder.graphic->x, boulder.posToPixel(3, 1).x) << delay;
        EXPECT_EQ(std::fmod(boulder.graphic->rotation, 360), 0) << delay;
        EXPECT_TRUE(play.scene.grid->getGridInfo(3, 1)->isPushable) << delay;
    }
    EXPECT_GT(turns, 0);
}

TEST(Motion, aMushroomStillThrowsAfterUndoToTheMomentBeforeItsThrow) {
    Play play(R"(
        D....
        smsss)");
    play.press(right).press(left).wait(2000).undo().settles("....D s.sss");
}

TEST(Motion, anItemThatNoLetterDescribesIsBuiltLikeAnyOther) {
    Play play(R"(
        D.
        ss
        2 1 item artifact)");
    play.press(right).settles(".D ss");
}
