/*
 * Builds the stack of groups that a level is drawn into, and sorts objects into it. Layers below
 * `gradient` hang in world, and scrollTo shifts each of them by its own measure; the others hang
 * in the scene's view and stay put. A sorted layer holds one group per cell, so the index of the
 * cell alone decides who lies on top. initialize has to run before the camera moves, as it sets
 * foregroundStart.
 */
#include "play/viewManager.h"

#include "play/scene.h"
#include "world/occupant.h"
#include "world/worldManager.h"

namespace {

constexpr int layerCount = int(ViewLayer::overlays) + 1;
bool isSorted(ViewLayer layer) { return layer >= ViewLayer::gameSpaceBack && layer <= ViewLayer::gameSpaceOver; }

} // namespace

ViewManager::ViewManager(Scene& scene) : scene(scene), cellCount(scene.levelData.width * scene.levelData.height + 1) {
    scene.view->insert(world);
    for (int i = 0; i < layerCount; ++i) {
        const auto layer = ViewLayer(i);
        const auto group = std::make_shared<Group>();
        (layer < ViewLayer::gradient ? *world : *scene.view).insert(group);
        layers.push_back(group);
        if (layer >= ViewLayer::backLayer3 && layer <= ViewLayer::backLayer1) {
            group->x = (scene.game.screen.visible.left + scene.game.screen.visible.right) / 2;
        }
        if (!isSorted(layer)) continue;
        for (int cell = 0; cell < cellCount; ++cell) {
            cells.push_back(std::make_shared<Group>());
            group->insert(cells.back());
        }
    }
}

ViewManager::~ViewManager() = default;

/// Upper rows lie over lower ones and, within a row, the left cell over the right one.
void ViewManager::insertObject(const Ref<DisplayObject>& object, ViewLayer layer, int sortOrder) {
    if (!isSorted(layer)) return layers[std::size_t(layer)]->insert(object);
    const int first = (int(layer) - int(ViewLayer::gameSpaceBack)) * cellCount;
    // In a level of 10 by 20, cellCount is 201: sort order 0 goes to cell 200, on top, 50 to cell
    // 150, and 200 or more to cell 0.
    const int cell = sortOrder == atTheBack ? 0 : std::clamp(cellCount - sortOrder - 1, 0, cellCount - 1);
    cells[std::size_t(first + cell)]->insert(object);
}

void ViewManager::initialize() {
    const CameraSettings settings = scene.worldManager->getCameraSettings();
    world->y = scene.game.screen.visible.top + settings.startPosition_Y;
    foregroundStart = -settings.startForegroundParallaxAt_Y;
    scrollTo(0);
}

void ViewManager::scrollTo(double position) {
    for (int i = 0; i < int(ViewLayer::gradient); ++i) {
        const auto layer = ViewLayer(i);
        // The foreground keeps pace with the level up to foregroundStart, and only the rest counts
        // 1.2 times. With a start of 100 and a position of 150 its y is -100 - 1.2 * 50 = -160.
        const double slow = layer == ViewLayer::foreground ? std::min(position, foregroundStart) : 0;
        layers[std::size_t(i)]->y = -slow - parallaxOf(layer) * (position - slow);
    }
}

void ViewManager::registerObject(Occupant&) {}
void ViewManager::update() {}
void ViewManager::fadeIn(double, std::function<void()>) {}
void ViewManager::fadeOut(double, double, std::function<void()>) {}
void ViewManager::fadeLayer(ViewLayer, bool, double) {}
void ViewManager::shakeCavern(int, double) {}
void ViewManager::starFeedback() {}
void ViewManager::cancelStarFeedback() {}
void ViewManager::enterDeathOverlay() {}
void ViewManager::exitDeathOverlay() {}
