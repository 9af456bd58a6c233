// The dog, and the lessons that he gives.
#include "app/visit.h"
#include "core/loaderService.h"
#include "display/text.h"
#include "films.h"
#include "log.h"
#include "play/lesson.h"
#include "startAreas/restartSensor.h"

#include <fstream>
#include <source_location>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

/// The game's resources, but with a tutorial file of the test's own for level 1-4, whose two texts it borrows.
struct Lessons : testing::Test {
    // The folders of the level are made first, so the loop finds data and data/levels in place and
    // links neither. The test's file thus lands in this folder and not among the game's own
    // resources. The rest becomes links, except video, so a film exists here only when a test
    // makes it.
    Lessons() {
        fs::create_directories(tutorial.parent_path());
        for (const char* part : {"", "data"}) {
            for (const auto& entry : fs::directory_iterator(fs::absolute(RESOURCES) / part)) {
                const fs::path link = folder / part / entry.path().filename();
                if (!fs::exists(link) && link.filename() != "video") fs::create_symlink(entry.path(), link);
            }
        }
    }
    // Removing a tree takes away the links themselves and leaves what they point to.
    ~Lessons() override { fs::remove_all(folder); }

    // Writes the tutorial before the game starts. The stream is a temporary that closes at the end
    // of its statement, so the file is complete when Visit begins. A second call replaces the text
    // of the first. The place 1 1 4 matches the path of that file.
    Visit visit(const std::string& file, const std::string& script) const {
        std::ofstream(tutorial) << file;
        return Visit("place 1 1 4\n" + script, {}, folder);
    }

    // The process number keeps test programs that run at the same time out of each other's
    // folders. It has to stay above tutorial, which is built from it.
    const fs::path folder = testing::TempDir() + "kovalt-lessons-" + std::to_string(getpid());
    const fs::path tutorial = folder / "data/levels/world1/area1/tut4.json";
};

const std::string dog = R"({"type": "normal", "actor": "Dog"})", film = R"({"type": "video", "video": "tiny"})";
const std::string oneBubble = "[[" + dog + "]]";
/// The digger walks to column 2 by himself. One step more reaches the dog.
const std::string corridor = "level\nD...Y..\nssdssss\nssdsssE\nsssssss\n\n";
// Begins with a space because the caller puts the time before it, and ends the line so that more
// of the script can follow.
const std::string tap = " tap 320 500\n";

/// What the film was made from.
std::string scriptOf(const fs::path& film) {
    // The film video/touch/leap.mp4 leads to art/films/touch/leap.txt: the leading video goes and
    // the ending changes. A script that does not exist gives an empty string and no error.
    std::ifstream script((fs::path(PROJECT "/art/films") / film.lexically_relative("video")).replace_extension(".txt"));
    return {std::istreambuf_iterator<char>(script), {}};
}

/// The group that shows this text, or null.
const Group* findHolder(const Group& group, const std::string& wanted) {
    // Searches the whole tree, depth first. The answer is the direct parent of the text and points
    // into the tree, so it holds only while the tree stands.
    const Group* found = nullptr;
    group.forEachChild([&](const DisplayObject& child) {
        if (const auto* text = dynamic_cast<const Text*>(&child); text && text->text() == wanted) found = &group;
        // Without the test of found, a later branch that lacks the text would overwrite the answer
        // with null.
        if (const auto* inner = dynamic_cast<const Group*>(&child); inner && !found) found = findHolder(*inner, wanted);
    });
    return found;
}

} // namespace

TEST_F(Lessons, theDogSpeaksOnceWhateverInterruptsHim) {
    const std::string reach = corridor + "1500 press right\n";
    // The first tap has no time, since the case puts 2000 before it. The taps lead into the undo
    // screen and out again with the step to column 3 taken back, so the digger ends in column 2,
    // yet the lesson still comes.
    const std::string undo = " tap 590 60\n2600 tap 80 1050\n3400 tap 320 1050\n";
    const struct {
        const char* rule;
        std::string script;
        const char* states;
        const char* column; ///< of the digger in the end
        // The default is evaluated where a case is written, so a failure names the line of its
        // case and not that of the loop.
        std::source_location line = std::source_location::current();
    } cases[] = {
        {"not reached", corridor, "Playing", "2"},
        {"buttons are locked until he runs", reach + "2100 press right\n5000" + tap + "6000 press right\n",
         "Playing Tutorial Playing", "4"},
        {"a way waits", corridor + "1500 way RRR\n", "Playing Tutorial", "3"},
        {"mirrored, and reached at the start", "level\n....Y.D\nsssssss\nsssEsss\n5 1 direction right\n\n",
         "Playing Tutorial", "6"},
        {"a pause does not free the buttons", reach + "1600 key back\n2600 tap 320 600\n2900 press right 2000\n",
         "Playing Pause Playing Tutorial", "3"},
        {"undo does not stop his bark", reach + "2000" + undo, "Playing Rewind Playing Tutorial", "2"},
        {"he stays when his floor goes", "level\nD.....Y\nsxxxxxx\nsssssss\nsssEsss\n\n1500 press down\n", "Playing", "2"},
        {"a dead digger gets no lesson",
         "level\nD...Y..\nsssssss\nsssEsss\n3 1 item trap\n\n1500 press right\n", "Playing Died Playing", "2"},
    };
    for (const auto& [rule, script, states, column, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), rule);
        const Visit played = visit(oneBubble, script + "14000 print player");
        EXPECT_EQ(played.states(), states);
        EXPECT_EQ(played.all("print player", "posX"), column);
    }
}

