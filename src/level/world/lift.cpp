// The lift of a geyser: a mover rides up or down its column, frame by frame, and changes its cell as in a fall.
// A rider that is closed on top carries what stands on it.
#include "scene/scene.h"
#include "world/entity.h"

namespace {

constexpr double acceleration = 2.5; // units a frame, in every frame; a quarter of it on the way down
constexpr double maxLiftSpeed = 20;
constexpr double centreTime = 50;                                  // ms in which a rider finds the column's middle
constexpr double asideTime = 100, topTime = 150, bottomTime = 200; // ms in which it comes to rest
constexpr double topPause = 150;                                   // ms that it then waits on top of the water

class OnGeyser final : public EntityState {
public:
    constexpr OnGeyser() : State("onGeyser") {}

private:
    void enterState(Entity& entity) const override {
        entity.begin(Motion::ride);
        entity.startRide(entity.params.ride);
    }

    void updateState(Entity& entity, double) const override {
        entity.geyserUpdate(entity.params.ride);
        entity.placeShadow();
    }

    /// Cells open under a rider all the time. It looks for a floor only at the end of its ride.
    const State* exitState(Entity& entity, const State& next) const override {
        return &next == &Entity::preFall && entity.riding != Mover::Riding::no ? nullptr : &next;
    }
};

constexpr OnGeyser state;

} // namespace

constinit const EntityState& Entity::onGeyser = state;

/// The water breaks off a shared motion at once. A state of the kind's own is asked, since it may have to tidy up.
void Entity::getLifted(const Ride& ride) {
    const std::array motions{&preFall, &falling, &bounceLeft, &bounceRight, &slide, &rolling, &onGeyser};
    if (std::ranges::count(motions, currentState)) enter(onGeyser, {.ride = ride});
    else changeState(onGeyser, {.ride = ride});
}

void Mover::startRide(const Ride& ride) {
    keepForUndo();
    riding = Riding::moving;
    geyserSpeed = ride.initialSpeed;
    if (ride.direction == 0) return;
    moving.newTransition(graphic, {.time = centreTime, .x = posToPixel(cell()).x, .rotation = 0});
}

void Mover::geyserUpdate(const Ride& ride) {
    if (riding != Riding::moving) return;
    keepForUndo();
    if (hasArrived()) return finishLift(ride);
    if (posX != ride.destinationX) changeCell({ride.destinationX, posY});
    if (riding != Riding::moving) return; // It has met somebody there.
    if ((ride.destinationY - posY) * ride.direction <= 0) return finishLift(ride);

    geyserSpeed = ride.direction < 0 ? std::max(geyserSpeed - acceleration, -maxLiftSpeed)
                                     : std::min(geyserSpeed + acceleration / 4, maxLiftSpeed);
    if (infoIn(cell()).isClosedTop) liftOccupants(ride);
    const Way way = findWay(ride.direction);
    const bool isPastCentre = (graphic->y + geyserSpeed - posToPixel(cell()).y) * ride.direction > 0;
    if (way == Way::closed && isPastCentre) {
        finishLift(ride);
        if (ride.direction < 0) destroyLifted();
        return;
    }
    const bool leavesCell = (pixelToPos(0, geyserSpeed).y - posY) * ride.direction > 0;
    if (leavesCell && way == Way::wait) return;
    graphic->y += geyserSpeed;
    if (!leavesCell) return;
    lastPosX = posX;
    lastPosY = posY;
    changeCell(cell().below(ride.direction));
}

/// Takes along all that stands in the cell above. It will end one row above its carrier.
void Mover::liftOccupants(const Ride& ride) {
    scene.grid->forEach(cell().above(), [&](Occupant& occupant) {
        auto* load = dynamic_cast<Mover*>(&occupant);
        if (!load || load->posY != posY - 1 || load->riding == Riding::moving || !load->canRide(ride.direction)) return;
        load->getLifted({ride.direction, posX, ride.destinationY - 1, geyserSpeed});
    });
}

/// Water and open cells let a rider through. It waits for a rider ahead where one of the two is solid.
Mover::Way Mover::findWay(int direction) const {
    const GridCell next = cell().below(direction);
    if (!scene.grid->isInside(next)) return Way::closed;
    Way way = Way::open;
    for (const Occupant* occupant : scene.grid->getGrid(next)) {
        const GridInfo& info = occupant->infoIn(next);
        if (info.isWater || occupant->posY != next.y) continue;
        const auto* other = dynamic_cast<const Mover*>(occupant);
        if (other && other->riding == Riding::moving) {
            if (info.isClosedTop || infoIn(cell()).isClosedTop) way = Way::wait;
        } else if (info.isClosedTop) {
            return Way::closed;
        }
    }
    return way;
}

void Mover::finishLift(const Ride& ride) {
    riding = Riding::settling;
    const Point rest = posToPixel(cell());
    const double time = ride.direction == 0 ? asideTime : ride.direction < 0 ? topTime : bottomTime;
    settling.newTransition(graphic, {.time = time, .x = rest.x, .y = rest.y, .rotation = 0, .transition = outQuad});
    settling.newTimer(ride.direction < 0 ? time + topPause : time, [this] {
        riding = Riding::no;
        actionComplete();
    });
}
