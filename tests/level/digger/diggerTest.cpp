// What the digger does with commands, in time and in the midst of something else.
#include "play.h"

namespace {

// The fixture keeps no state, as the tests build their own Play from a drawing. Columns and rows
// count from one and a drawing stands in the middle of the level, so one of five cells begins at
// column 2, one of three at column 3 and one of seven at column 1. The cells named in the tests
// rest on that.
class DiggerTest : public testing::Test {
protected:
    /// Keeps a finger on a button, or lifts it.
    static void touch(Play& play, Phase phase, Button button, int finger = 1) {
        // The place is worked out from what is visible at the moment of the call. Whatever is
        // neither left nor right goes to the middle, which the tests use for down.
        const Box& visible = play.game.screen.visible;
        const double middle = (visible.left + visible.right) / 2;
        const double x = button == left ? visible.left + 60 : button == right ? visible.right - 60 : middle;
        play.game.touches.add(phase, finger, {x, visible.bottom - 80});
        // A frame passes here, so a touch costs time: a press, wait(50) and the lift make a tap of
        // somewhat more than 50 ms.
        play.game.step(frameTime);
    }
};

/// Stands in a cell and counts who comes.
class Witness final : public Occupant {
public:
    using Occupant::Occupant;
    // The visit is counted before the deadly command goes out, and that command reaches the digger
    // while he is still entering the cell.
    void playerEnter(Digger& digger) override {
        ++visits;
        if (isDeadly) digger.sendCommand(Digger::dying);
    }
    int visits = 0;
    bool isDeadly = false;
};

// The scene owns the witness. The reference outlasts a growing list of occupants, because just the
// pointers move there, and it is taken before std::move empties the local pointer. Without
// enterGrid the grid would not know of the witness and the digger could not meet him.
Witness& placeWitness(Play& play, GridCell start) {
    auto witness = std::make_unique<Witness>(play.scene, start);
    Witness& placed = *witness;
    play.scene.occupants.push_back(std::move(witness));
    placed.enterGrid();
    return placed;
}

} // namespace

// The second press goes straight to the digger while his step is under way. Even 200 ms is in
// time, since a step takes 220, the length that figureTest.cpp demands of "Move". Before a wall
// the same two presses yield a single step.
TEST_F(DiggerTest, leapsWithASecondPress) {
    const struct {
        const char* rule;
        double pause; ///< ms between the presses
        const char* before;
        const char* after;
    } cases[] = {
        {"he comes two cells from where he set out, over a gap", 50, R"(
            D....
            s.sss
            sssss)", R"(
            ..D..
            s.sss
            sssss)"},
        {"however late he presses", 200, R"(
            D....
            sssss)", R"(
            ..D..
            sssss)"},
        {"but not into a wall", 50, R"(
            D.s..
            sssss)", R"(
            .Ds..
            sssss)"},
    };
    for (const auto& [rule, pause, before, after] : cases) {
        SCOPED_TRACE(rule);
        Play play(before);
        play.press(right).wait(pause);
        play.scene.digger->press(right);
        play.settles(after);
    }
}

TEST_F(DiggerTest, meetsEveryoneOnHisWay) {
    Play play(R"(
        D....
        sssss)");
    Witness& first = placeWitness(play, {3, 1});
    Witness& second = placeWitness(play, {4, 1});
    play.press(right).wait(20);
    play.scene.digger->press(right);
    // A single call covers the whole leap, so a long frame must neither skip a cell on the way nor
    // report it twice.
    play.game.step(500);
    EXPECT_EQ(first.visits, 1);
    EXPECT_EQ(second.visits, 1);
}

