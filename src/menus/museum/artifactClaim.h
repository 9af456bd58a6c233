// The show of a claim, which the museum has recorded before. The artifact's rate flies into the shelf's; the first
// and the last artifact of a pack also send a bonus to the wallet's cap.
#pragma once

#include "museum/museumWallet.h"
#include "museum/shelf.h"

/// Sent after the show of a claim that starts or completes a pack.
struct ClaimFirstArtifact {
    static constexpr std::string_view name = "claimFirstArtifact";
    static void fields(auto&, auto&&) {}
};

class ArtifactClaim {
public:
    enum class Kind { first, middle, completing };
    struct Params {
        Kind kind;
        Shelf& shelf;
        int slot;
        MuseumWallet& wallet;
        const artifactData::PackRates& rates;
        double newRate; ///< of the pack
        int capBonus;
        std::function<void()> onCapBonus; ///< when the bonus lands in the wallet
        std::function<void()> onEnd;      ///< its texts are gone by then, but the last pulse still runs
    };
    ArtifactClaim(Game& game, const MuseumArt& art, Params params);

    static constexpr double titleY = Shelf::plaqueY - 66; ///< in the shelf's view

private:
    void flyRate(double bonus, double rateAfterwards);
    void flyCapBonus();
    /// Rises, blinks, flies to the goal and lands there after 1,300 ms. The goal pulses.
    void fly(const Ref<Group>& bonus, Point from, Point high, const Ref<Group>& goal, std::function<void()> onLanding);
    void showTitle();
    void end();

    Game& game;
    const Params params;
    DropShadowText flyingRate, capText, title;
    const View capGroup;
    Timers timers;
};
