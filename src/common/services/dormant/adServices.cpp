/*
 * Turns the reports of the ad networks into saved dates, ready flags and the event that an ad has
 * ended. An interstitial needs two flags: `isPlaying`, set by `userIsPlaying`, and `hasGapPassed`,
 * set only in `isInterstitialReady`, so that check must run before a show. Rewarded ads have ready
 * flags of their own, which their show methods refresh themselves. The flags are cleared when the
 * bridge reports, not when a show is asked for.
 */
#include "services/dormant/adServices.h"

#include "core/game.h"
#include "core/settings.h"
#include "ports/adsPort.h"
#include "ports/webPort.h"
#include "services/finishedShowingAdd.h"

#include <sstream>

namespace {

constexpr double interstitialGap = 300, rewardedGap = 1; // seconds
constexpr double day = 86'400;                           // seconds
constexpr int webPort = 80;
constexpr double connectTime = 1000; // ms

double secondsOfYear(const Date& date) { return date.yday * day + date.hour * 3600.0 + date.min * 60.0 + date.sec; }

/// A new year passes every gap.
bool isGapOver(const Date& last, const Date& now, double gap) {
    // The gap must be exceeded, not just reached: with a gap of 300, an ad shown at 12:00:00 still
    // blocks at 12:05:00 and no longer at 12:05:01.
    return now.year > last.year || secondsOfYear(now) - secondsOfYear(last) > gap;
}

// "Please wait another full 45 seconds" gives 45. A text of fewer than five words gives nothing.
std::optional<double> fifthWordAsNumber(const std::string& text) {
    std::istringstream words(text);
    std::string word;
    for (int i = 0; i < 5; ++i) {
        if (!(words >> word)) return {};
    }
    return decode(word).value_or(Value()).as<std::optional<double>>();
}

std::string adUnitId(const Game& game) { return getSetting(game, "admob/adUnitId"); }

} // namespace

AdService::AdService(Game& game, std::string_view provider, const Value& settings)
    : game(game), records(game), bridge(game.ports.ads->find(provider)) {
    // Listening comes before "init", so that the reports which "init" causes are heard. The
    // derived object is not built yet, so this relies on no report arriving during the call
    // itself.
    if (bridge) bridge->listen("setListener", lifeline.guard([this](const Value& report) { onReport(report); }));
    call("init", Value::Record{{"ids", settings}});
}

void AdService::call(std::string_view name, const Value& params) {
    if (bridge) bridge->call(name, params);
}

bool AdService::isInterstitialReady() {
    const std::string host = getSetting(game, "reachabilityHost");
    // Without a `reachabilityHost` in the settings, the test of the connection is left out.
    if (!host.empty() && !game.ports.web->canConnect(host, webPort, connectTime)) return false;
    // The flag is kept even if the player is not playing yet, so a later check needs only
    // `isPlaying`.
    if (isGapOver(records.getLastShownAdsDate(), game.calendar.now(), interstitialGap)) hasGapPassed = true;
    return hasGapPassed && isPlaying;
}

bool AdService::hasRewardedGapPassed() const {
    return isGapOver(records.getLastShownRewardedAdsDate(), game.calendar.now(), rewardedGap);
}

TimeRemaining AdService::timeUntilRewardedAd() const {
    const auto seconds = [](const Date& date) { return date.year * (365 * day) + secondsOfYear(date); };
    const double elapsed = seconds(game.calendar.now()) - seconds(records.getLastShownRewardedAdsDate());
    // With a wait of 300 seconds and 100 gone, 200 are left, which is 3 minutes and 20 seconds.
    // The lower bound turns an overdue ad into 0, and the upper one keeps the conversion to `int`
    // in range.
    const int left =
        int(std::clamp<double>(records.getSecondsUntilNextAd() - elapsed, 0, std::numeric_limits<int>::max()));
    return {.minutes = left / 60, .seconds = left % 60};
}

