#include "digger/digger.h"

#include "core/game.h"
#include "play/rewindManager.h"
#include "play/scene.h"
#include "world/worldManager.h"

Digger::Digger(Scene& scene, int startX, int startY) : Rewinds(scene, startX, startY) {
    graphic = std::make_shared<Group>();
    scene.view->insert(graphic);
    replay.add(graphic);
    const Point place = posToPixel(posX, posY);
    graphic->x = place.x;
    graphic->y = place.y;
    defFallSpeed = fallSpeed = 10;
    fallAccel = 1.5;
    currentState = &idle;
}

void Digger::press(Button button) {
    const auto is = [this](int columns, int rows, bool GridInfo::*flag) {
        const GridInfo* info = neighbour(columns, rows);
        return !info || info->*flag;
    };
    if (button == Button::down) {
        if (is(0, 1, &GridInfo::isDiggable)) sendCommand(digDown);
    } else if (button == Button::left) {
        if (is(-1, 0, &GridInfo::isDiggable)) sendCommand(digLeft);
        else if (!is(-1, 0, &GridInfo::isClosedRight)) sendCommand(moveLeft);
    } else {
        if (is(1, 0, &GridInfo::isDiggable)) sendCommand(digRight);
        else if (!is(1, 0, &GridInfo::isClosedLeft)) sendCommand(moveRight);
    }
}

void Digger::sendCommand(const State<Digger>& command) {
    if (!isReady()) return;
    scene.game.bus.send(CreateNewKeyframe{});
    changeState(command);
}

void Digger::actionComplete() {
    const GridInfo* below = neighbour(0, 1);
    changeState(below && !below->isClosedTop ? falling : idle);
}

void Digger::resume() { currentState->enterState(*this); }
