/*
 * Runs a frog in two forms, told apart by `isBall`: one that watches its row and strikes with its
 * tongue, and an inflated ball that closes its cell and can be pushed while it rests. What an
 * attack has in hand lies in `victim`, `reachX` and `tongueChannel`, and `enter` settles these
 * when a state outside the attack follows. When an action is over, `actionComplete` lets the floor
 * decide first and then picks the resting state of its form.
 */
#include "beasts/frog.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sound/beastAudio.h"

namespace {

/// Its picture has its origin so much lower than that of other beasts: in the middle of the ball, which turns about it.
constexpr double ballMiddle = 14;
// Counted from the digger's row, not from the view as in `Beast::isInEarshot`.
constexpr int earshot = 14; // rows
constexpr Tint green{206, 237, 189};

constexpr GridInfo ballInfo(bool isPushable) {
    return {.isClosedTop = true,
            .isClosedLeft = true,
            .isClosedRight = true,
            .isStepTrigger = true,
            .isPushable = isPushable,
            .moveOrder = 1,
            .slideOrder = 5,
            .bounceOrder = 6,
            .fxTint = green};
}
constexpr GridInfo restingBall = ballInfo(true), busyBall = ballInfo(false);

} // namespace

Frog::Frog(Scene& scene, const BeastKind& kind, GridCell start, const TileProperties& cell)
    : Rewinds(scene, kind, start, cell.direction == "left" ? -1 : 1), tongue(*this) {
    // Any state named in the level makes it a ball, and any direction but "left" faces it right.
    isBall = !cell.state.empty();
    currentState = isBall ? &inflated : &idle;
    sequence = isBall ? "frog_inflated" : "frog_idle";
    offsetY = ballMiddle;
    fallAccel = 1.5;
}

const GridInfo& Frog::infoIn(GridCell) const {
    if (!isBall) return gridInfo;
    return currentState == &inflated ? restingBall : busyBall;
}

bool Frog::isBusy() const {
    if (isVanished) return false;
    if (!hasFloor() || isKillingDigger) return true;
    // A watching frog is busy as soon as something can be caught in its line; in other states it
    // is busy unless it is a ball at rest.
    return isWatching() ? checkForTargets().found != nullptr : currentState != &inflated;
}

// Its states.

/// However an attack ends, what was not swallowed is let go and the tongue goes in.
void Frog::enter(const EntityState& next, EntityParams newParams) {
    const bool attacksOn = &next == &tongueStretched || &next == &tongueHitRetract || &next == &tongueMissRetract;
    // This runs while `currentState` is still the old one. tongueInterrupt also lets the victim
    // go, but keeps the tongue in view for its way back.
    if (!attacksOn) dropObject();
    if (!attacksOn && &next != &tongueInterrupt) {
        reachX.reset();
        tongue.hide();
        if (tongueChannel) scene.game.audioManager->stopChannel({std::exchange(tongueChannel, 0)});
    }
    if (currentState == &inflated) {
        if (std::exchange(isSteppedOn, false)) play("frog_stepOff");
        graphic->y = posToPixel(cell()).y;
    }
    Beast::enter(next, newParams);
}

void Frog::actionComplete() {
    isFalling = isBouncing = false;
    if (!isAlive) return;
    const EntityState* before = currentState;
    stepOnFloor();
    if (currentState != before) return; // lava or a trap has asked for something else
    // Idle is followed by breathing and breathing by idle, so the two take turns while the floor
    // holds.
    if (!hasFloor()) changeState(preFall);
    else if (currentState == &idle) changeState(breathing);
    else changeState(isBall ? inflated : idle);
}

/// What can be eaten never closes the line, even when it is no longer worth catching.
Frog::Target Frog::checkForTargets() const {
    // Its own column is the answer when the very next cell is closed. From column 5 facing right,
    // with a closed cell in 9, the line ends at 8; a catchable beast in 7 ends the search there.
    Target target{.lastColumn = posX};
    for (int x = posX + facing; scene.grid->isInside({x, posY}); x += facing) {
        const GridInfo& cell = *scene.grid->getGridInfo({x, posY});
        if (!cell.isEatable && (cell.isClosedLeft || cell.isClosedRight)) break;
        target.lastColumn = x;
        if (!cell.isEatable) continue;
        for (Occupant* occupant : scene.grid->getGrid({x, posY})) {
            auto* mover = dynamic_cast<Mover*>(occupant);
            if (mover && mover->canBeCaught()) return {mover, x};
        }
    }
    return target;
}

void Frog::dropObject() {
    if (!victim) return;
    const int column = std::clamp(victim->pixelToPos().x, 1, levelWidth);
    const bool isBeforeFrog = (column - posX) * facing > 0;
    // `victim` is cleared before `letGo` runs, so nothing this sets off finds it still held. For a
    // frog in column 5 facing right, a victim in 7 is let go there, and one in 5 or behind goes to
    // 6.
    std::exchange(victim, nullptr)->letGo(isBeforeFrog ? column : posX + facing);
}

void Frog::switchToInflated() {
    // `isBall` changes what `infoIn` answers, so the frog leaves the grid with the old answer and
    // comes back with the new one.
    leaveGrid();
    isBall = true;
    cancelJitter();
    setFacingDirection();
    enterGrid();
}

// The shared states.

