/*
 * Builds a label from two text objects with the same words and font, the shadow shifted by its
 * offset, and puts both into one view. Later changes of text and anchor go to both, so that the
 * layers stay in step, while a colour may go to the upper one alone.
 */
#include "core/dropShadowText.h"

#include "engine/engine.h"

namespace {

Ref<Text> newLayer(Engine& engine, const std::string& text, const DropShadowStyle& style, bool isShadow) {
    TextStyle layer{.font = std::string(style.font),
                    .size = style.fontSize,
                    .align = style.align,
                    .width = style.width,
                    .height = style.height};
    // Only the upper text is embossed, with one colour for both edges.
    if (style.strokeColor && !isShadow) {
        layer.emboss = TextStyle::Emboss{.highlight = *style.strokeColor, .shadow = *style.strokeColor};
    }
    const Ref<Text> object = engine.newText(text, layer);
    object->fill = isShadow ? style.shadowColor : style.color;
    object->x = style.x + (isShadow ? style.shadowOffsetX : 0);
    object->y = style.y + (isShadow ? style.shadowOffsetY : 0);
    return object;
}

} // namespace

DropShadowText::DropShadowText(Engine& engine, const std::string& text, const DropShadowStyle& style)
    : shadowTextObject(newLayer(engine, text, style, true)), textObject(newLayer(engine, text, style, false)) {
    // The shadow goes in first, so that the text is drawn over it.
    view->insert(shadowTextObject);
    view->insert(textObject);
}

void DropShadowText::setText(const std::string& text) {
    shadowTextObject->setText(text);
    textObject->setText(text);
}

void DropShadowText::setColor(const Colour& color) { textObject->fill = color; }

void DropShadowText::setColor(const Colour& color, const Colour& shadowColor) {
    setColor(color);
    shadowTextObject->fill = shadowColor;
}

void DropShadowText::setAnchor(double anchorX, double anchorY) {
    for (const Ref<Text>& layer : {shadowTextObject, textObject}) {
        layer->anchorX = anchorX;
        layer->anchorY = anchorY;
    }
}
