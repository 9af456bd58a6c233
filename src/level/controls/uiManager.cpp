/*
 * Builds the controls and readouts of a level and passes its owner's calls on to them. The parts
 * are linked at construction: the command buttons get the invalid marker, the look-ahead gets the
 * command buttons, and the touch control gets both of the latter. One of two steering styles is
 * then switched on, and a ControlToggle event can swap them later. initialize() starts a run by
 * clearing feedback and both locks, and update() refreshes the parts that change as it goes on.
 * The level's mode decides which counters exist.
 */
#include "controls/uiManager.h"

#include "controls/commandButtons.h"
#include "controls/counters.h"
#include "controls/digCounter.h"
#include "controls/invalidMarker.h"
#include "controls/levelTimer.h"
#include "controls/lifeShield.h"
#include "controls/lookAhead.h"
#include "controls/touchControl.h"
#include "controls/undoButton.h"
#include "core/game.h"
#include "profile/controlToggle.h"
#include "profile/profileManager.h"
#include "scene/gameScore.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"
#include "ui/button.h"

namespace {

constexpr double margin = 10; // units
constexpr double shieldWidth = 56;
constexpr double phoneWidth = 640;
constexpr double leastCoinSpare = 50; // the long numbers of a coin level keep any less spare width for themselves

/// On a screen that is wider than a phone's, the counters move inward by a quarter of the spare width.
double counterInset(double screenWidth, Mode mode) {
    // Spare width is what goes beyond 640 units. A screen 720 wide has 80 to spare and gets an
    // inset of 20. One of 680 has 40 and gets 10, but 0 in a coin level, as 40 is not above 50. A
    // screen narrower than 640 has a negative spare and gets 0 too.
    const double spare = screenWidth - phoneWidth;
    return spare > (mode == Mode::coin ? leastCoinSpare : 0) ? spare / 4 : 0;
}

} // namespace

// Members are built in the order in which the header declares them, and later ones take references
// to earlier ones, so the declarations there must keep their order. pauseName comes before
// commandButtons and therefore reads it only when its condition is asked.
UiManager::UiManager(Scene& scene)
    : scene(scene),
      listeners(scene.game.bus),
      pauseButton([&] {
          const SpriteData sheet = scene.game.spriteLoader->get(sprites::gameInterface);
          return std::make_unique<PushButton>(scene.game.touches, "pauseButton", sheet.newImage("pause_unpressed"),
                                              sheet.newImage("pause_pressed"), [this](const Touch& touch) {
                                                  // pressPause is looked up at the moment of release,
                                                  // so it may be assigned after construction. While it
                                                  // is empty, a release does nothing.
                                                  if (touch.phase == Phase::ended && pressPause) pressPause();
                                              });
      }()),
      pauseName(scene.game, pauseButton->id, pauseButton->view, [this] { return !commandButtons->isLocked; }),
      undoButton(std::make_unique<UndoButton>(scene)),
      invalidMarker(std::make_unique<InvalidMarker>(scene)),
      commandButtons(std::make_unique<CommandButtons>(scene, *invalidMarker)),
      lookAhead(std::make_unique<LookAhead>(scene, *commandButtons)),
      touchControl(std::make_unique<TouchControl>(scene, *commandButtons, *lookAhead)),
      feedback(scene) {
    // This also creates lifeShield and counters, which initialize() uses without a null test.
    placeUpperEdge();
    // The profile's choice is applied once by hand, because the listener hears only what is sent
    // from now on.
    setupButtons(scene.game.profileManager->getInputType());
    listeners.listen<ControlToggle>([this](const ControlToggle& event) { setupButtons(event.type); });
}

// Defined here, where the parts' types are complete. The header only declares them, and a
// unique_ptr cannot delete an incomplete type.
UiManager::~UiManager() = default;

