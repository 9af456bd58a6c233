// One world of bodies tied to display objects, for debris, coins and hearing circles. 30 units are a metre.
#pragma once

#include "display/display.h"

#include <span>
#include <vector>

struct Collision {
    bool began; ///< else it ended
    DisplayObject& self;
    DisplayObject& other; ///< may have been removed since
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
    std::optional<Filter> filter{}; ///< a body without a filter meets only other bodies without one
};

/// The body of a display object. It stands at the object's own x, y and rotation; the places and scales of parents do
/// not count. Writing those fields moves the body, and a dynamic body writes them back. A body that listens for
/// contacts must be dynamic (with a gravity scale of 0 if it should not fall), since two static bodies never meet.
class Body {
public:
    virtual ~Body() = default;
    virtual void remove() = 0; ///< it ends with its object at the latest
    virtual void setActive(bool) = 0;
    virtual void setSensor(bool) = 0;
    virtual void setBullet(bool) = 0;
    virtual void setGravityScale(double) = 0; ///< at 0 it never sleeps
    virtual void setDamping(double linear, double angular) = 0;
    virtual void setVelocity(Point unitsPerSecond) = 0;
    virtual Point velocity() const = 0;
    virtual void setAngularVelocity(double degreesPerSecond) = 0;
    virtual void applyImpulse(Point newtonSeconds, std::optional<Point> at = {}) = 0;
    virtual void applyAngularImpulse(double newtonSecondsByUnits) = 0;

    std::function<void(const Collision&)> onCollision{};
};

class Physics {
public:
    Physics();
    ~Physics();

    /// The world stands still until this is called. Nothing pauses it afterwards.
    void start();
    Body& addBody(DisplayObject& object, const BodyShape& shape);
    void step(double ms);

private:
    struct World;
    class ObjectBody;
    const std::unique_ptr<World> world;
};
