// A chest: what is in it is found out when the level is won.
#include "items/item.h"
#include "sprites/itemSheets.h"

namespace {

constexpr double openTime = 900; // ms

class Chest final : public Item {
public:
    Chest(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell) {
        setFigure("chest_iron", sprites::chestItems);
        // The grade is read from the text of the tile's type; atoi gives 0 if the text does not
        // start with a number.
        quality = std::atoi(cell.type.c_str());
        // Has to follow the line above, since score() sends quality along with the total.
        score(ScoreOwner::total, 1);
    }

private:
    void take() override {
        Item::take();
        celebrate(40);
        // The chest has already left the grid here, but its picture stays for 900 ms so that the
        // opening can be seen.
        hideAfter(openTime);
    }

    OnTongue onTongue() const override { return {.lift = 22}; }

    // Double dispatch: the chest hands itself to the other occupant, which answers in its own
    // chestEnter. The handlers below are this chest's answers to others.
    void announceTo(Occupant& earlier) override { earlier.chestEnter(*this); }
    void playerEnter(Digger&) override {
        // Without this test a second entry would score the chest again.
        if (!isCollected) take();
    }
    void boulderEnter(Mover& boulder) override { crush(boulder); }
    void chestEnter(Mover& chest) override { crush(chest); }
    void moleEnter(Mover& mole) override { crush(mole); }
    // A frog goes through spoil(), which also sets isCollected, so the digger cannot take the
    // chest before it breaks.
    void frogEnter(Mover& frog) override { spoil(frog); }
    void trapEnter(Mover& trap) override { crush(trap); }
    void collapseEnter(Occupant&) override { destroy(); }
};

} // namespace

namespace items {
extern constexpr ItemKind chest{
    .name = "chest",
    .make = createItem<Chest>,
    .gridInfo = treasureInfo({255, 255, 112}),
    .place = {5, 40},
    .shadowPlace = Point{0, 4},
    .scale = 0.85,
    .animations = {.idle = "Idle",
                   .fall = "Fall",
                   .land = "Land",
                   .flyLeft = "Fly_Left",
                   .flyRight = "Fly_Right",
                   .take = "Collect",
                   .destroy = "Smash"},
    .slowFall = 3,
    .scoreType = ScoreType::chest,
    .breakCount = Statistic("chestsDestroyed_total"),
    .chunks = {{"itemChest", 3}, {"gemChest", 3}},
};
} // namespace items
