// A port may answer after the object that asked has gone. As a member of that object, a lifeline drops such answers.
#pragma once

#include <memory>

class Lifeline {
public:
    Lifeline() = default;
    Lifeline(const Lifeline&) = delete;

    /// Returns a callback that calls `callback` only while this lifeline exists.
    auto guard(auto callback) const {
        return [owner = std::weak_ptr(token), callback](const auto&... arguments) {
            if (!owner.expired()) callback(arguments...);
        };
    }

private:
    std::shared_ptr<bool> token = std::make_shared<bool>();
};
