// Schedules notifications where the system has no scheduler. One that falls due during the run is sent on the bus
// as a `Notification`; nothing happens once the game has ended.
#pragma once

#include "display/timeline.h"
#include "ports/notificationsPort.h"

#include <map>

class Engine;

class NotificationScheduler {
public:
    explicit NotificationScheduler(Engine& engine);

    /// No id is given twice, so an id saved by an earlier run never cancels a notification of this one.
    std::string schedule(double seconds, const NotificationOptions& options);
    void cancel(const std::string& id);

private:
    std::string newId();

    Engine& engine;
    Timers timers;
    std::map<std::string, Handle> pending; ///< by id
};
