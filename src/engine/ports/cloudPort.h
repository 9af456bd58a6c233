// The port to the platform's store of records in the cloud.
#pragma once

#include "base/json.h"

#include <functional>

struct CloudRecord {
    std::string type, recordName;
    Value content;
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("recordName", self.recordName), each("content", self.content);
    }
};

class CloudPort {
public:
    virtual ~CloudPort() = default;
    /// The status is "ok", "restricted", "noAccount" or, if it could not be found out, another text.
    virtual void accountStatus(std::function<void(std::string status)> /*answer*/) {}
    virtual void save(const CloudRecord&) {}
    virtual void fetch(const std::string& /*recordName*/, std::function<void(std::optional<CloudRecord>)> /*answer*/) {}
};
