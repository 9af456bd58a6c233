/*
 * Gives earth its look, its gold and the way it yields underfoot. The constructor settles which of
 * three looks a tile has and how much gold it holds. Gold sparkles from resume() until
 * endSparkle(), and payGold() marks it as collected, a mark that restore() compares before and
 * after a rewind to keep the score right. The tread is a pair, sink() and stepOff(), joined by
 * isSteppedOn, which also tells show() which picture to put back.
 */
#include "tiles/earth.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/fxManager.h"
#include "scene/gameScore.h"
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "sprites/spriteLoader.h"
#include "sprites/tileSheets.h"

namespace {

constexpr double sparklePeriod = 5000; // ms
constexpr int sparkleRows = 10;        // gold further from the digger is off the screen and does not sparkle
constexpr double dullExposure = -0.03;
constexpr int goldPerPiece = 5;

constexpr struct {
    std::string_view rest, sink, rise, gold;
    Point sparks[3]; ///< from the centre of the picture
} looks[] = {
    {"dirt_1", "dirt_1_stepOn", "dirt_1_stepOff", "gold1_overlay_01", {{35, 25}, {-20, -10}, {-40, 40}}},
    {"dirt_2", "dirt_2_stepOn", "dirt_2_stepOff", "gold2_overlay_01", {{0, 0}, {50, 0}, {25, 0}}},
    {"dirt_3", "dirt_3_stepOn", "dirt_3_stepOff", "gold3_overlay_01", {{0, -15}, {30, 10}, {10, 45}}},
};
// Matched by index with the sparks of a look: the first flies at once, the others 300 and 500 ms
// later.
constexpr double sparkDelays[3] = {0, 300, 500};

} // namespace

// A look given in the level is held between 1 and 3, so 7 becomes 3, while 0 stands for a random
// one. The pictures are made from index and gold, so the class must declare those two before earth
// and goldOverlay.
Earth::Earth(Scene& scene, const TileKind& kind, GridCell start)
    : Rewinds(scene, kind, start),
      index(properties().index ? std::clamp(properties().index, 1, 3) : scene.game.looks.whole(1, 3)),
      gold(scene.game.random.whole(kind.goldMin, kind.goldMax)),
      earth(newSprite(sprites::tiles1, looks[index - 1].rest)),
      goldOverlay(gold ? newGold() : nullptr) {
    // Counts this tile once towards the total, however many pieces it holds. Later changes go to
    // the collected score alone.
    if (gold) scene.game.bus.send(GameScore{.type = ScoreType::gold, .owner = ScoreOwner::total, .ammount = 1});
}

Ref<Image> Earth::newGold() const {
    const SpriteData data = scene.game.spriteLoader->get(sprites::tiles1);
    const Ref<Image> overlay = data.newImage(looks[index - 1].gold, data.goldScale);
    overlay->exposure = dullExposure;
    return overlay;
}

void Earth::show() {
    Tile::show();
    earth->setSequence(isSteppedOn ? looks[index - 1].sink : looks[index - 1].rest);
    // Jumps to the last frame, so that a tile brought back under someone's feet is already down
    // and does not sink again.
    if (isSteppedOn) earth->setFrame(earth->numFrames());
    if (goldOverlay) goldOverlay->exposure = dullExposure;
}

void Earth::resume() {
    Tile::resume();
    // The timer belongs to lasting, which endSparkle() can empty without touching the timers that
    // break the tile.
    if (gold && breaking == Breaking::no) lasting.newTimer(sparklePeriod, forever, [this] { sparkle(); });
}

void Earth::sparkle() {
    // Only rows are compared: gold 9 rows away still sparkles, gold 10 rows away does not.
    if (std::abs(scene.digger->posY - posY) >= sparkleRows) return;
    lasting.newTransition(goldOverlay, {.time = 250,
                                        .goals = {{&goldOverlay->exposure, 1.5}},
                                        .transition = outQuad,
                                        .cycle = 2,
                                        .backAndForth = true});
    for (int i = 0; i < 3; ++i) {
        const Point spark = looks[index - 1].sparks[i];
        // Each spark turns on from a random angle to twice that angle, for instance from 40 to 80,
        // so the sign decides which way it spins.
        const double turn = scene.game.looks.whole(-60, 60);
        scene.fxManager->spawnFX({.preset = "goldTile",
                                  .x = graphic->x + spark.x,
                                  .y = graphic->y + spark.y,
                                  .delay = sparkDelays[i],
                                  .rotation = sprites::Keys{turn, 2 * turn}});
    }
}

void Earth::endSparkle() {
    lasting.cancelAll();
    // Cancelling may catch the overlay halfway through its brightening, so the dull value is set
    // by hand.
    if (goldOverlay) goldOverlay->exposure = dullExposure;
}

// The amount is in tiles and chunks in pieces: with 3 pieces, 1 sends 3 chunks and -1 takes the
// same 3 back.
void Earth::score(int ammount) const {
    scene.game.bus.send(GameScore{
        .type = ScoreType::gold, .owner = ScoreOwner::collected, .ammount = ammount, .chunks = ammount * gold});
}

void Earth::payGold(double feedbackDelay) {
    if (!gold) return;
    isCollected = true;
    score(1);
    scene.digger->talk(Voice::happy, 0.8);
    spawnChunks("gold");
    timers.newTimer(550, [this] { playSound(dirt_audioData::itmGoldCollect, {}); });
    timers.newTimer(feedbackDelay, [this] {
        // Shows the value and not the number of pieces: 3 pieces read as +15.
        scene.uiManager->collectFeedback({.text = std::string("+").append(std::to_string(gold * goldPerPiece)),
                                          .type = "gold",
                                          .x = graphic->x,
                                          .y = graphic->y});
    });
}

void Earth::restore(int keyframe) {
    // Read first, because the base class may overwrite the flag. A rewind past the collecting
    // takes the tile off the score, one to a moment after it puts it back, and no change sends
    // nothing.
    const bool wasCollected = isCollected;
    Rewinds::restore(keyframe);
    if (isCollected != wasCollected) score(isCollected ? 1 : -1);
}

void Earth::play(bool isSinking) {
    keepForUndo();
    earth->setSequence(isSinking ? looks[index - 1].sink : looks[index - 1].rise);
    earth->play();
}

// Answers whether the tile gave way just now, so that a caller can leave out its own part of the
// movement if not.
bool Earth::sink() {
    if (isSteppedOn || gold || breaking != Breaking::no) return false;
    isSteppedOn = true;
    play(true);
    return true;
}

void Earth::stepOff(Occupant&) {
    // Only a tile that sink() pressed down has to rise, so gold stays still here too.
    if (!isSteppedOn) return;
    isSteppedOn = false;
    play(false);
}
