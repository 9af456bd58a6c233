/*
 * Runs the steps of a pass in the order of the `Step` enum. `nextUpdate` moves `step` on from a
 * timer and `run` hands it to its method, whose answer steers the pass: on false the next step is
 * scheduled at once, on true the pass rests until whatever was opened calls `nextUpdate`. Reaching
 * `exit` leads to `finish`, which either reports missing energy or hands over to the main menu and
 * an idle map.
 */
#include "map/updateSequence.h"

#include "hud/gameHud.h"
#include "profile/artifactData.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"
#include "store/specialOfferManager.h"

namespace {

constexpr int lastAreaWithFinds = 4;

/// The game may have ended between an artifact's popup and its shelf, or another find may have replaced its record.
std::optional<GameUnlocks> firstUnclaimedArtifact(Game& game) {
    // Entries without an index are skipped first, because the index is dereferenced for the claim
    // check below.
    for (const artifactData::Entry& entry : artifactData::getArtifactList()) {
        if (!entry.index || !artifactData::isFound(*game.profileManager, entry)) continue;
        if (game.museumManager->isClaimed(entry.pack, *entry.index)) continue;
        const std::string level(std::get<std::string_view>(entry.level));
        return GameUnlocks{.type = "artifact", .area = entry.area, .level = level};
    }
    return {};
}

} // namespace

UpdateSequence::UpdateSequence(GameHud& hud, std::optional<TreasureMap>& map)
    : game(hud.game), profile(*game.profileManager), hud(hud), map(map), timers(game.timeline) {}

void UpdateSequence::start() {
    // `nextUpdate` advances before it runs anything, so the first step that really runs is
    // `museumCollect`.
    step = Step::dailyRewards;
    nextUpdate();
}

void UpdateSequence::nextUpdate() {
    timers.newTimer(10, [this] {
        // The enumerators must stay consecutive with `exit` last. After `finish` the step is
        // `none`, 0, so a further call gives 1, `dailyRewards`, which opens nothing, and
        // `museumCollect` follows 10 ms later.
        step = Step(int(step) + 1);
        if (step == Step::exit) finish();
        else if (!run(step)) nextUpdate();
    });
}

bool UpdateSequence::run(Step next) {
    switch (next) {
    case Step::museumCollect:
        return collectMuseum();
    case Step::specialOffer:
        return offerSpecial();
    case Step::tutorial_pre:
        return teach(TutorialPhase::pre);
    case Step::updateMap:
        return updateMap();
    case Step::tutorial_post:
        return teach(TutorialPhase::post);
    case Step::unlocks:
        return showUnlock();
    case Step::rankUp:
        return showRankUp();
    case Step::tutorial_end:
        return teach(TutorialPhase::end);
    default:
        return false; // the game has no daily rewards
    }
}

bool UpdateSequence::collectMuseum() {
    if (hud.host.hasLeftEarnings) return false;
    // The museum is updated before its progress is read, or the decision would rest on older data.
    game.museumManager->updateMuseumData();
    const auto profit = game.museumManager->getProfitProgress();
    if (profit.isComplete != true) return false;
    hud.changeState(hudState::CollectMuseumProfit{.ammount = profit.totalAmmount, .isUpdateSequence = true});
    return true;
}

bool UpdateSequence::offerSpecial() {
    const std::optional<CurrentOffer> offer = SpecialOfferManager(game).checkForOffer();
    profile.offeredSpecial(); // it counts every pass, also one without an offer
    // The profile is asked after this pass has been counted, and not at all when there is no
    // offer.
    if (!offer || !profile.shouldOfferSpecial()) return false;
    hud.changeState(hudState::SpecialOffer{.timeStampExpire = offer->timeStampExpire, .isUpdateSequence = true});
    return true;
}

bool UpdateSequence::teach(TutorialPhase phase) {
    const std::optional<hudState::Tutorial> tutorial = takeDueTutorial(hud, phase);
    if (!tutorial) return false;
    map->changeState(MapState::tutorial);
    hud.changeState(*tutorial);
    return true;
}

// A win in another area waits until that area is shown.
bool UpdateSequence::updateMap() {
    const std::optional<Updates> updates = profile.checkForUpdates();
    if (!updates || updates->area != hud.host.area) return false;
    // The HUD enters its non-interactive state before the map starts the progress, which goes on
    // with the pass when it is done.
    hud.changeState(hudState::NonInteractive{});
    map->changeState(MapState::progressUpdate);
    return true;
}

// The popup leads on to the museum or the polaroids, so the pass ends here.
bool UpdateSequence::showUnlock() {
    std::optional<GameUnlocks> unlocks = profile.getUnlocks();
    // Areas 1 to 4 pass. A find of area 5 is logged, cleared from the profile and reset here, so
    // the search for an unclaimed artifact below still gets its turn.
    if (unlocks && (unlocks->area < 1 || unlocks->area > lastAreaWithFinds)) {
        logLine("The waiting find of area " + std::to_string(unlocks->area) + " is dropped: that area has none.");
        profile.clearUnlocks();
        unlocks.reset();
    }
    if (!unlocks) {
        unlocks = firstUnclaimedArtifact(game);
        // A find from the search is recorded like a regular one before its popup opens, so profile
        // and popup agree on it.
        if (unlocks) profile.setUnlocks(*unlocks);
    }
    if (unlocks) hud.changeState(hudState::Unlock{*unlocks});
    return unlocks.has_value();
}

bool UpdateSequence::showRankUp() {
    if (profile.hasLevelUpBeenClaimed() || hud.host.hasLeftRankUp) return false;
    profile.setScreenUpdates("outfit", true);
    hud.changeState(hudState::RankUp{});
    return true;
}

void UpdateSequence::finish() {
    step = Step::none;
    // With no energy left the message alone goes out, and neither the HUD nor the map changes
    // state here.
    if (profile.getEnergyPointsAndTimer().energyPointsCurrent == 0) return game.bus.send(NotEnoughEnergy{});
    hud.changeState(hudState::MainMenu{});
    map->changeState(MapState::idle);
}
