// ProfileManager: experience, and the rank-ups that it brings.
#include "profile/profileManager.h"

#include "core/game.h"
#include "profile/earnedExperience.h"
#include "profile/playerRankManager.h"
#include "profile/totals.h"

#include <algorithm>

/// Raises what is stored to what the records are worth, since older versions lost some of it.
void ProfileManager::loadExperience() {
    playerExperience = profile.get<int>("playerExperience");
    playerLevel = profile.get<int>("playerLevel");
    const int gained = std::max(0, earnedExperience(game, *this) - playerExperience);
    saveTogether([&] {
        if (checkForUpdates()) hideExperience(game, hiddenExperience(game) + gained); // The map shows it with the win.
        setPlayerExperience(gained);
    });
}

void ProfileManager::setPlayerExperience(int amount) {
    playerExperience += amount;
    // A rank-up waits for as long as the experience suffices for the next rank.
    const bool isDue =
        playerLevel < PlayerRankManager::levelLimit && playerRankManager->getPlayerExpLeftForNextLevel() <= 0;
    if (isDue == criticalSave.get<bool>("claimedLastLevelReward")) {
        criticalSave.set("claimedLastLevelReward", !isDue);
        if (isDue) afterSaving([this] { game.bus.send(XpRankUp{}); });
    }
    if (amount == 0) return;
    saveExp();
    afterSaving([this, total = playerExperience] { game.bus.send(XpValueChanged{.value = total}); });
}

bool ProfileManager::hasLevelUpBeenClaimed() const {
    return playerLevel == PlayerRankManager::levelLimit || criticalSave.get<bool>("claimedLastLevelReward");
}

void ProfileManager::claimRankUp() {
    saveTogether([this] {
        criticalSave.set("claimedLastLevelReward", true);
        playerLevel = std::min(playerLevel + 1, PlayerRankManager::levelLimit);
        saveLevel();
        afterSaving([this] { game.bus.send(XpRankUpClaimed{}); });
        setPlayerExperience(0); // It may suffice for one more.
        profile.save();
    });
}

void ProfileManager::completeXPforLevel2() {
    if (playerLevel == 1) showExperience(game, rankLessonXp); // He has had it since he won the level.
}

void ProfileManager::saveExp() { profile.set("playerExperience", playerExperience); }

void ProfileManager::saveLevel() { profile.set("playerLevel", playerLevel); }
