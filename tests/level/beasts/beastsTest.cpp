// What bat, mole and frog do by themselves, to each other, to things and to the digger.
#include "beasts/frog.h"
#include "items/item.h"
#include "log.h"
#include "play.h"
#include "scene/gameManager.h"
#include "scene/worldManager.h"
#include "sprites/beastSheets.h"
#include "sprites/spriteLoader.h"

#include <set>

namespace {

// The letter must stand in the drawing, because the result of the search is dereferenced as it is.
// If several match, the first in the scene's list is taken, and a wrong Kind makes the cast throw
// std::bad_cast.
template <class Kind = Beast> Kind& first(Play& play, char letter) {
    const auto found = std::ranges::find_if(play.scene.occupants, [=](const auto& one) { return one->letter() == letter; });
    return dynamic_cast<Kind&>(**found);
}

/// Fails if the state doesn't come within ten seconds.
void await(Play& play, const Entity& entity, std::string_view state) {
    for (int frame = 0; frame < 600 && entity.currentState->name != state; ++frame) play.wait(1);
    // A failed ASSERT leaves only this helper. The calling test goes on, so its later checks may
    // fail as well.
    ASSERT_EQ(entity.currentState->name, state);
}

// Opens the cell under an occupant without the digger, so he neither has to stand near it nor
// spends a move.
void openFloorOf(const Occupant& occupant) { occupant.scene.worldManager->dig(occupant.cell().below(), 1); }

int statOf(Play& play, const char* name) { return play.game.boxes.box("stats").get<int>(name); }

/// A moment to come back to.
void mark(Play& play) { play.game.bus.send(CreateNewKeyframe{}); }

/// Beasts don't wait for the player, so a case tells when to look.
struct Timed {
    const char* rule;
    const char* before;
    // The presses as letters, R for right and D for down, so "RR" is two presses to the right.
    const char* way;
    double wait; ///< ms
    // Rows are parted by spaces here, while the drawing before has line breaks.
    const char* after;
    // Left empty, it demands that he is still alive at the end.
    std::optional<DeathCause> death{};
    // As a default member initializer this is evaluated where the case is written, so a failure
    // points to the case and not to the helper.
    std::source_location line = std::source_location::current();
};

// The wait starts when the presses have been played, and the picture is taken at that moment
// whether or not things still move. A changed duration in a beast's behaviour can therefore break
// a case whose outcome is still right.
void checkAfter(std::initializer_list<Timed> cases) {
    for (const auto& [rule, before, way, wait, after, death, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), rule);
        Play play(before);
        play.play(way);
        play.wait(wait).shows(after, line);
        EXPECT_EQ(play.isAlive(), !death);
        if (death) {
            // Comparing names instead of enum values lets a failure print causes that can be read.
            EXPECT_EQ(nameOf(play.scene.digger->params.dCause), nameOf(*death));
        }
    }
}

} // namespace

