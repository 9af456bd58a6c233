/*
 * Carries a beast from state to state, through its death and back again in an undo. Requests must
 * pass `takesRequest`, while `enter` switches at once and first ends the sound of the state
 * before. The dead state leads to `die`, which clears `isAlive`, plays the ending that the kind
 * describes and starts `deathTimer`, at whose end `vanish` takes the beast out of the grid and out
 * of sight. It remains as an object, so that `restore`, `show` and `resume` can bring it back.
 */
#include "beasts/beast.h"

#include "base/log.h"
#include "core/game.h"
#include "digger/digger.h"
#include "kinds/alphabet.h"
#include "profile/achievementManager.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sprites/beastSheets.h"
#include "sprites/spriteLoader.h"
#include "world/chunkPool.h"

namespace {

constexpr double destroyTime = 300; // ms until it vanishes, where its kind's own time doesn't hold
constexpr int earshot = 10;         // rows
constexpr int slowFall = 3;         // shakes when its floor goes
constexpr Tint smoke{100, 100, 100};

class Dead final : public StateOf<Beast> {
public:
    constexpr Dead() : StateOf("dead") {}

private:
    void enterState(Beast& beast) const override { beast.die(); }

    const EntityState* exitState(Beast& beast, const EntityState& next) const override {
        // A dying beast shakes once before it falls, not the `slowFall` times that `tileOpenBelow`
        // asks for.
        beast.params.jitterAmmount = 1;
        return &next;
    }
};

constexpr Dead deadState;

bool isFatal(const EntityState* state) { return state == &Entity::preCrush || state == &Beast::dead; }

} // namespace

constinit const EntityState& Beast::dead = deadState;

Beast::Beast(Scene& scene, const BeastKind& kind, GridCell start, int spawnFacing)
    : Rewinds(scene, start, kind.shadowPlace, kind.trail),
      kind(kind),
      sprite(scene.game.spriteLoader->get(sprites::moleBatFrog).newSprite()) {
    graphic = sprite;
    gridInfo = kind.gridInfo;
    facing = spawnFacing;
    defOffsetY = -10;
    fallAccel = 1;
    replay.add(graphic);
    if (kind.shadowPlace) replay.add(shadow);
    scene.viewManager->registerObject(*this);
}

int Beast::spawnFacingOf(const TileProperties& cell) {
    // Anything else, such as 0 or 2, is logged and faces left.
    if (std::abs(cell.spawnFacing) == 1) return cell.spawnFacing;
    logLine("the spawnFacing of a " + cell.enemy + " is 1 or -1, not " + std::to_string(cell.spawnFacing));
    return -1;
}

char Beast::letter() const { return letterOf(TileProperties{.enemy = std::string(kind.name)})->letter; }

// Its states.

bool Beast::isDoomed() const { return isFatal(waitingState) || isFatal(params.newState); }

/// A dying beast only still falls when its floor goes.
bool Beast::takesRequest(const EntityState& next) const {
    if (isDoomed()) return false;
    return isAlive || (deathTimer.isPending() && (&next == &preFall || &next == &falling));
}

void Beast::enter(const EntityState& next, EntityParams newParams) {
    // Must come before the new state begins, which may put its own sound on `stateChannel`;
    // stopped later, that one would fall silent.
    stopStateSound();
    resetScale();
    Entity::enter(next, newParams);
}

void Beast::completeAfter(double time) {
    timers.newTimer(time, [this] { actionComplete(); });
}

void Beast::changeStateAfter(double time, const EntityState& next) {
    // The state is captured by reference, so it must outlive the timer, as the constant state
    // objects do.
    timers.newTimer(time, [this, &next] { changeState(next); });
}

void Beast::update(double dt) {
    if (!isVanished) currentState->updateState(*this, dt);
    trail.updateTrail();
}

void Beast::begin(Motion motion) {
    // A crush and a catch both take its life, but the catch returns before the count, since a frog
    // may still let its victim go.
    if (motion != Motion::crush && motion != Motion::caught) return;
    isAlive = false;
    if (motion == Motion::caught) return;
    scene.game.achievementManager->recordStats({.category = kind.death.crushCount, .type = "total", .value = 1});
    if (params.objectToFollow) jitter();
}

