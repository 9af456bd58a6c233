// What each kind of tile does to who digs, stands, falls or slides on it.
#include "play.h"

#include "scene/gameScore.h"
#include "scene/worldManager.h"
#include "tiles/tile.h"

TEST(Tiles, answerToTheDigger) {
    check({
        {"a vine holds at the first dig", {down}, R"(
            .D.
            svs
            s.s
            sss)", R"(
            .D.
            svs
            s.s
            sss)"},
        {"and breaks at the second", {down, down}, R"(
            .D.
            sws
            s.s
            sss)", R"(
            ...
            s.s
            sDs
            sss)"},
        {"a plank gives way under who stops on it", {right}, R"(
            D..
            sps
            s.s
            sss)", R"(
            ...
            s.s
            sDs
            sss)"},
        {"dynamite bears walkers", {right}, R"(
            D..
            sxs
            sss)", R"(
            .D.
            sxs
            sss)"},
        {"but not who falls on it, and it lights all that touches it", {right}, R"(
            D...
            s..s
            sxsx
            sxxd
            ssss)", R"(
            ....
            s..s
            s.sx
            sD.d
            ssss)"},
        {"a mushroom throws him over all gaps to the next wall, and breaks", {right}, R"(
            D...s
            sm..s
            sssss)", R"(
            ....s
            s..Ds
            sssss)"},
        {"ice carries him to its end", {right}, R"(
            D.....
            siiiss
            ssssss)", R"(
            ....D.
            siiiss
            ssssss)"},
        {"ice doesn't break", {down}, R"(
            D
            i
            s)", R"(
            D
            i
            s)"},
    });
}

/// Adds up what the tally hears of gold.
struct Purse {
    // The callback writes to this very object, so a Purse has to stay where it was built, and the
    // Play has to outlive it.
    explicit Purse(Play& play) : listeners(play.game.bus) {
        listeners.listen<GameScore>([this](const GameScore& event) {
            // Pieces are only ever added here, so the sum can sink after an undo only through
            // events with negative chunks.
            if (event.type == ScoreType::gold && event.owner == ScoreOwner::collected) pieces += event.chunks;
        });
    }
    int pieces = 0;
    Listeners listeners;
};

TEST(Tiles, goldIsTakenBackByUndo) {
    Play play(R"(
        D.
        gw
        ss)");
    Purse purse(play);
    play.press(down).settles(R"(
        ..
        Dw
        ss)");
    const int gold = purse.pieces;
    EXPECT_GE(gold, 2);
    // The tile beside him takes two digs, so both presses go into it and he stays in his column.
    play.press(right).press(right).settles(R"(
        ..
        D.
        ss)");
    EXPECT_GT(purse.pieces, gold);
    play.undo(2).wait(1000);
    EXPECT_EQ(purse.pieces, gold);
    play.undo().wait(1000);
    EXPECT_EQ(purse.pieces, 0);
}

TEST(Tiles, breaksUnderWayEndAfterUndo) {
    // He has moved on while the fuse burns. Back at that move, the dynamite goes off at once.
    Play play(R"(
        D..
        xss
        sss)");
    // Two of the three moves are undone, so the dig that lit the fuse still counts. After 50 ms
    // the tile is gone, but he hasn't fallen yet.
    play.press(down).press(right).press(right).undo(2).wait(50).shows(R"(
        D..
        .ss
        sss)");
}

TEST(Tiles, aPlankHoldsAgainForItsWholeTimeAfterUndo) {
    Play play(R"(
        D..
        sps
        s.s
        sss)");
    // He steps onto the plank and off again, and the undo puts him back on it. It still holds
    // after 700 ms and gives way later, so the time he spent there before isn't taken off.
    play.press(right).ready().press(right).ready().undo().wait(700).shows(R"(
        .D.
        sps
        s.s
        sss)").settles(R"(
        ...
        s.s
        sDs
        sss)");
}

