#include "checker/position.h"

#include "scene/gameManager.h"
#include "scene/letters.h"
#include "scene/scene.h"
#include "script/hands.h"
#include "tiles/tile.h"

namespace {

bool isAmong(char letter, std::string_view letters) { return letters.find(letter) != letters.npos; }

} // namespace

int findTopRow(const Scene& scene, Pace pace) {
    int top = scene.digger->posY - 1;
    const auto mattersAbove = [&](const auto& one) {
        if (one->posY > top) return false;
        if (one->posY == top && one->inGrid && one->gridInfo.isUnstable) return true;
        return pace == Pace::hurried && one->isBusy();
    };
    while (top > 0 && std::ranges::any_of(scene.occupants, mattersAbove)) --top;
    return top;
}

std::string describeGrid(const Scene& scene, int top) {
    const std::vector<std::string> rows = lettersOf(scene);
    const auto holdsForGood = [](char letter) { return std::islower(letter) && !isAmong(letter, "oc"); };
    std::string key;
    for (int x = 0; x < levelWidth; ++x) {
        for (int y = top - 1; y >= 0 && !holdsForGood(rows[y][x]); --y) {
            if (std::isupper(rows[y][x]) || std::isdigit(rows[y][x])) key += {rows[y][x], char(x), char(y)};
        }
    }
    for (std::size_t y = top; y < rows.size(); ++y) key += rows[y];
    for (const auto& one : scene.occupants) {
        if (!one->inGrid || one->posY <= top || !one->gridInfo.isDiggable) continue;
        const auto* tile = dynamic_cast<const Tile*>(one.get());
        if (tile && tile->kind.hp > 1) key += char(tile->currentHP);
    }
    return key + char(scene.gameManager->digsLeft());
}

bool isWorthTrying(const Scene& scene, char press) {
    if (press == '_') return !scene.isAtRest();
    const Digger& digger = *scene.digger;
    const State<Digger>* action = digger.actionOf(buttonOf(press));
    if (std::isupper(press)) return action || !scene.isAtRest();
    if (action != &Digger::moveLeft && action != &Digger::moveRight) {
        return action &&
               scene.levelData.properties.mode == Mode::dig; // elsewhere digging on is as good as digging twice
    }
    const int direction = press == 'l' ? -1 : 1;
    const GridInfo* second = digger.neighbour(2 * direction, 0);
    return second && !second->isClosedTo(direction);
}

bool hasLostTreasure(const Scene& scene) {
    const std::vector<std::string> rows = lettersOf(scene);
    const int top = findTopRow(scene, Pace::hurried);
    for (int y = 0; y < top; ++y) {
        for (int x = 0; x < levelWidth; ++x) {
            const bool liesFirm = y + 1 < top && isAmong(rows[y + 1][x], "sadv");
            if (isAmong(rows[y][x], "gw") || (liesFirm && isAmong(rows[y][x], "CK125J"))) return true;
        }
    }
    const auto isShort = [&](const Bucket& bucket, char letter) {
        const auto isLeft = [=](const auto& one) {
            return one->inGrid && one->gridInfo.isEatable && one->letter() == letter;
        };
        return bucket.collected + std::ranges::count_if(scene.occupants, isLeft) < bucket.total;
    };
    const Score score = scene.gameManager->getScore();
    return isShort(score.chest, 'C') || isShort(score.key, 'K');
}
