/*
 * Draws a sprite's present frame as one box, from the sheet of `current` if it has one; without a
 * frame or surface it draws nothing.
 */
#include "engine/painter.h"
#include "engine/sheet.h"

void Sprite::draw(Painter& painter) const {
    const Sheet& shown = *(current && current->sheet ? current->sheet : sheet);
    const SheetFrame* const frame = shown.frame(position);
    const Surface* const surface = frame ? painter.surface(*shown.texture) : nullptr;
    if (!surface) return;
    const Box cell = bounds();
    // The frame may fill only part of its cell, so its offset there counts.
    const double left = cell.left + frame->sourceX, top = cell.top + frame->sourceY;
    painter.draw({.box = {left, top, left + frame->width, top + frame->height},
                  .surface = surface,
                  .part = shown.partOf(*frame),
                  .fill = {fill, fill, fill, fill},
                  .exposure = exposure});
}
