#include "checker/checker.h"

#include "checker/graph.h"
#include "script/playthrough.h"

#include <queue>

namespace {

std::string findWhyNot(const LevelData& level) {
    if (level.properties.mode == Mode::collapse || level.properties.mode == Mode::time)
        return "its time runs by itself";
    for (const TileProperties& cell : level.level) {
        if (cell.name == "gear" || cell.name == "geyser" || cell.enemy == "mole") return "it never comes to rest";
        if (cell.name == "pushGiant") return "a push of the giant can't be taken back";
    }
    for (std::size_t i = 0; i + levelWidth < level.level.size(); ++i) {
        const TileProperties &cell = level.level[i], &floor = level.level[i + levelWidth];
        const bool givesWay = floor.name == "plank" || floor.name == "mushroom" || floor.name == "lava";
        if (cell.enemy == "frog" && cell.state.empty() && givesWay) return "a frog sets off its floor at a random time";
    }
    return {};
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

int pressesIn(char letter) { return letter == '_' ? 0 : std::islower(letter) ? 2 : 1; }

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

/// Goes through the states from the nearest to the farthest.
Verdict judge(const Graph& graph) {
    Verdict verdict{.states = int(graph.size()) - start};
    const std::vector<bool> isHopeful = findHopeful(graph);
    std::vector<bool> isSeen(graph.size());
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
            if (isHopeful[edge.to]) open.emplace(presses + pressesIn(edge.press), further.size(), further, edge.to);
            else verdict.mistakes.push_back({.after = way, .press = edge.press, .kills = edge.to == dead});
        }
    }
    return verdict;
}

} // namespace

Verdict check(const Files& resources, const LevelData& level) {
    if (const std::string whyNot = findWhyNot(level); !whyNot.empty()) return {.whyNot = whyNot};
    if (!comesToRest(resources, level)) return {.whyNot = "it never comes to rest"};
    Verdict verdict;
    for (const Pace pace : {Pace::calm, Pace::hurried}) {
        const std::optional<Graph> graph = explore(resources, level, pace);
        if (!graph) return {.whyNot = "it has too many states"};
        verdict = judge(*graph);
        verdict.needsHurry = verdict.way && pace == Pace::hurried;
        if (verdict.way) break;
    }
    if (verdict.needsHurry && !wins(resources, level, *verdict.way)) return {.whyNot = "a few frames decide about it"};
    return verdict;
}

std::optional<int> findTimeToSpare(const Files& resources, const LevelData& level, std::string_view way) {
    constexpr int step = 50, ease = 3000; // ms
    const auto endOf = [&](std::size_t press, int lateBy) {
        Playthrough run(resources, level);
        run.play(way.substr(0, press));
        run.awaitDigger();
        run.wait(lateBy);
        run.play(way.substr(press));
        run.play("_");
        return std::pair(run.scene.hasWon, run.isPerfect());
    };
    const auto end = endOf(0, 0);
    int spare = ease;
    for (std::size_t press = 0; press < way.size(); ++press) {
        while (spare > 0 && endOf(press, spare) != end) spare -= step;
    }
    return spare < ease ? std::optional(spare) : std::nullopt;
}