TEST_F(Lessons, aRestartBringsBackOnlyADogWhoHasNotSpoken) {
    // Plays up to the given time, restarts from outside the script and walks to the dog again. At
    // 2000 he is reached but his lesson has not begun; at 5000 the tap at 4000 has ended it. The
    // times of playOn count anew from its call, so the digger has 3 s to walk back to column 2
    // before the press.
    const auto statesAfterRestartAt = [&](double time) {
        Visit played = visit(oneBubble, corridor + "1500 press right\n" + (time > 4000 ? "4000" + tap : "") +
                                            std::to_string(time) + " end");
        played.game.bus.send(RestartSession{});
        played.playOn("3000 press right\n6000 end");
        return played.states();
    };
    EXPECT_EQ(statesAfterRestartAt(2000), "Playing Restarting Playing Tutorial");
    EXPECT_EQ(statesAfterRestartAt(5000), "Playing Tutorial Playing Restarting Playing");
}

TEST_F(Lessons, eachStepTakesOneTap) {
    makeTinyFilm(folder / "video/tiny.mp4");
    const std::string digDown = R"({"type": "normal", "actor": "Toad", "actionType": "player", "action": "digDown"})";
    const std::string noAction = R"({"type": "normal", "actor": "Dog", "actionType": "player", "action": "fly"})";
    const struct {
        const char* rule;
        std::string file;
        // How many steps wait for a tap. Steps that are dropped as faulty or meant for other
        // controls do not count: the unknown speaker and the unknown type leave one dog, so 1.
        int taps;
        int logLines = 0;
        const char* row = "1"; ///< of the digger in the end
        std::source_location line = std::source_location::current();
    } cases[] = {
        {"a film at the end", "[[" + dog + "," + dog + "," + film + "]]", 3},
        {"a film before a bubble", "[[" + film + "," + dog + "]]", 2},
        {"a record by number", R"({"1": [)" + dog + "]}", 1},
        {"a command at the end", "[[" + dog + "," + digDown + "]]", 2, 0, "2"},
        {"an unknown command", "[[" + noAction + "]]", 1},
        {"an unknown speaker and type", R"([[{"type": "normal", "actor": "Cat"}, )" + dog + R"(, {"type": "song"}]])", 1, 2},
        {"a step for other controls", R"([[{"type": "normal", "actor": "Dog", "controls": "touch"}, )" + dog + "]]", 1},
        {"one for unknown controls", R"([[{"type": "normal", "actor": "Dog", "controls": "feet"}, )" + dog + "]]", 1, 1},
        {"no steps", "[]", 0, 1},
        {"too far off", R"([[{"type": "normal", "actor": "Dog", "offset": 1e18, "bOffset": -1e18}]])", 1, 2},
    };
    for (const auto& [rule, file, taps, logLines, row, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), rule);
        // The early tap falls into the first step's entry, and does not count.
        Visit played = visit(file, corridor + "1500 press right\n3100" + tap + "5000 end");
        // The states are checked before each tap, so a lesson that ended early fails at the right
        // number. The 2500 ms after a tap let the next step finish its entry, or the lesson its
        // end.
        for (int i = 0; i < taps; ++i) {
            EXPECT_EQ(played.states(), "Playing Tutorial") << "before tap " << i;
            played.playOn("0" + tap + "2500 end");
        }
        played.playOn("500 print player");
        EXPECT_EQ(played.states(), "Playing Tutorial Playing");
        EXPECT_EQ(played.all("print player", "posY"), row);
        EXPECT_EQ(takeLogLines("tutorial 1 of 1-4"), logLines);
    }
}

// The fixture links no video folder and this test makes no film, so the step finds none. The
// lesson stays open instead of being skipped.
TEST_F(Lessons, aMissingFilmRaisesAnAlertAndTheLessonWaits) {
    const Visit played = visit("[[" + film + "]]", corridor + "1500 press right\n6000 end");
    EXPECT_EQ(takeLog(), "there is no film video/tiny.mp4\n");
    EXPECT_FALSE(played.game.stage.alerts->isEmpty());
    EXPECT_EQ(played.states(), "Playing Tutorial");
}

