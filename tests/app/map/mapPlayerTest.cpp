// A player who does whatever he likes on the map, wins levels from there and buys at both phones' stores, on a device
// that sleeps, stalls, changes its clock and ends the game at any moment. Whenever the menu rests, it shows what the
// disk holds. SEEDS=500 lets more of them play; FIRST_SEED says where to begin.
#include "adLog.h"
#include "app/start/device.h"
#include "hud/currencyCounter.h"
#include "profile/levelGraph.h"
#include "wipe/transitionManager.h"

namespace {

// Milliseconds of game time, for wait() and step(). The calendar counts in seconds, so the two
// must not be mixed.
constexpr double second = 1000;
constexpr double day = 86'400; // seconds of the calendar

// A player whose choices are all drawn from one generator that begin() seeds, so a seed names a
// course of play that can be run again.
struct MapPlayer : Device {
    void begin(int seed) {
        chance.seed(seed);
        launch.seed = seed;
        const char* const platforms[] = {"Android", "iPhone OS", "Mac OS X"};
        // Seeds 0 to 5 pair each platform with both purchase delays: Android gets 9000 with seed 0
        // and 500 with seed 3. Of these six only seed 4 is offline.
        install(platforms[seed % 3], Value::Record{{"online", seed % 5 != 4}, {"purchaseDelay", seed % 2 ? 500 : 9000}});
        profile().completeFirstPlay();
        profile().setGoldTotal({.total = chance.whole(0, 3) * 3000});
        profile().setDiamondTotal({.total = chance.whole(0, 3) * 400});
        // Passes the levels from the drawn number down to 1, or none if it is 0.
        for (int level = chance.whole(0, 17); level > 0; --level)
            profile().setProgress({.level = std::to_string(level)}, {.unlocked = true, .stars = 1, .passed = true});
        if (chance.whole(0, 1)) skipTutorials();
        // Saved before comeBack() kills the game, as the next start has only the disk to read
        // from.
        profile().saveData();
        comeBack(1);
    }

    void comeBack(double seconds) {
        killAndStart(seconds);
        openMap();
    }

    // Drawn from 1 to the size, then lowered by one to make an index. The values must share one
    // type, which is why some are written with a decimal point.
    template <class Thing> Thing oneOf(std::initializer_list<Thing> things) { return things.begin()[chance.whole(1, double(things.size())) - 1]; }
    // True once in so many draws on average: now(20) holds in about 5 of 100.
    bool now(int oneIn) { return chance.whole(1, oneIn) == 1; }

    void pressBackKey() {
        for (const bool isDown : {true, false}) game->keys.add({"back", isDown});
    }

    void pressAnything() {
        const std::vector<ButtonInView> buttons = buttonsInView(*game);
        // Also keeps chance.pick() from an empty list.
        if (buttons.empty() || now(6)) return pressBackKey();
        presser.press(*game, chance.pick(buttons).name);
    }

    /// Instead of playing the level, he wins or loses it.
    void endLevel() {
        // One time in three he loses a point of energy, otherwise he passes the level with 0 to 3
        // stars.
        if (now(3)) {
            profile().setEnergyPointsAndTimer(-1);
        } else {
            const Mode mode = currentLevel().level.properties.mode;
            const int stars = chance.whole(0, 3);
            // A perfect result needs three stars and then a draw of one in two.
            const LevelResult result{.gold = chance.whole(0, 900), .stars = stars, .isPerfect = stars == 3 && now(2)};
            profile().saveTogether([&] {
                // Comes before passLevel(), so the find is booked for the position at which the
                // level was played.
                if (mode == Mode::artifact && result.isPerfect) profile().collectArtifact(profile().getCurrentPosition());
                profile().passLevel(result, mode);
                profile().saveData();
            });
        }
        game->transitionManager->cover({.showAd = ShowAd::interstitial, .callback = [this] { game->pages.open(scenes::mainMenu); }});
        wait(2 * second);
    }

    void changeClock() { game->calendar.time += oneOf({-365 * day, -2 * day, -9 * 3600.0, 1500.0, 9 * 3600.0, 365 * day}); }

