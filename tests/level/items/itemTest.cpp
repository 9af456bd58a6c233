// What things do to each other and to the digger, as pictures before and after.
#include "display/text.h"
#include "play.h"
#include "scene/gameManager.h"
#include "profile/profileManager.h"
#include "items/item.h"
#include "scene/worldManager.h"
#include "world/grid.h"
#include "log.h"

namespace {

Score scoreOf(const Play& play) { return play.scene.gameManager->getScore(); }

} // namespace

// A push moves the boulder while the digger stays in his cell, and so does a dig beside him. That
// is why D stands in the same place before and after.
TEST(Items, boulders) {
    check({
        {"a push rolls it one cell", {right}, R"(
            DO...
            sssss)", R"(
            D.O..
            sssss)"},
        {"over an edge it falls", {right}, R"(
            DO..
            ss.s
            s..s
            ssss)", R"(
            D...
            ss.s
            s.Os
            ssss)"},
        {"it doesn't move against a wall", {right}, R"(
            DOs
            sss)", R"(
            DOs
            sss)"},
        {"nor against another", {right}, R"(
            DOO.
            ssss)", R"(
            DOO.
            ssss)"},
        {"on ice it slides to the end", {right}, R"(
            DO....
            iiiiis
            ssssss)", R"(
            D....O
            iiiiis
            ssssss)"},
        {"what rests on it falls when it rolls away", {right}, R"(
            .O..
            DO..
            ssss)", R"(
            ....
            DOO.
            ssss)"},
        {"it falls when its floor is dug away", {right}, R"(
            .O.
            Dd.
            s.s
            sss)", R"(
            ...
            D..
            sOs
            sss)"},
        {"it breaks a chest that it rolls into", {right}, R"(
            DOC.
            ssss)", R"(
            D.O.
            ssss)"},
        {"and one that it falls on", {right}, R"(
            DO..
            ss.s
            s.Cs
            ssss)", R"(
            D...
            ss.s
            s.Os
            ssss)"},
    });
}


TEST(Items, chestsAndKeys) {
    for (const char thing : {'C', 'K'}) {
        // Takes its own copy of the drawing and puts the thing in place of each question mark, so
        // one pair of pictures serves for both.
        const auto with = [=](std::string drawing) {
            std::ranges::replace(drawing, '?', thing);
            return drawing;
        };
        SCOPED_TRACE(thing);
        play(with("D?.\nsss")).press(right).settles(".D. sss");
        play(with(".?.\nDd.\ns.s\nsss")).press(right).settles(with("... D.. s?s sss"));
    }
}

