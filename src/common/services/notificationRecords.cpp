/*
 * Reads and writes the notification keys of the box "profile". Only the setters for the schedules
 * and the ids save the box. The others just set their key, so a caller who wants such a change
 * kept must see to it that a save follows, as the manager does by setting the flags before the
 * ids.
 */
#include "services/notificationRecords.h"

NotificationRecords::NotificationRecords(Boxes& boxes, const Calendar& calendar) : profile(boxes.box("profile")) {
    profile.layDownDefaults(calendar);
}

int NotificationRecords::getWeeklyNotificationIndex() const { return profile.get<int>("weeklyNotificationIndex"); }

void NotificationRecords::addWeeklyNotificationIndex() {
    // Taking the remainder before adding 1 keeps the index within 1 to 5: 4 gives 5, and 5 gives 5
    // % 5 + 1 = 1.
    profile.set("weeklyNotificationIndex", getWeeklyNotificationIndex() % savedKeys::lastWeeklyIndex + 1);
}

PerType<bool> NotificationRecords::getNotificationBools() const {
    return profile.get<PerType<bool>>("notificationBools");
}

void NotificationRecords::setNotificationBools(const PerType<bool>& bools) { profile.set("notificationBools", bools); }

PerType<bool> NotificationRecords::getEnableTypes() const { return profile.get<PerType<bool>>("enabledTypes"); }

void NotificationRecords::setEnableTypes(const PerType<bool>& types) { profile.set("enabledTypes", types); }

PerType<Schedule> NotificationRecords::getNotificationInfo() const {
    return profile.get<PerType<Schedule>>("notificationInfo");
}

void NotificationRecords::setNotificationInfo(const PerType<Schedule>& info) {
    profile.set("notificationInfo", info);
    profile.save();
}

NotificationIDs NotificationRecords::getNotificationIDs() const {
    return profile.get<NotificationIDs>("notificationIDs");
}

void NotificationRecords::setNotificationIDs(const NotificationIDs& ids) {
    profile.set("notificationIDs", ids);
    profile.save();
}
