/*
 * Lists the networks from which the registry makes its adapters, and builds the record that puts a
 * placeholder into a placement.
 */
#include "ads/networks/modules.h"

#include "ads/networks/bannerNetworks.h"
#include "ads/networks/placeholderNetworks.h"
#include "ads/networks/qvVungle.h"
#include "ads/networks/videoNetworks.h"

namespace {

// Gives every adapter class a factory of the same signature, so that each fits the module's `make`
// field.
template <class Adapter> std::unique_ptr<NetworkAdapter> make(AdLibrary& library) {
    return std::make_unique<Adapter>(library);
}

} // namespace

std::vector<NetworkModule> networkModules() {
    using enum AdType;
    // The types listed here decide what a network is offered for, whatever else its adapter could
    // do. With an instance per name, "adx" and "adx-2" get separate adapters; the entries without
    // it share one among their numbered names.
    return {
        {.name = "adx", .types = {banner, interstitial}, .make = make<QVAdX>, .hasInstancePerName = true},
        {.name = "applovin", .types = {interstitial, incentivizedInterstitial}, .make = make<QVAppLovin>},
        {.name = "chartboost",
         .types = {interstitial, incentivizedInterstitial, moreGames},
         .make = make<QVChartboost>},
        {.name = "mopub", .types = {interstitial}, .make = make<QVMoPub>},
        {.name = "vungle", .types = {interstitial, incentivizedInterstitial}, .make = make<QVVungle>},
        {.name = dummyBanner, .types = {banner}, .make = make<QVDummyBanner>},
        {.name = dummyInterstitial, .types = {interstitial}, .make = make<QVDummyInterstitial>},
        {.name = dummyIncentivizedInterstitial,
         .types = {incentivizedInterstitial},
         .make = make<QVDummyIncentivizedInterstitial>,
         .hasInstancePerName = true},
    };
}

NetworkRecord placeholderRecord(const std::string& name, AdType type, std::optional<double> backfillPriority) {
    // The weight lets the placeholder take part in the draw: alone it is always drawn, and beside
    // one other network of weight 100 it gets half of the draws. Without a priority it is not a
    // backfill.
    const NetworkRank rank{.weight = 100, .backfillPriority = backfillPriority};
    return {.name = name, .enabled = true, .byType = {{type, {.rank = rank}}}};
}
