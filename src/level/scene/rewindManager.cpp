/*
 * Keeps two records of play side by side: keyframes, which hold the state before a move, and each
 * occupant's replay, which holds how it looked while it moved. A CreateNewKeyframe event adds a
 * keyframe, and the members store their own state under the same index. Undo runs openUndo, then
 * rewindToKeyframe as often as checkPossibleRewind allows, then resumeUndo, which cuts off what
 * lies past the chosen keyframe. startHistory has to come before keepStartOfPlay, because indices
 * 0 and 1 have fixed meanings.
 */
#include "scene/rewindManager.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "world/occupant.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double replaySpeed = 5;
constexpr double minStepDuration = 200; // ms
constexpr double maxStepDuration = 400;
constexpr double timePostRewindToComplete = 100;
constexpr int framesOfRest = 30;

} // namespace

RewindManager::RewindManager(Scene& scene) : scene(scene), listeners(scene.game.bus), timers(scene.game.timeline) {
    listeners.listen<CreateNewKeyframe>([this](const CreateNewKeyframe&) { createNewKeyframe(); });
    listeners.listen<Frame>([this](const Frame&) {
        if (isReplaying) showReplays();
    });
}

RewindManager::~RewindManager() = default;

template <class Call> void RewindManager::forEachMember(Call&& call) {
    scene.forEachOccupant(call);
    for (Rewindable* member : members) call(*member);
}

void RewindManager::watch(Occupant& occupant) {
    if (scene.isInUndo || scene.setup.isUnseen) return;
    // Below 0, restingFrames means that the occupant isn't in `watched`. A call while it is there
    // adds no duplicate and only restarts its count of still frames.
    if (occupant.restingFrames < 0) {
        watched.push_back(&occupant);
        occupant.replay.record(filmTime); // This keeps how it looked before it began to move.
    }
    occupant.restingFrames = 0;
}

void RewindManager::update() {
    hasNews = hasNews || (count() <= firstMove + 1 && haveOthersChanged());
    const double next = filmTime + frameTime;
    std::erase_if(watched, [this, next](Occupant* occupant) {
        const bool hasMoved = occupant->replay.record(next);
        // `next` is worked out once, so film time grows by one frame however many occupants move,
        // and not at all when none does.
        if (hasMoved) filmTime = next;
        occupant->restingFrames = hasMoved ? 0 : occupant->restingFrames + 1;
        if (occupant->restingFrames < framesOfRest) return false;
        occupant->restingFrames = -1;
        return true;
    });
}

RewindManager::Keyframe RewindManager::present() const { return {scene.playTime, filmTime, scene.game.random}; }

void RewindManager::keepStartOfPlay() { createNewKeyframe(); }

bool RewindManager::hasChanged() const { return hasDiggerChanged() || haveOthersChanged(); }

/// Until the first move a running clock is a change, and the walk that opens the level is none.
bool RewindManager::hasDiggerChanged() const {
    return hasMoved() ? scene.digger->hasChanged() : scene.levelData.properties.mode == Mode::time;
}

bool RewindManager::haveOthersChanged() const {
    const auto isNews = [](const auto& member) { return member->hasChanged(); };
    const auto isChanged = [&](const auto& occupant) { return occupant.get() != scene.digger && isNews(occupant); };
    return std::ranges::any_of(scene.occupants, isChanged) || std::ranges::any_of(members, isNews);
}

// After the first move, a request with nothing changed since the last keyframe adds none. The
// newest is recorded again instead, so that undo has no empty steps.
void RewindManager::createNewKeyframe() {
    hasNews = false;
    if (!hasMoved() || hasChanged()) keyframes.push_back(present()); // Those of the start are never written over.
    recordNewest();
}

void RewindManager::recordNewest() {
    cursor = count() - 1;
    keyframes.back() = present();
    forEachMember([this](Rewindable& member) { member.recordKeyframe(cursor); });
    for (const auto& occupant : scene.occupants) occupant->replay.beginStretch();
    for (Occupant* occupant : watched) occupant->replay.record(filmTime);
}

void RewindManager::startHistory() {
    forEachMember([](Rewindable& member) { member.forgetKeyframesFrom(Rewindable::levelState); });
    keyframes = {present()};
    cursor = 0;
    forEachMember([](Rewindable& member) { member.recordKeyframe(Rewindable::levelState); });
}

