// Keeps the counters and milestones that analytics events report. No screen shows them. Changes stay in memory until
// the profile's `saveData` saves the box "analytics".
#pragma once

#include "base/keyedBox.h"
#include "profile/analyticsCounters.h"

#include <cmath>

class Game;

constexpr std::size_t rewardedVideoMilestoneCount = 7;

namespace savedKeys {
using Milestones = std::vector<double>;
inline Milestones goldMilestones() { return {1, 2, 4, 8, 15, 25, 50, 75, 100, 200}; } // thousands
inline Milestones diamondMilestones() { return {100, 200, 500, 750, 1000, 2000, 5000, 10000}; }
inline std::vector<bool> noneReported() { return std::vector<bool>(rewardedVideoMilestoneCount); }
inline Date neverChecked() { return {.day = -1}; }
inline Value secondsNow(const Calendar& calendar) { return std::floor(calendar.time); }

/// The box "analytics" holds the counters too.
inline constexpr KeyRow analytics[] = {
    {.key = "firstPlayTimestamp", .initial = now},
    {.key = "goldMilestones", .initial = made<goldMilestones>},
    {.key = "diamondMilestones", .initial = made<diamondMilestones>},
    {.key = "rewardedVideosMilestones", .initial = made<noneReported>},
    {.key = "lastDayLogged", .initial = {typeOf<double>, secondsNow}}, // since the epoch
    {.key = "lastTimeCheckedLastDayLogged", .initial = made<neverChecked>},
};
} // namespace savedKeys

class AnalyticsManager {
public:
    explicit AnalyticsManager(Game& game);

    void add(Counter counter) { add(counter, counter->step); }
    void add(Counter counter, double amount);
    double get(Counter counter) const;
    void clear(Counter counter); ///< to 0, whatever its default

    /// These two know the areas 1 to 5. For another area the first does nothing, and the second returns nothing.
    void addLivesSpentPolaroid(int area);
    std::optional<double> getLivesSpentPolaroid(int area) const;

    Date getFirstPlayTimeStamp() const;
    void setLastDayLogged();
    double getLastDayLogged() const; ///< seconds since the epoch
    void setLastTimeCheckedLastDayLogged();
    Date getLastTimeCheckedLastDayLogged() const; ///< Its day is -1 until the first check.

    /// One flag for each of the seven milestones, true once it has been reported.
    std::vector<bool> getRewardedVideoMilestones() const;
    void setRewardedVideoMilestones(const std::vector<bool>& flags);

    void saveData();

private:
    void followChain(Chain chain, double total);
    void checkGoldMilestone(double total) { checkMilestones("goldMilestones", "goldMilestone", 1000, total); }
    void checkDiamondMilestone(double total) { checkMilestones("diamondMilestones", "diamondMilestone", 1, total); }
    void checkMilestones(KeyOf<savedKeys::analytics, std::vector<double>> key, const char* type, double unit,
                         double total);

    Game& game;
    SavedBox& counters;
    KeyedBox<savedKeys::analytics> box; ///< the same one
};
