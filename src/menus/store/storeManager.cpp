/*
 * Links the platform's store with the saved profile and the bus. Every report of the store arrives
 * in hear, which gives what is due, saves it, tells the bus, and only after a good save lets the
 * store finish the transaction. When the save fails the transaction waits in `unsaved`, and
 * finishUnsaved tries again on a timer and at the exit of the application. Product data and the
 * network flag are filled in by callbacks, so the getters answer with what is known at that
 * moment.
 */
#include "store/storeManager.h"

#include "core/game.h"
#include "core/settings.h"
#include "ports/devicePort.h"
#include "ports/webPort.h"
#include "profile/profileManager.h"
#include "store/products.h"

namespace {

constexpr double appleLoadDelay = 2000, reachabilityTimeOut = 2000, saveRetryTime = 5000; // ms
constexpr int webPort = 80;

} // namespace

// The timers run on the engine's timeline, since a level pauses and cancels those of `tnt`.
StoreManager::StoreManager(Game& game)
    : game(game),
      variant(game.ports.device->facts.platform == "Android"     ? Variant::google
              : game.ports.device->facts.platform == "iPhone OS" ? Variant::apple
                                                                 : Variant::simulated),
      store(variant == Variant::simulated ? absentStore : *game.ports.store),
      timers(game.timeline),
      listeners(game.bus) {}

// The callback goes in with the connection itself, so the profile manager must be ready before
// this is called. Only the Apple variant loads its products and watches the network from here; for
// the others loadProducts and checkInternet have to be called.
void StoreManager::initialize() {
    store.init([this](const Transaction& transaction) { hear(transaction); });
    listeners.listen<System>([this](const System& event) {
        if (event.type == "applicationExit") finishUnsaved();
    });
    if (variant != Variant::apple) return;
    timers.newTimer(appleLoadDelay, [this] { loadProducts(); });
    const std::string host = getSetting(game, "reachabilityHost");
    if (host.empty()) return;
    // Counts as offline until the first report. Without a host the flag keeps its initial true.
    isReachable = false;
    game.ports.web->watchNetwork(host, [this](bool reachable) { isReachable = reachable; });
}

void StoreManager::loadProducts() {
    if (!store.isActive() || !store.canLoadProducts()) return;
    std::vector<std::string> ids;
    const auto ask = [&](const auto& rows) {
        for (const auto& row : rows) ids.emplace_back(row.id);
    };
    ask(products::diamondPacks);
    ids.emplace_back(products::starterPack);
    if (variant == Variant::apple) {
        ask(products::maps);
        ask(products::outfits);
    } else {
        ids.emplace_back(products::maps[0].id);
    }
    store.loadProducts(std::move(ids), [this](const std::vector<Product>& found, const auto& /*unknown*/) {
        // A repeated load replaces entries and keeps those that the new answer lacks.
        for (const Product& product : found) validProducts[product.productIdentifier] = product;
    });
}

// The pointer leads into the map. A std::map doesn't move its entries, so later loads leave it
// valid, though they may change what it points to.
const Product* StoreManager::getProductInfo(std::string_view productId) const {
    const auto found = validProducts.find(std::string(productId));
    return found == validProducts.end() ? nullptr : &found->second;
}

bool StoreManager::getStatus() const { return store.isActive(); }

bool StoreManager::getAccess() const { return variant != Variant::apple || store.canMakePurchases(); }

const char* StoreManager::getRefusal() const { return variant == Variant::simulated ? "noStore" : "unableServer"; }

void StoreManager::purchase(std::string_view productId) { store.purchase(std::string(productId)); }

void StoreManager::restore() { store.restore(); }

// Transactions

