/*
 * Builds three chests side by side and runs each from its entrance to its mark and, if it was
 * collected, to its opening. A slot has loot only when its chest was collected, and the other
 * methods use that pointer as the test. openChest sets off timers for the glow, the coins and the
 * loot. finalize and settleLoot write the end poses directly, so they give the right picture
 * however far those timers have come.
 */
#include "victory/lootRow.h"

#include "profile/language.h"
#include "profile/profileManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/victorySheets.h"

namespace {

constexpr double spacing = 140;
constexpr double floorY = 40, lootY = 48, labelY = -72, markY = 72;
constexpr double closedSwell = 1.09; // of a collected chest that a tap has left closed
constexpr double lidTime = 120;      // ms until the lid is up
constexpr Colour missedColour = rgb(72, 26, 20, 0.59);

} // namespace

LootRow::LootRow(ShowKit& kit, Group& row, const VictoryParams& win) : kit(kit), coins(kit.sheet(sprites::goldSpin)) {
    const SpriteData loots = kit.sheet(sprites::normalLoot);
    for (int i = 0; i < chestCount; ++i) {
        Slot& slot = slots[i];
        // The middle chest stands at 0, its neighbours at -140 and 140.
        const double x = (i - 1) * spacing;
        slot.backFx = putInto(row, loots.newImage("fx_artifactBack", 1.3), {x, 0});
        slot.backFx->alpha = 0;
        slot.chest = putInto(row, loots.newSprite("chest_idle"), {x, floorY});
        slot.chest->anchorY = 0.87; // at its feet
        if (win.hasChest(i)) addLoot(slot, row, *win.chestContents[i]);
        slot.mark = kit.addMark(row, win.hasChest(i), {x + 3, markY});
    }
    spill = addGroupTo(row);
}

void LootRow::addLoot(Slot& slot, Group& row, const Loot& loot) {
    slot.gold = loot.points;
    std::string frame(loot.name);
    if (frame == "junk") frame += "_0" + std::to_string(kit.game.looks.whole(1, 3));
    slot.loot = putInto(row, kit.sheet(sprites::normalLoot).newImage(frame), {slot.chest->x, lootY});
    slot.loot->anchorY = 1;
    slot.loot->isVisible = false;

    constexpr double iconWidth = 32;
    // The label waits transparent, 30 below its final place; throwLoot raises it and fades it in.
    slot.label = addGroupTo(row, {slot.chest->x, labelY + 30});
    slot.label->alpha = 0;
    // The text moves left by half the icon's width and the icon is centred on half the text's
    // width, so that the two together are centred under the chest's x.
    const View& text = kit.addText(*slot.label, "+" + formatNumber(*kit.game.profileManager, loot.points),
                                   {-iconWidth / 2, 0}, {.fontSize = 33})
                           .view;
    putInto(*slot.label, kit.sheet(sprites::gameIcons).newImage("goldIcon", 0.6), {text->width() / 2, 0});
}

void LootRow::enter() {
    for (const Slot& slot : slots) {
        kit.entrances.pop(slot.chest, WithWoosh::yes, {.height = 60, .sink = 10});
        kit.entrances.wait(longStep);
    }
}

void LootRow::mark(int index) {
    const Slot& slot = slots[index];
    playFromStart(*slot.mark);
    if (slot.loot) return;
    kit.play(victoryAudioData::chestMissed);
    darken(slot);
}

void LootRow::darken(const Slot& slot) {
    constexpr int steps = 19;
    // The step is raised before the division, so the 19th call, after 380 ms, reaches exactly
    // missedColour, the colour that finalize sets. The timer keeps a reference to the slot, which
    // lives in the row's own array.
    kit.count.newTimer(20, steps, [&slot, step = 0]() mutable {
        slot.chest->fill = between(rgb(255, 255, 255, 0.5), missedColour, double(++step) / steps);
    });
}