// Every meeting of two things. The one comes by a fall, a throw, a slide or a push; the other lies there, or is the
// digger. What is left is told in the letters of the alphabet, with + for a dead digger.
TEST(Items, meetEachOther) {
    // The order of these letters is the order of the columns below.
    static constexpr std::string_view lying = "OCKTD1W";
    const struct {
        std::string_view how;
        char comer;
        // Null leaves a pairing out, while an empty string means that nothing is left. The letters
        // must be written in sorted order, with + before digits and digits before capitals,
        // because the result is sorted before it is compared.
        std::array<const char*, lying.size()> left;
    } cases[] = {
        //               O     C     K     T     D     1     W
        {"falls",  'O', {"OO", "O",  "O",  "O",  "+O", "O",  "O"}},
        {"falls",  'C', {"CO", "C",  "CK", "",   "D",  "C",  "C"}},
        {"falls",  'K', {"KO", "CK", "K",  "",   "D",  "1K", "KW"}},
        {"falls",  'T', {"OT", "T",  "KT", "T",  "+T", "1T", "TW"}},
        {"falls",  'D', {"DO", "D",  "D",  "+",  {},   "D",  "D"}},
        {"flies",  'O', {"OO", "O",  "O",  "OT", "+O", "O",  "O"}},
        {"flies",  'C', {"CO", "C",  "CK", "CT", "D",  "C",  "C"}},
        {"flies",  'K', {"KO", "CK", "K",  "KT", "D",  "1K", "KW"}},
        {"flies",  'T', {"OT", "T",  "KT", "T",  "+T", "1T", "TW"}},
        {"flies",  'D', {"DO", "D",  "D",  "DT", {},   "D",  "D"}},
        {"slides", 'O', {"OO", "O",  "O",  "O",  {},   "O",  "O"}},
        {"slides", 'D', {"DO", "D",  "D",  "+",  {},   "D",  "D"}},
        {"rolls",  'O', {"OO", "O",  "O",  "O",  {},   "O",  "O"}},
    };
    for (const auto& [how, comer, left] : cases) {
        for (std::size_t i = 0; i < lying.size(); ++i) {
            if (!left[i]) continue;
            // A sliding or rolling boulder needs the digger behind it. He is then a mere helper
            // and is not counted in the result.
            const bool isPushed = comer == 'O' && (how == "slides" || how == "rolls");
            // The comer stands at ! and the other at ?. It falls two rows, or lands on a mushroom
            // that throws it to the right, or is pushed into its neighbour, or slides over ice.
            std::string drawing = how == "falls" ? "!ss\n.ss\n?ss\nsss\n"
                                : how == "flies" ? "!sss\n.sss\n.?..\nmsss\n"
                                : how == "rolls" ? "D!?.\nssss\n"
                                : isPushed       ? "D!.?.\niiiii\n"
                                                 : "!.?.\niiii\n";
            // Dynamite takes the first free cell, the one right below the trap, and holds it up
            // until it is dug away.
            if (comer == 'T') drawing.replace(drawing.find('.'), 1, "x"); // it doesn't fall by itself
            std::ranges::replace(drawing, '!', comer);
            std::ranges::replace(drawing, '?', lying[i]);
            const bool isBystander = comer != 'D' && lying[i] != 'D' && !isPushed;
            const std::size_t width = drawing.find('\n');
            // A level needs a digger even if he takes no part. He gets a row of his own beneath a
            // closed one, where nothing reaches him.
            if (isBystander) drawing += std::string(width, 's') + "\nD" + std::string(width - 1, 's') + '\n';
            SCOPED_TRACE(drawing);

            Play play(drawing);
            const Digger& digger = *play.scene.digger;
            // Opens the first column of the drawing in row 2, where the dynamite holds the trap.
            // With a drawing of three cells that is column 3.
            if (comer == 'T') play.scene.worldManager->dig({(levelWidth - int(width)) / 2 + 1, 2}, 1);
            if (isPushed || how == "slides") play.press(right);
            play.wait(5000);
            // The digger is no Item, so he is added by hand, and just where he is one of the two
            // that meet.
            std::string found = isBystander || isPushed ? "" : digger.isAlive ? "D" : "+";
            for (const auto& one : play.scene.occupants) {
                if (one->inGrid && dynamic_cast<Item*>(one.get())) found += one->letter();
            }
            std::ranges::sort(found);
            EXPECT_EQ(found, left[i]);
        }
    }
}

// In the first case there is no ground below the gap, so the bottom of the level itself has to
// hold the trap. In the second the boulder stops short of the earth, and the trap on it does not
// stir.
TEST(Items, traps) {
    check({
        {"it falls when its floor is dug away, and rests on the last row", {right}, ".T.\nDd.\ns.s", "... D.. sTs"},
        {"a sliding boulder stops at the ground that it lies on", {right}, "...T.\nDO.d.\niiiii", "...T. D.Od. iiiii"},
    });
}

TEST(Items, aTrapHitsWhoStandsBelowWhenItFallsAndNotBefore) {
    Play play(R"(
        .T.
        Dd.
        sss)");
    // The first press digs away the earth under the trap, the second takes him into the open cell.
    play.press(right).press(right).wait(100);
    // Column 4 is the cell below the trap. If he were elsewhere, the checks after this would prove
    // nothing, so the test ends here.
    ASSERT_EQ(play.scene.digger->posX, 4);
    EXPECT_TRUE(play.scene.digger->isAlive);
    EXPECT_FALSE(play.wait(1000).scene.digger->isAlive);
}

// The drawing fills the level from column 1, so the trap lies in column 2. It is thrown to the
// right and its floor is opened when it has reached column 3, where it has to drop.
TEST(Items, aThrownTrapDropsWhereTheFloorOpensUnderIt) {
    Play play(R"(
        .T....D
        sddddds
        sssssss)");
    auto& trap = static_cast<Item&>(*play.scene.grid->getGrid({2, 1}).front());
    static_cast<Occupant&>(trap).bounce(1);
    while (trap.posX < 3) play.game.step(frameTime);
    play.scene.worldManager->dig({3, 2}, 10);
    play.settles(R"(
        ......D
        sdTddds
        sssssss)");
}