TEST(ShippedLessons, haveStepsTextsAndFilms) {
    const Files resources(RESOURCES);
    const Value languages[] = {loadLanguage(resources, "en_us"), loadLanguage(resources, "pt_br")};
    for (const auto& entry : fs::recursive_directory_iterator(RESOURCES "/data/levels/world1")) {
        // The path area1/tut4.json gives the stem tut4 and the area directory area1, whose last
        // character is the number. This holds for areas of one digit.
        const std::string stem = entry.path().stem(), area = entry.path().parent_path().filename();
        const bool isTutorial = stem.starts_with("tut");
        if (!isTutorial && !isLevelName(stem)) continue;
        SCOPED_TRACE(entry.path());
        const CurrentPosition place{.area = area.back() - '0', .level = isTutorial ? stem.substr(3) : stem};
        if (!isTutorial) {
            // A level is checked against the tutorial file beside it. Two dogs need a list of two
            // lessons, and without a file there may be no dog at all.
            const auto dogs = std::ranges::count(loadStage(resources, place).value().level, "tutorial", &TileProperties::item);
            const bool hasFile = fs::exists(entry.path().parent_path() / ("tut" + stem + ".json"));
            EXPECT_EQ(dogs, hasFile ? std::ssize(loadTutorial(resources, place).list()) : 0) << "one lesson for each dog";
            continue;
        }
        for (int number = 1; number <= std::ssize(loadTutorial(resources, place).list()); ++number) {
            for (const char* controls : {"oneHanded", "touch"}) {
                for (const LessonStep& step : loadLesson(resources, place, number, controls).steps) { // Faults reach the log.
                    if (!step.film.empty()) {
                        const std::string script = scriptOf(step.film);
                        EXPECT_FALSE(script.empty()) << step.film;
                        // The equality works both ways: a film for touch must come from a script
                        // that sets touch, and a film for one hand must not.
                        EXPECT_EQ(script.starts_with("box settings controls touch"), controls == std::string("touch"))
                            << step.film << " shows buttons that the player doesn't have, or lacks his";
                    }
                    for (const Value& texts : languages) {
                        EXPECT_TRUE(step.actor.empty() || texts["tutorials"][place.area][place.level][number][step.number])
                            << "step " << step.number << " has no text";
                    }
                }
            }
        }
    }
}

/// A player may tap the film away after a moment. It repeats, so he has to end where he began.
TEST(ShippedLessons, theFilmOfTheLeapBeginsWithOne) {
    for (const char* film : {"video/leap.mp4", "video/touch/leap.mp4"}) {
        std::string script = scriptOf(film);
        // The first print takes over the time that stands before the ten characters of "shot
        // first", where the film begins. If the script lacks these words, replace throws and the
        // test fails.
        script.replace(script.find("shot first"), 10, "print player\n3850 print player\n5450 print player");
        EXPECT_EQ(Visit(script).all("print player", "posX"), "3 5 3") << film;
    }
}

/// A tablet shows the fewest rows.
TEST(ShippedLessons, fitTheScreenOfATablet) {
    for (const auto& entry : fs::recursive_directory_iterator(RESOURCES "/data/levels/world1")) {
        const std::string stem = entry.path().stem(), area = entry.path().parent_path().filename();
        if (!stem.starts_with("tut")) continue;
        SCOPED_TRACE(entry.path());
        const CurrentPosition place{.area = area.back() - '0', .level = stem.substr(3)};
        Game game({.resources = RESOURCES, .screenWidth = 1536, .screenHeight = 2048});
        const StartUp startUp(game, {.play = PlayParams{.place = place}});
        for (const LessonStep& step : loadLesson(game.files, place, 1, game.profileManager->getInputType()).steps) {
            // A step without a speaker has no bubble to measure, and the check of this lesson ends
            // there.
            if (step.actor.empty()) break;
            for (const double end = game.time() + 5000; game.time() < end;) game.step(frameTime);
            const std::string text = game.profileManager->getText({"tutorials", place.area, place.level, 1, step.number});
            const Group* bubble = findHolder(*game.stage.root, text);
            ASSERT_TRUE(bubble) << text;
            // Both edges are brought into the coordinates of the visible screen, where y grows
            // downwards, so the top may not be smaller and the bottom not larger.
            EXPECT_GE(bubble->toContent({0, bubble->bounds().top}).y, game.screen.visible.top) << text;
            EXPECT_LE(bubble->toContent({0, bubble->bounds().bottom}).y, game.screen.visible.bottom) << text;
            // A tap, which leads to the next step before the loop looks for its text.
            for (const Phase phase : {Phase::began, Phase::ended}) game.touches.add(phase, 1, {320, 500});
        }
    }
}
