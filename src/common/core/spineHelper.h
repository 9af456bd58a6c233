// A skeleton of the game: it takes its images from a sheet and moves by itself. It is a display object, so
// that place, scale, turn and alpha are written and tweened like those of any picture.
#pragma once

#include "core/game.h"
#include "display/skeleton.h"
#include "sprites/definition.h"

struct SpineParams {
    std::string_view spineJson; ///< path of the skeleton file
    const sprites::Definition& spriteData;
    std::string_view skin{};          ///< the file's first one when it lacks this
    std::string_view animationName{}; ///< the same
    bool animLoop = true;
    double scale = 1; ///< on all lengths of the file; that of its first reading holds for later skeletons
};

struct AnimationChange {
    std::string_view newAnimation;
    bool loop = true;
    int track = 0;
};

class SpineHelper final : public Skeleton {
public:
    SpineHelper(Game& game, const SpineParams& params);

    /// The constructor calls this. The first step is all the time since the game started, so an animation that doesn't
    /// loop stands at its end at once.
    void playAnimation();
    void stopAnimation();

    void pauseAnimation() { timeScale = 0; }
    void resumeAnimation() { timeScale = 1; }
    void changeTimeScale(double scale) { timeScale = scale; }

    void putAnimationAtStart() { setTime(100); } ///< past the first tenth of a second
    void putAnimationAtEnd() { setTime(endTime()); }

    void changeSkin(std::string_view name);
    /// A name that the file lacks is logged once, and the running animation goes on.
    void changeAnimation(const AnimationChange& change);

    void removeSelf() override;

private:
    Game& game;
    Listeners listeners;
    double lastTime = 0; ///< ms
    bool isMoving = false;
};
