#include "controls/commandButtons.h"

#include "controls/invalidMarker.h"
#include "core/game.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"

namespace {

constexpr double rowHeight = 80; // units from the screen's lower edge to the buttons' centres
constexpr double margin = 15;
constexpr Size catchSize{250, 200};
constexpr double greyDelay = 250, greyTime = 150; // ms
constexpr double quickTime = 295;                 // ms between two presses that make a leap: less than 18 frames
constexpr double rescueTime = 301;                // the same where a step leads into danger: up to 18 frames
constexpr double longestDelay = 110; // ms after a step, waiting for the second one: 301 less the step, and a slow frame

constexpr std::string_view stateNames[] = {"Invalid", "Valid", "ValidPress", "InvalidPress", "Combo"};

std::string frameOf(Button button, ButtonState state) {
    return std::string(buttonNames[int(button)]).append("_").append(stateNames[int(state)]);
}

int directionOf(Button button) { return button == Button::left ? -1 : button == Button::right ? 1 : 0; }

} // namespace

CommandButtons::CommandButtons(Scene& scene, InvalidMarker& invalid)
    : scene(scene),
      invalid(invalid),
      sheet(scene.game.spriteLoader->get(sprites::gameInterface)),
      buttons{{{.button = Button::left}, {.button = Button::right}, {.button = Button::down}}} {
    for (CommandButton& button : buttons) {
        button.graphic->insert(button.face = sheet.newSprite("all"));
        button.graphic->insert(button.greyFace = sheet.newImage(frameOf(button.button, ButtonState::Invalid)));
        changeState(button, ButtonState::Valid);
        scene.viewManager->insertObject(button.graphic, ViewLayer::HUD);
    }
    for (CommandButton& button : buttons) { // Where two catch areas overlap, the button for down takes the touch.
        button.catchArea = std::make_shared<Rectangle>(catchSize.width, catchSize.height);
        button.catchArea->isVisible = false;
        button.catchArea->onTouch = [this, &button](const Touch& touch) { return buttonPress(button, touch); };
        scene.viewManager->insertObject(button.catchArea, ViewLayer::HUD);
        place(button);
    }
}

void CommandButtons::place(CommandButton& button) {
    const Box& visible = scene.game.screen.visible;
    const double half = std::abs(button.graphic->drawnWidth()) / 2;
    const auto between = [&](double fromSide) {
        return button.button == Button::left    ? visible.left + fromSide
               : button.button == Button::right ? visible.right - fromSide
                                                : (visible.left + visible.right) / 2;
    };
    button.graphic->x = between(half + margin);
    button.graphic->y = visible.bottom - rowHeight;
    if (button.button == Button::left) button.graphic->xScale *= -1; // The left button is the right one mirrored.
    button.catchArea->x = between(catchSize.width / 2);
    button.catchArea->y = visible.bottom - catchSize.height / 2;
}

void CommandButtons::toggle(bool isShown) {
    for (CommandButton& button : buttons) {
        button.graphic->isVisible = isShown;
        button.catchArea->hitTestable = isShown;
    }
    release();
}

/// A second press makes a step a leap. If the first one had to wait, the second must still follow it quickly.
const State<Digger>* CommandButtons::actionOf(Button button) const {
    const Digger& digger = *scene.digger;
    if (isLocked || isLockedForLesson || (digger.comboReady && !offersCombos)) return nullptr;
    const State<Digger>* action = digger.actionOf(button);
    const bool isLeap = action == &Digger::dashLeft || action == &Digger::dashRight;
    return isLeap && hasWaited && !isQuick(button) ? nullptr : action;
}

bool CommandButtons::isQuick(Button button) const {
    return offersCombos && button == lastButton && scene.playTime < lastTime + longestPause();
}

double CommandButtons::longestPause() const {
    return scene.digger->stepsIntoDanger(directionOf(lastButton)) ? rescueTime : quickTime;
}

/// He reaches the limit only after a frame of half a second, or after a second press that came too late for a leap.
double CommandButtons::timeToLeap() const {
    if (held || !actionOf(lastButton)) return 0;
    return std::min(lastTime + longestPause() - scene.playTime, longestDelay);
}

