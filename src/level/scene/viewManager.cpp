#include "scene/viewManager.h"

#include "scene/fxManager.h"
#include "scene/scene.h"
#include "world/chunkPool.h"
#include "world/occupant.h"

namespace {

bool isSorted(ViewLayer layer) { return layer >= ViewLayer::gameSpaceBack && layer <= ViewLayer::gameSpaceOver; }

constexpr int sortEvery = 4; // frames

// The golden flash lies over these layers, from the back to the front. The cave lights up more than what is in play,
// which must stay readable. The deeper a glow lies, the later it comes and the longer it stays.
struct Glow {
    ViewLayer over;
    double alpha;
    double depth;
};
constexpr Glow glows[] = {
    {ViewLayer::background, 0.15, 5}, {ViewLayer::backLayer1, 0.2, 2}, {ViewLayer::feedback, 0.15, 0}};

// The cave trembles in two stages, each layer by its own measure.
struct Tremor {
    std::optional<ViewLayer> layer; // none: the whole level
    double delay;
    double way, time;
    double secondWay, secondTime;
};
constexpr Tremor tremors[] = {
    {{}, 0, 8, 60, 15, 100},
    {ViewLayer::backLayer1, 25, -8, 60, -12, 80},
    {ViewLayer::backLayer2, 50, 8, 60, 10, 80},
    {ViewLayer::backLayer3, 75, -6, 60, -8, 80},
    {ViewLayer::background, 100, 4, 60, 6, 80},
};
constexpr double shakeTime = 300; // ms

// A veil that only dims has the colour of the menus' card. One that hides all is black, like the loading screen.
constexpr Colour nightBlue = rgb(18, 8, 26), black = rgb(0, 0, 0);

} // namespace

ViewManager::ViewManager(Scene& scene)
    : camera(scene),
      scene(scene),
      cellCount(scene.levelData.width * scene.levelData.height + 1),
      centre((scene.game.screen.visible.left + scene.game.screen.visible.right) / 2),
      tint(std::make_shared<Rectangle>(scene.game.screen.visible.width(), scene.game.screen.visible.height())),
      colorFade(std::make_shared<Rectangle>(scene.game.screen.visible.width(), scene.game.screen.visible.height())),
      veil(scene.game.timeline),
      fades(scene.game.timeline),
      shaking(scene.game.tnt),
      glowing(scene.game.tnt) {
    const Box& visible = scene.game.screen.visible;
    scene.view->insert(world);
    for (int i = 0; i < layerCount; ++i) {
        const auto layer = ViewLayer(i);
        layers[std::size_t(i)] = std::make_shared<Group>();
        if (layer == ViewLayer::overlays) scene.view->insert(tint), scene.view->insert(colorFade);
        (layer < ViewLayer::gradient ? *world : *scene.view).insert(layers[std::size_t(i)]);
        if (isSorted(layer)) {
            for (int cell = 0; cell < cellCount; ++cell) {
                cells.push_back(std::make_shared<Group>());
                group(layer).insert(cells.back());
            }
        }
        if (std::ranges::find(glows, layer, &Glow::over) == std::end(glows)) continue;
        const auto glow = std::make_shared<Rectangle>(1.5 * visible.width(), 1.5 * visible.height());
        glow->fill = rgb(255, 243, 82);
        glow->blend = Blend::add;
        glow->isVisible = false;
        glow->x = centre;
        glowLayers.push_back(glow);
        world->insert(glow);
    }
    tint->x = colorFade->x = centre;
    tint->y = colorFade->y = (visible.top + visible.bottom) / 2;
    colorFade->fill = black;
    tint->isVisible = colorFade->isVisible = false;
}

ViewManager::~ViewManager() = default;

/// Upper rows lie over lower ones and, within a row, the left cell over the right one.
void ViewManager::insertObject(const Ref<DisplayObject>& object, ViewLayer layer, int sortOrder) {
    if (!isSorted(layer)) return group(layer).insert(object);
    const int first = (int(layer) - int(ViewLayer::gameSpaceBack)) * cellCount;
    const int cell = sortOrder == atTheBack ? 0 : std::clamp(cellCount - sortOrder - 1, 0, cellCount - 1);
    cells[std::size_t(first + cell)]->insert(object);
}

void ViewManager::initialize() {
    camera.initialize();
    world->y = camera.onScreen(0);
    foregroundStart = -scene.worldManager->getCameraSettings().startForegroundParallaxAt_Y;
    for (const auto& glow : glowLayers) glow->y = colorFade->y - world->y;
    shaking.cancelAll();
    restoreShaken();
    cancelStarFeedback();
    scroll();
}

void ViewManager::update() {
    const double before = camera.position();
    camera.update();
    if (camera.position() != before) scroll();
    if (++frame % sortEvery == 0) sort();
}

