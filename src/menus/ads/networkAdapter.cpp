/*
 * Supplies the parts that adapters have in common: numbering their ads, refusing a video by timer,
 * and looking up ranks first by screen and then by ad type.
 */
#include "ads/networkAdapter.h"

#include "display/timeline.h"

std::string AdObject::text() const { return "ad " + std::to_string(number) + " of " + network.name; }

void refuseLater(Timers& timers, RewardCallback callback) {
    timers.newTimer(10, [callback = std::move(callback)] { callback(false); });
}

void NetworkAdapter::addExtraConfiguration(AdType type, const std::string& screen, const NetworkRank& rank) {
    extraConfiguration[{type, screen}] = rank;
}

std::optional<double> NetworkAdapter::getConfigurationField(AdType type, const std::string& screen,
                                                            std::optional<double> NetworkRank::* field) const {
    // Each field falls back on its own: a screen that sets only a weight still gets its backfill
    // priority from the type.
    const auto ofScreen = extraConfiguration.find({type, screen});
    if (ofScreen != extraConfiguration.end() && ofScreen->second.*field) return ofScreen->second.*field;
    const auto ofType = configuration.find(type);
    return ofType == configuration.end() ? std::nullopt : ofType->second.*field;
}

LoadedAd NetworkAdapter::newAd(std::optional<std::string> screen) {
    // Numbers start at 1. The ad refers to its adapter without owning it, so the adapter must
    // outlive it.
    return std::make_shared<const AdObject>(AdObject{*this, std::move(screen), ++adCount});
}
