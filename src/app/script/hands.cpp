#include "script/hands.h"

#include "scene/scene.h"

Button buttonOf(char letter) {
    const int capital = std::toupper(letter);
    return capital == 'L' ? Button::left : capital == 'R' ? Button::right : Button::down;
}

void Hands::update() {
    hasTapped = false;
    while (!isDone() && !hasTapped && give(way[next])) ++next;
}

bool Hands::give(char letter) {
    if (letter == '_') return scene.isAtRest();
    if (letter == '~') return awaitChange();
    Digger& digger = *scene.digger;
    const Button button = buttonOf(letter);
    if ((isHalfGiven ? digger.comboReady : digger.isReady()) && digger.actionOf(button)) {
        hasTapped = bool(tap);
        if (tap) tap(button);
        else digger.press(button);
        isHalfGiven = !isHalfGiven && std::islower(letter);
        return !isHalfGiven;
    }
    if (isHalfGiven ? !digger.isReady() : !scene.isAtRest()) return false;
    isHalfGiven = false;
    ++refused;
    return true;
}

bool Hands::Sighting::isOutdated() const {
    return place != static_cast<const Place&>(*occupant) || isClosed != occupant->gridInfo.isClosedTop;
}

/// Only what has a letter counts, so the collapse wall doesn't end the wait for a gear.
bool Hands::awaitChange() {
    constexpr double longestWait = 3000, reaction = 300; // ms
    if (!watch) {
        if (!scene.digger->isReady()) return false;
        watch = Watch{.end = scene.playTime + longestWait + reaction};
        for (const auto& one : scene.occupants) {
            if (one->inGrid && one->letter()) watch->sightings.push_back({one.get(), *one, one->gridInfo.isClosedTop});
        }
    }
    if (std::ranges::any_of(watch->sightings, &Sighting::isOutdated)) {
        watch = Watch{.end = std::min(watch->end, scene.playTime + reaction)};
    }
    if (scene.playTime < watch->end) return false;
    watch.reset();
    return true;
}
