#include "checker/waySearch.h"

#include "beasts/beast.h"
#include "checker/position.h"
#include "scene/gameManager.h"
#include "script/hands.h"
#include "script/playthrough.h"
#include "tiles/gear.h"

#include <atomic>
#include <deque>
#include <map>
#include <thread>
#include <unordered_map>

namespace {

constexpr double blur = 250; // ms in which two moments count as one
constexpr int reach = 9;     // rows below the digger in which the moment matters
constexpr std::string_view restlessLetters = "Mocyz";

/// Where a way leads.
struct Outcome {
    std::string way;
    std::optional<int> end{}; ///< `won` or `dead`
    double time = 0;          ///< ms of play
    std::string key{};
    std::string presses{}; ///< that are worth a try from here
};

struct Trial {
    int from;
    std::string way; ///< that leads there
    char press;
    std::optional<Outcome> outcome{}; ///< nothing if the digger didn't take the press
};

/// One game on one core.
class Replayer {
public:
    Replayer(const Files& resources, const LevelData& level, const Quest& quest) : run(resources, level), quest(quest) {
        for (const auto& one : scene.occupants) {
            if (one.get() == scene.digger) continue;
            watched.push_back({.occupant = one.get(),
                               .beast = dynamic_cast<const Beast*>(one.get()),
                               .gear = dynamic_cast<const Gear*>(one.get()),
                               .neverRests = restlessLetters.find(one->letter()) != restlessLetters.npos});
        }
        if (quest.pace == Pace::hurried) frames.listen<Frame>([this](const Frame&) { watch(); });
    }

    Outcome begin() { return settle(""); }

    void follow(Trial& trial) {
        run.restart();
        for (Watched& one : watched) one.age = 0;
        run.play(trial.way);
        if (run.play({&trial.press, 1}) || run.isOver()) trial.outcome = settle(trial.way + trial.press);
    }

private:
    struct Watched {
        const Occupant* occupant;
        const Beast* beast;
        const Gear* gear;
        bool neverRests;
        const EntityState* state = nullptr; ///< of a beast
        int age = 0;                        ///< frames in which a beast has kept its state, or another has been busy
    };

    void watch() {
        for (Watched& one : watched) {
            const bool goesOn = one.beast ? std::exchange(one.state, one.beast->currentState) == one.beast->currentState
                                          : one.occupant->isBusy();
            one.age = goesOn ? one.age + 1 : 0;
        }
    }

    Outcome settle(std::string way) {
        run.awaitDigger();
        if (quest.pace == Pace::calm && !run.isOver() && !scene.isAtRest()) {
            run.play("_");
            way += '_';
        }
        const bool wantsAll = quest.aim == Aim::everything;
        if (scene.hasWon && (!wantsAll || run.isPerfect())) return {.way = way, .end = won};
        if (run.isOver() || (wantsAll && hasLostTreasure(scene))) return {.way = way, .end = dead};

        Outcome outcome{.way = way, .time = scene.playTime, .key = describe()};
        for (const char press : std::string_view("LRDlrd_")) {
            if (isWorthTrying(scene, press) || savesTime(press)) outcome.presses += press;
        }
        if (std::ranges::any_of(watched, isRestless)) outcome.presses += '~';
        return outcome;
    }

    /// A double press that gets no further than two single ones still gets there sooner.
    bool savesTime(char press) const {
        return quest.pace == Pace::hurried && std::islower(press) && scene.digger->actionOf(buttonOf(press));
    }

    static bool isRestless(const Watched& one) { return one.neverRests && one.occupant->inGrid; }

    /// The level's clock and the collapse wall are left out: of two like states the earlier is the better.
    std::string describe() const {
        const int top = findTopRow(scene, quest.pace);
        std::string key = describeGrid(scene, top);
        if (quest.aim == Aim::everything) {
            const Score score = scene.gameManager->getScore();
            key += char(score.gold.collected + score.coin.collected + score.diamond.collected);
        }
        for (const Watched& one : watched) {
            const Occupant& occupant = *one.occupant;
            const bool isInReach = occupant.posY >= top && occupant.posY <= scene.digger->posY + reach;
            if (occupant.inGrid && isInReach) key += describeMoment(one);
        }
        return key;
    }

