// ProfileManager: the player's lives, their refill over time, and the shield.
#include "profile/profileManager.h"

#include "base/moments.h"
#include "core/game.h"
#include "profile/analyticsEvent.h"
#include "profile/analyticsManager.h"
#include "profile/totals.h"

#include <algorithm>

namespace {

constexpr int refillPeriod = 1200; // seconds for one point of energy
constexpr int lowEnergy = 2;       // With this many points or fewer, the player is told when all are back.

} // namespace

int ProfileManager::secondsSince(KeyOf<savedKeys::profile, Date> key) {
    // The leading `::` picks the free function, which this method's own name would otherwise hide.
    return ::secondsSince(profile, key, game.calendar.time);
}

// No timer adds points; the refill is worked out whenever somebody asks, so this getter may also
// write. With 2 points, a cap of 5 and 3000 seconds passed, two points are added, 600 seconds are
// left over, and the next point is 600 seconds away.
EnergyStatus ProfileManager::getEnergyPointsAndTimer() {
    const int points = getPlayerEnergy(), cap = getEnergyPointsCapValue();
    const int passed = secondsSince("lastTimeReceivedEnergyPoints");
    if (points >= cap) return {cap, cap, 0, refillPeriod, passed};
    const int rest = passed % refillPeriod;
    const int refilled = std::min(cap, points + passed / refillPeriod);
    if (refilled > points) {
        saveTogether([&] {
            criticalSave.set("energyPoints", refilled);
            // The moment is set back by the seconds left over, so the part of a period already
            // waited isn't lost. It must change along with the points, or the next call would
            // grant the same points again.
            setMoment(profile, "lastTimeReceivedEnergyPoints", game.calendar.time - rest);
        });
    }
    return {refilled, cap, refilled < cap ? refillPeriod - rest : 0, refillPeriod, rest};
}

void ProfileManager::setEnergyPointsAndTimer(int change) {
    // Brings the refill up to date first, so that the change applies to what the player has now.
    const EnergyStatus status = getEnergyPointsAndTimer();
    const int cap = status.energyPointsCap;
    const int points = std::clamp(status.energyPointsCurrent + change, 0, cap);
    // Any loss counts as one life, whatever its size.
    if (change < 0) countLostLife();
    // The refill clock starts anew only on leaving the cap. Below it, a further loss keeps the
    // time already waited.
    const bool leavesCap = status.energyPointsCurrent == cap && points < cap;
    saveTogether([&] {
        criticalSave.set("energyPoints", points);
        if (leavesCap) setMoment(profile, "lastTimeReceivedEnergyPoints", game.calendar.time);
    });

    // Without the second test, a cap of 2 or less would count as low even when full.
    const bool isLow = points <= lowEnergy && points < cap;
    // With 3 of 5 points and 600 seconds waited, this is 2 * 1200 - 600 = 1800. On leaving the
    // cap, `timePassed` belongs to the old moment and is left out.
    const double secondsUntilFull = double(cap - points) * refillPeriod - (leavesCap ? 0 : status.timePassed);
    // The locals are captured by value, so the callback doesn't depend on this call's stack.
    afterSaving([=, this] {
        if (isLow) game.bus.send(EnergyIsLow{secondsUntilFull});
        else game.bus.send(EnergyIsEnough{});
        game.bus.send(EnergyValueChanged{.value = points});
    });
}

void ProfileManager::countLostLife() {
    analyticsManager->add("livesPerSession");
    game.bus.send(AnalyticsEvent{.type = "lives", .subType = "died"});
    analyticsManager->addLivesSpentPolaroid(getCurrentPosition().area);
    giveEnergyShield("lifeLost");
}

int ProfileManager::getPlayerEnergy() const { return criticalSave.get<int>("energyPoints"); }

int ProfileManager::getEnergyPointsCapValue() const { return criticalSave.get<int>("energyPointsCap"); }

void ProfileManager::setEnergyPointsCapValue(int value) { criticalSave.set("energyPointsCap", value); }

void ProfileManager::giveEnergyShield(const std::string& type) {
    // Another type keeps the one stored before, and still restarts the shield's time below.
    if (type == "startLevel" || type == "lifeLost") profile.set("energyShieldType", type);
    setMoment(profile, "energyShieldStamp", game.calendar.time);
}

std::optional<int> ProfileManager::checkForEnergyShield() {
    if (!profile.has("energyShieldStamp")) return {};
    const int length = profile.get<std::string>("energyShieldType") == "lifeLost" ? 15 : 5;
    const int left = length - secondsSince("energyShieldStamp");
    // The last second counts: a "lifeLost" shield gives 5 after 10 seconds and 0 after 15, and is
    // removed at 16. Callers must tell 0 from no value.
    if (left >= 0) return left;
    profile.remove("energyShieldStamp");
    return {};
}