const EntityState* Beast::landBefore(const EntityState& next, const EntityState& landing) {
    // Its end and being eaten come without a landing. Otherwise the destination waits in
    // `newState`, where `isDoomed` looks too.
    if (isFatal(&next) || &next == &frogEat) return &next;
    params = {.newState = &next};
    return &landing;
}

Point Beast::getAdjustedPosition() const { return {graphic->x - offsetX - defOffsetX, graphic->y - offsetY}; }

// What happens to it.

void Beast::announceTo(Occupant& earlier) {
    if (isAlive) (earlier.*kind.enterHook)(*this);
}

void Beast::tileOpenBelow(GridCell) {
    const bool isOnItsWay = currentState == &preFall || currentState == &falling || currentState == &rolling;
    if (!isOnItsWay) changeState(preFall, {.jitterAmmount = slowFall});
}

void Beast::fight(Digger& digger, DeathCause cause) const {
    if (!digger.isInPlay()) return;
    for (const char* preset : {"fight", "fightOff"}) {
        scene.fxManager->spawnFX({.preset = preset, .x = cellCentre(posX), .y = cellCentre(posY)});
    }
    digger.sendCommand(Digger::dying, {.dCause = cause});
}

bool Beast::ridesUnder(const Mover& crusher) const { return &crusher == scene.digger && scene.digger->isCrushing; }

/// It is pressed against a falling crusher, but never into the floor of the crusher's cell.
double Beast::rideHeight(const Mover& crusher, double y) const {
    const double lift = crusher.isFalling ? sprite->height() * sprites::enemyScale / 5 : 0;
    // Pixels count downwards. With the crusher's cell at 500 and the picture at 480, a wish of 470
    // gives 480 and one of 510 gives 500. `std::min` keeps the bounds in the order that
    // `std::clamp` requires, even when the picture is already below 500.
    return std::clamp(y - lift, std::min(graphic->y, posToPixel(crusher.cell()).y), posToPixel(crusher.cell()).y);
}

// Entered directly, because the crush has taken its life and a request would be refused. With
// something to follow, the delay of 0 makes `die` use the kind's own time; otherwise it is 300 ms.
void Beast::endRide() { enter(dead, {.delay = params.objectToFollow ? 0 : destroyTime}); }

void Beast::destroy() {
    if (!deathTimer.isPending() && currentState != &frogEat) enter(dead, {.delay = destroyTime});
}

/// What flies, or is being thrown, doesn't sink with the water.
bool Beast::canRide(int direction) const {
    // A kind without a shadow place counts as flying, and then a direction above 0 is refused.
    const bool isAloft = !kind.shadowPlace || currentState == &bounceLeft || currentState == &bounceRight;
    return isAlive && !isDoomed() && (direction <= 0 || !isAloft);
}

void Beast::destroyLifted() {
    constexpr double delay = 100; // ms
    enter(dead, {.delay = delay});
}

void Beast::getSwallowed() {
    Entity::getSwallowed();
    isVanished = true;
}

void Beast::die() {
    const BeastKind::Death& death = kind.death;
    const bool isBurnt = params.isBurnt;
    isAlive = false;
    const std::string_view lastSequence = isBurnt ? death.burnSequence : death.sequence;
    if (!lastSequence.empty()) play(lastSequence);
    playSound(isBurnt ? death.burnSound : death.sound);
    // Burning lasts 300 ms whatever was asked. Otherwise a delay above 0 goes before the kind's
    // time: a bat takes 300 ms after `destroy`, but its own 100 under a crusher.
    const double time = isBurnt ? destroyTime : params.delay > 0 ? params.delay : death.time;
    // Not one of `timers`, because it must run on when the dying beast still falls. `isBurnt` is a
    // copy, as such a change of state brings new params.
    deathTimer = lasting.newTimer(time, [this, &death, isBurnt] {
        if (!isBurnt) {
            scene.chunkPool->spawnChunks(
                {.number = 6, .x = graphic->x, .y = graphic->y, .chunkType = "enemy", .tint = death.chunkTint});
        }
        spawnFX("enemyPoof", isBurnt ? smoke : death.poofTint);
        playSound(death.poofSound);
        vanish();
    });
    // A burnt beast gives up its cell at once, and its picture stays until the poof; `vanish` then
    // calls this a second time.
    if (isBurnt) leaveGrid();
}

