/*
 * Carries records from the bus to the analytics port. The listener made in the constructor passes
 * each record to handleRecord, and logFlurryEvent either sends the result or puts it into a buffer
 * for one event, which onServiceCall empties when the port reports its start. The service also
 * puts records of its own on the bus for the video milestone, and these take the same path. At
 * each start of the game it raises the session counters that the catalogue reports.
 */
#include "services/analyticsService.h"

#include "core/game.h"
#include "core/settings.h"
#include "profile/analyticsManager.h"
#include "profile/profileManager.h"

AnalyticsPort::Params textsOf(const Value& params) {
    AnalyticsPort::Params texts;
    for (const auto& [key, value] : params.record()) {
        if (key != "type" && key != "subType" && key != "name") texts.emplace_back(key, textOf(value));
    }
    return texts;
}

AnalyticsService::AnalyticsService(Game& game) : game(game), listeners(game.bus) {
    listeners.listen<AnalyticsEvent>([this](const AnalyticsEvent& record) {
        // The constructor's parameter hides the member game and is not captured, so the member has
        // to be reached through this.
        if (const auto event = handleRecord(this->game, record)) logFlurryEvent(event->name, event->params);
    });
}

void AnalyticsService::initFlurry() {
    const AnalyticsOptions options{.crashReporting = true,
                                   .logLevel = "all",
                                   .listener = [this](const std::string& phase) { onServiceCall(phase); }};
    game.ports.analytics->init(getSetting(game, "analytics/key"), options);
}

void AnalyticsService::initFlurryScene() {
    // Passes no listener, so this call alone never makes the service ready.
    game.ports.analytics->init(getSetting(game, "analytics/key"), {.logLevel = "all", .isSceneKey = true});
}

void AnalyticsService::onServiceCall(const std::string& phase) {
    // Set before the waiting event is sent, as logFlurryEvent would otherwise put it back into the
    // buffer.
    isReady = true;
    if (phase != "init") return;
    // Taking the event out of the buffer keeps a second init from sending it again.
    if (const auto waiting = std::exchange(buffer, {})) logFlurryEvent(waiting->name, waiting->params);
}

void AnalyticsService::logFlurryEvent(const std::string& name, const Value& params) {
    if (!params) return;
    if (isReady) game.ports.analytics->logEvent(name, textsOf(params));
    else buffer = OutgoingEvent{name, params};
}

void AnalyticsService::checkIfIsRewardedVideoMilestone() {
    // The milestones are 1, 5, 15, 30, 50, 75 and 100 videos. The check takes the count as 1, so it meets the first.
    constexpr int watched = 1;
    const ProfileManager& profile = *game.profileManager;
    AnalyticsManager& counters = *profile.analyticsManager;
    auto isReported = counters.getRewardedVideoMilestones();
    // The first flag stands for the milestone of one video. Once it is set, neither record is sent
    // again.
    if (isReported.front()) return;

    game.bus.send(AnalyticsEvent{.type = "rewardedVideosMilestone",
                                 .subType = "recordMilestoneAds",
                                 .details = {{"rewardedVideosWatched", watched}}});
    // The handler only copies the last three fields, so they have to be gathered here.
    game.bus.send(AnalyticsEvent{.type = "rewardedVideosMilestone",
                                 .subType = "recordMilestoneStats",
                                 .details = {{"rewardedVideosWatched", watched},
                                             {"numberOfBuys", counters.get("numberOfBuys")},
                                             {"gameProgression", profile.getFurthestLevel().name},
                                             {"numberOfSkins", profile.getNumberOfSkinsOwned()}}});
    isReported.front() = true;
    // The flags were changed in a local copy and have to be handed back, or the milestone would be
    // reported again.
    counters.setRewardedVideoMilestones(isReported);
}

void AnalyticsService::addNumberOfSessions() {
    AnalyticsManager& counters = *game.profileManager->analyticsManager;
    counters.add("numberOfSessions");
    // This counter and the three below measure the sessions between two events. The catalogue
    // clears them on spending or on a claim in the museum, while numberOfSessions keeps growing.
    counters.add("sessionsPerDiamondSpent");
    counters.add("sessionsPerGoldSpent");
    counters.add("sessionsWhenDoubled");
    counters.add("sessionsWhenCollected");
    // Saved once, after all five counters have changed.
    game.profileManager->saveData(SaveBox::analytics);
}
