// The base of all items. A kind of item is a row of properties and a class over Item for the rules that differ.
#pragma once

#include "core/levelData.h"
#include "profile/statistics.h"
#include "scene/gameScore.h"
#include "sound/itemAudio.h"
#include "sprites/definition.h"
#include "world/entity.h"

class SpineHelper;
struct ItemKind;

/// What undo brings back of an item.
struct ItemRecord {
    bool isCollected = false; ///< nobody can take it: it is taken, broken, eaten or spoilt by a beast
    bool isTaken = false;     ///< by the digger
    bool operator==(const ItemRecord&) const = default;
};

class Item : public Rewinds<ItemRecord, Entity> {
public:
    Item(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell);

    const ItemKind& kind;
    const int index; ///< among its kind, from 1 in reading order

    static const EntityState &idle, &landing;

    void actionComplete() override;
    /// Called when the digger collects the item.
    virtual void take();
    /// Breaks the item. Its graphic is hidden after `delay` ms.
    virtual void destroy(double delay = 300);

    // For its states.
    double idleDelay = 0; ///< ms in which a landing plays out
    void play(std::string_view animation, bool loop = false);
    void playSound(const Cue& cue) const;
    void spawnDust() const;

protected:
    /// Sets the item's graphic to a skeleton, or to any other display object.
    void setFigure(std::string_view skeleton, const sprites::Definition& sheet);
    void setGraphic(const Ref<DisplayObject>& picture);
    Ref<SpineHelper> newFigure(std::string_view skeleton, const sprites::Definition& sheet) const;
    /// Stops whatever the item does and takes it out of the grid.
    void leavePlay();
    void hideAfter(double delay);
    /// The motion of a collected item: it hops, then drops and shrinks away. Sizes are scales of its graphic.
    struct Hop {
        double rise = 50;
        Point stretch{0.95, 1.1};
        double size = 1; ///< after the drop
    };
    void vanish(const Hop& hop);
    /// Shows a star over the item and a flash through the cave.
    void celebrate(double lift = 0) const;
    /// A beast has reached it: from now on nobody can take it, and it breaks as under any crusher.
    void spoil(const Mover& beast);
    void startFall(bool hasLostFloor = false);
    virtual int countShakes(bool hasLostFloor) const;
    /// Reports to the tally: to the total when the item is made, then to the collected ones when it is taken or given
    /// back.
    void score(ScoreOwner owner, int ammount) const;
    /// Whether this item's flag is set in a list with one flag for each item of its kind.
    bool isAmong(const std::vector<bool>& list) const {
        return index <= int(list.size()) && list[std::size_t(index - 1)];
    }
    int quality = 0; ///< its grade or value

    char letter() const override { return mark; }
    bool isBusy() const override { return isInPlay() && currentState != &idle; }
    void bounce(int direction) override;
    bool canRide(int direction) const override;
    void destroyLifted() override { destroy(0); }
    void bite() override { destroy(); }
    bool hasFallen() const override { return currentState == &falling; }
    bool shakesUpright() const override { return true; }
    void tileOpenBelow(GridCell cell) override;
    void gearEnter(Occupant&) override { destroy(); }

    bool canBeCaught() const override;
    void begin(Motion motion) override;
    const EntityState* afterFall(const EntityState& next) override { return &next == &idle ? &landing : &next; }
    bool ridesUnder(const Mover& crusher) const override { return crusher.isUnderWay(); }
    double rideHeight(const Mover& crusher, double y) const override;
    void endRide() override { destroy(); }
    void beFreed() override;

    bool hasChanged() const override;
    void restore(int keyframe) override;
    void show() override;
    void resume() override;
    void update(double dt) override;
    void updateViewPlacement() override;

private:
    /// What a beast has spoilt is in play until it breaks.
    bool isInPlay() const { return !isCollected || (inGrid && currentState == &preCrush); }

    const char mark;
    Ref<SpineHelper> figure;
};

template <class Kind>
std::unique_ptr<Item> createItem(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell) {
    return std::make_unique<Kind>(scene, kind, start, cell);
}

/// The cell info of what a frog eats: chests, keys and goals.
constexpr GridInfo treasureInfo(const Tint& fxTint) {
    return {.isEatable = true,
            .isPassableThrown = true,
            .isSlideOpen = true,
            .moveOrder = 1,
            .slideOrder = 2,
            .bounceOrder = 2,
            .fxTint = fxTint};
}

struct ItemKind {
    std::string_view name; ///< in level files
    std::unique_ptr<Item> (*make)(Scene&, const ItemKind&, GridCell, const TileProperties&);
    GridInfo gridInfo{};

    Point place{};                      ///< of its picture from the centre of its cell
    std::optional<Point> shadowPlace{}; ///< from there; none for what hovers
    double scale = 1;
    struct {
        std::string_view idle{}, fall{}, land{}, flyLeft{}, flyRight{}, take{}, destroy{};
    } animations{};
    MotionTrail::Shape trail{};

    int slowFall = 0;          ///< times it shakes when its floor goes; 0 for what never falls
    bool outlastsUndo = false; ///< once taken or broken, only a restart brings it back
    bool endsOnTop = true;     ///< once taken or broken, it is drawn over its neighbours

    std::optional<ScoreType> scoreType{};
    Cue takeSound = itemAudioData::itmEmeraldCollect;
    double joy = 1; ///< the chance that the digger laughs when he takes it
    std::optional<Statistic> breakCount{};
    bool hasTintedPuff = false;                 ///< when it breaks, in the tint of its cell info
    Cue breakSound = itemAudioData::chestBreak; ///< may be empty
    Cue landSound = itemAudioData::chestLand;
    std::string_view landDust[2]{"landLeft", "landRight"};
    struct Chunks {
        std::string_view type{};
        int number = 0;
    } chunks[2]{};
};
