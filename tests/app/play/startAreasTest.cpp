// The scenes above the first levels, as far as they touch play.
#include "play.h"
#include "script/script.h"
#include "profile/profileManager.h"
#include "startAreas/startArea.h"
#include "tiles/pushGiant.h"

namespace {

// The search goes on one character after the last find, so matches may overlap: "aa" counts twice
// in "aaa".
int countOf(const std::string& text, const std::string& part) {
    int count = 0;
    for (auto at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) ++count;
    return count;
}

/// How many pictures under an object are visible.
int countShown(const DisplayObject& object) {
    // An invisible group counts 0 whatever it holds, and a visible one counts only what its
    // children add, so an empty group is 0 too.
    if (!object.isVisible) return 0;
    const auto* group = dynamic_cast<const Group*>(&object);
    if (!group) return 1;
    int count = 0;
    group->forEachChild([&](DisplayObject& child) { count += countShown(child); });
    return count;
}

/// Plays a script to its end, and answers all that it printed.
std::string run(const std::string& text) {
    std::istringstream lines(text);
    std::ostringstream out;
    Script script(lines, out);
    Game game({.resources = RESOURCES, .prepare = [&](Engine& engine) { script.prepare(engine); }});
    const StartUp startUp(game, script.launch);
    while (script.step(game, {})) game.step(frameTime);
    // This is asked after each run, but it tells most in the one placed at "1 4 1": there the
    // script wins that very level, and the profile must still not have it as passed.
    EXPECT_FALSE(game.profileManager->getProgress({1, 4, "1"}).passed);
    return out.str();
}

} // namespace

TEST(StartAreas, everyAreaCanBePlayedInABorrowedPlaceWhichSavesNothing) {
    for (const char* place : {"1 1", "2 1", "3 1", "4 1", "5 1", "2 2", "3 2", "4 2", "5 2"}) {
        const std::string out = run("place 1 " + std::string(place) + "\nlevel\nD..E...\nsssssss\n\n2000 way RR\n7000 end");
        EXPECT_EQ(countOf(out, "winGame"), 1) << place;
    }
}

TEST(StartAreas, aHiddenSceneLeavesNothingOnTheScreen) {
    for (int area = 1; area <= 5; ++area) {
        Play play("Du.\nsss", {1, area, "1"});
        const auto shown = [&] { return countShown(*play.game.stage.scenes); };
        // Taken before the scene is made, as the number to come back to once it is hidden.
        const int without = shown();
        const std::unique_ptr<StartArea> startArea = makeStartArea(play.scene);
        startArea->load();
        startArea->initialize();
        // Without this, a scene that never showed a picture would pass too.
        EXPECT_GT(shown(), without) << area;
        startArea->hide();
        // The giant's event comes after the hiding, and must not bring a picture back within the
        // next 100 ms.
        play.game.bus.send(RestoreGiant{.isAside = true});
        play.wait(100);
        EXPECT_EQ(shown(), without) << area;
    }
}

TEST(StartAreas, theSensorRestartsOnceForWhatMovesIntoIt) {
    const struct {
        const char *rule, *way;
        int restarts;
    } cases[] = {
        {"the boulder that lies in it from the start trips nothing", "_", 0},
        {"the digger falls into it", "R", 1},
    };
    for (const auto& [rule, way, restarts] : cases) {
        // Counted from 0, the open shaft is column 2, and the boulder lies in column 1 of row 6,
        // beside the way down.
        const std::string out = run("place 1 5 1\nlevel\nD......\nss.ssss\nss.ssss\nss.ssss\nss.ssss\nss.ssss\nsO.ssss\nss.ssss\n"
                                    "ssdsssE\nsssssss\n\n2000 way " + std::string(way) + "\n9000 end");
        EXPECT_EQ(countOf(out, "Restarting"), restarts) << rule;
        // The first start prints one "Playing" and a restart one more, so one restart makes two.
        EXPECT_EQ(countOf(out, "Playing"), restarts + 1) << rule;
    }
}

TEST(StartAreas, debrisTripsTheSensor) {
    // Column 2 is open down to row 5. The second R goes from there into the d of column 3, which
    // has two open cells under it for the debris.
    const std::string out = run("place 1 5 1\nlevel\nD......\nss.ssss\nss.ssss\nss.ssss\nss.ssss\ns..dsss\ns.s.sss\ns.s.sss\n"
                                "sssssEs\nsssssss\n\n2000 way R_R\n9000 end");
    EXPECT_EQ(countOf(out, "Restarting"), 1);
}

TEST(StartAreas, theGiantHearsWhenUndoStandsHisTileUpOrTakesItAway) {
    Play play("Du.\nsss");
    std::vector<bool> heard;
    Listeners listeners(play.game.bus);
    listeners.listen<RestoreGiant>([&](const RestoreGiant& event) { heard.push_back(event.isAside); });
    for (int i = 0; i < 3; ++i) play.press(right).wait(1500);
    play.shows("D.. sss");

    RewindManager& history = *play.scene.rewindManager;
    history.openUndo();
    for (const int direction : {-1, 1, -1}) history.rewindToKeyframe(direction);
    history.resumeUndo();
    // Back, forward and back again give false, true, false. The list holds nothing else, so the
    // three pushes before sent no such event.
    EXPECT_EQ(heard, (std::vector{false, true, false}));
    play.press(right).wait(1500).shows("Du. sss");
}
