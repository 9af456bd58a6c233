/*
 * Moves a row of photographs and its two arrows by timed transitions, with pCurrentIndex as the
 * area on show. An area finds its slot by its remainder modulo the number of slots, so three
 * consecutive areas never share one. A step announces its target, slides the slots, changes
 * pCurrentIndex part of the way through and ends by redressing the slot that is needed next, if
 * any. The flags behind isBusy() span these timers. The strip starts out as shrinking, so the
 * arrows answer no tap until exitPolaroid() has finished.
 */
#include "museum/polaroidStrip.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "sprites/mapSheets.h"
#include "sprites/polaroidSheets.h"

namespace {

constexpr int slotCount = 3;
constexpr double pMoveSpeed = 500;                    // ms of a step
constexpr double pDelay = 60;                         // ms by which the photographs beside the next one start later
constexpr double pRotateMax = 15, pRotateSmall = 1.5; // degrees

constexpr double hiddenScale = 0.001;
constexpr double arrowHop = 25;
constexpr double arrowGrowth = 150, arrowSettling = 80; // ms

bool isArea(int area) { return area >= 1 && area <= areaCount; }

} // namespace

PolaroidStrip::PolaroidStrip(Game& game, Params given)
    : game(game),
      params(std::move(given)),
      pCurrentIndex(params.area),
      timers(game.timeline),
      arrowTimers(game.timeline) {
    for (const sprites::MapWorld& world : sprites::mapWorlds) mapSheets.push_back(game.spriteLoader->get(world.sheet));
    for (int i = 0; i < slotCount; ++i) view->insert(slots.emplace_back(game).view);

    // The window is centred on the opening area but kept inside the row. With five areas, area 1
    // gives 1 to 3, area 3 gives 2 to 4, and area 5 gives 3 to 5.
    const int pStartIndex = std::clamp(pCurrentIndex - 1, 1, areaCount - slotCount + 1);
    for (int area = pStartIndex; area < pStartIndex + slotCount; ++area) {
        Polaroid& polaroid = slotOf(area);
        polaroid.dress(area, mapSheets[area - 1]);
        polaroid.view->x = xOf(polaroid, pCurrentIndex);
    }
    addArrow(-1);
    addArrow(1);
}

// On a screen 640 wide, area 4 lies 640 to the right of its rest while area 3 is on show.
double PolaroidStrip::xOf(const Polaroid& polaroid, int areaOnShow) const {
    return polaroid.rest.x + (polaroid.area - areaOnShow) * game.screen.visible.width();
}

// A second call does nothing, because isEnter is already false. The strip stays busy for 500 + 150
// = 650 ms after the shrinking, until the arrows have grown.
void PolaroidStrip::exitPolaroid() {
    if (!std::exchange(isEnter, false)) return;
    current().shrink([this] {
        constexpr double delay = 500;
        popArrowsIn(delay);
        // After a step that began meanwhile the arrows are there already.
        if (pCurrentIndex != params.area) isShrinking = false;
        else timers.newTimer(delay + arrowGrowth, [this] { isShrinking = false; });
    });
}

void PolaroidStrip::enterPolaroid() {
    if (!std::exchange(isEnter, true)) current().grow();
}

// This refuses a step past either end or after leaving, but does not ask isBusy(). The arrows ask
// it themselves, so a caller in code can step while the strip still counts as shrinking.
void PolaroidStrip::movePolaroids(int direction) {
    const int target = pCurrentIndex + direction;
    if (isLeaving || !isArea(target)) return;
    isStepping = true;
    // The owner hears of the target about 333 ms before pCurrentIndex changes. Until then
    // current() is still the old photograph.
    params.onAreaChange(target);

    for (Polaroid& polaroid : slots) {
        const bool isTarget = polaroid.area == target;
        const double delay = isTarget ? 1 : pDelay;
        // The next photograph gets a slight random tilt, the others lean away from it. With target
        // 3, area 2 turns to -15 and area 4 to 15 degrees.
        const double tilt = isTarget ? game.looks.whole(-pRotateSmall, pRotateSmall)
                                     : std::copysign(pRotateMax, polaroid.area - target);
        polaroid.slides.newTransition(
            polaroid.view, {.time = pMoveSpeed, .delay = delay, .x = xOf(polaroid, target), .transition = outQuad});
        polaroid.slides.newTransition(
            polaroid.view, {.time = pMoveSpeed, .delay = delay + 50, .rotation = tilt, .transition = outQuad});
    }
    timers.newTimer(pMoveSpeed * 2 / 3, [this, target, direction] {
        pCurrentIndex = target;
        for (const Arrow& arrow : arrows) {
            if (!isArea(target + arrow.direction)) popOut(arrow, 0);
        }
        popArrowsIn(50);
        // This fires about 583 ms into the step. The slowest sideways slide is over at 60 + 500 =
        // 560 ms, so the photograph to be redressed is out of view by then.
        timers.newTimer(pMoveSpeed / 2, [this, direction] { endStep(direction); });
    });
}

