/*
 * Draws the rolled end of the paper from three sprites and animates it by how far the paper has
 * moved. The caller passes that way to follow() at regular intervals, which picks direction, speed
 * and sound, while a way of at most one unit stops the roll.
 */
#include "map/paperRoll.h"

#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/mapSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr std::string_view sequences[2][3] = {{"scrollLeft_up", "scrollMid_up", "scrollRight_up"},
                                              {"scrollLeft_down", "scrollMid_down", "scrollRight_down"}};

// Ways of the paper between two calls, in units.
constexpr double restingWay = 1, normalWay = 20, rustlingWay = 40;
constexpr double scrollPause = 1000; // ms between two rustles
constexpr double overlap = 40;       // units of the middle piece that lie under the ends

} // namespace

PaperRoll::PaperRoll(Game& game, double length, Turn resting)
    : game(game), timers(game.timeline), currentTurn(resting) {
    const SpriteData sheet = game.spriteLoader->get(sprites::levelSelectMap);
    for (std::size_t i = 0; i < pieces.size(); ++i) pieces[i] = sheet.newSprite(sequences[int(resting)][i]);
    const auto& [left, middle, right] = pieces;
    const double pieceWidth = left->drawnWidth();
    right->x = (length - pieceWidth) / 2;
    left->x = -right->x;
    // The middle is taken to be as wide as an end. With a length of 600 and ends of 100, it
    // becomes 440 wide and reaches 20 units under each.
    middle->xScale *= (length - 2 * pieceWidth + overlap) / pieceWidth;
    for (const Ref<Sprite>& piece : {middle, left, right}) view->insert(piece);
    view->xScale = 1.1;
}

void PaperRoll::follow(double way) {
    if (std::abs(way) <= restingWay) return stop();
    const Turn newTurn = way < 0 ? Turn::up : Turn::down;
    turn(newTurn);
    // A way of 20 plays at normal speed, 12 or less at 0.6, and 40 or more at double speed.
    for (const Ref<Sprite>& piece : pieces) piece->timeScale = std::clamp(std::abs(way) / normalWay, 0.6, 2.0);
    if (std::abs(way) > rustlingWay) rustle(newTurn);
}

void PaperRoll::stop() {
    for (const Ref<Sprite>& piece : pieces) piece->pause();
}

// Each sequence shows the pictures of the other one backwards, so the roll turns back from where it stands.
void PaperRoll::turn(Turn newTurn) {
    if (newTurn != currentTurn) {
        currentTurn = newTurn;
        // Frames count from 1, so frame 3 of 10 becomes 8. It must be read before setSequence, and
        // the first piece speaks for all three.
        const int frame = pieces[0]->numFrames() + 1 - pieces[0]->frame();
        for (std::size_t i = 0; i < pieces.size(); ++i) {
            pieces[i]->setSequence(sequences[int(newTurn)][i]);
            pieces[i]->setFrame(frame);
        }
    }
    for (const Ref<Sprite>& piece : pieces) piece->play();
}

void PaperRoll::rustle(Turn turn) {
    if (quiet.isPending()) return;
    // The timer does nothing when it ends; only its pending handle matters.
    quiet = timers.newTimer(scrollPause, [] {});
    const Cue& cue = turn == Turn::up ? stageSelectAudioData::scrollClose : stageSelectAudioData::scrollOpen;
    game.audioManager->playSound({.cue = cue});
}
