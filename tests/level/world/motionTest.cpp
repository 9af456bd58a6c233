// Motion that is interrupted: by a long frame, by a cell that closes, by undo.
#include "beasts/beast.h"
#include "play.h"
#include "scene/gameManager.h"
#include "world/mover.h"

// One press sends the digger down a shaft, or along a floor that carries him on. However much way
// a frame covers, the coins (1) he passes must be taken and the exit (E) must be reached.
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
            // The number of frames is fixed, not the time: 60 frames make 4020 ms at 67 ms each
            // and 42 s at 700 ms. The shortest frame therefore sets the time in which the whole
            // way must be done.
            for (int i = 0; i < 60; ++i) play->game.step(frame);
            EXPECT_TRUE(play->scene.hasWon) << frame;
            for (const std::string& row : play->rows()) EXPECT_EQ(row.find('1'), row.npos) << frame;
        }
    }
}

TEST(Motion, aBoulderRollsIntoTheNextCellHoweverLongAFrameIs) {
    // The long frame starts at twelve moments, from 0 to 1100 ms after the press, so that it meets
    // the push at different stages.
    for (double moment = 0; moment < 1200; moment += 100) {
        SCOPED_TRACE(moment);
        Play play(R"(
        DO.
        sss)");
        play.press(right).wait(moment).game.step(800);
        play.settles(R"(
        D.O
        sss)");
    }
}

TEST(Motion, aBoulderWhoseNextCellClosesTurnsBackAndCanBePushedAgain) {
    int turns = 0;
    // Tries 28 delays, from 2000 to 3350 ms, because the boulder turns back only if the cell
    // marked o closes while it is on its way there.
    for (double delay = 2000; delay < 3400; delay += 50) {
        Play play(R"(
        DOo.
        ssss)");
        play.wait(delay).press(right).wait(1500);
        if (play.rows()[0][1] != 'O') continue;
        // A boulder at its old place may have turned back or may never have left. The count of the
        // rewind manager has to tell the two apart: above 2 is taken as a turn.
        turns += play.scene.rewindManager->count() > 2;
        // Column 2 of the drawing is column 3 of the grid, since a drawing four cells wide is set
        // one cell to the right.
        const auto& boulder = dynamic_cast<const Mover&>(*play.scene.grid->getGrid({3, 1}).front());
        EXPECT_EQ(boulder.graphic->x, boulder.posToPixel({3, 1}).x) << delay;
        // The way back must undo the roll too, so that only whole turns are left.
        EXPECT_EQ(std::fmod(boulder.graphic->rotation, 360), 0) << delay;
        EXPECT_TRUE(play.scene.grid->getGridInfo({3, 1})->isPushable) << delay;
    }
    // Keeps the test from passing when no delay led to a turn.
    EXPECT_GT(turns, 0);
}

TEST(Motion, aMushroomStillThrowsAfterUndoToTheMomentBeforeItsThrow) {
    Play play(R"(
        D....
        smsss)");
    // Nothing is pressed after the undo, so the digger gets to the right end only if the throw is
    // still due in the restored state.
    play.press(right).press(left).wait(2000).undo().settles("....D s.sss");
}

TEST(Motion, anItemThatNoLetterDescribesIsBuiltLikeAnyOther) {
    // The last line places the item by column, row and kind, here in the cell to the right of the
    // digger. A complaint in the log about it would fail the test as well.
    Play play(R"(
        D.
        ss
        2 1 item artifact)");
    play.press(right).settles(".D ss");
}

TEST(Motion, whatIsFrozenMovesToTheLeftOfItsPlace) {
    Play play("D.O.\nssss");
    auto& boulder = dynamic_cast<Mover&>(*play.scene.grid->getGrid({4, 1}).back());
    boulder.isFrozen = true;
    boulder.move({.gridX = 5, .gridY = 1, .speed = 100});
    play.wait(200);
    // Frozen things rest 10 pixels left of the usual place for their cell, and a move has to keep
    // that offset.
    EXPECT_EQ(boulder.graphic->x, boulder.posToPixel({5, 1}).x - 10);
}

