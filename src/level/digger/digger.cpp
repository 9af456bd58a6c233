/*
 * Holds the digger's body and decides which state he enters next. A press goes through actionOf(),
 * which reads the cells around him, to sendCommand(), which may open a keyframe, and on to
 * changeState(). A state reports its end to actionComplete(), where the cell below picks the
 * successor. Hostile things that enter his cell send the dying state by the same way. Work put in
 * timers ends with the state, while work put in lasting outlives it. For undo, restore() clears
 * what the record does not hold, show() rebuilds the picture, and resume() sets him going again.
 */
#include "digger/digger.h"

#include "core/game.h"
#include "core/spineHelper.h"
#include "profile/achievementManager.h"
#include "profile/profileManager.h"
#include "scene/fxManager.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "sound/audioManager.h"
#include "sprites/outfits.h"
#include "world/shadow.h"

#include <cmath>

namespace {

constexpr Point shadowPlace{0, -11}; // from the digger's graphic to the point between his feet
constexpr double spineScale = 0.25;
constexpr double checkOn = 10;     // frames of 1/60 s
constexpr double deathTime = 1500; // ms

/// Who stands in the exit fills it. What comes after him stops outside.
constexpr GridInfo inTheExit{.isClosedTop = true, .isClosedLeft = true, .isClosedRight = true};

Ref<SpineHelper> newFigure(Game& game) {
    const std::string skin = game.profileManager->getSkinSpine();
    return std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/player/skeleton.json",
                                                           .spriteData = sprites::outfit(skin),
                                                           .skin = skin,
                                                           .animationName = "Idle"});
}

} // namespace

Digger::Digger(Scene& scene, GridCell start)
    : Rewinds(scene, start),
      audio(diggerAudio(scene.game.profileManager->getSkin())),
      figure(newFigure(scene.game)),
      shadow(newShadow(scene.game)),
      trail(*this, {.top = -95,
                    .bottom = -25,
                    .halfWidth = 28,
                    .head = -75,
                    .tail = -75,
                    .sidePinTime = 200,
                    .downPinTime = 300,
                    .blend = Blend::screen}) {
    graphic = figure;
    replay.add(graphic);
    replay.add(shadow);
    scene.viewManager->registerObject(*this);

    // The floor tile under the start lends him its offset, so the world's tiles must exist before
    // he does.
    const Point floorOffset = scene.worldManager->getTileOffset(cell().below());
    offsetX = floorOffset.x;
    offsetY = floorOffset.y;
    defOffsetY = 60;
    defFallSpeed = fallSpeed = 10;
    fallAccel = 1.5;
    gridInfo = {.isEatable = true, .slideOrder = 1, .bounceOrder = 1};
    // He walks in toward the far side: from column 2 to the right, from column 6 to the left. The
    // state is only assigned here, and its enterState() is not run by this line.
    currentState = scene.setup.isBare ? &idle : startX < 4 ? &moveRight : &moveLeft;
    startMove_posX = startX; // the walk that opens a level is still to come
}

const State<Digger>* Digger::actionOf(Button button) const {
    const int direction = button == Button::left ? -1 : button == Button::right ? 1 : 0;
    const Adjacent<GridInfo> around = scene.grid->getAdjacentGridInfos(cell());
    const GridInfo* cell = direction < 0 ? around.left : direction > 0 ? around.right : around.down;
    // There is no cell beyond the edge of the grid, and so no command in that direction.
    if (!cell || !isInPlay()) return nullptr;
    const auto choose = [=](const State<Digger>& toLeft, const State<Digger>& toRight) {
        return direction < 0 ? &toLeft : &toRight;
    };

    // While a second press is awaited, this block answers alone. It repeats only the move or dig
    // under way, and any other button gives null instead of falling through to the commands for
    // idle.
    if (comboReady) {
        const bool isThisWay = currentState == choose(moveLeft, moveRight);
        if (direction != 0 && isThisWay && !cell->isClosedTo(direction)) return choose(dashLeft, dashRight);
        if (!cell->isDiggable) return nullptr;
        if (direction == 0) return currentState == &digDown ? &digComboDown : nullptr;
        return currentState == choose(digLeft, digRight) ? choose(digComboLeft, digComboRight) : nullptr;
    }
    if (!isReady()) return nullptr;
    if (direction == 0) return cell->isDiggable ? &digDown : nullptr;
    if (!cell->isClosedTo(direction)) {
        // The floor he stands on, not the cell ahead, turns a step into a slide.
        return around.down && around.down->isSliding ? choose(slideLeft, slideRight) : choose(moveLeft, moveRight);
    }
    // Digging goes before pushing, so a cell that allows both is dug.
    if (cell->isDiggable) return choose(digLeft, digRight);
    if (!cell->isPushable) return nullptr;
    // A push needs room behind the pushed cell. From column 3 to the right, the thing stands in
    // column 4 and column 5 must be open or passable to something thrown. A static pushable needs
    // no room, and at the grid's edge only such a one can be pushed.
    const GridInfo* beyond = neighbour(2 * direction, 0);
    const bool givesWay = beyond && (!beyond->isClosedTo(direction) || beyond->isPassableThrown);
    return cell->isStaticPushable || givesWay ? choose(pushLeft, pushRight) : nullptr;
}

