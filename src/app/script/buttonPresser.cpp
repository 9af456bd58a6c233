/*
 * Turns requests for named buttons into touches that begin now and end on a later frame. A single
 * press touches at once, while routes and random presses are queued and worked off by step(),
 * which has to be called between frames. Each call first lifts the fingers whose time is up, then
 * lets a random press happen, then tries the front of the route. The route waits while any finger
 * is down, so random presses hold it up too.
 */
#include "script/buttonPresser.h"

#include "engine/engine.h"
#include "script/hands.h"

namespace {

// All in ms.
constexpr double routeBreath = 100; // after a finger has lifted, for its button to act
constexpr double routePatience = 30'000;
constexpr double longestMonkeyPause = 1500;

} // namespace

bool ButtonPresser::press(Engine& engine, const std::string& name) {
    // Of two buttons with one name, the one that answers is meant.
    std::optional<Point> place;
    for (const ButtonInView& button : buttonsInView(engine)) {
        // The first match is kept as a fallback, and a later one replaces it only if it answers.
        if (button.name == name && (button.answers || !place)) place = button.middle;
    }
    if (place) touch(engine, *place);
    return place.has_value();
}

void ButtonPresser::route(const std::vector<std::string>& names, int line) {
    for (const std::string& name : names) waypoints.push_back({name, line});
}

void ButtonPresser::monkey(int presses, double seed) {
    // Seeds only before the first random press. Later calls just add presses and go on with the
    // same sequence.
    if (monkeyPresses == 0 && nextMonkeyPress == 0) chance.seed(seed);
    monkeyPresses += presses;
}

std::optional<ButtonPresser::Waypoint> ButtonPresser::step(Engine& engine) {
    liftFingers(engine);
    if (monkeyPresses > 0 && engine.time() >= nextMonkeyPress) letMonkeyPress(engine);
    return waypoints.empty() ? std::nullopt : followRoute(engine);
}

void ButtonPresser::touch(Engine& engine, Point place) {
    // Each touch gets a new number, so overlapping ones can't be confused.
    fingers.push_back({++lastFinger, place, engine.time() + tapTime});
    engine.touches.add(Phase::began, lastFinger, place);
}

void ButtonPresser::liftFingers(Engine& engine) {
    std::erase_if(fingers, [&engine](const Finger& finger) {
        if (engine.time() < finger.liftTime) return false;
        engine.touches.add(Phase::ended, finger.id, finger.place);
        return true;
    });
}

std::optional<ButtonPresser::Waypoint> ButtonPresser::followRoute(Engine& engine) {
    const double now = engine.time();
    // The wait starts afresh as long as a finger is down, so both limits count from the last lift.
    if (!waitingSince || !fingers.empty()) waitingSince = now;
    if (now < *waitingSince + routeBreath) return {};

    const Waypoint next = waypoints.front();
    for (const ButtonInView& button : buttonsInView(engine)) {
        if (button.name != next.name || !button.answers) continue;
        touch(engine, button.middle);
        waypoints.pop_front();
        waitingSince.reset();
        return {};
    }
    if (now < *waitingSince + routePatience) return {};
    // The rest is dropped as well, including names from other routes, since they were to follow
    // the missing button.
    waypoints.clear();
    waitingSince.reset();
    return next;
}

void ButtonPresser::letMonkeyPress(Engine& engine) {
    const std::vector<ButtonInView> buttons = buttonsInView(engine);
    // One past the last button means the back key, which is also what remains when no button is in
    // view.
    const auto choice = std::size_t(chance.whole(0, double(buttons.size())));
    if (choice < buttons.size()) {
        touch(engine, buttons[choice].middle);
    } else {
        engine.keys.add({"back", true});
        engine.keys.add({"back", false});
    }
    --monkeyPresses;
    nextMonkeyPress = engine.time() + chance.whole(0, longestMonkeyPause);
}