bool LootRow::openChest(int index) {
    Slot& slot = slots[index];
    // The test for loot comes first, so a missed chest is never flagged as opened. exchange sets
    // the flag and returns the old one, so a second tap on the same chest ends here.
    if (!slot.loot || std::exchange(slot.isOpened, true)) return false;
    kit.play(victoryAudioData::chestOpen);
    slot.chest->setSequence("chest_open");
    slot.chest->play();
    kit.count.newTimer(lidTime, [this, &slot] { spillCoins(slot); });
    kit.count.newTransition(slot.backFx, {.time = 400, .alpha = 1});
    kit.count.newTimer(400, [this, &slot] { throwLoot(slot); });
    kit.playAfter(500, victoryAudioData::wooshAppear);
    return true;
}

/// A fan of coins flies up and falls away. The richer the chest, the more there are.
void LootRow::spillCoins(const Slot& slot) {
    constexpr double riseTime = 260, fallTime = 340; // ms
    constexpr double reach = 84, mouthY = floorY - 56;
    Random& looks = kit.game.looks;
    Timers& timers = kit.flourishes;
    // Whole division: 120 gold gives 4 + 2 = 6 coins. The base of 4 also keeps count - 1 below
    // from being zero.
    const int count = 4 + slot.gold / 50;
    for (int i = 0; i < count; ++i) {
        const Ref<Sprite> coin = putInto(*spill, coins.newSprite("coinSpin"), {slot.chest->x, mouthY}, 0.6);
        coin->setFrame(looks.whole(1, coin->numFrames()));
        coin->play();
        // Spreads the ends evenly from 84 left of the chest to 84 right of it; with 6 coins they
        // are 33.6 apart.
        const double endX = coin->x + reach * (2.0 * i / (count - 1) - 1);
        const auto remove = [coin] { coin->removeSelf(); };
        timers.newTransition(coin, {.time = riseTime + fallTime, .x = endX, .transition = outSine, .onEnd = remove});
        timers.newTransition(coin, {.time = riseTime, .y = mouthY - looks.whole(60, 130), .transition = outQuad});
        // The delay equals the rise time, so the two transitions of y follow each other and do not
        // compete. The sideways one spans both and removes the coin at its end.
        timers.newTransition(coin, {.time = fallTime, .delay = riseTime, .y = floorY, .transition = inQuad});
        timers.newTransition(coin,
                             {.time = fallTime, .delay = riseTime, .xScale = 0, .yScale = 0, .transition = inCubic});
    }
}

void LootRow::throwLoot(const Slot& slot) {
    Timers& timers = kit.count;
    const auto fadeChest = [&] { timers.newTransition(slot.chest, {.time = 300, .alpha = 0, .transition = outQuad}); };
    const auto raiseLabel = [&] {
        timers.newTransition(slot.label, {.time = 300, .delay = 25, .y = labelY, .alpha = 1, .transition = outExpo});
    };
    // popIn settles the loot in the pose it has now, so it must still stand at lootY with its full
    // scale. The chest fades at the top of the hop, and the label rises at the squash.
    popIn(timers, slot.loot, {.height = 80, .onTop = fadeChest, .onSquashed = raiseLabel});
}

void LootRow::finalize() {
    for (const Slot& slot : slots) {
        showLastFrame(*slot.mark);
        if (!slot.loot) {
            slot.chest->fill = missedColour;
            continue;
        }
        slot.backFx->alpha = 1;
        // The factor applies to the scale the chest has now, so this counts on the chest being at
        // rest.
        if (!slot.isOpened) slot.chest->xScale = slot.chest->yScale = slot.chest->xScale * closedSwell;
    }
}

void LootRow::settleLoot() {
    for (const Slot& slot : slots) {
        // An opened slot always has loot, because openChest sets the flag only then; the loot can
        // be used below without a test.
        if (!slot.isOpened) continue;
        slot.chest->alpha = 0;
        Rest{lootY, 1, 1}.applyTo(*slot.loot);
        slot.label->y = labelY;
        slot.label->alpha = 1;
    }
}
