// The museum screen: a hall of shelves to scroll through, and the wallet in the bottom bar. It reads the earnings
// from the museum's economy when it opens, and then earns along with it, coin by coin.
#pragma once

#include "hud/clocks.h"
#include "hud/hudRequest.h"
#include "museum/artifactClaim.h"
#include "ui/scrollView.h"

class GameHud;

class MuseumHud {
public:
    MuseumHud(GameHud& hud, double availableHeight);

    /// Starts earning, and claims a new find. A full wallet opens the earnings popup instead.
    void initialize(const hudState::MuseumMenu& params);
    void pauseProgressTimers() { progressTimers.cancelAll(); }
    void resumeProgressTimers();
    /// The screen is on its way out: it earns no more, and leaves the HUD alone.
    void close();

    const View view; ///< its origin is its middle
    const View walletGroup;

private:
    void createShade();
    void scrollToShelf(int pack);
    double lowestPosition() const;

    void refreshWallet();
    void tick(int pack);
    /// Takes the economy's count again, after a time in which the screen could not follow it.
    void catchUp();
    void claim(int pack, int slot);
    void endClaim();

    GameHud& hud;
    Game& game;
    const double height;
    const MuseumArt art;
    MuseumHudData& museum;
    int amount = 0, cap = 0; ///< as the wallet shows them
    bool isClosed = false, isClaiming = false;

    ScrollView scrollView;
    std::deque<Shelf> shelves;
    MuseumWallet wallet;
    std::optional<ArtifactClaim> artifactClaim;
    Timers progressTimers;
    std::optional<ClockWatch> clockWatch;
};