    void sleep() {
        const bool isPhone = now(2); // A laptop whose lid is shut says nothing.
        if (isPhone) game->hear({"applicationSuspend"});
        // The calendar jumps while no frame is stepped, as on a device that sleeps.
        game->calendar.time += oneOf({60.0, 1300.0, 30'000.0});
        if (isPhone) game->hear({"applicationResume"});
    }

    void romp(int deeds) {
        for (; deeds > 0; --deeds) {
            pressAnything();
            if (now(20)) sleep();
            if (now(40)) changeClock();
            if (now(50)) comeBack(oneOf({1.0, 600.0, 90'000.0}));
            // One single frame of two seconds stands for a stall.
            if (now(10)) game->step(2 * second);
            wait(oneOf({50, 300, 1000, 3000}));
            // A press may have led into a level, and endLevel() brings him back to the menu.
            if (scene() != "mainMenu") endLevel();
        }
    }

    /// Then he lets go: he hears out the speeches and takes what he is offered, or leaves it by the back key.
    [[nodiscard]] bool comesToRest() {
        // Drawn once, so he keeps to one manner until the menu rests.
        const bool takesRewards = now(2);
        // Gives up after 400 rounds, which is at least two minutes of game time at 300 ms each.
        for (int tries = 0; tries < 400; ++tries, wait(300)) {
            if (scene() != "mainMenu") endLevel();
            if (isOnTheMap()) {
                wait(5 * second); // Counters end, and ways open behind the last level.
                // Asked again because something may have opened during the wait. Only a map that
                // is still there counts as rest.
                if (isOnTheMap()) return true;
            }
            const bool isFree = print("hud")["isHudBusy"] == false;
            // A busy HUD has to be answered even by a player who leaves the rewards.
            if (takesRewards || !isFree) comply();
            else pressBackKey();
        }
        return false;
    }

    // Writes the counters and the area on one line, then a line for each level with its name,
    // state, stars and crown. The test compares this text whole with saved(), so a change of
    // format or order here needs the same change there.
    std::string shown() {
        const Value hud = print("hud"), map = print("map");
        std::string all;
        for (const char* field : {"gold", "diamonds", "energy", "rank"}) all += hud[field].as<std::string>() + ' ';
        all += encode(map["area"]) + '\n';
        for (const auto& [name, state] : map["levels"].record()) {
            const bool isCrowned = map["crowns"][name] == true;
            all += name + ' ' + state.as<std::string>() + ' ' + encode(map["stars"][name]) + (isCrowned ? " crown\n" : "\n");
        }
        return all;
    }

    /// What a map that is built from the profile shows.
    std::string saved() {
        const EnergyStatus energy = profile().getEnergyPointsAndTimer();
        const int area = profile().getCurrentPosition().area;
        LevelGraph graph(game->files, area);
        graph.readProgress(profile(), 1, area);
        std::string all = formatCurrency(profile(), Currency::gold, profile().getGoldTotal()) + ' ' +
                          formatCurrency(profile(), Currency::diamonds, profile().getDiamondTotal()) + ' ' +
                          std::to_string(energy.energyPointsCurrent) + '/' + std::to_string(energy.energyPointsCap) + ' ' +
                          std::to_string(profile().getPlayerCurrentRank()) + ' ' + std::to_string(area) + '\n';
        for (const LevelEntry& level : graph.levels) {
            const LevelProgress& best = level.currentProgress;
            // A locked level counts no stars whatever the profile holds, and more than three count
            // as three.
            const int stars = level.state == LevelState::locked ? 0 : std::min(3, best.stars);
            const bool isCrowned = level.state == LevelState::cleared && best.isPerfect;
            all += level.name + ' ' + std::string(nameOf(level.state)) + ' ' + std::to_string(stars) + (isCrowned ? " crown\n" : "\n");
        }
        return all;
    }

    Random chance;
};

// A variable that is set but holds no number gives 0, as atoi() does.
int numberFrom(const char* variable, int usual) { return std::getenv(variable) ? std::atoi(std::getenv(variable)) : usual; }

struct AnyMapPlayer : MapPlayer, testing::WithParamInterface<int> {};

TEST_P(AnyMapPlayer, SeesWhatIsSavedWheneverTheMenuRests) {
    begin(GetParam());
    // Stops at the first rest that fails, since later ones would start from a state already known
    // to differ.
    for (int rest = 1; rest <= 5 && !HasFailure(); ++rest) {
        romp(25);
        ASSERT_TRUE(comesToRest()) << whereabouts();
        // Noted before the game is killed, to be held against what the next start reads from the
        // disk.
        const std::string onScreen = shown(), skin = profile().getSkin(), where = whereabouts();
        const auto news = profile().checkForUpdates();
        // News of another area may still wait. Only a win in the area on screen should have been
        // shown by now.
        EXPECT_FALSE(news && news->area == profile().getCurrentPosition().area) << "a win was not shown: " << where;
        EXPECT_FALSE(profile().getUnlocks()) << "a find was not shown: " << where;
        // No time passes between the two readings, so nothing that hangs on the clock can tell
        // them apart.
        killAndStart(0);
        EXPECT_EQ(onScreen, saved()) << where;
        EXPECT_EQ(skin, profile().getSkin()) << where;
        openMap();
    }
    takeAdLog();
}

const int firstSeed = numberFrom("FIRST_SEED", 0);
// The end of the range is left out: FIRST_SEED=40 with SEEDS=3 plays 40, 41 and 42. Each test
// carries its seed in its name, so a failing one can be run alone.
INSTANTIATE_TEST_SUITE_P(Seeds, AnyMapPlayer, testing::Range(firstSeed, firstSeed + numberFrom("SEEDS", 6)), testing::PrintToStringParamName());

} // namespace
