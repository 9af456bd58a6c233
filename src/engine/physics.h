// One world of bodies tied to display objects, for debris, coins and hearing circles. 30 units are a metre.
#pragma once

#include "engine/display.h"

#include <span>
#include <vector>

struct Collision {
    bool began; ///< else it ended
    DisplayObject& self;
    DisplayObject& other;
};

struct Filter {
    unsigned short categoryBits = 0;
    unsigned short maskBits = 0;
};

struct BodyShape {
    bool isDynamic = true;
    bool isSensor = false;
    double density = 1, friction = 0.3, bounce = 0.2;
    double radius = 0;              ///< a circle, when above 0
    std::span<const Point> shape{}; ///< a convex polygon of up to eight points; else the object's rectangle
    std::optional<Filter> filter{}; ///< without one it meets only its like
};

/// Of a display object, at its own x, y and rotation: places and scales of parents do not count.
class Body {
public:
    virtual ~Body() = default;
    virtual void setActive(bool) = 0;
    virtual void setSensor(bool) = 0;
    virtual void setBullet(bool) = 0;
    virtual void setGravityScale(double) = 0;
    virtual void setDamping(double linear, double angular) = 0;
    virtual void setVelocity(Point unitsPerSecond) = 0;
    virtual Point velocity() const = 0;
    virtual void setAngularVelocity(double degreesPerSecond) = 0;
    virtual void applyImpulse(Point newtonSeconds, std::optional<Point> at = {}) = 0;
    virtual void applyAngularImpulse(double impulse) = 0;

    std::function<void(const Collision&)> onCollision{};
};

class Physics {
public:
    Physics();
    ~Physics();

    /// Nothing moves before, and nothing pauses it after.
    void start();
    /// The body ends with the object, or when it is removed.
    Body& addBody(const Ref<DisplayObject>& object, const BodyShape& shape);
    void removeBody(DisplayObject& object);
    void step(double ms);

private:
    struct Impl;
    const std::unique_ptr<Impl> impl;
};
