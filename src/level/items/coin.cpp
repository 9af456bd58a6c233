// Coins and diamonds spin, with their value on their faces. Each pays once: one that an earlier win has found is drawn
// as a ghost.
#include "core/game.h"
#include "items/pickup.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/itemSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr int spinFrames = 8;
constexpr double ghostAlpha = 0.2;

/// Where a number stands in each frame of the spin, and how much of its width is seen.
struct Face {
    // Both are indexed by sprite frame, from 0. The width becomes the xScale of the number, and a
    // width of 0 hides it.
    double x[spinFrames], width[spinFrames];
};
constexpr Face coinFaces[] = {{{0, -1, -3, -4, 0, 4, 3, 1}, {1, 0.9, 0.7, 0.35, 0, 0.35, 0.7, 0.9}}};
// The two faces take turns: while the first moves right and narrows, the second comes in from the
// left. In frame 5 both are seen, at x 20 with width 0.15 and at x -20 with width 0.3.
constexpr Face diamondFaces[] = {
    {{0, 6, 12, 17, 20, 23, 25, 25}, {1, 0.85, 0.65, 0.45, 0.15, 0.05, 0, 0}},
    {{-25, -25, -25, -22, -20, -17, -12, -6}, {0, 0, 0.05, 0.15, 0.3, 0.45, 0.65, 0.85}},
};

struct Mint {
    const sprites::Definition& sheet;
    std::span<const Face> faces;
    double numberY;
    bool spinsOutOfStep;
    // A pointer to a member, so that one template can read either list of finds from the current
    // progress.
    std::vector<bool> LevelProgress::* found;
};
constexpr Mint gold{sprites::goldSpin, coinFaces, 0, true, &LevelProgress::coinsFound};
constexpr Mint gem{sprites::diamondSpin, diamondFaces, -5, false, &LevelProgress::diamondsFound};

template <const Mint& mint> class Coin final : public Pickup {
public:
    Coin(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Pickup(scene, kind, start, cell), sprite(scene.game.spriteLoader->get(mint.sheet).newSprite()) {
        quality = std::max(1, cell.ammount);
        // Amounts below 1 have become 1 above. So 1 keeps its size, 2 to 4 are drawn at 1.2 and 5
        // or more at 1.4.
        const double size = quality >= 5 ? 1.4 : quality > 1 ? 1.2 : 1;
        // Evaluated from the right: yScale is multiplied first and the result is copied to xScale.
        sprite->xScale = sprite->yScale *= size;
        // Sprite and numbers share one group, so the alpha, hops and turns applied to graphic
        // reach the numbers too.
        const auto whole = std::make_shared<Group>();
        whole->insert(sprite);
        if (quality > 1) addNumbers(*whole);
        setGraphic(whole);
        // A ghost is seen but stays out of the grid.
        inGrid = !isGhost();
    }

private:
    // The index starts at 1, so the third coin reads flag 2. An index past the end of the list
    // gives no ghost.
    bool isGhost() const { return isAmong(scene.currentProgress.*mint.found); }

    void reportToTally() override {
        scene.game.bus.send(GameScore{.type = *kind.scoreType,
                                      .owner = ScoreOwner::total,
                                      .ammount = 1,
                                      .quality = quality,
                                      .collected = isGhost()});
    }

    void addNumbers(Group& whole) {
        for (std::size_t i = 0; i < mint.faces.size(); ++i) {
            whole.insert(numbers.emplace_back(newNumber(quality, quality >= 5 ? 46 : 38)));
            numbers.back()->y = mint.numberY;
        }
        sprite->onSprite = [this](SpritePhase) { turnNumbers(); };
    }

    void turnNumbers() {
        // Sprite frames count from 1, the tables from 0.
        const int frame = sprite->frame() - 1;
        for (std::size_t i = 0; i < numbers.size(); ++i) {
            numbers[i]->x = mint.faces[i].x[frame];
            numbers[i]->xScale = mint.faces[i].width[frame];
            numbers[i]->isVisible = !isTaken && numbers[i]->xScale > 0;
        }
    }

    void restore(int keyframe) override {
        Item::restore(keyframe);
        // On an undo Item::restore() sets inGrid from isCollected alone, which would put a ghost
        // into the grid.
        inGrid = !isCollected && !isGhost();
    }

    void show() override {
        Item::show();
        graphic->alpha = isGhost() ? ghostAlpha : 1;
        // A sprite that is already spinning is left alone, so an undo does not make it jump.
        // Neighbouring coins start on different frames: a sort order of 13 gives 13 % 8 + 1 = 6.
        if (!sprite->isPlaying()) {
            if (mint.spinsOutOfStep) sprite->setFrame(sortOrder() % spinFrames + 1);
            sprite->play();
        }
        turnNumbers();
    }

    void updateViewPlacement() override {
        scene.viewManager->insertObject(graphic, isTaken ? ViewLayer::fx : ViewLayer::gameSpace, sortOrder());
    }

    void take() override {
        Item::take();
        // Item::take() places the graphic before it sets isTaken. Only this second call moves it
        // to the fx layer, and turnNumbers() then hides the numbers at once.
        updateViewPlacement();
        turnNumbers();
        vanish({.rise = 80, .stretch = {0.9, 0.9}, .size = 0.8});
        // Turns during the first 350 of the 504 ms that vanish() takes. It can run beside those
        // transitions because they change only y and the scales.
        lasting.newTransition(graphic,
                              {.time = 350, .rotation = scene.game.looks.whole(-180, 180), .transition = outQuad});
    }

    const Ref<Sprite> sprite;
    std::vector<Ref<Text>> numbers; ///< none on a plain one
};

} // namespace

namespace items {

extern constexpr ItemKind coin{
    .name = "coin",
    .make = createItem<Coin<gold>>,
    .gridInfo = pickupInfo({255, 255, 112}),
    .outlastsUndo = true,
    .scoreType = ScoreType::coin,
    .takeSound = coin_audioData::goldCount,
    .joy = 0.05,
    .breakSound = {},
    .chunks = {{"artifactChest", 3}},
};

extern constexpr ItemKind diamond{
    .name = "diamond",
    .make = createItem<Coin<gem>>,
    .gridInfo = pickupInfo({180, 180, 255}),
    .outlastsUndo = true,
    .scoreType = ScoreType::diamond,
    .takeSound = diamond_audioData::goldCount,
    .joy = 0.2,
    .breakSound = {},
    .chunks = {{"artifactChest", 3}},
};

} // namespace items
