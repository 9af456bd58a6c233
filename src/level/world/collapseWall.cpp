/*
 * Brings a wall of rocks down the level in steps. The rocks wait outside the grid until
 * startCollapse enters them; from then on a timer of the wall calls moveCollapse, which sends
 * every piece to the next row and sets the timer again. A piece trembles, drops, and changes its
 * cell only when the drop ends. The wall keeps no row of its own but reads it from its pieces
 * through wallRow. Undo sets the pieces back to one common front and then starts the timer afresh.
 */
#include "world/collapseWall.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sound/worldAudio.h"
#include "sprites/areaSheets.h"
#include "sprites/spriteLoader.h"
#include "world/scenery.h"

namespace {

constexpr int depth = 5;        // rows
constexpr int startRow = 3;     // of its front
constexpr double period = 2200; // ms
constexpr double unstableTime = 925;
constexpr double dropTime = 300;
constexpr double panelDelay = 1225, panelTime = 350;
constexpr double rowOffset = 80; // units between two rows of rocks

} // namespace

// The front row starts in row 3 and the last, row 4 of the wall, in row -1. Cells above row 1 are
// outside the grid, which ignores them.
CollapsePiece::CollapsePiece(CollapseWall& wall, Scene& scene, int column, int row)
    : Occupant(scene, {column, startRow - row}),
      wall(wall),
      row(row),
      rock(scene.game.spriteLoader->get(areaArtOf(scene).props).newSprite("collapse_a")) {
    inGrid = false;
    gridInfo = solidRock;
    graphic = rock;
    // Rows farther back are larger and darker: the scale goes from 1.3 in front to 1.7 at the
    // back.
    rock->xScale = rock->yScale = 1.3 + 0.1 * row;
    rock->fill = rgb(255 - 30 * row, 255 - 20 * row, 255 - 15 * row);
    // The end of each animation starts the next: trembling, tumbling, rest. The look changes only
    // after the tumble, so that one fall keeps to the sequences of one letter.
    rock->onSprite = [this](SpritePhase phase) {
        if (phase != SpritePhase::ended) return;
        const std::string_view ended = rock->sequence();
        if (ended == "collapse_a_unstable" || ended == "collapse_b_unstable")
            play("collapse_a_fall", "collapse_b_fall");
        if (ended == "collapse_a_fall" || ended == "collapse_b_fall") {
            isSecondLook = !isSecondLook;
            play("collapse_a", "collapse_b");
        }
    };
    replay.add(rock);
    scene.viewManager->insertObject(rock, ViewLayer::fx);
}

// The front row rests in the middle of its cell, and row 2 of the wall 160 units higher.
double CollapsePiece::restingY(int wallRow) const { return cellCentre(wallRow) - rowOffset * row; }

void CollapsePiece::play(std::string_view a, std::string_view b) {
    rock->setSequence(isSecondLook ? b : a);
    rock->play();
}

void CollapsePiece::show() {
    rock->x = cellCentre(posX);
    rock->y = restingY(wallRow());
    // Neighbouring rocks start with different looks, as on a chessboard.
    isSecondLook = (posX + posY) % 2 == 0;
    play("collapse_a", "collapse_b");
    // Only the first piece, at the left of the front row, places the panel for the whole wall.
    if (row > 0 || posX > 1) return;
    // In the starting row the panel ends at the last row of rocks, 320 units above the front.
    // Later it reaches down to the front.
    wall.panel->y = posY > startRow ? cellCentre(posY) : rock->y - rowOffset * (depth - 1);
}

void CollapsePiece::fall(int wallRow) {
    // A start that still waits from the step before is dropped. Nothing is lost, as the new call
    // names the row to reach and not a distance.
    start.cancel();
    // The front row waits 20 to 300 ms, the last 100 to 1500 ms, so the wall tends to give way
    // from the front.
    start = timers.newTimer(wall.random.whole(20, 300) * (row + 1), [this, wallRow] {
        keepForUndo();
        // When the steps follow each other closely, a rock still finishes the tumble that it has begun.
        const bool isStill = rock->sequence() == "collapse_a" || rock->sequence() == "collapse_b";
        if (isStill) play("collapse_a_unstable", "collapse_b_unstable");
        // This timer isn't held in `start`, so a later step doesn't stop a rock that already
        // trembles.
        timers.newTimer(unstableTime, [this, wallRow] { drop(wallRow); });
    });
}