void Frog::begin(Motion motion) {
    Beast::begin(motion);
    switch (motion) {
    case Motion::shake:
    case Motion::ride:
        if (!isBall) play("frog_fall");
        fadeShadow();
        break;
    case Motion::bounce:
        setFacingDirection();
        if (!isBall) play("frog_fall");
        break;
    case Motion::slide:
        // Kept, so that it is cut off when the slide ends; the sound of rolling isn't.
        stateChannel = playSoundHere(frogAudioData::ballSlide);
        break;
    case Motion::roll:
        playSoundHere(frogAudioData::ballRoll);
        break;
    case Motion::crush:
        if (params.objectToFollow) playSoundHere(frogAudioData::deathFrog);
        if (!isBall) play("frog_land");
        break;
    case Motion::fall:
    case Motion::caught:
        break;
    }
}

/// What falls on a shaking frog only sends it down. A boulder doesn't ask.
const EntityState* Frog::afterShake(const EntityState& next) {
    return &next == &preCrush ? &falling : Beast::afterShake(next);
}

double Frog::recoverFrom(Motion motion, const EntityState&) {
    if (motion == Motion::slide) return pauseAfterSlide;
    if (!isBall) play("frog_land");
    return pauseAfterThrow;
}

// What happens to it.

void Frog::burn() {
    if (!isBall) Beast::burn();
}

/// It eats what falls into its mouth, and crushes what comes from a side.
void Frog::meet(Mover& prey, bool isFromAbove) {
    if (!isAlive || isDoomed() || !prey.canBeCaught()) return;
    // From a side, the prey reacts as if the frog had come into its cell, which for a bat means
    // being crushed.
    if (!isFromAbove) return prey.frogEnter(*this);
    changeState(attackUp);
    prey.getCaught(0);
}

void Frog::playerEnter(Digger& digger) {
    if (digger.currentState == &Digger::falling) return meet(digger, true);
    if (!isAlive || isDoomed() || !digger.isInPlay()) return;
    // Cleared at once, so that a bat, for one, no longer fights the digger in the 100 ms before
    // the command.
    digger.isAlive = false;
    killDiggerSoon();
}

void Frog::killDiggerSoon() {
    constexpr double delay = 100; // ms
    // Makes the frog count as busy until the command is sent, and tells `resume` to start the
    // timer again after an undo.
    isKillingDigger = true;
    lasting.newTimer(delay, [this] {
        isKillingDigger = false;
        scene.digger->sendCommand(Digger::dying, {.dCause = DeathCause::frogCrush});
    });
}

void Frog::boulderEnter(Mover& boulder) {
    if (!isAlive) return;
    // Entered directly, because `afterShake` turns a crush that waits for the end of the shaking
    // into a fall.
    if (currentState == &preFall) enter(preCrush, {.objectToFollow = &boulder});
    else crush(boulder);
    isAlive = false; // also while its tongue is still coming back
}

void Frog::trapEnter(Mover& trap) {
    if (!isBall) crush(trap);
}

// What is seen and heard of it.

bool Frog::isInEarshot() const { return std::abs(posY - scene.digger->posY) < earshot; }

// The origin is the middle of the ball, so the mouth lies 14 - 5 = 9 above it and 20 ahead; facing
// left, that is x - 20.
Point Frog::mouth() const { return {graphic->x + 20 * facing, graphic->y - ballMiddle + 5}; }

void Frog::setFacingDirection() {
    resetScale();
    defOffsetX = -facingShift * facing;
    // Placed anew from its cell rather than shifted, so repeated calls don't add up.
    const Point place = posToPixel(cell());
    graphic->x = place.x;
    graphic->y = place.y;
}

void Frog::updateViewPlacement() {
    Beast::updateViewPlacement();
    tongue.updateViewPlacement();
}

// Undo and restart.

/// Between idling and breathing lies no move that a player would want to take back.
bool Frog::hasChanged() const { return wasWatching && isWatching() ? Occupant::hasChanged() : Rewinds::hasChanged(); }

void Frog::recordKeyframe(int keyframe) {
    Rewinds::recordKeyframe(keyframe);
    wasWatching = isWatching();
}

void Frog::restore(int keyframe) {
    Rewinds::restore(keyframe);
    wasWatching = isWatching();
    lookout.restart();
    tongueChannel = 0;
}

void Frog::show() {
    Beast::show();
    // A tongue that holds something reaches to its victim's cell, whatever `reachX` was; with no
    // reach at all it is hidden.
    if (victim) reachX = victim->posToPixel(victim->cell()).x;
    if (reachX) tongue.show(mouth(), facing, *reachX);
    else tongue.hide();
}

void Frog::resume() {
    // Comes before the shared part, which returns early for a vanished frog; the digger must die
    // all the same.
    if (isKillingDigger) killDiggerSoon();
    Beast::resume();
}

namespace beasts {
// The offsets allow for the lower origin: the shadow lies 50 - 14 = 36 below it. No sequence is
// named for a crush, so the picture that `begin` gave it stays until it vanishes.
extern constexpr BeastKind frog{
    .name = "frog",
    .make = createBeast<Frog>,
    .enterHook = &Occupant::frogEnter,
    .gridInfo = {.isClosedLeft = true,
                 .isClosedRight = true,
                 .isPassableThrown = true,
                 .moveOrder = 3,
                 .slideOrder = 3,
                 .bounceOrder = 5,
                 .fxTint = green},
    .shadowPlace = Point{-8, 50 - ballMiddle},
    .trail = {.top = -40, .bottom = 40, .head = 15 - ballMiddle, .tail = 5 - ballMiddle},
    .death = {.crushCount = "frogCrushed_total",
              .time = 50,
              .burnSequence = "frog_fall",
              .sound = frogAudioData::deathFrog,
              .burnSound = frogAudioData::deathFire,
              .poofSound = frogAudioData::deathPoof,
              .chunkTint = green,
              .poofTint = green},
};
} // namespace beasts
