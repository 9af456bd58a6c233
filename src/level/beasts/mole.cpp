/*
 * Decides what the mole does next and how it takes the shared motions and whoever comes into its
 * cell. When an action ends, `actionComplete` looks at the floor first, and from idle it lets
 * `checkForActions` choose between walking, bumping and turning. A walk asks `checkForActions`
 * once more before it sets out. What neighbours learn of the mole through `infoIn` depends on its
 * current state, so a change of state also changes how others treat it.
 */
#include "beasts/mole.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sound/beastAudio.h"

namespace {

constexpr double catchTime = 600; // ms on the tongue, until it begins to kick

} // namespace

Mole::Mole(Scene& scene, const BeastKind& kind, GridCell start, const TileProperties& cell)
    : Beast(scene, kind, start, spawnFacingOf(cell)), standing(kind.gridInfo) {
    // Sets the state directly, without entering it, so no idle timer has been started yet.
    currentState = &idle;
    sequence = "mole_idle";
    // Only this copy is changed. The info shown while it walks or is thrown keeps the values of
    // its kind.
    standing.isBumpableLeft = true;
}

const GridInfo& Mole::infoIn(GridCell) const {
    const bool isStanding =
        currentState == &idle || currentState == &bump || currentState == &preTurn || currentState == &postTurn;
    return isStanding ? standing : gridInfo;
}

bool Mole::isBusy() const {
    // Walking is part of its pacing, so it doesn't count as busy, though `infoIn` treats it as
    // moving.
    const bool isPacing = currentState == &idle || currentState == &walk || currentState == &bump ||
                          currentState == &preTurn || currentState == &postTurn;
    return !isVanished && !isPacing;
}

// The order of the questions matters: first the way, then who is in it, then the floor beyond, and
// last a rival for the same cell.
const EntityState& Mole::checkForActions() const {
    const GridInfo* ahead = neighbour(facing, 0);
    if (!ahead || ahead->isClosedTo(facing)) return bump;
    // An order of 0 claims nothing. The mole's own is 2, so it stops for 1 and 2 but walks on
    // towards a 3.
    if (ahead->moveOrder && ahead->moveOrder <= gridInfo.moveOrder) return ahead->isBumpableRight ? bump : preTurn;
    const GridInfo* floor = neighbour(facing, 1);
    // Turns at an edge or a deadly floor. Where there is no cell below at all, this check lets it
    // pass.
    if (floor && (!floor->isClosedTop || floor->isDeadly)) return preTurn;
    // Of two moles that want the same cell, the one who goes left gives way.
    const GridInfo* beyond = neighbour(2 * facing, 0);
    // With moles in columns 4 and 6 facing each other, both want column 5. The one in 6 goes left
    // and turns, and the other walks.
    return facing < 0 && beyond && beyond->moveOrder == gridInfo.moveOrder ? preTurn : walk;
}

void Mole::actionComplete() {
    isFalling = isBouncing = false;
    // A dead mole stays in its state; `beFreed` has to revive it before it can act again.
    if (!isAlive) return;
    if (!hasFloor()) return changeState(preFall);
    if (currentState == &idle) return changeState(checkForActions());
    if (currentState == &falling) return changeState(idle); // its landing steps on the floor
    const GridInfo* floor = neighbour(0, 1);
    // Has to be settled before `stepOnFloor`, which may change the floor. Only a finished walk
    // carries on into a slide.
    const bool slidesOn = currentState == &walk && floor && floor->isSliding;
    stepOnFloor();
    if (slidesOn) changeState(slide, {.direction = facing});
    else changeState(idle);
}

// The shared states.

void Mole::begin(Motion motion) {
    // The shared part comes first, so that the sequences chosen below have the last word.
    Beast::begin(motion);
    switch (motion) {
    case Motion::shake:
    case Motion::ride:
        play("mole_fall");
        fadeShadow();
        break;
    case Motion::bounce:
        // `setFacingDirection` works from `facing`, so the direction of the throw has to be stored
        // first.
        facing = params.direction;
        setFacingDirection();
        play("mole_bounce_start");
        break;
    case Motion::slide:
        stateChannel = playSoundHere(moleAudioData::slide);
        setFacingDirection();
        play("mole_slide");
        break;
    case Motion::crush:
        playSoundHere(moleAudioData::bump);
        play("mole_fall");
        break;
    case Motion::caught:
        play("mole_frogHit");
        timers.newTimer(catchTime, [this] { play("mole_fall"); });
        break;
    case Motion::fall:
    case Motion::roll:
        break;
    }
}

double Mole::recoverFrom(Motion motion, const EntityState& next) {
    // When it is eaten, or dies at the end of a throw, it gets no pause and no recovery sequence.
    if (&next == &frogEat || (motion == Motion::bounce && &next == &dead)) return 0;
    play(motion == Motion::bounce ? "mole_bounce_finish" : "mole_recover");
    return motion == Motion::bounce ? pauseAfterThrow : pauseAfterSlide;
}

void Mole::beFreed() {
    isAlive = true;
    // Enters the fall directly, so the state it was held in has no say in it.
    enter(preFall);
}

// Who comes into its cell.

void Mole::playerEnter(Digger& digger) {
    if (!isAlive || !digger.isAlive) return;
    // A digger who drops onto it is treated like any falling thing. One who walks in has to fight.
    if (digger.currentState == &Digger::falling) crush(digger);
    else fight(digger, DeathCause::moleCrush);
}

void Mole::frogEnter(Mover& frog) {
    // A mole in mid-throw passes through the frog's cell unharmed.
    if (currentState != &bounceLeft && currentState != &bounceRight) crush(frog);
}

void Mole::playBusySound(const Cue& cue) const {
    if (!isInEarshot()) return;
    // Each row of distance takes off 12 percent, but at least 10 percent is left. Three rows away
    // a cue of volume 50 plays at 32, and from eight rows on at 5.
    const double distanceVolume = 100 - std::min(90, 12 * rowsFromView()); // percent
    scene.game.audioManager->playSound(
        {.cue = cue, .volume = cue.volume * distanceVolume / 100, .pitchShift = PitchShift{}, .object = graphic});
}

namespace beasts {
// A constexpr object is private to its file by default; `extern` lets other files refer to it.
extern constexpr BeastKind mole{
    .name = "mole",
    .make = createBeast<Mole>,
    .enterHook = &Occupant::moleEnter,
    .gridInfo = {.isEatable = true,
                 .isPassableThrown = true,
                 .moveOrder = 2,
                 .slideOrder = 3,
                 .bounceOrder = 4,
                 .fxTint = {239, 171, 195}},
    .shadowPlace = Point{-3, 50},
    .trail = {.top = -5, .bottom = 55, .head = 20, .tail = 10},
    .death = {.crushCount = "moleCrushed_total",
              .time = 400,
              .sequence = "mole_stun",
              .burnSequence = "mole_crush",
              .sound = moleAudioData::moleDeath,
              .burnSound = moleAudioData::deathFire,
              .poofSound = moleAudioData::deathPoof,
              .chunkTint = {255, 255, 211},
              .poofTint = {222, 148, 174}},
};
} // namespace beasts
