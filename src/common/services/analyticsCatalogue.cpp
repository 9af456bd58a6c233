/*
 * Turns one analytics record into at most one named event, and keeps the counters that such events
 * report. handleRecord finds the row of the handlers table that fits the record's type and
 * sub-type, builds a Report around the record and runs the row's function on it. That function
 * fills in the parameters and may extend the name or drop the event. The handlers share the
 * profile's counters, so the order in which one adds, reads and clears decides which number is
 * sent. Some counters raised by one handler are reported by another, such as the purchase and coin
 * totals in the milestones.
 */
#include "services/analyticsCatalogue.h"

#include "core/game.h"
#include "core/timeStampUtility.h"
#include "profile/analyticsManager.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"
#include "services/analyticsService.h"

namespace {

// Converts coins into gold for the counters: 12 collected coins add 60 to totalGoldViaCoinAttack.
constexpr int goldPerCoin = 5;

/// One record on its way to become an event. A handler fills in the parameters, and may change the name.
struct Report {
    Report(Game& game, const AnalyticsEvent& sent)
        : game(game), subType(sent.subType), record(sent.details), name(sent.type) {}

    // A value that tests false adds no key. This lets handlers name fields that a record may lack,
    // and lets minutesSinceFirstTry return an empty value.
    void set(const char* key, Value value) {
        if (value) params.make(key) = std::move(value);
    }
    /// Copies those of the fields that the record has.
    void copy(std::initializer_list<const char*> keys) {
        for (const char* key : keys) set(key, record[key]);
    }
    void copyPath(const char* key) {
        if (record[key]) set(key, concatArrayString(record[key]));
    }
    // The event carries what was counted since the last one, and the count then starts over. The
    // value has to be read before the clear.
    void setAndClear(const char* key, Counter counter) {
        set(key, counters.get(counter));
        counters.clear(counter);
    }
    /// Adds a field of the record to a counter, if the field is a number.
    void count(Counter counter, const char* key, double factor = 1) {
        // A missing field or a text leaves the counter untouched.
        if (const double* number = record[key].get<double>()) counters.add(counter, *number * factor);
    }

    // Counts from the first time the game was played, which stands in for the day of installation.
    double daysSinceInstall() const {
        return getDifferenceInDays(counters.getFirstPlayTimeStamp(), game.calendar.time);
    }
    double minutesSince(TimeStamp time) const { return getDifferenceInMinutes(time, game.calendar.time); }
    std::string hour() const {
        const int hour = game.calendar.now().hour;
        // Always two digits: 7 becomes 07, and 13 stays 13.
        return (hour < 10 ? "0" : "") + std::to_string(hour);
    }
    /// A ratio whose divisor is 0 is reported as 0.
    double ratio(Counter dividend, Counter divisor) const {
        return counters.get(divisor) == 0 ? 0 : counters.get(dividend) / counters.get(divisor);
    }

