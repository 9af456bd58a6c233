// The convex polygons of which everything on the screen is made.
#pragma once

#include "base/geometry.h"

#include <span>
#include <vector>

/// As the graphics card takes it.
struct Vertex {
    float x, y, depth;             ///< pixels times depth; the depth is 1 unless moved corners make a picture lean
    float u, v;                    ///< in fractions of the surface
    float red, green, blue, alpha; ///< the colours are multiplied by alpha
    float centreX, centreY;        ///< units from the centre of a rounded shape
    float halfWidth, halfHeight, radius;

    Point pixel() const { return {x / depth, y / depth}; }
};

Vertex between(const Vertex& from, const Vertex& to, float way);

/// A line on the screen. Its outer side is where a x + b y + c is negative.
struct ClipLine {
    double a, b, c;
};

/// It keeps its memory, so that a steady frame allocates nothing.
class Polygon {
public:
    void assign(std::span<const Vertex> corners) { now.assign(corners.begin(), corners.end()); }
    /// Cuts off what lies outside.
    void clip(const ClipLine& edge);
    void clip(const Box& pixels);

    std::span<const Vertex> corners() const { return now; }
    bool isEmpty() const { return now.size() < 3; }
    Box bounds() const;
    double area() const;
    /// Whether it is a box with level and upright sides.
    bool isUpright() const;

private:
    std::vector<Vertex> now, next;
};
