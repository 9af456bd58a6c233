// A swipe up lets the player look down the level, a drag moves on, a tap comes back.
#pragma once

#include "core/namedButton.h"
#include "display/text.h"
#include "display/timeline.h"
#include "sprites/spriteLoader.h"

class CommandButtons;
class Scene;
struct Touch;

class LookAhead {
public:
    LookAhead(Scene& scene, CommandButtons& buttons);

    /// Does nothing in collapse, time and dig levels, nor while the digger takes no orders: under an overlay, in a
    /// lesson, when he is dead or out.
    void start();
    void end();
    bool isLooking = false;
    /// Whether it listens for a swipe over the middle of the screen. In touch style TouchControl starts it instead.
    void setTouchable(bool isTouchable);

private:
    bool hear(const Touch& touch);
    void cover(bool wholeScreen);

    Scene& scene;
    CommandButtons& buttons;
    const Ref<Rectangle> area;
    const NamedButton areaName;
    const View hint;
    const Ref<Sprite> icon;
    const Ref<Text> text;
    Timers timers; ///< go on while play stands still
    Listeners listeners;
    bool isOwnSwipe = true;
    double lookPosY = 0;
};