bool Digger::stepsIntoDanger(int direction) const {
    // During a walk the count starts where the walk began, so the answer stays the same throughout
    // the step. From column 3 to the right, it looks at columns 4 and 5 of the row below.
    const GridCell start{startMove_posX.value_or(posX), posY + 1};
    const GridInfo *floor = scene.grid->getGridInfo(start.beside(direction)),
                   *beyond = scene.grid->getGridInfo(start.beside(2 * direction));
    const auto carries = [](const GridInfo& cell) { return cell.isClosedTop && !cell.isDeadly && !cell.isTrapped; };
    // No floor cell at all, as outside the grid, counts as no danger.
    return floor && (!carries(*floor) || (floor->isRisky && beyond && carries(*beyond)));
}

bool Digger::isBusy() const {
    const GridInfo* below = neighbour(0, 1);
    // Even when idle he is busy over an open cell, since he is about to fall. In the exit that no
    // longer matters.
    return !isReady() || (below && !below->isClosedTop && !hasArrived());
}

bool Digger::isInPlay() const { return isAlive && !scene.hasWon; }
bool Digger::hasArrived() const { return scene.hasWon; }

const GridInfo& Digger::infoIn(GridCell) const { return scene.hasWon ? inTheExit : gridInfo; }

const State<Digger>* Digger::stateNamed(std::string_view name) {
    // The three states missing here, preCrush, frogEat and onGeyser, need parameters. A new state
    // without parameters has to be added to this list to be found by name.
    for (const State<Digger>* state : {&idle, &moveLeft, &moveRight, &dashLeft, &dashRight, &pushLeft, &pushRight,
                                       &slideLeft, &slideRight, &bounceLeft, &bounceRight, &digLeft, &digRight,
                                       &digDown, &digComboLeft, &digComboRight, &digComboDown, &falling, &dying}) {
        if (state->name == name) return state;
    }
    return nullptr;
}

void Digger::press(Button button) {
    if (const State<Digger>* action = actionOf(button)) sendCommand(*action);
}

void Digger::sendCommand(const State<Digger>& command, const DiggerParams& newParams) {
    if (!isActive || scene.hasWon) return;
    // These three go on without a keyframe, so that undo leads back to before his end and not into
    // it.
    const bool isHisEnd = &command == &dying || &command == &preCrush || &command == &frogEat;
    if (!isHisEnd) {
        scene.wasMoved = true;
        // The keyframe opens before the state changes and thus holds him idle. A second press
        // comes while he is not idle, so a leap or a combo dig is undone together with the step or
        // dig that it began from.
        if (isReady()) scene.game.bus.send(CreateNewKeyframe{});
    }
    changeState(command, newParams);
}

/// Once he is in the exit, he can only come to rest there.
void Digger::changeState(const State<Digger>& next, DiggerParams newParams) {
    if (scene.hasWon && &next != &idle) return;
    if (currentState == &dying) return; // Only undo and restart lead out of it.
    // This has to come before the new state is entered, as that one puts its own work into the
    // same timers.
    timers.cancelAll();
    cancelMovements();
    // After the swap, exitState() already sees the new parameters, while newParams keeps the old
    // ones. If the state refuses to be left and returns null, the old ones are put back. The state
    // that it returns may differ from the one asked for.
    std::swap(params, newParams);
    if (const State<Digger>* accepted = currentState->exitState(*this, next)) enterStateOf(*this, *accepted);
    else params = newParams;
}

