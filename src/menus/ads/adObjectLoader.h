// Asks one network after another for an ad. A silent network is not waited for: after a while the next one is asked
// as well, and after a longer while it counts as failed.
#pragma once

#include "ads/networkAdapter.h"
#include "display/timeline.h"

class AdLibrary;

class AdObjectLoader {
public:
    struct Setup {
        double timeToTryNext, prepareTimeLimit; ///< ms
        AdType networkType;
        bool isTraced = false;
    };

    /// One way through a list of networks.
    struct Walk {
        NetworkList networks;                ///< those that are yet to be asked; at least one at the start
        std::optional<std::string> screen{}; ///< An ad for another screen is ignored.
        std::function<void(NetworkAdapter&, PrepareCallback)> prepareAdObject;
        /// Gets the ad of every network that answers within its limit, and null when the last network has failed. So it
        /// is called at least once, and a late ad may follow a null.
        PrepareCallback callback;
    };

    AdObjectLoader(AdLibrary& library, const Setup& setup);

    /// The first network is asked in the next frame, by the timer that this returns.
    Handle prepareNetwork(Walk walk);

private:
    struct Attempt;

    Handle startAttempt(const std::shared_ptr<Walk>& walk);
    void handOn(Attempt& attempt);
    void hearAnswer(Attempt& attempt, const LoadedAd& ad);
    std::string heading() const;

    const AdLibrary& library;
    const Setup setup;
    Timers timers;
};
