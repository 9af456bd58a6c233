/*
 * Collects the entrances of a show and plays them on one schedule. Each added object is hidden and
 * stored with its resting state, its start time and the move that brings it in. `play` turns the
 * list into timers, and `finish` drops these and puts every object straight to rest. `popIn` is
 * the hop used by `pop`, and can also run on other timers.
 */
#include "victory/entrances.h"

#include "core/game.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

constexpr double wooshDelay = 150;                 // ms
constexpr double firstPitch = 100, pitchStep = 10; // percent

} // namespace

void Rest::applyTo(DisplayObject& object) const {
    object.isVisible = true;
    object.y = y;
    object.xScale = xScale;
    object.yScale = yScale;
}

void popIn(Timers& timers, const Ref<DisplayObject>& object, const Hop& hop) {
    const Rest rest = Rest::of(*object);
    Rest{rest.y + hop.from, tinyScale, tinyScale}.applyTo(*object);

    struct Leg {
        double time, rise, wide, high;
        Ease ease;
        std::function<void()> onEnd;
    };
    const Leg legs[] = {
        {210, hop.height, 0.9, 1.2, outExpo, hop.onTop},
        {168, 0, 1, 1, inExpo, {}},
        {84, -hop.sink, 1.2, 0.8, outExpo, hop.onSquashed},
        {168, 0, 1, 1, inOutExpo, hop.onEnd},
    };
    double delay = 0;
    for (const Leg& leg : legs) {
        timers.newTransition(object, {.time = leg.time,
                                      .delay = delay,
                                      .y = rest.y - leg.rise,
                                      .xScale = rest.xScale * leg.wide,
                                      .yScale = rest.yScale * leg.high,
                                      .transition = leg.ease,
                                      .onEnd = leg.onEnd});
        delay += leg.time;
    }
}

Entrances::Entrances(Game& game) : game(game), timers(game.timeline) {}

// The resting state is read now, so the object must already have its final place and size.
void Entrances::add(const Ref<DisplayObject>& object, WithWoosh woosh, std::function<void()> move) {
    object->isVisible = false;
    list.push_back({object, Rest::of(*object), start, woosh, std::move(move)});
}

void Entrances::pop(const Ref<DisplayObject>& object, WithWoosh woosh, Hop hop) {
    add(object, woosh, [this, object, hop = std::move(hop)] { popIn(timers, object, hop); });
}

void Entrances::show(const Ref<DisplayObject>& object) {
    add(object, WithWoosh::no, [] {});
}

void Entrances::widen(const Ref<DisplayObject>& object) {
    add(object, WithWoosh::no, [this, object] {
        const double full = std::exchange(object->xScale, tinyScale);
        timers.newTransition(object, {.time = 600, .xScale = full, .transition = outBack});
    });
}

// Ends at an x scale of 1 whatever the resting scale, unlike `widen`.
void Entrances::stretch(const Ref<DisplayObject>& object) {
    add(object, WithWoosh::no, [this, object] {
        object->xScale = tinyScale;
        timers.newTransition(object, {.time = 442, .xScale = 1.1, .transition = outExpo});
        timers.newTransition(object, {.time = 200, .delay = 442, .xScale = 1, .transition = inOutQuad});
    });
}

// The timers refer to elements of `list`, so nothing may be added afterwards. `then` runs at the
// final `start`, which is why callers end with a wait that lets the last move finish.
void Entrances::play(std::function<void()> then) {
    double pitch = firstPitch;
    for (const Entrance& entrance : list) {
        timers.newTimer(entrance.start, [&entrance] {
            entrance.object->isVisible = true;
            entrance.move();
        });
        if (entrance.woosh == WithWoosh::no) continue;
        timers.newTimer(entrance.start + wooshDelay, [this, pitch] {
            game.audioManager->playSound({.cue = victoryAudioData::wooshAppear, .pitch = pitch});
        });
        pitch += pitchStep;
    }
    timers.newTimer(start, std::move(then));
}

void Entrances::finish() {
    // Cancelling comes first, or running transitions would move the objects again. It also drops a
    // pending `then`.
    timers.cancelAll();
    for (const Entrance& entrance : list) entrance.rest.applyTo(*entrance.object);
}
