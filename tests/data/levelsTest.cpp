// The levels that ship, played by their recorded ways, and the tools that make them.
#include "checker/checker.h"
#include "core/loaderService.h"
#include "kinds/alphabet.h"
#include "kinds/drawnLevel.h"
#include "kinds/mapWriter.h"
#include "render/pixels.h"
#include "scene/gameManager.h"
#include "script/playthrough.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {

const Files resources(RESOURCES);

// A drawing that can't be read makes value() throw, which fails the test that asked for it; the
// text in fault is dropped.
DrawnLevel drawn(const std::string& drawing) {
    std::string fault;
    return readDrawnLevel(drawing, fault).value();
}

// Walks all folders below world1 and skips files whose stem is no level name. The path is given
// relative to the resources, such as data/levels/world1/area1/1.json, so it can be loaded and
// compared by its end. An ASSERT inside examine leaves just that call, and the walk goes on with
// the next level.
void forEachShippedMap(const std::function<void(const std::string& file, const Value& map, const DrawnLevel& level)>& examine) {
    int levels = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(RESOURCES "/data/levels/world1")) {
        if (!entry.is_regular_file() || !isLevelName(entry.path().stem().string())) continue;
        const std::string file = entry.path().lexically_relative(RESOURCES);
        SCOPED_TRACE(file);
        const Value map = loadJson(resources, file);
        examine(file, map, readMap(map, file).value());
        ++levels;
    }
    // Without this count, a moved folder or a changed naming rule would let the tests pass on too
    // few levels. Adding or removing a level means changing the number.
    EXPECT_EQ(levels, 88);
}

void forEachShippedLevel(const std::function<void(const DrawnLevel&)>& examine) {
    forEachShippedMap([&](const std::string&, const Value&, const DrawnLevel& level) { examine(level); });
}

constexpr Seconds endless{600}; ///< so that a slow build gives the same answers

} // namespace

TEST(ShippedLevels, areWonByTheirWays) {
    forEachShippedLevel([](const DrawnLevel& level) {
        // Each way gets a playthrough of its own, since the second must start from an untouched
        // level. The shorter demand is a win, the other one a perfect result.
        Playthrough quick(resources, level.level), thorough(resources, level.level);
        EXPECT_TRUE(quick.play(level.win));
        // The result of this last press isn't checked; what counts is the state of the scene after
        // it.
        quick.play("_");
        EXPECT_TRUE(quick.scene.hasWon);
        EXPECT_TRUE(thorough.play(level.all));
        thorough.play("_");
        EXPECT_TRUE(thorough.isPerfect());
        // The first star of a dig level stands for digs that are left.
        const bool isDig = level.level.properties.mode == Mode::dig;
        EXPECT_TRUE(!isDig || thorough.scene.gameManager->getScore().dig.collected > 0);
    });
}

TEST(ShippedLevels, areWonByAPersonsTaps) {
    forEachShippedMap([](const std::string& file, const Value&, const DrawnLevel& level) {
        // The gears rule out both ways in area4/11 and area4/18, but in area4/8 just the one that
        // takes everything.
        for (const std::string& way : {level.win, level.all}) {
            // A person's leaps take longer, and there they come when the gears have turned.
            const bool meetsGears = file.ends_with("area4/11.json") || file.ends_with("area4/18.json") || (file.ends_with("area4/8.json") && way == level.all);
            if (meetsGears) continue;
            Playthrough run(resources, level.level);
            run.tap(way);
            run.play("_");
            // The ways are told apart by their text. Where a level's two ways are the same string,
            // both rounds must be perfect.
            EXPECT_TRUE(way == level.all ? run.isPerfect() : run.scene.hasWon) << way;
        }
    });
}

TEST(ShippedLevels, leaveTimeToReact) {
    constexpr int reaction = 300; // ms
    forEachShippedLevel([](const DrawnLevel& level) {
        EXPECT_TRUE(endsAlikeWhenLate(resources, level.level, level.win, reaction));
        EXPECT_TRUE(endsAlikeWhenLate(resources, level.level, level.all, reaction));
    });
}

