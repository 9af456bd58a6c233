// The plain shapes and the labels that the older screens are made of.
#pragma once

#include "core/dropShadowText.h"

namespace older {

inline constexpr Colour white{}, black{0, 0, 0}, clear{0, 0, 0, 0};
inline constexpr Colour brown = rgb(53, 35, 8), yellow = rgb(255, 236, 19);

Ref<Rectangle> newRectangle(Size size, const Colour& fill, double cornerRadius = 0);
/// It is never seen, but takes touches.
Ref<Rectangle> newTouchArea(Size size);

struct LabelStyle {
    double size;
    double room; ///< A wider text shrinks to this width.
    Colour color = white, shadow = black;
    Colour stroke = brown;
    Point shadowOffset{2, 3};
    double anchorX = 0.5;
};

/// One line over its shadow.
class Label {
public:
    Label(Engine& engine, Group& parent, const std::string& text, Point place, const LabelStyle& style);

    void setText(const std::string& text);
    void setColor(const Colour& color) { label.setColor(color); }

private:
    DropShadowText label;
    const double room;
};

} // namespace older
