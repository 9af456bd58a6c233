/*
 * Finds the next reward for friends in a table, and follows a streak of days from its first and
 * last dates. `canShowPopUp` and `popUpIsShown` both bring the day up to date before they touch
 * `isDailyRewardGiven`, so the mark is never read or set for an earlier day.
 */
#include "services/dormant/rewards.h"

#include "core/game.h"
#include "core/timeStampUtility.h"
#include "services/notificationsManager.h"

namespace {

// The tiers must rise, because the search keeps the last match and returns the row after it.
constexpr FriendReward friendRewards[] = {
    {1, "Earn 500 gold!", "gold", 500},
    {3, "Earn 1000 gold!", "gold", 1000},
    {5, "Win a Free Outfit!", "outfit", "tuxedo"},
    {10, "Earn 2000 gold!", "gold", 2000},
    {20, "Earn 5000 gold!", "gold", 5000},
    {30, "Earn 5000 gold!", "gold", 5000},
    {40, "Earn 5000 gold!", "gold", 5000},
    {80000, "No more rewards!", "none", 0},
};

/// A tier this far below the number of friends, or further, does not count as earned.
constexpr int tooFarBelow = 100;

} // namespace

std::optional<FriendReward> getNextFriendRewards(int friendCount) {
    const FriendReward* earned = friendRewards;
    for (const FriendReward& reward : friendRewards) {
        // For 7 friends the tiers 1, 3 and 5 match, so 5 is kept and the reward for 10 is
        // returned.
        if (reward.tier <= friendCount && friendCount - reward.tier < tooFarBelow) earned = &reward;
    }
    if (earned + 1 == std::end(friendRewards)) return {};
    return earned[1];
}

void DailyRewardManager::saveFirstDayDate() {
    firstDayDate = lastDayDate = game.calendar.now();
    currentDay = 1;
}

void DailyRewardManager::updateDay() {
    if (!firstDayDate) return saveFirstDayDate();
    const Date now = game.calendar.now();
    currentDay = int(getDifferenceInDays(*firstDayDate, now)) + 1;
    const double daysSinceLast = getDifferenceInDays(lastDayDate, now);
    // Played on Monday and next on Thursday, the difference is 3 and the streak restarts at day 1.
    // On the same day it is 0 and the mark stays.
    if (daysSinceLast > 1) {
        resetDays();
    } else if (daysSinceLast == 1) {
        lastDayDate = now;
        isDailyRewardGiven = false;
    }
}

void DailyRewardManager::resetDays() {
    saveFirstDayDate();
    isDailyRewardGiven = false;
}

bool DailyRewardManager::isNewDay() const { return getDifferenceInDays(lastDayDate, game.calendar.time) > 0; }

bool DailyRewardManager::canShowPopUp() {
    updateDay();
    return !isDailyRewardGiven;
}

void DailyRewardManager::popUpIsShown() {
    updateDay(); // The mark belongs to today, even if the day has changed since the last question.
    isDailyRewardGiven = true;
    game.notificationsManager->cancelNotification(NotificationType::dailyRewards);
}
