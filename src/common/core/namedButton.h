// Gives a button a name, by which scripts and tests find it on the screen.
#pragma once

#include "base/events.h"
#include "display/display.h"

#include <string>

class Engine;

struct ButtonInView {
    std::string name;
    Point middle; ///< in content units
    bool answers; ///< It is switched on, and nothing that takes touches lies over its middle.
};

/// All named buttons whose middle is on the screen, in the order in which they were made.
std::vector<ButtonInView> buttonsInView(Engine& engine);

/// A member of whoever owns the button.
class NamedButton {
public:
    /// `area` is the object that takes the touches. Without `isOn` the button is always on.
    NamedButton(Engine& engine, std::string name, Ref<DisplayObject> area, std::function<bool()> isOn = {});

    const std::string name;

private:
    Listeners listeners;
};
