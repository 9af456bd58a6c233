#include "base/calendar.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <mutex>

namespace {

constexpr int farthest = 10'000; // months, days or hours that a date may overrun its field by

std::mutex zoneLock; ///< The C library has one time zone for all threads and rereads it during calls.

} // namespace

Date dateOf(double seconds) {
    const auto moment = std::time_t(std::floor(seconds));
    std::tm local{};
    const std::lock_guard lock(zoneLock);
#ifdef _WIN32
    localtime_s(&local, &moment);
#else
    localtime_r(&moment, &local);
#endif
    return {.year = local.tm_year + 1900,
            .month = local.tm_mon + 1,
            .day = local.tm_mday,
            .hour = local.tm_hour,
            .min = local.tm_min,
            .sec = local.tm_sec,
            .wday = local.tm_wday + 1,
            .yday = local.tm_yday + 1,
            .isdst = local.tm_isdst > 0};
}

double secondsOf(const Date& date) {
    std::tm local{};
    local.tm_year = std::clamp(date.year, 1970, 9999) - 1900; // A saved date may hold any numbers.
    local.tm_mon = std::clamp(date.month, -farthest, farthest) - 1;
    local.tm_mday = std::clamp(date.day, -farthest, farthest);
    local.tm_hour = std::clamp(date.hour, -farthest, farthest);
    local.tm_min = date.min;
    local.tm_sec = date.sec;
    local.tm_isdst = date.isdst;
    const std::lock_guard lock(zoneLock);
    return double(std::mktime(&local));
}

double systemTime() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}
