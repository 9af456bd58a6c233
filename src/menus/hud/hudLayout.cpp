/*
 * Drives the whole HUD from one description: a part with an entry goes to its value, a part
 * without one goes off the screen. `setHud` and `transitionHud` each deal with the card themselves
 * and leave the rest to `moveParts`, which passes every part to the slides of `HudMoves`, so a
 * move already running on the same axis is replaced.
 */
#include "hud/hudLayout.h"

namespace {

using Entry = std::optional<HudLayout::Entry>;

struct Easings {
    Ease coming, going;
};
constexpr Easings back{outBack, inBack}, expo{outExpo, inExpo}, quad{outQuad, inQuad};

/// Moves all but the card. A time of 0 places the parts at once.
void moveParts(HudMoves& hud, const HudLayout& layout, double time) {
    // With a `time` of 0 the delay is 0 too, even for an entry that asks for 200, because `slide`
    // writes the coordinate directly only when both are 0. A part without an entry leaves
    // undelayed.
    const auto timingOf = [time](const Entry& entry, const Easings& easings) {
        return Timing{.time = time,
                      .delay = entry && time > 0 ? entry->delay : 0,
                      .transition = entry ? easings.coming : easings.going};
    };
    const auto moveX = [&](const Ref<DisplayObject>& part, const Entry& entry, double offScreen,
                           const Easings& easings) {
        hud.slideX(part, entry ? entry->value : offScreen, timingOf(entry, easings));
    };
    const auto moveY = [&](const Ref<DisplayObject>& part, const Entry& entry, double offScreen,
                           const Easings& easings) {
        hud.slideY(part, entry ? entry->value : offScreen, timingOf(entry, easings));
    };
    const auto moveDigger = [&](const Ref<DisplayObject>& part, const std::optional<HudLayout::Place>& place,
                                double offY) {
        // One place becomes two entries with the same delay, so both axes start together. Without
        // a place, both are empty and the part leaves sideways while its y goes to `offY`.
        moveX(part, place ? Entry({place->x, place->delay}) : Entry(), LowerHudBar::diggerX.offScreen, quad);
        moveY(part, place ? Entry({place->y, place->delay}) : Entry(), offY, quad);
    };

    moveY(hud.upperHud.view, layout.upperHudView, UpperHudBar::viewY.offScreen, back);
    moveX(hud.upperHud.energy, layout.energy, UpperHudBar::energyX.offScreen, expo);
    moveX(hud.upperHud.level, layout.rank, UpperHudBar::levelX.offScreen, expo);
    moveY(hud.lowerHud.view, layout.lowerHudView, LowerHudBar::viewY.offScreen, back);
    moveDigger(hud.lowerHud.barGroup, layout.diggerBar, 0);
    moveDigger(hud.lowerHud.portrait, layout.diggerPortrait, LowerHudBar::shortY);
    // Goes through the bar's buttons rather than the layout's, so a button that the layout omits
    // is sent away, and an entry for a button that the bar lacks has no effect.
    for (const BarButton name : hud.lowerHud.allButtons()) {
        const auto found = layout.buttons.find(name);
        const Entry entry = found == layout.buttons.end() ? Entry() : found->second;
        moveY(hud.button(name).view, entry, hud.lowerHud.positionsOf(name).offScreen, back);
    }
}

} // namespace

void setHud(HudMoves& hud, const HudLayout& layout) {
    hud.colorCard->alpha = layout.colorCard ? layout.colorCard->value : 0;
    moveParts(hud, layout, 0);
}

void transitionHud(HudMoves& hud, const HudLayout& layout, double time) {
    if (layout.colorCard) hud.showCard(layout.colorCard->value, {.time = time, .delay = layout.colorCard->delay});
    else hud.hideCard({.time = time});
    moveParts(hud, layout, time);
}
