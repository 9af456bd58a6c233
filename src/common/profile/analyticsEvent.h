// A record of how the game is played, which any room may send. Nothing in it identifies the player.
#pragma once

#include "base/json.h"

struct AnalyticsEvent {
    std::string_view type, subType;
    Value::Record details{};

    static constexpr std::string_view name = "analyticsEvent";
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("subType", self.subType);
        for (auto& [key, value] : self.details) each(key, value);
    }
};
