/*
 * Checks what ProfileManager remembers and derives: language, position, energy, progress, purse,
 * outfits and statistics. Tests prepare odd states by writing to the saved boxes directly or by
 * moving the calendar, and then ask the managers. A win takes two stages: passLevel pays and
 * leaves a pending update, and setProgress followed by clearUpdates stores it as the map would.
 * Each test gets a new fixture, so no state passes from one test to the next.
 */
#include "profile/profileManager.h"

#include "core/game.h"
#include "profile/language.h"
#include "profile/totals.h"
#include "profile/achievementManager.h"
#include "log.h"

#include <gtest/gtest.h>

class Profile : public testing::Test {
protected:
    // Only the calendar moves. What time has brought is worked out when a manager is asked next.
    void pass(double seconds) { game.calendar.time += seconds; }
    // Needs a pending update, because the result is dereferenced unchecked.
    LevelProgress shown() { return profile.checkForUpdates()->newProgress; }
    /// What the map does when it opens.
    void showOnMap() {
        // The place and the progress both come from the pending update, so it may be cleared only
        // after this call.
        profile.setProgress(profile.checkForUpdates()->place(), shown());
        profile.clearUpdates();
    }

    Game game{{.resources = RESOURCES}};
    // Declared after `game`, since members are initialised in order of declaration and this one
    // reads from it.
    ProfileManager& profile = *game.profileManager;
};

TEST_F(Profile, startsInTheLanguageOfTheDeviceAndKeepsIt) {
    const std::pair<const char*, const char*> cases[] = {
        {"pt-BR", "pt_br"}, {"PT", "pt_br"}, {"EN", "en_us"}, {"fr", "en_us"}, {"", "en_us"}};
    for (const auto& [device, language] : cases) {
        // Without this the language kept from the case before would win over that of the device.
        game.boxes.box("settings").remove("language");
        game.ports.device->facts.language = device;
        EXPECT_EQ(ProfileManager(game).getLanguage(), language) << device;
        game.ports.device->facts.language = "pt";
        // A second manager meets a device that now speaks Portuguese. Getting the old answer, such
        // as en_us for "fr", shows that the first choice was stored and is not worked out again.
        EXPECT_EQ(ProfileManager(game).getLanguage(), language) << device;
    }
}

