/*
 * Stretches one picture between a moving owner and the place where its move began. A new trail
 * replaces the old one and has its tail pinned for a time; after that each update brings the tail
 * closer to the owner. The tail's place is kept only in the corners of the picture, so every
 * update builds on the last one.
 */
#include "world/motionTrail.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "world/mover.h"

namespace {

constexpr double fadeTime = 250;         // ms
constexpr double catchUpSideways = 0.23; // of the way, each frame
constexpr double catchUpDown = 0.15;
constexpr Size size{128, 64};

} // namespace

MotionTrail::MotionTrail(Mover& owner, const Shape& shape)
    : owner(owner),
      shape(shape),
      texture(owner.scene.game.textures.get("images/trail.png")),
      timers(owner.scene.game.tnt) {}

MotionTrail::~MotionTrail() { cancel(); }

void MotionTrail::createTrail(Side newSide, const Tint& tint) {
    // Comes before the test below, so a fall that shows no trail still ends the trail of an
    // earlier move.
    cancel();
    if (newSide == Side::down && !shape.showsFalls) return;
    side = newSide;
    start = {owner.graphic->x, owner.graphic->y};
    trail = std::make_shared<Image>(texture, size);
    trail->fill = rgb(tint.red, tint.green, tint.blue);
    trail->blend = shape.blend;
    isPinned = true;
    timers.newTimer(side == Side::down ? shape.downPinTime : shape.sidePinTime, [this] { isPinned = false; });
    owner.scene.viewManager->insertObject(trail, ViewLayer::gameSpaceBack, owner.sortOrder());
    updateTrail();
}

/// The lower edge rides with its owner, the upper one is the tail.
void MotionTrail::updateTrail() {
    if (!trail) return;
    Corners& corners = trail->corners;
    const double x = owner.graphic->x, y = owner.graphic->y;
    // A corner holds its shift from where it lies in the undistorted picture, 64 to the side and
    // 32 up or down.
    const auto place = [](Point& corner, double restX, double restY, Point wanted) {
        corner = {wanted.x - restX, wanted.y - restY};
    };
    const double right = size.width / 2, bottom = size.height / 2;
    if (side == Side::down) {
        const double head = y + shape.head - owner.fallSpeed;
        // The old tail is read back from its corner: a tail at 100 is stored as 132. Once loose,
        // it goes 15% of the way each frame to a point 64 above the head.
        const double tail =
            isPinned ? start.y + shape.tail
                     : corners.topLeft.y - bottom + (head - size.height - (corners.topLeft.y - bottom)) * catchUpDown;
        place(corners.bottomLeft, -right, bottom, {x - shape.halfWidth, head});
        place(corners.bottomRight, right, bottom, {x + shape.halfWidth, head});
        place(corners.topLeft, -right, -bottom, {x - shape.halfWidth, std::min(tail, head)});
        place(corners.topRight, right, -bottom, {x + shape.halfWidth, std::min(tail, head)});
        return;
    }
    const double oldTail = corners.topLeft.x - right;
    const double tail = isPinned ? start.x : oldTail + (x - oldTail) * catchUpSideways;
    // Swapping the two edges turns the picture for the other side instead of mirroring it.
    const double left = side == Side::left ? shape.top : shape.bottom; // the picture lies on its side
    const double other = side == Side::left ? shape.bottom : shape.top;
    place(corners.bottomLeft, -right, bottom, {x, y + left});
    place(corners.bottomRight, right, bottom, {x, y + other});
    place(corners.topLeft, -right, -bottom, {tail, y + left});
    place(corners.topRight, right, -bottom, {tail, y + other});
}

void MotionTrail::removeTrail() {
    if (!trail) return;
    isPinned = false;
    timers.newTransition(trail, {.time = fadeTime, .alpha = 0, .transition = inCirc, .onEnd = [this] { cancel(); }});
}

void MotionTrail::cancel() {
    // The timers call back into this object, so they must not outlive it or the trail.
    timers.cancelAll();
    if (trail) trail->removeSelf();
    trail = nullptr;
}
