/*
 * Checks that experience depends on what a player has taken and not on the order or number of
 * wins, and that a total saved too low is raised at the start. Player drives a real profile
 * through all levels, ranks, museum profits and outfits. Its steps build on each other: wins earn
 * the ranks and artifacts, and these the outfits.
 */
#include "core/game.h"
#include "profile/artifactData.h"
#include "profile/levelGraph.h"
#include "profile/museumManager.h"
#include "profile/playerRankManager.h"
#include "profile/profileManager.h"
#include "profile/skinShopData.h"

#include <gtest/gtest.h>

namespace {

// The sum over areas 1 to 4 with everything taken. It has to change whenever their levels or the
// rewards do.
constexpr int experienceOfAllLevels = 28'850;

struct Player {
    void win(int area, const std::string& level, bool takesAll) {
        profile.changeArea(area);
        profile.changeLevel(level);
        const bool hasArtifact = artifactData::findEntry(profile.getCurrentPosition());
        if (hasArtifact && takesAll) profile.collectArtifact(profile.getCurrentPosition());
        // A full win has 4 stars in an artifact level and 3 elsewhere, and any other win has 1.
        // The artifact is collected first, so the profile already owns it when the level is
        // passed.
        profile.passLevel({.stars = !takesAll ? 1 : hasArtifact ? 4 : 3, .isPerfect = takesAll},
                          hasArtifact ? Mode::artifact : Mode::normal);
    }
    void winAllLevels(bool takesAll) {
        for (int area = 1; area <= 4; ++area) {
            for (const LevelEntry& level : LevelGraph(game.files, area).levels) win(area, level.name, takesAll);
        }
    }
    // Needed before buyAllOutfits, which compares the current rank with the one that each outfit
    // asks for.
    void claimAllRanks() {
        while (!profile.hasLevelUpBeenClaimed()) profile.claimRankUp();
    }
    /// With what the museum earns in half a year.
    void buyAllOutfits() {
        MuseumManager& museum = *game.museumManager;
        museum.initialize();
        for (const artifactData::Entry& artifact : artifactData::getArtifactList()) {
            if (artifact.index && artifactData::isFound(profile, artifact)) museum.claimArtifact(artifact.pack, *artifact.index);
        }
        // Two visits a day for 180 days. The wallet of the museum has a cap, so a single visit
        // after half a year would bring far less.
        for (int visit = 0; visit < 2 * 180; ++visit) {
            game.calendar.time += 12 * 3600;
            const int earned = museum.getProfitProgress().totalAmmount;
            museum.collectProfit(earned, earned);
        }
        for (const Outfit& outfit : skins) {
            const std::string product(outfit.productID);
            // An outfit that the player already owns must not be paid for again.
            if (profile.getPurchasedOutfits(product)) continue;
            EXPECT_GE(profile.getPlayerCurrentRank(), outfit.rank) << outfit.name;
            EXPECT_TRUE(profile.pay({.gold = outfit.gold}, [&] { profile.purchaseOutfitCurrency(product); })) << outfit.name;
        }
    }

    Game game{{.resources = RESOURCES}};
    ProfileManager& profile = *game.profileManager;
};

} // namespace

TEST(Experience, isTheSameForAllWhoHaveTakenEverything) {
    Player atOnce, later;
    atOnce.winAllLevels(true);
    later.winAllLevels(false);
    EXPECT_LT(later.profile.getPlayerExperience(), experienceOfAllLevels);
    // The second round pays only what the first left open, so both players must end with the same
    // sum.
    later.winAllLevels(true);
    for (Player* player : {&atOnce, &later}) {
        EXPECT_EQ(player->profile.getPlayerExperience(), experienceOfAllLevels);
        player->claimAllRanks();
        player->buyAllOutfits();
        player->winAllLevels(true);
        EXPECT_EQ(player->profile.getPlayerExperience(), experienceOfAllLevels) << "a replay adds nothing";
    }
}

TEST(Experience, thatAnOlderVersionLostComesBackAtTheStart) {
    const auto startWith = [](int experience) {
        // The boxes are filled in `prepare`, so the profile already finds them when it is built.
        return Game({.resources = RESOURCES, .prepare = [=](Engine& engine) {
                         SavedBox& profile = engine.boxes.box("profile");
                         engine.boxes.box("progress").set("1-1-1", LevelProgress{.stars = 3, .passed = true});
                         profile.set("updates", Updates{.levelToGrab = "1-1-2", .newProgress = {.stars = 1, .passed = true}});
                         profile.set("playerExperience", experience);
                     }})
            .profileManager->getPlayerExperience();
    };
    const int earned = startWith(0);
    // Level 1-1-1 counts with 3 stars and the waiting update for 1-1-2 with 1, which makes the 4
    // stars and 2 levels of this sum: 350 + 200 + 80 = 630 at least.
    EXPECT_GE(earned, 350 + 4 * 50 + 2 * (30 + 10));
    EXPECT_EQ(startWith(earned - 1), earned);
    EXPECT_EQ(startWith(9000), 9000) << "it is never lowered";
}
