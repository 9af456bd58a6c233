// A game that starts as a phone has the ad library, which traces its work in the log.
#pragma once

#include "base/log.h"
#include "log.h"

#include <sstream>

/// Takes the library's traces and warnings, and leaves all other lines.
inline void takeAdLog() {
    std::istringstream lines(takeLog());
    bool followsHeading = false;
    for (std::string line; std::getline(lines, line);) {
        bool isOfAds = followsHeading || line.empty() || line == " ";
        for (const char* start : {"QV", ">>--->", "AdObjectLoader(", "💙", "💜"}) isOfAds |= line.starts_with(start);
        followsHeading = line == "QVIncentivizedInterstitial";
        if (!isOfAds) logLine(line);
    }
}
