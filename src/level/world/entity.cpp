/*
 * Carries an entity from state to state and handles what others do to it. A request goes through
 * changeState, where the current state may accept, replace or refuse it; enter then clears what
 * was under way and starts the new state. Crushing, pushing and catching are only such requests,
 * while being swallowed or let go acts on the entity directly. The shadow is a display object of
 * its own, so it has to be moved, hidden and removed beside the picture.
 */
#include "world/entity.h"

#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/worldManager.h"

Entity::Entity(Scene& scene, GridCell start, std::optional<Point> shadowPlace, const MotionTrail::Shape& trailShape)
    : Rewinds(scene, start), shadow(newShadow(scene.game)), trail(*this, trailShape), shadowPlace(shadowPlace) {}

Entity::~Entity() { shadow->removeSelf(); }

/// The exit finds the parameters of the request in `params`, and may change them.
void Entity::changeState(const EntityState& next, EntityParams newParams) {
    if (!takesRequest(next)) return;
    // The new parameters are in place while the exit is asked. After a refusal the old ones
    // return, and the current state goes on with them.
    const EntityParams before = std::exchange(params, newParams);
    if (const EntityState* accepted = currentState->exitState(*this, next)) enter(*accepted, params);
    else params = before;
}

// The parameters must come by value: enterAfter passes waitingParams, which are emptied here
// before they are used.
void Entity::enter(const EntityState& next, EntityParams newParams) {
    timers.cancelAll();
    cancelMovements();
    cancelJitter();
    stopMotions();
    waitingState = nullptr;
    waitingParams = {};
    params = newParams;
    enterStateOf(*this, next);
    // Comes last, so that the grid reads the entity in its new state.
    if (inGrid) updateCells();
}

// The current state stays in force during the pause. The request is kept in fields, and not just
// in the timer, because it belongs to the EntityRecord. Any enter in the meantime cancels it.
void Entity::enterAfter(double pause, const EntityState& next) {
    timers.cancelAll();
    trail.removeTrail();
    waitingState = &next;
    waitingParams = params;
    timers.newTimer(pause, [this] { enter(*waitingState, waitingParams); });
}

void Entity::stopMotions() {
    isFalling = isBouncing = isSliding = isFollowing = isTurningBack = false;
    trail.removeTrail();
}

void Entity::updateCells() { scene.grid->updateGridInfo(cell()); }

// What others do to it.

void Entity::crush(const Mover& crusher) { changeState(preCrush, {.objectToFollow = &crusher}); }

void Entity::giveWay(int direction, double delay) {
    const GridInfo* floor = neighbour(0, 1);
    // Without a cell below, at the bottom of the grid, it rolls.
    changeState(floor && floor->isSliding ? slide : rolling, {.direction = direction, .delay = delay});
}

void Entity::getCaught(int facingDirection) { changeState(frogEat, {.direction = facingDirection}); }

void Entity::getSwallowed() {
    keepForUndo();
    isSwallowed = true;
    graphic->isVisible = false;
    leaveGrid();
}

void Entity::letGo(int gridX) {
    // Only what a frog holds and hasn't swallowed yet can be let go.
    if (currentState != &frogEat || isSwallowed) return;
    // It keeps its row and takes the given column. Equal last and present places mean that no move
    // is half done.
    posX = lastPosX = gridX;
    lastPosY = posY;
    const Point place = posToPixel(cell());
    graphic->x = place.x;
    graphic->y = place.y;
    graphic->rotation = 0;
    showPicture(true);
    // The next state is entered before the grid takes it back, so the grid meets it in that state.
    beFreed();
    enterGrid();
}

void Entity::sinkTo(double depth, double time) {
    Mover::sinkTo(depth, time);
    // The shadow sinks as long as the picture and keeps its distance from it.
    if (shadowPlace) lasting.newTransition(shadow, {.time = time, .y = posToPixel(cell()).y + depth + shadowPlace->y});
}

// Its floor.

bool Entity::hasFloor() const {
    const GridInfo* below = neighbour(0, 1);
    // Water stops a fall too, even where its cell isn't closed on top.
    return !below || below->isClosedTop || below->isWater;
}

void Entity::stepOnFloor() {
    const GridInfo* below = neighbour(0, 1);
    if (below && below->isStepTrigger) scene.worldManager->stepOn(cell().below(), *this);
}

Tint Entity::floorTint() const {
    const GridInfo* below = neighbour(0, 1);
    return (below ? below->surfaceTint : Tint{}).orWhite();
}

// What is seen of it.

void Entity::placeShadow() {
    if (!shadowPlace) return;
    shadow->x = graphic->x + shadowPlace->x;
    shadow->y = graphic->y + shadowPlace->y;
}

void Entity::fadeShadow() {
    constexpr double faint = 0.1, fadeTime = 50; // alpha, ms
    // Kept beside the transition, because showPicture sets the alpha from it again.
    groundAlpha = faint;
    lasting.newTransition(shadow, {.time = fadeTime, .alpha = faint});
}

void Entity::showPicture(bool isShown) {
    graphic->isVisible = isShown;
    // Under a crusher there is no shadow, nor for what hovers.
    shadow->isVisible = isShown && shadowPlace && currentState != &preCrush;
    shadow->alpha = groundAlpha;
    placeShadow();
}

void Entity::spawnFX(std::string_view preset, std::optional<Tint> tint) const {
    scene.fxManager->spawnFX({.preset = preset, .x = graphic->x, .y = graphic->y, .tint = tint});
}

void Entity::restore(int keyframe) {
    Rewinds::restore(keyframe);
    trail.cancel();
    // The motion flags aren't part of the record, so they are cleared here.
    stopMotions();
    lastPosX = posX;
    lastPosY = posY;
}
