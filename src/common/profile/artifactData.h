// The catalogue of artifacts: which level awards which, how they make up the museum's packs, and what a pack earns.
// Whether an artifact has been found is read from the profile at each call.
#pragma once

#include "core/levelData.h"

#include <optional>
#include <span>
#include <string_view>
#include <variant>

class ProfileManager;

namespace artifactData {

constexpr int packCount = 4;
constexpr int slotCount = 3; ///< artifacts in a pack

struct Entry {
    int area;
    std::string_view name; ///< its text key, and its frame after "artifact_"
    int pack;
    std::optional<int> index; ///< its slot in the pack, from 1
    /// The name of the level that awards it. A number names no level, so such an entry is never found.
    std::variant<std::string_view, int> level;
};

/// Rates are gold per minute; caps are gold that the museum's wallet can hold.
struct PackRates {
    std::string_view title; ///< the pack's text key
    int capFromFirst;
    double rateFromFirst, rateFromNext;
    int capFromComplete;
};
constexpr int startCap = 300; ///< granted with the first artifact of all

/// The artifacts of a pack in the order of their slots. Entries without a slot follow.
struct Pack {
    std::string_view title;
    std::vector<std::string_view> names{};
    std::vector<bool> found{};

    bool isAllFound() const { return found[0] && found[1] && found[2]; }
};

struct Artifact {
    std::string_view name;
    int pack;
};

struct Count {
    int owned = 0, total = 0;
};

std::span<const Entry> getArtifactList();
/// The entry whose artifact this level awards, or null.
const Entry* findEntry(const CurrentPosition& level);
/// A level without an entry gives "paintingMona" with pack 3.
Artifact getArtifact(const CurrentPosition& level);
std::optional<int> getArtifactIndex(std::string_view name);
const PackRates& getPackRatesByNumber(int pack); ///< 1 to packCount

bool isFound(const ProfileManager& profile, const Entry& entry);
std::vector<Pack> setupPacks(const ProfileManager& profile);
Count getArtifactCount(const ProfileManager& profile);
/// Without an area, of the one that the player is in.
Count getArtifactCountbyArea(const ProfileManager& profile, std::optional<int> area = {});

} // namespace artifactData
