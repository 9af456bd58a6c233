// The three chests on the victory scroll, and what comes out of them. Chests count from 0.
#pragma once

#include "victory/scoring.h"
#include "victory/showKit.h"

class LootRow {
public:
    static constexpr double height = 206;

    LootRow(ShowKit& kit, Group& row, const VictoryParams& win);

    /// Adds the chests to the entrances.
    void enter();
    /// Draws the chest's mark. A chest that was missed turns dark.
    void mark(int index);
    /// Returns false, and does nothing, if the chest was missed or is open already.
    bool openChest(int index);
    /// Every mark and glow as it is at the end of the count.
    void finalize();
    /// After a tap: loot that was on its way lies in its place.
    void settleLoot();

private:
    struct Slot {
        Ref<Image> backFx, loot; ///< the second only in a collected chest
        Ref<Sprite> chest, mark;
        Ref<Group> label;
        int gold = 0;
        bool isOpened = false;
    };
    void addLoot(Slot& slot, Group& row, const Loot& loot);
    void spillCoins(const Slot& slot);
    void darken(const Slot& slot);
    void throwLoot(const Slot& slot);

    ShowKit& kit;
    const SpriteData coins;
    Ref<Group> spill; ///< holds the coins that burst from a chest
    Slot slots[chestCount];
};
