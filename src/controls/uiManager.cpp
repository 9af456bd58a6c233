/*
 * Builds the controls that lie over a level and passes the scene's calls on to them. The
 * constructor makes the buttons, places pause and undo in the top corners and fits the counters
 * between them. The input type then decides how the command buttons behave, at the start from the
 * profile and later from each ControlToggle event. initialize resets the feedback and the counters
 * and unlocks the controls.
 */
#include "controls/uiManager.h"

#include "controls/commandButtons.h"
#include "controls/controlToggle.h"
#include "controls/counters.h"
#include "controls/invalidMarker.h"
#include "controls/undoButton.h"
#include "core/game.h"
#include "engine/button.h"
#include "play/scene.h"
#include "play/viewManager.h"
#include "profile/profileManager.h"

namespace {

constexpr double margin = 10; // units

} // namespace

// The members build on each other: the counters measure both buttons, and the command buttons take
// the marker. Members are initialized in the order of their declaration, so the class has to
// declare them in this order.
UiManager::UiManager(Scene& scene)
    : scene(scene), listeners(scene.game.bus), pauseButton([&] {
          const SpriteData sheet = scene.game.spriteLoader->get(sprites::gameInterface);
          return std::make_unique<PushButton>(scene.game.touches, "pauseButton", sheet.newImage("pause_unpressed"),
                                              sheet.newImage("pause_pressed"), [this](const Touch& touch) {
                                                  // Acts on the end of the touch, and only if a
                                                  // handler is set.
                                                  if (touch.phase == Phase::ended && pressPause) pressPause();
                                              });
      }()),
      undoButton(std::make_unique<UndoButton>(scene)), invalidMarker(std::make_unique<InvalidMarker>(scene)),
      commandButtons(std::make_unique<CommandButtons>(scene, *invalidMarker)), counters([&] {
          const Box& visible = scene.game.screen.visible;
          // Measured before the buttons move, as the offsets below start from these edges.
          const Box pause = pauseButton->view->bounds(), undo = undoButton->view->bounds();
          // With the screen's edge at 0 and a pause.left of -20, x becomes 30 and the button's
          // edge lies at 10.
          pauseButton->view->x = visible.left + margin - pause.left;
          pauseButton->view->y = visible.top + margin - pause.top;
          undoButton->view->x = visible.right - margin / 2 - undo.right;
          undoButton->view->y = pauseButton->view->y;
          return std::make_unique<Counters>(scene, pauseButton->view->x + pause.right + margin,
                                            undoButton->view->x + undo.left - margin, pauseButton->view->y);
      }()),
      feedback(scene) {
    scene.viewManager->insertObject(pauseButton->view, ViewLayer::HUD);
    scene.viewManager->insertObject(undoButton->view, ViewLayer::HUD);
    setupButtons(scene.game.profileManager->getInputType());
    listeners.listen<ControlToggle>([this](const ControlToggle& event) { setupButtons(event.type); });
}

UiManager::~UiManager() = default;

void UiManager::setupButtons(std::string_view type) {
    commandButtons->toggle(type == "oneHanded");
    // Follows the same test as toggle, so any type but "oneHanded" turns both off.
    commandButtons->offersCombos = type == "oneHanded";
}

void UiManager::initialize() {
    feedback.resetFeedback();
    counters->initialize();
    lockControls(false);
}

void UiManager::update() { commandButtons->update(); }
void UiManager::collectFeedback(const CollectFeedback& params) { feedback.collectFeedback(params); }
void UiManager::resetFeedback() { feedback.resetFeedback(); }
void UiManager::updateUndoButton() { undoButton->updateButton(); }
void UiManager::lockControls(bool areLocked) { commandButtons->isLocked = areLocked; }
