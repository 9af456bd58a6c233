/*
 * Reads a running scene and its grid of letters to tell a search which states may count as the
 * same and which presses may lead somewhere new. findTopRow parts the rows that count whole from
 * those above, of which describeGrid keeps little and hasLostTreasure checks what was left behind.
 * markNearCells and isPenned weigh what goes on around the digger, and isWorthTrying judges a
 * press. Rows and columns of letters count from 0 but posX and posY from 1, so the code converts
 * between them throughout.
 */
#include "checker/position.h"

#include "scene/gameManager.h"
#include "scene/scene.h"
#include "script/hands.h"
#include "tiles/tile.h"

namespace {

/// From 0. Beside and below the grid all is stone.
char letterAt(const Rows& rows, int x, int y) {
    return x < 0 || x >= levelWidth || y >= int(rows.size()) ? 's' : rows[y][x];
}

bool isLoose(char letter) { return isAmong(letter, "OQCKTWMF"); }

/// Whether something in the row may come down without the digger's help.
bool mayGiveWay(const Rows& rows, int y) {
    // There must be a row below y, which findTopRow ensures by beginning above the digger. For 'M'
    // a match anywhere in the floor counts, since a mole walks; other loose things need theirs
    // right beneath.
    const std::string &row = rows[y], &floor = rows[y + 1];
    if (isAmong('M', row) && floor.find_first_of("pmnioc") != floor.npos) return true;
    for (int x = 0; x < levelWidth; ++x) {
        if (isLoose(row[x]) && isAmong(floor[x], "oc")) return true;
    }
    return false;
}

/// Whether a press that the digger doesn't take now will never be taken, as he can neither fall nor get through.
bool isBarredForGood(const Scene& scene, const Rows& rows, char press) {
    const int x = scene.digger->posX - 1, y = scene.digger->posY - 1;
    // Beyond the sides letterAt answers 's', which is firm, so in column 0 an 'L' over firm ground
    // is barred for good.
    return isFirm(letterAt(rows, x, y + 1)) && (press == 'D' || isFirm(letterAt(rows, x + (press == 'L' ? -1 : 1), y)));
}

} // namespace

bool isAmong(char letter, std::string_view letters) { return letters.find(letter) != letters.npos; }

bool isFirm(char letter) { return isAmong(letter, "sal#"); }

bool isAgainstTime(const LevelData& level) {
    return level.properties.mode == Mode::collapse || level.properties.mode == Mode::time;
}

int findTopRow(const Scene& scene, const Rows& rows, Pace pace) {
    int top = scene.digger->posY - 1;
    // The loop goes on to row 0 after a hit, so the highest row wins: with the digger in row 7 and
    // hits in rows 5 and 2, top ends as 2.
    for (int y = top - 1; y >= 0; --y) {
        if (mayGiveWay(rows, y)) top = y;
    }
    // As posY counts from 1, posY == top means the row right above. The loop below lifts top row
    // by row, so it climbs a stack of unstable things, and a busy one further up keeps it going
    // until its own row is included.
    const auto mattersAbove = [&](const auto& one) {
        if (one->posY > top) return false;
        if (one->posY == top && one->inGrid && one->gridInfo.isUnstable) return true;
        return pace == Pace::hurried && one->isBusy();
    };
    while (top > 0 && std::ranges::any_of(scene.occupants, mattersAbove)) --top;
    return top;
}

Rows markNearCells(const Scene& scene, const Rows& rows) {
    constexpr char openWay = 2; // It drops by one for each tile in the way. Dynamite clears a way by itself.
    Rows marks(rows.size(), std::string(levelWidth, 0));
    const auto spread = [&](auto& self, int x, int y, char mark) {
        const char letter = letterAt(rows, x, y);
        if (isFirm(letter)) return;
        if (std::islower(letter) && letter != 'x') --mark;
        // A cell is entered again only with a higher mark, which ends the recursion. The first
        // tile in the way gets 1, and so does open space behind it; a second tile would get 0 and
        // stops the spread.
        if (mark <= marks[y][x]) return;
        marks[y][x] = mark;
        for (const auto& [columns, down] : {std::pair{-1, 0}, {1, 0}, {0, 1}}) self(self, x + columns, y + down, mark);
    };
    spread(spread, scene.digger->posX - 1, scene.digger->posY - 1, openWay);
    // This has to follow the spread, which would otherwise stop at once in the digger's own cell,
    // already marked 2.
    std::fill_n(marks.begin(), scene.digger->posY, std::string(levelWidth, openWay));
    return marks;
}

std::string describeGrid(const Scene& scene, const Rows& rows, int top) {
    const auto holdsForGood = [](char letter) { return std::islower(letter) && !isAmong(letter, "oc"); };
    std::string key;
    for (int x = 0; x < levelWidth; ++x) {
        // Each column is read upwards until a tile that stays put, so states that differ only
        // above such a tile share a key. Letters are stored with their place because the gaps
        // between them are left out.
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

bool isPenned(const Rows& rows, int x, int y) {
    const auto isFree = [&](int column) {
        return isAmong(letterAt(rows, column, y), ".DTEc") && !isAmong(letterAt(rows, column, y + 1), ".l");
    };
    return !isFree(x - 1) && !isFree(x + 1);
}

bool isWorthTrying(const Scene& scene, const Rows& rows, char press) {
    if (press == '_') return !scene.isAtRest();
    const Digger& digger = *scene.digger;
    const State<Digger>* action = digger.actionOf(buttonOf(press));
    // While something still moves, a press that has no action now may get one later, so it is kept
    // unless it is barred for good.
    if (std::isupper(press)) return action || (!isBarredForGood(scene, rows, press) && !scene.isAtRest());
    if (action != &Digger::moveLeft && action != &Digger::moveRight) {
        // Where digs aren't counted, digging on is as good as digging twice.
        return action && scene.levelData.properties.mode == Mode::dig;
    }
    const int direction = press == 'l' ? -1 : 1;
    const GridInfo* second = digger.neighbour(2 * direction, 0);
    return second && !second->isClosedTo(direction);
}

bool hasLostTreasure(const Scene& scene, const Rows& rows) {
    // The hurried top is taken at either pace, so that nothing still moving up there is given up
    // too soon.
    const int top = findTopRow(scene, rows, Pace::hurried);
    for (int y = 0; y < top; ++y) {
        for (int x = 0; x < levelWidth; ++x) {
            const bool liesFirm = isFirm(rows[y + 1][x]) || (y + 1 < top && isAmong(rows[y + 1][x], "dv"));
            const char letter = rows[y][x];
            if (isAmong(letter, "gw") || isAmong(letter, coinLetters) || (liesFirm && isAmong(letter, "CK")))
                return true;
        }
    }
    const auto isShort = [&](const Bucket& bucket, char letter) {
        const auto isLeft = [=](const auto& one) {
            return one->inGrid && one->gridInfo.isEatable && one->letter() == letter;
        };
        // With 3 in all, 1 collected and 1 left in the grid, 2 < 3 tells that one is gone.
        return bucket.collected + std::ranges::count_if(scene.occupants, isLeft) < bucket.total;
    };
    const Score score = scene.gameManager->getScore();
    return isShort(score.chest, 'C') || isShort(score.key, 'K');
}