// One falls or dives down a shaft onto the other. What is left is told in letters, with + for a dead digger.
TEST(Beasts, meetEverything) {
    // The order of these letters is the order of the columns below: left[i] belongs to lying[i].
    static constexpr std::string_view lying = "BMFQOCKTD1";
    const struct {
        char comer;
        std::array<const char*, lying.size()> left;
    } cases[] = {
        //     B     M    F     Q     O     C     K    T     D     1
        {'B', {"BB", "B", "Q",  "BQ", "BO", "BC", "B", "BT", "+B", "B"}},
        {'M', {"M",  "M", "Q",  "MQ", "MO", "M",  "M", "",   "+M", "M"}},
        {'F', {"F",  "F", "F",  "FQ", "FO", "F",  "F", "",   "+F", "F"}},
        {'Q', {"Q",  "Q", "Q",  "QQ", "OQ", "Q",  "Q", "Q",  "+Q", "Q"}},
        {'O', {"O",  "O", "O",  "OQ"}},
        {'C', {"C",  "C", "Q",  "CQ"}},
        {'K', {"K",  "K", "Q",  "KQ"}},
        {'T', {"T",  "T", "T",  "QT"}},
        {'D', {"D",  "D", "+Q", "DQ"}},
    };
    for (const auto& [comer, left] : cases) {
        // Rows with fewer entries are filled up with null pointers, and the first null ends the
        // row. For O, C, K, T and D only the first four columns are played.
        for (std::size_t i = 0; i < lying.size() && left[i]; ++i) {
            // The comer takes the place of the exclamation mark and the lying one that of the
            // question mark, with an empty cell between them. A trap starts with a floor under it,
            // which is opened once the play has begun.
            std::string drawing = comer == 'T' ? ".s\n!s\nxs\n?s\nss\n" : ".s\n!s\n.s\n?s\nss\n";
            std::ranges::replace(drawing, '!', comer);
            std::ranges::replace(drawing, '?', lying[i]);
            // A drawing without the digger among the two gets him in a closed cell underneath,
            // where he can't take part. He is then left out of the letters too.
            const bool isBystander = comer != 'D' && lying[i] != 'D';
            if (isBystander) drawing += "sD\nss\n";
            SCOPED_TRACE(drawing);

            Play play(drawing);
            if (comer == 'T') openFloorOf(first<Item>(play, 'T'));
            play.wait(6000);
            std::string found = isBystander ? "" : play.isAlive() ? "D" : "+";
            for (const auto& one : play.scene.occupants) {
                const auto* entity = dynamic_cast<const Entity*>(one.get());
                if (!entity) continue;
                if (one->inGrid) found += one->letter();
                // Holds for each entity, also for those that have gone: whatever has left the grid
                // must not stay on the screen, and whatever is in it must be seen.
                EXPECT_EQ(one->graphic->isVisible, one->inGrid);
            }
            // Sorting makes the result independent of the order in the scene's list. The plus
            // comes before the letters in ASCII, so a dead digger beside a bat reads "+B".
            std::ranges::sort(found);
            EXPECT_EQ(found, left[i]);
        }
    }
}

// The lines under a drawing name a column and a row, both counted from 1, then a property and its
// value. "3 1 enemy bat" thus speaks of the o at the end of "Dso", which is drawn as c once it has
// closed.
TEST(Beasts, bats) {
    checkAfter({
        {"it sleeps while he is beside its column", "sB\ns.\nD.\nss", "", 5000, "sB s. D. ss"},
        {"a closed cell hides him", "B\np\nD\ns", "", 3000, "B p D s"},
        {"it gives him 600 ms", "sB\ns.\nD.\nss", "R", 650, "sB s. .D ss"},
        {"and then dives on him", "sB\ns.\nD.\nss", "R", 1500, "s. s. .D ss", DeathCause::bat},
        {"it dives to the floor even if he has gone on", "sBs\ns.s\nD..\nsss", "RR", 1500, "s.s s.s .BD sss"},
        {"then it flies back to its ceiling", "sBs\ns.s\nD..\nsss", "RR", 5000, "sBs s.s ..D sss"},
        {"it wakes when its ceiling goes", "Dd\nsB\ns.\nss", "R", 1200, "D. s. sB ss"},
        {"its floor is nothing to it", "sB\nDd\nss", "R", 3000, "sB D. ss"},
        {"without a ceiling it looks round and flies up", "s.\ns.\nsB\nDs", "", 4000, "sB s. s. Ds"},
        {"he must not walk into it", "DB\nss", "R", 500, ".D ss", DeathCause::bat},
        {"a rolling boulder crushes it", "DOB\nsss", "R", 1500, "D.O sss"},
        {"a gear closes on it", "Dso\nsss\n3 1 enemy bat", "", 4000, "Dsc sss"},
    });
}

