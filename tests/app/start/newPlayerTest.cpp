/*
 * Plays a new player's first visit from a recorded script, with tiny films in place of the full
 * ones, and then compares the order of the screens and the profile that the visit leaves behind.
 */
#include "app/visit.h"
#include "films.h"
#include "profile/museumManager.h"

#include <fstream>

TEST(NewPlayer, isLedFromTheLogoToHisFirstArtifact) {
    const TinyFilms films;
    std::ifstream file(PROJECT "/tests/app/start/newPlayer.txt");
    const Visit visit({std::istreambuf_iterator<char>(file), {}}, {}, Files(films.folder));
    // A script that broke off would make the later checks fail for other reasons, so the test ends
    // here and names the lines.
    ASSERT_FALSE(visit.script.hasFailed()) << "in lines " << visit.all("error", "line");

    EXPECT_EQ(visit.all("hudState", "state"),
              "victoryMenu nonInteractive tutorial nonInteractive tutorial mainMenu "
              "victoryMenu nonInteractive nonInteractive tutorial rankUp tutorial mainMenu "
              "victoryMenu nonInteractive nonInteractive unlock museumMenu mainMenu");
    EXPECT_EQ(visit.all("print map", "forceButton"), "2 2a false");

    ProfileManager& profile = visit.profile();
    // Only the level is named, so its place keeps the default world and area.
    for (const char* level : {"1", "2", "2a"}) EXPECT_TRUE(profile.getProgress({.level = level}).isPerfect) << level;
    for (const char* flag : {"unlockedMap", "unlocked_1-2", "passed_1-2", "unlocked_1-2a"})
        EXPECT_TRUE(profile.getScreenTutorials(flag)) << flag;
    EXPECT_EQ(profile.getPlayerCurrentRank(), 2);
    EXPECT_EQ(visit.game.museumManager->getTotalClaimedArtifacts(), 1);
}
