/*
 * Keeps the trail of screen names and the stack of back actions, whose ids rise with each push and
 * are not reused.
 */
#include "hud/hudHost.h"

void ScreenPath::pushUnlessLast(std::string name) {
    if (last() != name) push(std::move(name));
}

void ScreenPath::pop() {
    if (!entries.empty()) entries.pop_back();
}

BackStack::Id BackStack::push(std::function<void()> action) {
    actions.push_back({++lastId, std::move(action), false});
    return lastId;
}

BackStack::Id BackStack::pushOnce(std::function<void()> action, std::string_view leadsTo) {
    actions.push_back({++lastId, std::move(action), true, leadsTo});
    return lastId;
}

void BackStack::dropWayTo(std::string_view state) {
    // With ways to A, B and C on the stack, dropping B leaves only A; a state that no entry leads
    // to leaves the stack as it was.
    actions.erase(std::ranges::find(actions, state, &Entry::leadsTo), actions.end());
}

void BackStack::remove(Id id) {
    std::erase_if(actions, [id](const Entry& entry) { return entry.id == id; });
}

void BackStack::runTop() {
    if (actions.empty()) return;
    const Entry top = actions.back(); // a copy, since the action may remove itself
    // Popped before the call, so that an entry which the action pushes is not the one removed.
    if (top.isOnce) actions.pop_back();
    top.action();
}

std::string HudHost::getScreenPath() const {
    std::string path;
    for (const std::string& entry : screenPath.entries) path += (path.empty() ? "" : "/") + entry;
    return path;
}