// He dies in column 3, the second cell of the drawing. The time left over in the long frame must
// not carry him on to the second witness, and his body stays where he was struck.
TEST_F(DiggerTest, endsWithTheFirstWhoKillsHim) {
    Play play(R"(
        D....
        sssss)");
    placeWitness(play, {3, 1}).isDeadly = true;
    Witness& second = placeWitness(play, {4, 1});
    play.press(right).wait(20);
    play.scene.digger->press(right);
    play.game.step(500);
    EXPECT_EQ(second.visits, 0);
    play.settles(R"(
        .D...
        sssss)");
}

TEST_F(DiggerTest, turnsBackBeforeACellThatCloses) {
    Play play(R"(
        D..
        sss)");
    play.press(right).wait(20);
    // The witness appears in the target cell when the step has already begun. It enters the grid
    // while still open, so updateGridInfo has to tell the grid of the closed side afterwards.
    Witness& wall = placeWitness(play, {4, 1});
    wall.gridInfo.isClosedLeft = true;
    play.scene.grid->updateGridInfo({4, 1});
    play.settles(R"(
        D..
        sss)");
    EXPECT_EQ(wall.visits, 0);
    // The picture tells just the cell he belongs to. This makes sure that the figure has gone all
    // the way back too, to the exact pixel.
    EXPECT_EQ(play.scene.digger->graphic->x, play.scene.digger->posToPixel({3, 1}).x);
}

// The button goes down once and is not lifted. Asking isReady before each frame finds even one
// idle frame between two digs, and the count of frames per row shows whether the pace is even.
TEST_F(DiggerTest, goesOnWithoutAFrameOfRestWhileAButtonIsHeld) {
    std::string shaft = ".D.\n";
    for (int row = 0; row < 12; ++row) shaft += "sds\n";
    Play play(shaft + "sss");
    const Digger& digger = *play.scene.digger;
    touch(play, Phase::began, down);
    std::vector<int> framesOfRow(1);
    // A frame in which he reaches a new row counts for that row. The loop ends at row 12 while
    // there is still soft earth in row 13, so the hard floor never stops him.
    for (int row = digger.posY; digger.posY < 12; ++framesOfRow.back()) {
        EXPECT_FALSE(digger.isReady()) << "row " << row;
        play.game.step(frameTime);
        if (digger.posY != row) framesOfRow.push_back(0);
        row = digger.posY;
    }
    // Entry 0 lacks the frame spent in touch and the last entry has just begun, so neither is
    // compared. Entry 1 is the first full row and serves as the measure.
    for (std::size_t row = 2; row + 1 < framesOfRow.size(); ++row) EXPECT_EQ(framesOfRow[row], framesOfRow[1]);
}

// A full dig takes 920 ms until he is up again. A tap that comes while he gets up is kept, so a
// period of 900 loses nothing. At 400 every other tap falls into the blow and is lost, and eight
// taps make four digs.
TEST_F(DiggerTest, takesATapWhileHeGetsUp) {
    std::string shaft = ".D.\n";
    for (int row = 0; row < 10; ++row) shaft += "sds\n";
    const struct {
        double period; ///< ms from one of eight taps to the next
        int digs;
    } cases[] = {{920, 8}, {900, 8}, {700, 6}, {600, 5}, {400, 4}};
    for (const auto& [period, digs] : cases) {
        Play play(shaft + "sss");
        const double start = play.game.time();
        for (int i = 0; i < 8; ++i) {
            touch(play, Phase::began, down);
            play.wait(50);
            touch(play, Phase::ended, down);
            // Waiting for a multiple of the period, counted from the start, keeps the frames spent
            // in touch from adding up over eight taps.
            play.wait(start + (i + 1) * period - play.game.time());
        }
        play.wait(2000);
        // He starts in row 1 and sinks one row with a dig, so his row less one is the number of
        // digs. Ten soft rows leave room for all eight.
        EXPECT_EQ(play.scene.digger->posY - 1, digs) << period;
    }
}

