// How the things on the victory scroll come in, one after the other.
#pragma once

#include "display/timeline.h"

class Game;

constexpr double tinyScale = 0.0001;
constexpr double shortStep = 42, longStep = 126; // ms between entrances

/// Where a thing rests, and at which scale.
struct Rest {
    double y, xScale, yScale;
    static Rest of(const DisplayObject& object) { return {object.y, object.xScale, object.yScale}; }
    /// Shows the object in this pose.
    void applyTo(DisplayObject& object) const;
};

struct Hop {
    double height = 30;
    double from = 30; ///< how far below its place the thing starts
    double sink = 0;  ///< how far below its place it is squashed
    std::function<void()> onTop{}, onSquashed{}, onEnd{};
};

/// The object springs out of nothing, lands, squashes and settles in the pose that it has now. That takes 630 ms.
void popIn(Timers& timers, const Ref<DisplayObject>& object, const Hop& hop = {});

enum class WithWoosh { no, yes };

/// A list of entrances. Each object is added in its pose of rest, and is hidden until its turn.
class Entrances {
public:
    explicit Entrances(Game& game);

    /// Whatever is added next comes so many ms later.
    void wait(double ms) { start += ms; }
    void pop(const Ref<DisplayObject>& object, WithWoosh woosh = WithWoosh::no, Hop hop = {});
    void show(const Ref<DisplayObject>& object);
    void widen(const Ref<DisplayObject>& object);
    /// Shoots past its width and comes back.
    void stretch(const Ref<DisplayObject>& object);

    /// `then` comes where one more entrance would.
    void play(std::function<void()> then);
    /// Puts everything at rest at once, and drops the `then` of `play`.
    void finish();

private:
    struct Entrance {
        Ref<DisplayObject> object;
        Rest rest;
        double start;
        WithWoosh woosh;
        std::function<void()> move;
    };
    void add(const Ref<DisplayObject>& object, WithWoosh woosh, std::function<void()> move);

    Game& game;
    Timers timers;
    std::vector<Entrance> list;
    double start = 0;
};
