// The wipe: a wall of cubes that falls over the screen before a change of scene and slides away after it. It is
// also the only gate to ads, which are asked for while the screen is covered.
#pragma once

#include "base/names.h"
#include "core/game.h"
#include "services/finishedShowingAdd.h"
#include "wipe/cubeWall.h"

/// "rewarded" and "undo" both ask for a video.
enum class ShowAd { interstitial, rewarded, undo };
constexpr Names<3> namesOf(ShowAd) { return {"interstitial", "rewarded", "undo"}; }

struct UncoverParams {
    std::function<void()> callback{}; ///< runs when the wipe has gone
};

/// The wipe outlives every scene, so a callback must not use an owner that may have gone by then.
struct CoverOptions {
    std::optional<ShowAd> showAd{};
    std::function<void()> callback{}; ///< runs when the screen is covered
    UncoverParams uncoverParams{};    ///< for the lift that follows the ad by itself
};

/// What the wipe asks of an ad library.
struct AdRequests {
    std::function<void(std::string_view screenTag)> showInterstitial;
    /// The library always answers, and once.
    std::function<void(std::function<void(bool videoWatched)> answer)> showIncentivizedOffer;
};

class TransitionManager {
public:
    explicit TransitionManager(Game& game);

    /// Stops every sound and covers the screen. While the wipe is busy the request is ignored as a whole.
    void cover(CoverOptions options = {});
    /// Does nothing unless the wipe is busy. During an ad it only keeps its parameters for the lift after the ad.
    void uncover(UncoverParams params = {});

    /// From the start of a cover to the start of the lift.
    bool isBusy() const { return phase == Phase::covering || phase == Phase::covered; }
    /// From the start of a cover to the end of the lift.
    bool isVisible() const { return phase != Phase::idle; }
    bool isShowingAd() const { return ad.has_value(); }

    /// Empty on platforms without an ad library. There no ad is shown, and a reward is paid all the same.
    std::optional<AdRequests> ads;

private:
    enum class Phase { idle, covering, covered, lifting };

    void finishCovering(const std::function<void()>& callback);
    void requestAd();
    bool isWaitingForAd() const { return ad && phase == Phase::covered; }
    void announceEndOfAd(const FinishedShowingAdd& event);
    void finishAd();
    void lift();
    void finishLifting();

    Game& game;
    Timers timers;
    Listeners listeners;
    CubeWall wall;
    std::optional<KeyListener> keyGuard;
    Phase phase = Phase::idle;
    std::optional<ShowAd> ad;
    std::optional<UncoverParams> pendingUncover;
};