// The times follow from the step of 1,590 ms. After 3,300 ms two steps are done, which took 3,180,
// so the mole from column 6 stands in column 4. It starts to the left unless spawnFacing 1 turns
// it. Turning, bumping and falling take time of their own, which is why the wall case still shows
// it in place after 3,600 ms and one cell on after 4,500.
TEST(Beasts, moles) {
    checkAfter({
        {"a step takes 1,590 ms", "Ds...M\nssssss", "", 3300, "Ds.M.. ssssss"},
        {"it can start to the right", "DsM..\nsssss\n3 1 spawnFacing 1", "", 1700, "Ds.M. sssss"},
        {"it bumps into a wall, and turns", "DsM.\nssss", "", 3600, "DsM. ssss"},
        {"and walks back", "DsM.\nssss", "", 4500, "Ds.M ssss"},
        {"it turns at a ledge without a bump", "Ds.M.\nss.ss", "", 3200, "Ds..M ss.ss"},
        {"and at lava", "Ds.M.\nsslss", "", 3200, "Ds..M sslss"},
        {"and at a chest", "DsCM.\nsssss", "", 3200, "DsC.M sssss"},
        {"and at a key", "DsKM.\nsssss", "", 3200, "DsK.M sssss"},
        {"and at a coin", "Ds1M.\nsssss", "", 3200, "Ds1.M sssss"},
        {"and at a bat", "DsBM.\nsssss", "", 3200, "DsB.M sssss"},
        {"and at the dog, who looks at three cells", "DsY..M.\nsssssss\n3 1 direction right", "", 3200, "Ds....M sssssss"},
        {"a boulder is a wall", "DsOM.\nsssss", "", 3200, "DsOM. sssss"},
        {"of two that meet, the one who goes left gives way", "DsM.M\nsssss\n3 1 spawnFacing 1", "", 1700, "Ds.MM sssss"},
        {"it walks into a trap", "DsTM\nssss", "", 2500, "Ds.. ssss"},
        {"and into the digger", "DM\nss", "", 1500, "D. ss", DeathCause::moleFight},
        {"he must not walk into it", "DM\nss", "R", 300, ".D ss", DeathCause::moleCrush},
        {"a rolling boulder crushes it", "DOM\nsss", "R", 1500, "D.O sss"},
        {"a gear closes on it", "Dsos\nssss\n3 1 enemy mole", "", 4000, "Dscs ssss"},

        {"it falls when its floor is dug away", "sMs\nDds\nsss", "R", 1500, "s.s DMs sss"},
        {"the row below the level is a floor", "Ds.M", "", 1700, "DsM."},
        {"it leaves a plank that it started on", "Ds.M\nsssp", "", 2600, "DsM. sssp"},
        {"but breaks one that it steps on", "Ds.M\nssps\nss.s", "", 3500, "Ds.. ss.s ssMs"},
        {"it walks over dynamite", "Ds.M\nssxs", "", 2600, "DsM. ssxs"},
        {"but lights what it falls on", "DsM\nss.\nssx", "", 3500, "Ds. ss. ssM"},
        {"it burns where it falls on lava", "DsM\nss.\nssl", "", 2000, "Ds. ss. ssl"},
        {"it slides over ice", "Ds....M\nsssiiis", "", 2600, "DsM.... sssiiis"},
        {"onto lava", "Ds....M\nssliiis", "", 3500, "Ds..... ssliiis"},
        {"and into a trap", "Ds.T..M\nsssiiis", "", 3500, "Ds..... sssiiis"},
        {"a mushroom throws it", "Ds.M..s\nssmssss", "", 2800, "Ds...Ms ss.ssss"},
        {"a bat that it is thrown at crushes it", "DsMss\nss..B\nssmss", "", 3500, "Ds.ss ss..B ss.ss"},
    });
}

