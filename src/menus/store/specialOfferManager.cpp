#include "store/specialOfferManager.h"

#include "core/game.h"
#include "core/timeStampUtility.h"
#include "profile/profileManager.h"
#include "store/products.h"

namespace {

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
    const bool isOwned = game.profileManager->getPurchases(std::string(products::starterPack));
    if (const auto offer = runningOffer()) {
        if (isOwned) clearOffer();
        else if (now() > offer->timeStampExpire) expireLimitedTimeOffer();
    } else if (!isOwned && isOfferDue()) {
        startLimitedTimeOffer(starterOffer);
    }
    return runningOffer();
}

void SpecialOfferManager::startLimitedTimeOffer(const std::string& name) {
    box.set("currentOffers", Value(Value::Record{{"name", name}, {"timeStampExpire", now() + offerTime}}));
    box.save();
}

void SpecialOfferManager::expireLimitedTimeOffer() {
    const auto offer = runningOffer();
    if (!offer) return;
    auto expired = box.get<Value>("expiredOffers");
    expired.make(offer->name) = Value::Record{{"timeStampExpire", offer->timeStampExpire}};
    box.set("expiredOffers", expired);
    clearOffer();
}

std::optional<CurrentOffer> SpecialOfferManager::runningOffer() const {
    const auto offer = box.get<Value>("currentOffers");
    const auto name = offer["name"].as<std::string>();
    const auto expiry = expiryOf(offer);
    if (name.empty() || !expiry) return {};
    return CurrentOffer{name, *expiry};
}

bool SpecialOfferManager::isOfferDue() const {
    if (game.profileManager->getFurthestLevel().value <= lastLevelWithoutOffer) return false;
    const auto lastExpiry = expiryOf(box.get<Value>("expiredOffers")[starterOffer]);
    return !lastExpiry || now() - *lastExpiry > coolDownTime;
}

void SpecialOfferManager::clearOffer() {
    box.set("currentOffers", Value(Value::Record()));
    box.save();
}

double SpecialOfferManager::now() const { return convertToSeconds(game.calendar.time); }
