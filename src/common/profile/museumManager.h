// The museum's earnings. Every pack with a claimed artifact earns whole coins at its own rate, and they gather in
// one wallet up to a cap. The wallet is computed from a time stamp, so it also fills while the game is closed.
#pragma once

#include "base/keyedBox.h"
#include "display/timeline.h"
#include "profile/artifactData.h"

#include <array>

class Game;

/// A pack of the catalogue, and what the player has made of it.
struct PackData : artifactData::Pack {
    std::array<bool, artifactData::slotCount> claimed{}; ///< found and claimed
    double rate = 0;                                     ///< gold per minute

    bool isPackActive() const { return rate > 0; }
    /// Whether all three artifacts are claimed.
    bool hasCollected() const { return std::ranges::count(claimed, true) == artifactData::slotCount; }
};

struct ProfitData {
    int totalAmmount = 0;
    std::optional<bool> isComplete{}; ///< whether the wallet is full; unset while nothing earns
    /// For each pack, the fraction of its next coin.
    std::array<double, artifactData::packCount> percentCompleted{};
};

struct MuseumHudData {
    int totalAmmount = 0, totalCap = 0; ///< gold
    double totalRate = 0;               ///< gold per minute
    std::vector<PackData> packData{};
    ProfitData profitData{}; ///< of the last `updateMuseumData`
};

struct WalletAmount {
    int ammount = 0;
    static void fields(auto& self, auto&& each) { each("ammount", self.ammount); }
};

/// The wallet is full, and the earnings popup may open now.
struct CollectMuseumProfit {
    WalletAmount params;
    static constexpr std::string_view name = "collectMuseumProfit";
    static void fields(auto& self, auto&& each) { each("params", self.params); }
};

/// The wallet has become full while the popup is allowed. This opens nothing.
struct CollectMuseum {
    WalletAmount params;
    static constexpr std::string_view name = "collectMuseum";
    static void fields(auto& self, auto&& each) { each("params", self.params); }
};

/// Asks for the notification that tells the player of a full wallet.
struct MuseumWillBeFull {
    double seconds; ///< from now
    int cap;
};

namespace savedKeys {
inline constexpr KeyRow museum[] = {
    {.key = "claimedArtifacts", .initial = emptyRecord}, // pack, slot: whether it earns
    {.key = "leftOverAmmount", .initial = emptyRecord},  // "totalGold" in gold, and seconds for each pack
    {.key = "lastCollectedTime", .initial = absent<Date>},
};
} // namespace savedKeys

enum class Notify : bool { no, yes };

class MuseumManager {
public:
    explicit MuseumManager(Game& game);

    void initialize() { updateMuseumData(); }
    /// Computes packs, rates, cap and wallet afresh, keeps the museum's news flag, and saves.
    void updateMuseumData(Notify notify = Notify::no);
    /// Computes the wallet afresh and, unless it is full, starts the timer that marks it full.
    ProfitData getProfitProgress(Notify notify = Notify::no);
    /// The last computed values. They are shared: the museum screen advances the fractions, and a claim reads them.
    MuseumHudData& getMuseumHudData() { return data; }

    /// Banks what was earned at the old rate, then lets the artifact earn. Packs and slots count from 1.
    void claimArtifact(int pack, int slot);
    bool isClaimed(int pack, int slot) const;
    int getTotalClaimedArtifacts() const;

    /// Takes an amount out of the wallet and adds the gold that it brings to the player's purse, both or neither. What
    /// has come in since the player was shown the amount stays in the wallet. It announces no gold.
    void collectProfit(int ammount, int gold);

    /// When the popup becomes allowed and the wallet is full, it sends `CollectMuseumProfit`.
    void setCanShowPopup(bool flag);
    void setIsReadyToCollect(bool flag);
    void setProfitTimer(double seconds, Notify notify = Notify::no);

private:
    void setUpPacks();
    void updateNewsFlag();
    /// Whole seconds since the stamp, never negative. Unset without a stamp.
    std::optional<double> elapsed();
    /// The banked gold under "totalGold", or the carried seconds under a pack's number.
    double leftOver(const Key& key) const;

    Game& game;
    KeyedBox<savedKeys::museum> box;
    Timers profitTimer;
    MuseumHudData data;
    bool isReadyToCollect = false, canShowPopup = false;
};