void CommandButtons::update() {
    giveWaiting();
    for (CommandButton& button : buttons) {
        if (button.isInUse) continue;
        if (waiting && waiting->button == button.button) {
            changeState(button, ButtonState::ValidPress);
            continue;
        }
        const ButtonState offer = scene.digger->comboReady ? ButtonState::Combo : ButtonState::Valid;
        changeState(button, actionOf(button.button) ? offer : ButtonState::Invalid);
        if (button.buttonState == ButtonState::Invalid) fadeToGrey(button);
    }
    // It may still be a tap. The time of play is a sum of frames and not exact, so a millisecond may be missing.
    if (hasFollowed && scene.playTime - lastTime < stepTime - 1) return;
    for (const CommandButton& button : buttons) {
        if (!button.isInUse || !scene.digger->isReady()) continue;
        if (const State<Digger>* action = actionOf(button.button)) {
            scene.digger->sendCommand(*action);
            break;
        }
    }
}

void CommandButtons::changeState(CommandButton& button, ButtonState state) {
    if (button.buttonState == state) return;
    button.buttonState = state;
    button.invalidSince = scene.playTime;
    button.greyFace->alpha = 0;
    button.face->setFrame(
        sheet.getFrameIndex(frameOf(button.button, state == ButtonState::Invalid ? ButtonState::Valid : state)));
}

/// While the digger is busy the grey face comes late, or all three buttons would blink at every step.
void CommandButtons::fadeToGrey(CommandButton& button) const {
    const double way = scene.digger->isReady() ? 1 : (scene.playTime - button.invalidSince - greyDelay) / greyTime;
    button.greyFace->alpha = std::clamp(way, button.greyFace->alpha, 1.0);
}

bool CommandButtons::canWait() const { return scene.digger->isSoonReady() && !isLocked && !isLockedForLesson; }

void CommandButtons::forgetPress() {
    waiting.reset();
    lastTime = -quickTime;
}

/// A press that the digger can't take when he is up is forgotten.
void CommandButtons::giveWaiting() {
    hasWaited = hasWaited && scene.digger->comboReady;
    if (!waiting || canWait()) return;
    const Press press = *std::exchange(waiting, {});
    hasWaited = true;
    if (scene.digger->isReady()) give(press);
}

/// Answers whether the digger has taken it.
bool CommandButtons::give(const Press& press) {
    const State<Digger>* action = actionOf(press.button);
    if (!action) return false;
    const int direction = directionOf(press.button);
    const State<Digger>& leap = direction < 0 ? Digger::dashLeft : Digger::dashRight;
    const bool isWalk = action == &Digger::moveLeft || action == &Digger::moveRight;
    if (press.gesture == Gesture::quickPress && isWalk) action = &leap;
    if (press.gesture == Gesture::swipe && direction != 0) {
        const GridInfo* beyond = scene.digger->neighbour(2 * direction, 0);
        if (!scene.digger->neighbour(direction, 0)->isClosedTo(direction)) action = &leap;
        else if (action != &Digger::digLeft && action != &Digger::digRight &&
                 (!beyond || beyond->isClosedTo(direction))) {
            return false; // A swipe pushes only what has an open cell behind it.
        }
    }
    invalid.cancelInvalid();
    scene.digger->sendCommand(*action);
    hasFollowed = true;
    return true;
}

void CommandButtons::swipe(Button side) {
    const Press press{side, Gesture::swipe};
    if (canWait()) waiting = press;
    else give(press);
}

void CommandButtons::command(Button button) {
    const bool waits = canWait() && !actionOf(button);
    if (waits) waiting = {button, isQuick(button) ? Gesture::quickPress : Gesture::press};
    const bool isTaken = waits || give({button, Gesture::press});
    lastButton = button;
    lastTime = scene.playTime;
    if (isTaken || scene.hasWon) return;
    const int columns = directionOf(button);
    const int rows = button == Button::down ? 1 : 0;
    const GridInfo* cell = scene.digger->neighbour(columns, rows);
    if (cell && cell->showInvalid) {
        invalid.commandInvalid(scene.digger->cell().beside(columns).below(rows));
    }
}

void CommandButtons::hold(Button button) {
    held = true;
    hasFollowed = false;
    buttons[std::size_t(button)].isInUse = true;
}

void CommandButtons::release() {
    held = false;
    for (CommandButton& button : buttons) button.isInUse = false;
}

/// One button is pressed at a time. Lifting any finger releases all of them.
bool CommandButtons::buttonPress(CommandButton& button, const Touch& touch) {
    if (touch.phase == Phase::began) {
        scene.game.touches.setFocus(touch.finger, button.catchArea);
        if (held) return true;
        hold(button.button);
        const bool isTaken = canWait() || actionOf(button.button);
        changeState(button, isTaken ? ButtonState::ValidPress : ButtonState::InvalidPress);
        command(button.button);
    } else if (touch.phase != Phase::moved) {
        release();
        changeState(button, ButtonState::Valid);
    }
    return true;
}
