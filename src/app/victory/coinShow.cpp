// The show of coin levels: new coins and diamonds fill the bar towards its stars. No part of it can be skipped.
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "victory/goalBar.h"
#include "victory/victoryShow.h"

namespace {

constexpr double rowHeight = 170, counterRoom = 176;
constexpr double coinTime = 20, diamondTime = 150, countPause = 100; // ms
// The last goal gives the crown, and those before it one star each.
constexpr int goalCount = int(std::size(victoryGoals)), crownGoal = goalCount - 1;

class CoinShow final : public VictoryShow {
public:
    // `share()` reads both counters while `bar` is being initialised, so `coins` and `diamonds`
    // must be declared before it.
    explicit CoinShow(const ShowSetup& setup)
        : VictoryShow(setup, rowHeight, GoalBar::height),
          coins(addCounter(kit.sheet(sprites::goldSpin).newImage("coinSpin_01", 1.4), -96, score.coins)),
          diamonds(addCounter(kit.sheet(sprites::gameIcons).newImage("diamondIcon", 1.7), 96, score.diamonds)),
          bar(kit, *lower.view, share()) {
        canSkipEntrances = false;
        Entrances& entrances = kit.entrances;
        entrances.widen(upper.highlight);
        entrances.wait(entranceDelay);
        for (const Counter* counter : {&coins, &diamonds}) {
            entrances.wait(shortStep);
            entrances.pop(counter->icon);
            entrances.wait(shortStep);
            entrances.pop(counter->text.view);
        }
        entrances.wait(longStep);
        entrances.widen(lower.highlight);
        bar.enter();
        // `addGoal` also counts the goals reached before this run. The stars and the crown below
        // depend on that count, so this loop has to come first.
        for (int goal = 0; goal < goalCount; ++goal) addGoal(goal);
        entrances.wait(2 * longStep);

        for (int star = 0; star < StarRow::starCount; ++star) {
            // Stars from saved progress stay lit even if the bar alone would not account for them.
            if (star < std::max(goalsReached, win.currentProgress.stars)) stars.showFull(star);
        }
        if (goalsReached == goalCount) stars.showCrown();
        enterSumAndStars(SumEntrance::asOne);
    }

private:
    // `value` starts at what was found before this run and grows as finds are counted, while
    // `inLevel` is the fixed total after the slash.
    struct Counter {
        Ref<Image> icon;
        DropShadowText& text;
        int value, inLevel;

        static std::string textOf(int part, int all) { return std::to_string(part) + "/" + std::to_string(all); }
        void show() { text.setText(textOf(value, inLevel)); }
    };

    Counter addCounter(const Ref<Image>& icon, double x, const Finds& finds) {
        // Sized for the widest text the counter can reach, such as 120/120, so the font need not
        // change while it counts up from 5/120.
        const double fontSize = kit.sizeToFit(Counter::textOf(finds.inLevel, finds.inLevel), 45, counterRoom);
        Counter counter{.icon = putInto(*upper.view, icon, {x, -24}),
                        .text = kit.addText(*upper.view, "", {x, 52}, {.fontSize = fontSize}),
                        .value = finds.before,
                        .inLevel = finds.inLevel};
        counter.show();
        return counter;
    }

    // Goals already passed by the starting share get a finished mark. `goalsReached` is afterwards
    // also the index of the next goal, which requires `victoryGoals` to be in ascending order.
    void addGoal(int goal) {
        const Ref<Image> icon = kit.assets.newImage(goal == crownGoal ? "crown" : "star_16", 0.5);
        kit.entrances.pop(putInto(*lower.view, icon, GoalBar::iconPlace(goal)));
        marks[goal] = kit.addMark(*lower.view, true, GoalBar::markPlace(goal), 0.85);
        if (share() >= victoryGoals[goal]) {
            ++goalsReached;
            showLastFrame(*marks[goal]);
            kit.entrances.pop(marks[goal]);
        }
        kit.entrances.wait(shortStep);
    }

    double share() const { return shareOfLevel(win.loot, coins.value, diamonds.value); }

    void beginCountScoreAnimation() override {
        enterPhase(ScorePhase::coins);
        kit.count.newTimer(300, [this] { countCoins(); });
    }

    // One coin is counted per tick, so 50 fresh coins take a second. The timer runs exactly as
    // often as there are entries, which keeps `coinsCounted` in range. Without fresh coins the
    // diamonds follow at once, with no pause.
    void countCoins() {
        const std::vector<int>& fresh = score.coins.fresh;
        if (fresh.empty()) return countDiamonds();
        const auto countOne = [this, &fresh] {
            const int value = fresh[coinsCounted++];
            setScoreCount(scoreCount + value * pointValues::perCoin);
            raise(coins, value, 0);
        };
        kit.count.newTimer(coinTime, int(fresh.size()), countOne,
                           [this] { kit.count.newTimer(countPause, [this] { countDiamonds(); }); });
    }

    // Diamonds move their counter and the bar but add nothing to the score count. With none in
    // this run the rank title comes directly.
    void countDiamonds() {
        if (score.result.diamonds <= 0) return showRankTitle();
        kit.count.newTimer(
            diamondTime, score.result.diamonds, [this] { raise(diamonds, 1, diamondTime); },
            [this] { kit.count.newTimer(countPause, [this] { showRankTitle(); }); });
    }

    // Coins pass a bar time of 0, as the next one follows after only 20 ms, while a diamond lets
    // the bar glide for its whole step. The loop at the end handles a find that passes several
    // goals at once.
    void raise(Counter& counter, int value, double barTime) {
        counter.value += value;
        counter.show();
        bar.fillTo(share(), barTime);
        counter.icon->xScale = counter.icon->yScale = 1.1;
        kit.count.newTimer(10, [icon = counter.icon] { icon->xScale = icon->yScale = 1; });
        while (goalsReached < goalCount && share() >= victoryGoals[goalsReached]) reach(goalsReached++);
    }

    // Comes once per goal, since `raise` moves `goalsReached` on with each call. The star or crown
    // follows its mark by 100 ms.
    void reach(int goal) {
        playFromStart(*marks[goal]);
        kit.count.newTimer(100, [this, goal] {
            if (goal == crownGoal) stars.awardCrownAndRing();
            else stars.fill(goal);
        });
    }

    // Keep this order: `bar` needs the counters, and `goalsReached` must be zero before the
    // constructor's body raises it.
    Counter coins, diamonds;
    GoalBar bar;
    Ref<Sprite> marks[goalCount];
    int goalsReached = 0;
    std::size_t coinsCounted = 0;
};

} // namespace

std::unique_ptr<VictoryShow> newCoinShow(const ShowSetup& setup) { return std::make_unique<CoinShow>(setup); }
