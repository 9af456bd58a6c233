// The analytics records that screens send, so that the compiler asks for their fields:
//
//     game.bus.send(analytics::diamondSink({.spendPath = path + "/refillEnergy", .spendValue = 25, .spendRank =
//     rank}));
//
// services/analyticsCatalogue.cpp says which event goes out for each.
#pragma once

#include "base/calendar.h"
#include "core/levelData.h"
#include "profile/analyticsEvent.h"

namespace analytics {

struct Victory {
    CurrentPosition place;
    Mode stageType;
    bool wasPassed;                ///< before this win
    Value::Record analyticsParams; ///< the figures that the level's mode reports
};
AnalyticsEvent victory(const Victory& win);
/// A level as the records name it, such as "1-2a".
std::string stageName(const CurrentPosition& place);

/// The first win of the game.
struct FirstWin {
    Value chests;
    Date startedSessionTimeStamp; ///< of the first try
    int firstStageTries;
};
AnalyticsEvent passedFirstTime(const FirstWin& win);
AnalyticsEvent videosWatched(bool newGame, bool title);
/// The player has claimed the map scroll of this area.
AnalyticsEvent endedPolaroid(int area);

/// A purchase with money.
struct Buy {
    int number; ///< the counter "numberOfBuys"
    std::string buyPath;
    std::string moneySpent; ///< the price as the store writes it
};
AnalyticsEvent buy(const Buy& purchase);

/// A pack of diamonds or gold.
struct PackPurchase {
    Value buyPath; ///< the screen path, as one text or as a list of names
    int buyValue, buyRank;
};
AnalyticsEvent diamondPurchase(const PackPurchase& purchase);
AnalyticsEvent goldPurchase(const PackPurchase& purchase);

struct Spending {
    std::string spendPath;
    int spendValue, spendRank;
};
enum class SpendType { undo, skin };
constexpr Names<2> namesOf(SpendType) { return {"undo", "skin"}; }
AnalyticsEvent diamondSink(const Spending& spending);
AnalyticsEvent goldSink(SpendType spendType, const Spending& spending);

struct MuseumCollect {
    double value;
    bool isDoubled; ///< by a rewarded video
    bool collectedWhenFull;
};
AnalyticsEvent collectedAmmount(const MuseumCollect& collect);

} // namespace analytics