void StoreManager::hear(const Transaction& transaction) {
    ProfileManager& profile = *game.profileManager;
    // Asked before giveGoods, which marks the transaction as paid and would turn the answer to
    // true.
    const bool wasPaidBefore = profile.isTransactionPaid(transaction.id);
    bool isSafe = true;
    // The goods are in the profile already, so an empty change is enough to have it saved again
    // without giving them twice.
    if (wasPaidBefore) isSafe = profile.saveTogether([] {}); // The first report may have met a full disk.
    else if (isDue(transaction)) isSafe = profile.saveTogether([&] { giveGoods(transaction); });

    // One Google purchase thus sends two events, first as consumed and then with its own state
    // from announce. The store itself hears of the consuming only after a good save.
    if (needsConsuming(transaction)) {
        if (isSafe) store.consume(transaction);
        game.bus.send(ConsumablePurchased{{TransactionState::consumed, transaction}, wasPaidBefore});
    }
    announce(transaction, wasPaidBefore);
    if (isSafe) return store.finish(transaction);

    // Neither consumed nor finished yet, since the goods could still be lost. One repeating timer
    // serves all that wait here.
    unsaved.push_back(transaction);
    if (!nextSave.isPending()) nextSave = timers.newTimer(saveRetryTime, forever, [this] { finishUnsaved(); });
}

/// Whether the player is owed something for it.
bool StoreManager::isDue(const Transaction& transaction) const {
    using enum TransactionState;
    const std::string& id = transaction.productIdentifier;
    const TransactionState state = transaction.state;
    if (!products::isConsumable(id)) return state == restored;
    // A diamond pack reported as consumed is therefore due only while a panel waits for that very
    // pack.
    return state == purchased || (id == awaitedProduct && (state == restored || state == consumed));
}

// Runs inside saveTogether, so that the goods and the mark of payment reach the device in one
// save.
void StoreManager::giveGoods(const Transaction& transaction) {
    ProfileManager& profile = *game.profileManager;
    const std::string& id = transaction.productIdentifier;
    if (products::find(products::outfits, id)) return profile.purchaseOutfit(id, valueOf(transaction));
    if (products::find(products::maps, id)) return profile.storePurchase(id, valueOf(transaction));
    if (!products::isConsumable(id)) return;

    profile.storePurchase(id, valueOf(transaction));
    // An empty id can't tell one transaction from another, so it is never marked.
    if (!transaction.id.empty()) profile.setTransactionPaid(transaction.id);
    if (const auto* pack = products::find(products::diamondPacks, id))
        profile.setDiamondTotal({.change = pack->diamonds, .dontUpdateValue = id == awaitedProduct});
}

// Sends an event for any state, also when nothing was given. The event only refers to the
// transaction, so a listener that needs it later has to copy it.
void StoreManager::announce(const Transaction& transaction, bool wasPaidBefore) {
    const std::string& id = transaction.productIdentifier;
    const TransactionEvent event{transaction.state, transaction};
    if (products::isConsumable(id)) {
        game.bus.send(ConsumablePurchased{event, wasPaidBefore});
    } else if (const auto* outfit = products::find(products::outfits, id)) {
        game.bus.send(OutiftPurchased{event, {outfit->outfit}});
    } else if (const auto* map = products::find(products::maps, id)) {
        MapPurchased purchased{event, {}};
        // Both ends are included: areas 3 to 5 give the stages {1, 3}, {1, 4} and {1, 5}.
        for (int area = map->firstArea; area <= map->lastArea; ++area) purchased.stages.push_back({1, area});
        game.bus.send(purchased);
    }
}

/// Google's store sells a product again only when its last purchase has been consumed.
bool StoreManager::needsConsuming(const Transaction& transaction) const {
    return variant == Variant::google && transaction.state == TransactionState::purchased &&
           products::isConsumable(transaction.productIdentifier);
}

void StoreManager::finishUnsaved() {
    // The goods are already in memory, so saving without a change stores them. If that fails
    // again, the list and the timer stay as they are.
    if (unsaved.empty() || !game.profileManager->saveTogether([] {})) return;
    nextSave.cancel();
    // The list is emptied before the loop, so a report that arrives from within these calls can
    // add to `unsaved` without disturbing the iteration.
    for (const Transaction& transaction : std::exchange(unsaved, {})) {
        if (needsConsuming(transaction)) store.consume(transaction);
        store.finish(transaction);
    }
}

// The network

void StoreManager::checkInternet() {
    const std::string host = getSetting(game, "reachabilityHost");
    // Apple's flag is kept up to date by the watch that initialize sets up.
    if (variant == Variant::apple || host.empty()) return;
    isReachable = false;
    game.ports.web->checkInternet(host, webPort, reachabilityTimeOut, [this](bool found) { isReachable = found; });
}
