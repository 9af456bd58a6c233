// The port to the service that collects analytics events.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct AnalyticsOptions {
    bool crashReporting = false;
    std::string_view logLevel{};
    bool isSceneKey = false;
    /// Hears the phase "init" once the service is ready.
    std::function<void(std::string phase)> listener{};
};

class AnalyticsPort {
public:
    using Params = std::vector<std::pair<std::string, std::string>>;

    virtual ~AnalyticsPort() = default;
    virtual void init(const std::string& /*key*/, const AnalyticsOptions&) {}
    virtual void logEvent(std::string_view /*name*/, const Params&) {}
};
