/*
 * Runs small scripts through whole games and compares the text they print, one JSON object to a
 * line. A script sets the game up before its first step, is then asked before each frame whether
 * it goes on, and writes events, answers and errors into one stream. Errors in timed commands are
 * printed and play continues, while a setup that cannot be read throws. The last test repeats this
 * on several threads to show that games running together do not disturb each other.
 */
#include "base/threads.h"
#include "profile/totals.h"
#include "script/script.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

const Files resources(RESOURCES);

// The order of the locals matters: the game is made last and so ends first, while the script it
// reaches by reference, and the streams that script uses, still exist.
std::string printed(const std::string& text) {
    std::istringstream lines(text);
    std::ostringstream out;
    Script script(lines, out);
    Game game({.resources = resources, .prepare = [&](Engine& engine) { script.prepare(engine); }});
    const StartUp startUp(game, script.launch);
    while (script.step(game, {})) game.step(frameTime);
    return out.str();
}

TEST(Script, PrintsWhatTheGameAnnouncesAndWhatItIsAsked) {
    const std::string text = printed("scene loadGameScene\n200 tap 320 60\n300 print nothing\n400 end\n500 tap 1 1");
    // The tap set for 200 begins in the frame at 217 and ends 100 ms later, so the error of 300
    // falls between its two halves. The tap of 500 comes after the end and must leave no line.
    constexpr std::string_view last = R"({"time":217,"name":"touch","phase":"began","x":320,"y":60}
{"time":300,"name":"error","line":3,"nobodyKnows":"print nothing"}
{"time":317,"name":"touch","phase":"ended","x":320,"y":60}
)";
    EXPECT_TRUE(text.ends_with(last)) << text;
}

TEST(Script, AnEventsOwnTimeDoesNotReplaceThatOfItsLine) {
    std::istringstream lines;
    std::ostringstream out;
    Script script(lines, out);
    Game game({.resources = resources, .prepare = [&](Engine& engine) { script.prepare(engine); }});
    // The script has no lines and no frame is played, so the clock is at 0. The event's own 500
    // has to move to "ownTime", or the line would have two times.
    game.bus.send(GoldValueChanged{.value = 5, .time = 500});
    EXPECT_TRUE(out.str().ends_with(R"({"time":0,"name":"goldValueChanged","value":5,"ownTime":500})" "\n")) << out.str();
}

TEST(Script, PlaysOnAfterAnErrorAndThenHasFailed) {
    for (const auto& [line, hasFailed] : {std::pair("print grid", false), {"print", true}, {"dance now", true}}) {
        std::istringstream lines("level\nD......\nsssEsss\n\n300 " + std::string(line) + "\n400 print player");
        std::ostringstream out;
        Script script(lines, out);
        Game game({.resources = resources, .prepare = [&](Engine& engine) { script.prepare(engine); }});
        const StartUp startUp(game, script.launch);
        while (script.step(game, {})) game.step(frameTime);
        EXPECT_EQ(script.hasFailed(), hasFailed) << line;
        // The command of 400 can only be in the output if the script went on after the error of
        // 300.
        EXPECT_NE(out.str().find("print player"), std::string::npos) << line;
    }
}

TEST(Script, PressesButtonsByName) {
    const auto played = [](const std::string& lines) { return printed("level\nD......\nsssEsss\n\n" + lines); };
    const auto holds = [](const std::string& text, std::string_view part) { return text.find(part) != std::string::npos; };
    // A route waits until its button answers, so it can be given at 200, long before the press of
    // the next case.
    EXPECT_PRED2(holds, played("200 route pauseButton\n4000 end"), "pauseOverlay");
    EXPECT_PRED2(holds, played("3000 press pauseButton\n4000 end"), "pauseOverlay");
    EXPECT_PRED2(holds, played("3000 press equip"), R"("nobodyKnows":"press equip")");
    EXPECT_PRED2(holds, played("200 route equip pauseButton"), R"({"time":30200,"name":"error","line":5,"neverAnswered":"equip"})");
}

TEST(Script, RefusesWhatItCannotRead) {
    for (const char* text : {"seed x", "date tomorrow 10:00", "500", "colour blue", "screen 0 100", "level\n?\n"}) {
        EXPECT_THROW(printed(text), ScriptError) << text;
    }
}

TEST(Script, ManyGamesAtOncePrintWhatEachPrintsAlone) {
    // The same seed builds the same text, so a game can be played twice, once among others and
    // once alone.
    const auto game = [](int seed) {
        Random random(seed);
        std::string text = "seed " + std::to_string(seed) + R"(
            level
            D..1O..
            ddgdddd
            d.O.ddd
            dddgd.d
            sssEsss

            )";
        const std::string_view buttons[] = {"left", "right", "down"};
        int time = 500;
        for (int i = 0; i < 12; ++i, time += random.whole(100, 700)) {
            text += std::to_string(time) + " press " + std::string(random.pick(buttons)) + " 50\n";
            text += std::to_string(time) + " print grid\n";
        }
        return text + std::to_string(time) + " end\n";
    };
    constexpr int games = 200, threads = 8;
    std::vector<std::string> together(games);
    // Each thread takes every eighth game, so the one that begins at 3 plays 3, 11, 19 and so on.
    // No two write to the same string, and the vector never grows, so no lock is needed.
    onThreads(threads, [&](std::size_t first) {
        for (std::size_t i = first; i < games; i += threads) together[i] = printed(game(int(i)));
    });
    for (int i = 0; i < games; ++i) ASSERT_EQ(together[std::size_t(i)], printed(game(i))) << i;
    // Guards against a comparison that holds only because all games print the same.
    EXPECT_NE(together[0], together[1]);
}

} // namespace