// The search leaves out presses that it thinks useless, and gives up where it thinks that treasure is lost.
TEST(ShippedLevels, haveWaysThatTheSearchWouldFollow) {
    forEachShippedLevel([](const DrawnLevel& level) {
        Replayer replayer(resources, level.level, Aim::everything, Pace::hurried);
        Outcome place = replayer.begin();
        // The added '_' gives the level a last chance to end. A '_' that the search doesn't offer
        // at this place is passed over, and so is whatever follows the end. Any other press must
        // be among those offered, or follow() would have nothing to give.
        for (const char press : level.all + '_') {
            if (place.end || (press == '_' && !isAmong(press, place.presses))) continue;
            ASSERT_TRUE(isAmong(press, place.presses)) << place.way << ' ' << press;
            place = replayer.follow(place, press).value();
        }
        EXPECT_EQ(place.end, won) << place.way;
    });
}

TEST(ShippedLevels, holdWhatTheirModePaysFor) {
    forEachShippedLevel([](const DrawnLevel& level) {
        const Mode mode = level.level.properties.mode;
        // The score is read before the first press, so the totals are what the level holds and not
        // what was collected.
        const Score score = Playthrough(resources, level.level).scene.gameManager->getScore();
        EXPECT_EQ(score.key.total, mode == Mode::artifact ? 4 : 0);
        // The list has one entry of 3 for each group: four entries in a dig level, two in a coin
        // level, and none in the other modes.
        EXPECT_EQ(score.diamond.list, std::vector(mode == Mode::dig ? 4 : mode == Mode::coin ? 2 : 0, 3));
        // Leaves this level alone, not the walk; artifact and coin levels aren't asked for three
        // chests.
        if (mode == Mode::artifact || mode == Mode::coin) return;
        EXPECT_EQ(score.chest.total, 3);
    });
}

TEST(MapFiles, showEveryLetterInTheEditorAsItIs) {
    const Pixels palette = readPng(resources.read(std::string(TilePicture::path)).value()).value();
    const Value shipped = loadJson(resources, "data/levels/world1/area1/1.json")["tilesets"][1]["tileproperties"];
    // Any readable drawing would do here, because just the tile properties of its first tileset
    // are compared.
    const Value written = decode(writeMap(drawn("D.....E"))).value()["tilesets"][1]["tileproperties"];
    // Goes by the numbers in the shipped map, so a letter may be added under a new number, but one
    // in use must keep its properties.
    for (const auto& [number, tile] : shipped.record()) EXPECT_EQ(written[number], tile) << "number " << number << " has changed its meaning";

    constexpr int size = TilePicture::tile, columns = TilePicture::columns;
    for (const Letter& row : alphabet()) {
        // The palette is a grid filled row by row from number 0: the number equal to columns
        // starts the second row, at left 0 and top size.
        const int left = row.number % columns * size, top = row.number / columns * size;
        // A picture counts as drawn if some pixel differs from its top left corner, and the loop
        // stops at the first that does. The '.' is let off, as its picture may be blank.
        bool hasInk = row.letter == '.';
        for (int i = 0; i < size * size && !hasInk; ++i) {
            hasInk = palette.at(left + i % size, top + i / size) != palette.at(left, top);
        }
        EXPECT_TRUE(hasInk) << row.letter << " is missing from the editor's palette: run tools/levels palette";
    }
}

TEST(MapFiles, offerTheWholePaletteInEveryLevel) {
    forEachShippedMap([](const std::string&, const Value& map, const DrawnLevel& level) {
        // Writes the level anew and compares its tilesets with those in the file, so a change of
        // the alphabet or the writer shows up until the maps are written again.
        EXPECT_EQ(map["tilesets"], decode(writeMap(level)).value()["tilesets"]) << "run tools/levels palette";
    });
}

