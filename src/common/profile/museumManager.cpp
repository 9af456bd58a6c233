/*
 * Computes the museum's wallet from the time since the last stamp, the claimed artifacts and what
 * was left over before. `updateMuseumData` is the central path: it rebuilds the packs, starts the
 * clock if needed, computes the wallet, saves, and sets the news flag. Claiming and collecting
 * first bank or remove gold and renew the stamp, then go through that path again. Whether the
 * wallet is full and whether the popup is allowed are kept apart, and messages go out when both
 * hold.
 */
#include "profile/museumManager.h"

#include "base/moments.h"
#include "core/game.h"
#include "profile/profileManager.h"

using artifactData::packCount;
using artifactData::slotCount;

namespace {

constexpr double secondsPerMinute = 60;

// A rate of 2 gold per minute gives 30 seconds. The rate must not be 0.
double secondsPerCoin(const PackData& pack) { return secondsPerMinute / pack.rate; }

bool isSlot(int pack, int slot) { return pack >= 1 && pack <= packCount && slot >= 1 && slot <= slotCount; }

// A field that cannot be read counts as -1 and fails its range, so a damaged stamp is treated as
// no stamp.
bool isDate(const Value& stamp) {
    const auto isWithin = [&](std::string_view field, int least, int most) {
        const int number = stamp[field].as<int>(-1);
        return number >= least && number <= most;
    };
    return isWithin("year", 1970, 9999) && isWithin("month", 1, 12) && isWithin("day", 1, 31);
}

/// Seconds until the wallet is full. Packs pay whole coins only, so a few may still be missing at the time that the
/// total rate gives. An allowance is added for them, by the rate of one of the packs.
double secondsToCompleteProfit(const MuseumHudData& data) {
    constexpr double rankOfIdlePack = 100;
    const double shortfall = data.totalCap - data.totalAmmount;
    // The total rate must be above 0, which `getProfitProgress` has checked before it calls this.
    const double seconds = shortfall / (data.totalRate / secondsPerMinute);

    double missing = shortfall;
    std::vector<std::pair<double, double>> coinsAndRates;
    for (const PackData& pack : data.packData) {
        // With a shortfall of 10 and rates of 2 and 1, `seconds` is 200. The packs then pay 6 and
        // 3 whole coins, and 1 is missing.
        const double coins = std::floor(seconds * pack.rate / secondsPerMinute);
        missing -= coins;
        coinsAndRates.emplace_back(pack.isPackActive() ? coins : rankOfIdlePack, pack.rate);
    }
    if (missing <= 0) return seconds;
    std::ranges::sort(coinsAndRates);
    // `missing` is a whole number above 0 here, so the index starts at 0. The upper bound keeps it
    // within the packs.
    const double rate = coinsAndRates[std::min(int(missing), packCount) - 1].second;
    return seconds + std::ceil(secondsPerMinute * rate);
}

} // namespace

MuseumManager::MuseumManager(Game& game) : game(game), box(game.boxes.box("museum")), profitTimer(game.tnt) {
    box.layDownDefaults(game.calendar);
}

std::optional<double> MuseumManager::elapsed() {
    if (!isDate(box.stored("lastCollectedTime"))) return std::nullopt;
    return secondsSince(box, "lastCollectedTime", game.calendar.time);
}

// A negative stored amount counts as 0.
double MuseumManager::leftOver(const Key& key) const {
    return std::max(0.0, box.get<Value>("leftOverAmmount")[key].as<double>());
}

bool MuseumManager::isClaimed(int pack, int slot) const {
    return box.get<Value>("claimedArtifacts")[pack][slot] == true;
}

// Counts the stored claims alone, whereas `setUpPacks` also asks that the artifact was found.
int MuseumManager::getTotalClaimedArtifacts() const {
    int total = 0;
    for (int pack = 1; pack <= packCount; ++pack) {
        for (int slot = 1; slot <= slotCount; ++slot) total += isClaimed(pack, slot);
    }
    return total;
}

// Starts the packs and both totals from nothing, so repeated calls do not add up. The wallet's
// last amount is left alone.
void MuseumManager::setUpPacks() {
    data.packData.clear();
    data.totalCap = 0;
    data.totalRate = 0;
    for (const artifactData::Pack& listed : artifactData::setupPacks(*game.profileManager)) {
        PackData& pack = data.packData.emplace_back(PackData{listed});
        const int number = int(data.packData.size());
        for (int slot = 1; slot <= slotCount; ++slot) {
            pack.claimed[slot - 1] = pack.found[slot - 1] && isClaimed(number, slot);
        }
        const auto claimed = double(std::ranges::count(pack.claimed, true));
        // A pack without claims keeps rate 0, which marks it as idle, and adds nothing to the cap.
        if (claimed == 0) continue;

        const artifactData::PackRates& rates = artifactData::getPackRatesByNumber(number);
        pack.rate = rates.rateFromFirst + claimed * rates.rateFromNext;
        data.totalRate += pack.rate;
        data.totalCap += rates.capFromFirst + (pack.hasCollected() ? rates.capFromComplete : 0);
    }
    // The starting cap is added once, and only if some pack earns.
    if (data.totalRate > 0) data.totalCap += artifactData::startCap;
}

