/*
 * Checks the artifact catalogue against the levels, and the museum that earns gold from claimed
 * artifacts. A find goes into the profile, a claim raises rate and cap, and from then on the
 * wallet grows with the calendar until it is full or collected. The tests move the calendar by
 * hand and watch the wallet, the saved box and the events on the bus. Rates are per minute, so 1.5
 * means a coin every 40 seconds.
 */
#include "profile/museumManager.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "profile/profileManager.h"

#include <gtest/gtest.h>

using namespace artifactData;

namespace {

class MuseumEconomy : public testing::Test {
protected:
    MuseumEconomy() {
        // A fixed start makes each wallet depend only on the seconds a test adds. The listeners
        // are in place before initialize, so nothing it announces could be missed.
        game.calendar.time = 1'800'000'000;
        listeners.listen<MuseumWillBeFull>([this](const MuseumWillBeFull& event) { notices.push_back(event.seconds); });
        listeners.listen<CollectMuseumProfit>(
            [this](const CollectMuseumProfit& event) { popups.push_back(event.params.ammount); });
        museum.initialize();
    }

    const Entry& find(std::string_view name) {
        // The name must be in the list, since the result of the search is dereferenced unchecked.
        // The level must be a single text, because std::get throws on any other alternative.
        const Entry& entry = *std::ranges::find(getArtifactList(), name, &Entry::name);
        profile.collectArtifact({.area = entry.area, .level = std::string(std::get<std::string_view>(entry.level))});
        return entry;
    }
    void claim(std::string_view name) {
        const Entry& entry = find(name);
        museum.updateMuseumData();
        museum.claimArtifact(entry.pack, *entry.index);
    }
    // Moves only the calendar, not the game's timers. Negative seconds set the clock back.
    int walletAfter(double seconds) {
        game.calendar.time += seconds;
        return museum.getProfitProgress().totalAmmount;
    }

    Game game{{.resources = RESOURCES}};
    ProfileManager& profile = *game.profileManager;
    MuseumManager& museum = *game.museumManager;
    // A reference, so it shows the new figures after each claim without being fetched again.
    const MuseumHudData& data = museum.getMuseumHudData();
    SavedBox& box = game.boxes.box("museum");
    Listeners listeners{game.bus};
    std::vector<double> notices;
    std::vector<int> popups;
};

} // namespace

TEST(ArtifactCatalogue, matchesTheArtifactLevelsThatShip) {
    const Files files(RESOURCES);
    int artifactLevels = 0;
    for (int area = 1; area <= areaCount; ++area) {
        for (int number = 1; number <= levelCount; ++number) {
            for (const char* letter : {"", "a", "b", "c", "d", "e"}) {
                const CurrentPosition place{.area = area, .level = std::to_string(number) + letter};
                if (!hasStage(files, place)) continue;
                const bool isArtifactLevel = loadStage(files, place)->properties.mode == Mode::artifact;
                // Works both ways: an artifact level without an entry fails, and so does an entry
                // whose level has another mode.
                EXPECT_EQ(findEntry(place) != nullptr, isArtifactLevel) << area << '/' << place.level;
                artifactLevels += isArtifactLevel;
            }
        }
    }
    // Without this the test would pass even if no level file were found.
    EXPECT_GT(artifactLevels, 0);
}

