#include "items/item.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "core/spineHelper.h"
#include "digger/digger.h"
#include "kinds/alphabet.h"
#include "profile/achievementManager.h"
#include "scene/fxManager.h"
#include "scene/gameScore.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "sound/audioManager.h"
#include "world/chunkPool.h"
#include "world/grid.h"

namespace {

int nextIndex(const Scene& scene, const ItemKind& kind) {
    return 1 + int(std::ranges::count_if(scene.occupants, [&](const auto& occupant) {
               const auto* item = dynamic_cast<const Item*>(occupant.get());
               return item && &item->kind == &kind;
           }));
}

} // namespace

Item::Item(Scene& scene, const ItemKind& kind, int posX, int posY, const TileProperties& cell)
    : Rewinds(scene, posX, posY),
      kind(kind),
      index(nextIndex(scene, kind)),
      shadow(newShadow(scene.game)),
      trail(*this, kind.trail),
      mark(letterOf(cell)->letter) {
    currentState = &idle;
    gridInfo = kind.gridInfo;
    defOffsetX = kind.place.x;
    defOffsetY = kind.place.y;
    fallAccel = 1.5;
}

Item::~Item() { shadow->removeSelf(); }

Ref<SpineHelper> Item::newFigure(std::string_view skeleton, const sprites::Definition& sheet) const {
    const std::string file = "data/spine/" + std::string(skeleton) + "/skeleton.json";
    return std::make_shared<SpineHelper>(
        scene.game, SpineParams{.spineJson = file, .spriteData = sheet, .animationName = kind.animations.idle});
}

void Item::setFigure(std::string_view skeleton, const sprites::Definition& sheet) {
    figure = newFigure(skeleton, sheet);
    setPicture(figure);
}

void Item::setPicture(const Ref<DisplayObject>& picture) {
    graphic = picture;
    scene.viewManager->registerObject(*this);
    if (kind.outlastsUndo) return;
    replay.add(graphic);
    replay.add(shadow);
}

// What happens to it.

/// The state that it leaves may refuse; then nothing of what is under way ends.
void Item::changeState(const State<Item>& next) {
    const State<Item>* accepted = currentState->exitState(*this, next);
    if (!accepted) return;
    timers.cancelAll();
    cancelMovements();
    cancelJitter();
    enterStateOf(*this, *accepted);
    if (inGrid) updateCells();
}

void Item::updateCells() { scene.grid->updateGridInfo(posX, posY); }

bool Item::hasFloor() const {
    const GridInfo* below = neighbour(0, 1);
    return !below || below->isClosedTop || below->isWater;
}

void Item::startFall(bool hasLostFloor) {
    shakes = countShakes(hasLostFloor);
    changeState(preFall);
}

int Item::countShakes(bool hasLostFloor) const { return hasLostFloor && currentState == &idle ? kind.slowFall : 1; }

void Item::stepOnFloor() {
    const GridInfo* below = neighbour(0, 1);
    if (below && below->isStepTrigger) scene.worldManager->stepOn(posX, posY + 1, *this);
}

void Item::actionComplete() {
    isFalling = isBouncing = isSliding = false;
    if (!hasFloor()) return startFall();
    stepOnFloor();
    if (!isCollected) changeState(idle);
}

void Item::tileOpenBelow(int, int gridY) {
    const bool isOnItsWay = currentState == &bounceLeft || currentState == &bounceRight || currentState == &preFall ||
                            currentState == &falling;
    if (kind.slowFall && gridY == posY && !isOnItsWay) startFall(true);
}

void Item::bounce(int direction) {
    if (kind.slowFall && !isCollected) changeState(direction > 0 ? bounceRight : bounceLeft);
}

void Item::crush(const Mover& newCrusher) {
    crusher = &newCrusher;
    changeState(preCrush);
}

void Item::getEaten(bool isFromBelow) {
    isSwallowed = isFromBelow;
    changeState(frogEat);
}

void Item::letGo() {
    if (currentState != &frogEat) return;
    isCollected = false;
    startFall();
}

void Item::leavePlay() {
    stir();
    cancelAllTimers();
    trail.removeTrail();
    isFalling = isBouncing = isSliding = false;
    isCollected = true;
    leaveGrid();
    shadow->isVisible = false;
    updateViewPlacement();
}

void Item::take() {
    leavePlay();
    isTaken = true;
    score("collected", 1);
    playSound(kind.takeSound);
    spawnFX("artifact");
    play(kind.animations.take);
    scene.digger->talk(Voice::happy, kind.joy);
}

