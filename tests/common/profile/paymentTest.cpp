/*
 * Makes payments, wins and refills of energy, then checks that a price and what it buys are saved
 * together or not at all. Four of the five tests hand their steps to PowerCuts, which repeats the
 * deed with the disk failing at a later write each round and gives `check` the game that starts
 * afterwards. The remaining test follows a single game and listens to its bus.
 */
#include "common/profile/powerCuts.h"
#include "profile/totals.h"

TEST(Payments, takeThePriceAndGiveTheGoodsOrDoNeither) {
    for (const Fault fault : {Fault::powerCut, Fault::tornCut}) {
        PowerCuts{.before = [](Game& game) { game.profileManager->cashInGold(500); },
                  .deed = [](Game& game) {
                      ProfileManager& profile = *game.profileManager;
                      // The result speaks of the wallet and not of the disk, so it must be true
                      // even in rounds where the save fails.
                      EXPECT_TRUE(profile.pay({.gold = 500}, [&] { profile.setAreaUnlocks(2, true); }));
                  },
                  .check = [](Game& game) {
                      // Both outcomes are allowed, but no mixture: 0 gold with area 2 open, or 500
                      // gold with it shut. A price saved without its goods would leave 0 where 500
                      // is expected.
                      EXPECT_EQ(game.profileManager->getGoldTotal(), game.profileManager->getAreaUnlocks(2) ? 0 : 500);
                  },
                  .fault = fault}.run();
    }
}

TEST(Payments, thatAFullDiskRefusedAreMadeGoodAsAWholeWhenThereIsRoom) {
    PowerCuts{.before = [](Game& game) { game.profileManager->cashInGold(500); },
              .deed = [](Game& game) {
                  ProfileManager& profile = *game.profileManager;
                  EXPECT_TRUE(profile.pay({.gold = 500}, [&] { profile.setAreaUnlocks(2, true); }));
              },
              .check = [](Game& game) {
                  // This is stricter than after a plain power cut. The disk is set to fail again
                  // right after `withRoomAgain`, so the retry made there must already have saved
                  // both sides.
                  EXPECT_EQ(game.profileManager->getGoldTotal(), 0);
                  EXPECT_TRUE(game.profileManager->getAreaUnlocks(2));
              },
              .fault = Fault::full,
              .withRoomAgain = [](Game& game) { EXPECT_TRUE(game.boxes.saveRefused()); }}.run();
}

TEST(Payments, areAnnouncedAfterwardsAndRefusedToAShortWallet) {
    Game game({.resources = RESOURCES});
    ProfileManager& profile = *game.profileManager;
    profile.cashInGold(500);
    std::vector<int> tokensAtEvent;
    Listeners listeners(game.bus);
    // Registered after the 500 gold came in, so that only the payments below can be heard.
    listeners.listen<GoldValueChanged>([&](const auto&) { tokensAtEvent.push_back(profile.getUndoTokens()); });
    const auto give = [&] { profile.addUndoTokens(3); };
    EXPECT_FALSE(profile.pay({.gold = 501}, give));
    EXPECT_FALSE(profile.pay({.gold = 500, .diamonds = 1}, give));
    EXPECT_TRUE(profile.pay({.gold = 500}, give));
    // A single event means that the two refusals announced nothing. Its 8 tokens are the 5 of a
    // new profile plus 3, so the goods were given before the price was announced.
    EXPECT_EQ(tokensAtEvent, std::vector{8});
    EXPECT_EQ(profile.getGoldTotal(), 0);
}

TEST(Payments, forAWinComeOnceHoweverOftenTheLevelIsPlayed) {
    const auto win = [](Game& game) {
        ProfileManager& profile = *game.profileManager;
        const auto found = profile.getProgress(profile.getCurrentPosition()).keysFound;
        // Four missing keys are worth 400 gold the first time. Once they are stored, the same win
        // is worth 0, which keeps the total at 400 below.
        const int newKeys = int(std::ranges::count(found, false));
        profile.passLevel({.gold = 100 * newKeys, .stars = 4, .isPerfect = true, .keysFound = std::vector(4, true)}, Mode::artifact);
    };
    PowerCuts{.before = [](Game&) {},
              .deed = win,
              .check = [&](Game& game) {
                  const ProfileManager& profile = *game.profileManager;
                  EXPECT_EQ(profile.getGoldTotal(), profile.checkForUpdates() ? 400 : 0);
                  win(game);
                  EXPECT_EQ(profile.getGoldTotal(), 400);
                  EXPECT_TRUE(profile.getUnlocks());
              }}.run();
}

TEST(Payments, ofALifeThatTimeBringsComeOnce) {
    constexpr double start = 1.8e9, later = start + 1300; // seconds
    PowerCuts{.before = [](Game& game) {
                  game.calendar.time = start;
                  game.profileManager->setEnergyPointsAndTimer(-4);
              },
              .deed = [](Game& game) {
                  game.calendar.time = later;
                  game.profileManager->getEnergyPointsAndTimer();
              },
              .check = [](Game& game) {
                  game.calendar.time = later;
                  // 5 - 4 leaves 1 point, and 1300 seconds bring one more at 1200 seconds each. If
                  // the point were saved without its clock, it would be granted again here and
                  // make 3.
                  EXPECT_EQ(game.profileManager->getEnergyPointsAndTimer().energyPointsCurrent, 2);
              }}.run();
}
