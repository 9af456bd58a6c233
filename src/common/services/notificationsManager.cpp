/*
 * Turns events of the game into local notifications and keeps track of them between runs. The
 * create methods check the type's switch and the spacing rule, then `setNotificationSettings`
 * hands the content to the port and stores id, flag and schedule. The members hold the working
 * state: the constructor loads them from `records`, and scheduling or cancelling writes them back.
 * At start-up the launch is handled first, so that the notification which opened the game no
 * longer counts as scheduled when the rest are renewed.
 */
#include "services/notificationsManager.h"

#include "core/game.h"
#include "core/settings.h"
#include "profile/language.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"
#include "profile/totals.h"
#include "services/analyticsCatalogue.h"

using enum NotificationType;

namespace {

constexpr double leastSpacing = 3600; // seconds between notifications of different types
constexpr int textVariants = 3;
constexpr const char* notificationSound = "audio/sfx/gameplay/digger/PlyrVoxHappy_3";

} // namespace

// `records` is declared before the other members and so is built first, which the four copies
// taken from it rely on.
NotificationsManager::NotificationsManager(Game& game)
    : records(game.boxes, game.calendar),
      game(game),
      listeners(game.bus),
      isScheduled(records.getNotificationBools()),
      isEnabled(records.getEnableTypes()),
      schedules(records.getNotificationInfo()),
      ids(records.getNotificationIDs()) {
    listeners.listen<MuseumWillBeFull>(
        [this](const MuseumWillBeFull& full) { createMuseumNotification(full.seconds); });
    listeners.listen<EnergyIsLow>([this](const EnergyIsLow& low) { createEnergyNotification(low.secondsUntilFull); });
    listeners.listen<EnergyIsEnough>([this](const EnergyIsEnough&) { cancelNotification(energy); });
    listeners.listen<LanguageChanged>([this](const LanguageChanged&) { translateNotifications(); });
}

// Start-up

void NotificationsManager::handleLaunch(const std::optional<std::string>& alertType) {
    if (!alertType) {
        if (isScheduled[weekly]) records.addWeeklyNotificationIndex();
    } else if (*alertType == "dailyReward") {
        // This alert type lacks the final "s" of the enumerator's name, so it needs a case of its
        // own.
        resetNotificationsStatus(dailyRewards);
    } else if (const auto type = named<NotificationType>(*alertType)) {
        resetNotificationsStatus(*type);
    }
}

void NotificationsManager::checkNotificationsLost() {
    for (const NotificationType type : notificationTypes) {
        const Schedule schedule = schedules[type];
        if (!schedule.exists()) continue;
        const double secondsLeft = secondsLeftForNotification(schedule);
        // A cancelled notification keeps its schedule, so only the flag tells whether it is still wanted.
        const bool isStillDue = isScheduled[type] && secondsLeft > 0 && schedule.options;
        // Must come after `isStillDue` is worked out, because it clears the flag read there.
        cancelNotification(type);
        // The new schedule starts now and lasts only the seconds left, so the notification keeps
        // its moment.
        if (isStillDue) setNotificationSettings(type, secondsLeft, *schedule.options);
    }
}

// Scheduling

void NotificationsManager::createMuseumNotification(double seconds) {
    if (!checkAllTimestamps(museum, seconds) || !isEnabled[museum]) return;
    if (isScheduled[museum]) cancelNotification(museum);
    setNotificationSettings(museum, seconds, makeContent("n_museumFull", "museum"));
}

void NotificationsManager::createEnergyNotification(double seconds) {
    if (!isEnabled[energy]) return;
    // Cancelling before the spacing check is what leaves nothing pending after a refusal. The
    // museum's method does it the other way round.
    if (isScheduled[energy]) cancelNotification(energy);
    if (!checkAllTimestamps(energy, seconds)) return;
    setNotificationSettings(energy, seconds, makeContent("n_energyFull", "energy"));
}

void NotificationsManager::translateNotifications() {
    for (const auto& [type, section] : {std::pair(museum, "n_museumFull"), {energy, "n_energyFull"}}) {
        // A type that is not scheduled counts as 0 seconds and is skipped, like one whose moment
        // has passed.
        const double seconds = isScheduled[type] ? secondsLeftForNotification(schedules[type]) : 0;
        if (seconds <= 0) continue;
        cancelNotification(type);
        // The stored options hold the old text, so the content is made anew. The moment stays the
        // same, so the spacing rule is not asked.
        setNotificationSettings(type, seconds, makeContent(section, nameOf(type)));
    }
}

NotificationOptions NotificationsManager::makeContent(const std::string& section, std::string_view alertType) {
    NotificationOptions content{.alert = game.profileManager->getText({section, game.looks.whole(1, textVariants)}),
                                .sound = notificationSound};
    // Travels with the notification, and is what `handleLaunch` gets when the player opens the
    // game through it.
    if (!alertType.empty()) content.custom.make("alertType") = alertType;
    return content;
}

