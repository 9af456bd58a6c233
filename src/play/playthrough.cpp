/*
 * Drives a game frame by frame and feeds it presses. play hands each letter to press, which first
 * waits with awaitDigger or, for _, with awaitRest; both waits step the game, and the scene
 * updates on each Frame event.
 */
#include "play/playthrough.h"

#include "digger/digger.h"
#include "play/rewindManager.h"

namespace {

constexpr double patience = 10'000; // ms

} // namespace

Playthrough::Playthrough(const Files& resources, const LevelData& level)
    : game({.resources = resources}), scene(game, level) {
    frames.listen<Frame>([this](const Frame& frame) { scene.update(frame.dt); });
    scene.start();
}

bool Playthrough::isAlive() const { return scene.digger->isAlive; }

void Playthrough::awaitDigger() {
    // The limit is in game time, so a digger that never gets ready costs at most 10 seconds of
    // play.
    for (const double end = game.time() + patience; game.time() < end && !isOver() && !scene.digger->isReady();) step();
}

void Playthrough::awaitRest() {
    awaitDigger();
    for (const double end = game.time() + patience; game.time() < end && !isOver();) {
        if (scene.rewindManager->isAtRest() && scene.digger->isReady()) return;
        step();
    }
}

bool Playthrough::press(char letter) {
    if (letter == '_') awaitRest();
    else awaitDigger();
    if (isOver()) return false;
    if (onPress) onPress();
    if (letter == '_') return true;

    const bool isDouble = letter == 'l' || letter == 'r';
    const Button button = letter == 'L' || letter == 'l' ? Button::left : letter == 'D' ? Button::down : Button::right;
    Digger& digger = *scene.digger;
    if (!digger.actionOf(button)) return false;
    digger.press(button);
    // The second press needs comboReady, which has to come before the digger is ready again.
    // Otherwise the answer is false, although the first press was given.
    while (isDouble && !isOver() && !digger.isReady()) {
        step();
        if (digger.comboReady && digger.actionOf(button)) {
            digger.press(button);
            return true;
        }
    }
    return !isDouble;
}

int Playthrough::play(std::string_view way) {
    int given = 0;
    for (const char letter : way) given += press(letter);
    awaitRest();
    return given;
}
