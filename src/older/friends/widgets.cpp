/*
 * Supplies the friends panel with text, buttons, checkboxes and a table, all drawn from plain
 * rectangles. A checkbox has no flag of its own: whether its tick is visible is its state. The
 * table stacks rows downwards and keeps their total height in the scroll view, from which it
 * places the next row and limits scrolling.
 */
#include "friends/widgets.h"

#include "art/shapes.h"
#include "hud/hudHost.h"
#include "victory/showKit.h"

namespace older {

namespace {

constexpr double inkWidth = 3;

/// The outline lies inside the size.
Ref<Group> newOutlined(Size size, const Colour& fill, double cornerRadius) {
    const auto shape = std::make_shared<Group>();
    shape->insert(newRectangle(size, hudColors::ink, cornerRadius));
    // A box of 34 with radius 8 gets a fill of 28 with radius 5. The maximum keeps a square corner
    // from getting a negative radius.
    shape->insert(newRectangle({size.width - 2 * inkWidth, size.height - 2 * inkWidth}, fill,
                               std::max(0.0, cornerRadius - inkWidth)));
    return shape;
}

/// A finger has more room than the box takes.
Ref<Group> newBox(const Colour& fill) {
    const Ref<Group> box = newOutlined({34, 34}, fill, 8);
    // The clear square reaches 11 beyond the box on each side, yet stays within a row of 60.
    box->insert(newRectangle({56, 56}, clear));
    return box;
}

Ref<Group> newTick() {
    const auto tick = std::make_shared<Group>();
    for (const auto& [length, rotation] : {std::pair(14.0, 45.0), std::pair(24.0, -50.0)}) {
        const Ref<Rectangle> stroke = newRectangle({length, 6}, rgb(52, 150, 60), 3);
        // The anchor lies 3, the radius of the end, from the tip: at 1 - 3/14 along the short
        // stroke and 3/24 along the long one.
        stroke->anchorX = rotation > 0 ? 1 - 3 / length : 3 / length; // The two strokes meet at their round ends.
        putInto(*tick, stroke, {-3, 7})->rotation = rotation;
    }
    return tick;
}

} // namespace

Ref<Text> newPlainText(Engine& engine, const std::string& text, double size) {
    return engine.newText(text, {.font = std::string(kv_fonts::chat), .size = size, .fill = black});
}

ShapeButton::ShapeButton(Engine& engine, const ShapeButtonOptions& options, std::function<void()> onRelease)
    : button(engine.touches, options.name, newOutlined(options.size, options.fill, options.cornerRadius),
             newOutlined(options.size, options.pressedFill, options.cornerRadius),
             [onRelease](const Touch& touch) {
                 if (touch.phase == Phase::ended && onRelease) onRelease();
             }),
      name(engine, options.name, view) {
    view->insert(newPlainText(engine, options.label, options.labelSize));
}

Checkbox::Checkbox(Engine& engine, const std::string& name, std::function<void(bool)> onRelease)
    : button(engine.touches, name, newBox(white), newBox(rgb(200, 200, 200)),
             [this, onRelease](const Touch& touch) {
                 if (touch.phase != Phase::ended) return;
                 // The state changes before the call, so the handler finds the new one in isOn()
                 // as well. The handler is called unchecked and must not be empty.
                 setState(!isOn());
                 onRelease(isOn());
             }),
      tick(putInto(*view, newTick())),
      name(engine, name, view) {
    setState(false);
}

TableView::TableView(Engine& engine, Size size, double rowHeight)
    : scrollView(engine, {.width = size.width, .height = size.height, .scrollHeight = 0, .background = white}),
      size(size),
      rowHeight(rowHeight) {}

TableView::Row TableView::insertRow() {
    constexpr double lineWidth = 2;
    // The height so far is the place of the new row: with rows of 60 they start at 0, 60, 120.
    const Ref<Group> row = addGroupTo(*scrollView.content, {0, scrollView.scrollHeight});
    scrollView.scrollHeight += rowHeight;
    const auto back = putInto(*row, newRectangle({size.width, rowHeight}, white), {size.width / 2, rowHeight / 2});
    putInto(*row, newRectangle({size.width, lineWidth}, black), {size.width / 2, rowHeight - lineWidth / 2});
    return {row, back};
}

void TableView::scrollToRow(int index, double ms) {
    // With 18 rows of 60 in a window of 700 the list can move by 380, so row 8, at 480, stops at
    // -380. A list shorter than its window stays at 0.
    const double farthest = std::max(0.0, scrollView.scrollHeight - size.height);
    scrollView.scrollTo(-std::min(index * rowHeight, farthest), ms);
}

} // namespace older
