// The pass that follows every opening of the map. Each step may open a popup, a tutorial or the progress update,
// which calls `nextUpdate` when it is done. The pass ends in the root menu.
#pragma once

#include "map/treasureMap.h"
#include "map/tutorialManager.h"

class UpdateSequence {
public:
    /// The map is replaced when the area changes.
    UpdateSequence(GameHud& hud, std::optional<TreasureMap>& map);

    void start();
    /// Runs the next step 10 ms later. After the end of a pass it begins a new one.
    void nextUpdate();
    void cancel() { timers.cancelAll(); }

private:
    enum class Step {
        none,
        dailyRewards,
        museumCollect,
        specialOffer,
        tutorial_pre,
        updateMap,
        tutorial_post,
        unlocks,
        rankUp,
        tutorial_end,
        exit
    };

    // These answer whether the step has opened something.
    bool run(Step next);
    bool collectMuseum();
    bool offerSpecial();
    bool teach(TutorialPhase phase);
    bool updateMap();
    bool showUnlock();
    bool showRankUp();

    void finish();

    Game& game;
    ProfileManager& profile;
    GameHud& hud;
    std::optional<TreasureMap>& map;
    Timers timers;
    Step step = Step::dailyRewards; ///< the one that ran last
};
