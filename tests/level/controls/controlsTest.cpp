// What the player does with his fingers, and what he reads of the level.
#include "controls/hudEvents.h"
#include "controls/uiManager.h"
#include "core/spineHelper.h"
#include "items/item.h"
#include "play.h"
#include "scene/gameManager.h"
#include "profile/profileManager.h"

#include <set>

namespace {

/// The whole screen steers.
struct TouchPlay : Play {
    // The option is set after the level has been built, so the level must take up a change of
    // controls while it runs.
    explicit TouchPlay(const std::string& drawing) : Play(drawing) {
        game.profileManager->setOptions({.controls = "touch"});
    }
};

// Plays a finger in game time. It goes down, moves a little in each frame and lifts exactly at the
// target.
void swipe(Play& play, Point from, Point to, double time = 100) {
    play.game.touches.add(Phase::began, 1, from);
    const double start = play.game.time();
    // The way is the share of the time that has passed: after 50 of 100 ms it is 0.5, so a swipe
    // from x 100 to 540 is at 320. At least one move is sent, and none goes past the target.
    for (double way = 0; way < 1; way = (play.game.time() - start) / time) {
        play.game.touches.add(Phase::moved, 1, {std::lerp(from.x, to.x, way), std::lerp(from.y, to.y, way)});
        play.wait(1);
    }
    play.game.touches.add(Phase::ended, 1, to);
    play.wait(1);
}

// A swipe that goes nowhere. The finger still reports moves, all at the same place.
void tap(Play& play, Point place, double time = 100) { swipe(play, place, place, time); }

/// The red of the uppermost text under an object that reads so.
std::optional<double> redOf(const DisplayObject& object, const std::string& words) {
    std::optional<double> red;
    if (const auto* text = dynamic_cast<const Text*>(&object); text && text->text() == words) red = text->fill.red;
    if (const auto* group = dynamic_cast<const Group*>(&object)) {
        group->forEachChild([&](DisplayObject& child) {
            // A later child overrides an earlier one, which makes the result that of the text
            // drawn last, on top.
            if (const auto found = redOf(child, words)) red = found;
        });
    }
    return red;
}

/// Where the mark of a cell that nothing can be done to stands in the level, while it is shown.
std::optional<Point> markIn(const Group& group) {
    std::optional<Point> place;
    group.forEachChild([&](DisplayObject& child) {
        const auto* image = dynamic_cast<const Image*>(&child);
        // The mark is told from other pictures by its size of 100 × 100 alone. Another shown image
        // of that size would be taken for it.
        if (image && image->isShown() && image->size() == Size{100, 100}) place = Point{image->x, image->y};
        // Groups are searched to any depth until a place is found. The place is given within the
        // image's own group, without adding where that group stands.
        if (const auto* inner = dynamic_cast<const Group*>(&child); inner && !place) place = markIn(*inner);
    });
    return place;
}

std::set<int> columnsOfSkeletons(const Group& group, int gridY) {
    std::set<int> columns;
    group.forEachChild([&](DisplayObject& child) {
        // Cells count from 1, so anything less than one cellSize from the edge is in column or row
        // 1.
        const GridCell cell{int(child.x / cellSize) + 1, int(child.y / cellSize) + 1};
        if (dynamic_cast<const SpineHelper*>(&child) && cell.y == gridY) columns.insert(cell.x);
        else if (const auto* inner = dynamic_cast<const Group*>(&child)) columns.merge(columnsOfSkeletons(*inner, gridY));
    });
    return columns;
}

// Left and right lie equally far from the middle, x 320. The third point is on the middle line,
// far enough down to mean below.
constexpr Point onTheLeft{100, 500}, onTheRight{540, 500}, below{320, 1100};

} // namespace

TEST(TouchStyle, goesWhereATapFalls) {
    TouchPlay play(R"(
        .D.d
        sdss)");
    tap(play, onTheRight);
    play.settles(R"(
        ..Dd
        sdss)");
    tap(play, onTheRight);
    // Sent right after the tap that digs. This one and the tap a second later move him one cell
    // altogether, from column 3 to column 2.
    tap(play, onTheLeft);
    play.wait(1000);
    tap(play, onTheLeft);
    play.settles(R"(
        .D..
        sdss)");
    // One tap is enough to dig the earth under him and let him drop into the hole.
    tap(play, below);
    play.settles(R"(
        ....
        sDss)");
}

