// Points, boxes, colours and the maps between the units of one group and another. x runs right, y down.
#pragma once

#include <algorithm>
#include <cmath>

struct Point {
    double x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Size {
    double width = 0, height = 0;
    bool operator==(const Size&) const = default;
};

/// An upright rectangle. The default one is empty.
struct Box {
    double left = 0, top = 0, right = 0, bottom = 0;
    bool isEmpty() const { return right <= left || bottom <= top; }
    double width() const { return right - left; }
    double height() const { return bottom - top; }
    bool contains(Point p) const { return p.x >= left && p.x < right && p.y >= top && p.y < bottom; }
    bool operator==(const Box&) const = default;
};

/// 0 to 1 for each channel; a plain colour is opaque.
struct Colour {
    double red = 1, green = 1, blue = 1, alpha = 1;
    bool operator==(const Colour&) const = default;
};

/// `rgb(42, 23, 18)`: how designers write a colour.
constexpr Colour rgb(double red, double green, double blue, double alpha = 1) {
    return {red / 255, green / 255, blue / 255, alpha};
}

/// Maps (x, y) to (a x + c y + left, b x + d y + top).
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, left = 0, top = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + left, b * p.x + d * p.y + top}; }
    /// First `inner`, then this.
    Transform operator*(const Transform& inner) const;
    Transform inverse() const;
    /// The smallest upright box around the mapped one.
    Box operator()(const Box& box) const;
};

/// Scales, then turns clockwise by so many degrees, then moves.
Transform transformOf(double x, double y, double rotation, double xScale, double yScale);

/// Mixes two colours. A `way` of 1 gives exactly the second.
inline Colour between(const Colour& from, const Colour& to, double way) {
    const auto mix = [=](double a, double b) { return std::lerp(a, b, way); };
    return {mix(from.red, to.red), mix(from.green, to.green), mix(from.blue, to.blue), mix(from.alpha, to.alpha)};
}
