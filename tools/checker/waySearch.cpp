/*
 * Explores a level from its start and collects the first way to win, with a graph of the
 * situations met. enter files each Outcome from the replayer: an end has its fixed number, while
 * the others get the number of their situation and wait in newSituations. run takes the earliest
 * of them, tryPresses follows its presses, and what comes of these goes back to enter. In a
 * hurried search, later arrivals at a known situation may move on to otherMoments.
 */
#include "checker/waySearch.h"

#include <ctime>
#include <map>
#include <unordered_map>

namespace {

class WaySearch {
public:
    WaySearch(const Files& resources, const LevelData& level, const Quest& quest)
        : quest(quest), isRace(isAgainstTime(level)), replayer(resources, level, quest.aim, quest.pace) {}

    Findings run() {
        const int first = enter(replayer.begin());
        // If the opening walk already ends the level, enter adds no node, so start gets one here
        // that leads to that end. Otherwise the first situation becomes number 2, as the graph
        // begins with dead and won.
        if (first != start) findings.graph.push_back({{.press = '_', .waits = false, .to = first}});
        // The clock is read between states, so the presses of one state are all tried before the
        // search stops. The deadline is a point on this thread's clock, not a span from now.
        while (processorTime() < quest.deadline) {
            if (!newSituations.empty() && (quest.goesOn || !findings.way)) takeEarliestSituation();
            else if (!otherMoments.empty() && !findings.way) tryPresses(takeEarliest(otherMoments));
            else break;
        }
        findings.triedAllSituations = newSituations.empty();
        findings.isExhaustive = quest.pace == Pace::hurried && newSituations.empty() && otherMoments.empty();
        return std::move(findings);
    }

private:
    using Queue = std::multimap<double, Outcome>; ///< by their time

    static Outcome takeEarliest(Queue& queue) { return std::move(queue.extract(queue.begin()).mapped()); }

    /// When a situation or a moment was reached, at the earliest.
    struct Arrival {
        double time;
        /// Against a clock or the wall, what is reached sooner than before is worth another try.
        bool isBettered(double newTime, bool isRace) {
            // An arrival at 5000 ms is bettered at 4750 ms but not at 4800 ms. The new time then
            // becomes the one to beat.
            if (!isRace || newTime > time - blur) return false;
            time = newTime;
            return true;
        }
    };
    struct Situation {
        int number;
        std::optional<Arrival> tried{};
    };

    /// Answers the number of the situation.
    int enter(Outcome outcome) {
        if (outcome.end == won && !findings.way) findings.way = outcome.way;
        if (outcome.end) return *outcome.end;
        // The number is the index of the node added just below, so the two must stay together.
        const auto [entry, isNew] = situations.try_emplace(outcome.situation, Situation{int(findings.graph.size())});
        if (isNew) {
            findings.graph.emplace_back();
            findings.layouts.push_back(layouts.try_emplace(outcome.layout, int(layouts.size())).first->second);
        }
        const int number = entry->second.number;
        const double time = outcome.time;
        // Known situations are queued too, and takeEarliestSituation decides what another arrival
        // is worth. The time is copied beforehand because the outcome is moved away here.
        newSituations.emplace(time, std::move(outcome));
        return number;
    }

    void takeEarliestSituation() {
        Outcome outcome = takeEarliest(newSituations);
        std::optional<Arrival>& tried = situations.at(outcome.situation).tried;
        if (!tried || tried->isBettered(outcome.time, isRace)) {
            tried = Arrival{outcome.time};
            tryPresses(outcome);
        } else if (quest.pace == Pace::hurried && (isRace || !moments.contains(outcome.moment))) {
            // In a race even a tried moment is queued, since tryPresses may still accept it for
            // coming sooner.
            const double time = outcome.time;
            otherMoments.emplace(time, std::move(outcome));
        }
    }

    void tryPresses(const Outcome& from) {
        const auto [entry, isNew] = moments.try_emplace(from.moment, Arrival{from.time});
        if (!isNew && !entry->second.isBettered(from.time, isRace)) return;
        // An index is kept rather than a reference, because enter may grow the graph and move its
        // nodes.
        const int number = situations.at(from.situation).number;
        for (const char press : from.presses) {
            std::optional<Outcome> outcome = replayer.follow(from, press);
            if (!outcome) continue;
            // settle adds '_' if it had to wait. After the press '_' the way ends like that
            // anyway, so this press is left out.
            const bool waits = press != '_' && outcome->way.back() == '_';
            const int to = enter(std::move(*outcome));
            findings.graph[number].push_back({.press = press, .waits = waits, .to = to});
        }
    }

    const Quest quest;
    const bool isRace;
    Replayer replayer;
    std::unordered_map<std::string, int> layouts;
    std::unordered_map<std::string, Situation> situations;
    std::unordered_map<std::string, Arrival> moments; ///< that were tried
    Queue newSituations, otherMoments;
    Findings findings{.pace = quest.pace};
};

} // namespace

Seconds processorTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

Findings searchWay(const Files& resources, const LevelData& level, const Quest& quest) {
    return WaySearch(resources, level, quest).run();
}
