// A white box in the first level of the snow. Whatever begins to touch it has the level restarted.
#pragma once

#include "display/picture.h"
#include "world/occupant.h"

/// Asks the play scene to begin the level again. It does so only while a run is being played.
struct RestartSession {
    static constexpr std::string_view name = "restartSession";
    static void fields(auto&, auto&&) {}
};

class RestartSensor final : public Rewindable {
public:
    /// `box` is in units of the level.
    RestartSensor(Scene& scene, const Box& box);

    /// Once a frame of play.
    void update();
    void hide() { graphic->isVisible = false; }

private:
    bool touches(const Occupant& occupant) const;
    void findWatched();

    void recordKeyframe(int) override {}
    void forgetKeyframesFrom(int) override {}
    /// What undo or a restart puts into the box has not moved there.
    void restore(int) override { watched.clear(); }

    struct Watched {
        const Occupant* occupant;
        bool isInside;
    };
    Scene& scene;
    const Box box;
    const Ref<Rectangle> graphic;
    std::vector<Watched> watched; ///< all but the tiles; empty until play runs
};
