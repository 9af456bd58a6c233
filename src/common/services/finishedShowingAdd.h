// The wipe sends this when an ad is over and it lifts.
#pragma once

#include <optional>
#include <string_view>

struct FinishedShowingAdd {
    std::optional<bool> videoWatched{}; ///< only after a video
    static constexpr std::string_view name = "FinishedShowingAdd";
    static void fields(auto& self, auto&& each) { each("videoWatched", self.videoWatched); }
};
