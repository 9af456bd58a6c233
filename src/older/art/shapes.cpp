/*
 * Makes plain rectangles, unseen touch areas and one-line labels that shrink to fit their room.
 */
#include "art/shapes.h"

#include "victory/showKit.h"

namespace older {

Ref<Rectangle> newRectangle(Size size, const Colour& fill, double cornerRadius) {
    const auto rectangle = std::make_shared<Rectangle>(size.width, size.height, cornerRadius);
    rectangle->fill = fill;
    return rectangle;
}

Ref<Rectangle> newTouchArea(Size size) {
    const Ref<Rectangle> area = newRectangle(size, white);
    area->isVisible = false;
    area->hitTestable = true;
    return area;
}

Label::Label(Engine& engine, Group& parent, const std::string& text, Point place, const LabelStyle& style)
    : label(engine, "",
            {.fontSize = style.size,
             .color = style.color,
             .shadowColor = style.shadow,
             .shadowOffsetX = style.shadowOffset.x,
             .shadowOffsetY = style.shadowOffset.y,
             .strokeColor = style.stroke}),
      room(style.room) {
    label.setAnchor(style.anchorX, 0.5);
    putInto<Group>(parent, label.view, place);
    // The label is made empty, so its first text goes through the same fitting as later ones.
    setText(text);
}

void Label::setText(const std::string& text) {
    label.setText(text);
    // The larger width divides, so short text isn't enlarged: with a room of 200, a text 250 wide
    // is scaled by 0.8, one 100 wide by 1.
    label.view->xScale = label.view->yScale = room / std::max(room, label.textObject->width());
}

} // namespace older
