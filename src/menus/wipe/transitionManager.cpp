/*
 * Leads the wipe from idle through covering, covered and lifting back to idle. The lift starts
 * once the screen is covered, no ad is pending and uncover parameters are there, whichever of
 * these comes last. The end of an ad travels over the bus, and finishAd() turns it into an
 * uncover.
 */
#include "wipe/transitionManager.h"

#include "profile/analyticsManager.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

constexpr double interstitialTime = 2000; // ms; the wipe then lifts, whether the ad has closed or not
constexpr double noAdTime = 10;           // ms

} // namespace

TransitionManager::TransitionManager(Game& game) : game(game), timers(game.timeline), listeners(game.bus), wall(game) {
    listeners.listen<FinishedShowingAdd>([this](const FinishedShowingAdd&) { finishAd(); });
}

void TransitionManager::cover(CoverOptions options) {
    if (phase == Phase::lifting) finishLifting(); // its callback may pay a reward
    // Asked after finishLifting(), whose callback may have begun a cover of its own.
    if (isBusy()) return;

    phase = Phase::covering;
    keyGuard.emplace(game.keys, [](const KeyEvent&) { return true; }, KeyLayer::cover);
    ad = options.showAd;
    if (ad) pendingUncover = std::move(options.uncoverParams);

    game.audioManager->stopChannel(channels::all);
    game.audioManager->playSound({.cue = transitionAudioData::cubeFallIn});
    // The title is left out only when a real ad is going to be shown.
    const bool hasTitle = !ad || !ads;
    timers.newTimer(wall.fall(hasTitle), [this, callback = std::move(options.callback)] { finishCovering(callback); });
}

void TransitionManager::finishCovering(const std::function<void()>& callback) {
    // Set before the ad is requested, because an answer counts only in this phase.
    phase = Phase::covered;
    if (ad) requestAd();
    if (callback) callback();
    // The callback may have called uncover() and started the lift already, so the phase is checked
    // again.
    if (phase == Phase::covered && !ad && pendingUncover) lift(); // the uncover came before the screen was covered
}

void TransitionManager::requestAd() {
    if (!ads) {
        timers.newTimer(noAdTime, [this] { announceEndOfAd({.videoWatched = false}); });
    } else if (ad == ShowAd::interstitial) {
        ads->showInterstitial("Post-Game");
        game.profileManager->analyticsManager->add("interstitialsPerSession");
        timers.newTimer(interstitialTime, [this] { announceEndOfAd({}); });
    } else {
        ads->showIncentivizedOffer([this](bool videoWatched) { announceEndOfAd({videoWatched}); });
    }
}

void TransitionManager::announceEndOfAd(const FinishedShowingAdd& event) {
    // Drops an end that comes when no ad is awaited any more.
    if (isWaitingForAd()) game.bus.send(event);
}

void TransitionManager::finishAd() {
    if (!isWaitingForAd()) return;
    // Cleared first, as uncover() does not lift while an ad is set.
    ad.reset();
    uncover(std::move(*pendingUncover));
}

void TransitionManager::uncover(UncoverParams params) {
    if (!isBusy()) return;
    pendingUncover = std::move(params);
    if (phase == Phase::covered && !ad) lift();

    DevicePort& device = *game.ports.device;
    if (device.facts.platform == "Android") device.setImmersive(); // an ad brings the system's bars back
}

void TransitionManager::lift() {
    phase = Phase::lifting;
    game.audioManager->playSound({.cue = transitionAudioData::screenClear});
    timers.newTimer(wall.slideAway(), [this] { finishLifting(); });
}

void TransitionManager::finishLifting() {
    phase = Phase::idle;
    timers.cancelAll();
    wall.hide();
    keyGuard.reset();
    // Emptied before the callback runs, so that a cover begun there finds no old parameters.
    const UncoverParams params = *std::exchange(pendingUncover, std::nullopt);
    if (params.callback) params.callback();
}
