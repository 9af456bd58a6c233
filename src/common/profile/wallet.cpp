// ProfileManager: payments, gold, diamonds, purchases, outfits, undo tokens and luck.
#include "profile/profileManager.h"

#include "core/game.h"
#include "profile/skinShopData.h"
#include "profile/totals.h"

#include <algorithm>

namespace {

constexpr int maxUndoTokens = 99;
constexpr int tuxedoLuck = 5;
constexpr int unluckyAfterJackpot = -5;

constexpr int mostInPurse = 1'000'000'000, mostLuck = 1000;

/// A saved number may be of any size.
int clamped(const SavedBox& box, const char* key, int least, int most) {
    return int(std::clamp<double>(box.get<double>(key), least, most));
}

int purse(const SavedBox& box, const char* key) { return clamped(box, key, 0, mostInPurse); }

/// Returns true if the HUD should be told of the change.
bool changePurse(SavedBox& box, const char* key, const PurseChange& change) {
    if (change.total) box.set(key, *change.total);
    else if (change.change) box.set(key, std::clamp<double>(double(purse(box, key)) + *change.change, 0, mostInPurse));
    return !change.dontUpdateValue;
}

/// Adds an entry to a set that is stored as the keys of a table.
void addToSet(SavedBox& box, const char* key, const std::string& entry) {
    auto set = box.get<Table>(key);
    set[entry] = true;
    box.set(key, set);
}

const Outfit* findOutfit(const std::string& file) {
    const auto found = std::ranges::find(skins, file, &Outfit::file);
    return found == std::end(skins) ? nullptr : found;
}

} // namespace

// Payments

bool ProfileManager::saveTogether(const std::function<void()>& changes) {
    if (waitingActions) return criticalSave.saveTogether(changes); // part of a larger payment
    waitingActions.emplace();
    const bool isSaved = criticalSave.saveTogether(changes);
    const auto actions = *std::exchange(waitingActions, {});
    for (const auto& action : actions) action();
    return isSaved;
}

bool ProfileManager::pay(const Price& price, const std::function<void()>& giveGoods) {
    if (getGoldTotal() < price.gold || getDiamondTotal() < price.diamonds) return false;
    saveTogether([&] {
        if (price.gold) setGoldTotal({.change = -price.gold});
        if (price.diamonds) setDiamondTotal({.change = -price.diamonds});
        giveGoods();
    });
    return true;
}

void ProfileManager::afterSaving(std::function<void()> action) {
    if (waitingActions) waitingActions->push_back(std::move(action));
    else action();
}

bool ProfileManager::isTransactionPaid(const std::string& id) const {
    return criticalSave.get<Table>("paidTransactions").contains(id);
}

void ProfileManager::setTransactionPaid(const std::string& id) { addToSet(criticalSave, "paidTransactions", id); }

// Gold and diamonds

int ProfileManager::getGoldTotal() const { return purse(criticalSave, "gold"); }

void ProfileManager::setGoldTotal(const PurseChange& change) {
    if (!changePurse(criticalSave, "gold", change)) return;
    afterSaving([this, total = getGoldTotal()] { game.bus.send(GoldValueChanged{.value = total}); });
}

void ProfileManager::cashInGold(int amount) { changePurse(criticalSave, "gold", {.change = amount}); }

int ProfileManager::getDiamondTotal() const { return purse(criticalSave, "diamonds"); }

void ProfileManager::setDiamondTotal(const PurseChange& change) {
    if (!changePurse(criticalSave, "diamonds", change)) return;
    afterSaving([this, total = getDiamondTotal()] { game.bus.send(DiamondsValueChanged{.value = total}); });
}

// Purchases and outfits

void ProfileManager::storePurchase(const std::string& productID, const Value& transaction) {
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
    profile.set("luckBonus", file == "tuxedo" ? tuxedoLuck : 0);
}

std::string ProfileManager::getSkin() const {
    const auto file = profile.get<std::string>("currentSkin");
    return findOutfit(file) ? file : "default";
}

std::string ProfileManager::getSkinSpine() const {
    const Outfit* outfit = findOutfit(getSkin());
    return std::string((outfit ? *outfit : skins[0]).spine);
}

// Undo tokens and luck

int ProfileManager::getUndoTokens() const { return clamped(criticalSave, "undoTokens", 0, mostInPurse); }

void ProfileManager::addUndoTokens(int amount) {
    criticalSave.set("undoTokens", std::min(getUndoTokens() + amount, maxUndoTokens));
}

void ProfileManager::useUndoToken() { criticalSave.add("undoTokens", -1); }

int ProfileManager::getLuck() const {
    return clamped(profile, "luck", -mostLuck, mostLuck) + clamped(profile, "luckBonus", -mostLuck, mostLuck);
}

void ProfileManager::addLuck(int amount) { profile.add("luck", amount); }

void ProfileManager::resetLuck() { profile.set("luck", unluckyAfterJackpot); }
