// Takes the test to another part of the world.
#pragma once

#include <cstdlib>
#include <ctime>
#include <string>

// TZ belongs to the whole process, so objects of this class must end in the reverse order of their
// making to restore it.
class TimeZone {
public:
    explicit TimeZone(const char* zone) : isSet(std::getenv("TZ")), before(isSet ? std::getenv("TZ") : "") { travel(zone); }
    TimeZone(const TimeZone&) = delete;
    ~TimeZone() {
        // An empty TZ is not an unset one, hence isSet beside `before`.
        isSet ? setenv("TZ", before.c_str(), 1) : unsetenv("TZ");
        tzset();
    }
    void travel(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }

    static constexpr const char* berlin = "CET-1CEST,M3.5.0,M10.5.0/3";
    static constexpr const char* losAngeles = "PST8PDT,M3.2.0,M11.1.0";

private:
    const bool isSet;
    const std::string before;
};