    std::string describeMoment(const Watched& one) const {
        if (one.gear) return {char(one.gear->index), char(int(scene.playTime / blur) % 2)};
        if (quest.pace == Pace::calm) return one.beast ? std::string{char(one.beast->facing)} : "";
        if (!one.occupant->isBusy() && !isRestless(one)) return {};
        std::string moment{char(one.occupant->posX), char(one.occupant->posY), char(one.age * frameTime / blur)};
        if (one.beast) moment += char(one.beast->facing) + std::string(one.beast->currentState->name);
        return moment;
    }

    Playthrough run;
    Scene& scene = run.scene;
    Listeners frames{run.game.bus};
    const Quest quest;
    std::vector<Watched> watched;
};

class WaySearch {
public:
    WaySearch(const Files& resources, const LevelData& level, const Quest& quest) : quest(quest) {
        const unsigned cores = std::max(1u, std::thread::hardware_concurrency());
        for (unsigned i = 0; i < cores; ++i) replayers.emplace_back(resources, level, quest);
    }

    Findings run() {
        const auto deadline = std::chrono::steady_clock::now() + quest.patience;
        const int first = enter(replayers.front().begin());
        if (first != start) findings.graph.push_back({{.press = '_', .waits = false, .to = first}});
        while (!open.empty() && (quest.goesOn || !findings.way) && std::chrono::steady_clock::now() < deadline) {
            std::vector<Trial> trials = takeEarliest();
            followAll(trials);
            for (const Trial& trial : trials) {
                if (!trial.outcome) continue;
                const bool waits = trial.press != '_' && trial.outcome->way.back() == '_';
                const int to = enter(*trial.outcome);
                findings.graph[trial.from].push_back({.press = trial.press, .waits = waits, .to = to});
            }
        }
        findings.isExhaustive = open.empty();
        return std::move(findings);
    }

private:
    /// Answers the number of the state. It is tried from the earliest way that leads there, which may be found later
    /// than a way that waits.
    int enter(const Outcome& outcome) {
        if (outcome.end == won && !findings.way) findings.way = outcome.way;
        if (outcome.end) return *outcome.end;
        const auto [entry, isNew] = states.try_emplace(outcome.key, Known{int(findings.graph.size())});
        Known& state = entry->second;
        if (isNew) findings.graph.emplace_back();
        if (!state.isTried) open.emplace(outcome.time, outcome);
        return state.number;
    }

    /// The trials that begin at about the same time. They don't depend on the number of cores, so neither does the way.
    std::vector<Trial> takeEarliest() {
        constexpr std::size_t mostTrials = 512;
        std::vector<Trial> trials;
        const double end = open.begin()->first + blur;
        while (!open.empty() && open.begin()->first < end && trials.size() < mostTrials) {
            const Outcome outcome = std::move(open.extract(open.begin()).mapped());
            Known& state = states.at(outcome.key);
            if (std::exchange(state.isTried, true)) continue;
            for (const char press : outcome.presses) trials.push_back({state.number, outcome.way, press});
        }
        return trials;
    }

    void followAll(std::vector<Trial>& trials) {
        std::atomic<std::size_t> next = 0;
        std::vector<std::jthread> threads;
        for (std::size_t core = 0; core < std::min(replayers.size(), trials.size()); ++core) {
            threads.emplace_back([&, core] {
                for (std::size_t i = next++; i < trials.size(); i = next++) replayers[core].follow(trials[i]);
            });
        }
    }

    const Quest quest;
    std::deque<Replayer> replayers;
    struct Known {
        int number;
        bool isTried = false;
    };
    std::unordered_map<std::string, Known> states; ///< by their key
    std::multimap<double, Outcome> open;           ///< by their play time
    Findings findings;
};

} // namespace

Findings searchWay(const Files& resources, const LevelData& level, const Quest& quest) {
    return WaySearch(resources, level, quest).run();
}