// After the dig he stands on the middle s with a gap on either side. One press drops him into a
// gap, while two of the same button carry him over it. Left, right, left has no such pair, so the
// last press alone takes him into the left gap.
TEST_F(DiggerTest, carriesOutTheLastPressOnceHeIsUp) {
    const struct {
        const char* rule;
        double moment; ///< ms from the dig to the first press; he lands after 600 and is up after 920
        std::vector<Button> presses;
        const char* after;
    } cases[] = {
        {"one press is one step, here into the gap", 650, {right}, "..... ..... s.sDs sssss"},
        {"two quick ones are a leap over the gap", 650, {right, right}, "..... ....D s.s.s sssss"},
        {"also when he was still falling at the first", 570, {right, right}, "..... ....D s.s.s sssss"},
        {"the last one counts", 650, {left, right, left}, "..... ..... sDs.s sssss"},
        {"what can't be done then is forgotten", 650, {down}, "..... ..D.. s.s.s sssss"},
        {"he hears nothing during the blow", 200, {right}, "..... ..D.. s.s.s sssss"},
    };
    for (const auto& [rule, moment, presses, after] : cases) {
        SCOPED_TRACE(rule);
        Play play("..D..\n..d..\ns.s.s\nsssss");
        // The blow lasts 510 ms. So 200 lies within it, 570 between the blow and the landing, and
        // 650 in the time when he gets up.
        play.press(down).wait(moment);
        for (const Button button : presses) {
            touch(play, Phase::began, button);
            play.wait(30);
            touch(play, Phase::ended, button);
        }
        play.settles(after);
    }
}

// In the first two cases the step begins at about 920 and the second press meets it under way.
// What decides is the time since the first press: roughly 240 ms still make a leap, 300 do not.
TEST_F(DiggerTest, leapsOnlyWithTwoPressesThatFollowQuickly) {
    const struct {
        const char* rule;
        double moment;    ///< ms from the dig to the first press; he lands after 600 and is up after 920
        double hold, gap; ///< ms that it lasts, and from its end to the second
        const char* after;
    } cases[] = {
        {"quickly, though his step begins late", 700, 40, 200, "....... ...D... sssssss"},
        {"too late, in the midst of that step", 700, 40, 260, "....... ..D.... sssssss"},
        {"quickly after a step that a held button has made", 1000, 560, 30, "....... .....D. sssssss"},
    };
    for (const auto& [rule, moment, hold, gap, after] : cases) {
        SCOPED_TRACE(rule);
        Play play(".D.....\n.d.....\nsssssss");
        // In the third case he is up before the press. Holding for 560 ms brings him into his
        // third step of 220, and the press shortly after the lift adds one cell: from the second
        // cell of the drawing he gets to the sixth.
        play.press(down).wait(moment);
        touch(play, Phase::began, right);
        play.wait(hold);
        touch(play, Phase::ended, right);
        play.wait(gap);
        touch(play, Phase::began, right);
        touch(play, Phase::ended, right);
        play.settles(after);
    }
}

// The pause runs from press to press. With 130 ms, a hold of 200 lifts the second finger 330 ms
// after the first press and he stops behind the gap; a hold of 300 lifts it at 430 and he takes
// one more step.
TEST_F(DiggerTest, leapsByTwoTapsOfAPersonAndStops) {
    const struct {
        const char* rule;
        double pause; ///< ms from the first tap, of 100 ms, to the second
        double hold;  ///< ms that the second one lasts
        const char* before;
        const char* after;
    } cases[] = {
        {"over a gap", 300, 100, "D......\ns.sssss\nsssssss", "..D.... s.sssss sssssss"},
        {"over lava", 300, 100, "D......\nslsssss\nsssssss", "..D.... slsssss sssssss"},
        {"over a trap", 300, 100, "DT.....\nsssssss", ".TD.... sssssss"},
        {"with a finger that is slow to leave", 130, 200, "D......\ns.sssss\nsssssss", "..D.... s.sssss sssssss"},
        {"and goes on if it stays", 130, 300, "D......\ns.sssss\nsssssss", "...D... s.sssss sssssss"},
        {"two steps on firm ground", 290, 100, "D..s...\nsssssss", "..Ds... sssssss"},
        {"too late over a gap", 340, 100, "D......\ns.sssss\nsssssss", "....... sDsssss sssssss"},
        {"into a pit before a wall", 250, 100, "D.s....\ns.sssss\nsssssss", "..s.... sDsssss sssssss"},
    };
    for (const auto& [rule, pause, hold, before, after] : cases) {
        SCOPED_TRACE(rule);
        Play play(before);
        // These timers run on the game's own timeline, so the finger moves while settles lets time
        // pass. Being declared after play, they are gone before the timeline that they refer to.
        Timers fingers(play.game.timeline);
        touchButton(play.scene, fingers, right);
        fingers.newTimer(pause, [&, hold = hold] { touchButton(play.scene, fingers, right, hold); });
        play.settles(after);
    }
}

