#include "checker/checker.h"

#include "checker/graph.h"
#include "checker/waySearch.h"
#include "script/playthrough.h"

#include <queue>
#include <set>

namespace {

/// Whether the level goes on by itself, or holds something that undo doesn't bring back exactly.
bool isRestless(const LevelData& level) {
    if (isAgainstTime(level)) return true;
    return std::ranges::any_of(level.level, [](const TileProperties& cell) {
        return cell.name == "gear" || cell.name == "geyser" || cell.name == "pushGiant" || cell.enemy == "mole";
    });
}

/// A hungry frog sets off a floor that gives way at a random time.
bool dependsOnChance(const LevelData& level) {
    for (std::size_t i = 0; i + levelWidth < level.level.size(); ++i) {
        const TileProperties &cell = level.level[i], &floor = level.level[i + levelWidth];
        const bool givesWay = floor.name == "plank" || floor.name == "mushroom" || floor.name == "lava";
        if (cell.enemy == "frog" && cell.state.empty() && givesWay) return true;
    }
    return false;
}

/// A bat that flies against a frog from below never gives up.
bool comesToRest(const Files& resources, const LevelData& level) {
    Playthrough run(resources, level);
    return run.play("_") || run.isOver();
}

/// The search takes moments that are much alike for one, so a way in a hurry is played once more to be sure.
bool wins(const Files& resources, const LevelData& level, const std::string& way) {
    Playthrough run(resources, level);
    run.play('_' + way + '_');
    return run.scene.hasWon;
}

int pressesIn(char letter) { return !std::isalpha(letter) ? 0 : std::islower(letter) ? 2 : 1; }

/// Of each state, whether the exit can be reached from it.
std::vector<bool> findHopeful(const Graph& graph) {
    std::vector<std::vector<int>> sources(graph.size());
    for (std::size_t from = 0; from < graph.size(); ++from) {
        for (const Edge& edge : graph[from]) sources[edge.to].push_back(int(from));
    }
    std::vector<bool> isHopeful(graph.size());
    for (std::vector<int> open{won}; !open.empty();) {
        const int state = open.back();
        open.pop_back();
        if (isHopeful[state]) continue;
        isHopeful[state] = true;
        open.insert(open.end(), sources[state].begin(), sources[state].end());
    }
    return isHopeful;
}

/// Goes through the states from the nearest to the farthest. Where several share a layout, a mistake counts once.
Verdict judge(const Graph& graph, std::span<const int> layouts = {}) {
    Verdict verdict{.states = int(graph.size()) - start};
    const std::vector<bool> isHopeful = findHopeful(graph);
    std::vector<bool> isSeen(graph.size());
    std::set<std::pair<int, char>> knownMistakes;
    using Reached = std::tuple<int, std::size_t, std::string, int>; // presses, letters, way, state
    std::priority_queue<Reached, std::vector<Reached>, std::greater<>> open;
    if (isHopeful[start]) open.emplace(0, 0, "", start);
    while (!open.empty()) {
        const auto [presses, letters, way, state] = open.top();
        open.pop();
        if (isSeen[state]) continue;
        isSeen[state] = true;
        if (state == won) verdict.way = way, verdict.presses = presses;
        for (const Edge& edge : graph[state]) {
            const std::string further = way + edge.press + (edge.waits ? "_" : "");
            if (isHopeful[edge.to]) {
                open.emplace(presses + pressesIn(edge.press), further.size(), further, edge.to);
            } else if (knownMistakes.emplace(layouts.empty() ? state : layouts[state], edge.press).second) {
                verdict.mistakes.push_back({.after = way, .press = edge.press, .kills = edge.to == dead});
            }
        }
    }
    return verdict;
}

/// Every state of a level that rests, with undo. Nothing if that leads to no sure answer.
std::optional<Verdict> judgeByUndo(const Files& resources, const LevelData& level) {
    if (isRestless(level) || !comesToRest(resources, level)) return {};
    Verdict verdict;
    for (const Pace pace : {Pace::calm, Pace::hurried}) {
        const std::optional<Graph> graph = explore(resources, level, pace);
        if (!graph) return {};
        verdict = judge(*graph);
        verdict.needsHurry = verdict.way && pace == Pace::hurried;
        if (verdict.way) break;
    }
    if (verdict.needsHurry && !wins(resources, level, *verdict.way)) return {};
    return verdict;
}

/// Calm play gets half of the time at most, and hurried play the rest.
Findings searchCalmlyThenInAHurry(const Files& resources, const LevelData& level, Quest quest, Seconds patience) {
    const Seconds begin = processorTime();
    quest.deadline = begin + patience / 2;
    if (Findings calm = searchWay(resources, level, quest); calm.way) return calm;
    quest.pace = Pace::hurried;
    quest.deadline = begin + patience;
    return searchWay(resources, level, quest);
}

Verdict judgeByReplay(const Files& resources, const LevelData& level, Seconds patience) {
    const Findings found = searchCalmlyThenInAHurry(resources, level, {.aim = Aim::exit, .goesOn = true}, patience);
    Verdict verdict = judge(found.graph, found.layouts);
    if (!verdict.way || !wins(resources, level, *verdict.way)) verdict.way = found.way;
    verdict.presses = countPresses(verdict.way.value_or(""));
    verdict.needsHurry = found.way && found.pace == Pace::hurried;
    verdict.isExhaustive = found.way ? found.triedAllSituations : found.isExhaustive;
    if (!verdict.isExhaustive) verdict.mistakes.clear();
    return verdict;
}

} // namespace

int countPresses(std::string_view way) {
    int presses = 0;
    for (const char letter : way) presses += pressesIn(letter);
    return presses;
}

Verdict check(const Files& resources, const LevelData& level, Seconds patience) {
    if (dependsOnChance(level)) return {.whyNot = "a frog sets off its floor at a random time"};
    if (const std::optional<Verdict> verdict = judgeByUndo(resources, level)) return *verdict;
    return judgeByReplay(resources, level, patience);
}

Findings findWayToEverything(const Files& resources, const LevelData& level, Seconds patience) {
    return searchCalmlyThenInAHurry(resources, level, {.aim = Aim::everything}, patience);
}

bool endsAlikeWhenLate(const Files& resources, const LevelData& level, std::string_view way, int lateBy) {
    Playthrough run(resources, level, {.isUnseen = true});
    const auto finish = [&](std::string_view rest) {
        run.play(rest);
        run.play("_");
        return std::pair(run.scene.hasWon, run.isPerfect());
    };
    const auto inTime = finish(way);
    for (std::size_t press = 0; press < way.size(); ++press) {
        if (pressesIn(way[press]) == 0) continue;
        run.restart();
        run.play(way.substr(0, press));
        run.awaitDigger();
        run.wait(lateBy);
        const auto late = finish(way.substr(press));
        if (late.first != inTime.first || late.second < inTime.second) return false;
    }
    return true;
}

/// It counts up, because a press that is much too late may meet the next round of a gear and succeed again.
std::optional<int> findTimeToSpare(const Files& resources, const LevelData& level, std::string_view way) {
    constexpr int step = 50, longStep = 250, close = 1000, ease = 3000; // ms
    for (int spare = 0; spare < ease;) {
        const int lateBy = spare + (spare < close ? step : longStep);
        if (!endsAlikeWhenLate(resources, level, way, lateBy)) return spare;
        spare = lateBy;
    }
    return {};
}
