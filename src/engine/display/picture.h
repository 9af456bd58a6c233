// What is drawn: images, shapes, frames of a sheet, masks and windows.
#pragma once

#include "display/display.h"

#include <array>
#include <string>

class Sheet;
class Texture;

/// The base of every display object that has a size of its own. Its x and y place its anchor, a fraction of its box.
class Picture : public DisplayObject {
public:
    Box bounds() const override;
    virtual Size size() const = 0;

    double anchorX = 0.5, anchorY = 0.5;
    Colour fill{};       ///< multiplies the art
    double exposure = 0; ///< multiplies colours by 2 to that power
};

/// Offsets of the four corners from their places of rest, in the object's own units.
struct Corners {
    Point topLeft, bottomLeft, bottomRight, topRight;
};

/// A picture file, or one frame of a sheet, stretched to its size. A missing one draws nothing and keeps the
/// size.
class Image final : public Picture {
public:
    Image(Ref<const Texture> texture, Size size);
    /// Position counts from 1. The size is that of the stored rectangle; a trimmed frame keeps its place in
    /// its cell.
    Image(Ref<const Sheet> sheet, int position, Size size);

    Size size() const override { return {imageWidth, imageHeight}; }
    Box bounds() const override;
    void setFrame(int framePosition) { position = framePosition; }

    double imageWidth, imageHeight; ///< may be written and tweened
    Corners corners{};

protected:
    void draw(Painter&) const override;

private:
    Ref<const Texture> texture;
    Ref<const Sheet> sheet;
    int position = 0;
};

enum class Direction : unsigned char { down, up, left, right };

/// Runs from one colour to the other, which lies in its direction.
struct Gradient {
    Colour from, to;
    Direction direction = Direction::down;
};

/// Repeats a picture: a scale of 1/7 shows it seven times across, an offset shifts it by a part of one
/// repeat.
struct Pattern {
    Ref<const Texture> texture{};
    Ref<const Sheet> sheet{}; ///< in place of the texture, with the position of a frame
    int position = 1;
    double scaleX = 1, scaleY = 1;
    double offsetX = 0, offsetY = 0;
};

class Rectangle final : public Picture {
public:
    Rectangle(double width, double height, double cornerRadius = 0)
        : rectWidth(width), rectHeight(height), cornerRadius(cornerRadius) {}
    Size size() const override { return {rectWidth, rectHeight}; }

    double rectWidth, rectHeight, cornerRadius;
    std::optional<Gradient> gradient{};
    std::optional<Pattern> pattern{};
    Corners corners{};

protected:
    void draw(Painter&) const override;
};

class Circle final : public Picture {
public:
    explicit Circle(double radius) : radius(radius) {}
    Size size() const override { return {2 * radius, 2 * radius}; }

    double radius;

protected:
    void draw(Painter&) const override;
};

/// A group seen through a picture: white shows, all else hides. The mask has its place in the group's units.
class MaskedGroup final : public Group {
public:
    explicit MaskedGroup(Ref<const Texture> mask) : mask(std::move(mask)) {}

    double maskX = 0, maskY = 0, maskScaleX = 1, maskScaleY = 1, maskRotation = 0;

protected:
    void draw(Painter&) const override;

private:
    Ref<const Texture> mask;
};

/// A group that clips its children to its size, about its centre.
class Window final : public Group {
public:
    Window(double width, double height) : windowWidth(width), windowHeight(height) {}
    Box bounds() const override;
    bool isWindow() const override { return true; }

    double windowWidth, windowHeight;

protected:
    void draw(Painter&) const override;
};