// Overwrites the stored id, so a pending notification of this type must be cancelled first, or it
// could no longer be withdrawn.
void NotificationsManager::setNotificationSettings(NotificationType type, double seconds,
                                                   const NotificationOptions& options) {
    ids[type] = game.ports.notifications->schedule(seconds, options);
    isScheduled[type] = true;
    schedules[type] = {
        .date = game.calendar.now(), .time = std::floor(game.calendar.time), .seconds = seconds, .options = options};
    // The flags go first, because their setter does not save and the two after it do.
    records.setNotificationBools(isScheduled);
    records.setNotificationIDs(ids);
    records.setNotificationInfo(schedules);
}

void NotificationsManager::cancelNotification(NotificationType type) {
    // Without an id there is nothing to withdraw, and flag and records stay as they are.
    if (!ids[type]) return;
    withdraw(ids[type]);
    isScheduled[type] = false;
    records.setNotificationBools(isScheduled);
    records.setNotificationIDs(ids);
}

void NotificationsManager::withdraw(std::optional<std::string>& id) {
    if (id) game.ports.notifications->cancel(*id);
    id.reset();
}

void NotificationsManager::resetNotificationsStatus(NotificationType type) {
    isScheduled[type] = false;
    ids[type].reset();
}

// Times

bool NotificationsManager::checkAllTimestamps(NotificationType type, double seconds) {
    for (const NotificationType other : {museum, dailyRewards, energy}) {
        // The type itself is skipped, since a new notification replaces its own predecessor.
        if (other != type && checkTimestampForProximity(schedules[other], seconds)) return false;
    }
    // The weekly notification is scheduled only once, and it gives way to every other type.
    if (type == weekly) return !schedules[weekly].exists();
    // Reached only when the other types leave room, so a refused request never costs the weekly
    // notification.
    if (checkTimestampForProximity(schedules[weekly], seconds)) cancelNotification(weekly);
    return true;
}

bool NotificationsManager::checkTimestampForProximity(const Schedule& schedule, double seconds) const {
    // With 5000 seconds left, a new notification in 7000 seconds is too near (2000 apart), while
    // one in 8600 is just far enough.
    return schedule.exists() && std::abs(secondsLeftForNotification(schedule) - seconds) < leastSpacing;
}

// The schedule must exist, as `date` and `seconds` are read unchecked. For a delay of 7200 seconds
// set 3000 seconds ago it returns 4200.
double NotificationsManager::secondsLeftForNotification(const Schedule& schedule) const {
    const TimeStamp scheduled = schedule.time ? TimeStamp(*schedule.time) : TimeStamp(*schedule.date);
    // A negative difference, as after the clock was set back, counts as 0, so the result never
    // exceeds the delay.
    return *schedule.seconds - std::max(0.0, getRealDifferenceInSeconds(game.calendar.time, scheduled));
}

int NotificationsManager::getSecondsToDate(const TimeOfWeek& target) const {
    const auto secondsIntoWeek = [](const auto& time) {
        return ((time.wday * 24 + time.hour) * 60 + time.min) * 60 + time.sec;
    };
    constexpr int week = 7 * 86'400;
    // Adding a week keeps the dividend positive. On Tuesday at 9:00, Monday at 10:00 lies 82,800
    // seconds back, which gives 522,000: six days and one hour.
    return (secondsIntoWeek(target) - secondsIntoWeek(game.calendar.now()) + week) % week;
}

// Push messages

void NotificationsManager::signForPushNotification() {
    const std::string& platform = game.ports.device->facts.platform;
    if (platform != "iPhone OS" && platform != "Android") return;
    const std::string senderNumber = platform == "Android" ? getSetting(game, "push/senderNumber") : "";
    game.ports.notifications->initPush(
        getSetting(game, "push/applicationId"), senderNumber,
        [this](const std::string& message, const Value& data) { showPushMessage(message, data); });
}

void NotificationsManager::showPushMessage(const std::string& message, const Value& data) {
    const ProfileManager& profile = *game.profileManager;
    Alert alert{.title = "", .message = message, .buttons = {profile.getText({"alerts", "ok"})}};
    if (!data) {
        const std::string service = getSetting(game, "push/serviceName");
        alert.title = service + (service.empty() ? "" : " ") + profile.getText({"alerts", "message"});
    } else if (data["discount"]) {
        // Tested before `actionSelected`, so a message with both keys keeps its own text.
        alert.title = profile.getText({"alerts", "discount"});
    } else if (data["actionSelected"]) {
        alert.title = profile.getText({"alerts", "buttonPressed"});
        alert.message = profile.getText({"alerts", "buttonId"}) + textOf(data["actionSelected"]);
    } else {
        // Data with neither key shows no alert.
        return;
    }
    game.alerts.alert(alert);
}
