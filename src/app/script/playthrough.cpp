/*
 * Runs a level without a player, by stepping the game's clock and feeding presses to the digger.
 * The scene is updated by the game's frame events, so every method that lets time pass does it
 * through step(). Each wait has a limit in game time, so a way that gets stuck ends in a false
 * result and not in an endless loop.
 */
#include "script/playthrough.h"

#include "controls/uiManager.h"
#include "scene/gameManager.h"
#include "scene/rewindManager.h"

namespace {

constexpr double patience = 10'000; // ms for each press

} // namespace

Playthrough::Playthrough(const Files& resources, const LevelData& level, const SceneSetup& setup)
    : game({.resources = resources}), scene(game, level, setup) {
    frames.listen<Frame>([this](const Frame& frame) { scene.update(frame.dt); });
    scene.start();
}

bool Playthrough::play(std::string_view way) { return follow({scene, way}, way.size()); }

bool Playthrough::tap(std::string_view way) {
    const auto tapButton = [this](Button button) {
        // The dog's lesson would free the buttons, but here nobody shows it.
        if (scene.uiManager->isLockedForLesson()) scene.uiManager->lockForLesson(false);
        touchButton(scene, fingers, button);
    };
    return follow({scene, way, tapButton}, way.size());
}

bool Playthrough::follow(Hands hands, std::size_t presses) {
    // The limit grows with the way: three letters have 30 s in all, and waiting letters count too.
    for (const double end = game.time() + patience * double(presses); !isOver() && game.time() < end; step()) {
        hands.update();
        if (hands.isDone()) break;
    }
    // Fails if the time ran out, if the level ended before the last letter, or if any press was
    // refused.
    return hands.isDone() && hands.refused == 0;
}

void Playthrough::press(Button button) {
    awaitDigger();
    scene.digger->press(button);
}

void Playthrough::awaitDigger() {
    for (const double end = game.time() + patience; !isOver() && !scene.digger->isReady() && game.time() < end;) step();
}

void Playthrough::wait(double ms) {
    for (const double end = game.time() + ms; game.time() < end;) step();
}

void Playthrough::undo(int moves, double pause) {
    RewindManager& history = *scene.rewindManager;
    history.openUndo(!isAlive());
    // Stops early where the tape begins, so asking for too many moves does no harm.
    for (; moves > 0 && history.checkPossibleRewind(-1); --moves) {
        history.rewindToKeyframe(-1);
        wait(pause);
    }
    history.resumeUndo();
}

void Playthrough::restart() {
    scene.restart();
    scene.start();
}

bool Playthrough::isAlive() const { return scene.digger->isAlive; }

bool Playthrough::isPerfect() const {
    const Score score = scene.gameManager->getScore();
    // A kind of treasure that the level doesn't have counts as complete, since 0 of 0 are
    // collected.
    return scene.hasWon &&
           std::ranges::all_of(std::array{&score.gold, &score.chest, &score.key, &score.coin, &score.diamond},
                               [](const Bucket* bucket) { return bucket->collected == bucket->total; });
}
