// Two clocks for panels: one counts its own seconds, the other reads the calendar. And who tells that it has jumped.
#pragma once

#include "core/dropShadowText.h"
#include "core/timeStampUtility.h"
#include "display/timeline.h"

/// Calls when the time of day has changed by more than the game has played: the device slept, or its clock was set.
/// A laptop whose lid was shut gives no other sign of it.
class ClockWatch {
public:
    ClockWatch(Engine& engine, std::function<void()> onJump);

private:
    Listeners listeners;
};

/// The time on a clock.
struct MinutesAndSeconds {
    int min = 0, sec = 0;

    /// Adds so many seconds. Only a clock that counts down carries minutes. Returns false when the time has run out.
    [[nodiscard]] bool count(int change);
    /// As m:ss.
    std::string format() const;
};

struct NumberClockOptions {
    std::optional<std::string> completedText{};
    bool isEmbossed = false; ///< at size 50, whatever `fontSize` says
    double fontSize = 50;
    Colour color{};
    double anchorX = 1; ///< of the texts, which are 300 wide and centred
    bool shadow = false;
    Colour shadowColor = rgb(53, 35, 8);
};

/// Shows m:ss.
class NumberClock : public MinutesAndSeconds {
public:
    NumberClock(Engine& engine, const NumberClockOptions& options = {});

    const View view;

    void setClock(int newTotalSec);
    /// Leaves `totalSec` as it is.
    void setClock(int newMin, int newSec);
    void updateClock(int change);

    struct Start {
        int direction = -1;                      ///< seconds a tick
        std::function<void()> callBack{};        ///< once, at zero or at `stopClock`
        std::function<void()> callbackPerLoop{}; ///< after every tick
    };
    void startClock(Start newStart);
    void pauseClock();
    /// A clock that was stopped starts afresh.
    void resumeClock();
    /// Stops without a call, and leaves the text.
    void cancelClock();
    /// Stops at 0:00, calls back, and shows the completed text.
    void stopClock();
    /// Shows the completed text, if there is one.
    void finishClock();

    const std::string& text() const { return counter->text(); }
    int totalSec = 0;
    bool isActive = false;

private:
    void show(const std::string& text);
    void redraw();

    const std::optional<std::string> completedText;
    Ref<Text> counter, counterBack;
    Start start;
    Timers timers;
    Handle clockTimer;
};

struct CountdownOptions {
    std::optional<TimeStamp> targetTimeStamp{}; ///< otherwise ten seconds from now
    bool hasHour = false, hasMin = true, hasSec = true;
    double size = 32;
    Colour color{};
};

/// Shows the time left until a moment as hh:mm:ss, or some of these parts.
class Countdown {
public:
    Countdown(Engine& engine, const CountdownOptions& options);

    DropShadowText displayCounter;
    const View& view = displayCounter.view;

    /// It stops by itself at zero.
    void start();
    void stop() { countTimer.cancel(); }
    bool isActive() const { return countTimer.isPending(); }
    double totalSeconds = 0; ///< left at the last tick

private:
    void update();

    Engine& engine;
    const CountdownOptions options;
    const TimeStamp target;
    Timers timers;
    Handle countTimer;
};
