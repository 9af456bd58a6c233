// What the digger in the lower bar says, and how.
#pragma once

#include "base/names.h"
#include "display/display.h"

#include <string>

enum class Mood { idle, happy, sad, celebrating, shop, thinking, alert };
constexpr Names<7> namesOf(Mood) { return {"Idle", "Happy", "Sad", "Celebrating", "Shop", "Thinking", "Alert"}; }

/// A talk closes after three seconds, unless it is `important` or `notSkippable`.
struct Talk {
    std::string text{};
    std::optional<Mood> type{}; ///< Without a mood the portrait keeps its animation.
    bool skipAnim = false;      ///< The portrait is in this mood already.
    bool finishOnIdle = false;  ///< At the close the portrait comes back from its mood,
    bool playIdle = false;      ///< and then idles.
    bool important = false;     ///< A tap on the caller's card or on the bar closes it, after its first second.
    bool notSkippable = false;  ///< Only the caller closes it.

    Ref<DisplayObject> highlight{}; ///< gets a news arrow
    std::string highlightName = "default";
    bool shouldKeepNewsArrow = true;
    std::string levelButton{}; ///< An important talk makes this level the only one that the map accepts.

    std::function<void()> callback{}; ///< runs when the bubble has gone

    static void fields(auto& self, auto&& each) {
        each("text", self.text), each("type", self.type);
        each("finishOnIdle", self.finishOnIdle), each("playIdle", self.playIdle);
    }
};
