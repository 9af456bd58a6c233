// The strip near the top of the older stage select, which counts stars, artifacts and crowns.
#pragma once

#include "art/shapes.h"
#include "base/names.h"
#include "core/loaderService.h"
#include "profile/profileManager.h"

namespace older {

enum class MapStat { stars, chest, crowns };
constexpr Names<3> namesOf(MapStat) { return {"stars", "chest", "crowns"}; }

class MapStats {
public:
    /// All counts read "0/0" until they are drawn.
    explicit MapStats(Game& game);

    /// Takes the counts of all areas from the profile.
    void setup();
    /// Areas count from 1. One that doesn't exist is passed over.
    void add(MapStat type, int area);
    /// Shows the count of one area, or the sum of all.
    void draw(MapStat type, std::optional<int> area);

    const View view;

private:
    struct Counter {
        std::optional<Label> text;
        std::array<ProfileManager::Total, areaCount> areas{};
    };
    Counter& counterOf(MapStat type) { return counters[std::size_t(type)]; }

    Game& game;
    std::array<Counter, 3> counters;
};

} // namespace older
