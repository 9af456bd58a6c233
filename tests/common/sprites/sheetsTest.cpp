// Other rooms, skeletons and saved levels count on these places in the baked sheets.
#include "base/files.h"
#include "display/frameTable.h"
#include "sprites/presets.h"
#include "sprites/sheets.h"

#include <gtest/gtest.h>

#include <set>

namespace {

// A file that can't be read fails here under the image's name, and the test goes on. If its text
// gives no table, the caller gets an empty one, in which find() just misses, while at() throws.
FrameTable tableOf(std::string_view image) {
    const auto text = Files(RESOURCES).read("assets/images/" + std::string(image) + "_atlas.txt");
    EXPECT_TRUE(text) << image;
    return readFrameTable(text.value_or("")).value_or(FrameTable{});
}

/// A new frame goes to the end of its table, so that the others keep their numbers.
TEST(Sheets, KeepTheirNumbers) {
    struct Case {
        std::string_view image, frame;
        int position;
    };
    // Names are told apart by case: GoldenChest_floorCircle is at 1 and goldenChest_floorCircle at
    // 3. Two names may also share a position, as foreground_left_1 and foreground_left_2 do at 64.
    // The digits in a name don't settle the order: trapShine_04 comes right before trapShine_1.
    for (const auto& [image, frame, position] : std::initializer_list<Case>{
             {"world/1/tiles@1", "chunksStone_01", 40},
             {"world/1/tiles@2", "zchunk_plank01", 44},
             {"world/2/tiles@1", "plankPieces_suportRight", 16},
             {"world/3/tiles@2", "chunk_Ice", 21},
             {"world/4/tiles@1", "chunksGear_01", 31},
             {"world/4/tiles@1", "gearBack_preOpen01", 73},
             {"world/4/tiles@1", "gearFront_preOpen01", 125},
             {"world/decoTiles@1", "Aztec_Red_01", 3},
             {"world/1/props", "colapse_31", 35},
             {"world/1/props", "exitGlow_01", 44},
             {"world/1/props", "foreground_left_1", 64},
             {"world/1/props", "foreground_left_2", 64},
             {"objects/items/chestSpine@1", "GoldenChest_floorCircle", 1},
             {"objects/items/chestSpine@1", "goldenChest_floorCircle", 3},
             {"objects/items/trap@1", "trapShine_04", 8},
             {"objects/items/trap@1", "trapShine_1", 9},
             {"fe/gameInterface@1", "pause_unpressed", 33}, // its pressed face is one below
             {"fe/gameInterface@1", "undoGold_unpressed", 44},
             {"fe/victory/normalLoot@1", "trasureCheap_01", 12},
             {"store/ironChest@2", "trasureCheap_01", 1},
             {"fe/victory/victoryAssets@1", "victoryHighlight", 49},
             {"fe/victory/victoryScroll@1", "scrollMid_down_07", 27},
             {"undoAssets@2", "undoDone_unpressed", 7},
         }) {
        const FrameTable table = tableOf(image);
        const auto found = table.frameIndex.find(frame);
        // Positions count from 1, so 0 can stand for a name that the table lacks. It equals none
        // of the expected positions, and the end iterator is not read.
        EXPECT_EQ(found == table.frameIndex.end() ? 0 : found->second, position) << image << ' ' << frame;
    }
}

TEST(Sheets, HoldWhatTheirSequencesPlay) {
    for (const sprites::Definition* sheet : sprites::sheets) {
        // A sheet that comes in marked resolutions is checked by its @1 table; the file of an
        // unmarked one has no suffix.
        const bool isMarked = sheet->resolutions != sprites::Resolutions::unmarked;
        const FrameTable table = tableOf(std::string(sheet->path) + (isMarked ? "@1" : ""));
        for (const sprites::Animation& animation : sheet->animations) {
            const auto first = table.frameIndex.find(animation.from);
            // This has to stop the test, because the next line reads the iterator.
            ASSERT_NE(first, table.frameIndex.end()) << sheet->path << ' ' << animation.name;
            // A sequence is the name of its first frame and a count, and runs on through the table
            // from there. One that starts at 40 with a count of 3 ends at 40 + 3 - 1 = 42, so the
            // table must hold at least 42 frames. The names of the later frames aren't compared.
            EXPECT_LE(first->second + animation.count - 1, int(table.frames.size())) << animation.name;
        }
    }
}

TEST(Sheets, GiveEveryFrameOfABeastItsPlaceAndAPoseOfItsOwn) {
    const FrameTable table = tableOf("objects/enemies/moleBatFrog");
    // In both names the number at the end is the position itself. A missing name makes at() throw,
    // which also fails the test.
    EXPECT_EQ(table.frameIndex.at("B_mole_105"), 105);
    EXPECT_EQ(table.frameIndex.at("C_frog_378"), 378);
    std::set<std::array<int, 4>> poses;
    for (const auto& [name, position] : table.frameIndex) {
        // Positions start at 1, the vector at 0. Two frames may share x and y as long as sourceX
        // or sourceY differs. Two names for one position fail, since the same four numbers would
        // go in twice.
        const SheetFrame& frame = table.frames[std::size_t(position - 1)];
        EXPECT_TRUE(poses.insert({frame.x, frame.y, frame.sourceX, frame.sourceY}).second) << name;
    }
}

TEST(Sheets, StoreEqualPicturesOnce) {
    const FrameTable table = tableOf("world/1/tiles@1");
    for (int step = 0; step < 4; ++step) {
        // These are indices from 0: 1, 2, 3, 4 are paired with 8, 7, 6, 5. Equal corners mean that
        // one place in the sheet serves both frames.
        const SheetFrame &on = table.frames[std::size_t(1 + step)], &off = table.frames[std::size_t(8 - step)];
        EXPECT_EQ(std::pair(on.x, on.y), std::pair(off.x, off.y)) << "stepping off plays stepping on backwards";
    }
}

/// Debris and effects name sequences of other tables.
TEST(Presets, NameSequencesThatExist) {
    // The four tile sheets share one set, so a piece may come from whichever of them has it.
    std::set<std::string_view> pieces, effects;
    for (const sprites::Definition* tiles :
         {&sprites::tiles1, &sprites::tiles2, &sprites::tiles3, &sprites::tiles4})
        for (const sprites::Animation& animation : tiles->animations) pieces.insert(animation.name);
    for (const sprites::Animation& animation : sprites::gameFX.animations) effects.insert(animation.name);
    for (const sprites::ChunkPreset& preset : sprites::chunkPresets()) {
        // With a numberRandom of 0 the loop runs once and the sequence is taken as it stands. With
        // 3, the names ending in 1, 2 and 3 must all exist.
        const int last = std::max(preset.numberRandom, 1);
        for (int number = 1; number <= last; ++number) {
            const std::string name = std::string(preset.sequence) + (preset.numberRandom ? std::to_string(number) : "");
            EXPECT_TRUE(pieces.contains(name)) << preset.name << ' ' << name;
        }
    }
    for (const sprites::FxPreset& preset : sprites::fxPresets())
        EXPECT_TRUE(effects.contains(preset.fxType)) << preset.name;
}

} // namespace