void ViewManager::scroll() {
    const double position = camera.position();
    for (int i = 0; i < int(ViewLayer::gradient); ++i) {
        const auto layer = ViewLayer(i);
        const double slow = layer == ViewLayer::foreground ? std::min(position, foregroundStart) : 0;
        group(layer).y = -slow - parallaxOf(layer) * (position - slow);
    }
}

/// Movers are sorted in the order in which they were registered, so that their order within a cell never flickers.
void ViewManager::sort() {
    bool hasChanged = false;
    for (Sorted& mover : movers) {
        const int sortOrder = mover.occupant->sortOrder();
        hasChanged = hasChanged || sortOrder != mover.sortOrder;
        mover.sortOrder = sortOrder;
    }
    scene.chunkPool->updateViewPlacement();
    scene.fxManager->updateViewPlacement();
    if (!hasChanged) return;
    for (const Sorted& mover : movers) mover.occupant->updateViewPlacement();
}

void ViewManager::holdAnimations(bool areHeld) {
    for (int i = 0; i < int(ViewLayer::feedback); ++i) layers[std::size_t(i)]->isHeld = areHeld;
}

void ViewManager::fadeOut(double time, double alpha, std::function<void()> onDone) {
    fades.newTimer(time, [onDone = std::move(onDone)] {
        if (onDone) onDone();
    });
    veil.cancelAll();
    if (!colorFade->isVisible) colorFade->alpha = 0;
    if (time == 0) colorFade->alpha = alpha;
    if (alpha > 0) colorFade->fill = alpha < 1 ? nightBlue : black;
    colorFade->isVisible = true;
    veil.newTransition(colorFade,
                       {.time = time, .alpha = alpha, .onEnd = [this, alpha] { colorFade->isVisible = alpha > 0; }});
}

void ViewManager::enable_tintCamera(const Colour& color) {
    tint->fill = color;
    tint->isVisible = true;
}

void ViewManager::disable_tintCamera() { tint->isVisible = false; }

void ViewManager::fadeLayer(ViewLayer layer, bool show, double time) {
    Handle& fade = layerFades[std::size_t(layer)];
    fade.cancel();
    if (time == 0) group(layer).alpha = show ? 1 : 0;
    fade =
        fades.newTransition(layers[std::size_t(layer)], {.time = time, .alpha = show ? 1 : 0, .transition = outQuad});
}

void ViewManager::cancelTouches(ViewLayer layer) { scene.game.touches.cancelAll(&group(layer)); }

void ViewManager::shakeCavern(int times, double strength) {
    shaking.cancelAll();
    shaking.newTimer(shakeTime, times, [this, strength] { shakeOnce(strength); }, [this] { restoreShaken(); });
}

void ViewManager::shakeOnce(double strength) {
    for (const Tremor& tremor : tremors) {
        const Ref<Group> target = tremor.layer ? layers[std::size_t(*tremor.layer)] : world;
        const double rest = tremor.layer && *tremor.layer != ViewLayer::background ? centre : 0;
        // A pause in the midst of a swing shifts where it ends, so the layer is put back afterwards.
        const auto secondStage = [=, this] {
            shaking.newTransition(target, {.time = tremor.secondTime,
                                           .x = rest + strength * tremor.secondWay,
                                           .transition = inOutExpo,
                                           .cycle = 2,
                                           .backAndForth = true,
                                           .onEnd = [target, rest] { target->x = rest; }});
        };
        shaking.newTransition(target, {.time = tremor.time,
                                       .delay = tremor.delay,
                                       .x = rest + strength * tremor.way,
                                       .transition = inOutQuad,
                                       .cycle = 4,
                                       .backAndForth = true,
                                       .onEnd = secondStage});
    }
}

void ViewManager::restoreShaken() {
    world->x = group(ViewLayer::background).x = 0;
    for (const auto layer : {ViewLayer::backLayer3, ViewLayer::backLayer2, ViewLayer::backLayer1})
        group(layer).x = centre;
}

/// The flash runs from the front layer to the back one, and fades. One that comes while the light is still on keeps it
/// on, and for longer: more than three flashes within a second can cause seizures.
void ViewManager::starFeedback() {
    glowing.cancelAll();
    for (std::size_t i = 0; i < glowLayers.size(); ++i) {
        const Ref<Rectangle> glow = glowLayers[i];
        const double depth = glows[i].depth, stay = glow->isVisible ? 360 : 160;
        if (!glow->isVisible) glow->alpha = 0;
        glow->isVisible = true;
        glowing.newTransition(glow, {.time = 80, .delay = 20 * depth, .alpha = glows[i].alpha, .transition = outExpo});
        glowing.newTransition(
            glow, {.time = 200, .delay = stay + 150 * depth, .alpha = 0, .transition = outSine, .onEnd = [glow] {
                       glow->isVisible = false;
                   }});
    }
}

void ViewManager::cancelStarFeedback() {
    glowing.cancelAll();
    for (const auto& glow : glowLayers) glow->isVisible = false;
}
