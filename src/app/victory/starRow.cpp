/*
 * Builds the three stars and the crown, and changes them either in motion or at once. The motions
 * run on the timers of the count, which a tap can cancel, and the methods that show a finished
 * pose then put the row where the motion would have ended. The two must therefore agree on their
 * end values. No separate record is kept of what was won: it is read from the crown's visibility
 * and the stars' frames.
 */
#include "victory/starRow.h"

namespace {

constexpr double spacing = 84, tilt = 8, crownedSpacing = 92, crownedTilt = 12;
constexpr double crownScale = 1.05, crownY = -2;
constexpr double crownDelay = 50; // ms
constexpr int middle = 1;

} // namespace

StarRow::StarRow(ShowKit& kit, Group& roller) : kit(kit) {
    // The middle star goes in last, so it lies over its neighbours. Star 0 gets side -1, and so x
    // = -84, y = 12, scale 0.9 and a tilt of -8 degrees.
    for (const int i : {0, 2, middle}) {
        const int side = i - middle;
        stars[i] = putInto(roller, kit.assets.newSprite("star"), {side * spacing, side ? 12.0 : 4.0}, side ? 0.9 : 1);
        stars[i]->rotation = side * tilt;
    }
    crown = putInto(roller, std::make_shared<Group>(), {0, crownY}, crownScale);
    putInto(*crown, kit.assets.newImage("crown"));
    putInto(*crown, kit.assets.newImage("twinkle", 0.6), {-58, -48});
    putInto(*crown, kit.assets.newImage("twinkle", 0.5), {64, -42});
    crownGlow = putInto(*crown, kit.assets.newImage("crownGlow"));
    crownFx = putInto(roller, kit.assets.newSprite("crownFx"));
    crownFx->blend = Blend::add;
    crown->isVisible = crownFx->isVisible = false;
}

void StarRow::enter() {
    for (int i = 0; i < starCount; ++i) {
        Ref<DisplayObject> object = stars[i];
        // A crown from an earlier win has to be shown before this call, or the plain star enters
        // here.
        if (i == middle && wearsCrown()) object = crown;
        kit.entrances.pop(object, WithWoosh::yes, {.from = 20});
        kit.entrances.wait(shortStep);
    }
}

void StarRow::fill(int star) { playFromStart(*stars[star]); }

void StarRow::fillAndRing(int star) {
    fill(star);
    // The sound's variants count from 1, so star 0 plays variant 1.
    kit.playAfter(300, victoryAudioData::starCount, star + 1);
}

void StarRow::awardCrown() {
    Timers& timers = kit.count;
    timers.newTimer(crownDelay, [this] { playFromStart(*crownFx); });
    timers.newTransition(
        crownFx, {.time = 210, .delay = crownDelay, .y = -40, .xScale = 1.6, .yScale = 2, .transition = outQuad});
    // With the delay of 50, the middle star fades from 50 to 260 ms, the crown pops up at 170, and
    // the outer stars make room from 190 to 400. The star only turns transparent and keeps its
    // frame, so `fullStars` still counts it.
    timers.newTransition(stars[middle], {.time = 210, .delay = crownDelay, .alpha = 0, .transition = outExpo});
    for (const int side : {-1, 1}) {
        timers.newTransition(stars[middle + side], {.time = 210,
                                                    .delay = crownDelay + 140,
                                                    .x = side * crownedSpacing,
                                                    .rotation = side * crownedTilt,
                                                    .transition = outQuad});
    }
    timers.newTimer(crownDelay + 120, [this] { popCrown(); });
}

void StarRow::popCrown() {
    Timers& timers = kit.count;
    const auto move = [&](double delay, double time, double drop, double wide, double high, Ease ease) {
        timers.newTransition(crown, {.time = time,
                                     .delay = delay,
                                     .y = crownY + drop,
                                     .xScale = wide * crownScale,
                                     .yScale = high * crownScale,
                                     .transition = ease});
    };
    Rest{crownY, tinyScale, tinyScale}.applyTo(*crown);
    // The crown shoots up, thin and tall, until 210 ms and hangs there until 330. It drops,
    // flattened, until 498 and settles by 582. No move starts before the last one has ended, as
    // they change the same values. The last must end at the plain crown scale and height, the pose
    // of `showCrown`.
    move(0, 210, -20, 0.85, 1.2, outExpo);
    move(330, 168, 5, 1.1, 0.9, inExpo);
    move(498, 84, 0, 1, 1, outQuad);
    timers.newTransition(crownGlow, {.time = 300, .delay = 210, .alpha = 0, .transition = outQuad});
    timers.newTransition(crownFx, {.time = 210, .delay = 290, .alpha = 0});
}

void StarRow::awardCrownAndRing() {
    awardCrown();
    kit.playAfter(crownDelay + 500, victoryAudioData::awardCrown);
}

void StarRow::showCrown() {
    Rest{crownY, crownScale, crownScale}.applyTo(*crown);
    crownGlow->isVisible = crownFx->isVisible = stars[middle]->isVisible = false;
    // The same places and tilts that `awardCrown` moves the outer stars to. Change them together.
    for (const int side : {-1, 1}) {
        stars[middle + side]->x = side * crownedSpacing;
        stars[middle + side]->rotation = side * crownedTilt;
    }
}

int StarRow::fullStars() const {
    // A star that is still playing counts only from the moment it reaches its last frame.
    return int(
        std::ranges::count_if(stars, [](const Ref<Sprite>& star) { return star->frame() == star->numFrames(); }));
}
