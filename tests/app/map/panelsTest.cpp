// The popups of progress, on the real map.
#include "app/map/mapVisit.h"
#include "common/profile/powerCuts.h"
#include "panels/rankUpHud.h"
#include "panels/unlockHud.h"
#include "profile/museumManager.h"

namespace {

struct MapPanels : MapVisit {
    MapPanels() { skipTutorials(); }

    // The state alone won't do: isHudBusy has to be false as well, so that a press made after a
    // true result meets a HUD that says it is idle.
    [[nodiscard]] bool reach(const char* state) {
        return waitUntil([&] { return print("hud")["state"] == state && print("hud")["isHudBusy"] == false; });
    }
    void pressBackKey() {
        game->keys.add({"back", false});
        wait(100);
    }
};

// The back key ends the first opening and leaves rank 1, so the second has to offer the same rank
// again. There the back key follows the claim at once, and a second payment would show as more
// than gold + 1000.
TEST_F(MapPanels, ARankWaitsAfterTheBackKeyAndIsPaidOnceAtItsClaim) {
    profile().setPlayerExperience(350);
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

TEST_F(MapPanels, TheHighestRankOffersNoFurtherOne) {
    profile().saveData();
    // Written straight into the boxes, past the profile manager, so they are saved here and take
    // effect through restart().
    game->boxes.box("profile").set("playerLevel", 21);
    game->boxes.box("criticalSave").set("claimedLastLevelReward", false);
    for (const char* box : {"profile", "criticalSave"}) game->boxes.box(box).save();
    restart();
    openMap();
    ASSERT_TRUE(reach("mainMenu"));
    EXPECT_EQ(profile().getPlayerCurrentRank(), 21);
    EXPECT_EQ(hudStates.find("rankUp"), std::string::npos);
}

TEST_F(MapPanels, WhatWasChosenInTheSettingsIsKeptWhenTheGameEndsInThem) {
    openMap();
    // The route ends inside the settings and the power goes at once, so each choice has to be on
    // the disk without any closing step.
    route({"settings", "sound", "music", "controls", "language", "pt_br"});
    restartAfterPowerCut();
    const Options options = profile().getOptions();
    EXPECT_FALSE(options.sound || options.music);
    EXPECT_EQ(options.language + ' ' + options.controls, "pt_br touch");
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

TEST(PanelPowerCuts, AnArtifactIsOnItsShelfOrIsOfferedAgain) {
    // A fixture made by hand, one to a round, so that each cut meets a new visit. TestBody has to
    // be there because the base class leaves it abstract.
    struct Visit final : MapPanels {
        void TestBody() override {}
        bool isShelved() { return game->museumManager->isClaimed(1, 1); }
        void claim() {
            openMap();
            ASSERT_TRUE(reach("unlock"));
            readNotices();
            press("claim");
            ASSERT_TRUE(waitUntil([&] { return isShelved(); }));
        }
    };
    int offeredAgain = 0;
    for (int write = 1;; ++write) {
        SCOPED_TRACE(write);
        Visit visit;
        visit.profile().collectArtifact({.area = 1, .level = "2a"});
        visit.profile().setUnlocks({.type = "artifact", .area = 1, .level = "2a"});
        visit.profile().saveData();
        // Armed after the preparations are saved, so write 1 is the first write of opening the map
        // and claiming. A round in which nothing fails means that there are fewer writes than
        // that, and the loop has tried them all.
        visit.disk.failAt(write, Fault::powerCut);
        visit.claim();
        if (!visit.disk.hasFailed) break;

        visit.restartAfterPowerCut();
        if (visit.isShelved()) continue;
        ++offeredAgain;
        visit.claim();
    }
    EXPECT_GT(offeredAgain, 2);
    takeLogLines("is not saved");
}

TEST_F(MapPanels, AReplacedScrollOpensItsAreaAndAFindFromNowhereIsDropped) {
    profile().setUnlocks({.type = "scroll", .area = 1});
    // Takes the place of the waiting scroll, which must open area 2 at that moment, before the map
    // is opened.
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
        game.profileManager->setPlayerExperience(350);
        gold = game.profileManager->getGoldTotal();
    };
    const auto claim = [](Game& game) { claimRankReward(*game.profileManager, {.isDoubled = false, .gold = 500}); };
    const auto check = [&](Game& game) {
        const ProfileManager& profile = *game.profileManager;
        const bool isClaimed = profile.hasLevelUpBeenClaimed();
        // Rank and gold hang on the same flag: claimed means rank 2 and 500 more, unclaimed means
        // rank 1 and nothing. A cut that kept one without the other fails one of these two lines.
        EXPECT_EQ(profile.getPlayerCurrentRank(), isClaimed ? 2 : 1);
        EXPECT_EQ(profile.getGoldTotal(), gold + (isClaimed ? 500 : 0));
    };
    PowerCuts{.before = before, .deed = claim, .check = check}.run();
}

TEST(PanelPowerCuts, AScrollOpensItsAreaOrStillWaits) {
    const GameUnlocks scroll{.type = "scroll", .area = 1};
    const auto check = [](Game& game) {
        // Exactly one of the two may hold: both true would offer a used scroll again, both false
        // would lose it.
        EXPECT_NE(game.profileManager->getAreaUnlocks(2), game.profileManager->getUnlocks().has_value());
    };
    PowerCuts{.before = [&](Game& game) { game.profileManager->setUnlocks(scroll); },
              .deed = [&](Game& game) { claimFind(*game.profileManager, scroll); },
              .check = check}
        .run();
}

} // namespace