/// The cell below decides what comes next.
void Digger::actionComplete() {
    if (currentState == &falling) {
        // Rows are counted downward, so a fall from row 2 to row 5 has a height of 3. It is
        // counted even if he has died on the way.
        dropHeight = posY - fallStartY;
        countStat("diggerFall_total", dropHeight);
    }
    if (!isAlive) return; // Whatever killed the digger sends his next command.
    const GridInfo* below = neighbour(0, 1);
    // With no cell below he is on the bottom row and simply rests, as he does in the exit.
    if (!below || hasArrived()) return changeState(idle);
    // An open cell is asked about before a deadly one, so he falls into it first and is judged by
    // what lies beneath. Burning goes before the general case, which would give the death no
    // cause.
    if (!below->isClosedTop) return changeState(falling);
    if (below->isDeadly_burn) return changeState(dying, {.dType = DeathType::burn, .dCause = DeathCause::burn});
    if (below->isDeadly) return changeState(dying);
    if (below->isSliding) {
        // Only a walk or a leap carries him on over a sliding floor. After any other action he
        // comes to rest on it.
        if (currentState == &moveLeft || currentState == &dashLeft) return changeState(slideLeft);
        if (currentState == &moveRight || currentState == &dashRight) return changeState(slideRight);
    } else if (below->isStepTrigger) {
        scene.worldManager->stepOn(cell().below(), *this);
    }
    // Asked again, because stepping on the trigger may have cost him his life.
    if (isAlive) changeState(idle);
}

/// The floor is checked only now and then, which leaves the digger a moment to step off one that has opened.
void Digger::checkFloor(double dt) {
    // With a dt of 1 the first check comes when the sum reaches 10, about 167 ms from zero. The
    // count restarts at 1, so later checks follow every 9 frames, or 150 ms.
    checkTick += dt;
    if (checkTick < checkOn) return;
    checkTick = 1;
    const GridInfo* below = neighbour(0, 1);
    if (below && !below->isClosedTop) changeState(falling);
}

void Digger::announceDeath() {
    if (deathTimer.isPending()) return;
    // The timer is kept in lasting because changeState() would cancel it in timers. The cause is
    // read when it fires, not when it is set.
    deathTimer = lasting.newTimer(deathTime, [this] { scene.game.bus.send(PlayerDeath{.cause = deathCause}); });
}

// Hooks for what enters the digger's cell.

void Digger::boulderEnter(Mover&) {
    if (isAlive) sendCommand(dying, {.dCause = DeathCause::boulderCrush});
}

void Digger::trapEnter(Mover&) { sendCommand(dying, {.dCause = DeathCause::bat}); }

void Digger::moleEnter(Mover&) {
    // Asked before the effects, since sendCommand() would hold back only the death and let the
    // fight be seen.
    if (!isInPlay()) return;
    spawnFX("fight");
    spawnFX("fightOff");
    sendCommand(dying, {.dCause = DeathCause::moleFight});
}

void Digger::batEnter(Mover& bat) {
    const bool isDiving = bat.isFalling;
    // The delay is kept in lasting, so changing state does not save him, but reaching the exit in
    // time does. The bat is held by reference and must exist until then, as the effects appear
    // where it is at that moment.
    lasting.newTimer(isDiving ? 50 : 100, [this, &bat] {
        if (scene.hasWon) return;
        for (const char* preset : {"fight", "fightOff"}) {
            scene.fxManager->spawnFX({.preset = preset, .x = bat.graphic->x, .y = bat.graphic->y});
        }
        sendCommand(dying, {.dCause = DeathCause::bat});
    });
}

void Digger::frogEnter(Mover&) {
    if (isAlive) sendCommand(dying, {.dCause = DeathCause::frogCrush});
}

void Digger::gearEnter(Occupant&) { sendCommand(dying, {.dCause = DeathCause::gearCrush}); }
void Digger::collapseEnter(Occupant&) { sendCommand(dying, {.dCause = DeathCause::collapse}); }

// Animation and sound.

void Digger::playAnimation(std::string_view name, bool loop) {
    keepForUndo();
    figure->changeAnimation({.newAnimation = name, .loop = loop});
}

void Digger::playSound(const Cue& cue, Channel channel, int loops) const {
    scene.game.audioManager->playSound({.cue = cue, .channel = channel, .loops = loops});
}

void Digger::talk(Voice voice, double chance) {
    static constexpr std::string_view laughs[] = {"plyrVoxHappy1", "plyrVoxHappy2", "plyrVoxHappy3", "plyrVoxHappy4",
                                                  "plyrVoxHappy5"};
    Random& looks = scene.game.looks;
    if (looks.fraction() >= chance) return;
    const Cue& cue = voice == Voice::jibb ? audio.voxJibb : voice == Voice::exert ? audio.voxExert : audio.voxHappy;
    // Variants count from 1. The same number picks the written laugh below, so the happy voice may
    // have no more variants than there are laughs.
    const int variant = looks.whole(1, cue.variants());
    scene.game.audioManager->playSound(
        {.cue = cue, .variant = variant, .channel = channels::playerVoice, .pitch = 113});
    if (voice != Voice::happy) return;
    // A tilt of 4 makes the text swing through 2, 4 and -2.
    const double tilt = looks.whole(-6, 6);
    scene.fxManager->spawnTextFx({.preset = laughs[variant - 1],
                                  .x = graphic->x,
                                  .y = graphic->y,
                                  .rotation = sprites::Keys{tilt / 2, tilt, -tilt / 2}});
}