TEST(Items, anUndoneTrapSpringsAgain) {
    Play play("DT.\nsss");
    for (int i = 0; i < 2; ++i) {
        play.press(right).settles(".D. sss");
        // A dead digger is still drawn as D, so the picture alone would not show whether the trap
        // has struck.
        EXPECT_FALSE(play.scene.digger->isAlive);
        play.undo().settles("DT. sss");
    }
}

TEST(Items, whatHeTookGoesBackWithItsMoveAndWhatBrokeNeverCounts) {
    Play play("CDOC.\nsssss");
    // The moves are a step to the first chest, a step back and a push that breaks the second
    // chest. The single undo takes back the push, which changes no score; the next two take back
    // the steps and with them the chest.
    play.press(left).press(right).press(right).settles(".D.O. sssss");
    EXPECT_EQ(scoreOf(play).chest.collected, 1);
    play.undo().shows(".DOC. sssss");
    EXPECT_EQ(scoreOf(play).chest.collected, 1);
    play.undo(2).shows("CDOC. sssss");
    EXPECT_EQ(scoreOf(play).chest.collected, 0);
}

TEST(Items, aClockCountsOnceHoweverOftenItIsTaken) {
    Play play("DW\nss\nmode time");
    // The clock is taken, given back by the undo and taken again. The two waits then require his
    // time to run out between 25 and 27 seconds after the second press.
    play.press(right).ready().undo().press(right).wait(25'000);
    EXPECT_EQ(scoreOf(play).time.collected, 1);
    EXPECT_TRUE(play.scene.digger->isAlive);
    EXPECT_FALSE(play.wait(2000).scene.digger->isAlive);
}

TEST(Items, coinsAndGoalsOutlastUndoButNotARestart) {
    Play play("2DO.\nsssE\nssss\nmode artifact");
    // Two things share the cell at column 5, row 2, as long as the goal is there. The letter E is
    // drawn even without it, so the picture can't tell.
    const auto isGoalThere = [&] { return play.scene.grid->getGrid({5, 2}).size() == 2; };
    // The boulder falls on the goal. Three undos bring back the boulder and the digger, but
    // neither the goal nor the coin 2 that he took.
    play.press(left).press(right).press(right).settles(".D.. sssO ssss").undo(3).settles(".DO. sssE ssss");
    EXPECT_FALSE(isGoalThere());
    play.restart().shows("2DO. sssE ssss");
    EXPECT_TRUE(isGoalThere());
}

TEST(Items, coinsOfAWonRunAreGhostsInTheNext) {
    const CurrentPosition place{.level = "2"};
    Play play("D25J\nssss\nmode coin", place);
    // Progress is stored while the first run is still going, and the restart after it is what
    // makes the coin disappear.
    play.press(right).ready().game.profileManager->setProgress({.level = "2"}, {.coinsFound = {true, false}});
    play.restart().shows("D.5J ssss").press(right).press(right).press(right).ready();
    EXPECT_EQ(scoreOf(play).coin.collectedList, (std::vector{false, true}));
    // The sum of both coins, 2 and 5, although the first can no longer be collected in this run.
    EXPECT_EQ(scoreOf(play).coin.valueInLevel(), 7);
    EXPECT_EQ(play.scene.gameManager->getPoints(ScoreType::coin).collected, 2);
    EXPECT_EQ(scoreOf(play).diamond.collected, 1);
}

// The blow ends after 510 ms, so at 600 the boulder has begun to shake but has not fallen. Neither
// a restart nor an undo may leave it believing that it shook already: after the next dig it has to
// fall.
TEST(Items, aShakeThatWasCutShortBeginsAgain) {
    Play play(".O.\nDd.\nsss");
    play.press(right).wait(600).restart().press(right).settles("... DO. sss");
    play.restart().press(right).wait(600).undo().press(right).settles("... DO. sss");
}

// The thing rests on earth that is dug from under it, walled off from the digger. The greatest
// distance from its old place and the greatest turn within 20 frames are compared, so a single
// tilted frame would show.
TEST(Items, shakeUprightWhileABeastTilts) {
    for (const auto& [letter, tilt] : {std::pair('O', 0), {'C', 0}, {'K', 0}, {'T', 0}, {'M', 3}}) {
        SCOPED_TRACE(letter);
        Play play(std::string("Ds") + letter + "\nssd\nss.\nsss");
        const DisplayObject& picture = *play.scene.grid->getGrid({5, 1}).front()->graphic;
        const double place = picture.x;
        play.scene.worldManager->dig({5, 2}, 1);
        double sway = 0, turn = 0;
        for (int frame = 0; frame < 20; ++frame) {
            play.wait(1);
            sway = std::max(sway, std::abs(picture.x - place));
            turn = std::max(turn, std::abs(picture.rotation));
        }
        EXPECT_NEAR(sway, 5, 0.01);
        EXPECT_NEAR(turn, tilt, 0.01);
    }
}

// A plank gives way under a boulder that stops on it, but this one lay there from the start.
// Brought home by the undo, it must not count as a newcomer.
TEST(Items, aPlankBearsARockThatOnlyCameHome) {
    play("DO..\nspss\ns.ss").press(right).wait(1500).undo().settles("DO.. spss s.ss");
}

TEST(Items, aCrusherThatLeavesPlayHasStopped) {
    Play play("O.\n..\nC.\np.\n..\n.D\nss");
    auto& boulder = static_cast<Item&>(*play.scene.grid->getGrid({3, 1}).front());
    const auto& chest = static_cast<Item&>(*play.scene.grid->getGrid({3, 3}).front());
    while (chest.currentState != &Item::preCrush) play.wait(1);
    // The boulder goes in the middle of the crush. The chest must still be finished within 200 ms
    // and not wait for a crusher that no longer exists.
    boulder.destroy();
    play.wait(200);
    EXPECT_TRUE(chest.isCollected);
}

TEST(Items, aSwallowedChestComesBackWhole) {
    Play play("D.C\nsss");
    auto& chest = static_cast<Item&>(*play.scene.grid->getGrid({5, 1}).front());
    const double size = chest.graphic->xScale;
    play.press(right).ready();
    // The chest is caught after the step has ended, yet the undo of that step has to bring it
    // back, visible and in its full size.
    chest.getCaught(0);
    play.settles(".D. sss").undo().shows("D.C sss");
    EXPECT_TRUE(chest.graphic->isVisible);
    EXPECT_EQ(chest.graphic->xScale, size);
    EXPECT_EQ(scoreOf(play).chest.collected, 0);
}

TEST(Items, aMushroomIgnoresWhatItCannotThrowAndUnknownKindsLeaveAnOpenCell) {
    // The extra line names the middle cell of the drawing. The unknown kind leaves that cell open,
    // and the thing on the mushroom stays where it is.
    play("1.D\nmss\n2 1 item iceBoulder").settles("1.D mss");
    // The whole log is compared, so any further message would fail the test as well.
    EXPECT_EQ(takeLog(), "a drawn level: no item or beast is called iceBoulder\n");
}

// The fallen boulder sets off both sticks of dynamite, not just the one it hits, and drops into
// the hole.
TEST(Items, meetTiles) {
    check({
        {"a plank gives way under a boulder that stops on it", {right}, "DO.\nssp\nss.", "D.. ss. ssO"},
        {"one that falls lights dynamite", {right}, "DO.\nss.\nsxx", "D.. ss. s.O"},
        {"it stands on lava", {right}, "DO.\nssl", "D.O ssl"},
    });
    // The open gear o is drawn as c once it has closed, and the boulder is gone from the picture.
    play("D.O\nss.\nsso\nsss").wait(4000).shows("D.. ss. ssc sss"); // a gear closes on it
}

TEST(Items, aClockShowsTheNumberOfItsLevelOrFiveAndNoneForNothing) {
    // The option counts columns within the drawing, where the clock is third, while the grid
    // counts them within the level, where it is fifth. The key has to be spelled as it is here.
    for (const auto& [option, number] : {std::pair("", "5"), {"\n3 1 ammount 3", "3"}, {"\n3 1 ammount 0", ""}}) {
        Play play("D.W\nsss" + std::string(option));
        std::string shown;
        // A clock whose picture is no group makes this cast throw, which fails the test. The
        // number is searched among the parts, and shown stays empty if none of them is a text.
        const auto& clock = dynamic_cast<const Group&>(*play.scene.grid->getGrid({5, 1}).front()->graphic);
        clock.forEachChild([&](const DisplayObject& part) {
            if (const auto* text = dynamic_cast<const Text*>(&part)) shown = text->text();
        });
        EXPECT_EQ(shown, number);
    }
}