void RewindManager::restoreAll(int keyframe) {
    const bool wasInUndo = scene.isInUndo;
    scene.isInUndo = true; // The grid calls no hooks while occupants are restored.
    // The occupants leave the grid while they still know their old cells, and enter it only when
    // all are restored. Otherwise one could be taken out of the wrong cell.
    for (const auto& occupant : scene.occupants) {
        occupant->cancelAllTimers();
        if (occupant->inGrid) occupant->leaveGrid();
    }
    forEachMember([=](Rewindable& member) { member.restore(keyframe); });
    for (const auto& occupant : scene.occupants) {
        if (occupant->inGrid) occupant->enterGrid();
    }
    scene.isInUndo = wasInUndo;
}

void RewindManager::restart() {
    timers.cancelAll();
    isReplaying = false;
    restoreAll(Rewindable::levelState);
    for (Occupant* occupant : watched) occupant->restingFrames = -1;
    watched.clear();
    for (const auto& occupant : scene.occupants) {
        occupant->replay.forgetFrom(-1);
        occupant->show();
    }
}

// Keyframe 2 is the one before the first move, so a count above 3 means that a second move has
// begun.
bool RewindManager::canStepBack() const {
    if (!scene.digger->isAlive || count() > firstMove + 1) return true;
    return count() > startOfPlay && (hasNews || hasDiggerChanged());
}

void RewindManager::openUndo(bool isDeathRewind) {
    const int end = hasMoved() ? firstMove : startOfPlay;
    // Asked before a keyframe of the present is added, since that raises the count on which the
    // answer rests.
    const bool isOpen = canStepBack();
    movesEnd = count();
    // After three moves the count is 5. If something has changed since, the present becomes
    // keyframe 5, steps reach from 5 down to 2, and movesEnd stays 5 so that resumeUndo drops it.
    // After a death, newest is 4.
    if (!scene.digger->isAlive || hasNews || hasChanged()) {
        keyframes.push_back(present());
        recordNewest();
    }
    cursor = count() - 1;
    oldest = isOpen ? end : cursor;
    newest = isDeathRewind ? cursor - 1 : cursor;
    scene.isInUndo = true;
    hasMadeStep = false;
    shownTime = filmTime;
}

bool RewindManager::checkPossibleRewind(int direction) const {
    const int target = cursor + direction;
    return target >= oldest && target <= newest;
}

// The target index isn't checked here, so checkPossibleRewind has to be asked first.
RewindStep RewindManager::rewindToKeyframe(int direction) {
    const double span = std::abs(keyframes[cursor].playTime - keyframes[cursor + direction].playTime);
    // 1500 ms of play are shown in 300 ms; 500 would give 100 and are raised to 200, 5000 would
    // give 1000 and are held at 400.
    const double duration = std::clamp(std::ceil(span / replaySpeed), minStepDuration, maxStepDuration);
    cursor += direction;
    hasMadeStep = true;
    scene.playTime = keyframes[cursor].playTime;
    restoreAll(cursor);

    // Ends the showing of a step still under way. shownTime keeps its value, so the new one sets
    // out from there.
    timers.cancelAll();
    isReplaying = true;
    timers.newTransition({.time = duration,
                          .goals = {{&shownTime, keyframes[cursor].filmTime}},
                          .transition = direction < 0 ? inQuad : outQuad});
    timers.newTimer(duration + timePostRewindToComplete, [this] { settle(); });
    const RewindStep step{direction < 0 ? -1 : 1, span, duration};
    scene.game.bus.send(step);
    return step;
}

void RewindManager::showReplays() {
    for (const auto& occupant : scene.occupants) occupant->replay.show(shownTime);
}

void RewindManager::settle() {
    if (!isReplaying) return;
    isReplaying = false;
    timers.cancelAll();
    shownTime = keyframes[cursor].filmTime;
    for (const auto& occupant : scene.occupants) occupant->show();
}

void RewindManager::resumeUndo() {
    settle();
    scene.isInUndo = false;
    if (hasMadeStep) {
        hasNews = false;
        // Read before the resize below, which may drop the keyframe at cursor.
        filmTime = keyframes[cursor].filmTime;
        scene.game.random = keyframes[cursor].random;
        // With five keyframes before undo, stopping at index 3 makes this 4 and keeps 0 to 3;
        // stepping forward again to the present, index 5, leaves it at 5.
        movesEnd = std::min(movesEnd, cursor + 1);
    }
    keyframes.resize(std::size_t(movesEnd));
    cursor = movesEnd - 1;
    forEachMember([this](Rewindable& member) { member.forgetKeyframesFrom(movesEnd); });
    if (!hasMadeStep) return;
    for (Occupant* occupant : watched) occupant->restingFrames = -1;
    watched.clear();
    for (const auto& occupant : scene.occupants) occupant->replay.forgetFrom(filmTime);
    forEachMember([](Rewindable& member) { member.resume(); });
}
