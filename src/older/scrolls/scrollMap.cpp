/*
 * Scrolls a long paper under a fixed top roll, while the bottom roll hangs on the end of the paper
 * and moves with it. Opening and closing are scrolls to a given position, framed by `startRolling`
 * and `restIn` of the base. Apart from these, a check that runs on the frames compares positions
 * and turns the top roll to match, whether a finger or the code moves the paper.
 */
#include "scrolls/scrollMap.h"

#include "art/hud_gameplay_data.h"
#include "sound/audioManager.h"
#include "victory/showKit.h"

namespace older {

namespace {

// The rows must be a multiple of those in an image: 36 / 4 gives nine images, and a remainder
// would leave the end of the paper bare.
constexpr int rows = 36, spareRows = 5, rowsPerImage = 4;
constexpr double rowHeight = 120, paperWidth = 683;

constexpr int tickUpdate = 5;        // frames between two checks of the roll
constexpr double restingWay = 1;     // units between two checks, up to which the paper counts as still
constexpr double normalWay = 10;     // the same, at which the roll turns at its own speed
constexpr double deadZone = 10;      // units at the top, in which the roll doesn't turn
constexpr double scrollPause = 1000; // ms between two rustles

} // namespace

// The paper's height is set before the container that scrolls it, which needs it. At scale 1 it is
// 36 * 120 = 4320.
ScrollMap::ScrollMap(Game& game, const ScrollMargins& margins, double scale)
    : RolledPage(game, margins),
      scale(scale),
      paperHeight(rows * rowHeight * scale),
      midContainer(game, {.width = game.screen.visible.width(),
                          .height = game.screen.visible.height() - margins.topSpacing - margins.botSpacing -
                                    topRoll.view->height(),
                          .scrollHeight = paperHeight,
                          .canBounce = false}),
      timers(game.tnt),
      listeners(game.bus) {
    Group& content = *midContainer.content;
    const double middle = game.screen.visible.width() / 2;
    const Size image{paperWidth * scale, rowsPerImage * rowHeight * scale};
    for (int i = 0; i < rows / rowsPerImage; ++i) {
        // Images are placed by their middle. At scale 1 each is 480 high, so the first is at 240
        // and the ninth at 4080, ending at 4320.
        putInto(content, hud_gameplay_data::newMapBack(game, image), {middle, (i + 0.5) * image.height});
    }
    putInto<Group>(content, contents_group, {middle, 0});
    putInto<Group>(content, btmRoll.view, {middle, paperHeight});

    // The window starts inside the top roll, a quarter of its height above its middle, so the
    // paper disappears behind the roll and not at a visible edge.
    const double windowTop = topRoll.view->y - topRoll.view->height() / 4;
    putInto<Group>(*view, midContainer.view, {0, windowTop + midContainer.view->height() / 2});
    // After the paper and before the roll, so that the shadow falls on the one and lies under the
    // other.
    view->insert(shadow);
    view->insert(topRoll.view);
    listeners.listen<Frame>([this](const Frame&) { onScroll(); });
}

void ScrollMap::setScrollSize() {
    // Five rows more than the paper has. At scale 1 that makes 41 * 120 = 4920, so the paper can
    // be scrolled 600 further.
    midContainer.scrollHeight = (rows + spareRows) * rowHeight * scale;
    closedHeight = -paperHeight / 2 + btmRoll.view->height();
}

// Starts no turning itself, as the check on the frames does that. On arrival the page rests in the
// state that it had.
void ScrollMap::animate_scroll(double y, double time) {
    isBusy = true;
    midContainer.scrollTo(y, time, [this] { restIn(state); });
}

void ScrollMap::animate_open(double y, double time, double delay) {
    contents_group->isVisible = true;
    animate(ScrollState::open, y, time, delay);
}

void ScrollMap::animate_closed(double time, double delay) { animate(ScrollState::closed, closedHeight, time, delay); }

void ScrollMap::animate(ScrollState goal, double y, double time, double delay) {
    midContainer.scrollTo(midContainer.position(), 0); // An earlier scroll must not arrive during the delay.
    // The values are copied because the scroll starts only after the delay. The goal becomes the
    // state when the paper has arrived.
    startRolling(goal, delay, [=, this] { midContainer.scrollTo(y, time, [this, goal] { restIn(goal); }); });
}

void ScrollMap::jumpTo(ScrollState goal, double y) {
    // A time of 0 puts the paper there without an animation.
    midContainer.scrollTo(y, 0);
    restIn(goal);
}

void ScrollMap::onScroll() {
    if (++tickCount < tickUpdate) return;
    tickCount = 0;
    const double y = midContainer.position();
    // Stores the new position while taking the way since the last check.
    const double scrollAmmount = y - std::exchange(scrollLast, y);
    // A way of 15 gives speed 1.5. A way of 3 would give 0.3 and is raised to 0.5.
    topRoll.setSpeed(std::clamp(std::abs(scrollAmmount) / normalWay, 0.5, 2.5));
    if (std::abs(scrollAmmount) <= restingWay) topRoll.pause();
    else if (y < -deadZone) turn(scrollAmmount < 0 ? Turn::up : Turn::down);
}

void ScrollMap::turn(Turn direction) {
    // A roll that already turns this way goes on undisturbed. That includes the single turn from
    // `startRolling`; if the paper still moves when it has ended, a later check starts the endless
    // one.
    if (topRoll.turn() == direction && topRoll.isPlaying()) return;
    topRoll.keepTurning(direction);
    // Limits only the sound. The roll has already changed its direction.
    if (resetScrollSound.isPending()) return;
    // The empty timer serves as a clock: while it is pending, no further rustle plays.
    resetScrollSound = timers.newTimer(scrollPause, [] {});
    using namespace stageSelectAudioData;
    game.audioManager->playSound({.cue = direction == Turn::up ? scrollClose : scrollOpen});
}

} // namespace older
