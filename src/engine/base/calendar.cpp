#include "base/calendar.h"

#include <chrono>
#include <cmath>
#include <ctime>
#include <mutex>

namespace {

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
    local.tm_year = date.year - 1900;
    local.tm_mon = date.month - 1;
    local.tm_mday = date.day;
    local.tm_hour = date.hour;
    local.tm_min = date.min;
    local.tm_sec = date.sec;
    local.tm_isdst = date.isdst;
    const std::lock_guard lock(zoneLock);
    return double(std::mktime(&local));
}

double systemTime() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}
