// The only way to the analytics service. It hears every `AnalyticsEvent` on the bus, has the catalogue turn it into a
// named event, and sends that event once the service is ready.
#pragma once

#include "base/events.h"
#include "ports/analyticsPort.h"
#include "services/analyticsCatalogue.h"

class AnalyticsService {
public:
    explicit AnalyticsService(Game& game);

    void initFlurry();
    void initFlurryScene();
    /// Until the service is ready, only the latest event is kept. Without `params` nothing is sent.
    void logFlurryEvent(const std::string& name, const Value& params);

    /// Reports the first milestone of rewarded videos, once in the life of a profile.
    void checkIfIsRewardedVideoMilestone();
    /// Counts this start of the game, and saves the counters.
    void addNumberOfSessions();

    /// Set at start-up. The first doubled claim in the museum reports it and clears it.
    bool museumEnteredViaNotification = false;

private:
    void onServiceCall(const std::string& phase);

    Game& game;
    Listeners listeners;
    bool isReady = false;
    std::optional<OutgoingEvent> buffer;
};

/// Returns the parameters as texts, without the fields that only say what kind of record it was.
AnalyticsPort::Params textsOf(const Value& params);