void MuseumManager::updateNewsFlag() {
    const bool hasUnclaimed = std::ranges::any_of(data.packData, [](const PackData& pack) {
        // A claim counts only for a found artifact, so any difference means one that is found but
        // not yet claimed.
        return !std::equal(pack.claimed.begin(), pack.claimed.end(), pack.found.begin());
    });
    ProfileManager& profile = *game.profileManager;
    // Setting the flag saves the profile, so it is written only when it changes.
    if (profile.getScreenUpdates("museum") != hasUnclaimed) profile.setScreenUpdates("museum", hasUnclaimed);
}

void MuseumManager::updateMuseumData(Notify notify) {
    setUpPacks();
    // The first claim starts the clock here. This needs the rates from `setUpPacks` and must come
    // before the wallet is computed.
    if (data.totalRate > 0 && !elapsed()) setMoment(box, "lastCollectedTime", game.calendar.time);
    data.profitData = getProfitProgress(notify);
    box.save();
    updateNewsFlag();
}

ProfitData MuseumManager::getProfitProgress(Notify notify) {
    const std::optional<double> seconds = elapsed();
    // Before the packs are set up the total rate is 0, so this also keeps the loop below from
    // indexing an empty list.
    if (!seconds || data.totalRate == 0) {
        isReadyToCollect = false;
        return {.totalAmmount = data.totalAmmount};
    }

    ProfitData profit;
    double gold = std::floor(leftOver("totalGold"));
    for (int pack = 1; pack <= packCount; ++pack) {
        const PackData& earner = data.packData[pack - 1];
        if (!earner.isPackActive()) continue;
        // With 30 seconds per coin, 70 seconds elapsed and 5 carried over, this is 2.5: two coins
        // are paid and 0.5 is the progress of the next.
        const double coins = (*seconds + leftOver(pack)) / secondsPerCoin(earner);
        gold += std::floor(coins);
        profit.percentCompleted[pack - 1] = coins - std::floor(coins);
    }
    // The cap is applied before the conversion to `int`, so a very long absence cannot overflow
    // it.
    profit.totalAmmount = data.totalAmmount = int(std::min<double>(gold, data.totalCap));

    const bool isFull = data.totalAmmount == data.totalCap;
    profit.isComplete = isFull;
    setIsReadyToCollect(isFull);
    if (!isFull) setProfitTimer(secondsToCompleteProfit(data), notify);
    return profit;
}

void MuseumManager::claimArtifact(int pack, int slot) {
    if (!isSlot(pack, slot)) return;
    auto claims = box.get<Value>("claimedArtifacts");
    claims.make(pack).make(slot) = true;
    box.set("claimedArtifacts", claims);

    auto leftOvers = box.get<Value>("leftOverAmmount");
    // `data.totalRate` is still the rate before this claim, since the packs are rebuilt only at
    // the end. At 3 per minute, 200 seconds bank 10 gold.
    const double earned = std::floor(data.totalRate * elapsed().value_or(0) / secondsPerMinute);
    leftOvers.make("totalGold") = leftOver("totalGold") + earned;
    if (const double fraction = data.profitData.percentCompleted[pack - 1]; fraction > 0) {
        // Turns the started coin back into time: half a coin at 30 seconds each is carried as 15
        // seconds.
        leftOvers.make(pack) = fraction * secondsPerCoin(data.packData[pack - 1]);
    }
    box.set("leftOverAmmount", leftOvers);
    // The time up to now is banked, so the stamp must move or it would be paid twice.
    setMoment(box, "lastCollectedTime", game.calendar.time);
    updateMuseumData(Notify::yes);
}

void MuseumManager::collectProfit(int ammount, int gold) {
    // Must be computed before the stamp is renewed. If the player was shown 100 and the wallet now
    // holds 120, 20 remain.
    const int rest = std::max(0, getProfitProgress().totalAmmount - ammount);
    game.profileManager->saveTogether([&] {
        game.profileManager->setGoldTotal({.change = gold, .dontUpdateValue = true});
        setMoment(box, "lastCollectedTime", game.calendar.time);
        // Replaces the whole record, so the seconds carried for single packs are dropped as well.
        box.set("leftOverAmmount", Value(Value::Record{{"totalGold", rest}}));
    });
    updateMuseumData(Notify::yes);
}

void MuseumManager::setProfitTimer(double seconds, Notify notify) {
    // At most one timer runs, since a new estimate replaces the earlier one.
    profitTimer.cancelAll();
    profitTimer.newTimer(seconds * 1000, [this] { setIsReadyToCollect(true); });
    if (notify == Notify::yes) game.bus.send(MuseumWillBeFull{.seconds = seconds, .cap = data.totalCap});
}

void MuseumManager::setCanShowPopup(bool flag) {
    // The timer only guesses when the wallet is full, and leaves the amount as it was.
    if (flag) getProfitProgress();
    // Set only after the wallet is computed, so that newly allowing the popup on a full wallet
    // sends `CollectMuseumProfit` without `CollectMuseum` before it.
    canShowPopup = flag;
    if (canShowPopup && isReadyToCollect) game.bus.send(CollectMuseumProfit{{data.totalAmmount}});
}

void MuseumManager::setIsReadyToCollect(bool flag) {
    isReadyToCollect = flag;
    if (isReadyToCollect && canShowPopup) game.bus.send(CollectMuseum{{data.totalAmmount}});
}
