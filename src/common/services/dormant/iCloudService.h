// Saves and fetches one sample record in the cloud. No screen uses it, and the game keeps nothing there.
#pragma once

#include "ports/cloudPort.h"
#include "services/dormant/lifeline.h"

class ICloudService {
public:
    explicit ICloudService(CloudPort& cloud) : cloud(cloud) {}

    void checkIfiCloudAvailable() {
        cloud.accountStatus(lifeline.guard([this](const std::string& status) {
            if (status == "ok") isAvailable = true;
            else if (status == "restricted" || status == "noAccount") isAvailable = false;
        }));
    }

    void saveSimpleRecord() {
        const Value::Record where{{"latitude", 47.2}, {"longitude", 11.4}};
        const Value::Record content{{"companyName", "Kovalt Mining"}, {"amount", 1}, {"where", where}};
        cloud.save({.type = "company", .recordName = recordName, .content = content});
    }

    void retrieveRecord() {
        cloud.fetch(recordName, lifeline.guard([this](const std::optional<CloudRecord>& found) { record = found; }));
    }

    bool isAvailable = false;
    std::optional<CloudRecord> record; ///< the last one fetched

private:
    static constexpr const char* recordName = "sampleCompany";

    CloudPort& cloud;
    Lifeline lifeline;
};
