/*
 * Cuts a small sheet to disk and reads its atlas back. The fixture writes a drawing with two cells
 * and a rig with three bones into a folder of its own, and `bake` hands frame definitions to the
 * cutter and parses the text it leaves. One test follows an animation into numbered frames, the
 * other checks whose name an error carries.
 */
#include "baker/sheetTask.h"
#include "display/frameTable.h"

#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

namespace {

struct Baker : testing::Test {
    Baker() {
        std::filesystem::create_directories(folder);
        // The nameless stream closes at the end of the statement, so the file is complete before
        // `bake` reads it.
        std::ofstream(folder / "sheet.svg") << R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100">
            <defs><rect id="wing" x="-5" y="-5" width="10" height="10"/></defs>
            <svg id="bat" width="100" height="100" viewBox="-50 -50 100 100"/>
            <svg id="Tip" x="100" width="20" height="20" viewBox="-10 -10 20 20"><use href="#wing"/></svg></svg>)";
        std::ofstream(folder / "bat.json") << R"({"bones": {"root": {}, "body": {"parent": "root", "scale": 0.5}, "wing": {"parent": "body"}},
            "slots": {"wing": {"bone": "wing", "shows": {"open": "wing"}}},
            "controls": {"lift": "-wing.y"},
            "animations": {"rise": {"keys": [{"at": 0, "lift": 0}, {"at": 100, "lift": 80}]}}})";
    }
    ~Baker() override { std::filesystem::remove_all(folder); }

    FrameTable bake(std::vector<sprites::Frames> frames) const {
        const sprites::Definition sheet{.sheetName = "", .path = "", .frames = frames};
        SheetTask{sheet, false}.cut(folder / "sheet.svg", folder / "sheet");
        return readFrameTable(readFile(folder / "sheet_atlas.txt")).value();
    }

    // The process number keeps test programs that run side by side out of each other's folder.
    const std::filesystem::path folder = testing::TempDir() + "kovalt-baker-" + std::to_string(getpid());
};

} // namespace

TEST_F(Baker, posesARigFrameByFrame) {
    const FrameTable table = bake(
        {{.name = "B_bat_", .count = 2, .digits = 3, .first = 105, .rig = "bat", .animation = "rise"}, {.name = "Tip"}});
    // Two frames from 105 on are 105 and 106. frameIndex counts from 1, while `frames` below
    // counts from 0.
    EXPECT_EQ(table.frameIndex.at("B_bat_106"), 2);
    EXPECT_EQ(table.frameIndex.at("Tip"), 3);
    // A lift of 80 becomes 40 under the body's scale of 0.5, and halfway through that is 20.
    EXPECT_EQ(table.frames[0].sourceY - table.frames[1].sourceY, 20);
    EXPECT_EQ(table.frames[0].height, table.frames[1].height);
}

TEST_F(Baker, namesTheFrameThatIsAtFault) {
    // In turn: a cell the drawing lacks, a name used twice, and an animation the rig lacks, which
    // is blamed on the first of its numbered frames.
    const std::pair<std::vector<sprites::Frames>, const char*> cases[] = {
        {{{.name = "Toe"}}, "Toe"},
        {{{.name = "Tip"}, {.name = "bat"}, {.name = "Tip"}}, "Tip"},
        {{{.name = "A_", .count = 2, .rig = "bat", .animation = "dive"}}, "A_01"},
    };
    for (const auto& [frames, name] : cases) {
        try {
            bake(frames);
            ADD_FAILURE() << name;
        } catch (const std::runtime_error& error) {
            EXPECT_TRUE(std::string(error.what()).starts_with("frame \"" + std::string(name))) << error.what();
        }
    }
}