// The doubtful floor lies under the middle cell and firm ground behind it. One undo has to bring
// him back to the start, which proves that the two taps were stored as one move.
TEST_F(DiggerTest, leapsWhateverMayNotCarryHim) {
    for (const char floor : {'n', 'p', 'x'}) {
        const std::string ground = std::string("\ns") + floor + "s\nsss";
        Play play("D.." + ground);
        Timers fingers(play.game.timeline);
        touchButton(play.scene, fingers, right);
        fingers.newTimer(300, [&] { touchButton(play.scene, fingers, right); });
        play.settles("..D" + ground).undo().shows("D.." + ground); // Two steps would be two moves.
    }
}

// A leap needs a landing that bears him. Where the second cell is a pit, lava or a trap, he steps
// onto the mushroom instead and it throws him back three cells. With two planks he passes over the
// first, which stays, and the second gives way under him.
TEST_F(DiggerTest, leapsWhateverMayNotCarryHimOnlyToWhatDoes) {
    const struct {
        const char* rule;
        int taps; ///< 250 ms apart
        const char* before;
        const char* after;
    } cases[] = {
        {"a mushroom throws him clear of a pit", 2, "..D..\nsssn.\nsssss", "D.... sss.. sssss"},
        {"of lava", 2, "..D..\nsssnl\nsssss", "D.... sss.l sssss"},
        {"and of a trap", 2, "..D.T\nsssns\nsssss", "D...T sss.s sssss"},
        {"from a plank he leaps over the gap behind it", 3, "D...\nsp.s\nssss", "...D s..s ssss"},
        {"from dynamite too", 3, "D...\nsx.s\nssss", "...D sx.s ssss"},
        {"a plank carries him for long enough", 2, "D..\nspp\nsss", "... spD sss"},
    };
    for (const auto& [rule, taps, before, after] : cases) {
        SCOPED_TRACE(rule);
        Play play(before);
        Timers fingers(play.game.timeline);
        // The first timer is due at once, so three taps come at 0, 250 and 500 ms.
        for (int i = 0; i < taps; ++i) fingers.newTimer(i * 250, [&] { touchButton(play.scene, fingers, right); });
        play.settles(after);
    }
}

TEST_F(DiggerTest, stepsBackFromAPlankWhileASecondTapCouldMakeALeap) {
    Play play("D..\nsps\nsss");
    Timers fingers(play.game.timeline);
    touchButton(play.scene, fingers, right);
    // At 230 ms his step of 220 is just over and the plank is about to go. A tap to the other side
    // must be obeyed at once, although a second one to the right could still have made a leap.
    fingers.newTimer(230, [&] { touchButton(play.scene, fingers, left, 50); });
    play.wait(1500).shows("D.. s.s sss");
}