    // Must be declared before profile and counters. Members are initialised in the order of their
    // declaration, and profile is reached through game, then counters through profile.
    Game& game;
    ProfileManager& profile = *game.profileManager;
    AnalyticsManager& counters = *profile.analyticsManager;
    // A view that owns no text. This works because a Report lives only inside handleRecord, while
    // the caller still holds the event.
    const std::string_view subType;
    const Value record;
    std::string name;
    Value params{Value::Record()};
    // Stops the event but not the counting: what a handler has already changed in the counters
    // stays changed.
    bool isDropped = false;
};

// Levels

void nameStage(Report& report) { report.name += "-" + textOf(report.record["stage"]); }

// Serves two sub-types, notBeat and alreadyBeat, which differ only in the key that holds the
// state.
void enterOrExit(Report& report) {
    nameStage(report);
    const char* stateKey = report.subType == "notBeat" ? "enterExitState" : "enterExitStateAlreadyBeat";
    report.copy({stateKey});
    // On entering a stage there is no play to report yet, so only the name and the state are sent.
    if (report.record[stateKey] == "Start") return;
    report.copy({"undosPerLife", "heatMap"});
    if (report.record["stageType"] != "time") report.copy({"session"});
}

// The mode of the stage decides which fields are sent and which counters grow. A stage type that
// fits none of the branches leaves only the name.
void firstVictory(Report& report) {
    nameStage(report);
    const auto mode = report.record["stageType"].as<std::optional<Mode>>();
    if (mode == Mode::normal || mode == Mode::collapse) {
        report.copy({"chests", "victoryState", "undosPerLife", "score", "session"});
        report.set("daysToBeat", report.daysSinceInstall());
        // In these modes the score is also counted as gold.
        report.count("totalGoldPerSession", "score");
    } else if (mode == Mode::coin) {
        report.copy({"victoryState", "undosPerLife", "session"});
        report.copy({"coinsCollectedPerSession", "diamondsCollectedPerSession"});
        // The record says sessionToBeat, while the event says sessionsToBeat, so copy cannot be
        // used here.
        report.set("sessionsToBeat", report.record["sessionToBeat"]);
        // goldMilestone later reports this counter as sourceCoinAttack.
        report.count("totalGoldViaCoinAttack", "coinsCollectedPerSession", goldPerCoin);
        report.count("totalDiamondViaCoinAttack", "diamondsCollectedPerSession");
    } else if (mode == Mode::dig) {
        report.copy({"chests", "victoryState", "undosPerLife", "session", "digsLeft"});
        report.set("daysToBeat", report.daysSinceInstall());
    } else if (mode == Mode::time) {
        report.copy({"chests", "victoryState", "undosPerLife", "timeLeft", "tokensCollected"});
        report.set("daysToBeat", report.daysSinceInstall());
    } else if (mode == Mode::artifact) {
        report.copy({"victoryState", "undosPerLife", "session", "keys"});
        report.set("sessionsToBeat", report.record["sessionToBeat"]);
    }
}

// Sends less than firstVictory, and gives the victory state under a key of its own, so that
// repeated wins stay apart from first ones.
void repeatedVictory(Report& report) {
    nameStage(report);
    const auto mode = report.record["stageType"].as<std::optional<Mode>>();
    if (mode == Mode::normal || mode == Mode::collapse) {
        report.copy({"chests", "undosPerLife", "score", "session"});
        report.count("totalGoldPerSession", "score");
    } else if (mode == Mode::dig) {
        report.copy({"chests", "undosPerLife", "session", "digsLeft"});
    } else if (mode == Mode::time) {
        report.copy({"chests", "undosPerLife", "timeLeft", "tokensCollected"});
        report.set("daysToBeat", report.daysSinceInstall());
    } else {
        // Leaving here also skips the victory state that is set below for the other branches.
        return; // The other modes send their name alone.
    }
    report.set("victoryStateAlreadyBeat", report.record["victoryState"]);
}

// Buying and spending

void buy(Report& report) {
    report.name += "-" + std::string(report.subType);
    // Copies the whole record first. The steps below then overwrite or add to it, so buyPath ends
    // up as one joined text in place of the raw field.
    for (const auto& [key, value] : report.record.record()) report.set(key.c_str(), value);
    report.copyPath("buyPath");
    report.set("numberOfSkinsOwned", report.profile.getNumberOfSkinsOwned());
    report.set("goldInWallet", report.profile.getGoldTotal());
    report.set("diamondsInWallet", report.profile.getDiamondTotal());
    report.set("numberOfSessions", report.counters.get("numberOfSessions"));
    report.set("buyDay", report.daysSinceInstall());
    report.set("buyRank", report.profile.getPlayerCurrentRank());
    // Raised last and not part of this event. It is the total over all sub-types that
    // checkIfIsRewardedVideoMilestone puts into its statistics.
    report.counters.add("numberOfBuys");
}

/// What the purchases of both kinds of pack report. `buys` counts the purchases of this kind.
void packPurchase(Report& report, Counter buys) {
    report.copyPath("buyPath");
    report.copy({"buyValue"});
    report.set("buyDaySinceInstall", report.daysSinceInstall());
    report.set("buyHour", report.hour());
    // Counted before it is read, so the first purchase reports 1 and the ratio below includes this
    // purchase.
    report.counters.add(buys);
    // The parameter holds the purchases of this kind of pack only, not the counter of the same
    // name that buy raises.
    report.set("numberOfBuys", report.counters.get(buys));
    // Rounded up: 7 sessions with 2 purchases give 3.5, which is sent as 4.
    report.set("sessionsPerBuy", std::ceil(report.ratio("numberOfSessions", buys)));
}

void diamondPurchase(Report& report) {
    packPurchase(report, "numberOfDiamondBuys");
    report.copy({"buyLevel"});
    // Added before the total is read, so the event includes this pack: 200 before and a buyValue
    // of 50 report 250. diamondMilestone sends the same counter as sourcePurchase.
    report.count("totalDiamondPurchased", "buyValue");
    report.set("totalDiamondPurchased", report.counters.get("totalDiamondPurchased"));
}

void goldPurchase(Report& report) {
    packPurchase(report, "numberOfGoldBuys");
    report.copy({"buyLevels", "buyDaysSinceInstall", "buyHours", "totalGoldGained"});
    report.count("totalGoldGained", "buyValue");
    // The counter totalGoldGained goes out as totalGoldPurchased, because the parameter
    // totalGoldGained is taken from the record's own field.
    report.set("totalGoldPurchased", report.counters.get("totalGoldGained"));
}

/// What the spending of both currencies reports. `sessions` counts the sessions since this one was last spent.
void sink(Report& report, Counter spent, Counter sessions) {
    report.copyPath("spentPath");
    report.copy({"spentLevels", "spentHours"});
    report.set("spentDaysSinceInstall", report.daysSinceInstall());
    report.set("spentHour", report.hour());
    report.count(spent, "spendValue");
    report.copy({"spendValue", "spendPath", "spendRank"});
    // AnalyticsService raises this counter at each start of the game. Spending after three starts
    // reports 3, and spending again in the same session reports 0.
    report.setAndClear("sessionsPerSpent", sessions);
}

void diamondSink(Report& report) {
    sink(report, "totalDiamondSpent", "sessionsPerDiamondSpent");
    // This total comes from the record, not from the counter that sink has just raised.
    report.copy({"totalDiamondSpent"});
}

void goldSink(Report& report) {
    sink(report, "totalGoldSpent", "sessionsPerGoldSpent");
    report.copy({"totalGoldSpent"});
    // Skins and undos are counted a second time on their own, besides totalGoldSpent. Other spend
    // types only enter the total.
    if (report.record["spendType"] == "skin") report.count("totalGoldSpentWithSkin", "spendValue");
    if (report.record["spendType"] == "undo") report.count("totalGoldSpentWithUndo", "spendValue");
}

// The museum

const char* takeDoubledPath(Report& report) {
    // Reading the flag also clears it, so one visit through a notification is reported once. It
    // takes precedence over the other two paths.
    if (std::exchange(report.game.kv_analytics->museumEnteredViaNotification, false)) return "Notification";
    return report.record["collectedWhenFull"] == true ? "PopUp" : "CollectButton";
}

void museumCollect(Report& report) {
    report.copy({"collectedWhenFull"});
    // The presence of this field is what marks a doubled claim. Only then is takeDoubledPath
    // called, so a plain claim leaves the notification flag set for a later one.
    if (report.record["valueCollectedWhenDoubled"]) {
        report.copy({"valueCollectedWhenDoubled"});
        report.setAndClear("sessionsWhenDoubled", "sessionsWhenDoubled");
        report.set("doubledPath", takeDoubledPath(report));
    } else {
        report.set("valueWhenCollected", report.record["valueCollected"]);
    }
    report.set("artifactsActivatedOnCollect", report.game.museumManager->getTotalClaimedArtifacts());
    // Cleared by both kinds of claim, whereas sessionsWhenDoubled above starts over only after a
    // doubled one.
    report.setAndClear("sessionsWhenCollected", "sessionsWhenCollected");
}

// Milestones

void milestone(Report& report) {
    // The value becomes part of the name, as in goldMilestone_1000, and is therefore left out of
    // the parameters below.
    report.name += "_" + textOf(report.record["milestoneValue"]);
    for (const auto& [key, value] : report.record.record()) {
        if (key != "milestoneValue") report.set(key.c_str(), value);
    }
    report.set("currentStage", report.profile.getFurthestLevel().name);
    report.set("currentSession", report.counters.get("numberOfSessions"));
    report.set("currentDays", report.daysSinceInstall());
}

void goldMilestone(Report& report) {
    milestone(report);
    // The sources are read without being cleared, so each milestone reports running sums and not
    // the gain since the one before.
    report.set("sourceGoldDug", report.counters.get("totalGoldViaTiles"));
    report.set("sourceStageLoot", report.counters.get("totalGoldViaChest"));
    report.set("sourceRankUp", report.counters.get("totalGoldViaRankUp"));
    report.set("sourceCoinAttack", report.counters.get("totalGoldViaCoinAttack"));
    report.set("sourceSpecialStages", report.counters.get("totalGoldViaSpecialStages"));
    report.set("sourceMuseum", report.counters.get("totalGoldViaMuseum"));
    report.set("sourceDailyBonus", report.counters.get("totalGoldViaDailyBonus"));
}

void diamondMilestone(Report& report) {
    milestone(report);
    report.set("sourceLevelUp", report.counters.get("totalDiamondViaRankUp"));
    report.set("sourceDailyBonus", report.counters.get("totalDiamondViaDaily"));
    report.set("sourcePurchase", report.counters.get("totalDiamondPurchased"));
}

void videoMilestoneAds(Report& report) {
    report.name += "-ads-" + textOf(report.record["rewardedVideosWatched"]);
    report.set("museumWatched", report.counters.get("offersPerMuseumRewardedVideoWatched"));
    // A fraction, not a number out of a hundred: 3 videos watched for 4 offers give 0.75. Before
    // the first offer it is 0.
    report.set("%museumSuccess", report.ratio("offersPerMuseumRewardedVideoWatched", "museumRewardedVideosOffer"));
    report.set("rankUpWatched", report.counters.get("offersPerRankUpRewardedVideoWatched"));
    report.set("%rankUpSuccess", report.ratio("offersPerRankUpRewardedVideoWatched", "rankUpRewardedVideosOffer"));
}

void videoMilestoneStats(Report& report) {
    report.name += "-player-stats-" + textOf(report.record["rewardedVideosWatched"]);
    // These three are not looked up here. The sender has to put them into the record, as
    // checkIfIsRewardedVideoMilestone does.
    report.copy({"numberOfBuys", "gameProgression", "numberOfSkins"});
    report.set("%goldSpentUndos", report.ratio("totalGoldSpent", "totalGoldSpentWithUndo"));
    report.set("%goldSpentSkins", report.ratio("totalGoldSpent", "totalGoldSpentWithSkin"));
}

// The first steps in the game

/// The record gives the time of the first try as a date or in seconds.
Value minutesSinceFirstTry(const Report& report) {
    // A number is tried first, then a date. If the field is neither, the empty result makes
    // Report::set leave the parameter out.
    const Value& start = report.record["startedSessionTimeStamp"];
    if (const double* seconds = start.get<double>()) return report.minutesSince(*seconds);
    if (const auto date = start.as<std::optional<Date>>()) return report.minutesSince(*date);
    return {};
}

void firstStageRetries(Report& report) { report.set("retryInMinutes", minutesSinceFirstTry(report)); }

void passedFirstTime(Report& report) {
    report.copy({"passedFirstTime", "chests", "firstStageTries"});
    report.set("passedFirstTimeInMinutes", minutesSinceFirstTry(report));
}

void videosWatched(Report& report) { report.copy({"videosWatched"}); }

// The number of the current session, since the counter grows by one at each start of the game.
void firstBuySession(Report& report) { report.set("firstBuySession", report.counters.get("numberOfSessions")); }

void enteredOutfitStore(Report& report) {
    // Despite the key, this is the number of minutes since the first play and not a point in time.
    report.set("timeStampEnteredOutfitStore", report.minutesSince(report.counters.getFirstPlayTimeStamp()));
}

void enteredMuseum(Report& report) {
    report.set("timeStampEnteredMuseum", report.minutesSince(report.counters.getFirstPlayTimeStamp()));
}

// Lives and ads

void died(Report& report) { report.setAndClear("victoriesPerLivesSpent", "victoriesPerLivesSpent"); }

void endSession(Report& report) { report.setAndClear("livesPerSession", "livesPerSession"); }

void endedPolaroid(Report& report) {
    const int area = report.record["number"].as<int>();
    // The area is part of the key, so area 2 is reported as livesSpentPolaroid2.
    const std::string key = "livesSpentPolaroid" + std::to_string(area);
    report.set(key.c_str(), valueOf(report.counters.getLivesSpentPolaroid(area)));
}

void interstitials(Report& report) { report.setAndClear("interstitialsPerSession", "interstitialsPerSession"); }

void dailyVideos(Report& report) {
    constexpr Counter watched = "offersPerDailyRewardedVideoWatched";
    report.set("dailyRewardedVideosWatchedPerOffer", report.counters.get(watched));
    report.counters.add(watched); // Its chain counts the video among all watched ones.
    report.counters.clear(watched);
}

void rankUpVideos(Report& report) {
    report.setAndClear("rankUpRewardedVideosWatchedPerOffer", "offersPerRankUpRewardedVideoWatched");
}

// Days in a row

void streakMilestone(Report& report) { report.set("streakMilestones", report.record["streak"]); }

void countToday(Report& report) {
    AnalyticsManager& counters = report.counters;
    const Calendar& calendar = report.game.calendar;
    const double days = getDifferenceInDays(counters.getLastDayLogged(), calendar.time);
    const double hours = getDifferenceInHours(counters.getLastDayLogged(), calendar.time);
    // Prevents a second count on the same day, however often the game asks.
    const bool isCounted = counters.getLastTimeCheckedLastDayLogged().day == calendar.now().day;
    // The counter longestStreak holds the running streak. It grows when the last logged day is
    // less than 24 hours back and today is not yet counted.
    if (days == 0 && hours < 24 && !isCounted) {
        counters.setLastTimeCheckedLastDayLogged();
        counters.add("longestStreak");
        report.set("longestStreak", counters.get("longestStreak"));
    } else if (days > 0 && hours >= 24) {
        counters.clear("longestStreak");
    }
}

/// The event goes out only when the streak is longer than any before.
void checkDaysStreak(Report& report) {
    // Has to run first, because it may raise or clear the streak that is compared below.
    countToday(report);
    AnalyticsManager& counters = report.counters;
    const double streak = counters.get("longestStreak");
    // lastLongestStreak is the best streak so far. A streak of 5 against a best of 4 goes out,
    // while 5 against 5 is dropped.
    report.isDropped = streak <= counters.get("lastLongestStreak");
    if (report.isDropped) return;
    counters.add("lastLongestStreak");
    if (streak != counters.get("longestStreakMilestone")) return;
    // This second record goes through the table on its own and reaches streakMilestone, with a
    // separate Report.
    report.game.bus.send(
        AnalyticsEvent{.type = "daysStreak", .subType = "longestStreakMilestone", .details = {{"streak", streak}}});
    counters.add("longestStreakMilestone");
}

// One row of the table: the function runs for records whose type and sub-type both fit.
struct Handler {
    std::string_view type, subType;
    void (*fill)(Report&);
};

// Fits each sub-type except an empty one, because buy appends the sub-type to the name of its
// event.
constexpr std::string_view anySubType = "*";

// The first fitting row wins, so a row with anySubType hides later rows of the same type. An empty
// sub-type fits only records that have none.
constexpr Handler handlers[] = {
    {"stage", "notBeat", enterOrExit},
    {"stage", "alreadyBeat", enterOrExit},
    {"stage", "victory", firstVictory},
    {"stage", "victoryAlreadyBeat", repeatedVictory},
    {"buy", anySubType, buy},
    {"diamondPurchase", "", diamondPurchase},
    {"goldPurchase", "", goldPurchase},
    {"diamondSink", "", diamondSink},
    {"goldSink", "", goldSink},
    {"museum", "collectedAmmount", museumCollect},
    {"goldMilestone", "save", goldMilestone},
    {"diamondMilestone", "save", diamondMilestone},
    {"rewardedVideosMilestone", "recordMilestoneAds", videoMilestoneAds},
    {"rewardedVideosMilestone", "recordMilestoneStats", videoMilestoneStats},
    {"firstInteraction", "firstStageRetries", firstStageRetries},
    {"firstInteraction", "passedFirstTime", passedFirstTime},
    {"firstInteraction", "videosWatched", videosWatched},
    {"firstInteraction", "firstBuySession", firstBuySession},
    {"firstInteraction", "enteredOutfitStore", enteredOutfitStore},
    {"firstInteraction", "enteredMuseum", enteredMuseum},
    {"lives", "died", died},
    {"lives", "endSession", endSession},
    {"lives", "endedPolaroid", endedPolaroid},
    {"ads", "interstitials", interstitials},
    {"ads", "dailyRewardedVideosWatchedPerOffer", dailyVideos},
    {"ads", "rankUpRewardedVideosWatchedPerOffer", rankUpVideos},
    {"daysStreak", "checkDaysStreak", checkDaysStreak},
    {"daysStreak", "longestStreakMilestone", streakMilestone},
};

} // namespace