/// From the left: pause, shield, what the mode counts, undo.
void UiManager::placeUpperEdge() {
    const Box& visible = scene.game.screen.visible;
    const Box pause = pauseButton->view->bounds(), undo = undoButton->view->bounds();
    // Subtracting pause.top places the button's upper edge, not its origin, 10 units below the
    // visible top. With pause.top at -30 and the visible top at 0, y is 40. The whole row shares
    // this y.
    const double y = visible.top + margin - pause.top;
    pauseButton->view->x = visible.left + margin - pause.left;
    undoButton->view->x = visible.right - margin / 2 - undo.right;
    pauseButton->view->y = undoButton->view->y = y;
    scene.viewManager->insertObject(pauseButton->view, ViewLayer::HUD);
    scene.viewManager->insertObject(undoButton->view, ViewLayer::HUD);

    // The row is measured inward from both buttons. With left at 80 on a screen 720 wide, the
    // inset is 20 and what follows the shield starts at 80 + 56 + 5 + 20 = 161.
    const double left = pauseButton->view->x + pause.right + margin;
    const Mode mode = scene.levelData.properties.mode;
    const double inset = counterInset(visible.width(), mode);
    const double afterShield = left + shieldWidth + margin / 2 + inset;
    const double beforeUndo = undoButton->view->x + undo.left - margin - inset;
    lifeShield = std::make_unique<LifeShield>(scene, left, y);
    counters = std::make_unique<Counters>(scene, afterShield, beforeUndo, y);
    // A level has a single mode, so at most one of these two exists. The other pointer stays null,
    // which is why their uses test it first.
    if (mode == Mode::time) levelTimer = std::make_unique<LevelTimer>(scene, afterShield, y);
    if (mode == Mode::dig) digCounter = std::make_unique<DigCounter>(scene, afterShield, y);
}

/// An unknown `type` changes nothing.
void UiManager::setupButtons(std::string_view type) {
    if (type != "oneHanded" && type != "touch") return;
    const bool isTouch = type == "touch";
    // One style goes off as the other comes on, so a touch never steers through both.
    commandButtons->toggle(!isTouch);
    commandButtons->offersCombos = !isTouch;
    lookAhead->setTouchable(!isTouch);
    touchControl->toggle(isTouch);
}

void UiManager::initialize() {
    resetFeedback();
    lifeShield->startLifeShield();
    lookAhead->end();
    // Both locks are lifted, as one left over from the last run would keep the new run from taking
    // commands.
    lockControls(false);
    lockForLesson(false);
    counters->initialize();
    if (levelTimer) levelTimer->initialize();
    if (digCounter) digCounter->initialize();
}

void UiManager::update() {
    commandButtons->update();
    undoButton->update();
    if (levelTimer) levelTimer->update();
    if (digCounter) digCounter->update();
}

void UiManager::collectFeedback(const CollectFeedback& params) { feedback.collectFeedback(params); }
void UiManager::updateUndoButton() { undoButton->updateButton(); }
void UiManager::cancelLookAhead() { lookAhead->end(); }
Point UiManager::placeOf(Button button) const { return commandButtons->placeOf(button); }
double UiManager::timeToLeap() const { return commandButtons->timeToLeap(); }

// forgetPress() runs on unlocking as well as on locking, so that a press from before the change
// does not count after it. The pause button's condition reads this lock too, but not the lesson's.
void UiManager::lockControls(bool areLocked) {
    commandButtons->isLocked = areLocked;
    commandButtons->forgetPress();
}

// This flag is separate, so lockControls(false) after a pause leaves the lesson's lock in place.
void UiManager::lockForLesson(bool areLocked) {
    commandButtons->isLockedForLesson = areLocked;
    commandButtons->forgetPress();
}

bool UiManager::isLockedForLesson() const { return commandButtons->isLockedForLesson; }

// The button keeps the opposite flag and sets it again at each use, so each use needs a new
// openUndo(true).
void UiManager::openUndo(bool isOpen) { undoButton->isUndoBusy = !isOpen; }

void UiManager::showHud() {
    if (!lookAhead->isLooking && scene.digger->isAlive) scene.viewManager->fadeLayer(ViewLayer::HUD, true);
}

void UiManager::resetFeedback() {
    feedback.resetFeedback();
    invalidMarker->cancelInvalid();
}

void UiManager::logLevelTimer() {
    if (!levelTimer) return;
    scene.game.bus.send(
        GameScore{.type = ScoreType::time, .owner = ScoreOwner::collected, .lap = levelTimer->totalPassed()});
}

// Without a dig counter the answer is 0, so callers need not ask for the mode.
int UiManager::getCheckpoint() const { return digCounter ? digCounter->getCheckpoint() : 0; }
