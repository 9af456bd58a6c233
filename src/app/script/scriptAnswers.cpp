/*
 * Lets a script steer the digger of one level and ask about him and the grid. Lines arrive over
 * the bus; a way is kept in `hands` and moves on frame by frame, so its line is answered at once
 * and not when the last press is done. A line that isn't understood stays unanswered, which tells
 * the script to look elsewhere or print an error.
 */
#include "script/scriptAnswers.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "core/scriptLine.h"
#include "play/gameScene.h"
#include "scene/letters.h"
#include "scene/scene.h"
#include "world/grid.h"

ScriptAnswers::ScriptAnswers(GameScene& play)
    : scene(*play.scene), listeners(play.game.bus), timers(play.game.timeline) {
    listeners.listen<ScriptLine>([this](const ScriptLine& line) { hear(line); });
    listeners.listen<Frame>([this, &play](const Frame&) {
        if (skipsLessons && play.game.pages.currentOverlay() == overlays::tutorial.name) play.endLesson("");
        // Outside play, during a lesson and after a win the way isn't updated, but it isn't
        // dropped either.
        const bool takesPresses = play.currentState == &GameScene::playing && !scene.uiManager->isLockedForLesson();
        if (hands && takesPresses && !scene.hasWon) hands->update();
    });
}

void ScriptAnswers::hear(const ScriptLine& line) {
    const std::string &verb = line.words[0], &what = line.words[1];
    const auto number = [&](std::size_t place, int usual = 0) {
        // A missing word gives the usual value: `press down` lasts for tapTime, `press down 50`
        // for 50 ms.
        return place < line.words.size() ? std::atoi(line.words[place].c_str()) : usual;
    };
    if (verb == "press") {
        if (press(what, number(2, tapTime))) line.answer({});
    } else if (verb == "command" && Digger::stateNamed(what)) {
        scene.digger->sendCommand(*Digger::stateNamed(what));
        line.answer({});
    } else if (verb == "way") {
        // Replaces a way still being followed, whatever was left of it.
        hands.emplace(scene, what);
        line.answer({});
    } else if (verb == "taps") {
        hands.emplace(scene, what, [this](Button button) { touchButton(scene, timers, button); });
        line.answer({});
    } else if (verb == "skip" && what == "lessons") {
        skipsLessons = true;
        line.answer({});
    } else if (verb == "print") {
        if (what == "grid") line.answer(valueOf(lettersOf(scene)));
        if (what == "player") line.answer(describePlayer());
        // Tested here because describeCell() reads the cell's info without asking whether there is
        // one.
        if (what == "cell" && scene.grid->isInside({number(2), number(3)}))
            line.answer(describeCell({number(2), number(3)}));
    }
}

bool ScriptAnswers::press(const std::string& name, double time) {
    // The place in the list becomes the Button, so buttonNames must keep the order of that
    // enumeration.
    const auto button = std::ranges::find(buttonNames, name);
    if (button == std::end(buttonNames)) return false;
    touchButton(scene, timers, Button(button - buttonNames), time);
    return true;
}

Value ScriptAnswers::describePlayer() const {
    const Digger& digger = *scene.digger;
    return Value::Record{{"currentState", digger.currentState->name},
                         {"posX", digger.posX},
                         {"posY", digger.posY},
                         {"isAlive", digger.isAlive},
                         {"x", digger.graphic->x},
                         {"y", digger.graphic->y}};
}

Value ScriptAnswers::describeCell(GridCell place) const {
    std::string letters;
    for (const Occupant* occupant : scene.grid->getGrid(place)) {
        if (const char letter = occupant == scene.digger ? 'D' : occupant->letter()) letters += letter;
    }
    Value::Record cell{{"occupants", letters}};
    // Values that are zero or false are left out, so a field that isn't printed has such a value.
    GridInfo::fields(*scene.grid->getGridInfo(place), [&](const char* name, auto value) {
        if (value) cell.emplace_back(name, value);
    });
    return cell;
}