TEST(MapFiles, keepAllThatADrawingTells) {
    // Each drawing goes to a map file's text and back and must return letter for letter. A drawing
    // added here must therefore be spelled and ordered just as writeDrawnLevel would put it.
    for (const std::string drawing : {
             "An idea.\n\nD.2J..O\nomn.ddd\nsssEsss\n\nmode dig\ndigs 1 12\ndigs 2 5\n4 1 ammount 3\n1 2 index 2\nwin RD\nall r_D\ntimed 400\n",
             "D.....E\n\nmode scroll\n", "D.....E\n\nmode collapse\n",
             "A long idea is kept whole, even if it is longer than the line on which the map file would like to have it.\n\nD.....E\n"}) {
        const auto map = readMap(decode(writeMap(drawn(drawing))).value(), "map");
        EXPECT_EQ(writeDrawnLevel(map.value()), drawing);
        EXPECT_EQ(map->level.properties.collapse, map->level.properties.mode == Mode::collapse);
        if (map->level.properties.mode == Mode::scroll) {
            // Columns and rows count from 1, so (7, 1) is the E of D.....E: in scroll mode that
            // tile holds the scroll.
            EXPECT_EQ(map->level.at(7, 1).item, "scroll");
        }
    }
}

TEST(MapFiles, aDrawingGrantsNoMoreDigsThanTheVictoryCanCount) {
    // The number of digs is kept in the type of the first camera entry. A demand for 50000000 is
    // cut to maxDigs.
    EXPECT_EQ(drawn("D.....E\n\nmode dig\ndigs 1 50000000\n").level.camera.front().type, maxDigs);
}

