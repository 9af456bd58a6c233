// What the player has done so far, in the box "stats". Achievements depend on it, and no screen shows it.
#pragma once

#include "base/keyedBox.h"
#include "core/loaderService.h"

namespace savedKeys {

// The outer list has one element, the world, and the inner list has one empty record for each
// area. With 2 areas it would be [[{}, {}]]. The round brackets give a count and a fill value, and
// the explicit `Value` makes the inner list a single element of the outer one. It is a function
// because the table of rows below is constexpr and names it through `made`, so the list itself is
// built later.
inline Value emptyAreas() { return Value::List{Value(Value::List(areaCount, Value::Record()))}; }

// clang-format off
inline constexpr KeyRow statistics[] = {
    {"levelsPlayed_total", 0}, {"coinAttackPlayed_total", 0}, {"diggerFall_total", 0}, {"stars_total", 0},
    {"perfect_total", 0}, {"collapseEscaped_total", 0}, {"bounces_total", 0}, {"slides_total", 0},
    {"deaths_total", 0}, {"death_boulderCrush_total", 0}, {"death_collapseCrush_total", 0},
    {"death_moleCrush_total", 0}, {"death_moleAttack_total", 0}, {"death_batAttack_total", 0},
    {"death_frogCrush_total", 0}, {"death_frogAttack_total", 0}, {"death_gearCrush_total", 0},
    {"death_lavaBurn_total", 0}, {"dirtTiles_total", 0}, {"vineTiles_total", 0}, {"goldTiles_total", 0},
    {"plankTiles_total", 0}, {"dynamiteTiles_total", 0}, {"boulderPushed_total", 0}, {"boulderDist_total", 0},
    {"chestsDestroyed_total", 0}, {"gold_total", 0}, {"gold_max", 0}, {"chestsCollected_total", 0}, {"junk_total", 0},
    {"silverBar_total", 0}, {"goldBar_total", 0}, {"silverStack_total", 0}, {"goldStack_total", 0},
    {"emerald_total", 0}, {"ruby_total", 0}, {"diamond_total", 0}, {"junk_jackpot_total", 0},
    {"silverBar_jackpot_total", 0}, {"goldBar_jackpot_total", 0}, {"silverStack_jackpot_total", 0},
    {"goldStack_jackpot_total", 0}, {"emerald_jackpot_total", 0}, {"ruby_jackpot_total", 0},
    {"diamond_jackpot_total", 0}, {"gems_jackpot_total", 0}, {"artifacts_total", 0}, {"outfits_purchased_total", 0},
    {"maps_purchased_total", 0}, {"moleCrushed_total", 0}, {"moleCrushed_max", 0}, {"moleBurned_total", 0},
    {"moleBurned_max", 0}, {"moleDrops_max", 0}, {"batCrushed_total", 0}, {"batCrushed_max", 0},
    {"frogCrushed_total", 0}, {"frogCrushed_max", 0}, {"frogBurned_total", 0}, {"frogBurned_max", 0},
    {"frogDistance_total", 0}, {"frogDistance_max", 0}, {"frogEatMole_total", 0}, {"frogEatBat_total", 0},
    {"frogEatChest_total", 0}, {"frogEatArtifact_total", 0},

    {"outfits_ninja_purchased", false}, {"outfits_pajama_purchased", false}, {"outfits_viking_purchased", false},
    {"outfits_astronaut_purchased", false}, {"outfits_tuxedo_purchased", false}, {"maps_area2_purchased", false},
    {"maps_area3_purchased", false}, {"maps_area4_purchased", false}, {"likedUs", false},

    // These begin with their first record.
    {"dynamite_total", absent<int>}, {"vine_total", absent<int>}, {"keysDestroyed_total", absent<int>},
    {"trapsDestroyed_total", absent<int>}, {"artifactsDestroyed_total", absent<int>},

    {"levelStats", emptyRecord},    // world, area, level: completed, stars, highScore, perfect
    {"areaStats", made<emptyAreas>},
    {"artifacts", emptyRecord},
    {"artifactPacks", emptyRecord}, // pack: completed
};
// clang-format on

} // namespace savedKeys

using Statistic = TableRow<savedKeys::statistics>;

// The other words of a `StatRecord`, checked like the statistics themselves.
struct StatWord {
    // The member has the same name as in `KeyRow`, so that `TableRow` can look up words in these
    // tables as it does in the statistics. The view points to a string literal, which lives as
    // long as the program.
    std::string_view key;
};
// The names of the counters end in the first two words, as in "gold_total" and "gold_max". A
// "table" record also needs an index and the names and types of its values, as `collectArtifact`
// shows.
inline constexpr StatWord statTypes[] = {{"total"}, {"max"}, {"bool"}, {"table"}};
// These name the values inside one entry of a table. A level's entry in "levelStats" can hold all
// four, a pack's in "artifactPacks" only "completed": finishing pack 3 sends index 3, the name
// "completed" and the value true.
inline constexpr StatWord entryFields[] = {{"completed"}, {"stars"}, {"highScore"}, {"perfect"}};
using StatType = TableRow<statTypes>;
using EntryField = TableRow<entryFields>;