// Dynamite spreads faster and faster, with gaps of 510, 420, 330, 260 and 260 ms, while ice keeps
// to 500 ms.
TEST(Tiles, breaksSpreadInTheirOwnTime) {
    const struct {
        char letter;
        std::vector<double> times; // ms from a dig of the first tile until each is broken
    } chains[] = {
        {'x', {600, 1110, 1530, 1860, 2120, 2380}},
        {'i', {800, 1300, 1800, 2300, 2800, 3300}},
    };
    for (const auto& [letter, times] : chains) {
        Play play("......D\n" + std::string(6, letter) + "s\nsssssss");
        std::vector<const Tile*> tiles;
        // Columns 1 to 6 of row 2 hold the chain. The digger stands over the stone in column 7, so
        // his weight plays no part.
        for (int x = 1; x <= 6; ++x) tiles.push_back(static_cast<Tile*>(play.scene.grid->getGrid({x, 2}).front()));
        const double start = play.game.time();
        // Goes straight to the world manager, since ice doesn't break when the digger himself digs
        // at it.
        play.scene.worldManager->dig({1, 2}, 1);
        // The tiles are awaited from left to right, the way the break spreads, so the clock stands
        // at each one's own time when its turn comes. Steps of 10 ms hit the times exactly, as all
        // are multiples of 10. A tile that never breaks ends its wait at 5000 ms.
        for (std::size_t i = 0; i < tiles.size(); ++i) {
            while (tiles[i]->breaking != Breaking::done && play.game.time() < start + 5000) play.game.step(10);
            EXPECT_NEAR(play.game.time() - start, times[i], 1) << letter << i;
        }
    }
}

TEST(Tiles, destroyedDynamiteLightsItsNeighbours) {
    Play play(R"(
        ......D
        xx.x..s
        sssssss)");
    // The neighbour goes too, but the one beyond the empty cell stays, as the spark doesn't cross
    // gaps.
    play.scene.worldManager->destroyTile({1, 2});
    play.settles(R"(
        ......D
        ...x..s
        sssssss)");
}

TEST(Tiles, aGearPastItsLastBeatBeginsAnew) {
    Play play(R"(
        Dc
        ss
        2 1 index 11)");
    // Still closed at 3606 ms and open at 3706 ms, so the gear turns between the two looks.
    play.wait(551 * 6 + 300).shows("Dc ss").wait(100).shows("Do ss");
}

TEST(Tiles, gearsTurnOnTheirBeat) {
    Play play(R"(
        D..
        sos
        s.s
        sss
        2 2 index 4)");
    // The gear closes between 1402 and 1502 ms. Only then does he step on it, and he falls through
    // when it opens again; an open one wouldn't have borne him.
    play.wait(551 * 2 + 300).shows(R"(
        D..
        sos
        s.s
        sss)").wait(100).shows(R"(
        D..
        scs
        s.s
        sss)").press(right).wait(551 * 5 + 400).shows(R"(
        ...
        sos
        sDs
        sss)");
}

TEST(Tiles, gearsCrushWhoStandsInThem) {
    Play play(R"(
        Doo
        sss
        2 1 index 3
        3 1 index 5)");
    // One step takes him into the first gear, where he is still alive after 951 ms. Within the
    // next 1102 ms it closes on him.
    play.press(right).wait(551 + 400);
    EXPECT_TRUE(play.scene.digger->isAlive);
    play.wait(551 * 2);
    EXPECT_FALSE(play.scene.digger->isAlive);
}

TEST(Tiles, theExitWinsOnce) {
    Play play(R"(
        D.E
        sss)");
    int wins = 0;
    Listeners listeners(play.game.bus);
    listeners.listen<WinGame>([&](const WinGame&) { ++wins; });
    // The second step reaches the exit. He stays there for the rest of the second, and the win
    // still may not be sent again.
    play.press(right).press(right).wait(1000);
    EXPECT_EQ(wins, 1);
    EXPECT_TRUE(play.scene.hasWon);
}
