// A clock gives ten seconds more, whatever number it shows.
#include "controls/hudEvents.h"
#include "core/game.h"
#include "items/pickup.h"
#include "scene/scene.h"
#include "sprites/itemSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr int seconds = 10;
// Shown when the level gives no number; it has no effect on the time gained.
constexpr int usualNumber = 5;

// Pickup sends the digger here through take(), and handles boulders, chests and beasts by itself.
// This class adds the picture and the message that lengthens the time.
class Clock final : public Pickup {
public:
    Clock(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Pickup(scene, kind, start, cell) {
        const auto whole = std::make_shared<Group>();
        const Ref<Sprite> face = scene.game.spriteLoader->get(sprites::time).newSprite("time_count");
        face->play();
        whole->insert(face);
        // An ammount of 0 counts as not given and shows 5, while 3 shows 3. With 1 or less the
        // face stays bare.
        if (const int number = cell.ammount ? cell.ammount : usualNumber; number > 1)
            whole->insert(newNumber(number, 36));
        setGraphic(whole);
        score(ScoreOwner::total, 1);
    }

private:
    void announceTo(Occupant& earlier) override { earlier.timeExtensionEnter(*this); }

    void take() override {
        Item::take();
        // The clock does not touch the time itself; whoever listens on the bus for TimeExtend adds
        // the seconds.
        scene.game.bus.send(TimeExtend{.valueToAdd = seconds});
        vanish({});
    }
};

} // namespace

namespace items {

extern constexpr ItemKind timeExtension{
    .name = "timeExtension",
    .make = createItem<Clock>,
    .gridInfo = pickupInfo({119, 85, 153}),
    .scale = 0.8,
    .endsOnTop = false,
    .scoreType = ScoreType::time,
    .chunks = {{"clockGray", 2}, {"clockPurple", 3}},
};

} // namespace items
