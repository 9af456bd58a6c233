/*
 * Turns gears between open and closed on one repeating timer. With each beat GearManager steps the
 * index of its gears; a gear warns at 4 and 5 and turns at 6. The turn runs on the gear's own
 * timers, which move the front picture, swap the cell info and crush a digger in the cell. For
 * sound the manager gives the nearest warming gears a channel, which they use up on the next beat.
 * After undo a half-done turn is taken up from the record and the play time.
 */
#include "tiles/gear.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "sound/audioManager.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/hearing.h"

namespace {

constexpr double beatPeriod = 551; // ms
// Turning sets the index back to 1, so a gear turns on every fifth beat, after 5 * 551 = 2755 ms.
constexpr int turningBeat = 6;
constexpr double turnTime = 350; // until the cell changes; the picture takes longer
constexpr double motionTime = 500;
constexpr int audibleGears = 2;

constexpr GridInfo openInfo{.fxTint = {255, 200, 200}, .surfaceTint = {255, 236, 236}};
constexpr GridInfo closedInfo{.isClosedTop = true,
                              .isClosedLeft = true,
                              .isClosedRight = true,
                              .showInvalid = true,
                              .fxTint = {61, 48, 71},
                              .surfaceTint = {190, 186, 193}};

} // namespace

Gear::Gear(Scene& scene, const TileKind& kind, GridCell start)
    : Rewinds(scene, kind, start),
      back(newSprite(sprites::tiles4, "gearClosed_back", 1.1)),
      front(newSprite(sprites::tiles4, "gearClosed_front", 1.1)) {
    isOpen = properties().state == "Open";
    index = properties().index;
    gridInfo = isOpen ? openInfo : closedInfo;
    setGraphic({back});
    replay.add(front);
    back->yScale /= 1.1;
    scene.viewManager->insertObject(back, ViewLayer::gameSpaceBack, sortOrder());
    scene.worldManager->gearManager.registerGear(*this);
}

void Gear::show() {
    Tile::show();
    front->x = back->x;
    front->y = back->y;
    play(isOpen ? Motion{"gearOpen_back", "gearOpen_front"} : Motion{"gearClosed_back", "gearClosed_front"});
    placeFront(isOpen);
}

void Gear::setShown(bool isShown) {
    Tile::setShown(isShown);
    front->isVisible = isShown;
    graphic->body->setActive(isShown && !isOpen); // Debris falls through an open gear.
}

/// Whatever passes through an open gear is drawn between its back and its front.
void Gear::placeFront(bool isOver) {
    scene.viewManager->insertObject(front, isOver ? ViewLayer::gameSpaceOver : ViewLayer::gameSpace, sortOrder());
}

// Frames count from 1, and from is a share below 1: at 0.4 a sequence of 10 frames starts at frame
// 5.
void Gear::play(const Motion& motion, double from) {
    for (const auto& [sprite, sequence] : {std::pair{back, motion.back}, {front, motion.front}}) {
        sprite->setSequence(sequence);
        sprite->setFrame(1 + int(from * sprite->numFrames()));
        sprite->play();
    }
}

void Gear::beat() {
    if (breaking != Breaking::no) return;
    index = index < turningBeat ? index + 1 : 1;
    if (index < 4) return;
    keepForUndo();
    if (index == turningBeat) {
        index = 1;
        turnedAt = scene.playTime;
        return turn(0);
    }
    play(isOpen ? Motion{"gearPreClose_back", "gearPreClose_front"} : Motion{"gearPreOpen_back", "gearPreOpen_front"});
    if (index == 5) soundTurn();
}

// All is timed from the start of the turn: taken up 200 ms into it, the motion starts at 200 / 500
// = 0.4 and the state swaps 150 ms later.
void Gear::turn(double elapsed) {
    play(isOpen ? Motion{"gearClosing_back", "gearClosing_front"} : Motion{"gearOpening_back", "gearOpening_front"},
         elapsed / motionTime);
    timers.newTimer((isOpen ? 50 : 325) - elapsed, [this, isOver = !isOpen] { placeFront(isOver); });
    timers.newTimer(turnTime - elapsed, [this] { swapState(); });
    // The swap is still to come, so isOpen tells the state before the turn, and only a closing
    // gear goes on.
    if (!isOpen) return;
    // The digger may have been entering the cell as it closed, so it is checked twice more.
    for (const double moment : {500, 750}) timers.newTimer(moment - elapsed, [this] { crushDigger(); });
}

void Gear::swapState() {
    isOpen = !isOpen;
    turnedAt = -1;
    graphic->body->setActive(!isOpen);
    if (!isOpen) {
        play({"gearClosed_back", "gearClosed_front"});
        crushDigger();
    }
    // The info changes while the gear is out of the grid, so that it leaves under the old info and
    // enters under the new.
    leaveGrid();
    gridInfo = isOpen ? openInfo : closedInfo;
    enterGrid();
}

void Gear::crushDigger() const {
    Digger& digger = *scene.digger;
    if (digger.posX != posX || digger.posY != posY || !digger.isAlive) return;
    digger.sendCommand(Digger::dying, {.dType = DeathType::crush, .dCause = DeathCause::gear});
}

void Gear::restore(int keyframe) {
    Rewinds::restore(keyframe);
    // The record holds isOpen but not the cell info, so that is derived anew. Dropping the channel
    // keeps the gear silent until it warms again.
    gridInfo = isOpen ? openInfo : closedInfo;
    channel = 0;
}

void Gear::resume() {
    if (turnedAt >= 0 && breaking == Breaking::no) turn(scene.playTime - turnedAt);
}

void Gear::soundTurn() {
    if (!channel) return;
    const int delay = isOpen ? scene.game.looks.whole(1, 10) : scene.game.looks.whole(11, 21);
    // The channel is copied into the timer, because the member is cleared before the timer runs.
    timers.newTimer(delay, [this, where = Channel{channel}] {
        playSound(isOpen ? gear_audioData::gearWallClose : gear_audioData::gearWallOpen, where);
    });
    channel = 0;
}

GearManager::GearManager(Scene& scene) : scene(scene), timers(scene.game.tnt) { scene.rewindManager->join(*this); }

void GearManager::startGears() {
    timers.cancelAll();
    if (!gears.empty()) timers.newTimer(beatPeriod, forever, [this] { beat(); });
}

/// After undo the next beat comes late, so that the player has a moment to look around.
void GearManager::resume() {
    timers.cancelAll();
    // startGears waits a period of its own, so the first beat comes after 2 * 551 = 1102 ms.
    timers.newTimer(beatPeriod, [this] { startGears(); });
}

void GearManager::beat() {
    warming.clear();
    for (Gear* gear : gears) {
        gear->beat();
        if (gear->isWarming()) warming.push_back(gear);
    }
    keepAudible(warming, scene.viewManager->camera);
    // The nearest come first by now. The minimum lets the list only shrink; a plain resize would
    // pad a shorter one with null pointers.
    warming.resize(std::min<std::size_t>(warming.size(), audibleGears));
    for (Gear* gear : warming) {
        gear->channel =
            scene.game.audioManager->playSound({.cue = tileAudioData::gearWallClose, .object = gear->graphic});
    }
}

namespace tiles {
extern constexpr TileKind gear{
    .name = "gear",
    .breakSound = gear_audioData::tileStoneBreak,
    .chunkType = "gear",
    .make = create<Gear>,
};
} // namespace tiles
