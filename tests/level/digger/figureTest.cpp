/*
 * Checks the digger's drawn figure against what the game expects of it. The skeleton is loaded
 * once per test through a real Game and then examined in two ways: the lengths of its animations,
 * and the picture parts that its skins name. The second check also loads the sprite sheet of each
 * outfit and looks the parts up there.
 */
#include "core/game.h"
#include "sprites/outfits.h"
#include "sprites/spriteLoader.h"

#include <gtest/gtest.h>

namespace {

// The game must come first, since the skeleton is fetched from its store while the members are
// built.
struct FigureTest : testing::Test {
    Game game{{.resources = RESOURCES}};
    const Ref<const SkeletonData> figure = game.skeletons.get("data/spine/player/skeleton.json");
};

TEST_F(FigureTest, MovesAsLongAsPlayCountsOn) {
    constexpr double any = 1e9;
    // Equal bounds demand an exact length, as the tests of the digger count on 220 ms for a step.
    // A lower bound of 1 just rules out an empty animation.
    const struct {
        std::string_view name;
        double shortest, longest; // ms
        bool isMirrored = true;   // there are two, "_Left" and "_Right"
    } expected[] = {{"Idle", 1, any, false},
                    {"Slide", 1, any},
                    {"Frog_Pull", 1, any},
                    {"Move", 220, 220},
                    {"Dash", 100, 100},
                    {"Push", 450, 450},
                    {"Dig", 510, 510},
                    {"Dig_Down", 510, 510, false},
                    {"Bounce", 1, any},
                    {"Fall", 1, any, false},
                    {"Land", 300, 300, false},
                    {"Death", 1, 1500, false},
                    {"Death_Burn", 1, 1499, false},
                    {"Frog_Catch", 600, 600},
                    {"celebrate_01", 1600, any, false},
                    {"celebrate_02", 1600, any, false},
                    {"celebrate_03", 1600, any, false},
                    {"celebrate_04", 1600, any, false}};
    for (const auto& [name, shortest, longest, isMirrored] : expected) {
        for (const char* side : {"_Left", "_Right"}) {
            const std::string full = std::string(name) + (isMirrored ? side : "");
            const SkeletonData::Animation* const animation = figure->animation(full);
            ASSERT_TRUE(animation) << full;
            EXPECT_GE(animation->duration, shortest) << full;
            EXPECT_LE(animation->duration, longest) << full;
        }
    }
}

// Attachments without a name are passed over; any other name must be a frame in the sheet.
TEST_F(FigureTest, FindsAllPartsOfEveryOutfit) {
    ASSERT_FALSE(figure->skins.empty());
    EXPECT_EQ(figure->skins[0].name, "Explorer") << "whom all wear that have no skin yet";
    for (const SkeletonData::Skin& skin : figure->skins) {
        const SpriteData sheet = game.spriteLoader->get(sprites::outfit(skin.name));
        for (const SkeletonData::Attachment& attachment : skin.attachments)
            EXPECT_TRUE(attachment.name.empty() || sheet.getFrameIndex(attachment.name)) << attachment.name;
    }
}

} // namespace
