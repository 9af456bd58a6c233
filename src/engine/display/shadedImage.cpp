/*
 * Draws one sheet frame as a mesh whose tints are asked for at places turned into screen
 * coordinates; without a frame or surface it draws nothing.
 */
#include "display/shadedImage.h"

#include "display/sheet.h"
#include "display/textures.h"
#include "render/painter.h"

void ShadedImage::draw(Painter& painter) const {
    const SheetFrame* const frame = sheet->frame(position);
    const Surface* const surface = frame ? painter.surface(*sheet->texture) : nullptr;
    if (!surface) return;
    const Transform toScreen = contentTransform();
    painter.drawShaded({.box = bounds(), .surface = surface, .part = sheet->partOf(*frame)}, meshes,
                       [&](Point place) { return shade(toScreen(place)); });
}
