// Schedules the local notifications: the museum is full, the energy is full, and three that no screen asks for.
// Notifications of different types are kept an hour apart. The manager also registers for push messages.
#pragma once

#include "base/events.h"
#include "core/timeStampUtility.h"
#include "services/notificationRecords.h"

class Game;

struct TimeOfWeek {
    int wday; ///< 1 is Sunday
    int hour, min = 0, sec = 0;
};

class NotificationsManager {
public:
    explicit NotificationsManager(Game& game);

    // Start-up calls these in this order.
    /// `alertType` is that of the notification which launched the game, if one did.
    void handleLaunch(const std::optional<std::string>& alertType);
    /// Schedules again what is still due, and withdraws what is past.
    void checkNotificationsLost();
    void signForPushNotification();

    /// If the spacing rule refuses it, an earlier museum notification stays.
    void createMuseumNotification(double seconds);
    /// If the spacing rule refuses it, no energy notification stays.
    void createEnergyNotification(double seconds);
    void cancelNotification(NotificationType type);
    /// Forgets, in memory only, that the type is scheduled.
    void resetNotificationsStatus(NotificationType type);
    const PerType<bool>& getNotificationBools() const { return isScheduled; }
    const NotificationIDs& getNotificationIDs() const { return ids; }
    /// Returns the seconds until that time of the week comes next, or 0 if it is now.
    int getSecondsToDate(const TimeOfWeek& target) const;

    // No screen calls the rest. It is defined in dormant/reminders.cpp.
    void createWeeklyNotification();
    /// For 10:00 tomorrow, with a text from this section of the language file.
    void createDailyRewardNotification(const std::string& section);
    void setFridayAlert();
    /// Withdraws the Friday alert from Wednesday on, and sets it on the days before.
    void canCancelAlert();
    void setTimesPlayedThisSession() { ++timesPlayedThisSession; }
    /// Returns whether it is time to ask for a rating, and then starts counting levels anew. It shows nothing.
    bool showRateUsPopUp();
    /// The answer to an alert that asks for a rating. Its second button agrees.
    void onRateUsAlert(int button);
    void listenerNotificationTest();
    void cancelMuseumNotification();
    bool getNotificationRate(NotificationType type) const;
    bool isMuseumEnabled() const { return isEnabled[NotificationType::museum]; }
    void setMuseumEnabled(bool flag) { isEnabled[NotificationType::museum] = flag; }
    bool checkDateGreaterThenCurrent(TimeStamp date) const;
    void pushNotificationListener() {}
    /// Returns an empty text for a type that has no sentences.
    std::string getRandomSentence(NotificationType type);

    NotificationRecords records;

private:
    /// Those that are still to come speak the new language.
    void translateNotifications();
    NotificationOptions makeContent(const std::string& section, std::string_view alertType = {});
    void setNotificationSettings(NotificationType type, double seconds, const NotificationOptions& options);
    /// The spacing rule. It cancels a weekly notification that is in the way.
    bool checkAllTimestamps(NotificationType type, double seconds);
    bool checkTimestampForProximity(const Schedule& schedule, double seconds) const;
    /// Below 0 for a moment that has passed.
    double secondsLeftForNotification(const Schedule& schedule) const;
    void withdraw(std::optional<std::string>& id);
    void showPushMessage(const std::string& message, const Value& data);

    Game& game;
    Listeners listeners;
    PerType<bool> isScheduled, isEnabled;
    PerType<Schedule> schedules;
    NotificationIDs ids;

    bool isFridayAlertSet = false;
    int timesPlayedThisSession = 0;
    std::optional<std::string> separateMuseumId; ///< Nothing fills it.
    PerType<int> counts;                         ///< Nothing counts them.
};
