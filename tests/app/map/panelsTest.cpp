// The popups of progress, on the real map.
#include "app/map/mapVisit.h"
#include "common/profile/powerCuts.h"
#include "panels/rankUpHud.h"
#include "panels/unlockHud.h"
#include "profile/museumManager.h"

namespace {

struct MapPanels : MapVisit {
    MapPanels() { skipTutorials(); }

    [[nodiscard]] bool reach(const char* state) {
        return waitUntil([&] { return print("hud")["state"] == state && print("hud")["isHudBusy"] == false; });
    }
    void pressBackKey() {
        game->keys.add({"back", false});
        wait(100);
    }
};

TEST_F(MapPanels, ARankWaitsAfterTheBackKeyAndIsPaidOnceAtItsClaim) {
    profile().completeXPforLevel2();
    const int gold = profile().getGoldTotal();
    openMap();
    ASSERT_TRUE(reach("rankUp"));
    pressBackKey();
    ASSERT_TRUE(reach("mainMenu"));
    EXPECT_EQ(profile().getPlayerCurrentRank(), 1);

    openMap();
    ASSERT_TRUE(reach("rankUp"));
    press("claim");
    pressBackKey();
    ASSERT_TRUE(reach("mainMenu"));
    EXPECT_EQ(profile().getPlayerCurrentRank(), 2);
    EXPECT_EQ(profile().getGoldTotal(), gold + 1000); // with the starter pack
}

TEST_F(MapPanels, TheBackKeyClaimsAScroll) {
    profile().setUnlocks({.type = "scroll", .area = 1});
    openMap();
    ASSERT_TRUE(reach("unlock"));
    pressBackKey();
    EXPECT_TRUE(profile().getAreaUnlocks(2));
    EXPECT_FALSE(profile().getUnlocks());
    EXPECT_TRUE(reach("polaroidMenu"));
}

TEST_F(MapPanels, AnArtifactThatMissedItsShelfIsOfferedAgain) {
    profile().collectArtifact({.area = 1, .level = "2a"});
    profile().saveData();
    openMap();
    ASSERT_TRUE(reach("unlock"));
    press("claim");
    restart();
    openMap();
    ASSERT_TRUE(reach("unlock"));
    press("claim");
    EXPECT_TRUE(waitUntil([&] { return game->museumManager->getTotalClaimedArtifacts() == 1; }));
}

TEST_F(MapPanels, AReplacedScrollOpensItsAreaAndAFindFromNowhereIsDropped) {
    profile().setUnlocks({.type = "scroll", .area = 1});
    profile().setUnlocks({.type = "artifact", .area = 9});
    EXPECT_TRUE(profile().getAreaUnlocks(2));
    openMap();
    ASSERT_TRUE(reach("mainMenu"));
    EXPECT_FALSE(profile().getUnlocks());
    takeLogLines("is dropped");
}

TEST(PanelPowerCuts, ARankIsPaidAndRaisedOrStillWaits) {
    int gold = 0;
    const auto before = [&](Game& game) {
        game.profileManager->completeXPforLevel2();
        gold = game.profileManager->getGoldTotal();
    };
    const auto claim = [](Game& game) { claimRankReward(*game.profileManager, {.isDoubled = false, .gold = 500}); };
    const auto check = [&](Game& game) {
        const ProfileManager& profile = *game.profileManager;
        const bool isClaimed = profile.hasLevelUpBeenClaimed();
        EXPECT_EQ(profile.getPlayerCurrentRank(), isClaimed ? 2 : 1);
        EXPECT_EQ(profile.getGoldTotal(), gold + (isClaimed ? 500 : 0));
    };
    PowerCuts{.before = before, .deed = claim, .check = check}.run();
}

TEST(PanelPowerCuts, AScrollOpensItsAreaOrStillWaits) {
    const GameUnlocks scroll{.type = "scroll", .area = 1};
    const auto check = [](Game& game) {
        EXPECT_NE(game.profileManager->getAreaUnlocks(2), game.profileManager->getUnlocks().has_value());
    };
    PowerCuts{.before = [&](Game& game) { game.profileManager->setUnlocks(scroll); },
              .deed = [&](Game& game) { claimFind(*game.profileManager, scroll); },
              .check = check}
        .run();
}

} // namespace
