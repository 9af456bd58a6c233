/*
 * Builds rolls out of three sprites that turn together, and gives both scrolls the frame of their
 * opening and closing. A derived page calls `startRolling` with a `move` that shifts its paper,
 * and must call `restIn` when the paper arrives. `isBusy` is set between the two calls, and
 * `state` changes only at the end.
 */
#include "scrolls/rolls.h"

#include "art/hud_gameplay_data.h"
#include "art/shapes.h"
#include "sound/audioManager.h"
#include "victory/showKit.h"

namespace older {

namespace {

// In the same order as `pieces`, since `show` pairs them by index.
constexpr std::string_view pieceNames[] = {"scrollLeft", "scrollMid", "scrollRight"};

Ref<BorrowedSprite> addPiece(Game& game, Group& roll, std::string_view name) {
    return putInto(roll, hud_gameplay_data::newSprite(game, name), {}, hud_gameplay_data::pieceScale);
}

} // namespace

Roll::Roll(Game& game, const ScrollMargins& margins, Turn resting)
    : middle(addPiece(game, *view, "scrollMid_down")),
      right(addPiece(game, *view, "scrollRight_down")),
      left(addPiece(game, *view, "scrollLeft_down")),
      currentTurn(resting) {
    constexpr double overlap = 40; // of the middle under both ends
    const double halfScreen = game.screen.visible.width() / 2;
    // Each end is anchored by its inner edge. With half a screen of 400, an end 100 wide and a
    // spacing of 60, the left one gets x = 100 - 400 + 60 = -240 and so reaches out to -340.
    left->anchor = Point{1, 0.5};
    left->x = left->drawnWidth() - halfScreen + margins.leftSpacing;
    right->anchor = Point{0, 0.5};
    right->x = halfScreen - right->drawnWidth() - margins.rightSpacing;
    // Stretches the middle from one inner edge to the other, plus 20 under each end. Inner edges
    // at -240 and 240 give a width of 520.
    middle->xScale = (right->x - left->x + overlap) / middle->width();
    show(resting, "", 1);
}

void Roll::show(Turn newTurn, std::string_view ending, int frame) {
    currentTurn = newTurn;
    const std::string suffix = (newTurn == Turn::up ? "_up" : "_down") + std::string(ending);
    for (std::size_t i = 0; i < pieces().size(); ++i) {
        pieces()[i]->setSequence(std::string(pieceNames[i]) + suffix);
        pieces()[i]->art().setFrame(frame);
    }
}

void Roll::play(Turn newTurn) {
    show(newTurn, "", 1);
    for (BorrowedSprite* piece : pieces()) piece->art().play();
}

void Roll::keepTurning(Turn newTurn) {
    const Sprite& shown = left->art();
    // All arguments are worked out before `show` changes the turn and the sequence. A reversed
    // turn starts from the mirrored frame, so the picture doesn't jump: frame 3 of 8 becomes 8 + 1
    // - 3 = 6.
    show(newTurn, "_tMap", newTurn == currentTurn ? shown.frame() : shown.numFrames() + 1 - shown.frame());
    for (BorrowedSprite* piece : pieces()) piece->art().play();
}

void Roll::pause() {
    for (BorrowedSprite* piece : pieces()) piece->art().pause();
}

void Roll::setSpeed(double timeScale) {
    for (BorrowedSprite* piece : pieces()) piece->art().timeScale = timeScale;
}

RolledPage::RolledPage(Game& game, const ScrollMargins& margins)
    : game(game),
      topRoll(game, margins, Turn::down),
      btmRoll(game, margins, Turn::up),
      shadow(newRectangle({std::ceil(0.95 * topRoll.view->width()) + 2, 40}, rgb(0, 0, 0, 50.0 / 255), 20)),
      animation(game.tnt) {
    // The origin is the middle of the screen. With a height of 1000, a spacing of 150 and a roll
    // 80 high, y is -500 + 150 + 40 = -310, which leaves 150 free above the roll.
    topRoll.view->y = -game.screen.visible.height() / 2 + margins.topSpacing + topRoll.view->height() / 2;
    shadow->x = -2;
    shadow->y = topRoll.view->y + shadowOffsetY;
}

void RolledPage::startRolling(ScrollState goal, double delay, std::function<void()> move) {
    // Busy from the call on, not only after the delay, so an owner that checks the flag won't
    // start something else meanwhile.
    isBusy = true;
    // Drops an earlier start that still waits for its delay, which would otherwise turn the rolls
    // the wrong way.
    animation.cancelAll();
    animation.newTimer(delay, [this, isOpening = goal == ScrollState::open, move] {
        using namespace stageSelectAudioData;
        game.audioManager->playSound({.cue = isOpening ? scrollOpen : scrollClose});
        topRoll.play(isOpening ? Turn::down : Turn::up);
        btmRoll.play(isOpening ? Turn::up : Turn::down);
        move();
    });
}

// Also cancels a start that is still waiting, so a page can be put to rest at any time.
void RolledPage::restIn(ScrollState newState) {
    animation.cancelAll();
    topRoll.pause();
    btmRoll.pause();
    isBusy = false;
    state = newState;
}

} // namespace older
