/*
 * Walks down a list of networks, one Attempt for each, while all attempts share one Walk whose
 * list shrinks as they start. An attempt hands on to the next network at most once, when its first
 * timer fires or when it fails, but stays open for its own answer until its second timer ends it.
 */
#include "ads/adObjectLoader.h"

#include "ads/adLibrary.h"
#include "ads/networkOrdering.h"

/// The question to one network. It lives as long as its timers, or as long as the network keeps its callback.
struct AdObjectLoader::Attempt {
    const std::shared_ptr<Walk> walk;
    NetworkAdapter& network;
    Handle tryNextTimer{}, abortTimer{};
    bool hasHandedOn = false, hasAnswered = false;
};

AdObjectLoader::AdObjectLoader(AdLibrary& library, const Setup& setup)
    : library(library), setup(setup), timers(library.engine.timeline) {}

Handle AdObjectLoader::prepareNetwork(Walk walk) { return startAttempt(std::make_shared<Walk>(std::move(walk))); }

Handle AdObjectLoader::startAttempt(const std::shared_ptr<Walk>& walk) {
    // The list must not be empty here: handOn() checks that, and the caller of prepareNetwork()
    // answers for the first network.
    NetworkAdapter& network = *walk->networks.front();
    walk->networks.erase(walk->networks.begin());
    if (setup.isTraced) {
        library.trace(
            {heading(), "💙 prepareNetwork  - " + network.name, "💙 backfill: " + textOf(walk->networks), " "});
    }

    const auto attempt = std::make_shared<Attempt>(Attempt{walk, network});
    const auto answer = [this, attempt](const LoadedAd& ad) { hearAnswer(*attempt, ad); };
    attempt->tryNextTimer = timers.newTimer(setup.timeToTryNext, [this, attempt] { handOn(*attempt); });
    // The time limit answers through the same function as the network, so whichever comes first
    // counts and the other is ignored.
    attempt->abortTimer = timers.newTimer(setup.prepareTimeLimit, [answer] { answer(nullptr); });
    return timers.newTimer(0, [walk, &network, answer] { walk->prepareAdObject(network, answer); });
}

void AdObjectLoader::handOn(Attempt& attempt) {
    // With no network left, `hasHandedOn` stays false, which tells hearAnswer() that this attempt
    // has to report the failure.
    if (attempt.hasHandedOn || attempt.walk->networks.empty()) return;
    attempt.hasHandedOn = true;
    startAttempt(attempt.walk);
}

void AdObjectLoader::hearAnswer(Attempt& attempt, const LoadedAd& ad) {
    if (setup.isTraced) {
        const std::string success = ad ? "✅" : "❌";
        library.trace({heading(), "💜 prepareCallback - " + attempt.network.name + "; success: " + success, " "});
    }
    // An ad for another screen doesn't use up the attempt: its timers run on, and a fitting answer
    // may still come.
    const bool isForAnotherScreen = ad && ad->screen && ad->screen != attempt.walk->screen;
    if (attempt.hasAnswered || isForAnotherScreen) return;

    attempt.hasAnswered = true;
    attempt.tryNextTimer.cancel();
    attempt.abortTimer.cancel();
    if (!ad) handOn(attempt);
    // With networks A and B, a failing A only leads to B; if B fails too, nobody is left and the
    // callback gets null.
    if (ad || !attempt.hasHandedOn) attempt.walk->callback(ad);
}

std::string AdObjectLoader::heading() const { return "AdObjectLoader(" + std::string(nameOf(setup.networkType)) + ")"; }
