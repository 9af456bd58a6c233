#include "base/geometry.h"

#include <cmath>
#include <numbers>

Transform Transform::operator*(const Transform& inner) const {
    return {a * inner.a + c * inner.b,
            b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,
            b * inner.c + d * inner.d,
            a * inner.left + c * inner.top + left,
            b * inner.left + d * inner.top + top};
}

Transform Transform::inverse() const {
    const double det = a * d - b * c;
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    return {d / det, -b / det, -c / det, a / det, (c * top - d * left) / det, (b * left - a * top) / det};
}

Box Transform::operator()(const Box& box) const {
    const Point corners[] = {(*this)(Point{box.left, box.top}), (*this)(Point{box.right, box.top}),
                             (*this)(Point{box.right, box.bottom}), (*this)(Point{box.left, box.bottom})};
    Box around{corners[0].x, corners[0].y, corners[0].x, corners[0].y};
    for (const Point corner : corners) {
        around.left = std::min(around.left, corner.x);
        around.top = std::min(around.top, corner.y);
        around.right = std::max(around.right, corner.x);
        around.bottom = std::max(around.bottom, corner.y);
    }
    return around;
}

Transform transformOf(double x, double y, double rotation, double xScale, double yScale) {
    if (rotation == 0) return {xScale, 0, 0, yScale, x, y};
    const double angle = rotation * std::numbers::pi / 180;
    const double cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * xScale, sine * xScale, -sine * yScale, cosine * yScale, x, y};
}