// Prepares the area after the next in the same direction. After a step from 2 to 3 with areas 1 to
// 3 in the slots, area 4 falls to the slot that holds area 1, which is redressed. At the end of
// the row, or if the slot is already right, the step is over at once.
void PolaroidStrip::endStep(int direction) {
    const int next = pCurrentIndex + direction;
    const bool isReady = !isArea(next) || slotOf(next).area == next;
    if (isReady) {
        isStepping = false;
        return;
    }
    cyclePolaroid(next);
    timers.newTimer(250, [this] { isStepping = false; });
}

void PolaroidStrip::cyclePolaroid(int area) {
    Polaroid& polaroid = slotOf(area);
    // A slide still running would overwrite the position and rotation set below.
    polaroid.slides.cancelAll();
    polaroid.dress(area, mapSheets[area - 1]);
    polaroid.view->x = xOf(polaroid, pCurrentIndex);
    polaroid.view->rotation = (area - pCurrentIndex) * pRotateMax;
}

void PolaroidStrip::addArrow(int direction) {
    const Box& visible = game.screen.visible;
    const Ref<Image> image = game.spriteLoader->get(sprites::polaroid).newImage("arrow");
    // Room is what lies between two arrow widths and the photograph. With a view from 0 to 640, a
    // photograph 400 wide and an arrow of 50, it is 120 - 100 = 20, so the arrow's middle stands
    // 50 + 2 - 10 = 42 from the edge.
    const double room = (visible.width() - current().width()) / 2 - (visible.left + 2 * image->width());
    const double fromEdge = image->width() + room / 10 - 10;
    image->x = direction < 0 ? visible.left + fromEdge : visible.right - fromEdge;
    image->y = arrowY = current().rest.y - image->height() / 3;
    // The sign mirrors the one picture for the left arrow, so every later xScale has to carry the
    // direction too.
    image->xScale = direction * hiddenScale;
    image->yScale = hiddenScale;
    image->isVisible = false;
    const auto answers = [this] { return !isBusy() && params.mayStep(); };
    arrowNames.emplace_back(game, direction < 0 ? "leftArrow" : "rightArrow", image, answers);
    image->onTouch = [this, direction, answers](const Touch& touch) {
        if (touch.phase == Phase::ended && answers()) movePolaroids(direction);
        return true;
    };
    view->insert(image);
    arrows.push_back({image, direction});
}

void PolaroidStrip::popArrowsIn(double delay) {
    if (isLeaving) return;
    for (const auto& [image, direction] : arrows) {
        if (image->isVisible || !isArea(pCurrentIndex + direction)) continue;
        // Set before the delay runs out, so that a second call meanwhile skips this arrow and does
        // not animate it twice.
        image->isVisible = true;
        arrowTimers.newTransition(image, {.time = arrowGrowth,
                                          .delay = delay,
                                          .y = arrowY - arrowHop,
                                          .xScale = 1.1 * direction,
                                          .yScale = 1.3,
                                          .transition = outQuad});
        arrowTimers.newTransition(image, {.time = arrowSettling,
                                          .delay = delay + arrowGrowth,
                                          .y = arrowY,
                                          .xScale = direction,
                                          .yScale = 1,
                                          .transition = inOutQuad});
    }
}

void PolaroidStrip::popOut(const Arrow& arrow, double delay) {
    const Ref<Image>& image = arrow.image;
    if (image->yScale == hiddenScale) { // it has not come in yet, and must not flash up
        image->isVisible = false;
        return;
    }
    arrowTimers.newTransition(image, {.time = arrowSettling,
                                      .delay = delay,
                                      .y = arrowY - arrowHop,
                                      .xScale = 1.1 * arrow.direction,
                                      .yScale = 1.3,
                                      .transition = outQuad});
    // The arrival in reverse, 80 ms up and then 150 ms down to nothing. Hiding it at the end lets
    // popArrowsIn() pick it again.
    arrowTimers.newTransition(image, {.time = arrowGrowth,
                                      .delay = delay + arrowSettling,
                                      .y = arrowY,
                                      .xScale = hiddenScale * arrow.direction,
                                      .yScale = hiddenScale,
                                      .transition = inOutQuad,
                                      .onEnd = [image] { image->isVisible = false; }});
}

void PolaroidStrip::fadeArrowsOut() {
    // The flag comes first, so that a timer still pending cannot bring arrows in again. Cancelling
    // then stops growths that would work against popOut().
    isLeaving = true;
    arrowTimers.cancelAll();
    for (const Arrow& arrow : arrows) popOut(arrow, 300);
}
