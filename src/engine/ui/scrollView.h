// A window on content that is taller than it. Fingers drag the content up and down.
#pragma once

#include "engine/engine.h"

struct ScrollOptions {
    double width, height;
    double scrollHeight;    ///< of the whole content
    double friction = 0.93; ///< what is left of its speed after each frame
    bool canBounce = true;  ///< drags may pull past the ends, and it springs back
    Colour background{0, 0, 0, 0};
};

class ScrollView {
public:
    ScrollView(Engine& engine, const ScrollOptions& options);

    const View view;    ///< placed by its centre
    const View content; ///< its origin is the content's top left corner

    /// The y of the content's top edge, from the window's top edge: 0 at the top, negative when scrolled down.
    double position() const;
    void setPosition(double y);
    /// Also past the ends and while it is locked. A new call takes the place of one that still runs.
    void scrollTo(double y, double ms = 400, std::function<void()> done = {});
    /// Stops drags. What it holds still gets its touches.
    void lock(bool isLocked);
    /// Goes on with a touch that began on something it holds.
    void takeFocus(const Touch& touch);

    double scrollHeight;
    std::function<void()> onMove{}; ///< once in every frame that moved it

private:
    bool hear(const Touch& touch);
    void drag(double dt);
    void coast(double dt);
    void move(double dt);
    double nearestEnd() const;

    Engine& engine;
    const ScrollOptions options;
    Timers timers;
    Listeners frames;
    Handle scroll;
    bool isWatching = false, isLocked = false, isCoasting = false;
    std::optional<int> finger; ///< that drags it
    double grip = 0, pull = 0; ///< the content's y where the drag began, and where the finger has pulled it
    double speed = 0;          ///< units a frame
    double told = 0;
};
