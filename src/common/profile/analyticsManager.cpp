/*
 * Keeps running totals in the saved box "analytics" and lets each counter's row decide what
 * follows an addition. `add` stores the new total and hands it to `followChain`, which may call
 * `add` for a broader counter, check milestones or log the day. `counters` and `box` are two views
 * of that one box, so a change through either belongs to the same save. Apart from the
 * constructor, only `saveData` saves here.
 */
#include "profile/analyticsManager.h"

#include "core/game.h"
#include "profile/analyticsEvent.h"

namespace {

std::optional<Counter> livesSpentIn(int area) {
    constexpr Counter byArea[] = {"livesSpentPolaroid1", "livesSpentPolaroid2", "livesSpentPolaroid3",
                                  "livesSpentPolaroid4", "livesSpentPolaroid5"};
    // `std::ssize` is signed, so the comparison with an int holds for negative areas too. Areas 0
    // and 6 both give nothing.
    if (area < 1 || area > std::ssize(byArea)) return {};
    return byArea[area - 1];
}

} // namespace

AnalyticsManager::AnalyticsManager(Game& game) : game(game), counters(game.boxes.box("analytics")), box(counters) {
    // Totals from earlier runs stay, as only absent keys are set. A row whose initial is
    // `nullopt`, such as "totalDiamondViaAds", gets no entry here.
    for (const CounterRow& row : counterRows) {
        if (row.initial) counters.setIfAbsent(row.key, *row.initial);
    }
    box.layDownDefaults(game.calendar);
    box.save();
}

void AnalyticsManager::add(Counter counter, double amount) {
    double total = get(counter) + amount;
    // With 250 stored and 130 added, the sum 380 becomes 300, and 430 is stored.
    if (counter->isFloored) total = std::floor(total / 100) * 100 + amount;
    counters.set(counter->key, total);
    followChain(counter->chain, total);
}

double AnalyticsManager::get(Counter counter) const { return counters.get<double>(counter->key); }

// Writes past `add`, so no chain runs.
void AnalyticsManager::clear(Counter counter) { counters.set(counter->key, 0); }

// The recursion ends because the counters added to here have either no chain or a milestone check.
// A new chain must not lead back to a counter that starts it.
void AnalyticsManager::followChain(Chain chain, double total) {
    switch (chain) {
    case Chain::none:
        return;
    case Chain::toGoldTotals:
        add("totalGoldPerDay", total);
        return add("totalGoldPerSession", total);
    case Chain::toDiamondTotal:
        return add("totalDiamondPerSession", total);
    case Chain::goldMilestones:
        return checkGoldMilestone(total);
    case Chain::diamondMilestones:
        return checkDiamondMilestone(total);
    case Chain::videoOffered:
        return add("rewardedVideosOffer");
    case Chain::videoWatched:
        return add("offersPerRewardedVideoWatched");
    case Chain::dayLogged:
        return setLastDayLogged();
    }
}

/// Reports every milestone that the total has reached, but removes only the highest of them from the list. The
/// lower ones are reported again by the next check.
void AnalyticsManager::checkMilestones(KeyOf<savedKeys::analytics, std::vector<double>> key, const char* type,
                                       double unit, double total) {
    auto milestones = box.get<std::vector<double>>(key);
    auto highest = milestones.end();
    // The last milestone reached counts as the highest, so the list must stay in ascending order.
    // With a total of 4500, a unit of 1000 and the list 1, 2, 4, 8, the loop reports 1000, 2000
    // and 4000, and then 4 is removed.
    for (auto milestone = milestones.begin(); milestone != milestones.end(); ++milestone) {
        const double value = *milestone * unit;
        if (value > total) continue;
        game.bus.send(AnalyticsEvent{.type = type, .subType = "save", .details = {{"milestoneValue", value}}});
        highest = milestone;
    }
    // Erasing waits until the loop is over, since it would invalidate the iterators. `end()` means
    // that nothing was reached, and it must not be erased.
    if (highest != milestones.end()) milestones.erase(highest);
    box.set(key, milestones);
}

void AnalyticsManager::addLivesSpentPolaroid(int area) {
    if (const auto counter = livesSpentIn(area)) add(*counter);
}

std::optional<double> AnalyticsManager::getLivesSpentPolaroid(int area) const {
    if (const auto counter = livesSpentIn(area)) return get(*counter);
    return {};
}

Date AnalyticsManager::getFirstPlayTimeStamp() const { return box.get<Date>("firstPlayTimestamp"); }

void AnalyticsManager::setLastDayLogged() { box.set("lastDayLogged", std::floor(game.calendar.time)); }

double AnalyticsManager::getLastDayLogged() const { return box.get<double>("lastDayLogged"); }

void AnalyticsManager::setLastTimeCheckedLastDayLogged() {
    box.set("lastTimeCheckedLastDayLogged", game.calendar.now());
}

Date AnalyticsManager::getLastTimeCheckedLastDayLogged() const { return box.get<Date>("lastTimeCheckedLastDayLogged"); }

std::vector<bool> AnalyticsManager::getRewardedVideoMilestones() const {
    auto flags = box.get<std::vector<bool>>("rewardedVideosMilestones");
    // Callers can index all seven flags whatever length was saved: a shorter list is filled up
    // with false, a longer one is cut.
    flags.resize(rewardedVideoMilestoneCount);
    return flags;
}

void AnalyticsManager::setRewardedVideoMilestones(const std::vector<bool>& flags) {
    box.set("rewardedVideosMilestones", flags);
}

void AnalyticsManager::saveData() { box.save(); }