std::optional<OutgoingEvent> handleRecord(Game& game, const AnalyticsEvent& record) {
    const auto handler = std::ranges::find_if(handlers, [&](const Handler& row) {
        if (row.type != record.type) return false;
        return row.subType == anySubType ? !record.subType.empty() : row.subType == record.subType;
    });
    // Returns before a Report is made, so an unknown record changes no counter.
    if (handler == std::end(handlers)) return {};
    Report report(game, record);
    handler->fill(report);
    // Can only be tested after the handler has run, since the handler decides it.
    if (report.isDropped) return {};
    return OutgoingEvent{report.name, report.params};
}

void checkFirstThirtyDays(const Game& game, Value& params) {
    params.make("numberOfSkinsOwned") = game.profileManager->getNumberOfSkinsOwned();
    params.make("moneySpent") = game.profileManager->analyticsManager->get("totalMoneySpent");
}

// A list of Shop and Gold becomes /Shop/Gold, the single text Shop becomes /Shop, and an empty
// list gives an empty text.
std::string concatArrayString(const Value& names) {
    if (const auto* text = names.get<std::string>()) return "/" + *text;
    std::string path;
    for (const Value& name : names.list()) path += "/" + textOf(name);
    return path;
}

std::string textOf(const Value& value) {
    const auto* text = value.get<std::string>();
    // A text is not passed through encode, which would put JSON quotes around it and so into names
    // and paths.
    return text ? *text : encode(value);
}