void Item::destroy(double delay) {
    if (isCollected) return;
    leavePlay();
    play(kind.animations.destroy);
    if (kind.breakCount) {
        scene.game.achievementManager->recordStats({.category = kind.breakCount, .type = "total", .value = 1});
    }
    if (!kind.breakSound.files.empty()) playSound(kind.breakSound);
    for (const auto& [type, number] : kind.chunks) {
        scene.chunkPool->spawnChunks({.number = number, .x = graphic->x, .y = graphic->y, .chunkType = type});
    }
    spawnFX("itemPoof");
    hideAfter(delay);
}

void Item::score(std::string_view owner, int ammount) const {
    if (kind.scoreType.empty()) return;
    scene.game.bus.send(GameScore{.type = kind.scoreType,
                                  .owner = owner,
                                  .ammount = ammount,
                                  .quality = quality,
                                  .numIndex = owner == "total" ? 0 : index});
}

// What is seen and heard of it.

void Item::play(std::string_view animation, bool loop) {
    if (!figure || animation.empty()) return;
    stir();
    figure->changeAnimation({.newAnimation = animation, .loop = loop});
}

void Item::hideAfter(double delay) {
    lasting.newTimer(delay, [this] {
        stir();
        graphic->isVisible = false;
    });
}

void Item::vanish(const Hop& hop) {
    constexpr double riseTime = 210, dropTime = 168, shrinkTime = 126; // ms
    constexpr double drop = 30, nothing = 0.0001;
    const double top = graphic->y - hop.rise, scale = kind.scale;
    lasting.newTransition(graphic, {.time = riseTime,
                                    .y = top,
                                    .xScale = hop.stretch.x * scale,
                                    .yScale = hop.stretch.y * scale,
                                    .transition = outExpo});
    lasting.newTransition(graphic, {.time = dropTime,
                                    .delay = riseTime,
                                    .y = top + drop,
                                    .xScale = hop.size * scale,
                                    .yScale = hop.size * scale,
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

void Item::spawnFX(std::string_view preset, std::optional<Tint> tint) const {
    scene.fxManager->spawnFX({.preset = preset, .x = graphic->x, .y = graphic->y, .tint = tint});
}

void Item::spawnDust(const Tint& tint) const {
    for (const std::string_view preset : kind.landDust) {
        scene.fxManager->spawnFX({.preset = preset, .x = graphic->x, .y = cellCentre(posY), .tint = tint});
    }
}

void Item::placeShadow() {
    if (!kind.shadowPlace) return;
    shadow->x = graphic->x + kind.shadowPlace->x;
    shadow->y = graphic->y + kind.shadowPlace->y;
}

void Item::update(double dt) {
    if (!isCollected) currentState->updateState(*this, dt);
    trail.updateTrail();
}

void Item::updateViewPlacement() {
    const bool isOver = isCollected && currentState != &frogEat;
    scene.viewManager->insertObject(shadow, ViewLayer::gameSpace, sortOrder());
    scene.viewManager->insertObject(graphic, isOver ? ViewLayer::gameSpaceOver : ViewLayer::gameSpace, sortOrder());
}

// Undo and restart.

bool Item::hasChanged() const { return !kind.outlastsUndo && Rewinds::hasChanged(); }

void Item::restore(int keyframe) {
    if (kind.outlastsUndo && keyframe != levelState) {
        if (currentState == &preCrush) isCollected = true; // nobody is left to carry it on
        inGrid = !isCollected;
        if (isCollected) graphic->isVisible = false;
        return;
    }
    const bool wasTaken = isTaken;
    Rewinds::restore(keyframe);
    isFalling = isBouncing = isSliding = false;
    lastPosX = posX;
    lastPosY = posY;
    trail.cancel();
    if (isTaken != wasTaken) score("collected", isTaken ? 1 : -1);
}

void Item::show() {
    const Point place = posToPixel(posX, posY);
    graphic->x = place.x;
    graphic->y = place.y;
    graphic->rotation = 0;
    graphic->xScale = graphic->yScale = kind.scale;
    graphic->isVisible = !isCollected;
    shadow->isVisible = !isCollected && kind.shadowPlace;
    placeShadow();
    shadow->alpha = groundAlpha;
    play(kind.animations.idle, true);
    updateViewPlacement();
}

/// What was moving comes to an end where it is.
void Item::resume() {
    if (isCollected) return;
    if (currentState == &preCrush) return destroy();
    if (currentState != &idle) return actionComplete();
    currentState->enterState(*this);
    if (kind.slowFall && !hasFloor()) startFall();
}
