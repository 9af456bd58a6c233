// Messages from the system and from other threads wait here for the next frame.
#pragma once

#include <functional>
#include <mutex>
#include <vector>

class Inbox {
public:
    /// Any thread may call it.
    void add(std::function<void()> message) {
        const std::lock_guard lock(mutex);
        messages.push_back(std::move(message));
    }

    /// Calls the messages in the order in which they came. One that is added meanwhile waits for the next frame.
    void deliver() {
        {
            const std::lock_guard lock(mutex);
            if (messages.empty()) return;
            delivered.swap(messages);
        }
        for (const auto& message : delivered) message();
        delivered.clear();
    }

private:
    std::mutex mutex;
    std::vector<std::function<void()>> messages, delivered;
};