TEST(TouchStyle, leapsWithASwipeAndGoesOnWhileAFingerStays) {
    TouchPlay play(R"(
        D......
        sssssss)");
    // A swipe leaps two cells, from column 1 to 3, where a tap goes one.
    swipe(play, onTheLeft, onTheRight);
    play.settles(R"(
        ..D....
        sssssss)");
    // A finger held for 1,500 ms keeps him walking, here the four cells to the end of the row.
    tap(play, onTheRight, 1500);
    play.settles(R"(
        ......D
        sssssss)");
}

TEST(TouchStyle, takesASlowSwipeForNoHeldFinger) {
    TouchPlay play(R"(
        ...D...
        sssssss)");
    // Though it lasts 300 ms, he goes just the two cells of a leap. If it also counted as held, he
    // would walk on to column 7.
    swipe(play, onTheLeft, onTheRight, 300);
    play.settles(R"(
        .....D.
        sssssss)");
    swipe(play, onTheLeft, {onTheLeft.x, onTheLeft.y - 200}, 500); // He looks ahead, until the next tap.
    // This tap only ends the looking ahead, so he stays in his place. The next one moves him.
    tap(play, onTheRight);
    play.settles(R"(
        .....D.
        sssssss)");
    tap(play, onTheRight);
    play.settles(R"(
        ......D
        sssssss)");
}

TEST(TouchStyle, takesAHeldFingerThatDriftedForNoSwipeAfterASecondOne) {
    TouchPlay play(R"(
        dD.....
        sssssss)");
    play.game.touches.add(Phase::began, 2, onTheLeft);
    play.wait(1500); // He digs, and walks to the wall.
    // The held finger has drifted 60 to the right when another one taps. Were that taken for a
    // swipe, he would leap away from column 1.
    play.game.touches.add(Phase::moved, 2, {onTheLeft.x + 60, onTheLeft.y});
    tap(play, below);
    play.wait(500).game.touches.add(Phase::ended, 2, {onTheLeft.x + 60, onTheLeft.y});
    play.settles(R"(
        D......
        sssssss)");
}

TEST(TouchStyle, takesNoSwipeThatBeganOnTheUpperBar) {
    for (const double time : {500, 100}) {
        TouchPlay play(R"(
            D.
            ds)");
        // There is earth under him, so a swipe downwards that counted would dig and change the
        // picture. Both a slow and a quick one are tried.
        const auto swipeFromTheBar = [&, time = time] {
            swipe(play, {320, 50}, {320, 500}, time);
            play.settles(R"(
                D.
                ds)");
        };
        swipeFromTheBar();
        tap(play, onTheLeft); // where he can't go
        swipeFromTheBar();
    }
}

TEST(CommandButtons, markTheCellThatIsInTheWay) {
    // These are columns of the level. The drawing is three cells wide and is set two columns in,
    // so the digger from its column 2 stands in column 4.
    for (const auto& [button, column, row] : {std::tuple{left, 3, 2}, {right, 5, 2}, {down, 4, 3}}) {
        Play play(R"(
            ...
            sDs
            sss)");
        EXPECT_FALSE(markIn(*play.game.stage.scenes));
        tap(play, play.scene.uiManager->placeOf(button));
        play.wait(200); // until it has stopped shaking
        // The mark must sit exactly in the centre of the neighbouring cell that the button points
        // to.
        EXPECT_EQ(markIn(*play.game.stage.scenes), (Point{cellCentre(column), cellCentre(row)})) << buttonNames[int(button)];
    }
}

TEST(CommandButtons, markNothingForAWinner) {
    Play play(R"(
        D.E....
        sssssss)");
    play.play("RR");
    // Two steps bring him to the exit, but the win may come later, so up to 300 frames are given
    // for it.
    for (int frame = 0; frame < 300 && !play.scene.hasWon; ++frame) play.wait(1);
    // The ground below is firm. Before the win this press would have left a mark, as in the test
    // above.
    tap(play, play.scene.uiManager->placeOf(down));
    play.wait(200);
    EXPECT_TRUE(play.scene.hasWon);
    EXPECT_FALSE(markIn(*play.game.stage.scenes));
}

