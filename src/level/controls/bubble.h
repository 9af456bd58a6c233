// The speech bubble of a lesson: a text, the speaker's portrait beside it and a pointer up to the speaker. It lies in
// the level and scrolls with it.
#pragma once

#include "display/timeline.h"
#include "world/gridInfo.h"

#include <string>

class Picture;
class Scene;

inline constexpr Tint bubbleTint{241, 236, 226};

struct BubbleContent {
    std::optional<Size> size{}; ///< almost as wide as the screen unless given; a long text makes it higher
    Point actorPos{300, 400};   ///< in the level; y places the bubble, x the pointer and the portrait's side
    std::string actor = "Dog";  ///< a frame of the portraits' sheet
    Tint tint = bubbleTint;
    std::string text;
    std::function<void()> callback{}; ///< when it has popped
    double bOffset = 0;               ///< moves it down
};

class Bubble {
public:
    /// It is hidden until `appear`.
    Bubble(Scene& scene, BubbleContent content);

    const View view;

    /// Springs up, and calls back when the text can be read.
    void appear(std::function<void()> callback = {});
    /// Bursts into dust.
    void pop();

private:
    void addParts();
    void settle(std::function<void()> callback);

    Scene& scene;
    const BubbleContent content;
    const double centre; ///< x of the screen's middle
    const int xdir;      ///< 1: the portrait stands on the left; -1: on the right
    Timers timers;
    Ref<Picture> point, portraitStroke, portrait, text;
};
