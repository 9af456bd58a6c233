#include "services/notificationRecords.h"

namespace {

constexpr int lastWeeklyIndex = 5;

} // namespace

NotificationRecords::NotificationRecords(Boxes& boxes) : profile(boxes.box("profile")) {
    profile.setIfAbsent("weeklyNotificationIndex", 1);
    profile.setIfAbsent("notificationBools", PerType<bool>{});
    profile.setIfAbsent("enabledTypes", PerType<bool>{{true, true, true, true}});
    profile.setIfAbsent("notificationInfo", PerType<Schedule>{});
    profile.setIfAbsent("notificationIDs", NotificationIDs{});
}

int NotificationRecords::getWeeklyNotificationIndex() const {
    const int index = profile.get<int>("weeklyNotificationIndex");
    return index >= 1 && index <= lastWeeklyIndex ? index : 1;
}

void NotificationRecords::addWeeklyNotificationIndex() {
    profile.set("weeklyNotificationIndex", getWeeklyNotificationIndex() % lastWeeklyIndex + 1);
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
