// A record of how the game is played, which any room may send. Nothing in it identifies the player.
// analyticsRecords.h builds the records that have fields.
#pragma once

#include "base/json.h"

struct AnalyticsEvent {
    std::string type;
    std::string subType{}; ///< empty for the types that have none
    Value::Record details{};

    static constexpr std::string_view name = "analyticsEvent";
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("subType", self.subType);
        for (auto& [key, value] : self.details) each(key, value);
    }
};