// The witness plays a risky floor that vanishes after he has arrived. The tap back comes 450 ms
// after the first one and must still save him.
TEST_F(DiggerTest, hasTheUsualMomentToStepOffAFloorThatGoesAsHeComes) {
    Play play("D..\ns.s\nsss");
    Witness& floor = placeWitness(play, {4, 2});
    floor.gridInfo = {.isClosedTop = true, .isRisky = true};
    play.scene.grid->updateGridInfo(floor.cell());
    Timers fingers(play.game.timeline);
    touchButton(play.scene, fingers, right);
    play.wait(250);
    floor.leaveGrid();
    play.wait(200);
    touchButton(play.scene, fingers, left);
    play.settles("D.. s.s sss");
}

// A step takes 220 ms, so 233 means that he falls as soon as it is over. After a tap he hangs
// about 84 ms longer. The resulting 317 lies between the 300 ms that still give a leap in the test
// of two taps and the 340 that are too late.
TEST_F(DiggerTest, hangsOverAGapOnlyAfterATapThatASecondCouldFollow) {
    const struct {
        const char* rule;
        double hold; ///< ms that the press lasts
        const char* picture;
        double falls; ///< ms after the press
    } cases[] = {
        {"a tap", 100, "D..\ns.s\nsss", 317},
        {"a held button", 300, "D..\ns.s\nsss", 233},
        {"a wall behind the gap", 100, "D.s\ns.s\nsss", 233},
    };
    for (const auto& [rule, hold, picture, falls] : cases) {
        SCOPED_TRACE(rule);
        Play play(picture);
        Timers fingers(play.game.timeline);
        touchButton(play.scene, fingers, right, hold);
        // The clock starts right after the press. The limit of a second ends the search if he does
        // not fall, and the comparison below then fails.
        const double start = play.game.time();
        while (play.scene.digger->currentState != &Digger::falling && play.game.time() < start + 1000) play.wait(1);
        EXPECT_NEAR(play.game.time() - start, falls, 20);
    }
}

TEST_F(DiggerTest, hangsOverAGapOnlyForAMoment) {
    // Adds up the frames that he spends exactly in the middle of his cell before he begins to
    // fall. The sum treats wait(1) as one whole frame, hence frameTime and not 1.
    const auto timeInTheAir = [](Play& play) {
        const Digger& digger = *play.scene.digger;
        double time = 0;
        for (; digger.currentState != &Digger::falling && time < 1000; play.wait(1))
            if (digger.graphic->x == digger.posToPixel(digger.cell()).x) time += frameTime;
        return time;
    };
    Play afterALongFrame("D..\ns.s\nsss");
    touch(afterALongFrame, Phase::began, right);
    touch(afterALongFrame, Phase::ended, right);
    // This one frame is longer than the step and the pause over the gap together. What is left of
    // the pause afterwards must not start anew.
    afterALongFrame.game.step(500);
    EXPECT_LT(timeInTheAir(afterALongFrame), 150);

    Play afterALatePress(".D.....\n.d.....\nss.ssss\nsssssss"); // The first one waits until he has got up.
    afterALatePress.press(down).wait(650);
    // The second tap comes some 400 ms after the first, too late for a leap, yet soon after the
    // delayed step has begun at about 920. It must not make him hang longer.
    for (const double pause : {400, 1}) {
        touch(afterALatePress, Phase::began, right);
        touch(afterALatePress, Phase::ended, right);
        afterALatePress.wait(pause);
    }
    EXPECT_LT(timeInTheAir(afterALatePress), 150);
}

// The starting time shifts by a frame from round to round, so the ends of his steps meet different
// rounding in the sums of time. The 500 ms watched hold two such ends, and the finger stays down
// for 1000, well beyond them.
TEST_F(DiggerTest, walksWithoutARestWhileAButtonIsHeld) {
    for (const int rate : {30, 50, 60, 120}) {
        for (double start = 850; start < 1020; start += frameTime) { // From 1024 ms on, sums are rounded more coarsely.
            Play play("D......\nsssssss");
            play.wait(start);
            Timers fingers(play.game.timeline);
            touchButton(play.scene, fingers, right, 1000);
            for (double time = 0; time < 500; time += 1000. / rate) {
                play.game.step(1000. / rate);
                ASSERT_FALSE(play.scene.digger->isReady()) << rate << " frames a second, from " << start << " ms on";
            }
        }
    }
}