TEST_F(MuseumEconomy, catalogueTellsAreasApartAndNeverFindsThoseOfArea5) {
    EXPECT_EQ(getArtifact({.area = 2, .level = "9a"}).name, "dinoRibs");
    EXPECT_EQ(getArtifact({.area = 3, .level = "9a"}).name, "romanStandard");
    EXPECT_EQ(getArtifact({.area = 5, .level = "5"}).name, "paintingMona");
    EXPECT_EQ(getArtifact({.area = 5, .level = "5"}).pack, 3);
    EXPECT_EQ(getArtifactIndex("hatWig"), 3);
    EXPECT_FALSE(getArtifactIndex("teapot"));

    // This find is counted nowhere: below, the only flag set and the only artifact owned come from
    // hatCleo.
    profile.collectArtifact({.area = 5, .level = "10"});
    find("hatCleo");
    EXPECT_EQ(setupPacks(profile)[2].found, (std::vector{false, true, false, false, false}));
    EXPECT_EQ(getArtifactCount(profile).owned, 1);
    EXPECT_EQ(getArtifactCount(profile).total, 15);
    EXPECT_EQ(profile.getArtifactsByArea(4).won, 1);
    EXPECT_EQ(profile.getArtifactsByArea(5).won, 0);
}

TEST_F(MuseumEconomy, thirdFindCompletesAPackInTheStatistics) {
    const auto isCompleted = [&] { return game.boxes.box("stats").get<Value>("artifactPacks")[1]["completed"] == true; };
    // Three finds, but the painting belongs to another pack, so the dinosaur still lacks its head.
    find("dinoClaw"), find("paintingMona"), find("dinoRibs");
    EXPECT_FALSE(isCompleted());
    find("dinoHead");
    EXPECT_TRUE(isCompleted());
}

TEST_F(MuseumEconomy, claimsRaiseRateAndCap) {
    EXPECT_FALSE(data.profitData.isComplete.has_value());
    // Each row adds to those before it. The first fills its cap after 350 / 1.5 minutes, which is
    // 14000 seconds, and the second after 400 / 3.25 minutes, about 7384.6 seconds.
    const struct {
        std::string_view name;
        double rate;
        int cap;
        double secondsToFull; ///< 0: not looked at
    } claims[] = {
        {"dinoClaw", 1.5, 350, 14000},   {"paintingMona", 3.25, 400, 7384.6}, {"dinoHead", 3.75, 400, 0},
        {"dinoRibs", 4.25, 550, 0},      {"hatWig", 6.25, 600, 0},            {"hatCleo", 7.25, 600, 0},
        {"hatIndian", 8.25, 800, 0},     {"paintingSon", 9, 800, 0},          {"paintingScream", 9.75, 950, 0},
        {"romanCoin", 12, 1000, 0},      {"romanColumn", 13.25, 1000, 0},     {"romanStandard", 14.5, 1250, 5367.4},
    };
    for (const auto& [name, rate, cap, secondsToFull] : claims) {
        SCOPED_TRACE(name);
        claim(name);
        EXPECT_EQ(data.totalRate, rate);
        EXPECT_EQ(data.totalCap, cap);
        if (secondsToFull > 0) {
            EXPECT_NEAR(notices.back(), secondsToFull, 0.1);
        }
    }
    EXPECT_EQ(notices.size(), 12u) << "only claims and collections ask for a notification";
    EXPECT_EQ(museum.getTotalClaimedArtifacts(), 12);
}

TEST_F(MuseumEconomy, claimBanksAtTheOldRateAndARestartFindsIt) {
    claim("dinoClaw");
    // 420 seconds are ten coins of 40 seconds each, with 20 seconds over.
    EXPECT_EQ(walletAfter(420), 10);
    claim("dinoHead"); // with half of the next coin earned: 20 s
    EXPECT_EQ(box.get<Value>("leftOverAmmount"), decode(R"({"totalGold": 10, "1": 20})"));
    claim("paintingMona");
    // The head raises the first pack to 2 a minute, a coin every 30 seconds. With the 20 seconds
    // kept, 9 more make 29 and earn nothing, and the next one completes the coin.
    EXPECT_EQ(walletAfter(9), 10);
    EXPECT_EQ(walletAfter(1), 11) << "the first pack kept its seconds";

    // Sends the value through its text form, as saving and loading would, before a second manager
    // reads it.
    box.set("leftOverAmmount", *decode(encode(box.get<Value>("leftOverAmmount"))));
    MuseumManager restarted(game);
    restarted.initialize();
    EXPECT_EQ(restarted.getMuseumHudData().totalAmmount, 11);

    museum.collectProfit(11, 11);
    EXPECT_EQ(profile.getGoldTotal(), 11);
    // Collecting also drops the seconds already begun. The painting needs about 34 for a coin and
    // would have 39 with its earlier 10.
    EXPECT_EQ(walletAfter(29), 0);
}

