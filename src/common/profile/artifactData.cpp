/*
 * Answers questions about artifacts by walking one constant table, and asks the profile only
 * whether a level's artifact was found. The order of the rows matters: packs are filled in that
 * order, and a search by name stops at the first match. Pack numbers start at 1, while the tables
 * and lists that they index start at 0.
 */
#include "profile/artifactData.h"

#include "profile/profileManager.h"

#include <algorithm>

namespace artifactData {

namespace {

// clang-format off
constexpr Entry catalogue[] = {
    // area, name,        pack, index, level
    {1, "dinoClaw",       1,    1,     "2a"},
    {1, "paintingMona",   2,    1,     "7a"},
    {1, "dinoHead",       1,    2,     "11a"},
    {2, "romanColumn",    4,    1,     "3a"},
    {2, "dinoRibs",       1,    3,     "9a"},
    {2, "hatIndian",      3,    1,     "16a"},
    {3, "paintingSon",    2,    2,     "4a"},
    {3, "romanStandard",  4,    2,     "9a"},
    {3, "paintingScream", 2,    3,     "16a"},
    {4, "romanCoin",      4,    3,     "3a"},
    {4, "hatCleo",        3,    2,     "10a"},
    {4, "hatWig",         3,    3,     "18b"},
    // Area 5 has no levels yet. Its entries only count in totals.
    {5, "romanCoin",      4,    {},    5},
    {5, "hatCleo",        3,    {},    10},
    {5, "hatWig",         3,    {},    15},
};

// The row's position is the pack's number, so "dino" must stay first as pack 1. If `packCount`
// grew without a new row here, the code would still compile, with a last row of zeros.
constexpr PackRates artifactRates[packCount] = {
    // title,     capFromFirst, rateFromFirst, rateFromNext, capFromComplete
    {"dino",      50,           1,             0.5,          150},
    {"paintings", 50,           1,             0.75,         150},
    {"hats",      50,           1,             1,            200},
    {"roman",     50,           1,             1.25,         250},
};
// clang-format on

Count countIn(const ProfileManager& profile, std::optional<int> area) {
    Count count;
    for (const Entry& entry : catalogue) {
        if (area && entry.area != *area) continue;
        count.total += 1;
        // True adds 1. The entries of area 5 raise the total but never this number, so the two
        // can't become equal over all areas.
        count.owned += isFound(profile, entry);
    }
    return count;
}

} // namespace

std::span<const Entry> getArtifactList() { return catalogue; }

const Entry* findEntry(const CurrentPosition& level) {
    for (const Entry& entry : catalogue) {
        // This is null for an entry whose level is a number, so `name` must be tested before it is
        // read.
        const auto* name = std::get_if<std::string_view>(&entry.level);
        if (entry.area == level.area && name && *name == level.level) return &entry;
    }
    return nullptr;
}

Artifact getArtifact(const CurrentPosition& level) {
    const Entry* entry = findEntry(level);
    return entry ? Artifact{entry->name, entry->pack} : Artifact{"paintingMona", 3};
}

std::optional<int> getArtifactIndex(std::string_view name) {
    // "romanCoin" stands in areas 4 and 5. The search stops at the row of area 4, which has slot
    // 3, so the later row without a slot is not reached. An unknown name gives nothing as well.
    const auto* entry = std::ranges::find(catalogue, name, &Entry::name);
    return entry == std::end(catalogue) ? std::nullopt : entry->index;
}

// The number isn't checked, so the caller must keep to the range: 0 would read before the table.
const PackRates& getPackRatesByNumber(int pack) { return artifactRates[pack - 1]; }

bool isFound(const ProfileManager& profile, const Entry& entry) {
    const auto* level = std::get_if<std::string_view>(&entry.level);
    return level && profile.getArtifactProgress({.area = entry.area, .level = std::string(*level)});
}

std::vector<Pack> setupPacks(const ProfileManager& profile) {
    std::vector<Pack> packs;
    // All packs must exist before the next loop indexes them by number.
    for (const PackRates& rates : artifactRates) packs.push_back({.title = rates.title});
    for (const Entry& entry : catalogue) {
        Pack& pack = packs[entry.pack - 1];
        // Names and flags are added in pairs, so one index fits both lists. The "hats" pack gets
        // five of each, and `isAllFound` looks at the first three, which are the ones with slots.
        pack.names.push_back(entry.name);
        pack.found.push_back(isFound(profile, entry));
    }
    return packs;
}

Count getArtifactCount(const ProfileManager& profile) { return countIn(profile, {}); }

Count getArtifactCountbyArea(const ProfileManager& profile, std::optional<int> area) {
    // `countIn` takes a missing area to mean all of them, so the player's area is filled in first.
    return countIn(profile, area.value_or(profile.getCurrentPosition().area));
}

} // namespace artifactData