// The right button is free again after 100 ms. The left one is down from 150 to 280 and so spans
// the end of the step at 220, which sends him straight back to where he began.
TEST_F(DiggerTest, followsAnotherButtonThatIsHeldAsSoonAsHisStepEnds) {
    Play play(".D.\nsss");
    Timers fingers(play.game.timeline);
    touchButton(play.scene, fingers, right);
    fingers.newTimer(150, [&] { touchButton(play.scene, fingers, left, 130); });
    play.settles(".D. sss");
}

// While the first finger holds left, a second one on the right has no say, so he walks to the left
// edge and stays there.
TEST_F(DiggerTest, servesOneFingerAtATime) {
    Play play(R"(
        .D.
        sss)");
    touch(play, Phase::began, left, 1);
    touch(play, Phase::began, right, 2);
    play.wait(1000).shows(R"(
        D..
        sss)");
    touch(play, Phase::ended, right, 2); // frees all
    // Finger 1 has not been lifted, yet the new finger now rules and takes him two cells to the
    // right.
    touch(play, Phase::began, right, 3);
    play.wait(1000).shows(R"(
        ..D
        sss)");
}

// The earth v withstands one dig and gives way to the second. If rewinding into the middle of the
// blow made it count twice, the cell would be open before the second press.
TEST_F(DiggerTest, doesNotStrikeTwiceWhenAStepLeadsIntoADig) {
    Play play(R"(
        .D.
        svs
        sss)");
    play.press(down).wait(300);
    RewindManager& undo = *play.scene.rewindManager;
    // The order matters: the rewinding takes place between openUndo and resumeUndo, one keyframe
    // back and one forward again, and then play goes on from there.
    undo.openUndo();
    undo.rewindToKeyframe(-1);
    undo.rewindToKeyframe(1);
    undo.resumeUndo();
    play.settles(R"(
        .D.
        svs
        sss)").press(down).settles(R"(
        ...
        sDs
        sss)");
}

TEST_F(DiggerTest, diesOnceAndForGoodUnlessItIsUndone) {
    Play play(R"(
        .D.
        sss)");
    std::vector<std::string> causes;
    // Declared after play and causes and so destroyed before them, as its callback writes to
    // causes and the bus belongs to play.
    Listeners listeners(play.game.bus);
    listeners.listen<PlayerDeath>([&](const PlayerDeath& death) { causes.emplace_back(nameOf(death.cause)); });
    Digger& digger = *play.scene.digger;

    play.press(left).ready();
    digger.sendCommand(Digger::dying, {.dCause = DeathCause::bat});
    play.wait(1000);
    // The undo comes a second after the fatal command, before any death was announced, and none
    // may follow in the 2000 ms after it. It also takes back the step to the left, so the next
    // step to the right ends in the last cell.
    play.undo().wait(2000);
    EXPECT_TRUE(causes.empty());
    play.press(right).settles(R"(
        ..D
        sss)");

    digger.sendCommand(Digger::dying, {.dCause = DeathCause::gearCrush});
    play.wait(100);
    // Neither another cause nor letGo may replace the first death or announce a second one.
    digger.sendCommand(Digger::dying, {.dCause = DeathCause::collapse});
    digger.letGo(digger.posX);
    play.wait(5000);
    EXPECT_EQ(causes, std::vector<std::string>{"gearCrush"});
    EXPECT_FALSE(digger.isAlive);
}

