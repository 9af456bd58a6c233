#include "victory/lootRow.h"

#include "core/colorUtilities.h"
#include "sprites/interfaceSheets.h"
#include "sprites/museumSheets.h"
#include "sprites/victorySheets.h"

namespace {

constexpr double spacing = 140;
constexpr double floorY = 40, lootY = 48, labelY = -72, markY = 72;
constexpr Colour missedColour = rgb(0, 0, 0, 0.59);

} // namespace

LootRow::LootRow(ShowKit& kit, Group& row, const VictoryParams& win) : kit(kit) {
    const SpriteData loots = kit.sheet(sprites::normalLoot), chests = kit.sheet(sprites::ironChest);
    for (int i = 0; i < chestCount; ++i) {
        Slot& slot = slots[i];
        const double x = (i - 1) * spacing;
        slot.backFx = putInto(row, loots.newImage("fx_artifactBack", 1.3), {x, 0});
        slot.backFx->alpha = 0;
        slot.chest = putInto(row, chests.newSprite("idle"), {x, floorY});
        slot.chest->anchorY = 0.87; // at its feet
        if (win.hasChest(i)) addLoot(slot, row, *win.chestContents[i]);
        slot.mark = kit.addMark(row, win.hasChest(i), {x + 3, markY});
    }
}

void LootRow::addLoot(Slot& slot, Group& row, const Loot& loot) {
    std::string frame(loot.name);
    if (frame == "junk") frame += "_0" + std::to_string(kit.game.looks.whole(1, 3));
    slot.loot = putInto(row, kit.sheet(sprites::normalLoot).newImage(frame), {slot.chest->x, lootY});
    slot.loot->anchorY = 1;
    slot.loot->isVisible = false;

    constexpr double iconWidth = 32;
    slot.label = addGroupTo(row, {slot.chest->x, labelY + 30});
    slot.label->alpha = 0;
    const View& text =
        kit.addText(*slot.label, "+" + std::to_string(loot.points), {-iconWidth / 2, 0}, {.fontSize = 33}).view;
    putInto(*slot.label, kit.sheet(sprites::gameIcons).newImage("goldIcon", 0.6), {text->width() / 2, 0});
}

void LootRow::enter() {
    for (const Slot& slot : slots) {
        kit.entrances.pop(slot.chest, WithWoosh::yes, {.height = 60});
        kit.entrances.wait(longStep);
    }
}

void LootRow::mark(int index) {
    const Slot& slot = slots[index];
    playFromStart(*slot.mark);
    if (slot.loot) return;
    kit.play(victoryAudioData::chestMissed);
    transitionTint(kit.count, {.object = slot.chest, .targetColor = missedColour, .time = 380});
}

bool LootRow::openChest(int index) {
    Slot& slot = slots[index];
    if (!slot.loot || std::exchange(slot.isOpened, true)) return false;
    kit.play(victoryAudioData::chestOpen);
    slot.chest->setSequence("open");
    slot.chest->play();
    kit.count.newTransition(slot.backFx, {.time = 400, .alpha = 1});
    kit.count.newTimer(400, [this, &slot] { throwLoot(slot); });
    kit.playAfter(500, victoryAudioData::wooshAppear);
    return true;
}

void LootRow::throwLoot(const Slot& slot) {
    Timers& timers = kit.count;
    const auto fadeChest = [&] { timers.newTransition(slot.chest, {.time = 300, .alpha = 0, .transition = outQuad}); };
    const auto raiseLabel = [&] {
        timers.newTransition(slot.label, {.time = 300, .delay = 25, .y = labelY, .alpha = 1, .transition = outExpo});
    };
    popIn(timers, slot.loot, {.height = 80, .from = -20, .onTop = fadeChest, .onSquashed = raiseLabel});
}

void LootRow::finalize() {
    for (const Slot& slot : slots) {
        showLastFrame(*slot.mark);
        if (!slot.loot) {
            slot.chest->fill = missedColour;
            continue;
        }
        slot.backFx->alpha = 1;
        if (!slot.isOpened) slot.chest->xScale = slot.chest->yScale = slot.chest->xScale * 1.09;
    }
}

void LootRow::settleLoot() {
    for (const Slot& slot : slots) {
        if (!slot.isOpened) continue;
        slot.chest->alpha = 0;
        Rest{lootY, 1, 1}.applyTo(*slot.loot);
        slot.label->y = labelY;
        slot.label->alpha = 1;
    }
}