// A frog that has eaten is a ball and changes its letter from F to Q, so the pictures tell a meal
// from a miss. It looks to the right unless a line under the drawing says left. Winding up and
// aiming take 800 + 200 = 1,000 ms, so at that time the digger is still in his place.
TEST(Beasts, frogs) {
    checkAfter({
        {"it takes 800 ms to wind up, and 200 to aim", "F..D\nssss", "", 1000, "F..D ssss"},
        {"then it eats him", "F.....D\nsssssss", "", 3000, "Q...... sssssss", DeathCause::frogEat},
        {"to the left too", "DF\nss\n2 1 direction left", "", 3000, ".Q ss", DeathCause::frogEat},
        {"it doesn't look behind it", "DF.\nsss", "", 3000, "DF. sss"},
        {"who leaves its row in time is safe", "F.D\nssd\nsss", "D", 3000, "F.. ssD sss"},
        {"earth hides him", "F.dD\nssss", "", 3000, "F.dD ssss"},
        {"so does a boulder", "F.OD\nssss", "", 3000, "F.OD ssss"},
        {"and a ball", "F.QD\nssss", "", 3000, "F.QD ssss"},
        {"and another frog", "F.FD\nssss\n3 1 direction left", "", 3000, "F.FD ssss"},
        {"a trap doesn't", "F.TD\nssss", "", 3000, "Q.T. ssss", DeathCause::frogEat},
        {"nor a coin", "F.1D\nssss", "", 3000, "Q.1. ssss", DeathCause::frogEat},
        {"it takes the first: a chest", "F.CD\nssss", "", 4000, "Q..D ssss"},
        {"a key", "F.KD\nssss", "", 4000, "Q..D ssss"},
        {"a bat", "F.BD\nssss", "", 4000, "Q..D ssss"},
        {"a mole", "F..MsD\nssssss", "", 4000, "Q...sD ssssss"},
        {"a boulder rolled against it comes back", "DOF\nsss", "R", 2000, "DOF sss"},
        {"one that slides crushes it", "DO.F\niiii", "R", 2000, "D..O iiii"},
        {"a gear closes on it", "Dsos\nssss\n3 1 enemy frog", "", 4000, "Dscs ssss"},

        {"it falls when its floor is dug away", "sFs\nDds\nsss", "R", 3000, "s.s DFs sss"},
        {"a plank breaks under it by itself", "DsF\nssp\nss.", "", 5000, "Ds. ss. ssF"},
        {"it burns on lava", "DsF\nssl", "", 3000, "Ds. ssl"},
        {"but first it attacks what it has seen", "F.CsD\nlssss", "", 4000, "Q..sD lssss"},
        {"it lights dynamite that it falls on", "DsF\nss.\nssx", "", 6000, "Ds. ss. ssF"},
        {"a mushroom throws it", "DsF..\nssmss", "", 4000, "Ds..F ss.ss"},

        {"a ball rolls one cell", "DQ..\nssss", "R", 2000, "D.Q. ssss"},
        {"and slides over ice", "DQ...\nsiiss", "R", 2000, "D..Q. siiss"},
        {"over a mole", "DQM...\nsiiiis", "R", 3000, "D....Q siiiis"},
        {"it bears the digger", "D..\nsQs\nsss", "RR", 500, "..D sQs sss"},
        {"it stands on lava", "DQ.\nssl", "R", 2000, "D.Q ssl"},
        {"it smashes a trap", "DQT\nsss", "R", 2000, "D.Q sss"},
        {"it crushes a mole", "DQM\nsss", "R", 2000, "D.Q sss"},
        {"it breaks the plank that it rolls onto", "DQ.\nssp\nss.", "R", 4000, "D.. ss. ssQ"},
        {"but not one that it was laid on", "DsQ\nssp", "", 4000, "DsQ ssp"},
        {"a mushroom throws it", "DQ...\nssmss", "R", 3000, "D...Q ss.ss"},
    });
}

// The value 4 is no direction. It must leave one line in the log, and the mole falls back to -1,
// which is left.
TEST(Beasts, aFacingThatIsNoneIsReported) {
    Play play("DsM\nsss\n3 1 spawnFacing 4");
    EXPECT_EQ(takeLogLines("spawnFacing"), 1);
    EXPECT_EQ(first(play, 'M').facing, -1);
}

TEST(Beasts, theirSheetIsHeldOnlyWhereOneLives) {
    const auto holdsSheet = [](const char* drawing) {
        Play play(drawing);
        // A weak pointer keeps nothing alive. While the play still runs, it has expired unless
        // something in the level holds the sheet.
        const std::weak_ptr<const Sheet> sheet = play.game.spriteLoader->get(sprites::moleBatFrog).sheet;
        return !sheet.expired();
    };
    // A boulder and a chest are there, so it is the lack of a beast that leaves the sheet unheld.
    EXPECT_FALSE(holdsSheet("D.sOC\nsssss"));
    EXPECT_TRUE(holdsSheet("D.s.M\nsssss"));
}

TEST(Beasts, theDeadHarmNobodyAndAlwaysVanish) {
    Play bats("sB\ns.\nD.\nss");
    // The bat is dead before he steps under its column. A living one would have dived on him
    // within 1,500 ms, as the cases for bats show.
    first<Occupant>(bats, 'B').collapseEnter(*bats.scene.digger);
    bats.press(right).wait(3000).shows("s. s. .D ss");
    EXPECT_TRUE(bats.isAlive());

    // The floor goes at every moment of a crush.
    for (int frames = 0; frames < 30; frames += 2) {
        // The mole stands between a boulder and a floor of earth with a shaft below, so opening
        // that floor takes away its ground while the boulder is crushing it.
        Play play("OsD\nMss\ndss\n.ss\n.ss\n.ss");
        Beast& mole = first(play, 'M');
        await(play, mole, "preCrush");
        // From 0 to 28 frames after the crush begins, every second frame gets a play of its own.
        play.wait(frames * frameTime);
        // This cell is given in columns of the level, not of the drawing, and a narrow drawing
        // doesn't begin at column 1. Hence the mole's own start column is used, with the earth in
        // row 3.
        play.scene.worldManager->dig({mole.startX, 3}, 1);
        play.wait(3000).shows(".sD .ss .ss .ss .ss Oss");
        EXPECT_FALSE(mole.inGrid || mole.graphic->isVisible) << frames;
    }
}

