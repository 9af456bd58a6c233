/*
 * Sends analytics records over the game's bus and looks at both results: the events handed to a
 * scripted service and the counters saved in the "analytics" box. One large table covers the
 * records, with the state before and after each. The smaller tests cover what needs several calls
 * in a row, such as counters that feed each other, milestones used up one by one and events sent
 * before the service is ready. Asking for events also empties their list, so each question sees
 * only what is new.
 */
#include "common/services/scriptedGame.h"
#include "profile/analyticsManager.h"
#include "profile/analyticsRecords.h"
#include "services/analyticsService.h"
#include "services/dormant/basicAnalytics.h"

namespace {

// A game with the analytics service already started. Tests either send records over the bus, as
// the game does, or call `service` and `counters` directly.
struct Reporting : ScriptedGame {
    explicit Reporting(const Setup& setup = {}) : ScriptedGame(setup) {
        service.initFlurry();
        // Lets the answer to the start arrive. When the script sets a long delay, the service is
        // still waiting after this, which some tests rely on.
        step();
    }

    /// Each event since the last question as "name key=value ...", with its keys sorted.
    Lines events() {
        Lines lines;
        for (const Value& call : take("logEvent")) {
            // A call holds one entry, the event's name with its parameters. Both are copied, since
            // the line is extended below.
            auto [line, params] = call.record().at(0);
            // Going through a std::map sorts the keys, so the expected lines do not depend on the
            // order in which parameters were added.
            for (const auto& [key, text] : params.as<std::map<std::string, std::string>>()) line += " " + key + "=" + text;
            lines.push_back(line);
        }
        return lines;
    }

    AnalyticsService& service = *game.kv_analytics;
    AnalyticsManager& counters = *profile.analyticsManager;
};

// Builds a record from its bare parts, for kinds and details that the ready-made functions in
// `analytics` would not produce, such as unknown subtypes or missing fields.
AnalyticsEvent record(const char* type, const char* subType, const std::string& details = "{}") {
    return {type, subType, json(details).record()};
}

/// A victory with the figures of all modes, so that each mode must pick its own.
AnalyticsEvent win(Mode mode, bool wasPassed) {
    const Value figures = json("{'chests': 2, 'victoryState': 'Good', 'undosPerLife': 1, 'score': 300, 'session': '1m',"
                               "'digsLeft': 4, 'timeLeft': 0.5, 'tokensCollected': 6, 'keys': 3, 'sessionToBeat': 7,"
                               "'coinsCollectedPerSession': 12, 'diamondsCollectedPerSession': 2}");
    // The place is always level 7a of area 2, so rows differ only in the mode and in whether the
    // level had been passed before.
    return analytics::victory({.place = {.area = 2, .level = "7a"}, .stageType = mode, .wasPassed = wasPassed,
                               .analyticsParams = figures.record()});
}

} // namespace

