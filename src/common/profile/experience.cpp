// ProfileManager: experience, and the rank-ups that it brings.
#include "profile/profileManager.h"

#include "core/game.h"
#include "profile/playerRankManager.h"
#include "profile/totals.h"

void ProfileManager::loadExperience() {
    playerExperience = profile.get<int>("playerExperience");
    playerLevel = profile.get<int>("playerLevel");
}

void ProfileManager::setPlayerExperience(int amount) {
    playerExperience += amount;
    const bool hasReachedNextRank =
        playerLevel < PlayerRankManager::levelLimit && playerRankManager->getPlayerExpLeftForNextLevel() <= 0;
    if (hasReachedNextRank && hasLevelUpBeenClaimed()) {
        criticalSave.set("claimedLastLevelReward", false);
        game.bus.send(XpRankUp{});
    }
    game.bus.send(XpValueChanged{.value = playerExperience});
}

bool ProfileManager::hasLevelUpBeenClaimed() const {
    return playerLevel == PlayerRankManager::levelLimit || criticalSave.get<bool>("claimedLastLevelReward");
}

void ProfileManager::claimRankUp() {
    criticalSave.set("claimedLastLevelReward", true);
    playerLevel = std::min(playerLevel + 1, PlayerRankManager::levelLimit);
    saveLevel();
    saveExp();
    profile.save();
    game.bus.send(XpRankUpClaimed{});
}

void ProfileManager::completeXPforLevel2() {
    if (playerLevel != 1) return;
    // The whole threshold is added, on top of the experience that the player has.
    playerExperience += playerRankManager->getNecessaryExpForNextLevel();
    game.bus.send(XpValueChanged{.value = playerExperience});
    game.bus.send(XpRankUp{});
    criticalSave.set("claimedLastLevelReward", false);
}

void ProfileManager::saveExp() { profile.set("playerExperience", playerExperience); }

void ProfileManager::saveLevel() { profile.set("playerLevel", playerLevel); }
