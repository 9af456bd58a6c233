// A monkey with three fingers and the back key plays the whole game, on a device that sleeps, stalls, changes its
// clock and ends the game at any moment. SEEDS=120 lets it play for ten hours; FIRST_SEED says where to begin.
#include "adLog.h"
#include "app/start/device.h"
#include "profile/skinShopData.h"
#include "store/products.h"

namespace {

constexpr double second = 1000, minute = 60 * second;
constexpr double playTime = 5 * minute; // for each seed

/// What the player has paid for, with money or with play.
struct Belongings {
    explicit Belongings(Game& game) {
        ProfileManager& profile = *game.profileManager;
        gold = profile.getGoldTotal();
        diamonds = profile.getDiamondTotal();
        undos = profile.getUndoTokens();
        lives = profile.getPlayerEnergy();
        for (const Outfit& outfit : skins) goods += profile.getPurchasedOutfits(std::string(outfit.productID));
        for (int area = 1; area <= 5; ++area) goods += profile.getAreaUnlocks(area);
        goods += profile.getPurchases(std::string(products::starterPack)) + (profile.getUndoType() == "gold");
    }

    int gold, diamonds, undos, lives;
    int goods = 0; ///< outfits, areas, the starter pack and unlimited undo
};

struct Monkey : Device {
    void begin(int seed) {
        chance.seed(seed);
        launch.seed = seed;
        played = 0;
        ads = Ads(seed / 3 % 3);
        const char* const platforms[] = {"Android", "iPhone OS", "Mac OS X"};
        install(platforms[seed % 3], Value::Record{{"online", seed % 7 != 6}, {"purchaseDelay", seed % 2 ? 12'000 : 500}}, ads);
        if (seed % 4 != 0) comeFar(seed % 4 == 1);
    }

    /// Leaves a profile that has won some levels in each area.
    void comeFar(bool isRich) {
        profile().completeFirstPlay();
        for (int area = chance.whole(1, 4); area >= 1; --area) {
            profile().setAreaUnlocks(area, true);
            for (int level = 1, last = chance.whole(1, 17); level <= last; ++level) {
                profile().setProgress({1, area, std::to_string(level)}, {.unlocked = true, .stars = 1, .passed = true});
            }
        }
        if (chance.whole(0, 1)) profile().collectArtifact({1, 1, "2a"});
        profile().setGoldTotal({.total = isRich ? 100'000 : 600});
        profile().setDiamondTotal({.total = isRich ? 2000 : 30});
        if (chance.whole(0, 1)) profile().addUndoTokens(-profile().getUndoTokens());
        if (chance.whole(0, 1)) profile().setEnergyPointsAndTimer(-4);
        profile().saveData();
        killAndStart();
    }

    template <class Thing> Thing oneOf(std::initializer_list<Thing> things) { return things.begin()[chance.whole(1, double(things.size())) - 1]; }

    void hasStarted() override { std::ranges::fill(fingers, std::nullopt); }

    /// Whatever leaves the purse in a frame has brought its goods in that frame.
    void step(double ms) {
        const Belongings before(*game);
        presser.step(*game);
        game->step(ms);
        played += ms;
        const Belongings after(*game);
        ASSERT_GE(after.goods, before.goods) << whereabouts();
        const bool hasGot = after.goods > before.goods || after.undos > before.undos || after.lives > before.lives;
        if (after.gold < before.gold) { ASSERT_TRUE(hasGot) << "gold went for nothing: " << whereabouts(); }
        if (after.diamonds < before.diamonds) { ASSERT_TRUE(hasGot || after.gold > before.gold) << "diamonds went for nothing: " << whereabouts(); }
    }

    void kill() {
        const Belongings before(*game);
        const int stars = profile().getStarsTotal().won, artifacts = profile().getArtifactsTotal().won, rank = profile().getPlayerCurrentRank();
        const std::string where = whereabouts();
        launch.notificationType = oneOf<const char*>({"", "", "museum", "weekly", "energy"});
        killAndStart(oneOf({1.0, 1.0, 600.0, 90'000.0}));
        const Belongings after(*game);
        EXPECT_EQ(after.gold, before.gold) << where;
        EXPECT_GE(after.diamonds, before.diamonds) << where; // The store may deliver at the start.
        EXPECT_GE(after.undos, before.undos) << where;
        EXPECT_GE(after.lives, before.lives) << where;
        EXPECT_GE(after.goods, before.goods) << where;
        EXPECT_EQ(profile().getStarsTotal().won, stars) << where;
        EXPECT_EQ(profile().getArtifactsTotal().won, artifacts) << where;
        EXPECT_EQ(profile().getPlayerCurrentRank(), rank) << where;
    }

    void sleep() {
        game->hear({"applicationSuspend"});
        std::ranges::fill(fingers, std::nullopt);
        game->calendar.time += oneOf({2.0, 2.0, 2.0, 1300.0, 30'000.0});
        game->hear({"applicationResume"});
    }

    /// Mostly on a button, whether that would answer or not.
    Point choosePlace() {
        const Box& screen = game->screen.visible;
        const std::vector<ButtonInView> buttons = buttonsInView(*game);
        const bool isInPlay = scene() == "gameScene" && overlay().empty();
        if (isInPlay && chance.whole(0, 9)) return {oneOf({80.0, 320.0, 560.0}), screen.bottom - 80};
        if (!buttons.empty() && chance.whole(0, 3)) return chance.pick(buttons).middle;
        return {std::lerp(screen.left, screen.right, chance.fraction()), std::lerp(screen.top, screen.bottom, chance.fraction())};
    }

    void moveFinger(int number) {
        std::optional<Point>& finger = fingers[number - 1];
        if (!finger) return game->touches.add(Phase::began, number, *(finger = choosePlace()));
        if (chance.whole(0, 7) == 0) {
            finger = Point{finger->x + chance.whole(-200, 200), finger->y + chance.whole(-200, 200)};
            return game->touches.add(Phase::moved, number, *finger);
        }
        game->touches.add(chance.whole(0, 30) ? Phase::ended : Phase::cancelled, number, *finger);
        finger.reset();
    }

    void romp(double ms) {
        const int calm = oneOf({8, 30, 90}); // frames between two deeds of a finger
        const auto now = [this](int oneIn) { return chance.whole(1, oneIn) == 1; };
        for (const double end = played + ms; played < end && !HasFailure();) {
            for (const int finger : {1, 2, 3}) {
                if (now(fingers[finger - 1] ? 6 : calm * finger * finger)) moveFinger(finger);
            }
            if (now(10 * calm)) for (const bool isDown : {true, false}) game->keys.add({"back", isDown});
            if (now(1500)) sleep();
            if (now(3000)) game->calendar.time += chance.whole(-200'000, 200'000);
            if (now(6000)) kill();
            step(now(150) ? chance.whole(50, 2000) : frameTime);
        }
        for (const int finger : {1, 2, 3}) {
            while (fingers[finger - 1]) moveFinger(finger);
        }
    }

    /// A silent video is given up after a minute, and the wipe and a reward's coins take their time around it.
    double patience() const { return (ads == Ads::neverClosing ? 70 : 30) * second; }

    /// A film answers too: a tap skips it.
    bool somethingAnswers() { return scene().starts_with("splash") || std::ranges::any_of(buttonsInView(*game), &ButtonInView::answers); }

    /// A player who knows the game takes over. He gets to the map from anywhere, or into the first level.
    bool findsTheMap() {
        for (int tries = 0; tries < 700; ++tries, wait(200), played += 200) {
            if (isOnTheMap() || (profile().getFirstPlay() && answers("pauseButton"))) return true;
            const auto waysOut = {"exitGame", "pauseButton"};
            const auto wayOut = std::ranges::find_if(waysOut, [this](const char* name) { return answers(name); });
            if (wayOut != waysOut.end() && !profile().getFirstPlay()) press(*wayOut);
            else if (answers("closeAd")) press("closeAd");
            else if (answers("resume")) press("resume");
            else comply();
        }
        return false;
    }

    /// So that the monkey also gets to see victories, and what the map makes of them.
    void winALevel() {
        if (scene() == "mainMenu") {
            std::vector<ButtonInView> levels = buttonsInView(*game);
            std::erase_if(levels, [](const ButtonInView& button) { return !button.answers || !std::isdigit(button.name[0]); });
            if (levels.empty()) return;
            press(chance.pick(levels).name);
            if (!waitUntil([this] { return scene() == "gameScene"; }, 5 * second)) return;
        }
        tapOut(currentLevel().win);
        for (int looks = 0; looks < 200 && (overlay().empty() || overlay() == "tutorialOverlay"); ++looks, wait(200)) comply();
    }

    Ads ads = Ads::none;
    Random chance;
    std::optional<Point> fingers[3];
    double played = 0; ///< ms, over all starts
};

int numberFrom(const char* variable, int usual) { return std::getenv(variable) ? std::atoi(std::getenv(variable)) : usual; }

struct WholeGameMonkey : Monkey, testing::WithParamInterface<int> {};

TEST_P(WholeGameMonkey, IsNeverStuckAndLosesNothingThatWasPaidFor) {
    begin(GetParam());
    while (played < playTime && !HasFailure()) {
        romp(chance.whole(5, 40) * second);
        ASSERT_TRUE(waitUntil([this] { return somethingAnswers(); }, patience())) << whereabouts();
        if (chance.whole(0, 1)) continue;
        ASSERT_TRUE(findsTheMap()) << whereabouts();
        if (chance.whole(0, 1)) winALevel();
    }

    killAndStart();
    wait(15 * second);
    for (int number = 1; number <= account->transactions; ++number)
        EXPECT_TRUE(profile().isTransactionPaid("scripted-" + std::to_string(number))) << number;
    takeAdLog();
}

const int firstSeed = numberFrom("FIRST_SEED", 0);
INSTANTIATE_TEST_SUITE_P(Seeds, WholeGameMonkey, testing::Range(firstSeed, firstSeed + numberFrom("SEEDS", 9)), testing::PrintToStringParamName());

} // namespace