TEST_F(DiggerTest, diesOfACrushEvenIfAMushroomThrowsHimInIt) {
    Play play(R"(
        .DO
        sss)");
    std::vector<std::string> causes;
    Listeners listeners(play.game.bus);
    listeners.listen<PlayerDeath>([&](const PlayerDeath& death) { causes.emplace_back(nameOf(death.cause)); });
    Digger& digger = *play.scene.digger;
    // The cast is unchecked and relies on the drawing, which puts the boulder first in the cell to
    // his right.
    const auto* boulder = static_cast<const Mover*>(play.scene.grid->getGrid(digger.cell().beside(1)).front());

    digger.sendCommand(Digger::preCrush, {.objectToFollow = boulder});
    play.wait(20);
    // The throw to the left comes 20 ms after the crush has begun. It must neither save him nor
    // change the cause that is announced.
    static_cast<Occupant&>(digger).bounce(-1);
    play.wait(3000);
    EXPECT_EQ(causes, std::vector<std::string>{"boulderCrush"});
}

// Whatever moves him, he has to stop in the exit itself. The leap would end one cell further, and
// in the fall there is nothing below the exit to hold him.
TEST_F(DiggerTest, comesToRestInTheExitHoweverHeCame) {
    const struct {
        const char* rule;
        const char* way;
        const char* before;
        GridCell rest;
    } cases[] = {
        {"by a step", "RR", "D.E....\nsssssss", {3, 1}},
        {"by a leap that would go further", "r", "DE.....\nsssssss", {2, 1}},
        {"by a slide", "R", "D..E...\niiiiiii", {4, 1}},
        {"by a throw", "R", "D...E..\nsmsssss", {5, 1}},
        {"by a fall, although its floor is open", "D", "...D...\n...d...\n...E...\n.......\nsssssss", {4, 3}},
        {"past a mole", "RR", "D.EM...\nsssssss", {3, 1}},
    };
    for (const auto& [rule, way, before, rest] : cases) {
        SCOPED_TRACE(rule);
        Play play(before);
        const Digger& digger = *play.scene.digger;
        play.play(way);
        // Stops at the frame in which the level is won, or after 300 frames, so that a missed exit
        // fails the next check instead of hanging.
        for (int frame = 0; frame < 300 && !play.scene.hasWon; ++frame) play.wait(1);
        EXPECT_TRUE(play.scene.hasWon);
        // The level is already won here, so the held button must not move him out of the exit any
        // more.
        touch(play, Phase::began, right);
        play.wait(2500);
        EXPECT_TRUE(digger.isAlive);
        EXPECT_EQ(digger.cell(), rest);
        EXPECT_EQ(digger.graphic->x, digger.posToPixel(rest).x);
        EXPECT_EQ(digger.graphic->y, digger.posToPixel(rest).y);
    }
}

// He digs away the earth that bears the boulder and falls into the exit. The boulder comes after
// him and has to rest on top of the exit cell.
TEST_F(DiggerTest, isSafeInTheExitFromARockThatFollowsHim) {
    Play play(R"(
        .O.
        Dd.
        sEs
        sss)");
    play.play("RR");
    play.settles(R"(
        ...
        .O.
        sDs
        sss)");
    EXPECT_TRUE(play.isAlive());
}

TEST_F(DiggerTest, sinksOnceWhenASlideEndsOnSoftEarth) {
    Play play(R"(
        D....
        iiddd)");
    play.press(right);
    const DisplayObject& figure = *play.scene.digger->graphic;
    // y grows downwards, so the greatest value so far is the lowest point. The figure may sink on
    // its way but not rise again, apart from 0.01 for rounding.
    for (double lowest = figure.y; !play.scene.digger->isReady(); play.game.step(frameTime)) {
        EXPECT_GE(figure.y, lowest - 0.01);
        lowest = std::max(lowest, figure.y);
    }
    play.wait(1000);
    // On soft earth he stands 6 lower than the proper place of his cell, and a second of rest must
    // not add to that.
    EXPECT_EQ(figure.y, play.scene.digger->posToPixel(play.scene.digger->cell()).y + 6);
}
