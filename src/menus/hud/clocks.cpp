/*
 * Provides clocks for the screen and a watch for jumps of the calendar. NumberClock counts timer
 * ticks, so it stands still while paused, whereas Countdown works out the rest from the calendar
 * at each tick and so catches up after a delay. Both run on a repeating timer that they cancel or
 * stop before starting another.
 */
#include "hud/clocks.h"

#include "engine/engine.h"

#include <utility>

namespace {

constexpr double tickTime = 1000; // ms

std::string twoDigits(long long number) { return (number < 10 ? "0" : "") + std::to_string(number); }

} // namespace

ClockWatch::ClockWatch(Engine& engine, std::function<void()> onJump) : listeners(engine.bus) {
    const auto ahead = [&engine] { return engine.calendar.time - engine.time() / 1000; };
    listeners.listen<Frame>([ahead, onJump = std::move(onJump), before = ahead()](const Frame&) mutable {
        constexpr double tolerance = 1; // second
        // The calendar's lead over the engine's time stays level while both run alike. If it goes
        // from 100 to 160 seconds, `onJump` runs once, because the new lead is stored at the same
        // time and the next frame compares 160 with 160.
        if (std::abs(ahead() - std::exchange(before, ahead())) > tolerance) onJump();
    });
}

bool MinutesAndSeconds::count(int change) {
    sec += change;
    // A minute is borrowed when the seconds fall below zero: 1:00 less one second becomes 0:59.
    // The result turns false when a downward count reaches 0:00, as from 0:01.
    for (; sec < 0 && min > 0; --min) sec += 60;
    return change >= 0 || min > 0 || sec > 0;
}

std::string MinutesAndSeconds::format() const { return std::to_string(min) + ':' + twoDigits(sec); }

NumberClock::NumberClock(Engine& engine, const NumberClockOptions& options)
    : completedText(options.completedText), timers(engine.timeline) {
    const auto add = [&](const TextStyle& style, const Colour& colour, Point place) {
        const Ref<Text> text = engine.newText("99:99", style);
        text->fill = colour;
        text->anchorX = options.anchorX;
        text->x = place.x;
        text->y = place.y;
        view->insert(text);
        return text;
    };
    TextStyle style{.font = std::string(kv_fonts::title), .size = options.fontSize, .width = 300};
    if (options.shadow) counterBack = add(style, options.shadowColor, {2, 3});
    if (options.isEmbossed) {
        style.size = 50;
        style.emboss = TextStyle::Emboss{.highlight = rgb(53, 35, 8), .shadow = rgb(53, 35, 8)};
    }
    counter = add(style, options.color, {});
}

void NumberClock::setClock(int newTotalSec) {
    totalSec = newTotalSec;
    setClock(totalSec / 60, totalSec % 60);
}

void NumberClock::setClock(int newMin, int newSec) {
    min = newMin;
    sec = newSec;
    redraw();
}

void NumberClock::updateClock(int change) {
    totalSec += change;
    if (!count(change)) stopClock();
    redraw();
}

void NumberClock::startClock(Start newStart) {
    start = std::move(newStart);
    redraw();
    view->isVisible = true;
    // Without this a restart would leave two timers ticking.
    clockTimer.cancel();
    clockTimer = timers.newTimer(tickTime, forever, [this] {
        updateClock(start.direction);
        if (start.callbackPerLoop) start.callbackPerLoop();
    });
    isActive = true;
}

void NumberClock::pauseClock() {
    clockTimer.pause();
    isActive = false;
}

void NumberClock::resumeClock() {
    // With no timer to resume, the clock starts afresh with its last settings; after a cancel
    // these no longer hold the final callback.
    if (!clockTimer.isPending()) return startClock(start);
    clockTimer.resume();
    isActive = true;
}

void NumberClock::cancelClock() {
    std::exchange(clockTimer, {}).cancel();
    isActive = false;
    min = sec = 0;
    start.callBack = nullptr;
}

void NumberClock::stopClock() {
    // The callback is copied first because `cancelClock` clears it.
    const std::function<void()> callBack = start.callBack;
    cancelClock();
    redraw();
    if (callBack) callBack();
    finishClock();
}

void NumberClock::finishClock() {
    if (completedText) show(*completedText);
}

void NumberClock::show(const std::string& text) {
    counter->setText(text);
    if (counterBack) counterBack->setText(text);
}

void NumberClock::redraw() { show(format()); }

Countdown::Countdown(Engine& engine, const CountdownOptions& options)
    : displayCounter(engine, "", {.fontSize = options.size, .color = options.color}),
      engine(engine),
      options(options),
      target(options.targetTimeStamp.value_or(engine.calendar.time + 10)),
      timers(engine.timeline) {
    update();
}

void Countdown::start() {
    stop();
    countTimer = timers.newTimer(tickTime, forever, [this] {
        update();
        if (totalSeconds <= 0) stop();
    });
}

void Countdown::update() {
    totalSeconds = getRealDifferenceInSeconds(target, engine.calendar.time);
    // A passed target counts as zero, and the upper bound keeps the rounding within the integer's
    // range.
    auto left = std::llround(std::clamp(totalSeconds, 0.0, 1e15));
    std::string text;
    const std::pair<bool, int> parts[] = {{options.hasHour, 3600}, {options.hasMin, 60}, {options.hasSec, 1}};
    // A hidden unit passes its share on to the next one shown: 3725 seconds read 01:02:05 with
    // hours, and 62:05 without.
    for (const auto& [isShown, seconds] : parts) {
        if (!isShown) continue;
        text += (text.empty() ? "" : ":") + twoDigits(left / seconds);
        left %= seconds;
    }
    displayCounter.setText(text);
}
