// How something looked while it moved, for undo to show it again, either way. A step of undo lasts a third of
// a second at the most, so a few stills of every stretch are enough, however long that was.
#pragma once

#include "display/display.h"

#include <string_view>
#include <vector>

class Skeleton;
class Sprite;

class Replay {
public:
    /// What is shown again: its place, turn, size, alpha, and what it plays.
    void add(const Ref<DisplayObject>& part);

    /// Answers whether anything has changed since the last still.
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
        bool isVisible, isLooping;
        std::string_view animation; ///< in its table or file, so the same name lies in the same place
        float moment;               ///< the frame of a sprite, the time of a skeleton
        bool isLike(const Still& other) const;
    };
    static Still stillOf(const Part& part);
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
