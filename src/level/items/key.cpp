// Four keys open an artifact. One that an earlier run has found lies there as its ghost, and can be taken again.
#include "core/game.h"
#include "items/item.h"
#include "scene/scene.h"
#include "sprites/itemSheets.h"
#include "sprites/spriteLoader.h"

namespace {

// Both pictures, the key and its ghost, sit in one group that serves as the item's graphic.
// Whatever moves, hides or turns that graphic does so to both, and show() only chooses which of
// them is seen.
class TreasureKey final : public Item {
public:
    TreasureKey(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell) {
        const SpriteData data = scene.game.spriteLoader->get(sprites::chests);
        const auto both = std::make_shared<Group>();
        both->insert(key = data.newImage("key"));
        both->insert(ghost = data.newImage("key_ghost"));
        setGraphic(both);
        score(ScoreOwner::total, 1);
    }

private:
    void show() override {
        Item::show();
        // Chosen afresh at each show from the scene's current progress, not stored here, so
        // exactly one of the two pictures is visible each time.
        ghost->isVisible = isAmong(scene.currentProgress.keysFound);
        key->isVisible = !ghost->isVisible;
    }

    void take() override {
        Item::take();
        celebrate();
        vanish({});
        // Turns the whole group, so it need not know whether the key or its ghost was taken.
        lasting.newTransition(graphic, {.time = 300, .delay = 100, .rotation = 90, .transition = inExpo});
    }

    // Second half of a double dispatch: the occupant that was there first learns that a key came.
    // If that is a key too, its keyEnter crushes it with this one.
    void announceTo(Occupant& earlier) override { earlier.keyEnter(*this); }
    void playerEnter(Digger&) override {
        // Without this test, a digger entering while the key is still in the grid would take it
        // and celebrate twice.
        if (!isCollected) take();
    }
    void boulderEnter(Mover& boulder) override { crush(boulder); }
    void keyEnter(Mover& other) override { crush(other); }
    void moleEnter(Mover& mole) override { spoil(mole); }
    void batEnter(Mover& bat) override { spoil(bat); }
    void frogEnter(Mover& frog) override { spoil(frog); }

    Ref<Image> key, ghost;
};

} // namespace

namespace items {

extern constexpr ItemKind key{
    .name = "key",
    .make = createItem<TreasureKey>,
    .gridInfo = treasureInfo({255, 255, 112}),
    .place = {0, 2},
    .shadowPlace = Point{0, 49},
    .trail = {.showsFalls = false},
    .slowFall = 3,
    .scoreType = ScoreType::key,
    .breakCount = Statistic("keysDestroyed_total"),
    .hasTintedPuff = true,
    .chunks = {{"artifactChest", 3}},
};

} // namespace items