// The next interstitial needs both a new `userIsPlaying` and a new gap. The date is saved before
// the event goes out, so a receiver that asks at once already sees the new gap.
void AdService::finishInterstitial() {
    isPlaying = hasGapPassed = false;
    records.setLastShownAdsDate();
    game.bus.send(FinishedShowingAdd{});
}

void AdService::finishRewardedAd() {
    records.setLastShownRewardedAdsDate();
    // A rewarded ad also restarts the gap of the interstitials, but leaves a `hasGapPassed` that
    // is already set.
    records.setLastShownAdsDate();
    game.bus.send(FinishedShowingAdd{});
}

// Interstitials

AdmobService::AdmobService(Game& game) : AdService(game, "admob", Value::Record{{"adUnitId", adUnitId(game)}}) {}

void AdmobService::onReport(const Value& report) {
    // An error counts as a shown ad: the gap starts again and the event is sent, so whoever waits
    // for the end can go on.
    if (report["phase"] == "shown" || report["isError"] == true) {
        isLoaded = false;
        finishInterstitial();
    } else if (report["phase"] == "loaded") {
        isLoaded = true;
    }
}

void AdmobService::showAd() {
    setCurrentProvider();
    if (!isPlaying || !hasGapPassed) return;
    call("show", Value::Record{{"type", "interstitial"}, {"testMode", false}, {"adUnitId", adUnitId(game)}});
}

void AdmobService::userIsPlaying() {
    isPlaying = true;
    setCurrentProvider();
    // `isLoaded` changes only with a report, so a second call before "loaded" arrives asks for
    // another load.
    if (!isLoaded) call("load", Value::Record{{"type", "interstitial"}, {"adUnitId", adUnitId(game)}});
}

// Rewarded videos

VungleService::VungleService(Game& game)
    : AdService(game, "vungle", Value::Record{{"applicationId", getSetting(game, "vungle/applicationId")}}) {}

void VungleService::onReport(const Value& report) {
    setCurrentProvider();
    if (report["type"] == "adStart") isReady = false;
    else if (report["type"] == "adEnd") finishRewardedAd();
    // The network tells in a sentence how many seconds must pass until its next ad.
    if (const auto seconds = fifthWordAsNumber(report["response"].as<std::string>())) {
        // This becomes the wait from which `timeRemainingForNextAd` counts down. Readiness uses
        // `rewardedGap` instead.
        records.setSecondsUntilNextAd(*seconds);
    }
}

bool VungleService::checkIfReady() {
    // Once set, the flag stays until an ad starts.
    if (hasRewardedGapPassed()) isReady = true;
    return isReady;
}

void VungleService::showAd() {
    if (!checkIfReady()) return;
    // Counts the shows asked for, before it is known whether the video runs to its end.
    records.addCountVideoRewards();
    setCurrentProvider();
    call("show");
}

// Both kinds

FuseService::FuseService(Game& game)
    : AdService(game, "fuse", Value::Record{{"gameId", getSetting(game, "fuse/gameId")}}) {
    game.ports.device->hideStatusBar();
}

void FuseService::onReport(const Value& report) {
    // An error during a rewarded ad also ends here, so `isRewardedReady` stays set and the date of
    // the last rewarded ad stays as it was.
    if (report["isError"] == true) return finishInterstitial();
    if (report["phase"] != "shown") return;
    if (!isShowingRewarded) return finishInterstitial();
    isPlaying = isRewardedReady = false;
    finishRewardedAd();
}

void FuseService::showAdNonRewarded() {
    if (hasGapPassed && isPlaying) show(false);
}

bool FuseService::checkIfReadyRewarded() {
    if (hasRewardedGapPassed()) isRewardedReady = true;
    return isRewardedReady;
}

void FuseService::showAdRewarded() {
    if (!checkIfReadyRewarded()) return;
    records.addCountVideoRewards();
    show(true);
}

void FuseService::show(bool isRewarded) {
    // Both kinds send the same parameters, so this flag alone tells `onReport` which kind has
    // ended. It must be set before the call.
    isShowingRewarded = isRewarded;
    call("show", Value::Record{{"type", "interstitial"}, {"zone", "Default"}});
}
