// An older, thinner way to the analytics service, with a key of its own and no buffer. No screen uses it.
#pragma once

#include "core/game.h"
#include "core/settings.h"
#include "services/analyticsService.h"

class BasicAnalytics {
public:
    explicit BasicAnalytics(Game& game) : port(*game.ports.analytics) {
        port.init(getSetting(game, "analytics/basicKey"), {});
    }

    void logEvent(std::string_view name, const Value& params = {}) { port.logEvent(name, textsOf(params)); }

private:
    AnalyticsPort& port;
};
