// Records how something looked while it moved, so that undo can show that again in either direction. A step of undo
// lasts at most a third of a second, so a few stills for each move are enough.
#pragma once

#include "display/display.h"

#include <string_view>
#include <vector>

class Skeleton;
class Sprite;

class Replay {
public:
    /// Adds a display object whose place, rotation, scale, alpha and animation are recorded.
    void add(const Ref<DisplayObject>& part);

    /// While this is set, what its sprites play is no change, as with a skeleton that loops.
    bool isResting = false;

    /// Returns whether anything has changed since the last still.
    bool record(double time);
    void show(double time);

    /// Each stretch, between two keyframes, has stills of its own.
    void beginStretch() { stretch = spans.size(); }
    void forgetFrom(double time);

private:
    struct Part {
        Ref<DisplayObject> object;
        Sprite* sprite;
        Skeleton* skeleton;
    };
    struct Still {
        float x, y, rotation, xScale, yScale, alpha;
        bool isVisible, isLooping, isResting;
        std::string_view animation; ///< points into a table or file, so equal names have equal addresses
        float moment;               ///< the frame of a sprite, the time of a skeleton
        bool isLike(const Still& other) const;
    };
    Still stillOf(const Part& part) const;
    static void show(const Part& part, const Still& still);
    void thinOut();

    std::vector<Part> parts;
    struct Span {
        double from, until; ///< it looked the same all the while
    };
    std::vector<Span> spans;
    std::vector<Still> stills; ///< one a part for each span
    std::size_t stretch = 0;   ///< where the present one begins
};
