// What a run is worth, and what comes out of its chests.
#include "play.h"
#include "scene/gameManager.h"
#include "profile/profileManager.h"
#include "victory/scoring.h"

#include <set>

TEST(Scoring, paysByTheModeOfTheLevel) {
    const Loot &ruby = pointValues::perLoot[1], &junk = pointValues::perLoot[7];
    const Bucket two{.total = 3, .collected = 2, .list = {0, 0, 0}, .collectedList = {true, false, true}};
    // The middle chest holds the ruby. Without it the two junk chests pay 20, and with it all
    // three pay 420.
    const Bucket three{.total = 3, .collected = 3, .list = {0, 0, 0}, .collectedList = {true, true, true}};
    const auto run = [](const Bucket& chests, int goldTiles) {
        Score score;
        score.chest = chests;
        score.gold = {.total = 2, .collected = goldTiles};
        // Each gold tile breaks into three chunks, so two tiles give six chunks, which pay 30 in
        // the first case, and one tile gives three, which pay 15.
        score.goldChunks = 3 * goldTiles;
        score.dig.collected = 2;
        score.key = {.total = 4, .collected = 2, .list = {0, 0, 0, 0}, .collectedList = {true, true, false, false}};
        return score;
    };
    const struct {
        Mode mode;
        Score loot;
        int gold, stars;
        bool isPerfect;
    } cases[] = {
        {Mode::normal, run(two, 2), 30 + 20, 2, false},    {Mode::normal, run(three, 1), 15 + 420, 3, false},
        {Mode::collapse, run(three, 2), 30 + 420, 3, true}, {Mode::dig, run(three, 0), 100 + 420, 3, true},
        {Mode::artifact, run(two, 0), 100, 3, false}, // one of its keys is new, and one more was found before
    };
    for (const auto& [mode, loot, gold, stars, isPerfect] : cases) {
        SCOPED_TRACE(nameOf(mode));
        VictoryParams params;
        params.gameMode = mode;
        params.loot = loot;
        params.chestContents = {&junk, &ruby, &junk};
        // The run takes keys 1 and 2. Key 1 was known, so only key 2 pays its 100, and with key 3
        // from before that makes three stars. The chests add nothing in this mode.
        params.currentProgress.keysFound = {true, false, true, false};
        const LevelResult result = calculatePoints(params).result;
        EXPECT_EQ(result.gold, gold);
        EXPECT_EQ(result.stars, stars);
        EXPECT_EQ(result.isPerfect, isPerfect);
    }
}

TEST(Loot, aPoorChestHoldsNoDiamondAndARichOneNoJunk) {
    Play play("DCC\nsss\n2 1 type 1\n3 1 type 3");
    std::set<std::string_view> poor, rich;
    // The contents are drawn by chance, so only many draws can show what a chest may hold and what
    // it never does.
    for (int i = 0; i < 2000; ++i) {
        const auto contents = play.scene.gameManager->getLootDrop();
        poor.insert(contents[0]->name);
        rich.insert(contents[1]->name);
    }
    EXPECT_TRUE(poor.contains("junk") && !poor.contains("diamond"));
    EXPECT_TRUE(rich.contains("diamond") && !rich.contains("junk"));
}