TEST(Motion, aCrushedDiggerDiesByTheKindOfHisCrusher) {
    const std::pair<char, std::string_view> cases[] = {{'O', "boulderCrush"}, {'B', "bat"}, {'M', "moleCrush"}, {'F', "frogCrush"}};
    for (const auto& [letter, expected] : cases) {
        Play play(std::string("sssssss\nDs") + letter + "ssss\nsssssss");
        // Stays empty if no death is announced, so a digger who survives fails the comparison too.
        std::string_view cause;
        Listeners listeners(play.game.bus);
        listeners.listen<PlayerDeath>([&](const PlayerDeath& death) { cause = nameOf(death.cause); });
        const auto* crusher = dynamic_cast<const Mover*>(play.scene.grid->getGrid({3, 2}).back());
        // Nothing really falls on the digger. The command only names its crusher, and the cause
        // must follow from what that crusher is.
        play.scene.digger->sendCommand(Digger::preCrush, {.objectToFollow = crusher});
        play.wait(2000);
        EXPECT_EQ(cause, expected);
    }
}

TEST(Motion, aDiggerWhomACrusherHasCarriedTakesNoCommandUntilHeIsBack) {
    Play play("DsOssss\nsssssss");
    Digger& digger = *play.scene.digger;
    auto& crusher = dynamic_cast<Mover&>(*play.scene.grid->getGrid({3, 1}).back());
    // Set by hand, as the boulder lies on solid ground and would not fall by itself. Clearing it
    // 200 ms later ends the carrying.
    crusher.isFalling = true;
    digger.sendCommand(Digger::preCrush, {.objectToFollow = &crusher});
    play.wait(200);
    crusher.isFalling = false;
    play.wait(200);
    // A command that would normally change the state must bounce off: he stays in dying until the
    // restart.
    digger.sendCommand(Digger::falling);
    EXPECT_EQ(digger.currentState, &Digger::dying);
    EXPECT_TRUE(play.restart().scene.digger->isActive);
}

TEST(Motion, theDiggerStaysSunkInSoftEarthUntilHeLeavesIt) {
    Play play("D..\nsds");
    const Digger& digger = *play.scene.digger;
    const double rest = digger.graphic->y;
    play.press(right).wait(1000);
    // Pixels count downwards, so + 6 is deeper. The comparisons are exact, which also shows that
    // sinking and rising leave no remainder.
    EXPECT_EQ(digger.graphic->y, rest + 6);
    play.press(right).wait(1000);
    EXPECT_EQ(digger.graphic->y, rest);
    play.undo().wait(1000);
    EXPECT_EQ(digger.graphic->y, rest + 6);
}

TEST(Motion, whoseFloorGoesOnHisWayFallsDownTheMiddleOfTheShaft) {
    for (const char* drawing : {"..M.D\nsdsss\ns.sss\nsssss", "D.M.s\nsdsss\ns.sss\nsssss", "DO...\nsiiis\ns...s\nsssss"}) {
        SCOPED_TRACE(drawing);
        Play play(drawing);
        const auto& occupants = play.scene.occupants;
        const auto found = std::ranges::find_if(occupants, [](const auto& one) { return one->letter() == 'M' || one->letter() == 'O'; });
        auto& entity = dynamic_cast<Entity&>(**found);
        // A beast sets off by itself, but the boulder needs a push.
        if (entity.letter() == 'O') play.press(right);
        // Tells whether the picture is more than 10 pixels from the middle of the cell that the
        // entity counts as its own. The loop below waits until it has also left its first column,
        // so the floor goes in the midst of a step.
        const auto isAside = [&] { return std::abs(entity.graphic->x - entity.posToPixel(entity.cell()).x) > 10; };
        while (entity.posX == entity.startX || !isAside()) play.wait(1);
        play.scene.grid->getGrid(entity.cell().below()).front()->leaveGrid();
        for (int frame = 0; frame < 300 && entity.currentState != &Entity::falling; ++frame) play.wait(1);
        ASSERT_EQ(entity.currentState->name, "falling");
        // The fall may begin only after the entity has come back to the middle, or it would scrape
        // along the wall of the shaft.
        EXPECT_FALSE(isAside());
    }
}

