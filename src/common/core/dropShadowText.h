// The game's label: a text over a hard shadow of itself.
#pragma once

#include "core/kv_fonts.h"
#include "display/text.h"

class Engine;

struct DropShadowStyle {
    double x = 0, y = 0; ///< in its view
    std::string_view font = kv_fonts::title;
    double fontSize = 32;
    Align align = Align::centre;
    double width = 0, height = 0; ///< 0: one line
    Colour color{};
    Colour shadowColor = rgb(42, 23, 18);
    double shadowOffsetX = 3, shadowOffsetY = 3;
    std::optional<Colour> strokeColor = rgb(42, 23, 18); ///< embosses the text with edges of this colour
};

class DropShadowText {
public:
    DropShadowText(Engine& engine, const std::string& text, const DropShadowStyle& style = {});

    const View view;
    const Ref<Text> shadowTextObject, textObject;

    void setText(const std::string& text);
    void setColor(const Colour& color);
    void setColor(const Colour& color, const Colour& shadowColor);
    /// Of the text, from the place of its view. The anchor is a fraction of its box.
    void setAnchor(double anchorX, double anchorY);
};
