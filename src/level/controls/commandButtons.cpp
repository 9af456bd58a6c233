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

constexpr std::string_view stateNames[] = {"Invalid", "Valid", "ValidPress", "InvalidPress", "Combo"};

} // namespace

CommandButtons::CommandButtons(Scene& scene, InvalidMarker& invalid)
    : scene(scene),
      invalid(invalid),
      sheet(scene.game.spriteLoader->get(sprites::gameInterface)),
      buttons{{{.button = Button::left}, {.button = Button::right}, {.button = Button::down}}} {
    for (CommandButton& button : buttons) {
        button.graphic = sheet.newSprite("all");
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

const State<Digger>* CommandButtons::actionOf(Button button) const {
    const Digger& digger = *scene.digger;
    return isLocked || (digger.comboReady && !offersCombos) ? nullptr : digger.actionOf(button);
}

/// While he is busy a button keeps its colour: else all three would blink at every step.
void CommandButtons::update() {
    for (CommandButton& button : buttons) {
        if (scene.digger->isReady()) button.isOffered = actionOf(button.button);
        if (button.isInUse) continue;
        const bool isCombo = scene.digger->comboReady && actionOf(button.button);
        changeState(button, isCombo            ? ButtonState::Combo
                            : button.isOffered ? ButtonState::Valid
                                               : ButtonState::Invalid);
    }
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
    std::string frame(buttonNames[int(button.button)]);
    frame.append("_").append(stateNames[int(state)]);
    button.graphic->setFrame(sheet.getFrameIndex(frame));
}

void CommandButtons::command(Button button) {
    if (const State<Digger>* action = actionOf(button)) {
        invalid.cancelInvalid();
        scene.digger->sendCommand(*action);
        return;
    }
    const int columns = button == Button::left ? -1 : button == Button::right ? 1 : 0;
    const int rows = button == Button::down ? 1 : 0;
    const GridInfo* cell = scene.digger->neighbour(columns, rows);
    if (cell && cell->showInvalid) {
        invalid.commandInvalid(scene.digger->posX + columns, scene.digger->posY + rows);
    }
}

void CommandButtons::hold(Button button) {
    held = true;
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
        changeState(button, actionOf(button.button) ? ButtonState::ValidPress : ButtonState::InvalidPress);
        command(button.button);
    } else if (touch.phase != Phase::moved) {
        release();
        changeState(button, ButtonState::Valid);
    }
    return true;
}
