// The bridge to the platform's store. It gives the goods of every purchase, also of one that is answered late or comes
// again at a start, and lets the store forget a transaction only when its goods are on the device.
#pragma once

#include "base/events.h"
#include "display/timeline.h"
#include "ports/storePort.h"

#include <map>

class Game;

/// What the events of the bridge share. The transaction's `details` may hold a receipt and are not logged.
struct TransactionEvent {
    TransactionState state;
    const Transaction& transaction;
    static void fields(auto& self, auto&& each) {
        each("state", self.state), each("productIdentifier", self.transaction.productIdentifier);
    }
};

struct ConsumablePurchased : TransactionEvent {
    bool wasPaidBefore; ///< An earlier report of this transaction has brought its goods.
    static constexpr std::string_view name = "consumablePurchased";
};

struct MapPurchased : TransactionEvent {
    struct Stage {
        int world, area;
        bool operator==(const Stage&) const = default;
    };
    std::vector<Stage> stages;
    static constexpr std::string_view name = "mapPurchased";
};

struct OutiftPurchased : TransactionEvent {
    std::vector<std::string_view> outfits;
    static constexpr std::string_view name = "outiftPurchased";
};

class StoreManager {
public:
    /// The variant follows the device's platform. All but the two phone systems get one without a store.
    explicit StoreManager(Game& game);
    /// Connects to the store, which then reports the transactions that an earlier run has left unfinished.
    void initialize();

    std::map<std::string, Product> validProducts; ///< by id; empty until the store has answered

    void loadProducts();
    /// Null when the store has not told of this product.
    const Product* getProductInfo(std::string_view productId) const;
    bool getStatus() const; ///< whether the store is active
    bool getAccess() const; ///< whether the player may buy
    /// The key of what the digger says where nothing can be bought: there is no store, or it doesn't answer.
    const char* getRefusal() const;

    /// Both return at once. What comes of them is sent on the bus.
    void purchase(std::string_view productId);
    void restore();

    /// The product for which a panel waits, or empty. That panel announces its diamonds itself, and for it a
    /// "restored" or "consumed" transaction counts as a purchase too.
    std::string awaitedProduct;

    /// Tests the network beside the game, if the settings name a host for that. The flag is false until the test has
    /// ended. Without a host nobody is asked, and the network counts as reachable.
    void checkInternet();
    bool getCheckInternet() const { return isReachable; }

private:
    enum class Variant { google, apple, simulated };

    void hear(const Transaction& transaction);
    bool isDue(const Transaction& transaction) const;
    void giveGoods(const Transaction& transaction);
    void announce(const Transaction& transaction, bool wasPaidBefore);
    bool needsConsuming(const Transaction& transaction) const;
    void finishUnsaved();

    Game& game;
    const Variant variant;
    StorePort absentStore;
    StorePort& store;
    bool isReachable = true;
    std::vector<Transaction> unsaved; ///< Their goods are only in memory, since the device refused the save.
    Handle nextSave;
    Timers timers;
    Listeners listeners;
};
