/*
 * Keeps the looks of some display objects as stills on a time line and shows them again for any
 * time. Recording adds a still for each part when one of them has changed, and otherwise lengthens
 * the last span. Showing blends the two spans around the time asked for, which also bridges what
 * thinning has dropped. Spans and stills must stay in step: span i owns the `parts.size()` stills
 * from `i * parts.size()` on.
 */
#include "world/replay.h"

#include "display/sheet.h"
#include "display/skeleton.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::size_t stillsPerStretch = 48;

} // namespace

// Add all parts before the first record, because the number of parts is the stride into `stills`.
// The casts give null for other kinds of object, and the plain pointers live as long as `object`
// does.
void Replay::add(const Ref<DisplayObject>& part) {
    parts.push_back({part, dynamic_cast<Sprite*>(part.get()), dynamic_cast<Skeleton*>(part.get())});
}

// Exact comparison works because both sides were rounded to float in the same way. A loop's moment
// is left out, or a looping skeleton would make a new still every time.
bool Replay::Still::isLike(const Still& other) const {
    const bool playsAlike = animation.data() == other.animation.data() && (isLooping || moment == other.moment);
    return x == other.x && y == other.y && rotation == other.rotation && xScale == other.xScale &&
           yScale == other.yScale && alpha == other.alpha && isVisible == other.isVisible &&
           (playsAlike || (isResting && other.isResting));
}

Replay::Still Replay::stillOf(const Part& part) const {
    const DisplayObject& object = *part.object;
    Still still{float(object.x),
                float(object.y),
                float(object.rotation),
                float(object.xScale),
                float(object.yScale),
                float(object.alpha),
                object.isVisible,
                false,
                isResting,
                {},
                0};
    if (part.sprite) {
        still.animation = part.sprite->sequence();
        still.moment = float(part.sprite->frame());
    } else if (part.skeleton) {
        still.animation = part.skeleton->animation();
        still.isLooping = part.skeleton->isLooping();
        still.moment = float(part.skeleton->time());
    }
    return still;
}

void Replay::show(const Part& part, const Still& still) {
    DisplayObject& object = *part.object;
    object.x = still.x;
    object.y = still.y;
    object.rotation = still.rotation;
    object.xScale = still.xScale;
    object.yScale = still.yScale;
    object.alpha = still.alpha;
    object.isVisible = still.isVisible;
    if (part.sprite) {
        if (part.sprite->sequence() != still.animation) part.sprite->setSequence(still.animation);
        part.sprite->pause();
        // A blended moment can lie between frames: 3.5 becomes frame 4.
        part.sprite->setFrame(int(std::lround(still.moment)));
    } else if (part.skeleton) {
        if (part.skeleton->animation() != still.animation) {
            part.skeleton->setAnimation(still.animation, still.isLooping);
        }
        part.skeleton->setTime(still.moment);
    }
}

bool Replay::record(double time) {
    // The first record of a stretch is always news. That also keeps the loop from reading stills
    // when there are none.
    bool isNews = spans.size() <= stretch;
    for (std::size_t i = 0; i < parts.size() && !isNews; ++i) {
        isNews = !stillOf(parts[i]).isLike(stills[stills.size() - parts.size() + i]);
    }
    if (isNews) {
        for (const Part& part : parts) stills.push_back(stillOf(part));
        spans.push_back({time, time});
        if (spans.size() - stretch > stillsPerStretch) thinOut();
    } else {
        spans.back().until = time;
    }
    return isNews;
}

/// Drops every second still of the present stretch, but for the first and the last.
void Replay::thinOut() {
    // With 49 spans in the stretch, those at 0, 2, 4 and so on to 48 stay, which makes 25. The
    // last must stay because the next record is compared with it. `kept` is always behind `i`, so
    // nothing is overwritten before it is read.
    std::size_t kept = stretch + 1;
    for (std::size_t i = stretch + 2; i < spans.size(); ++i) {
        if ((i - stretch) % 2 && i + 1 < spans.size()) continue;
        spans[kept] = spans[i];
        std::copy_n(stills.begin() + std::ptrdiff_t(i * parts.size()), parts.size(),
                    stills.begin() + std::ptrdiff_t(kept * parts.size()));
        ++kept;
    }
    spans.resize(kept);
    stills.resize(kept * parts.size());
}

void Replay::show(double time) {
    if (spans.empty()) return;
    const auto next = std::ranges::upper_bound(spans, time, {}, &Span::from);
    const std::size_t to = std::min(std::size_t(next - spans.begin()), spans.size() - 1);
    // Before the first span or after the last, `from` and `to` are the same span, the gap is not
    // positive, and its still is shown unblended.
    const std::size_t from = next == spans.begin() ? 0 : std::size_t(next - spans.begin()) - 1;
    const double gap = spans[to].from - spans[from].until;
    // If one span lasts until 100 and the next begins at 140, time 110 gives 0.25, and an x going
    // from 10 to 20 is shown at 12.5.
    const float way = gap > 0 ? float(std::clamp((time - spans[from].until) / gap, 0.0, 1.0)) : 0;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        Still still = stills[from * parts.size() + i];
        const Still& end = stills[to * parts.size() + i];
        for (const auto value :
             {&Still::x, &Still::y, &Still::rotation, &Still::xScale, &Still::yScale, &Still::alpha}) {
            still.*value += (end.*value - still.*value) * way;
        }
        // When the animation has changed or its moment has gone back, as when a loop starts over,
        // the earlier moment is held.
        if (still.animation == end.animation && end.moment > still.moment) {
            still.moment += (end.moment - still.moment) * way;
        }
        show(parts[i], still);
    }
}

void Replay::forgetFrom(double time) {
    while (!spans.empty() && spans.back().from > time) spans.pop_back();
    // Spans 0 to 50, 60 to 90 and 100 to 120 cut at 70 leave 0 to 50 and 60 to 70.
    if (!spans.empty()) spans.back().until = std::min(spans.back().until, time);
    stills.resize(spans.size() * parts.size());
    // If the cut goes back beyond the present stretch, that now begins at the end, and the next
    // record makes a new still.
    stretch = std::min(stretch, spans.size());
    if (!spans.empty()) return;
    spans.shrink_to_fit();
    stills.shrink_to_fit();
}
