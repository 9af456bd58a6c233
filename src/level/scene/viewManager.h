// The layers of a level, the depth order within them, the dark veil over them all, and the camera.
#pragma once

#include "core/game.h"
#include "display/timeline.h"
#include "scene/camera.h"

#include <array>

class Occupant;
class Scene;

/// The layers, from the lowest. Each scrolls at its own rate; those from `gradient` on do not scroll.
enum class ViewLayer {
    background,
    backLayer3,
    backLayer2,
    backLayer1,
    gameSpaceBack,
    gameSpace,
    gameSpaceOver, ///< these three are sorted by depth, cell by cell
    fx,
    foreground,
    feedback,
    gradient,
    HUD_LOOK,
    HUD,
    overlays
};
constexpr int layerCount = int(ViewLayer::overlays) + 1;

/// How far a layer goes for each unit that the camera moves.
constexpr double parallaxOf(ViewLayer layer) {
    constexpr double back[] = {0.6, 0.7, 0.8, 0.9};
    return layer < ViewLayer::gameSpaceBack ? back[int(layer)] : layer == ViewLayer::foreground ? 1.2 : 1;
}

class ViewManager {
public:
    explicit ViewManager(Scene& scene);
    ~ViewManager();

    Camera camera;

    static constexpr int atTheBack = 1 << 20;
    /// On top of its layer or, where that is sorted, of its cell.
    void insertObject(const Ref<DisplayObject>& object, ViewLayer layer, int sortOrder = atTheBack);
    /// Keeps the occupant's depth order up to date while it moves.
    void registerObject(Occupant& occupant) { movers.push_back({&occupant}); }
    /// The first picture, when the level begins, and begins again.
    void initialize();
    /// Once a frame: the camera, then the depths.
    void update();

    // These fade the veil. A new fade takes over from an older one, whose callback still comes.
    void fadeIn(double time, std::function<void()> onDone = {}) { fadeOut(time, 0, std::move(onDone)); }
    void fadeOut(double time, double alpha, std::function<void()> onDone = {});
    /// The tint lies beneath the veil, and neither changes the other.
    void enable_tintCamera(const Colour& color = rgb(255, 0, 0, 25.0 / 255));
    void disable_tintCamera();

    void fadeLayer(ViewLayer layer, bool show, double time = 200);
    /// Ends the touches that objects of this layer hold.
    void cancelTouches(ViewLayer layer);
    /// Everything that plays in the level stands still.
    void pauseAnimations() { holdAnimations(true); }
    void resumeAnimations() { holdAnimations(false); }
    /// The layers from `feedback` on never are.
    bool areAnimationsPaused() const { return group(ViewLayer::fx).isHeld; }

    void shakeCavern(int times = 1, double strength = 1);
    /// A golden flash through the whole cave.
    void starFeedback();
    void cancelStarFeedback();

private:
    Group& group(ViewLayer layer) const { return *layers[std::size_t(layer)]; }
    void scroll();
    void sort();
    void holdAnimations(bool areHeld);
    void shakeOnce(double strength);
    void restoreShaken();

    Scene& scene;
    const int cellCount;
    const double centre;
    double foregroundStart = 0; ///< from here on the foreground is faster than the level
    int frame = 0;
    struct Sorted {
        Occupant* occupant;
        int sortOrder = 0;
    };
    std::vector<Sorted> movers;

    const Ref<Group> world = std::make_shared<Group>(); ///< all that scrolls
    std::array<Ref<Group>, layerCount> layers;
    std::vector<Ref<Group>> cells; ///< of the sorted layers, one after the other
    std::vector<Ref<Rectangle>> glowLayers;
    const Ref<Rectangle> tint, colorFade;

    Timers veil;
    std::array<Handle, layerCount> layerFades;
    Timers fades, shaking, glowing;
};
