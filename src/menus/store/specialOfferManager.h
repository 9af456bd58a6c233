// Decides when the starter pack is on offer: for one day at a time, with a day between, until it is bought.
#pragma once

#include "base/keyedBox.h"

class Game;

namespace savedKeys {
inline constexpr KeyRow specialOffer[] = {
    {.key = "currentOffers", .initial = emptyRecord}, // despite its name, the one offer that runs
    {.key = "expiredOffers", .initial = emptyRecord}, // the last one of each name
};
} // namespace savedKeys

struct CurrentOffer {
    std::string name;
    double timeStampExpire; ///< seconds since the epoch
};

/// All that it knows is in the box "specialOffer", so whoever needs one makes one.
class SpecialOfferManager {
public:
    explicit SpecialOfferManager(Game& game);

    /// Starts, expires or drops the offer as the time and the profile ask, and returns the one that then runs. There is
    /// none while the store has not told the price.
    std::optional<CurrentOffer> checkForOffer();
    void startLimitedTimeOffer(const std::string& name);
    void expireLimitedTimeOffer();

private:
    std::optional<CurrentOffer> runningOffer() const;
    bool isOfferDue() const;
    void limitStamps();
    void clearOffer();
    double now() const;

    Game& game;
    KeyedBox<savedKeys::specialOffer> box;
};
