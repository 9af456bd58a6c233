// What hovers in its cell and never moves: the digger takes it, and all that is heavy or hungry breaks it.
#pragma once

#include "items/item.h"

class Pickup : public Item {
protected:
    using Item::Item;

private:
    void playerEnter(Digger&) override { take(); }
    void boulderEnter(Mover&) override { destroy(); }
    void chestEnter(Mover&) override { destroy(); }
    void moleEnter(Mover&) override { destroy(); }
    void batEnter(Mover&) override { destroy(); }
    void frogEnter(Mover&) override { destroy(); }
};

constexpr GridInfo pickupInfo(const Tint& fxTint) {
    return {.isPassableThrown = true,
            .isSlideOpen = true,
            .moveOrder = 1,
            .slideOrder = 1,
            .bounceOrder = 1,
            .fxTint = fxTint};
}