TEST(DigLevel, countsDigsAndGrantsMoreBelowALine) {
    Play play(R"(
        .D.
        ddd
        ddd
        ddd
        ddd
        sss

        mode dig
        digs 1 2
        digs 3 2)");
    std::string_view cause;
    Listeners listeners(play.game.bus);
    listeners.listen<PlayerDeath>([&](const PlayerDeath& death) { cause = nameOf(death.cause); });
    const auto digsLeft = [&] { return play.scene.gameManager->getScore().dig.collected; };
    EXPECT_EQ(digsLeft(), 2);
    play.press(down).ready();
    EXPECT_EQ(digsLeft(), 1);
    play.press(down).ready().wait(1000);
    // The second dig takes the count from 1 to 0, and crossing the line adds its 2.
    EXPECT_EQ(digsLeft(), 2);
    EXPECT_EQ(play.scene.uiManager->getCheckpoint(), 1);
    play.undo();
    EXPECT_EQ(digsLeft(), 1);
    EXPECT_EQ(play.scene.uiManager->getCheckpoint(), 0);
    // The first of these crosses the line again and leaves 2, and the other two use them up.
    for (int i = 0; i < 3; ++i) play.press(down).ready();
    EXPECT_EQ(digsLeft(), 0);
    // Having no digs left is no death by itself. The next attempt to dig is, here into the earth
    // on his left.
    EXPECT_EQ(cause, "");
    play.press(left).wait(3000);
    EXPECT_EQ(cause, "moleCrush");
}

TEST(DigLevel, theFlagsOfALineRiseOneRowAboveThem) {
    Play play("D\nd\nd\nd\nd\ns\nmode dig\ndigs 1 9\ndigs 3 9");
    const auto areRaised = [&] {
        return std::ranges::any_of(play.scene.occupants, [](const auto& occupant) {
            const auto* item = dynamic_cast<const Item*>(occupant.get());
            return item && item->isTaken;
        });
    };
    // Two digs bring him from row 1 to row 3, where the flags must still be down. The third raises
    // them.
    play.press(down).ready().press(down).ready().wait(100);
    EXPECT_FALSE(areRaised());
    play.press(down).ready().wait(100);
    EXPECT_TRUE(areRaised());
}

TEST(DigLevel, noFlagStandsInAFrog) {
    const Play play("D......\nsssssss\nF.....Q\nsssssss\nmode dig\ndigs 1 9\ndigs 2 9");
    // A frog and a ball fill both ends of row 3, so the flags stand one column further in, at 2
    // and 6.
    EXPECT_EQ(columnsOfSkeletons(*play.game.stage.scenes, 3), (std::set{2, 6}));
}

TEST(DigLevel, theDeadFallsPastALineAndEarnsNothing) {
    Play play("D\nd\n.\n.\ns\nmode dig\ndigs 1 0\ndigs 3 5");
    play.press(down).wait(1400);
    EXPECT_EQ(play.scene.digger->posY, 4);
    // With no digs to begin with, the first one makes -1 and kills him. He still falls past the
    // line, and if its 5 were granted the count would be 4.
    EXPECT_EQ(play.scene.gameManager->getScore().dig.collected, -1);
}

TEST(DigLevel, theCountIsGreyOnlyUntilTheFirstDig) {
    Play play("D\nd\ns\nmode dig\ndigs 1 77");
    const Group& screen = *play.game.stage.scenes;
    EXPECT_LT(redOf(screen, "77").value(), 0.8);
    play.press(down).ready();
    EXPECT_EQ(redOf(screen, "76"), 1);
    play.restart();
    // After a restart the number is the first one again but keeps its full brightness, so the
    // colour doesn't simply follow from the number.
    EXPECT_EQ(redOf(screen, "77"), 1);
}

TEST(TimeLevel, endsTheDiggerWhenTheClockDoes) {
    Play play(R"(
        .D.
        sss

        mode time)");
    const auto isAlive = [&] { return play.scene.digger->isAlive; };
    play.press(left).wait(10000);
    play.undo().wait(15000);
    EXPECT_TRUE(isAlive());
    play.game.bus.send(TimeExtend{.valueToAdd = 10});
    play.wait(9000);
    EXPECT_TRUE(isAlive());
    // The extension adds 10 seconds. He is alive 9 seconds after it and dead after 11.5, so the
    // clock had at most 1.5 seconds left when it came.
    play.wait(2500);
    EXPECT_FALSE(isAlive());
}