TEST(Motion, theDeadFallUntilSomethingCarriesThem) {
    const char* const drawing = R"(
        .D.
        sds
        s.s
        s1s
        s.s
        sss)";
    for (const double moment : {150.0, 620.0}) { // in the midst of the dig, and of the fall
        SCOPED_TRACE(moment);
        Play play(drawing);
        play.press(down).wait(moment);
        Digger& digger = *play.scene.digger;
        digger.sendCommand(Digger::dying, {.dCause = DeathCause::bat});
        const double y = digger.graphic->y;
        play.wait(1000).shows("... s.s s.s s1s sDs sss");
        // The body has fallen through the cell of the coin, and the coin is still in the picture:
        // the dead collect nothing.
        EXPECT_EQ(play.scene.gameManager->getScore().coin.collected, 0);
        EXPECT_EQ(digger.pixelToPos(), digger.cell());
        play.scene.rewindManager->openUndo(true);
        play.scene.rewindManager->rewindToKeyframe(-1);
        // The rewind must play the fall backwards and not jump to its end. For that the body has
        // to be seen at least once between 30 and 200 pixels below the place of death.
        bool isSeenFalling = false;
        for (int frame = 0; frame < 30; ++frame) {
            play.wait(1);
            isSeenFalling |= digger.graphic->y > y + 30 && digger.graphic->y < y + 200;
        }
        EXPECT_TRUE(isSeenFalling);
        play.scene.rewindManager->resumeUndo();
        play.shows(".D. sds s.s s1s s.s sss");
        EXPECT_TRUE(digger.isAlive);
    }
}

TEST(Motion, whatLiesOnABoulderSinksWithItIntoABall) {
    Play play(R"(
        ssTs
        ssOs
        .Dds
        ssQs
        ssss)");
    // How many pixels a thing lies below the normal place for its cell.
    const auto depthAt = [&](GridCell cell) {
        const auto& mover = dynamic_cast<const Mover&>(*play.scene.grid->getGrid(cell).front());
        return mover.graphic->y - mover.posToPixel(cell).y;
    };
    play.press(right).settles("ss.s ssTs .DOs ssQs ssss");
    EXPECT_EQ(depthAt({4, 3}), 20);
    EXPECT_EQ(depthAt({4, 2}), 20);
    // The undo rebuilds the pile, and the upper thing must get its extra depth back although
    // nothing pushes it down anew.
    play.press(left).undo().wait(500);
    EXPECT_EQ(depthAt({4, 2}), 20);
}

TEST(Motion, aSlowMachineGivesNobodyMoreTime) {
    const struct {
        const char* drawing;
        double time; ///< ms until the digger falls, or a beast has seen him
    } cases[] = {{".D.\ns.s\nsss", 334}, {"sBs\ns.s\nsDs\nsss", 67}, {"F..D\nssss", 84}};
    for (const auto& [drawing, time] : cases) {
        for (const double frame : {frameTime, 50.0}) {
            Play play(drawing);
            const Digger& digger = *play.scene.digger;
            const auto hasSeen = [](const auto& one) {
                const auto* beast = dynamic_cast<const Beast*>(one.get());
                return beast && (beast->currentState->name == "idleToDive" || beast->currentState->name == "alert");
            };
            double passed = 0;
            // Ends when the digger falls or a beast has noticed him. The limit of 2000 ms turns a
            // missing reaction into a failed comparison instead of an endless loop.
            while (digger.isReady() && std::ranges::none_of(play.scene.occupants, hasSeen) && passed < 2000) {
                play.game.step(frame);
                passed += frame;
            }
            // The event can only be seen at the end of a frame, hence the tolerance of one frame.
            // With frames of 50 ms, an event due at 334 ms shows at 350 ms.
            EXPECT_NEAR(passed, time, frame) << drawing;
        }
    }
}
