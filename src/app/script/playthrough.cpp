#include "script/playthrough.h"

#include "scene/gameManager.h"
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

void Playthrough::awaitDigger() {
    for (const double end = game.time() + patience; !isOver() && !scene.digger->isReady() && game.time() < end;) step();
}

void Playthrough::wait(double ms) {
    for (const double end = game.time() + ms; game.time() < end;) step();
}

bool Playthrough::isAlive() const { return scene.digger->isAlive; }

bool Playthrough::isPerfect() const {
    const Score score = scene.gameManager->getScore();
    return scene.hasWon &&
           std::ranges::all_of(std::array{&score.gold, &score.chest, &score.key, &score.coin, &score.diamond},
                               [](const Bucket* bucket) { return bucket->collected == bucket->total; });
}