void Beast::vanish() {
    // Comes first, while the beast is still as undo should find it. What could still move it is
    // stopped next.
    keepForUndo();
    timers.cancelAll();
    cancelMovements();
    cancelJitter();
    stopMotions();
    isVanished = true;
    showPicture(false);
    sprite->pause();
    leaveGrid();
}

// What is seen and heard of it.

void Beast::play(std::string_view newSequence) { startSequence(newSequence, false); }

void Beast::playAtRest(std::string_view newSequence) { startSequence(newSequence, true); }

void Beast::startSequence(std::string_view newSequence, bool isRest) {
    // Kept before the sequence changes. Going from rest to rest records nothing; starting a
    // motion, or coming to rest after one, does.
    if (!isRest || !replay.isResting) keepForUndo();
    replay.isResting = isRest;
    sequence = newSequence;
    sprite->setSequence(sequence);
    sprite->play();
}

void Beast::resetScale() {
    // The pictures face left, so a facing of 1 gives a negative scale, which mirrors them.
    graphic->xScale = -sprites::enemyScale * facing;
    graphic->yScale = sprites::enemyScale;
}

void Beast::setFacingDirection() {
    resetScale();
    // Shifts from where the picture stands, so a second call without placing it anew shifts it
    // again.
    graphic->x -= facingShift * facing;
    defOffsetX = facing > 0 ? -facingShift : 0;
}

void Beast::raiseDust() const {
    const auto puff = [this](std::string_view preset, sprites::Keys way) {
        scene.fxManager->spawnFX({.preset = preset,
                                  .x = graphic->x,
                                  .y = graphic->y - offsetY,
                                  .tint = floorTint(),
                                  .offsetX = way,
                                  .offsetY = sprites::Keys{10, 0}});
    };
    puff("landRight", {55, 50});
    puff("landLeft", {-40, -75});
}

int Beast::rowsFromView() const { return std::abs(posY - scene.viewManager->camera.getTargetGrid().y); }

bool Beast::isInEarshot() const { return rowsFromView() < earshot; }

int Beast::playSound(const Cue& cue, Channel channel) const {
    // The 0 stands for no channel, and `stopStateSound` passes over it.
    return isInEarshot() ? scene.game.audioManager->playSound({.cue = cue, .channel = channel}) : 0;
}

int Beast::playSoundHere(const Cue& cue, Channel channel) const {
    return isInEarshot() ? scene.game.audioManager->playSound({.cue = cue, .channel = channel, .object = graphic}) : 0;
}

void Beast::stopStateSound() {
    // Cleared as it is stopped, so a later call can't stop the same channel number again when
    // another sound may have it.
    if (stateChannel) scene.game.audioManager->stopChannel({std::exchange(stateChannel, 0)});
}

void Beast::updateViewPlacement() {
    if (kind.shadowPlace) scene.viewManager->insertObject(shadow, ViewLayer::gameSpace, sortOrder());
    scene.viewManager->insertObject(graphic, ViewLayer::gameSpace, sortOrder());
}

// Undo and restart.

void Beast::restore(int keyframe) {
    Rewinds::restore(keyframe);
    stopStateSound();
}

void Beast::show() {
    setFacingDirection();
    const Point place = posToPixel(cell());
    graphic->x = place.x;
    graphic->y = place.y;
    graphic->rotation = 0;
    showPicture(!isVanished);
    sprite->setSequence(sequence);
    // During an undo the picture isn't started here; `resume` does that.
    if (!scene.isInUndo && !isVanished) sprite->play();
    updateViewPlacement();
}

/// Its state begins anew. What was only waiting for a pause comes at once, and a death goes on to its end.
void Beast::resume() {
    if (isVanished) return;
    sprite->play();
    if (waitingState) return enter(*waitingState, waitingParams);
    const bool wasFallingDead = !isAlive && (currentState == &preFall || currentState == &falling);
    // It died while shaking or falling. Entering dead runs `die` again, which sets a new timer for
    // its end.
    if (wasFallingDead) return enter(dead);
    currentState->resumeState(*this);
}