TEST_F(MuseumEconomy, announcesTheAmountThatIsReallyThere) {
    claim("dinoClaw");
    // The step is in milliseconds, so this is exactly the time in which the first claim fills its
    // cap.
    game.step(14000 * 1000); // the timer ends, and nobody has computed the wallet since it was empty
    museum.setCanShowPopup(true);
    EXPECT_EQ(popups, std::vector{350});

    // The cap rises from 350 to 400, so the wallet with its 350 is no longer full and there is
    // nothing to announce.
    claim("paintingMona"); // the cap grows past the wallet
    museum.setCanShowPopup(true);
    EXPECT_EQ(popups.size(), 1u);

    game.calendar.time += 1e6; // the device slept, and no timer ran
    museum.setCanShowPopup(true);
    EXPECT_EQ(popups, (std::vector{350, 400}));
}

TEST_F(MuseumEconomy, clockSetBackTakesNothing) {
    claim("dinoClaw");
    walletAfter(4000);
    claim("paintingMona");
    // 4000 seconds had earned 100 coins, and going back an hour leaves them. The next 40 seconds
    // count from the new time: one coin from each of the two packs.
    EXPECT_EQ(walletAfter(-3600), 100);
    EXPECT_EQ(walletAfter(40), 102) << "it doesn't wait until the clock comes by again";
    claim("dinoHead");
    EXPECT_EQ(data.totalAmmount, 102);
}

TEST_F(MuseumEconomy, whatComesInWhileThePopupStandsStays) {
    claim("dinoClaw");
    EXPECT_EQ(walletAfter(480), 12);
    game.calendar.time += 8 * 3600;
    // The player was shown 12 and gets them doubled, but only the 12 leave the wallet. Meanwhile
    // eight hours would have earned 720 more, so it stood at its cap of 350.
    museum.collectProfit(12, 24);
    EXPECT_EQ(profile.getGoldTotal(), 24);
    EXPECT_EQ(walletAfter(0), 350 - 12);
}

TEST_F(MuseumEconomy, ignoresWhatMakesNoSenseInItsBox) {
    find("dinoClaw");
    // Only artifact 1 of pack 1 is valid here. The pack has no fourth, 0 and 9 are no packs, and 7
    // is no record. The two claims below are ignored as well, so the count stays at 1.
    box.set("claimedArtifacts", *decode(R"({"1": {"1": true, "4": true}, "0": [true], "9": [true], "2": 7})"));
    box.set("leftOverAmmount", *decode(R"({"totalGold": "much", "1": [3]})"));
    box.set("lastCollectedTime", *decode(R"({"year": "long ago"})"));
    museum.claimArtifact(5, 1);
    museum.claimArtifact(1, 0);
    museum.updateMuseumData();
    EXPECT_EQ(museum.getTotalClaimedArtifacts(), 1);
    // The unreadable time and leftovers count as a fresh start, so 40 seconds bring exactly one
    // coin.
    EXPECT_EQ(walletAfter(40), 1);
}

TEST_F(MuseumEconomy, hasNewsWhileAFindIsUnclaimed) {
    find("hatWig");
    museum.updateMuseumData();
    EXPECT_TRUE(profile.getScreenUpdates("museum"));
    // Pack 3, index 3 is the hatWig found above. As no other find is waiting, its claim takes the
    // news away.
    museum.claimArtifact(3, 3);
    EXPECT_FALSE(profile.getScreenUpdates("museum"));
}
