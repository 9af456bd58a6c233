// The animations of the digger in the lower bar.
#pragma once

#include "hud/talk.h"

struct PortraitAnimation {
    std::string_view name;
    int frames = 0; ///< at 30 a second; an animation without a length loops

    // The sum is done in integers and must multiply first: 25 frames give 25000 / 30 = 833, while
    // 25 / 30 would already be 0.
    constexpr double time() const { return frames * 1000 / 30; } ///< in whole ms
    // Keeps the name and drops the length, since 0 frames is what marks a loop.
    constexpr PortraitAnimation looping() const { return {name}; }
};

namespace portrait {

inline constexpr PortraitAnimation idle{"Portrait_Idle"}, appear{"Portrait_Appear", 25};
inline constexpr PortraitAnimation moveUp{"Portrait_Move_Up", 21}, moveDown{"Portrait_Move_Down", 21};
inline constexpr PortraitAnimation moveLeft{"Portrait_Move_Left", 21}, moveRight{"Portrait_Move_Right", 15};

// The steps into and out of a mood's loop are optional: idle has neither, and the alert mood has
// no way back.
struct MoodAnimations {
    std::optional<PortraitAnimation> fromIdle;
    PortraitAnimation loop;
    std::optional<PortraitAnimation> toIdle;
};

// In the order of Mood.
inline constexpr MoodAnimations moods[] = {
    {{}, idle, {}},
    {{{"Portrait_Idle_to_Happy", 20}}, {"Portrait_Happy_Loop"}, {{"Portrait_Happy_to_Idle", 20}}},
    {{{"Portrait_Idle_to_Sad", 15}}, {"Portrait_Sad_Loop"}, {{"Portrait_Sad_to_Idle", 15}}},
    {{{"Portrait_Idle_to_Celebrating", 23}}, {"Portrait_Celebrating_Loop"}, {{"Portrait_Celebrating_to_Idle", 20}}},
    {{{"Portrait_Idle_to_Shop", 37}}, {"Portrait_Shop_Loop"}, {{"Portrait_Shop_to_Idle", 20}}},
    {{{"Portrait_Idle_to_Thinking", 21}}, {"Portrait_Thinking_Loop"}, {{"Portrait_Thinking_to_Idle", 15}}},
    {{{"Portrait_Idle_to_Alert", 37}}, {"Portrait_Alert_Loop"}, {}},
};

// The mood's number is used as an index without a range check, so a new Mood needs its row at the
// same position.
constexpr const MoodAnimations& of(Mood mood) { return moods[int(mood)]; }

} // namespace portrait
