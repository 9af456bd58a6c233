// Geysers in these pictures are at index 8: they turn at 1,653 ms, and from then on every 5,510 ms.
#include "beasts/frog.h"
#include "play.h"

namespace {

// The ride time is how long after a turn the riders are given to arrive before the pictures are
// compared.
constexpr double firstTurn = 1653, period = 5510, rideTime = 1200; // ms

/// The geyser stands in the middle of the last row.
std::string atIndex(const std::string& drawing, int index = 8) {
    // Any white space parts the rows, so a picture fits on one line. "#.# #D# sys" becomes three
    // rows and the setting "2 3 index 8", counted in the drawing's own columns and rows.
    std::istringstream words(drawing);
    const std::vector<std::string> rows{std::istream_iterator<std::string>(words), {}};
    std::string text;
    for (const std::string& row : rows) text += row + '\n';
    return text + "2 " + std::to_string(rows.size()) + " index " + std::to_string(index);
}

// A narrow drawing is centred in the seven columns of the level: one of three columns moves by
// two, which puts its middle, and the geyser, in grid column 4.
bool isWet(const Play& play, int gridY) { return play.scene.grid->getGridInfo({4, gridY})->isWater; }

} // namespace

// Each picture is looked at twice: at 2853 ms, after the turn at 1653, and at 9363 ms, after the
// turn at 7163. In between the geyser goes from y to z and back.
TEST(Geyser, carriesUpAndDown) {
    const struct {
        const char *rule, *before, *up, *down;
        // Evaluated where the table is initialized, not here, so shows() is given a line of the
        // table.
        std::source_location line = std::source_location::current();
    } cases[] = {
        {"the digger rides", "#.# #.# #.# #D# sys", "#.# #D# #.# #.# szs", "#.# #.# #.# #D# sys"},
        {"a chest rides", "D.# #.# #.# #C# sys", "D.# #C# #.# #.# szs", "D.# #.# #.# #C# sys"},
        {"a mole rides", "D.# #.# #.# #M# sys", "D.# #M# #.# #.# szs", "D.# #.# #.# #M# sys"},
        {"a frog rides", "D.# #.# #.# #F# sys", "D.# #F# #.# #.# szs", "D.# #.# #.# #F# sys"},
        {"a boulder carries the digger", "#.# #.# #D# #O# sys", "#D# #O# #.# #.# szs", "#.# #.# #D# #O# sys"},
        {"a frog's ball carries him too", "#.# #.# #D# #Q# sys", "#D# #Q# #.# #.# szs", "#.# #.# #D# #Q# sys"},
        {"boulders carry a stack", "D.# #.# #C# #O# #O# sys", "DC# #O# #O# #.# #.# szs", "D.# #.# #C# #O# #O# sys"},
        {"a coin stays, and he takes it", "#.# #.# #1# #D# sys", "#.# #D# #.# #.# szs", "#.# #.# #.# #D# sys"},
        {"a coin alone never rides", "D.# #.# #.# #1# sys", "D.# #.# #.# #1# szs", "D.# #.# #.# #1# sys"},
        {"under a tile a boulder breaks", "D.# #s# #.# #O# sys", "D.# #s# #.# #.# szs", "D.# #s# #.# #.# sys"},
        {"at the top a mole dies", "D.# #M# sys", "D.# #.# szs", "D.# #.# sys"},
        {"under a tile he stays in the water", "#s# #.# #D# sys", "#s# #D# #.# szs", "#s# #.# #D# sys"},
    };
    for (const auto& [rule, before, up, down, line] : cases) {
        SCOPED_TRACE(rule);
        Play play(atIndex(before));
        play.wait(firstTurn + rideTime).shows(up, line);
        EXPECT_TRUE(play.scene.digger->isReady());
        play.wait(period + 1000).shows(down, line);
        EXPECT_TRUE(play.scene.digger->isReady());
    }
}

// The frog is put on alert from 0 ms to just under 1653 ms before the turn, one frame further each
// time, so the water meets it at each stage of what follows.
TEST(Geyser, carriesAFrogAtEveryMomentOfItsAttack) {
    for (double early = 0; early < firstTurn; early += frameTime) {
        SCOPED_TRACE(early);
        Play play(atIndex("D.## #.## #.## #F.C syss"));
        // This drawing has four columns and moves by one only, so its second column is grid column
        // 3.
        auto& frog = dynamic_cast<Frog&>(*play.scene.grid->getGrid({3, 4}).front());
        play.wait(firstTurn - early);
        frog.enter(Frog::alert);
        const char* up = "D.## #F## #.## #..C szss";
        // Whatever the value of early, the waits add up to 100 ms after the turn. The undo
        // therefore leads into the ride itself, which has to end at the top a second time.
        play.wait(early + 100).game.bus.send(CreateNewKeyframe{});
        play.wait(rideTime).shows(up).undo(1, 600).wait(rideTime).shows(up);
    }
}

