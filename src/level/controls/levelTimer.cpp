/*
 * Counts a time level down and kills the digger at zero. No countdown is stored: the seconds left
 * follow from the scene's play time, the start time and the allowance, so undo needs just the last
 * two. `update` compares the result with the figure on show and redraws on a change.
 */
#include "controls/levelTimer.h"

#include "controls/hudEvents.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"

#include <algorithm>

namespace {

constexpr int initialTime = 16; // s
constexpr int fewSeconds = 10;
// On a phone, clock and figures just fit between the shield and the first chest.
constexpr double iconScale = 0.7;
constexpr double figuresWidth = 92; // units
constexpr Colour red = rgb(255, 102, 102);

} // namespace

LevelTimer::LevelTimer(Scene& scene, double x, double y)
    : scene(scene), listeners(scene.game.bus), timers(scene.game.tnt), counter(scene.game, "", {.fontSize = 44}) {
    const Ref<Image> icon = scene.game.spriteLoader->get(sprites::gameInterface).newImage("clockIcon_01", iconScale);
    icon->x = icon->drawnWidth() / 2;
    counter.view->x = icon->drawnWidth() + figuresWidth / 2;
    view->insert(icon);
    view->insert(counter.view);
    view->x = x;
    view->y = y;
    scene.viewManager->insertObject(view, ViewLayer::HUD_LOOK);
    scene.rewindManager->join(*this);
    listeners.listen<TimeExtend>([this](const TimeExtend& event) { seconds += event.valueToAdd; });
}

// Must come before the first `update`: until then the allowance is 0, which counts as time run
// out.
void LevelTimer::initialize() {
    startTime = scene.playTime;
    seconds = initialTime;
    show(seconds);
}

// Cuts off part seconds: 1999 ms count as 1, so the first figure stays for a full second.
int LevelTimer::totalPassed() const { return int((scene.playTime - startTime) / 1000); }

void LevelTimer::update() {
    const int left = secondsLeft();
    if (left != shown) show(left);
    if (left == 0 && scene.digger->isAlive && !scene.hasWon) {
        scene.digger->sendCommand(Digger::dying, {.dCause = DeathCause::moleCrush});
    }
}

void LevelTimer::restore(int keyframe) {
    // Overwrites just the record's part of this object; `shown` is brought up to date by `show`.
    static_cast<LevelTimerRecord&>(*this) = records.at(keyframe);
    show(secondsLeft());
}

void LevelTimer::show(int left) {
    shown = left;
    const std::string rest = std::to_string(left % 60);
    // Pads the seconds to two digits: 65 gives "1:05".
    counter.setText(std::to_string(left / 60) + (rest.size() < 2 ? ":0" : ":") + rest);
    const bool isLate = left < fewSeconds;
    counter.setColor(isLate ? red : Colour{});
    // A shrink still running would work against the new scale.
    timers.cancelAll();
    counter.view->xScale = counter.view->yScale = isLate ? 1.2 : 1;
    timers.newTransition(counter.view, {.time = 300, .xScale = 1, .yScale = 1, .transition = outQuad});
}
