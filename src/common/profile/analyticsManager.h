// Keeps the counters and milestones that analytics events report. No screen shows them. Changes stay in memory until
// the profile's `saveData` saves the box "analytics".
#pragma once

#include "base/boxes.h"
#include "base/calendar.h"
#include "profile/analyticsCounters.h"

class Game;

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
    void checkGoldMilestone(double total) { checkMilestones("goldMilestone", 1000, total); }
    void checkDiamondMilestone(double total) { checkMilestones("diamondMilestone", 1, total); }
    void checkMilestones(const std::string& type, double unit, double total);

    Game& game;
    SavedBox& box;
};
