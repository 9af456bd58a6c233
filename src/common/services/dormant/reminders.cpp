// NotificationsManager: the weekly, daily and Friday reminders and the request for a rating. No screen uses them.
#include "services/notificationsManager.h"

#include "core/game.h"
#include "profile/profileManager.h"

using enum NotificationType;

namespace {

// Days count from 1 for Sunday to 7 for Saturday, as in the calendar's `wday`.
constexpr int sunday = 1, wednesday = 4, friday = 6, saturday = 7;
// Each slot is a day and an hour. The saved index picks one by its place, so a new order changes
// which slot an index means.
constexpr TimeOfWeek weeklySlots[] = {{sunday, 15},   {friday, 20},   {friday, 17},
                                      {saturday, 19}, {saturday, 15}, {saturday, 11}};
constexpr TimeOfWeek fridayAlertTime{friday, 17};
constexpr int dailyRewardHour = 10;

constexpr int playsBeforeRating = 3;
constexpr int lastLevelBeforeRating = 5; // of the first area

} // namespace

void NotificationsManager::createWeeklyNotification() {
    if (ids[weekly] || !isEnabled[weekly]) return;
    // The index counts from 1 and must stay within 1 to 6: 1 is Sunday at 15, 6 is Saturday at 11.
    const int seconds = getSecondsToDate(weeklySlots[records.getWeeklyNotificationIndex() - 1]);
    if (checkAllTimestamps(weekly, seconds)) setNotificationSettings(weekly, seconds, makeContent("n_weekend"));
}

void NotificationsManager::createDailyRewardNotification(const std::string& section) {
    if (!isEnabled[dailyRewards]) return;
    // A new call replaces the reminder, unlike the weekly one. If the time is refused below, none
    // is left.
    if (isScheduled[dailyRewards]) cancelNotification(dailyRewards);
    // Friday gives 6 % 7 + 1 = 7, and Saturday 7 % 7 + 1 = 1, which is Sunday.
    const int tomorrow = game.calendar.now().wday % saturday + 1;
    const int seconds = getSecondsToDate({tomorrow, dailyRewardHour});
    if (!checkAllTimestamps(dailyRewards, seconds)) return;
    setNotificationSettings(dailyRewards, seconds, makeContent(section, "dailyReward"));
}

void NotificationsManager::setFridayAlert() {
    // The old alert goes first, as its id is about to be overwritten and it could not be withdrawn
    // afterwards.
    withdraw(ids.fridayAlert);
    const int seconds = getSecondsToDate(fridayAlertTime);
    ids.fridayAlert = game.ports.notifications->schedule(seconds, makeContent("notifications"));
    isFridayAlertSet = true;
    records.setNotificationIDs(ids);
}

void NotificationsManager::canCancelAlert() {
    // From Wednesday to Saturday the alert is withdrawn. From Sunday to Tuesday it is set, unless
    // it already is.
    if (game.calendar.now().wday >= wednesday) {
        withdraw(ids.fridayAlert);
        isFridayAlertSet = false;
        records.setNotificationIDs(ids);
    } else if (!isFridayAlertSet) {
        setFridayAlert();
    }
}

bool NotificationsManager::showRateUsPopUp() {
    const CurrentPosition place = game.profileManager->getCurrentPosition();
    // In the first area, level 5 is not enough and level 6 is. A level that does not begin with a
    // number counts as 0.
    const bool isFarEnough = place.area > 1 || std::atoi(place.level.c_str()) > lastLevelBeforeRating;
    if (timesPlayedThisSession < playsBeforeRating || game.profileManager->getIsRated() || !isFarEnough) return false;
    // Only a request that is shown restarts the count, so a refusal for another reason loses no
    // plays.
    timesPlayedThisSession = 0;
    return true;
}

void NotificationsManager::onRateUsAlert(int button) {
    // With another button the game stays unrated, so the request can return after three more
    // plays.
    if (button != 2) return;
    DevicePort& device = *game.ports.device;
    std::vector<std::string> stores;
    if (device.facts.platform == "Android") stores.push_back("amazon");
    device.openRatingPage(stores);
    game.profileManager->setIsRated(true);
}

void NotificationsManager::listenerNotificationTest() {
    const Value::Record custom{{"notificationType", "museum testing"}};
    game.ports.notifications->schedule(0, {.alert = "", .custom = custom});
}

void NotificationsManager::cancelMuseumNotification() { withdraw(separateMuseumId); }

bool NotificationsManager::getNotificationRate(NotificationType type) const {
    // With 2 museum notifications, a type with 2 passes and one with 3 does not. Without any for
    // the museum, the answer is false for every type.
    return counts[museum] > 0 && counts[museum] >= counts[type];
}

bool NotificationsManager::checkDateGreaterThenCurrent(TimeStamp date) const {
    return getRealDifferenceInSeconds(date, game.calendar.time) > 0;
}

std::string NotificationsManager::getRandomSentence(NotificationType type) {
    static constexpr const char* museumSentences[] = {"The museum is busy", "The museum is full"};
    return type == museum ? game.looks.pick(museumSentences) : "";
}
