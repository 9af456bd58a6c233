// A swipe up lets the player look down the level, a drag moves on, a tap comes back.
#pragma once

#include "display/text.h"
#include "display/timeline.h"
#include "sprites/spriteLoader.h"

class Scene;
struct Touch;

class LookAhead {
public:
    explicit LookAhead(Scene& scene);

    /// Not in levels that press for time or count digs.
    void start();
    void end();
    bool isLooking = false;
    /// Whether a swipe over the middle of the screen is its own. Else somebody else starts it.
    void setTouchable(bool isTouchable);

private:
    bool hear(const Touch& touch);
    void cover(bool wholeScreen);

    Scene& scene;
    const Ref<Rectangle> area;
    const View hint;
    const Ref<Sprite> icon;
    const Ref<Text> text;
    Timers timers; ///< go on while play stands still
    bool isOwnSwipe = true;
    double lookPosY = 0;
};