TEST_F(Profile, speaksTwoLanguages) {
    profile.setLanguage("en_us");
    profile.loadLanguage();
    EXPECT_EQ(profile.getText({"languages", "pt_br"}), "Português");
    EXPECT_EQ(profile.getText({"tutorials", 1, "2a", 1, 2}), "Keys I carry out stay found. My glasses don't.");
    EXPECT_EQ(formatNumber(profile, 999) + ' ' + formatNumber(profile, 1'234'567) + ' ' + formatNumber(profile, 1.75), "999 1,234,567 1.75");
    profile.setLanguage("pt_br");
    EXPECT_EQ(profile.getText({"pause"}), "Pausa");
    EXPECT_EQ(formatNumber(profile, 22'000) + ' ' + formatNumber(profile, 1.75), "22.000 1,75");
    // A name that is no known language is logged and leaves the current one in force.
    profile.setLanguage("../../secret");
    EXPECT_EQ(profile.getLanguage(), "pt_br");
    EXPECT_EQ(profile.getText({"no", "such"}), "NaN");
    EXPECT_EQ(profile.getText({"1", "2", "3", "4", "5", "6", "7"}), "FAIL");
    // The path of seven parts gives FAIL without a log line, while the missing text gives NaN and
    // is logged. That is why there are two lines for three bad requests.
    EXPECT_EQ(takeLog(), "no such language: ../../secret\nthere is no text no such\n");
}

// The farthest level is ordered by area, then by number, then by side letter: 4a lies beyond 4,
// but 2a does not lie beyond 3, and 5-1 lies beyond 2-18b. Going back never lowers it.
TEST_F(Profile, knowsTheFarthestLevel) {
    const struct {
        int area;
        std::string level, farthest;
    } steps[] = {{1, "3", "1-3"}, {1, "2a", "1-3"}, {1, "4", "1-4"}, {1, "4a", "1-4a"}, {5, "1", "5-1"}, {2, "18b", "5-1"}};
    for (const auto& [area, level, farthest] : steps) {
        profile.changeArea(area);
        profile.changeLevel(level);
        EXPECT_EQ(profile.getCurrentPosition(), (CurrentPosition{.area = area, .level = level}));
        EXPECT_EQ(profile.getFurthestLevel().name, farthest);
    }
    // No level was chosen in area 4 yet, so the position has the default level.
    profile.changeArea(4);
    EXPECT_EQ(profile.getCurrentPosition(), (CurrentPosition{.area = 4}));
    game.boxes.box("profile").set("levelByArea", Value::List{1, "../../x"});
    // Stored values that fit no place are corrected on reading: area 77 is cut to the last area,
    // and the unusable level list gives the default level.
    game.boxes.box("profile").set("area", 77);
    EXPECT_EQ(profile.getCurrentPosition(), (CurrentPosition{.area = areaCount}));
}

// A point takes 1200 seconds and the cap is 5. From 2 points, 3000 seconds bring 2 more and leave
// 600 of the third interval to wait. From 4 points the same time stops at 5, where no clock runs.
// A loss below the cap keeps the running clock: after 300 seconds 900 are left, not 1200.
TEST_F(Profile, energyComesBackWithTime) {
    const struct {
        int points, passed, change, left, timeLeft;
    } cases[] = {
        {5, 9000, -1, 4, 1200}, // the first loss starts the clock
        {4, 3000, 0, 5, 0},    {2, 3000, 0, 4, 600}, {1, 300, -1, 0, 900}, {0, 10, -1, 0, 1190},
        {3, 100, 5, 5, 0},     {2, -5000, 0, 2, 1200}, // the player set his clock back
    };
    for (const auto& [points, passed, change, left, timeLeft] : cases) {
        game.boxes.box("criticalSave").set("energyPoints", points);
        game.boxes.box("profile").set("lastTimeReceivedEnergyPoints", game.calendar.now());
        // Removed so that no time kept there by an earlier case can count instead of the one just
        // set.
        game.boxes.box("profile").remove("lastTimeReceivedEnergyPoints_seconds");
        pass(passed);
        // Cases without a change go straight to the question, so that reading alone must bring the
        // points due.
        if (change) profile.setEnergyPointsAndTimer(change);
        const EnergyStatus status = profile.getEnergyPointsAndTimer();
        EXPECT_EQ(status.energyPointsCurrent, left) << points << " after " << passed;
        EXPECT_EQ(status.timeLeft, timeLeft) << points << " after " << passed;
    }
}

// A shield from `startLevel` lasts 5 seconds and the other types last 15. With 0 seconds left it
// still holds, and an empty result means that there is none. A new shield replaces the old one:
// `other` is given with 9 seconds left and has 15 - 6 = 9 after its wait, not 18. A clock set back
// gives the full 15.
TEST_F(Profile, aShieldLastsSeconds) {
    EXPECT_FALSE(profile.checkForEnergyShield());
    const struct {
        const char* type;
        int passed;
        std::optional<int> left;
    } cases[] = {{"startLevel", 4, 1}, {"startLevel", 5, 0}, {"startLevel", 6, {}}, {"lifeLost", 6, 9}, {"other", 6, 9}, {"lifeLost", -9000, 15}};
    for (const auto& [type, passed, left] : cases) {
        profile.giveEnergyShield(type);
        pass(passed);
        EXPECT_EQ(profile.checkForEnergyShield(), left) << type << " after " << passed;
    }
    pass(16);
    EXPECT_FALSE(profile.checkForEnergyShield());
}

TEST_F(Profile, aWinIsPaidAtOnceAndShownLater) {
    profile.changeLevel("3");
    profile.passLevel({.gold = 350, .stars = 2}, Mode::normal);
    EXPECT_TRUE(profile.checkForUpdates()->clearLevel && profile.checkForUpdates()->awardStars);
    // The stored progress stays as it was until the map has shown the win.
    EXPECT_FALSE(profile.getProgress({.level = "3"}).passed);

    // Played again before the map opens: the best of both is shown, both are paid.
    profile.passLevel({.gold = 100, .stars = 1, .isPerfect = true}, Mode::normal);
    EXPECT_EQ(shown(), (LevelProgress{.unlocked = true, .stars = 2, .highScore = 350, .passed = true, .isPerfect = true}));
    showOnMap();
    profile.passLevel({.gold = 500, .stars = 1}, Mode::normal);
    // One star is no better than the stored two, and the level was passed already, so there is
    // nothing to celebrate. The new score of 500 still waits in the update.
    EXPECT_FALSE(profile.checkForUpdates()->clearLevel || profile.checkForUpdates()->awardStars || profile.checkForUpdates()->awardCrown);
    // Each win is paid in full, repeated or not: 350 + 100 + 500.
    EXPECT_EQ(profile.getGoldTotal(), 950);

    // Another level, and the map has shown neither.
    profile.changeLevel("4");
    profile.passLevel({.gold = 1}, Mode::normal);
    // There is room for one pending level. The win on level 4 must therefore store what was
    // waiting for level 3 before taking its place.
    EXPECT_EQ(profile.getProgress({.level = "3"}).highScore, 500);
}

TEST_F(Profile, totalsCountTheNumberedLevels) {
    profile.setProgress({.level = "2"}, {.stars = 3, .isPerfect = true});
    profile.setProgress({.level = "2a"}, {.stars = 4, .isPerfect = true});
    profile.setProgress({.area = 2, .level = "18"}, {.stars = 1});
    // The 4 stars and the crown of side level 2a stay out of the totals. 54 is 18 numbered levels
    // with 3 stars each.
    EXPECT_EQ(profile.getStarsTotal(1).won, 3);
    EXPECT_EQ(profile.getStarsTotal(1).possible, 54);
    EXPECT_EQ(profile.getStarsTotal().won, 4);
    EXPECT_EQ(profile.getCrownsTotal().won, 1);
}

TEST_F(Profile, whatWasFoundStaysFound) {
    profile.changeLevel("2a");
    profile.passLevel({.stars = 2, .keysFound = {true, false, true, false}}, Mode::artifact);
    // Unlike stars and scores, the keys are stored at once, without waiting for the map.
    EXPECT_EQ(profile.getProgress({.level = "2a"}).keysFound, (std::vector<bool>{true, false, true, false}));
    profile.passLevel({.stars = 4, .isPerfect = true, .keysFound = {true, true, false, true}}, Mode::artifact);
    // The finds of both wins are joined, so the third key stays found although the second win
    // missed it.
    EXPECT_EQ(shown().keysFound, std::vector<bool>(4, true));
    EXPECT_EQ(profile.getUnlocks()->type, "artifact");
    showOnMap();
    profile.clearUnlocks();
    profile.passLevel({.stars = 4, .isPerfect = true, .keysFound = std::vector<bool>(4, true)}, Mode::artifact);
    // The set was complete before this win, so it must not be offered again.
    EXPECT_FALSE(profile.getUnlocks());

    profile.changeLevel("8");
    profile.passLevel({.diamonds = 3, .coinsFound = {true, false}, .diamondsFound = {true}}, Mode::coin);
    EXPECT_EQ(profile.getProgress({.level = "8"}).coinsFound, (std::vector<bool>{true, false}));
    EXPECT_EQ(profile.getDiamondTotal(), 3);
}

TEST_F(Profile, aScrollOpensTheNextArea) {
    for (const int area : {1, 3, 4}) {
        profile.changeArea(area);
        profile.changeLevel("18a");
        profile.passLevel({}, Mode::scroll);
        // The scroll of area 4 opens nothing, while those of 1 and 3 do.
        EXPECT_EQ(profile.getUnlocks().has_value(), area < 4) << area;
        profile.clearUnlocks();
        profile.setAreaUnlocks(area + 1, true);
        profile.setUnlocks({.type = "scroll", .area = area});
        // An unlock is not kept when the area it leads to, `area + 1`, is open already. The
        // earlier one was cleared above so that it can't be mistaken for this one.
        EXPECT_FALSE(profile.getUnlocks()) << area;
    }
}

TEST_F(Profile, thePurseNeverOwes) {
    std::vector<int> heard;
    Listeners listeners(game.bus);
    listeners.listen<GoldValueChanged>([&](const GoldValueChanged& event) { heard.push_back(*event.value); });
    profile.setGoldTotal({.total = 300});
    profile.setGoldTotal({.change = -500});
    profile.setGoldTotal({.change = 20, .dontUpdateValue = true});
    EXPECT_EQ(profile.getGoldTotal(), 20);
    // 300 - 500 stops at 0, and the event carries that corrected total. The last change raises the
    // purse to 20 but is not announced.
    EXPECT_EQ(heard, (std::vector{300, 0}));
    profile.addUndoTokens(200);
    // The tokens stop at 99.
    EXPECT_EQ(profile.getUndoTokens(), 99);
}

TEST_F(Profile, outfitsAndPurchases) {
    EXPECT_TRUE(profile.getPurchases("none"));
    EXPECT_EQ(profile.getUndoType(), "blue");
    profile.storePurchase("kv_undo_unlimited", Value::Record());
    EXPECT_EQ(profile.getUndoType(), "gold");
    EXPECT_EQ(profile.getSkinSpine(), "Explorer");
    profile.setSkin("tuxedo");
    EXPECT_EQ(profile.getSkinSpine(), "Tuxedo");
    EXPECT_EQ(profile.getLuck(), 5);
    profile.setSkin("../crown");
    EXPECT_EQ(profile.getSkin(), "default");
    profile.purchaseOutfitCurrency("kv_outfit_mime");
    // The default outfit and the one bought here. The tuxedo was worn above without a purchase and
    // does not count.
    EXPECT_EQ(profile.getNumberOfSkinsOwned(), 2);
}

TEST_F(Profile, statisticsAddUp) {
    AchievementManager& stats = *game.achievementManager;
    const SavedBox& box = game.boxes.box("stats");
    const auto win = [&](const char* level, int stars, int score, bool perfect) {
        stats.recordStats({.category = "levelStats", .type = "table", .value = Value::List{true, stars, score, perfect},
                           .index = {1, 2, level}, .valueName = {"completed", "stars", "highScore", "perfect"},
                           .valueType = {"bool", "max", "max", "bool"}});
    };
    EXPECT_EQ(box.get<Value>("perfect_total"), 0);
    win("3", 3, 500, true);
    win("2a", 4, 100, true);
    EXPECT_EQ(box.get<int>("perfect_total"), 2);
    // A worse but higher-scoring win: `max` fields keep 3 stars and take 700, while `bool` fields
    // are overwritten, so the crown is lost and perfect_total falls from 2 to 1.
    win("3", 1, 700, false);
    EXPECT_EQ(encode(box.get<Value>("levelStats")[1][2][3]), R"({"completed":true,"stars":3,"highScore":700,"perfect":false})");
    // The area is summed from its levels, side levels included: 3 + 4 stars and 700 + 100 points.
    // The 4 stars of 2a do not count in total3Stars.
    EXPECT_EQ(encode(box.get<Value>("areaStats")[1][2]),
              R"({"totalCompleted":2,"totalPerfect":1,"total3Stars":1,"totalStars":7,"totalHighScore":800})");
    EXPECT_EQ(box.get<int>("perfect_total"), 1);

    stats.recordStats({.category = "dynamite_total", .type = "total", .value = 1});
    stats.recordStats({.category = "gold_max", .type = "max", .value = 50});
    stats.recordStats({.category = "gold_max", .type = "max", .value = 20});
    // An empty value leaves the statistic as it is.
    stats.recordStats({.category = "gold_max", .type = "total", .value = {}});
    EXPECT_EQ(box.get<int>("dynamite_total"), 1);
    EXPECT_EQ(box.get<int>("gold_max"), 50);
}

TEST_F(Profile, aBadCapOrHalfAnUpdateDoesNoHarm) {
    game.boxes.box("criticalSave").set("energyPointsCap", -1);
    // A cap below 1 is read as 1, which also cuts the points of a new profile.
    EXPECT_EQ(profile.getEnergyPointsAndTimer().energyPointsCurrent, 1);

    // The update names a level but brings no progress. It must count as none, and the next win
    // must not store it over the 3 stars of level 2.
    game.boxes.box("profile").set("updates", Value::Record{{"levelToGrab", "1-1-2"}});
    profile.setProgress({.level = "2"}, {.stars = 3});
    EXPECT_FALSE(profile.checkForUpdates());
    profile.passLevel({}, Mode::normal);
    EXPECT_EQ(profile.getProgress({.level = "2"}).stars, 3);
}