TEST(Geyser, aBatThatItLiftsDoesNotLookHit) {
    Play play(atIndex("D.# #.# #.# #B# sys"));
    const auto& occupants = play.scene.occupants;
    const auto found = std::ranges::find_if(occupants, [](const auto& one) { return one->letter() == 'B'; });
    const auto& bat = dynamic_cast<const Beast&>(**found);
    // The limit ends the wait for a bat that is never lifted, and the ASSERT then reports its
    // state.
    for (int frame = 0; frame < 300 && bat.currentState != &Entity::onGeyser; ++frame) play.wait(1);
    ASSERT_EQ(bat.currentState->name, "onGeyser");
    EXPECT_EQ(dynamic_cast<const Sprite&>(*bat.graphic).sequence(), "bat_fly");
}

TEST(Geyser, itsWaterEndsUnderATileAndDrainsFromTheTop) {
    // Drawn as z, the geyser runs from the start. The tile in row 2 stops the water, so only row 3
    // is wet.
    Play low(atIndex("D.# #s# #.# szs"));
    EXPECT_TRUE(isWet(low, 3));
    EXPECT_FALSE(isWet(low, 2) || isWet(low, 1));

    Play high(atIndex("D.# #.# #.# szs"));
    high.wait(firstTurn + 250);
    // 250 ms after the turn row 2 is dry and row 3 still wet; 100 ms later row 3 is dry too.
    EXPECT_TRUE(isWet(high, 3) && !isWet(high, 2));
    EXPECT_FALSE(isWet(high.wait(100), 3));
}

TEST(Geyser, aChestThatRodeDownCanBeTaken) {
    Play play(atIndex("#C# #.# D.# szs"));
    // The chest is up on the water, and he doesn't step into the column below it. Only after the
    // turn has brought it down beside him does the same press take it.
    play.press(right).wait(500).shows("#C# #.# D.# szs");
    play.wait(firstTurn + 500).shows("#.# #.# DC# sys");
    play.press(right).wait(600).shows("#.# #.# .D# sys");
}

// He sets out from 0 to 1000 ms before the turn, so the water catches him at each point of his
// step.
TEST(Geyser, whoStepsInAsItRisesEndsOnTheWaterOrBesideIt) {
    for (double early = 0; early < 1000; early += frameTime) {
        SCOPED_TRACE(early);
        Play walker(atIndex("#.# #.# D.# sys"));
        walker.wait(firstTurn - early).press(right).wait(early + 1500);
        const Digger& digger = *walker.scene.digger;
        EXPECT_FALSE(digger.neighbour(0, 0)->isWater);
        // Where he is drawn has to match the cell he is booked in; a ride begun in mid-step could
        // part the two.
        EXPECT_EQ(digger.pixelToPos(), (GridCell{digger.posX, digger.posY}));
        EXPECT_TRUE(digger.isReady());
    }
}

TEST(Geyser, oddPropertiesLeaveItOff) {
    Play(atIndex("D.# #.# sys", 11)).wait(3 * period).shows("D.# #.# sys");
    // The geyser is drawn running, and the second setting for the same cell turns it off.
    Play(atIndex("D.# #.# szs") + "\n2 3 state on").shows("D.# #.# sys");
}

TEST(Geyser, undoIntoTheMidstOfARideGoesOnFromThere) {
    // The first sweep starts at the turn that lifts him, the second 300 ms before the turn that
    // lets him down. Each covers 650 ms, so the second has keyframes on both sides of its turn.
    for (const double turn : {firstTurn, firstTurn + period - 300}) {
        for (double into = 0; into < 700; into += 50) {
            SCOPED_TRACE(turn + into);
            Play play(atIndex("#.# #.# #D# #O# sys"));
            play.wait(turn + into).game.bus.send(CreateNewKeyframe{});
            play.wait(1500).undo(1, 600).wait(2500);
            // After the first turn he has to end on top, after the second at the bottom, no matter
            // where in the ride the undo led.
            play.shows(turn == firstTurn ? "#D# #O# #.# #.# szs" : "#.# #.# #D# #O# sys");
            EXPECT_TRUE(play.scene.isAtRest());
        }
    }
}
