// Plays one deed again and again on a disk that fails at its first write or flush, then at its second, and so on.
#pragma once

#include "core/game.h"
#include "engine/base/failingDisk.h"
#include "log.h"
#include "profile/profileManager.h"

#include <gtest/gtest.h>

struct PowerCuts {
    using Step = std::function<void(Game&)>;

    Step before;                            ///< sets the game up on a sound disk; the profile is saved after it
    Step deed;                              ///< the disk fails during this
    Step check;                             ///< gets the game that starts afterwards
    Fault fault = Fault::powerCut;          ///< a `full` disk gets room again, and `withRoomAgain` runs, before the cut
    Step withRoomAgain{};
    std::function<void(Engine&)> prepare{}; ///< at every start, as in EngineSetup

    /// The last round is one without a fault.
    void run() const {
        const EngineSetup setup{.resources = RESOURCES, .boxes = FailingDisk::folder, .prepare = prepare};
        int n = 0;
        for (bool hasFailed = true; hasFailed;) {
            SCOPED_TRACE("fault at write " + std::to_string(++n));
            FailingDisk disk;
            std::optional<Game> game(std::in_place, setup);
            before(*game);
            game->profileManager->saveData();
            game->boxes.box("criticalSave").save();
            disk.failAt(n, fault);
            deed(*game);
            hasFailed = disk.hasFailed;
            if (fault == Fault::full) disk.mend();
            if (withRoomAgain) withRoomAgain(*game);
            disk.failAt(1, fault == Fault::tornCut ? fault : Fault::powerCut);
            game.reset();
            disk.restart();
            check(game.emplace(setup));
        }
        EXPECT_GT(n, 2) << "the deed saves nothing";
        takeLogLines("is not saved");
    }
};
