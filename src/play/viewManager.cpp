#include "play/viewManager.h"

#include "play/scene.h"

ViewManager::ViewManager(Scene& scene) : scene(scene) {}
ViewManager::~ViewManager() = default;

void ViewManager::insertObject(const Ref<DisplayObject>& object, ViewLayer, int) { scene.view->insert(object); }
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
