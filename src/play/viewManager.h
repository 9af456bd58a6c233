// The layers of a level, one above the other, who lies over whom in them, the veil over all, and the camera.
#pragma once

#include "core/game.h"
#include "engine/timeline.h"

class Occupant;
class Scene;

/// From below. Each scrolls with the camera in its own measure, those from `gradient` on not at all.
enum class ViewLayer {
    background, backLayer3, backLayer2, backLayer1,
    gameSpaceBack, gameSpace, gameSpaceOver, ///< these three are sorted by depth, cell by cell
    fx, foreground, feedback,
    gradient, HUD_LOOK, HUD, overlays
};

/// How far a layer goes for each unit that the camera moves.
constexpr double parallaxOf(ViewLayer layer) {
    constexpr double back[] = {0.6, 0.7, 0.8, 0.9};
    return layer < ViewLayer::gameSpaceBack ? back[int(layer)] : layer == ViewLayer::foreground ? 1.2 : 1;
}

class ViewManager {
public:
    explicit ViewManager(Scene& scene);
    ~ViewManager();

    static constexpr int atTheBack = 1 << 20;
    /// On top of its layer or, where that is sorted, of its cell.
    void insertObject(const Ref<DisplayObject>& object, ViewLayer layer, int sortOrder = atTheBack);
    /// Has its depth kept up while it moves.
    void registerObject(Occupant& occupant);
    /// The first picture, when the level begins, and begins again.
    void initialize();
    /// The camera is so far down the level.
    void scrollTo(double position);
    void update();

    void fadeIn(double time, std::function<void()> onDone = {});
    void fadeOut(double time, double alpha, std::function<void()> onDone = {});
    void fadeLayer(ViewLayer layer, bool show, double time = 200);
    void shakeCavern(int times = 3, double strength = 1);
    void starFeedback();
    void cancelStarFeedback();
    void enterDeathOverlay();
    void exitDeathOverlay();

private:
    Scene& scene;
    const int cellCount;
    double foregroundStart = 0; ///< from here on the foreground is faster than the level
    const Ref<Group> world = std::make_shared<Group>(); ///< all that scrolls
    std::vector<Ref<Group>> layers;
    std::vector<Ref<Group>> cells; ///< of the sorted layers, one after the other
};
