// The base of items that hover in their cell. The digger collects them; boulders and beasts break them.
#pragma once

#include "core/game.h"
#include "core/kv_fonts.h"
#include "items/item.h"
#include "scene/scene.h"

class Pickup : public Item {
protected:
    using Item::Item;

    /// Makes a number to show on the item, white with an ink outline.
    Ref<Text> newNumber(int number, double size) const {
        constexpr Colour ink = rgb(42, 23, 18);
        return scene.game.newText(
            std::to_string(number),
            {.font = std::string(kv_fonts::title), .size = size, .emboss = TextStyle::Emboss{ink, ink}});
    }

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
