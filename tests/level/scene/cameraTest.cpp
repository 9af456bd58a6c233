// Where the camera holds the digger on the screen.
#include "play.h"
#include "scene/viewManager.h"

namespace {

/// A Play whose camera runs. Its level goes on below the given rows as a deep shaft in the middle column.
class Watched : public Play {
public:
    // The shaft goes between the drawing and the settings, so top has to end with a newline;
    // without it the shaft's first row would run on in the last row of the drawing.
    Watched(const std::string& top, const std::string& settings) : Watched(top + shaft() + settings) {}
    // Takes the whole level text and adds no shaft. The frame callback keeps this object's
    // address, so a Watched has to stay where it was built.
    explicit Watched(const std::string& drawing) : Play(drawing) {
        frames.listen<Frame>([this](const Frame&) { scene.viewManager->update(); });
    }

    double diggerOnScreen() const { return scene.viewManager->camera.onScreen(scene.digger->graphic->y); }

private:
    // Below the one soft tile lie 12 open rows, then 8 of stone. Under a top of 7 rows the soft
    // tile is in row 8 and the fall ends in row 8 + 12 = 20.
    static std::string shaft() {
        std::string rows = "sssdsss\n";
        for (int i = 0; i < 12; ++i) rows += "sss.sss\n";
        for (int i = 0; i < 8; ++i) rows += "sssssss\n";
        return rows + "E......\nsssssss\n";
    }

    // As a member of the derived class it is built after Play, whose bus it needs, and destroyed
    // before it.
    Listeners frames{game.bus};
};

constexpr double deadZone = 20; // units below its line at which the camera stops following

} // namespace

// The first dig drops him to row 3, onto the soft tile that opens the shaft, and the camera stays
// at 0. Only the second dig, with its long fall, makes it follow.
TEST(Camera, holdsADigLevelsScreenUntilTheDiggerLeavesIt) {
    Watched play("...D...\nsssdsss\n.......\n", "mode dig\ndigs 1 5\n");
    play.press(down).wait(2000);
    EXPECT_EQ(play.scene.digger->posY, 3);
    EXPECT_EQ(play.scene.viewManager->camera.position(), 0);
    play.press(down).wait(5000);
    EXPECT_NEAR(play.diggerOnScreen(), 300 + deadZone, 2);
}

TEST(Camera, staysWhereItIsWhileSoftEarthGivesUnderHisSteps) {
    Watched play("...D...\nddddddd\n", "");
    int starts = 0;
    Listeners listeners(play.game.bus);
    listeners.listen<CameraShouldStartTracking>([&](const CameraShouldStartTracking&) { ++starts; });
    play.press(left).ready().press(right).wait(1000);
    EXPECT_EQ(starts, 0);
    play.press(down).wait(1000);
    EXPECT_EQ(starts, 1);
}

// The long fall keeps the camera moving for many frames, yet the event may come only at the start.
TEST(Camera, saysOnceThatItBeginsToFollow) {
    Watched play("...D...\n", "");
    int starts = 0;
    Listeners listeners(play.game.bus);
    listeners.listen<CameraShouldStartTracking>([&](const CameraShouldStartTracking&) { ++starts; });
    play.press(down).wait(3000);
    EXPECT_EQ(starts, 1);
}

TEST(Camera, glidesBackFromADeathThatIsTakenBack) {
    const std::string top = ".......\n.......\n.......\n.......\n...D...\nsssssss\n";
    std::string hall = "...D...\nsssdsss\n";
    for (int i = 0; i < 6; ++i) hall += "sss.sss\n";
    const std::string low = "...D...\nsssdsss\nsss.sss\nsss.sss\nsss.sss\nsss.sss\nsssssss\nsssssss\nE......\nsssssss\n";
    // The last two levels bring their own depth and take the constructor without a shaft. It is
    // explicit, so they have to name the type where the first two can do with braces.
    Watched levels[] = {{top, "mode dig\ndigs 5 5\n"},
                        {top, "mode collapse\n"},
                        Watched(hall + ".......\nssssssE\n"),
                        Watched(low + "mode dig\ndigs 1 5\n")};
    for (Watched& play : levels) {
        Camera& camera = play.scene.viewManager->camera;
        play.press(down).wait(2000);
        const double before = camera.position();
        // Marks the moment while he still lives, so that the undo below has a place to go back to.
        play.game.bus.send(CreateNewKeyframe{});
        play.scene.digger->sendCommand(Digger::dying);
        play.wait(2000);
        // Makes sure that the death has really moved the camera; otherwise the glide below would
        // have no way to cover.
        EXPECT_GT(std::abs(camera.position() - before), 100);
        camera.exitDeathMode();
        play.undo();
        // Looks again after every shortest wait for 1500 ms. A change of 30 units or more between
        // two looks is a jump, not a glide.
        for (double last = camera.position(), end = play.game.time() + 1500; play.game.time() < end;) {
            play.wait(1);
            ASSERT_LT(std::abs(camera.position() - last), 30);
            last = camera.position();
        }
        EXPECT_NEAR(camera.position(), before, deadZone);
    }
}

TEST(Camera, followsTheDiggerAgainAfterANarrowEscape) {
    Watched play(".......\n.......\n.......\n.......\n...D...\n.......\n.......\n", "mode collapse\n");
    play.wait(8500); // The collapse has come to the row above him.
    play.press(down).wait(3000);
    EXPECT_EQ(play.scene.digger->posY, 20);
    // In this mode he is held at a line of 450, where the dig level above has 300.
    EXPECT_NEAR(play.diggerOnScreen(), 450 + deadZone, 2);
}
