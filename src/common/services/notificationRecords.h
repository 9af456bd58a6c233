// What the notifications remember between runs, in the box "profile".
#pragma once

#include "base/keyedBox.h"
#include "ports/notificationsPort.h"

enum class NotificationType { museum, dailyRewards, energy, weekly };
constexpr Names<4> namesOf(NotificationType) { return {"museum", "dailyRewards", "energy", "weekly"}; }

constexpr NotificationType notificationTypes[] = {NotificationType::museum, NotificationType::dailyRewards,
                                                  NotificationType::energy, NotificationType::weekly};

/// One value for each type of notification, stored under the type's name.
template <class T> struct PerType {
    std::array<T, std::size(notificationTypes)> values{};

    T& operator[](NotificationType type) { return values[std::size_t(type)]; }
    const T& operator[](NotificationType type) const { return values[std::size_t(type)]; }
    static void fields(auto& self, auto&& each) {
        for (const NotificationType type : notificationTypes) each(nameOf(type), self[type]);
    }
};

/// The ids that the scheduler gave to the pending notifications.
struct NotificationIDs : PerType<std::optional<std::string>> {
    std::optional<std::string> fridayAlert{};
    static void fields(auto& self, auto&& each) { PerType::fields(self, each), each("fridayAlert", self.fridayAlert); }
};

/// The last schedule of a type. It stays after its notification has fired or was cancelled.
struct Schedule {
    std::optional<Date> date{};      ///< when it was scheduled
    std::optional<double> time{};    ///< the same, in seconds since the epoch
    std::optional<double> seconds{}; ///< its delay from that date
    std::optional<NotificationOptions> options{};

    bool exists() const { return date && seconds; }
    static void fields(auto& self, auto&& each) {
        each("date", self.date), each("time", self.time), each("seconds", self.seconds);
        each("options", self.options);
    }
};

namespace savedKeys {
inline constexpr int lastWeeklyIndex = 5;
inline PerType<bool> allTypes() { return {{true, true, true, true}}; }
inline constexpr KeyRow notifications[] = {
    {.key = "weeklyNotificationIndex", .initial = 1, .least = 1, .most = lastWeeklyIndex},
    {.key = "notificationBools", .initial = fresh<PerType<bool>>},
    {.key = "enabledTypes", .initial = made<allTypes>},
    {.key = "notificationInfo", .initial = fresh<PerType<Schedule>>},
    {.key = "notificationIDs", .initial = fresh<NotificationIDs>},
};
} // namespace savedKeys

class NotificationRecords {
public:
    NotificationRecords(Boxes& boxes, const Calendar& calendar);

    int getWeeklyNotificationIndex() const;
    void addWeeklyNotificationIndex(); ///< counts from 1 to 5, then starts again

    /// Which types are scheduled.
    PerType<bool> getNotificationBools() const;
    void setNotificationBools(const PerType<bool>& bools);
    /// Which types may be scheduled.
    PerType<bool> getEnableTypes() const;
    void setEnableTypes(const PerType<bool>& types);
    PerType<Schedule> getNotificationInfo() const;
    void setNotificationInfo(const PerType<Schedule>& info); ///< saves
    NotificationIDs getNotificationIDs() const;
    void setNotificationIDs(const NotificationIDs& ids); ///< saves

private:
    KeyedBox<savedKeys::notifications> profile;
};
