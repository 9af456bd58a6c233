// What lies on the exit of some levels: the golden chest with an artifact, or the scroll with the way to the next area.
// Crushed, it is gone, but the exit stays.
#include "items/item.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/itemSheets.h"

namespace {

constexpr double openTime = 900; // ms

class Prize final : public Item {
public:
    Prize(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell) {
        setFigure(isArtifact() ? "chest_gold" : "scroll", sprites::chestItems);
    }

private:
    bool isArtifact() const { return kind.name == "artifact"; }

    void take() override {
        Item::take();
        if (isArtifact()) scene.viewManager->starFeedback();
        hideAfter(openTime);
    }

    void playerEnter(Digger&) override { take(); }
    void boulderEnter(Mover& boulder) override { crush(boulder); }
    void moleEnter(Mover& mole) override { crush(mole); }
    void gearEnter(Occupant&) override {}
};

constexpr ItemKind prize(std::string_view name, Point place, double shadowY, double scale) {
    return {
        .name = name,
        .make = createItem<Prize>,
        .gridInfo = treasureInfo({198, 216, 216}),
        .place = place,
        .shadowPlace = Point{0, shadowY},
        .scale = scale,
        .animations = {.idle = "Idle", .take = "Collect"},
        .outlastsUndo = true,
        .breakCount = Statistic("artifactsDestroyed_total"),
        .chunks = {{"itemChest", 3}, {"artifactChest", 3}},
    };
}

} // namespace

namespace items {

extern constexpr ItemKind artifact = prize("artifact", {-2, 40}, 10, 0.85);
extern constexpr ItemKind scroll = prize("scroll", {0, 44}, 12, 0.75);

} // namespace items