void CollapsePiece::drop(int wallRow) {
    if (scene.hasWon) return; // It buries nobody who stands in the exit.
    // The grid files a piece under its cell, so it leaves before its row changes and enters
    // afterwards. Whoever stands in the new cell is therefore met at the end of the drop.
    timers.newTransition(rock, {.time = dropTime, .y = restingY(wallRow), .onEnd = [this, wallRow] {
                                    leaveGrid();
                                    setWallRow(wallRow);
                                    enterGrid();
                                }});
    // One piece sounds for all, 100 ms before it lands.
    if (row > 0 || posX > 1) return;
    timers.newTimer(200, [this] { scene.game.audioManager->playSound({.cue = collapseAudioData::collapseFall}); });
}

CollapseWall::CollapseWall(Scene& scene)
    : panel(std::make_shared<Rectangle>(scene.game.screen.visible.width(), 500)), scene(scene), timers(scene.game.tnt) {
    const Box& visible = scene.game.screen.visible;
    panel->x = (visible.left + visible.right) / 2;
    // The panel hangs from its lower edge, so its y is the front of the dark.
    panel->anchorY = 1;
    panel->gradient = {areaArtOf(scene).rubble, rgb(29, 27, 17), Direction::up};
    scene.viewManager->insertObject(panel, ViewLayer::fx);
    for (int row = 0; row < depth; ++row) {
        for (int column = 1; column <= levelWidth; ++column) {
            auto piece = std::make_unique<CollapsePiece>(*this, scene, column, row);
            // The scene owns the pieces; these are plain pointers. The order matters: front() must
            // be the left piece of the front row, and the first levelWidth pieces that whole row.
            pieces.push_back(piece.get());
            scene.occupants.push_back(std::move(piece));
        }
    }
    // The panel is no occupant, so the first piece replays it along with its own rock.
    pieces.front()->replay.add(panel);
    scene.rewindManager->join(*this);
}

void CollapseWall::startCollapse() {
    for (CollapsePiece* piece : pieces) piece->enterGrid();
    startNext(period);
}

void CollapseWall::startNext(double delay) {
    // Keeps at most one step waiting.
    timers.cancelAll();
    timers.newTimer(delay, [this] { moveCollapse(); });
}

/// A keyframe may hold rocks that have dropped beside rocks that haven't. All go back to the last whole row.
void CollapseWall::restore(int keyframe) {
    timers.cancelAll();
    // With the random state of that moment the rocks draw the same delays again.
    random = records.at(keyframe);
    // If front rocks stand in rows 7 and 8, the front becomes 7, and a piece of row 2 goes to row
    // 5.
    const int front = std::ranges::min(std::span(pieces).first(levelWidth), {}, &CollapsePiece::wallRow)->wallRow();
    for (CollapsePiece* piece : pieces) piece->setWallRow(front);
}

/// After undo it leaves less time than at first.
void CollapseWall::resume() {
    // Before startCollapse the pieces are outside the grid, and undo must not set the wall going.
    if (pieces.front()->inGrid) startNext(period / 2);
}

void CollapseWall::moveCollapse() {
    const int row = pieces.front()->wallRow();
    const int lead = scene.digger->posY - row;
    // When the front has reached the last row, no piece falls any more.
    if (row < scene.grid->height) {
        scene.game.audioManager->playSound({.cue = collapseAudioData::collapseUnstable});
        // The delay equals the tremble and the drop together, 925 + 300 ms, so the dark follows as
        // the front rocks land.
        pieces.front()->lasting.newTimer(panelDelay, [this, row] {
            if (scene.hasWon) return;
            pieces.front()->lasting.newTransition(panel, {.time = panelTime, .y = cellCentre(row + 1), .onEnd = [this] {
                                                              scene.viewManager->shakeCavern(1);
                                                          }});
        });
        for (CollapsePiece* piece : pieces) piece->fall(row + 1);
    }
    // The farther ahead the digger is, the sooner the next step comes: with a lead of 16 rows
    // after 733 ms, with 9 after 1100, with 8 after 2200.
    startNext(lead > 15 ? period / 3 : lead > 8 ? period / 2 : period);
}