// Each row starts a new game with the counters in `before`, sends one record and compares events
// and counters. The expected figures can be traced: 3 sessions over 2 buys give 1.5, sent as 2;
// 300 gold spent, of which 200 on outfits, gives 1.5; 1 video watched for 4 offers gives 0.25.
TEST(Analytics, everyRecordGivesItsEventAndMovesItsCounters) {
    using namespace analytics;
    // Closes the brace that the rows using it open, so it must come last in their text.
    const std::string end = "'stage': '1-5', 'undosPerLife': 2, 'heatMap': 'xy', 'session': '1m'}";
    // The sources of a milestone when no gold was counted under any of them. They are in sorted
    // order, as `events` writes them.
    const std::string goldSources = " sourceCoinAttack=0 sourceDailyBonus=0 sourceGoldDug=0 sourceMuseum=0 sourceRankUp=0"
                                    " sourceSpecialStages=0 sourceStageLoot=0";
    // Seven minutes before the moment at which the rows are played, which is 09:00 on the same
    // day. This gives passedFirstTimeInMinutes=7.
    const Date earlier{.year = 2026, .month = 1, .day = 7, .hour = 8, .min = 53};
    // The same two days that the loop below lets pass. If one is changed, the other must follow,
    // or the rows that use "now" no longer mean the time of sending.
    const std::string nowInSeconds = encode(secondsOf(ScriptedGame::monday) + 2 * 86'400);
    const struct {
        AnalyticsEvent record;
        // In the order of sending: when a win lifts the session's gold from 700 to 1000, the
        // milestone comes before the win itself. An empty list means that nothing may be sent, as
        // for an unknown subtype. A known kind with an unknown detail, such as polaroid 6, still
        // sends its bare name.
        Lines events;
        // `changed` holds the values afterwards, not the differences: diamonds bought go from 50
        // to 150 for a purchase of 100. Left at "{}", it demands that the record moves no counter,
        // as for a score that is a text and not a number.
        std::string before = "{}", changed = "{}"; ///< counters; no others may change
        // A default member initialiser takes the place where the row is written, so each row knows
        // its own line.
        std::source_location line = std::source_location::current();
    } cases[] = {
        {record("stage", "notBeat", "{'enterExitState': 'Start', " + end), {"stage-1-5 enterExitState=Start"}},
        {record("stage", "notBeat", "{'enterExitState': 'Death', 'stageType': 'time', " + end),
         {"stage-1-5 enterExitState=Death heatMap=xy undosPerLife=2"}},
        {record("stage", "alreadyBeat", "{'enterExitStateAlreadyBeat': 'Quit', " + end),
         {"stage-1-5 enterExitStateAlreadyBeat=Quit heatMap=xy session=1m undosPerLife=2"}},

        {win(Mode::normal, false), {"stage-2-7a chests=2 daysToBeat=2 score=300 session=1m undosPerLife=1 victoryState=Good"},
         "{}", "{'totalGoldPerSession': 300}"},
        {win(Mode::collapse, false),
         {"goldMilestone_1000 currentDays=2 currentSession=0 currentStage=1-1" + goldSources,
          "stage-2-7a chests=2 daysToBeat=2 score=300 session=1m undosPerLife=1 victoryState=Good"},
         "{'totalGoldPerSession': 700, 'goldMilestones': [1, 2]}", "{'totalGoldPerSession': 1000, 'goldMilestones': [2]}"},
        {win(Mode::coin, false),
         {"stage-2-7a coinsCollectedPerSession=12 diamondsCollectedPerSession=2 session=1m sessionsToBeat=7 undosPerLife=1 victoryState=Good"},
         "{'totalGoldViaCoinAttack': 5}",
         "{'totalGoldViaCoinAttack': 65, 'totalGoldPerDay': 65, 'totalGoldPerSession': 65, 'totalDiamondViaCoinAttack': 2}"},
        {win(Mode::dig, false), {"stage-2-7a chests=2 daysToBeat=2 digsLeft=4 session=1m undosPerLife=1 victoryState=Good"}},
        {win(Mode::time, false), {"stage-2-7a chests=2 daysToBeat=2 timeLeft=0.5 tokensCollected=6 undosPerLife=1 victoryState=Good"}},
        {win(Mode::artifact, false), {"stage-2-7a keys=3 session=1m sessionsToBeat=7 undosPerLife=1 victoryState=Good"}},
        {win(Mode::scroll, false), {"stage-2-7a"}},
        {win(Mode::collapse, true), {"stage-2-7a chests=2 score=300 session=1m undosPerLife=1 victoryStateAlreadyBeat=Good"},
         "{}", "{'totalGoldPerSession': 300}"},
        {win(Mode::dig, true), {"stage-2-7a chests=2 digsLeft=4 session=1m undosPerLife=1 victoryStateAlreadyBeat=Good"}},
        {win(Mode::time, true),
         {"stage-2-7a chests=2 daysToBeat=2 timeLeft=0.5 tokensCollected=6 undosPerLife=1 victoryStateAlreadyBeat=Good"}},
        {win(Mode::coin, true), {"stage-2-7a"}},
        {record("stage", "victory", "{'stage': '1-1', 'stageType': 'normal', 'score': 'many'}"), {"stage-1-1 daysToBeat=2 score=many"}},

        {buy({.number = 1, .buyPath = "map/shop", .moneySpent = "$1"}),
         {"buy-1 buyDay=2 buyPath=/map/shop buyRank=1 diamondsInWallet=7 goldInWallet=40 moneySpent=$1 numberOfSessions=3 numberOfSkinsOwned=1"},
         "{'numberOfSessions': 3}", "{'numberOfBuys': 2}"},
        {diamondPurchase({.buyPath = "shop", .buyValue = 100, .buyRank = 4}),
         {"diamondMilestone_100 currentDays=2 currentSession=3 currentStage=1-1 sourceDailyBonus=0 sourceLevelUp=0 sourcePurchase=150",
          "diamondPurchase buyDaySinceInstall=2 buyHour=09 buyPath=/shop buyValue=100 numberOfBuys=2 sessionsPerBuy=2 totalDiamondPurchased=150"},
         "{'numberOfSessions': 3, 'numberOfDiamondBuys': 1, 'totalDiamondPurchased': 50, 'diamondMilestones': [100, 200]}",
         "{'numberOfDiamondBuys': 2, 'totalDiamondPurchased': 150, 'totalDiamondPerSession': 150, 'diamondMilestones': [200]}"},
        {goldPurchase({.buyPath = Value::List{"map", "gold"}, .buyValue = 1000, .buyRank = 4}),
         {"goldPurchase buyDaySinceInstall=2 buyHour=09 buyPath=/map/gold buyValue=1000 numberOfBuys=1 sessionsPerBuy=3 totalGoldPurchased=3000"},
         "{'numberOfSessions': 3, 'totalGoldGained': 2000}", "{'numberOfGoldBuys': 1, 'totalGoldGained': 3000}"},
        {diamondSink({.spendPath = "map/refillEnergy", .spendValue = 25, .spendRank = 4}),
         {"diamondSink sessionsPerSpent=3 spendPath=map/refillEnergy spendRank=4 spendValue=25 spentDaysSinceInstall=2 spentHour=09"},
         "{'sessionsPerDiamondSpent': 3}", "{'sessionsPerDiamondSpent': 0, 'totalDiamondSpent': 25}"},
        {goldSink(SpendType::skin, {.spendPath = "p", .spendValue = 50, .spendRank = 4}),
         {"goldSink sessionsPerSpent=3 spendPath=p spendRank=4 spendValue=50 spentDaysSinceInstall=2 spentHour=09"},
         "{'sessionsPerGoldSpent': 3}", "{'sessionsPerGoldSpent': 0, 'totalGoldSpent': 50, 'totalGoldSpentWithSkin': 50}"},
        {goldSink(SpendType::undo, {.spendPath = "p", .spendValue = 50, .spendRank = 4}),
         {"goldSink sessionsPerSpent=0 spendPath=p spendRank=4 spendValue=50 spentDaysSinceInstall=2 spentHour=09"},
         "{}", "{'totalGoldSpent': 50, 'totalGoldSpentWithUndo': 50}"},
        {record("goldSink", "", "{'spendType': 'undo'}"), {"goldSink sessionsPerSpent=0 spentDaysSinceInstall=2 spentHour=09"}},

        {collectedAmmount({.value = 80, .isDoubled = false, .collectedWhenFull = false}),
         {"museum artifactsActivatedOnCollect=0 collectedWhenFull=false sessionsWhenCollected=1 valueWhenCollected=80"},
         "{}", "{'sessionsWhenCollected': 0}"},
        {collectedAmmount({.value = 80, .isDoubled = true, .collectedWhenFull = true}),
         {"museum artifactsActivatedOnCollect=0 collectedWhenFull=true doubledPath=PopUp sessionsWhenCollected=1 sessionsWhenDoubled=4 valueCollectedWhenDoubled=80"},
         "{'sessionsWhenDoubled': 4}", "{'sessionsWhenCollected': 0, 'sessionsWhenDoubled': 0}"},

        {record("goldMilestone", "save", "{'milestoneValue': 2000, 'name': 'x', 'extra': 1}"),
         {"goldMilestone_2000 currentDays=2 currentSession=0 currentStage=1-1 extra=1 sourceCoinAttack=4 sourceDailyBonus=7"
          " sourceGoldDug=1 sourceMuseum=6 sourceRankUp=3 sourceSpecialStages=5 sourceStageLoot=2"},
         "{'totalGoldViaTiles': 1, 'totalGoldViaChest': 2, 'totalGoldViaRankUp': 3, 'totalGoldViaCoinAttack': 4,"
         "'totalGoldViaSpecialStages': 5, 'totalGoldViaMuseum': 6, 'totalGoldViaDailyBonus': 7}"},
        {record("diamondMilestone", "save", "{'milestoneValue': 200}"),
         {"diamondMilestone_200 currentDays=2 currentSession=0 currentStage=1-1 sourceDailyBonus=2 sourceLevelUp=1 sourcePurchase=0"},
         "{'totalDiamondViaRankUp': 1, 'totalDiamondViaDaily': 2}"},
        {record("rewardedVideosMilestone", "recordMilestoneAds", "{'rewardedVideosWatched': 5}"),
         {"rewardedVideosMilestone-ads-5 %museumSuccess=0.25 %rankUpSuccess=0 museumWatched=1 rankUpWatched=2"},
         "{'offersPerMuseumRewardedVideoWatched': 1, 'museumRewardedVideosOffer': 4, 'offersPerRankUpRewardedVideoWatched': 2}"},
        {record("rewardedVideosMilestone", "recordMilestoneStats",
                "{'rewardedVideosWatched': 5, 'numberOfBuys': 1, 'gameProgression': '1-2', 'numberOfSkins': 3}"),
         {"rewardedVideosMilestone-player-stats-5 %goldSpentSkins=1.5 %goldSpentUndos=3 gameProgression=1-2 numberOfBuys=1 numberOfSkins=3"},
         "{'totalGoldSpent': 300, 'totalGoldSpentWithUndo': 100, 'totalGoldSpentWithSkin': 200}"},

        {record("firstInteraction", "firstStageRetries", "{'startedSessionTimeStamp': " + nowInSeconds + "}"),
         {"firstInteraction retryInMinutes=0"}},
        {passedFirstTime({.chests = 2, .startedSessionTimeStamp = earlier, .firstStageTries = 1}),
         {"firstInteraction chests=2 firstStageTries=1 passedFirstTime=true passedFirstTimeInMinutes=7"}},
        {videosWatched(true, false), {"firstInteraction videosWatched=NewGame: true , Title: false"}},
        {record("firstInteraction", "firstBuySession"), {"firstInteraction firstBuySession=3"}, "{'numberOfSessions': 3}"},
        {record("firstInteraction", "enteredOutfitStore"), {"firstInteraction timeStampEnteredOutfitStore=2880"}},
        {record("firstInteraction", "enteredMuseum"), {"firstInteraction timeStampEnteredMuseum=2880"}},

        {record("lives", "died"), {"lives victoriesPerLivesSpent=3"}, "{'victoriesPerLivesSpent': 3}", "{'victoriesPerLivesSpent': 0}"},
        {record("lives", "endSession"), {"lives livesPerSession=3"}, "{'livesPerSession': 3}", "{'livesPerSession': 0}"},
        {endedPolaroid(2), {"lives livesSpentPolaroid2=3"}, "{'livesSpentPolaroid2': 3}"},
        {endedPolaroid(6), {"lives"}},

        {record("ads", "interstitials"), {"ads interstitialsPerSession=3"}, "{'interstitialsPerSession': 3}", "{'interstitialsPerSession': 0}"},
        {record("ads", "dailyRewardedVideosWatchedPerOffer"), {"ads dailyRewardedVideosWatchedPerOffer=3"},
         "{'offersPerDailyRewardedVideoWatched': 3}", "{'offersPerDailyRewardedVideoWatched': 0, 'offersPerRewardedVideoWatched': 1}"},
        {record("ads", "rankUpRewardedVideosWatchedPerOffer"), {"ads rankUpRewardedVideosWatchedPerOffer=3"},
         "{'offersPerRankUpRewardedVideoWatched': 3}", "{'offersPerRankUpRewardedVideoWatched': 0}"},

        {record("daysStreak", "longestStreakMilestone", "{'streak': 10}"), {"daysStreak streakMilestones=10"}},
        {record("daysStreak", "checkDaysStreak"), {"daysStreak streakMilestones=5", "daysStreak longestStreak=5"},
         "{'longestStreak': 4, 'lastLongestStreak': 4, 'lastDayLogged': " + nowInSeconds + "}",
         "{'longestStreak': 5, 'lastLongestStreak': 5, 'longestStreakMilestone': 10, 'lastTimeCheckedLastDayLogged': " +
             encode(valueOf(dateOf(std::stod(nowInSeconds)))) + "}"},
        {record("daysStreak", "checkDaysStreak"), {},
         "{'lastDayLogged': " + nowInSeconds + ", 'lastTimeCheckedLastDayLogged': {'day': 7}}"},
        {record("daysStreak", "checkDaysStreak"), {}, "{'longestStreak': 4}", "{'longestStreak': 0}"},

        {record("basic", ""), {}},
        {record("goldSource", "chest"), {}},
        {record("lives", "found"), {}},
        {record("buy", ""), {}},
    };
    for (const auto& row : cases) {
        // Points a failure at the row in the table instead of at this loop.
        const testing::ScopedTrace trace(row.line.file_name(), int(row.line.line()), row.record.type);
        // The wallet is the same for all rows. The record of a purchase reports it as
        // goldInWallet=40 and diamondsInWallet=7.
        Reporting run({.boxes = "{'criticalSave': {'gold': 40, 'diamonds': 7}, 'analytics': " + row.before + "}"});
        // Makes the install two days old before anything is sent. It shows as 2 in the counts of
        // days and as 2 * 1440 = 2880 in the minutes since the install.
        run.pass(2 * 86'400);
        const SavedBox& box = run.game.boxes.box("analytics");
        // Taken before the record is sent, and from the whole box, so it also holds the counters
        // that the game set up at its start.
        Value expected = decode(box.dump()).value();
        const Value changed = json(row.changed);
        // Only the values named by the row are replaced. Any other counter that moves makes the
        // two texts differ below.
        for (const auto& [key, value] : changed.record()) expected.make(key) = value;

        run.game.bus.send(row.record);
        EXPECT_EQ(run.events(), row.events);
        // Compares the whole box, so a counter moved by mistake fails the row even if its events
        // are right.
        EXPECT_EQ(box.dump(), encode(expected));
    }
}

TEST(Analytics, flooredCountersCountTwiceAndChainsPassOnTheTotal) {
    Reporting run;
    // The number of counters a new game starts with. Adding or dropping one must change this
    // figure.
    EXPECT_EQ(decode(run.game.boxes.box("analytics").dump())->record().size(), 62u);
    // The new sum is cut to full hundreds and the amount is added once more. 0 + 250 gives 200 +
    // 250 = 450, then 450 + 250 = 700 gives 700 + 250 = 950, and 950 + 30 = 980 gives 900 + 30 =
    // 930. A small amount can therefore lower the counter.
    for (const auto& [amount, total] : {std::pair{250, 450}, {250, 950}, {30, 930}}) {
        run.counters.add("totalGoldViaChest", amount);
        EXPECT_EQ(run.counters.get("totalGoldViaChest"), total);
    }
    run.counters.add("totalGoldPerLevelUp", 500);
    run.counters.add("totalGoldPerLevelUp", 500);
    // The session receives the new total of the level-up counter each time and not the amount
    // added: 500 and then 1000 make 1500. The chest gold counted above does not reach it.
    EXPECT_EQ(run.counters.get("totalGoldPerSession"), 1500);
    run.counters.add("museumRewardedVideosOffer");
    run.counters.add("museumRewardedVideosOffer");
    // Here the step is passed on and not the total, which would have made 1 + 2 = 3.
    EXPECT_EQ(run.counters.get("rewardedVideosOffer"), 2);
}

// A check reports every milestone that the total has reached but strikes only the highest of them
// off the list. Lower ones are therefore reported again at the next check, until each has been the
// highest once.
TEST(Analytics, aCheckRemovesOnlyTheHighestMilestone) {
    Reporting run;
    const auto reachedBy = [&](double gold) {
        run.counters.add("totalGoldPerSession", gold);
        std::string names;
        // Keeps the underscore and four digits of each name, which is enough for the marks reached
        // here.
        for (const std::string& event : run.events()) names += event.substr(event.find('_'), 5);
        return names;
    };
    EXPECT_EQ(reachedBy(999), "");
    // 999 + 4001 = 5000 passes three marks in one go. All are sent, lowest first, and only 4000 is
    // struck off.
    EXPECT_EQ(reachedBy(4001), "_1000_2000_4000");
    // One more gold piece passes no new mark. It only starts another check, which finds 1000 and
    // 2000 still on the list and strikes off 2000.
    EXPECT_EQ(reachedBy(1), "_1000_2000");
    EXPECT_EQ(reachedBy(1), "_1000");
    // The list has no reached mark left, so the same step is silent now.
    EXPECT_EQ(reachedBy(1), "");
}

// Before the service has answered there is one place for a waiting event, and a later event with
// parameters takes it over. If the start succeeds, that event is sent with the answer; if it
// fails, the event is lost. Events logged after the answer go out at once in both cases.
TEST(Analytics, onlyTheLastEventWaitsForTheService) {
    for (const std::string phase : {"init", "failed"}) {
        Reporting run({.answers = "{'analytics': {'after': 100, 'phase': '" + phase + "'}}"});
        run.service.logFlurryEvent("first", json("{}"));
        // Takes the place of "first". Its type and subType are left out when it is sent, so only
        // n=3 appears.
        run.service.logFlurryEvent("second", json("{'type': 'x', 'subType': 'y', 'n': 3}"));
        // An event without a record of parameters must not push "second" out of the waiting place.
        run.service.logFlurryEvent("without parameters", {});
        // Nothing goes out early, whichever answer is to come.
        EXPECT_EQ(run.events(), Lines{});
        // Long enough for the delayed answer to arrive.
        run.step(10);
        run.service.logFlurryEvent("third", json("{}"));
        EXPECT_EQ(run.events(), (phase == "init" ? Lines{"second n=3", "third"} : Lines{"third"}));
    }
}

// The launch is remembered until a claim is doubled. The first claim is not, so it names no path
// and leaves the mark standing. The second uses it up, and the third is credited to the button
// again.
TEST(Analytics, aLaunchFromTheMuseumIsCreditedToTheFirstDoubledClaim) {
    Reporting run;
    run.service.museumEnteredViaNotification = true;
    Value::List paths;
    for (const bool isDoubled : {false, true, true}) {
        // None of the claims is made with a full museum, since that would give the path PopUp, as
        // in the table above.
        run.game.bus.send(analytics::collectedAmmount({.value = 1, .isDoubled = isDoubled, .collectedWhenFull = false}));
        // Taking the calls each time makes entry 0 the event of this claim. A missing path reads
        // as an empty value.
        paths.push_back(run.take("logEvent").at(0)["museum"]["doubledPath"]);
    }
    EXPECT_EQ(paths, (Value::List{Value(), "Notification", "CollectButton"}));
}

TEST(Analytics, theOlderWrapperSendsAtOnce) {
    // The service's answer is far away, so an event that waited for it would not appear below.
    Reporting run({.answers = "{'analytics': {'after': 1000}}"});
    BasicAnalytics basic(run.game);
    basic.logEvent("plain");
    basic.logEvent("more", json("{'won': true}"));
    // Both events are there in the order of the calls, and the bool is sent as text like the
    // parameters of the newer service.
    EXPECT_EQ(run.events(), (Lines{"plain", "more won=true"}));
}
