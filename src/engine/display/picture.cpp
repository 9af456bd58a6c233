#include "display/picture.h"

#include "display/sheet.h"
#include "display/textures.h"
#include "render/painter.h"

namespace {

std::array<Colour, 4> evenly(const Colour& colour) { return {colour, colour, colour, colour}; }

std::array<Colour, 4> gradientFill(const Gradient& gradient, const Colour& tint) {
    const auto tinted = [&](const Colour& c) {
        return Colour{c.red * tint.red, c.green * tint.green, c.blue * tint.blue, c.alpha * tint.alpha};
    };
    const Colour from = tinted(gradient.from), to = tinted(gradient.to);
    switch (gradient.direction) {
    case Direction::down:
        return {from, to, to, from};
    case Direction::up:
        return {to, from, from, to};
    case Direction::left:
        return {to, to, from, from};
    case Direction::right:
        return {from, from, to, to};
    }
    return evenly(from);
}

Box moved(const Box& box, Point by) { return {box.left + by.x, box.top + by.y, box.right + by.x, box.bottom + by.y}; }

} // namespace

Box Picture::bounds() const {
    const auto [width, height] = size();
    return {-anchorX * width, -anchorY * height, (1 - anchorX) * width, (1 - anchorY) * height};
}

Image::Image(Ref<const Texture> texture, Size size)
    : imageWidth(size.width), imageHeight(size.height), texture(std::move(texture)) {}

Image::Image(Ref<const Sheet> sheet, int position, Size size)
    : imageWidth(size.width), imageHeight(size.height), sheet(std::move(sheet)), position(position) {}

Box Image::bounds() const {
    const SheetFrame* const frame = sheet ? sheet->frame(position) : nullptr;
    if (!frame || !frame->hasSourceSize() || !frame->width || !frame->height) return Picture::bounds();
    return moved(Picture::bounds(),
                 {(frame->sourceX + (frame->width - frame->sourceWidth) / 2.0) * imageWidth / frame->width,
                  (frame->sourceY + (frame->height - frame->sourceHeight) / 2.0) * imageHeight / frame->height});
}

void Image::draw(Painter& painter) const {
    const Texture* const picture = sheet ? sheet->texture.get() : texture.get();
    const SheetFrame* const frame = sheet ? sheet->frame(position) : nullptr;
    if (!picture || (sheet && !frame)) return;
    const Surface* const surface = painter.surface(*picture);
    if (!surface) return;
    painter.draw({.box = bounds(),
                  .corners = &corners,
                  .surface = surface,
                  .part = frame ? sheet->partOf(*frame) : Box{0, 0, 1, 1},
                  .fill = evenly(fill),
                  .exposure = exposure});
}

void Sprite::draw(Painter& painter) const {
    const Sheet& shown = *(current && current->sheet ? current->sheet : sheet);
    const SheetFrame* const frame = shown.frame(position);
    const Surface* const surface = frame ? painter.surface(*shown.texture) : nullptr;
    if (!surface) return;
    const Box cell = bounds();
    const double left = cell.left + frame->sourceX, top = cell.top + frame->sourceY;
    painter.draw({.box = {left, top, left + frame->width, top + frame->height},
                  .surface = surface,
                  .part = shown.partOf(*frame),
                  .fill = evenly(fill),
                  .exposure = exposure});
}

void Rectangle::draw(Painter& painter) const {
    Stretch stretch{.box = bounds(),
                    .corners = &corners,
                    .cornerRadius = cornerRadius,
                    .fill = gradient ? gradientFill(*gradient, fill) : evenly(fill),
                    .exposure = exposure};
    if (pattern) {
        const auto& [texture, sheet, position, scaleX, scaleY, offsetX, offsetY] = *pattern;
        const SheetFrame* const frame = sheet ? sheet->frame(position) : nullptr;
        const Texture* const picture = sheet ? sheet->texture.get() : texture.get();
        stretch.surface = picture && (frame || !sheet) ? painter.surface(*picture) : nullptr;
        if (!stretch.surface) return;
        if (frame) stretch.part = sheet->partOf(*frame);
        stretch.repeats = {offsetX, offsetY, offsetX + 1 / scaleX, offsetY + 1 / scaleY};
        stretch.isRepeated = true;
    }
    painter.draw(stretch);
}

void Circle::draw(Painter& painter) const {
    painter.draw({.box = bounds(), .cornerRadius = radius, .fill = evenly(fill), .exposure = exposure});
}

void MaskedGroup::draw(Painter& painter) const {
    const Surface* const surface = mask ? painter.surface(*mask) : nullptr;
    if (!surface) return Group::draw(painter);
    painter.mask(*surface, transformOf(maskX, maskY, maskRotation, maskScaleX, maskScaleY), mask->size);
    Group::draw(painter);
    painter.endMask();
}

Box Window::bounds() const { return {-windowWidth / 2, -windowHeight / 2, windowWidth / 2, windowHeight / 2}; }

void Window::draw(Painter& painter) const {
    painter.clip(bounds());
    Group::draw(painter);
    painter.endClip();
}
