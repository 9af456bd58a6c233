// The balloon through which the digger and the dog speak in the menus.
#pragma once

#include "core/kv_fonts.h"
#include "display/text.h"
#include "display/timeline.h"
#include "hud/hudHost.h"

/// The side of the box that the pointer sits on, and the way it faces. On the right and at the top it is hidden.
enum class BubblePoint { leftUp, leftDown, botLeft, botRight, rightUp, rightDown, topLeft, topRight };

struct SpeechBubbleOptions {
    std::string text = "MISSING!";
    double fontSize = 30;
    std::string_view font = kv_fonts::chat;
    Align align = Align::centre;
    std::optional<double> width{}; ///< of the box; otherwise 60 less than the screen's
    double height = 200;           ///< The box grows when its text needs more.
    double padding = 0;            ///< around the text, beyond the narrow margin at its sides
    Colour bubbleColor = rgb(255, 250, 240), bubbleShadow = hudColors::ink, textColor = hudColors::brown;
    /// Where the bubble is placed, in the group that the caller puts it in.
    std::optional<Point> actorSpeaking{};
    BubblePoint point = BubblePoint::botRight;
    double pointRotation = 0; ///< degrees further
    Point pointOffset{};
    double pointScale = 1;
};

class SpeechBubble {
public:
    enum class Speed { normal, fast };

    /// It starts shrunk to nothing.
    SpeechBubble(Game& game, const SpeechBubbleOptions& options);

    const View view;
    double finalX = 0, finalY = 0; ///< where the view rests

    /// `onEnd` runs when it has settled, after 702 ms, or 410 when fast.
    void appear(std::function<void()> onEnd = {}, Speed speed = Speed::normal);
    /// Takes it off the screen in 450 ms. `callback` may destroy the bubble.
    void disappear(std::function<void()> callback = {});

private:
    void addPointer(Game& game, const SpeechBubbleOptions& options, Size box);

    Timers timers;
    Ref<Text> text;
};
