#include "script/playthrough.h"

#include "scene/gameManager.h"
#include "scene/rewindManager.h"
#include "script/hands.h"

namespace {

constexpr double patience = 10'000; // ms for each press

} // namespace

Playthrough::Playthrough(const Files& resources, const LevelData& level, const SceneSetup& setup)
    : game({.resources = resources}), scene(game, level, setup) {
    frames.listen<Frame>([this](const Frame& frame) { scene.update(frame.dt); });
    scene.start();
}

bool Playthrough::play(std::string_view way) {
    Hands hands(scene, way);
    for (const double end = game.time() + patience * double(way.size()); !isOver() && game.time() < end; step()) {
        hands.update();
        if (hands.isDone()) break;
    }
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
    return scene.hasWon &&
           std::ranges::all_of(std::array{&score.gold, &score.chest, &score.key, &score.coin, &score.diamond},
                               [](const Bucket* bucket) { return bucket->collected == bucket->total; });
}
