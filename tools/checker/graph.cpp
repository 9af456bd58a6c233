#include "checker/graph.h"

#include "base/threads.h"
#include "beasts/beast.h"
#include "checker/position.h"
#include "scene/letters.h"
#include "scene/rewindManager.h"
#include "script/playthrough.h"

#include <condition_variable>
#include <unordered_map>

namespace {

constexpr std::size_t mostStates = 300'000;

/// A press that is still to be tried.
struct Trial {
    int from;
    std::string way; ///< from the start, with this press as the last
};

/// What the players share.
class Search {
public:
    explicit Search(int players) : players(players) {}

    /// Answers the number of the state, and whether it is new.
    std::pair<int, bool> add(const std::string& key) {
        const std::lock_guard lock(mutex);
        const auto [entry, isNew] = numbers.try_emplace(key, int(graph.size()));
        if (isNew) graph.emplace_back();
        if (graph.size() > mostStates) isTooLarge = true;
        return {entry->second, isNew};
    }

    void link(int from, const Edge& edge) {
        const std::lock_guard lock(mutex);
        graph[from].push_back(edge);
    }

    bool isAnyoneIdle() const { return idle > 0; }

    void offer(Trial trial) {
        const std::lock_guard lock(mutex);
        offers.push_back(std::move(trial));
        news.notify_one();
    }

    /// Nothing when nobody has anything left to try.
    std::optional<Trial> awaitOffer() {
        std::unique_lock lock(mutex);
        if (++idle == players) news.notify_all();
        news.wait(lock, [this] { return !offers.empty() || idle == players; });
        if (offers.empty()) return {};
        --idle;
        Trial trial = std::move(offers.back());
        offers.pop_back();
        return trial;
    }

    Graph graph = Graph(start);
    std::atomic<bool> isTooLarge = false;

private:
    const int players;
    std::mutex mutex;
    std::condition_variable news;
    std::unordered_map<std::string, int> numbers;
    std::vector<Trial> offers;
    std::atomic<int> idle = 0;
};

/// One game on one core. He goes into the depth first, since the last move is the cheapest to take back.
class Player {
public:
    Player(const Files& resources, const LevelData& level, Pace pace, Search& search)
        : run(resources, level, {.isUnseen = true}), pace(pace), search(search), busyFor(scene.occupants.size()) {
        for (const auto& occupant : scene.occupants) {
            beasts.push_back(dynamic_cast<const Beast*>(occupant.get()));
        }
        if (pace == Pace::hurried) frames.listen<Frame>([this](const Frame&) { watchWhoIsBusy(); });
        run.play("_");
        if (run.isOver()) search.link(search.add("").first, {.press = '_', .waits = false, .to = reach()});
        else reach();
    }

    void work() {
        do {
            while (!trials.empty() && !search.isTooLarge) {
                if (trials.size() > 1 && search.isAnyoneIdle()) {
                    search.offer(std::move(trials.front()));
                    trials.pop_front();
                }
                const Trial trial = std::move(trials.back());
                trials.pop_back();
                follow(trial);
            }
            trials.clear();
            if (auto offer = search.awaitOffer()) trials.push_back(std::move(*offer));
        } while (!trials.empty());
    }

private:
    void follow(const Trial& trial) {
        const char press = trial.way.back();
        goTo(std::string_view(trial.way).substr(0, trial.way.size() - 1));
        const std::optional<bool> waits = give(press);
        if (waits) search.link(trial.from, {.press = press, .waits = *waits, .to = reach()});
    }

    /// Answers whether he had to wait for more than himself, or nothing if he didn't take the press.
    std::optional<bool> give(char press) {
        if (scene.isAtRest()) {
            run.game.bus.send(CreateNewKeyframe{});
            rests.push_back({way.size(), scene.rewindManager->count() - 1});
        }
        way += press;
        if (!run.play({&press, 1}) && !run.isOver()) return {};
        run.awaitDigger();
        if (pace == Pace::hurried || run.isOver() || scene.isAtRest()) return false;
        run.play("_");
        return true;
    }

    /// Back to the last rest that both ways share, and on from there.
    void goTo(std::string_view goal) {
        if (!goal.starts_with(way)) {
            const auto shared = std::size_t(std::ranges::mismatch(way, goal).in1 - way.begin());
            while (rests.back().presses > shared) rests.pop_back();
            RewindManager& history = *scene.rewindManager;
            scene.hasWon = false;
            history.openUndo();
            history.rewindToKeyframe(rests.back().keyframe - (history.count() - 1));
            history.resumeUndo();
            std::ranges::fill(busyFor, 0);
            way.resize(rests.back().presses);
            rests.pop_back();
        }
        for (const char press : goal.substr(way.size())) give(press);
    }

    /// The number of the state that he is in. From a new one all is still to be tried.
    int reach() {
        if (run.isOver()) return scene.hasWon ? won : dead;
        const Rows rows = lettersOf(scene);
        const auto [state, isNew] = search.add(describe(rows));
        if (!isNew) return state;
        for (const char press : allPresses) {
            if (isWorthTrying(scene, rows, press)) trials.push_back({state, way + press});
        }
        return state;
    }

    /// The digger can keep a beast busy for ever. So its time counts only while it warns him, and else its state.
    static bool isWindingUp(const Beast& beast) {
        return beast.currentState->name == "idleToDive" || beast.currentState->name == "alert";
    }

    void watchWhoIsBusy() {
        for (std::size_t i = 0; i < busyFor.size(); ++i) {
            const Occupant& one = *scene.occupants[i];
            busyFor[i] = !one.isBusy() ? 0 : beasts[i] && !isWindingUp(*beasts[i]) ? 1 : busyFor[i] + 1;
        }
    }

    std::string describe(const Rows& rows) const {
        std::string key = describeGrid(scene, rows, findTopRow(scene, rows, pace));
        for (std::size_t i = 0; i < busyFor.size(); ++i) {
            if (busyFor[i] && scene.occupants[i].get() != scene.digger) key += {char(i), char(busyFor[i] / blur)};
            if (busyFor[i] && beasts[i]) key += beasts[i]->currentState->name;
        }
        return key;
    }

    static constexpr int blur = 4; ///< frames in which no player tells two moments apart

    Playthrough run;
    Scene& scene = run.scene;
    Listeners frames{run.game.bus};
    const Pace pace;
    Search& search;
    std::vector<const Beast*> beasts; ///< for each occupant; null for the others
    std::vector<int> busyFor;         ///< frames, for each occupant
    std::deque<Trial> trials;
    std::string way; ///< that has led to where he is
    struct Rest {
        std::size_t presses;
        int keyframe;
    };
    std::vector<Rest> rests; ///< on that way; only to these undo leads back exactly
};

} // namespace

std::optional<Graph> explore(const Files& resources, const LevelData& level, Pace pace) {
    const int cores = int(std::max(1u, std::thread::hardware_concurrency()));
    Search search(cores);
    std::deque<Player> players;
    for (int i = 0; i < cores; ++i) players.emplace_back(resources, level, pace, search);
    onThreads(players.size(), [&](std::size_t i) { players[i].work(); });
    if (search.isTooLarge) return {};
    for (auto& edges : search.graph) std::ranges::sort(edges, {}, &Edge::press);
    return std::move(search.graph);
}