// An opened floor doesn't drop the frog at once, and the boulder two rows above comes down
// meanwhile.
TEST(Beasts, aBoulderCrushesAFrogThatShakes) {
    Play play("OsD\n.ss\nFss\ndss\n.ss");
    openFloorOf(first(play, 'F'));
    play.wait(4000).shows(".sD .ss .ss .ss Oss");
    // The picture would look the same after another death of the frog, so the counter proves the
    // crush.
    EXPECT_EQ(statOf(play, "frogCrushed_total"), 1);
}

TEST(Beasts, undoTakesBackADeathWhichCountsOnce) {
    Play play("DOM\nsss");
    Beast& mole = first(play, 'M');
    await(play.press(right), mole, "preCrush");
    mark(play);
    // At the mark the boulder has left its old cell and the mole still shows in its own. Undo
    // leads back into the middle of the dying, which must run to its end once more.
    play.wait(2000).undo().shows("D.M sss").wait(2000).shows("D.O sss"); // a dying beast finishes
    // The crush has now been finished twice, before and after the undo, yet it may be counted only
    // once.
    EXPECT_EQ(statOf(play, "moleCrushed_total"), 1);
    play.undo(2).shows("DOM sss");
    // Two steps further back lies the time before the push, where body and shadow must both be
    // seen again.
    EXPECT_TRUE(mole.isAlive && mole.graphic->isVisible && mole.shadow->isVisible);
}

TEST(Beasts, undoBeginsAStateAnewButEndsWhatHasArrived) {
    Play bats("sB\ns.\nD.\nss");
    mark(bats.press(right).wait(650));
    // The warning of 600 ms starts afresh after the undo, so 550 ms later the bat still hangs
    // there.
    bats.wait(2000).undo().wait(550).shows("sB s. .D ss");

    Play moles("Ds....M\nsssiiis");
    mark(moles.wait(1450).shows("Ds...M. sssiiis"));
    // At the mark the mole already counts as being in column 6, on the ice. Its step is ended and
    // the slide follows, which brings it to column 3 within 1,000 ms. A step begun anew would
    // alone take 1,590.
    moles.wait(2000).undo().wait(1000).shows("DsM.... sssiiis");

    Play plank("D.s.M\nssssp");
    // After the undo the plank must still count as the one that the mole started on. Otherwise it
    // would break instead of letting the mole walk off to column 4.
    plank.press(right).wait(3000).undo().wait(2600).shows("D.sM. ssssp");

    Play ball("DQ..\nssss");
    // Only the second press is taken back. The ball had reached its new cell before that, so it
    // stays there while he returns to column 1.
    ball.press(right).ready().wait(300).press(right).wait(1000).undo().wait(2000).shows("D.Q. ssss");
}