TEST(Checker, findsTheFewestPressesAndThoseThatSpoilALevel) {
    const Verdict verdict = check(resources, drawn(R"(
        D......
        sdsls.s
        s.sss.s
        sssss.E
        sssssss)").level);
    EXPECT_EQ(verdict.way, "RrRR");
    // The way has four letters but counts five presses, so the count can't be taken from the
    // length of the way.
    EXPECT_EQ(verdict.presses, 5);
    // All three parts must match, so a press listed with the other value of kills is not found.
    const auto isMistake = [&](const char* after, char press, bool kills) {
        return std::ranges::any_of(verdict.mistakes, [&](const Verdict::Mistake& mistake) {
            return mistake.after == after && mistake.press == press && mistake.kills == kills;
        });
    };
    EXPECT_TRUE(isMistake("", 'D', false));
    EXPECT_TRUE(isMistake("R", 'R', true));
    EXPECT_FALSE(isMistake("", 'L', false));
}

TEST(Checker, knowsWhatCannotBeWonWhatNeedsHurryAndWhatItCannotTell) {
    // An empty whyNot without a way means that the level was judged and can't be won. A whyNot
    // with text, as in the last case, means that the checker gives no judgement.
    const Verdict walled = check(resources, drawn("D..s..E\nsssssss").level);
    EXPECT_TRUE(walled.whyNot.empty() && !walled.way);

    // Under the rock before it falls.
    const Verdict hurried = check(resources, drawn("ssOssss\nD.d.sss\nsss...E\nsssssss").level);
    EXPECT_TRUE(hurried.way && hurried.needsHurry);

    EXPECT_FALSE(check(resources, drawn("D..F..E\nssspsss").level).whyNot.empty());
}

TEST(Checker, judgesBatsAndFrogs) {
    const Verdict bat = check(resources, drawn("ssBBsss\nD.....E\nsssssss").level);
    EXPECT_TRUE(bat.way && bat.needsHurry);

    // He has a second to get out of a frog's row: enough for a short way, and too little for a long one.
    const auto underFrog = [](const char* floor) {
        // The floor is the third row, under the frog's. He comes down into that row at column 3.
        // The first floor has its d right there, while the v of the second is at column 6, three
        // steps along the row. The last line turns the frog in column 7, row 2 to the left.
        return check(resources, drawn(std::string("D..ssss\nss....F\n") + floor + "\ns.....E\nsssssss\n7 2 direction left").level);
    };
    const Verdict near = underFrog("ssdssss"), far = underFrog("sssssvs");
    EXPECT_TRUE(near.way && near.needsHurry);
    EXPECT_TRUE(far.whyNot.empty() && !far.way);

    const Verdict ball = check(resources, drawn("D.Q...E\nssss.ss\nsssssss").level);
    EXPECT_TRUE(ball.way && !ball.needsHurry);
}

TEST(Checker, waitsForGearsAndTellsNoWayFromNoWayFound) {
    const LevelData door = drawn("D.c..sC\nssss.ss\nssssEss\nsssssss").level;
    const Verdict verdict = check(resources, door, endless);
    ASSERT_TRUE(verdict.way);
    // The '~' in a way is the wait for the gear; without it, the way would claim that the door can
    // be passed at once.
    EXPECT_NE(verdict.way->find('~'), std::string::npos);
    const Findings everything = findWayToEverything(resources, door, endless);
    // No way counts as proof just when the search was exhaustive. With no time at all, the same
    // level also gives no way, but isExhaustive is false.
    EXPECT_TRUE(!everything.way && everything.isExhaustive);

    const Verdict cutShort = check(resources, door, Seconds(0));
    EXPECT_TRUE(!cutShort.way && !cutShort.isExhaustive);
}

TEST(Checker, getsPastAMoleOnlyFromAbove) {
    const Verdict beside = check(resources, drawn("ssD.ME#\nsssssss").level, endless);
    EXPECT_TRUE(!beside.way && beside.isExhaustive);
    // Here the d in column 3 lies right above the M, so digging brings him onto the mole from the
    // top, while in the first drawing both stand in one row.
    EXPECT_TRUE(check(resources, drawn("D..ssss\nssdssss\nssMdE.s\nsssssss").level, endless).way);
}

TEST(Checker, findsTheWayThatTakesEverything) {
    for (const char* drawing : {
             "D....gC\nsdsssss\nsEsssss\nsssssss",
             "D.....C\nsdssssi\nsdsssss\nsEsssss\nsssssss", // From below, the rows look alike with the chest and without.
             "D.u.C.E\nsssssss",                             // So they do after each push of the giant.
             "D...W.C\nsvsssss\nsvsssss\nsvvvvvs\nsssssvs\nsssssvE\nsssssss\n\nmode time\n5 1 ammount 10"}) {
        const LevelData level = drawn(drawing).level;
        Playthrough run(resources, level);
        // If no way is found, just the '_' is played, and the check below fails with the drawing
        // instead of an exception. The result is judged and not the letters, so another way that
        // takes everything passes too.
        run.play(findWayToEverything(resources, level, endless).way.value_or("") + '_');
        EXPECT_TRUE(run.isPerfect()) << drawing;
    }
}

// A restart doesn't turn the play time back. If the search forgets that, it takes the ways in the order of its trials.
TEST(Checker, takesTheQuickestWayFirst) {
    const LevelData level = drawn("D......\nsvssss.\nsvssss.\ns..E...\nsssssss").level;
    // The 'D' looked for is a press. One way goes down through the v tiles of column 2, the other
    // round by the open column 7, and the second must win although it is longer to walk.
    EXPECT_EQ(findWayToEverything(resources, level, endless).way.value().find('D'), std::string::npos);
}

// The gear stays open for 2.75 s, and is open again 2.75 s later.
TEST(Checker, doesNotCountTheNextRoundOfAGearAsTimeToSpare) {
    const LevelData level = drawn("D.c.E.s\nsssssss\n3 1 index 3").level;
    // The gear opens again 5500 ms after it first opened, so a press that late would work once
    // more. An answer below 2750 shows that the time ends with the first opening.
    EXPECT_LT(findTimeToSpare(resources, level, "~RRR").value(), 2750);
    EXPECT_GT(findTimeToSpare(resources, level, "~RRR").value(), 1500);
}
