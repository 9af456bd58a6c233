// The dog. He watches three cells and blocks none. When the digger enters one, he locks the buttons, barks and asks for
// his lesson; afterwards he runs off. Undo leaves him alone, so each dog speaks once in a visit to the level.
#include "items/tutorial.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "display/preload.h"
#include "items/item.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sprites/spriteLoader.h"
#include "sprites/tutorialSheets.h"

namespace {

constexpr int watchedCells = 3;
constexpr double usualWait = 200, firstWait = 1000; // ms before he barks; the second for the game's first dog
constexpr double barkTime = 830;                    // ms
constexpr double runTime = 2200, runDistance = 900; // ms, units
constexpr double mirroredOffsetX = 30, mirroredShadowX = -10;

class Dog final : public Item {
public:
    Dog(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell),
          direction(cell.direction == "right" ? -1 : 1),
          sprite(scene.game.spriteLoader->get(sprites::tutorialDog).newSprite()),
          ownTimers(scene.game.tnt) {
        if (direction < 0) defOffsetX = mirroredOffsetX;
        setGraphic(sprite);
        const SpriteData portraits = scene.game.spriteLoader->get(sprites::tutorialPortraits);
        lessonArt->insert(std::make_shared<Preload>(portraits.sheet->texture));
        scene.viewManager->insertObject(lessonArt, ViewLayer::background);
    }

private:
    enum class Phase { sitting, reached, gone };

    void enterGrid() override {
        inGrid = true;
        for (int i = 0; i < watchedCells; ++i) scene.grid->placeEntity(watched(i));
    }

    void leaveGrid() override {
        inGrid = false;
        for (int i = 0; i < watchedCells; ++i) scene.grid->removeEntity(watched(i));
    }

    Placement watched(int i) { return {.gridX = posX - i * direction, .gridY = posY, .object = *this}; }

    bool canTeach() const { return scene.digger->isAlive && !scene.hasWon; }

    void playerEnter(Digger&) override {
        if (phase != Phase::sitting || !scene.hasStarted || !canTeach()) return;
        phase = Phase::reached;
        scene.uiManager->lockForLesson(true);
        leaveGrid();
        const CurrentPosition& place = scene.setup.currentStage;
        const bool isFirst = place.world == 1 && place.area == 1 && place.level == "1" && index == 1;
        ownTimers.newTimer(isFirst ? firstWait : usualWait, [this] { bark(); });
    }

    void bark() {
        animate("bark");
        scene.game.audioManager->playSound_random(tutorialDog_audioData::dogBark);
        ownTimers.newTimer(barkTime, [this] {
            if (!canTeach()) return sitDownAgain();
            scene.game.bus.send(Tutorial{.id = index, .dogGraphic = sprite, .callback = [this] { runOff(); }});
        });
    }

    void sitDownAgain() {
        phase = Phase::sitting;
        scene.uiManager->lockForLesson(false);
        enterGrid();
        animate("sit");
    }

    void runOff() {
        phase = Phase::gone;
        lessonArt->removeSelf();
        scene.uiManager->lockForLesson(false);
        animate("run");
        for (const Ref<DisplayObject>& part : {graphic, shadow}) {
            ownTimers.newTransition(part, {.time = runTime, .x = -runDistance * direction, .delta = true});
        }
        ownTimers.newTimer(runTime, [this] { hide(); });
    }

    void animate(std::string_view sequence) {
        sprite->setSequence(sequence);
        sprite->play();
    }

    void hide() {
        sprite->pause();
        sprite->isVisible = shadow->isVisible = false;
    }

    /// Only a restart changes him: it ends a run, and takes back a lesson that has not begun.
    void restore(int keyframe) override {
        if (keyframe == levelState) {
            ownTimers.cancelAll();
            if (phase == Phase::gone) hide();
            else phase = Phase::sitting;
        }
        inGrid = phase == Phase::sitting;
    }

    void show() override {
        if (phase != Phase::sitting) return;
        const Point place = posToPixel(cell());
        sprite->x = place.x;
        sprite->y = place.y;
        sprite->xScale = direction;
        showPicture(true);
        if (direction < 0) shadow->x += mirroredShadowX;
        animate("sit");
        updateViewPlacement();
    }

    /// The digger may already stand in one of the cells when play starts or goes on.
    void resume() override {
        const int distance = (posX - scene.digger->posX) * direction;
        if (scene.digger->posY == posY && distance >= 0 && distance < watchedCells) playerEnter(*scene.digger);
    }

    // Nothing but the digger affects him.
    void update(double) override {}
    void destroy(double) override {}
    bool takesRequest(const EntityState&) const override { return false; }
    /// The checker compares drawings of the grid after undo, which does not bring him back. So he shows in none.
    char letter() const override { return 0; }

    const int direction; ///< 1: he looks, watches and runs to the left; -1: to the right
    const Ref<Sprite> sprite;
    const View lessonArt; ///< keeps the portraits loaded until he has spoken
    Timers ownTimers;     ///< Undo cancels the timers that every occupant has, but not these.
    Phase phase = Phase::sitting;
};

} // namespace

namespace items {

extern constexpr ItemKind tutorial{
    .name = "tutorial",
    .make = createItem<Dog>,
    .gridInfo = {.moveOrder = 1}, // moles turn at him
    .place = {-25, 12},
    .shadowPlace = Point{0, 32},
    .outlastsUndo = true,
};

} // namespace items
