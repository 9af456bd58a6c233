// The rules of play. A kind gets its cases in the table, and a test of its own where it takes time or undo.
#include "play.h"

TEST(Play, followsTheRules) {
    check({
        {"dirt breaks at one dig, and the digger falls through", {down}, R"(
            .D.
            ddd
            ...
            .s.)", R"(
            ...
            d.d
            .D.
            .s.)"},
        {"he digs to the side from where he stands", {right}, R"(
            .Dd
            sss)", R"(
            .D.
            sss)"},
        {"he walks off an edge and falls", {right}, R"(
            D..
            s.s
            sss)", R"(
            ...
            sDs
            sss)"},
        {"neither stone nor the edge of the grid lets him through", {left, right, down}, R"(
            sDs
            sss)", R"(
            sDs
            sss)"},
    });
}

TEST(Undo, leadsBackMoveByMove) {
    Play play(R"(
        D..
        ddd
        sss)");
    play.press(right).press(down).press(left).settles(R"(
        ...
        .Dd
        sss)");
    play.undo(2).shows(R"(
        .D.
        ddd
        sss)").press(right).undo(2).settles(R"(
        D..
        ddd
        sss)");
}

TEST(Undo, isOfferedFromTheFirstChangeOn) {
    Play play(R"(
        D.sM.s
        ssssss)");
    const RewindManager& history = *play.scene.rewindManager;
    const std::vector<std::string> start = play.rows();
    EXPECT_FALSE(history.canStepBack());
    while (play.rows() == start) play.wait(1);
    for (int i = 0; i < 120; ++i) { // The mole paces, and often stands as it did at the start.
        play.wait(50);
        ASSERT_TRUE(history.canStepBack()) << i;
        play.scene.rewindManager->openUndo();
        ASSERT_TRUE(history.checkPossibleRewind(-1)) << i;
        play.scene.rewindManager->resumeUndo();
    }
    play.undo();
    EXPECT_FALSE(history.canStepBack());
}
