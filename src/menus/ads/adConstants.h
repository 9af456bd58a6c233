// The names that all modules of the ad library share.
#pragma once

#include "base/names.h"

#include <cstddef>

/// An incentivized interstitial is a rewarded video.
enum class AdType { banner, interstitial, incentivizedInterstitial, moreGames, native };
constexpr std::size_t adTypeCount = 5;
constexpr Names<adTypeCount> namesOf(AdType) {
    return {"banner", "interstitial", "incentivizedInterstitial", "moreGames", "native"};
}

constexpr double kDefaultBackfillPriority = 1000;

/// The only type of offer that is served.
constexpr std::string_view kQVAdsIncentivizedInterstitialType = "kQVAdsIncentivizedInterstitialType";

// Signals of `QVNotification`.
constexpr std::string_view kQVWillBlockUI = "kQVWillBlockUI";
constexpr std::string_view kQVInterstitialClosedEvent = "closedInterstitial";
constexpr std::string_view kQVAdsWillStartVideo = "kQVAdsWillStartVideo";
constexpr std::string_view kQVAdsDidStopVideo = "kQVAdsDidStopVideo";
constexpr std::string_view kQVAdsIncentivizedInterstitialLoaded = "kQVAdsIncentivizedInterstitialLoaded";
constexpr std::string_view kQVAdsIncentivizedInterstitialUnavailable = "kQVAdsIncentivizedInterstitialUnavailable";
constexpr std::string_view kMoreGamesClosedNotification = "kMoreGamesClosedNotification";
constexpr std::string_view kMoreGamesOpenedNotification = "kMoreGamesOpenedNotification"; ///< Nothing sends it.

/// The point of a banner that stands at the banner's position, as fractions of its size.
struct BannerAnchor {
    double dx = 0, dy = 0;
};
