/*
 * Carries an item from its making to its taking or breaking, and back through undo and restart.
 * What differs between kinds is read from ItemKind, while motion runs through currentState: a lost
 * floor leads to startFall(), and a motion that ends calls actionComplete(), which falls again or
 * comes to rest. Taking and breaking both go through leavePlay() before they show or report
 * anything. The flags isCollected, isTaken and inGrid are shared by all of this, and isInPlay()
 * derives from them whether the item still moves and is seen. restore() brings the flags back, and
 * show() and resume() rebuild picture and motion from them.
 */
#include "items/item.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "core/spineHelper.h"
#include "digger/digger.h"
#include "kinds/alphabet.h"
#include "profile/achievementManager.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "world/chunkPool.h"
#include "world/grid.h"

namespace {

// Counts the items of the same kind already among the occupants, comparing kinds by address. This
// relies on an item joining that list only after it is built: the first finds 0 and gets 1.
int nextIndex(const Scene& scene, const ItemKind& kind) {
    return 1 + int(std::ranges::count_if(scene.occupants, [&](const auto& occupant) {
               const auto* item = dynamic_cast<const Item*>(occupant.get());
               return item && &item->kind == &kind;
           }));
}

} // namespace

Item::Item(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
    : Rewinds(scene, start, kind.shadowPlace, kind.trail),
      kind(kind),
      index(nextIndex(scene, kind)),
      mark(letterOf(cell) ? letterOf(cell)->letter : '\0') {
    // Set directly and not through changeState(), so idle's enterState() does not run while there
    // is no graphic yet.
    currentState = &idle;
    gridInfo = kind.gridInfo;
    defOffsetX = kind.place.x;
    defOffsetY = kind.place.y;
    fallAccel = 1.5;
}

Ref<SpineHelper> Item::newFigure(std::string_view skeleton, const sprites::Definition& sheet) const {
    const std::string file = "data/spine/" + std::string(skeleton) + "/skeleton.json";
    return std::make_shared<SpineHelper>(
        scene.game, SpineParams{.spineJson = file, .spriteData = sheet, .animationName = kind.animations.idle});
}

void Item::setFigure(std::string_view skeleton, const sprites::Definition& sheet) {
    figure = newFigure(skeleton, sheet);
    setGraphic(figure);
}

void Item::setGraphic(const Ref<DisplayObject>& picture) {
    graphic = picture;
    scene.viewManager->registerObject(*this);
    // What outlasts undo is left out of the replay, picture and shadow alike.
    if (kind.outlastsUndo) return;
    replay.add(graphic);
    replay.add(shadow);
}

// What happens to it.

void Item::startFall(bool hasLostFloor) { changeState(preFall, {.jitterAmmount = countShakes(hasLostFloor)}); }

// Only an item at rest that loses its floor gets the long warning. A chest with slowFall 3 shakes
// three times then, but once when a bounce ends over a gap, as actionComplete() passes no lost
// floor.
int Item::countShakes(bool hasLostFloor) const { return hasLostFloor && currentState == &idle ? kind.slowFall : 1; }

void Item::actionComplete() {
    isFalling = isBouncing = isSliding = false;
    if (!hasFloor()) return startFall();
    stepOnFloor();
    // The step onto the floor may have left the item collected, and then it must not go back to
    // idle.
    if (!isCollected) changeState(idle);
}

void Item::tileOpenBelow(GridCell cell) {
    // These need no new fall: a bounce or fall checks the floor itself in actionComplete(), and
    // preFall leads to a fall anyway.
    const bool isOnItsWay = currentState == &bounceLeft || currentState == &bounceRight || currentState == &preFall ||
                            currentState == &falling;
    if (kind.slowFall && cell.y == posY && !isOnItsWay) startFall(true);
}

void Item::bounce(int direction) {
    if (kind.slowFall && !isCollected) changeState(direction > 0 ? bounceRight : bounceLeft);
}

void Item::spoil(const Mover& beast) {
    if (isCollected) return;
    crush(beast);
    // Set after crush(), so the item is collected yet still in play: isInPlay() accepts this while
    // it is in the grid in preCrush. Otherwise destroy() would return early and it would never
    // break.
    isCollected = true;
}

/// The goal of a level looks as tasty as a chest, but a frog leaves it alone.
bool Item::canBeCaught() const {
    return gridInfo.isEatable && !kind.outlastsUndo && !isCollected && currentState != &preCrush;
}

/// What never falls never rides, and the sinking water takes only what lies still.
bool Item::canRide(int direction) const {
    return kind.slowFall && !isCollected && currentState != &preCrush && (direction <= 0 || currentState == &idle);
}

void Item::beFreed() {
    // Takes back what begin() set when the item was caught.
    isCollected = false;
    enter(preFall);
}

void Item::begin(Motion motion) {
    if (motion == Motion::fall || motion == Motion::ride) {
        play(kind.animations.fall, true);
    } else if (motion == Motion::bounce) {
        play(params.direction < 0 ? kind.animations.flyLeft : kind.animations.flyRight);
        playSound(itemAudioData::itemThrown);
    } else if (motion == Motion::crush) {
        jitter();
    } else if (motion == Motion::caught) {
        isCollected = true;
    }
}

double Item::rideHeight(const Mover& crusher, double y) const {
    constexpr double lift = 50; // units
    // y grows downwards, so under a falling crusher a height of 200 becomes 150, which is further
    // up.
    return crusher.isFalling ? y - lift : y;
}

void Item::leavePlay() {
    keepForUndo();
    const double carriedTo = graphic->x;
    cancelAllTimers();
    if (isFollowing) graphic->x = carriedTo; // The end of its shake would put it back where the crush began.
    stopMotions();
    // Has to be set before updateViewPlacement(), which lifts an item over its neighbours only
    // once it is out of play.
    isCollected = true;
    leaveGrid();
    shadow->isVisible = false;
    updateViewPlacement();
}

void Item::take() {
    leavePlay();
    // Tells a taken item from a broken one, for which only isCollected is set. restore() compares
    // this flag to correct the tally.
    isTaken = true;
    score(ScoreOwner::collected, 1);
    playSound(kind.takeSound);
    spawnFX("artifact");
    play(kind.animations.take);
    scene.digger->talk(Voice::happy, kind.joy);
}

void Item::destroy(double delay) {
    // leavePlay() takes the item out of play, so a second call does nothing and the break is
    // counted once.
    if (!isInPlay()) return;
    leavePlay();
    play(kind.animations.destroy);
    if (kind.breakCount) {
        scene.game.achievementManager->recordStats({.category = *kind.breakCount, .type = "total", .value = 1});
    }
    if (!kind.breakSound.files.empty()) playSound(kind.breakSound);
    for (const auto& [type, number] : kind.chunks) {
        scene.chunkPool->spawnChunks({.number = number, .x = graphic->x, .y = graphic->y, .chunkType = type});
    }
    spawnFX("itemPoof", kind.hasTintedPuff ? std::optional(gridInfo.fxTint) : std::nullopt);
    hideAfter(delay);
}

// The amount is -1 when an undo gives the item back. Totals carry index 0: the second chest sends
// 0 when it is made, and 2 with the type "normal" when it is taken.
void Item::score(ScoreOwner owner, int ammount) const {
    if (!kind.scoreType) return;
    const bool namesChest = kind.scoreType == ScoreType::chest && owner == ScoreOwner::collected;
    scene.game.bus.send(GameScore{.type = *kind.scoreType,
                                  .owner = owner,
                                  .ammount = ammount,
                                  .quality = quality,
                                  .numIndex = owner == ScoreOwner::total ? 0 : index,
                                  .chestType = namesChest ? "normal" : ""});
}

// What is seen and heard of it.

void Item::play(std::string_view animation, bool loop) {
    // Items drawn without a skeleton, such as coins, have no figure, and a kind may leave an
    // animation empty. Both cases are skipped.
    if (!figure || animation.empty()) return;
    keepForUndo();
    figure->changeAnimation({.newAnimation = animation, .loop = loop});
}

// Only the picture is hidden; the item stays, so show() can bring it back.
void Item::hideAfter(double delay) {
    lasting.newTimer(delay, [this] {
        keepForUndo();
        graphic->isVisible = false;
    });
}

// Three transitions in a row, each delayed by the length of those before it. With the default rise
// and a graphic at y 300, it reaches 250 after 210 ms, drops to 280 by 378 ms, and has shrunk and
// is hidden at 504 ms.
void Item::vanish(const Hop& hop) {
    constexpr double riseTime = 210, dropTime = 168, shrinkTime = 126; // ms
    constexpr double drop = 30, nothing = 0.0001;
    const double top = graphic->y - hop.rise;
    lasting.newTransition(
        graphic, {.time = riseTime, .y = top, .xScale = hop.stretch.x, .yScale = hop.stretch.y, .transition = outExpo});
    lasting.newTransition(graphic, {.time = dropTime,
                                    .delay = riseTime,
                                    .y = top + drop,
                                    .xScale = hop.size,
                                    .yScale = hop.size,
                                    .transition = inExpo});
    lasting.newTransition(graphic, {.time = shrinkTime,
                                    .delay = riseTime + dropTime,
                                    .xScale = nothing,
                                    .yScale = nothing,
                                    .transition = outExpo});
    hideAfter(riseTime + dropTime + shrinkTime);
}

void Item::celebrate(double lift) const {
    scene.uiManager->collectFeedback({.text = "+", .type = "star", .x = graphic->x, .y = graphic->y - lift});
    scene.viewManager->starFeedback();
}

void Item::playSound(const Cue& cue) const { scene.game.audioManager->playSound({.cue = cue}); }

void Item::spawnDust() const {
    for (const std::string_view preset : kind.landDust) {
        scene.fxManager->spawnFX({.preset = preset, .x = graphic->x, .y = cellCentre(posY), .tint = floorTint()});
    }
}

void Item::update(double dt) {
    if (isInPlay()) currentState->updateState(*this, dt);
    // Runs for items out of play too, unlike the state above.
    trail.updateTrail();
}

void Item::updateViewPlacement() {
    const bool isOver = kind.endsOnTop && !isInPlay() && currentState != &frogEat;
    scene.viewManager->insertObject(shadow, ViewLayer::gameSpace, sortOrder());
    scene.viewManager->insertObject(graphic, isOver ? ViewLayer::gameSpaceOver : ViewLayer::gameSpace, sortOrder());
}

// Undo and restart.

bool Item::hasChanged() const { return !kind.outlastsUndo && Rewinds::hasChanged(); }

void Item::restore(int keyframe) {
    // An undo only settles the flags here and leaves a taken item taken. A restart, with
    // levelState, goes on to the full restore below.
    if (kind.outlastsUndo && keyframe != levelState) {
        if (currentState == &preCrush) isCollected = true; // nobody is left to carry it on
        inGrid = !isCollected;
        if (isCollected) graphic->isVisible = false;
        return;
    }
    // Kept to see which way the flag turned: undoing a take sends -1, and bringing a take back
    // sends 1.
    const bool wasTaken = isTaken;
    Rewinds::restore(keyframe);
    if (isTaken != wasTaken) score(ScoreOwner::collected, isTaken ? 1 : -1);
}

void Item::show() {
    const Point place = posToPixel(cell());
    graphic->x = place.x;
    graphic->y = place.y;
    graphic->rotation = 0;
    graphic->xScale = graphic->yScale = kind.scale;
    // A caught item is already collected, so isInPlay() would hide it while the frog still has it
    // in view.
    showPicture(currentState == &frogEat ? !isSwallowed : isInPlay());
    play(kind.animations.idle, true);
    updateViewPlacement();
}

/// What was moving comes to an end where it is.
void Item::resume() {
    // Comes before the test of isCollected, since caught and spoilt items are collected but still
    // have a motion to finish.
    if (currentState == &frogEat || currentState == &preCrush) return currentState->resumeState(*this);
    if (isCollected) return;
    if (currentState == &onGeyser) return currentState->resumeState(*this);
    if (currentState != &idle) return actionComplete();
    // The state is idle already, so it is entered again by hand to place the shadow and start its
    // timer.
    currentState->enterState(*this);
    if (kind.slowFall && !hasFloor()) startFall();
}
