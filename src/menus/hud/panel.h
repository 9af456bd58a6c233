// A board with a title, a few words and buttons. It grows in, and makes room before a button does its work.
#pragma once

#include "core/kv_fonts.h"
#include "display/timeline.h"
#include "ui/button.h"

#include <memory>
#include <string>
#include <vector>

class Game;

namespace colours {
inline constexpr Colour ink = rgb(42, 23, 18), white = rgb(255, 255, 255), brown = rgb(90, 48, 34),
                        clay = rgb(168, 103, 58), sun = rgb(255, 201, 40), green = rgb(91, 214, 92),
                        yellow = rgb(248, 212, 40), red = rgb(214, 64, 56), blue = rgb(74, 158, 235),
                        grey = rgb(150, 134, 160);
}

struct ButtonStyle {
    Colour face = colours::green;
    double width = 200, height = 96, fontSize = 55;
};

/// Words on a coloured face over a dark foot; pressed, it lies flat.
std::unique_ptr<PushButton> newButton(Game& game, const std::string& text, const ButtonStyle& style,
                                      std::function<void()> action);

struct LabelStyle {
    double size = 38;
    Colour colour = colours::white; ///< white and bright ones have an edge of ink
    double width = 0;               ///< 0: one line
};
Ref<Group> newLabel(Game& game, const std::string& text, const LabelStyle& style);

/// Places are from the middle of the board.
class Panel {
public:
    Panel(Game& game, Group& parent, double height, const std::string& title);

    void addText(const std::string& text, double y, const LabelStyle& style);
    void addButton(const std::string& text, Point place, const ButtonStyle& style, std::function<void()> action);
    void appear();
    /// First the panel goes, then the call comes. Buttons are dead meanwhile.
    void leave(std::function<void()> then);

    const View view;

private:
    Game& game;
    Timers timers;
    KeyListener keys; ///< none reaches what lies below
    std::vector<std::unique_ptr<PushButton>> buttons;
    bool isLeaving = false;
};
