// ProfileManager: payments, gold, diamonds, purchases, outfits, undo tokens and luck.
#include "profile/profileManager.h"

#include "core/game.h"
#include "profile/skinShopData.h"
#include "profile/totals.h"

#include <algorithm>

namespace {

constexpr int tuxedoLuck = 5;
// With the tuxedo on, getLuck gives -5 + 5 = 0 right after a reset.
constexpr int unluckyAfterJackpot = -5;

/// Adds an entry to a set that is stored as the keys of a table.
template <class Box> void addToSet(Box& box, typename Box::template Key<Table> key, const std::string& entry) {
    // The set is a copy, so the new entry counts only once the whole table is written back. Adding
    // an entry twice leaves one key.
    auto set = box.template get<Table>(key);
    set[entry] = true;
    box.set(key, set);
}

// Returns a pointer into skins, or null when no outfit has this file.
const Outfit* findOutfit(const std::string& file) {
    const auto found = std::ranges::find(skins, file, &Outfit::file);
    return found == std::end(skins) ? nullptr : found;
}

} // namespace

// Payments

bool ProfileManager::saveTogether(const std::function<void()>& changes) {
    // While an outer call is running, waitingActions holds a list. A nested call then only makes
    // its changes, and its actions join that list, to be run by the outer call.
    if (waitingActions) return criticalSave.box.saveTogether(changes); // part of a larger payment
    waitingActions.emplace();
    const bool isSaved = criticalSave.box.saveTogether(changes);
    // The list is taken out before the actions run. An action that itself saves or calls
    // afterSaving then starts afresh and does not append to the list being walked.
    const auto actions = *std::exchange(waitingActions, {});
    for (const auto& action : actions) action();
    return isSaved;
}

// Both totals are checked before either changes, so a false result means that nothing was taken or
// given. A price equal to the total can be paid. The goods are given inside the same save as the
// payment, and events that giveGoods hands to afterSaving wait for its end too.
bool ProfileManager::pay(const Price& price, const std::function<void()>& giveGoods) {
    if (getGoldTotal() < price.gold || getDiamondTotal() < price.diamonds) return false;
    saveTogether([&] {
        // A currency with a price of 0 is skipped, so it sends no event.
        if (price.gold) setGoldTotal({.change = -price.gold});
        if (price.diamonds) setDiamondTotal({.change = -price.diamonds});
        giveGoods();
    });
    return true;
}

// Keeps listeners from hearing of a change in the middle of a payment. Outside saveTogether the
// action runs at once.
void ProfileManager::afterSaving(std::function<void()> action) {
    if (waitingActions) waitingActions->push_back(std::move(action));
    else action();
}

bool ProfileManager::isTransactionPaid(const std::string& id) const {
    return criticalSave.get<Table>("paidTransactions").contains(id);
}

void ProfileManager::setTransactionPaid(const std::string& id) { addToSet(criticalSave, "paidTransactions", id); }

// Gold and diamonds

void ProfileManager::changePurse(KeyOf<savedKeys::criticalSave, double> key, const PurseChange& change) {
    // A total wins over a change when both are given. With neither, the purse stays as it is.
    if (change.total) criticalSave.set(key, *change.total);
    else if (change.change) criticalSave.add(key, *change.change);
}

int ProfileManager::getGoldTotal() const { return criticalSave.get<int>("gold"); }

void ProfileManager::setGoldTotal(const PurseChange& change) {
    changePurse("gold", change);
    if (change.dontUpdateValue) return;
    // The total is read now, not when the event goes out. Two changes in one payment therefore
    // send two events, each with the total that followed its own change.
    afterSaving([this, total = getGoldTotal()] { game.bus.send(GoldValueChanged{.value = total}); });
}

// Stores the gold without sending GoldValueChanged, unlike setGoldTotal.
void ProfileManager::cashInGold(int amount) { criticalSave.add("gold", amount); }

int ProfileManager::getDiamondTotal() const { return criticalSave.get<int>("diamonds"); }

void ProfileManager::setDiamondTotal(const PurseChange& change) {
    changePurse("diamonds", change);
    if (change.dontUpdateValue) return;
    afterSaving([this, total = getDiamondTotal()] { game.bus.send(DiamondsValueChanged{.value = total}); });
}

// Purchases and outfits

void ProfileManager::storePurchase(const std::string& productID, const Value& transaction) {
    // One save covers both the mark that getPurchases looks up and the transaction itself.
    saveTogether([&] {
        addToSet(criticalSave, "purchases", productID);
        purchases.set(productID, transaction);
    });
}

bool ProfileManager::getPurchases(const std::string& productID) const {
    return criticalSave.get<Table>("purchases").contains(productID);
}

std::string ProfileManager::getUndoType() const { return getPurchases("kv_undo_unlimited") ? "gold" : "blue"; }

void ProfileManager::purchaseOutfit(const std::string& productID, const Value& transaction) {
    saveTogether([&] {
        // An outfit is marked in the profile box and not under purchases, so getPurchasedOutfits
        // finds it and getPurchases does not.
        purchaseOutfitCurrency(productID);
        purchases.set(productID, transaction);
    });
}

void ProfileManager::purchaseOutfitCurrency(const std::string& productID) {
    addToSet(profile, "purchasedSkins", productID);
}

bool ProfileManager::getPurchasedOutfits(const std::string& productID) const {
    return profile.get<Table>("purchasedSkins").contains(productID);
}

int ProfileManager::getNumberOfSkinsOwned() const { return int(profile.get<Table>("purchasedSkins").size()); }

void ProfileManager::setSkin(const std::string& file) {
    profile.set("currentSkin", file);
    // Written for every outfit, so changing from the tuxedo to another one takes the bonus away.
    profile.set("luckBonus", file == "tuxedo" ? tuxedoLuck : 0);
}

std::string ProfileManager::getSkin() const {
    const auto file = profile.get<std::string>("currentSkin");
    // A stored file that is no longer among the skins falls back to the default outfit.
    return findOutfit(file) ? file : "default";
}

std::string ProfileManager::getSkinSpine() const {
    const Outfit* outfit = findOutfit(getSkin());
    return std::string((outfit ? *outfit : skins[0]).spine);
}

// Undo tokens and luck

int ProfileManager::getUndoTokens() const { return criticalSave.get<int>("undoTokens"); }

void ProfileManager::addUndoTokens(int amount) { criticalSave.add("undoTokens", amount); }

void ProfileManager::useUndoToken() { criticalSave.add("undoTokens", -1); }

// The outfit's bonus is stored apart from the luck, so resetLuck and addLuck leave it alone.
int ProfileManager::getLuck() const { return profile.get<int>("luck") + profile.get<int>("luckBonus"); }

void ProfileManager::addLuck(int amount) { profile.add("luck", amount); }

void ProfileManager::resetLuck() { profile.set("luck", unluckyAfterJackpot); }
