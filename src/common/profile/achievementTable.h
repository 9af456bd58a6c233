// The achievements, in the order in which they are tested and reported.
#pragma once

#include "profile/statistics.h"

#include <array>

/// A demand on one statistic: a number must reach `atLeast`; without it, a flag must be true.
struct Requirement {
    Statistic category;
    std::optional<int> atLeast{};
    std::array<std::string_view, 4> path{}; ///< the keys that lead to the statistic inside a nested category
};

struct AchievementRow {
    std::string_view name;
    std::string_view codeName; ///< its key in the box "achievements", and in the settings' table of platform ids
    Requirement requirement;
};

namespace requirements {

constexpr Requirement levelWon(std::string_view area, std::string_view level) {
    return {.category = "levelStats", .path = {"1", area, level, "completed"}};
}

/// Side levels count among the 18.
constexpr Requirement areaPerfect(std::string_view area) {
    return {.category = "areaStats", .atLeast = 18, .path = {"1", area, "totalPerfect"}};
}

constexpr Requirement packCompleted(std::string_view pack) {
    return {.category = "artifactPacks", .path = {pack, "completed"}};
}

} // namespace requirements

inline constexpr AchievementRow achievementTable[] = {
    {"Adventure_Begins", "kv_progress_01", requirements::levelWon("1", "1")},
    {"First_Artifact", "kv_progress_02", {"artifacts_total", 1}},
    {"First_Perfect", "kv_skill_01", {"perfect_total", 1}},
    {"Area_Purchased", "kv_unlock_01", {"maps_purchased_total", 1}},
    {"Outfit_Purchased", "kv_unlock_02", {"outfits_purchased_total", 1}},
    {"FirstCollapseEscaped", "kv_progress_03", {"collapseEscaped_total", 1}},
    {"3_Junks", "kv_luck_01", {"junk_jackpot_total", 1}},
    {"3_Gems", "kv_luck_02", {"gems_jackpot_total", 1}},
    {"Moles_Killed", "kv_grind_01", {"moleCrushed_total", 30}},
    {"Bats_Killed", "kv_grind_02", {"batCrushed_total", 15}},
    {"Frogs_Killed", "kv_grind_03", {"frogCrushed_total", 10}},
    {"World_1_Beat", "kv_progress_04", requirements::levelWon("1", "18")},
    {"World_2_Beat", "kv_progress_05", requirements::levelWon("2", "18")},
    {"World_3_Beat", "kv_progress_06", requirements::levelWon("3", "18")},
    {"World_4_Beat", "kv_progress_07", requirements::levelWon("4", "18")},
    {"World_1_Perfect", "kv_skill_02", requirements::areaPerfect("1")},
    {"World_2_Perfect", "kv_skill_03", requirements::areaPerfect("2")},
    {"World_3_Perfect", "kv_skill_04", requirements::areaPerfect("3")},
    {"World_4_Perfect", "kv_skill_05", requirements::areaPerfect("4")},
    {"10k_Gold", "kv_grind_04", {"gold_total", 10'000}},
    {"25k_Gold", "kv_grind_05", {"gold_total", 25'000}},
    {"60k_Gold", "kv_grind_06", {"gold_total", 60'000}},
    {"Artifact_Dino_Pack", "kv_progress_08", requirements::packCompleted("1")},
    {"Artifact_Painting_Pack", "kv_progress_09", requirements::packCompleted("2")},
    {"Artifact_Headdress_Pack", "kv_progress_10", requirements::packCompleted("3")},
    {"Artifact_Rome_Pack", "kv_progress_11", requirements::packCompleted("4")},
    {"Facebook_like", "kv_social_01", {"likedUs"}},
    {"1k_Meters", "kv_grind_07", {"diggerFall_total", 1000}},
    {"30Deaths", "kv_grind_08", {"deaths_total", 30}},
    {"50_Bounces", "kv_grind_09", {"bounces_total", 50}},
    {"50_Slides", "kv_grind_10", {"slides_total", 50}},
};
