/*
 * Counts seconds on a text label. startClock draws the stored time and then calls updateClock
 * every 1000 ms, until count answers false and stopClock resets the clock and calls back. The time
 * has to be set before the start.
 */
#include "stageSelect/timerClass.h"

#include "art/shapes.h"
#include "engine/engine.h"

namespace older {

Timer::Timer(Engine& engine)
    : counter(engine, "99:99",
              {.fontSize = 40,
               .width = 300,
               .color = yellow,
               .shadowColor = brown,
               .shadowOffsetX = 2,
               .strokeColor = brown}),
      timers(engine.timeline) {
    counter.setAnchor(1, 0.5);
}

void Timer::setClock(int newTotalSec) {
    totalSec = newTotalSec;
    setClock(totalSec / 60, totalSec % 60);
}

void Timer::setClock(int newMin, int newSec) {
    min = newMin;
    sec = newSec;
}

void Timer::startClock(int step, std::function<void()> newCallBack) {
    callBack = std::move(newCallBack);
    updateClock(0);
    view->isVisible = true;
    timers.cancelAll();
    timers.newTimer(1000, forever, [this, step] { updateClock(step); });
    isActive = true;
}

void Timer::updateClock(int step) {
    if (!count(step)) stopClock();
    // Formatted after a possible stop, so a time that the callback has set shows at once.
    counter.setText(format());
}

void Timer::stopClock() {
    timers.cancelAll();
    isActive = false;
    setClock(0, 0);
    // At 0:00 count(0) has to answer true, or updateClock and stopClock would call each other
    // without end.
    updateClock(0);
    const std::function<void()> call = callBack; // A copy, since a new start inside the call replaces it.
    if (call) call();
}

} // namespace older
