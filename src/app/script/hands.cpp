#include "script/hands.h"

#include "scene/scene.h"

Button buttonOf(char letter) {
    const int capital = std::toupper(letter);
    return capital == 'L' ? Button::left : capital == 'R' ? Button::right : Button::down;
}

void Hands::update() {
    while (!isDone() && give(way[next])) ++next;
}

bool Hands::give(char letter) {
    if (letter == '_') return scene.isAtRest();
    Digger& digger = *scene.digger;
    const Button button = buttonOf(letter);
    if ((isHalfGiven ? digger.comboReady : digger.isReady()) && digger.actionOf(button)) {
        digger.press(button);
        isHalfGiven = !isHalfGiven && std::islower(letter);
        return !isHalfGiven;
    }
    if (isHalfGiven ? !digger.isReady() : !scene.isAtRest()) return false;
    isHalfGiven = false;
    ++refused;
    return true;
}
