// The networks that the library knows.
#pragma once

#include "ads/networkLoader.h"

// The placeholders, which stand in for all others in debug mode.
constexpr const char* dummyBanner = "dummyBanner";
constexpr const char* dummyInterstitial = "dummyInterstitial";
constexpr const char* dummyIncentivizedInterstitial = "dummyIncentivizedInterstitial";

std::vector<NetworkModule> networkModules();

/// The record with which a placement adds its placeholder.
NetworkRecord placeholderRecord(const std::string& name, AdType type, std::optional<double> backfillPriority = {});
