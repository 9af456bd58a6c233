/*
 * Keeps the state of a limited offer in a saved box and moves it on whenever somebody asks.
 * Nothing runs on a timer: checkForOffer first corrects stamps that lie too far ahead, then drops,
 * expires or starts an offer, and reads the box again for its answer. A running offer sits in
 * "currentOffers"; when it expires, its stamp moves to "expiredOffers", from which isOfferDue
 * counts the pause.
 */
#include "store/specialOfferManager.h"

#include "core/game.h"
#include "core/timeStampUtility.h"
#include "profile/profileManager.h"
#include "store/products.h"
#include "store/storeManager.h"

namespace {

// Saved as the offer's name and as its key in "expiredOffers", so another string would lose the
// stamps already stored.
constexpr const char* starterOffer = "starterPack";
constexpr double offerTime = 86399, coolDownTime = 86399; // seconds
constexpr double lastLevelWithoutOffer = 102;             // level 2 of area 1, as `FurthestLevel` counts

/// A record without a number as its stamp counts as none.
std::optional<double> expiryOf(const Value& offer) { return offer["timeStampExpire"].as<std::optional<double>>(); }

} // namespace

SpecialOfferManager::SpecialOfferManager(Game& game) : game(game), box(game.boxes.box("specialOffer")) {
    box.layDownDefaults(game.calendar);
}

std::optional<CurrentOffer> SpecialOfferManager::checkForOffer() {
    limitStamps();
    const bool isOwned = game.profileManager->getPurchases(std::string(products::starterPack));
    const Product* product = game.kv_storeManager->getProductInfo(products::starterPack);
    const bool hasPrice = product && !product->localizedPrice.empty();
    if (const auto offer = runningOffer()) {
        if (isOwned) clearOffer();
        else if (now() > offer->timeStampExpire) expireLimitedTimeOffer();
    } else if (!isOwned && hasPrice && isOfferDue()) {
        startLimitedTimeOffer(starterOffer);
    }
    // Read anew, because the branches above may have changed the box. When an offer expires in
    // this call the answer is none, and the next one can start at a later call at the earliest.
    return hasPrice ? runningOffer() : std::nullopt;
}

/// Stamps that were made while the clock was ahead would hold an offer open, or keep the next one back, until the
/// clock comes by again.
void SpecialOfferManager::limitStamps() {
    // No stamp made at the present clock can exceed this bound. At 1000 the latest is 87399, so a
    // stored 200000 is replaced by 87399.
    if (const auto offer = runningOffer(); offer && offer->timeStampExpire > now() + offerTime)
        startLimitedTimeOffer(offer->name);
    auto expired = box.get<Value>("expiredOffers");
    if (expiryOf(expired[starterOffer]).value_or(0) <= now()) return;
    // The pause then counts from now, in full.
    expired.make(starterOffer).make("timeStampExpire") = now();
    box.set("expiredOffers", expired);
    box.save();
}

void SpecialOfferManager::startLimitedTimeOffer(const std::string& name) {
    box.set("currentOffers", Value(Value::Record{{"name", name}, {"timeStampExpire", now() + offerTime}}));
    box.save();
}

void SpecialOfferManager::expireLimitedTimeOffer() {
    const auto offer = runningOffer();
    if (!offer) return;
    auto expired = box.get<Value>("expiredOffers");
    // Keeps the end of the offer, not the moment when that is noticed. If it ended at 100000 and
    // is checked at 190000, the 90000 seconds between already exceed the pause, and the next check
    // may start a new offer.
    expired.make(offer->name) = Value::Record{{"timeStampExpire", offer->timeStampExpire}};
    box.set("expiredOffers", expired);
    clearOffer();
}

// An offer past its stamp still counts as running here, until checkForOffer moves it away.
std::optional<CurrentOffer> SpecialOfferManager::runningOffer() const {
    const auto offer = box.get<Value>("currentOffers");
    const auto name = offer["name"].as<std::string>();
    const auto expiry = expiryOf(offer);
    if (name.empty() || !expiry) return {};
    return CurrentOffer{name, *expiry};
}

bool SpecialOfferManager::isOfferDue() const {
    // The bound is included: a value of exactly 102 gets no offer.
    if (game.profileManager->getFurthestLevel().value <= lastLevelWithoutOffer) return false;
    const auto lastExpiry = expiryOf(box.get<Value>("expiredOffers")[starterOffer]);
    return !lastExpiry || now() - *lastExpiry > coolDownTime;
}

void SpecialOfferManager::clearOffer() {
    box.set("currentOffers", Value(Value::Record()));
    box.save();
}

double SpecialOfferManager::now() const { return convertToSeconds(game.calendar.time); }