TEST(Beasts, restIsNoMotionToBeShownAgain) {
    Play play("D.sBsFs\nsssssss\nsssQsss");
    play.press(right).wait(30'000);
    play.scene.rewindManager->openUndo();
    const double rest = play.scene.digger->graphic->x;
    // Going back one keyframe returns at once with the length of the way back, and the waits that
    // follow play it.
    const double duration = play.scene.rewindManager->rewindToKeyframe(-1).duration;
    play.wait(0.9 * duration); // The half minute of rest would take nearly all of the step.
    // He had walked to the right, so a smaller x means that he is already on his way back.
    EXPECT_LT(play.scene.digger->graphic->x, rest - 10);
}

TEST(Beasts, aStepBackShowsTheWayBackwards) {
    Play play("D.s...M\nsssssss");
    const Beast& mole = first(play, 'M');
    // Three steps of 1,590 ms make 4,770, so after 4,900 ms the mole has come from column 7 to
    // column 4.
    play.press(right).wait(4900).scene.rewindManager->openUndo();
    play.scene.rewindManager->rewindToKeyframe(-1);
    std::set<int> columns;
    // The comma runs a frame first and then reads the column. All four columns must turn up within
    // the 30 frames, so a mole that jumped straight back to 7 would fail.
    for (int frame = 0; frame < 30; ++frame) columns.insert((play.wait(1), mole.pixelToPos().x));
    EXPECT_EQ(columns, (std::set{4, 5, 6, 7}));
}

TEST(Beasts, aSlidingMoleIsCaughtAtOnce) {
    // The digger stands in a row of his own, so the mole is the only prey in front of the frog.
    Play play("Dssssss\nsssssss\nF.....M\nsiiiiis");
    const Beast& mole = first(play, 'M');
    play.wait(750);
    first<Frog>(play, 'F').enter(Frog::alert); // so that the tongue comes during the slide
    await(play, mole, "slide");
    await(play, mole, "frogEat");
    // The mole must be taken in the midst of the ice. The frog stays in column 1 and becomes a
    // ball.
    play.wait(3000).shows("Dssssss sssssss Q...... siiiiis");
    EXPECT_FALSE(mole.graphic->isVisible);
}

TEST(Beasts, aMissAgainstAClosedCellKeepsTheTongueAtTheMouth) {
    Play play("sOs\nF.D\nsss");
    first<Item>(play, 'O').changeState(Entity::preFall); // it lands while the frog winds up
    const Frog& frog = first<Frog>(play, 'F');
    await(play, frog, "tongueStretched");
    // The boulder fills the cell next to the frog, so the tongue has no way to go and its tip must
    // not leave the mouth.
    EXPECT_EQ(frog.tongue.tipX(), frog.mouth().x);
}

// In every frame of an attack on every victim, the attack is cut short, or taken back to there.
TEST(Beasts, aVictimEndsFreeOrSwallowed) {
    enum class Mishap { wall, floor, undo };
    for (const char letter : std::string_view("DBMCK")) {
        for (const Mishap mishap : {Mishap::wall, Mishap::floor, Mishap::undo}) {
            // Starts at 1,000 ms, when winding up and aiming are over. Until 1,200 and again after
            // 1,950 the moments lie one frame apart, and between them 150 ms, which keeps the
            // number of plays down.
            for (double time = 1000; time < 2600; time += time < 1200 || time > 1950 ? frameTime : 150) {
                SCOPED_TRACE(testing::Message() << letter << " mishap " << int(mishap) << " at " << time);
                // The victim stands in column 5 before a wall, and the frog on earth, so that its
                // floor can be opened. If the victim is not the digger, he waits in a closed cell
                // in row 2. The last line turns a mole towards the wall.
                Play play(std::string("F...") + letter + "s\ndssss" + (letter == 'D' ? 's' : 'D') + "\nssssss\n5 1 spawnFacing 1");
                Frog& frog = first<Frog>(play, 'F');
                // The digger is reached through the scene, the others through their letter.
                Mover& victim = letter == 'D' ? *play.scene.digger : first<Mover>(play, letter);
                int meals = 0;
                Listeners listeners(play.game.bus);
                listeners.listen<FrogFeed>([&](const FrogFeed&) { ++meals; });
                play.wait(time);
                if (mishap == Mishap::wall) frog.destroy();
                if (mishap == Mishap::floor) openFloorOf(frog);
                if (mishap == Mishap::undo) {
                    // The counter belongs to the test and undo doesn't touch it, so meals from the
                    // time that is taken back are struck off by hand below.
                    const int mealsBefore = meals;
                    const bool isTongueOut = frog.reachX.has_value();
                    mark(play);
                    RewindManager& history = *play.scene.rewindManager;
                    const int keyframes = history.count();
                    play.wait(3000);
                    history.openUndo();
                    // Keyframes may have been added since the mark, so the way back is a
                    // difference: with 3 at the mark and 5 now it is 3 - 5 = -2.
                    history.rewindToKeyframe(keyframes - history.count());
                    EXPECT_EQ(frog.reachX.has_value(), isTongueOut);
                    history.resumeUndo();
                    meals = mealsBefore;
                    if (frog.victim) {
                        EXPECT_TRUE(victim.graphic->isVisible);
                        // A victim that is held must hang at the tip of the tongue again, not
                        // where it stood before.
                        EXPECT_EQ(frog.tongue.tipX(), victim.graphic->x);
                    }
                }
                play.wait(3000);
                ASSERT_EQ(victim.inGrid, victim.graphic->isVisible);
                // The comparison turns the bool into 0 or 1, so a swallowed victim must have been
                // reported once and not twice, and a free one not at all.
                ASSERT_EQ(meals, !victim.inGrid);
                ASSERT_EQ(frog.isBall, !victim.inGrid);
                // One that got away may have been turned on the tongue and must stand upright
                // again.
                ASSERT_TRUE(!victim.inGrid || victim.graphic->rotation == 0);
                ASSERT_FALSE(frog.reachX);
            }
        }
    }
}

TEST(Beasts, undoBringsBackHowTheyStood) {
    for (const char letter : std::string_view("BMF")) {
        Play play(std::string("D.s") + letter + "s\nsssss");
        auto& beast = first<Beast>(play, letter);
        // The tuple holds copies, so what is kept before the change doesn't follow the beast.
        const auto look = [&] { return std::tuple(beast.facing, beast.isAlive, beast.isVanished, beast.sequence); };
        mark(play);
        const auto before = look();
        RewindManager& history = *play.scene.rewindManager;
        const int keyframes = history.count();
        // Turned round and destroyed by hand, so that undo has each of these values to bring back,
        // whatever the beast would have done by itself.
        beast.facing *= -1;
        beast.destroy();
        play.wait(2000);
        history.openUndo();
        history.rewindToKeyframe(keyframes - history.count());
        EXPECT_EQ(look(), before) << letter;
    }
}

TEST(Beasts, undoIntoTheMomentOfAFrogsBiteLetsItBite) {
    // The frog looks away from the digger, three columns off, so its tongue can't be what kills
    // him. The death comes from the call below.
    Play play("D..F\nssss\n\n4 1 direction right");
    const Digger& digger = *play.scene.digger;
    first<Occupant>(play, 'F').playerEnter(*play.scene.digger);
    mark(play);
    RewindManager& history = *play.scene.rewindManager;
    const int keyframes = history.count();
    play.wait(1000);
    EXPECT_EQ(digger.currentState, &Digger::dying);
    history.openUndo();
    history.rewindToKeyframe(keyframes - history.count());
    history.resumeUndo();
    // He must be alive right after the undo and die again within the next second, so the bite that
    // was under way has to be restored together with him.
    EXPECT_NE(digger.currentState, &Digger::dying);
    play.wait(1000);
    EXPECT_EQ(digger.currentState, &Digger::dying);
}

TEST(Beasts, aBallTakesAPushOnlyAtRestAndGivesUnderWhoStandsOnIt) {
    Play meal("DF.C\nssss");
    Frog& frog = first<Frog>(meal, 'F');
    while (!frog.isBall) meal.wait(1);
    // Straight after the meal the ball can't be pushed yet, though it lies next to him. 400 ms
    // later the same press works.
    EXPECT_FALSE(meal.scene.digger->actionOf(right));
    meal.wait(400).press(right).wait(1500).shows("D.Q. ssss");

    Play play("D..\nsQs\nsss");
    const DisplayObject& digger = *play.scene.digger->graphic;
    const double usual = digger.y;
    play.press(right).wait(1000);
    // A larger y is further down: the ball sinks by 20 under his weight and takes him along. Once
    // he steps off, he is back at the usual height.
    EXPECT_EQ(digger.y, usual + 20);
    play.press(right).wait(1000);
    EXPECT_EQ(digger.y, usual);
    play.undo().wait(500);
    EXPECT_EQ(digger.y, usual + 20);

    Play load("DO...\nssQss\nsssss");
    // The boulder is drawn in column 2 but stands in column 3 of the level, because a drawing five
    // cells wide is set one column in.
    const DisplayObject& boulder = *load.scene.grid->getGrid({3, 1}).front()->graphic;
    const double high = boulder.y;
    load.press(right).wait(1500);
    EXPECT_EQ(boulder.y, high + 20);
    load.press(right).press(right).wait(1500);
    EXPECT_EQ(boulder.y, high);
    load.undo().wait(1500);
    // Undo has to bring back the sinking as well, not just the cell, for the boulder as for the
    // digger above.
    EXPECT_EQ(boulder.y, high + 20);
}
