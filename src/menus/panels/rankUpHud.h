// The popup of a new rank: the top bar's badge changes over it, the number rolls on, and the reward is paid.
#pragma once

#include "museum/rewardColumns.h"
#include "panels/rankShine.h"

class RankUpHud final : public PanelBoard {
public:
    /// For the rank that the player holds, and is about to leave.
    RankUpHud(GameHud& hud, double width);

    static constexpr double badgeY = -231; ///< in the units of `view`
    static constexpr double badgeScale = 1.3;
    /// The rank's label and the coins, which lie over the badge. Its origin is the badge's middle.
    const View view_over;

    void initialize() { columns.initialize(); }
    void animateBadge();
    /// The badge ends as that of the rank which the profile holds, claimed or not.
    void hideBadge();

private:
    void createRankLabel();
    void rollNumber();
    void turnBadgeBack(double when);
    void playBadge(const std::string& animation);

    const int rank;
    const std::string levelUp; ///< The names of the badge's animations begin so.
    const Ref<Group> coinGroup = std::make_shared<Group>();
    RankShine shine;
    RewardColumns columns;
    const Ref<Group> rankLabel = std::make_shared<Group>();
    DropShadowText word, oldNumber, newNumber;
    Timers timers;
};

/// Pays the gold and raises the rank in one save.
void claimRankReward(ProfileManager& profile, const RewardChoice& choice);
