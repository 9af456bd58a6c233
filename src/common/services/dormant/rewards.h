// Two kinds of reward that no screen offers: for the number of friends, and for playing day after day.
#pragma once

#include "base/calendar.h"

#include <optional>
#include <string_view>
#include <variant>

class Game;

struct FriendReward {
    int tier; ///< the number of friends that earns it
    std::string_view text, type;
    std::variant<int, std::string_view> ammount; ///< gold, or the id of an outfit
};

/// Returns the reward that follows the one which so many friends have earned, or nothing after the last.
std::optional<FriendReward> getNextFriendRewards(int friendCount = 7);

/// Counts the days of a streak, in memory only.
class DailyRewardManager {
public:
    explicit DailyRewardManager(Game& game) : game(game) {}

    void saveFirstDayDate();
    /// A day that was left out starts a new streak.
    void updateDay();
    void resetDays();
    int getCurrentDay() const { return currentDay; } ///< of the streak, from 1
    bool isNewDay() const;
    /// True on every day until `popUpIsShown` has been called on that day.
    bool canShowPopUp();
    void popUpIsShown();

private:
    Game& game;
    std::optional<Date> firstDayDate;
    Date lastDayDate;
    int currentDay = 1;
    bool isDailyRewardGiven = false;
};
