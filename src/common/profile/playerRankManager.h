// The 21 ranks: how much experience each needs, where experience comes from, and what a rank-up pays.
// The profile keeps the player's own rank and experience.
#pragma once

#include <string>

class ProfileManager;

/// What the treasure map gives experience for.
enum class XpSource { path, stageUnlock, star, crown, artifact };

struct RankReward {
    std::string_view type;
    int value;
};

/// The experience bar is filled to (next - current) / next.
struct ExpNumbers {
    int current; ///< the experience that is still missing for the next rank
    int next;    ///< the experience between this rank and the next
};

class PlayerRankManager {
public:
    static constexpr int levelLimit = 21; ///< the top rank

    explicit PlayerRankManager(ProfileManager& profile) : profile(profile) {}

    static int getXpValues(XpSource source);
    /// The reward for leaving this rank.
    static RankReward getReward(int rank);

    void addExperience(int amount);
    int getPlayerCurrentLevel() const;
    std::string getPlayerNextLevel() const;  ///< its number, or "MAX" at the top rank
    int getNecessaryExpForNextLevel() const; ///< 0 at the top rank
    int getPlayerTotalExperience() const;
    int getPlayerExpLeftForNextLevel() const;
    /// At the top rank both numbers are the experience left.
    ExpNumbers getExpNumbersForLevelPanel() const;

private:
    bool isAtTop() const { return getPlayerCurrentLevel() == levelLimit; }

    ProfileManager& profile;
};
