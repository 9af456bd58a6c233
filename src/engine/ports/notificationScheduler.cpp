#include "ports/notificationScheduler.h"

#include "base/keyedBox.h"
#include "engine/engine.h"

namespace {

constexpr KeyRow savedKeys[] = {{.key = "lastId", .initial = absent<double>}};

constexpr double longestDelay = 365 * 86'400; // seconds; no run lasts longer

} // namespace

NotificationScheduler::NotificationScheduler(Engine& engine) : engine(engine), timers(engine.timeline) {}

std::string NotificationScheduler::schedule(double seconds, const NotificationOptions& options) {
    const std::string id = newId();
    pending[id] = timers.newTimer(1000 * std::clamp(seconds, 0.0, longestDelay), [this, id, custom = options.custom] {
        pending.erase(id);
        engine.bus.send(Notification{custom});
    });
    return id;
}

void NotificationScheduler::cancel(const std::string& id) {
    if (auto found = pending.extract(id)) found.mapped().cancel();
}

/// An id is the time in ms, which stays new even if the box is lost. The box keeps it new if the clock is set back.
std::string NotificationScheduler::newId() {
    KeyedBox<savedKeys> box(engine.boxes.box("scheduler"));
    const double id = std::max(box.get<double>("lastId") + 1, std::floor(1000 * engine.calendar.time));
    box.set("lastId", id);
    box.save();
    return encode(id);
}