void Digger::spawnFX(std::string_view preset, const Tint& tint) const {
    scene.fxManager->spawnFX({.preset = preset, .x = graphic->x, .y = graphic->y, .tint = tint});
}

void Digger::fadeShadow(double alpha, double time) { timers.newTransition(shadow, {.time = time, .alpha = alpha}); }

void Digger::countStat(Statistic category, int value) const {
    scene.game.achievementManager->recordStats({.category = category, .type = "total", .value = value});
}

void Digger::stopMotions() {
    isFalling = isBouncing = isSliding = isCrushing = false;
    // Without this the next fall, throw or slide would start at the speed that the last one had
    // reached.
    fallSpeed = defFallSpeed;
    bounceSpeed = defBounceSpeed;
    slideSpeed = defSlideSpeed;
    trail.removeTrail();
}

void Digger::settleOnRow(double time, double depth) {
    // The row is taken from where his graphic is now and the column from posX. The transition
    // belongs to the state, so a change of state cuts it short.
    const double y = posToPixel({posX, pixelToPos().y}).y + depth;
    timers.newTransition(graphic, {.time = time, .y = y, .transition = outBounce});
}

void Digger::sinkTo(double depth, double time) {
    // The record is kept before sunk changes, so that undo finds the old depth.
    keepForUndo();
    sunk = depth;
    // Kept in lasting, so that the floor goes on giving way through his changes of state.
    sinking = lasting.newTransition(graphic, {.time = time, .y = posToPixel(cell()).y + depth});
}

void Digger::endSinking() {
    sunk = 0;
    sinking.cancel();
}

/// The digger's cell is the one that holds his feet.
Point Digger::getAdjustedPosition() const {
    const Point place = Mover::getAdjustedPosition();
    return {place.x, place.y + 20};
}

void Digger::update(double dt) {
    // The state moves him first. The trail and shadow then follow the new place instead of lagging
    // a frame behind.
    currentState->updateState(*this, dt);
    trail.updateTrail();
    shadow->x = graphic->x + shadowPlace.x;
    shadow->y = graphic->y + shadowPlace.y;
}

int Digger::sortOrder() const {
    // Rounds to the nearest cell, and floor() keeps this right for negative places too.
    const auto cell = [](double place) { return int(std::floor(place / cellSize + 0.5)); };
    // The order runs row by row: on a grid 9 wide, row 3 and column 4 give 2 * 9 + 4 = 22. The 15
    // units added make him count for the next column to the right a little before he is halfway
    // there.
    return (cell(graphic->y) - 1) * scene.grid->width + cell(graphic->x + 15);
}

void Digger::updateViewPlacement() {
    scene.viewManager->insertObject(shadow, ViewLayer::gameSpace, sortOrder());
    scene.viewManager->insertObject(graphic, ViewLayer::gameSpace, sortOrder());
}

// Undo and restart.

void Digger::restore(int keyframe) {
    Rewinds::restore(keyframe);
    // The record is back by now. What follows is not part of it and would otherwise leak from the
    // undone moves into the restored one.
    stopMotions();
    trail.cancel();
    comboReady = isFollowing = false;
    scene.game.audioManager->stopChannel(channels::playerMoveH);
    figure->pauseAnimation();
}

void Digger::show() {
    const Point place = posToPixel(cell());
    graphic->x = place.x;
    // A floor that had given way under him still holds him lower by sunk, so he must not return to
    // the plain height of his cell.
    graphic->y = place.y + sunk;
    // The states and their transitions may have left any of these values changed, so each is set
    // anew and not merely assumed.
    graphic->rotation = 0;
    graphic->xScale = graphic->yScale = spineScale;
    graphic->alpha = 1;
    graphic->isVisible = shadow->isVisible = !isSwallowed;
    shadow->x = place.x + shadowPlace.x;
    shadow->y = graphic->y + shadowPlace.y;
    shadow->alpha = shadowAlpha;
    playAnimation("Idle", true);
    // During undo the figure stays still until resume() starts it.
    if (!scene.isInUndo) figure->resumeAnimation();
    updateViewPlacement();
}

void Digger::resume() {
    figure->resumeAnimation();
    // The restored state is not entered anew, so it decides here how to carry on. A dig, for one,
    // ends at once.
    currentState->resumeState(*this);
}
