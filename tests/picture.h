// Rules of play as pictures of the grid: one before, what is done, one after.
//
//     play(R"(
//         .D.
//         ddd)").press(down).settles(R"(
//         ...
//         dDd)");
//
// A picture narrower than a level stands in the middle, between walls. It needs no exit, and the digger stands on his D.
#pragma once

#include "core/alphabet.h"
#include "core/drawnLevel.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/picture.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"

#include <gtest/gtest.h>

#include <source_location>

using enum Button;

inline const Files resources(RESOURCES);

class Play {
public:
    // Builds the level and starts it. A drawing that can't be read throws its fault, so the test
    // fails with the reason.
    explicit Play(const std::string& drawing, const CurrentPosition& place = {.level = ""}) : game({.resources = resources}) {
        std::string fault;
        auto drawn = readDrawnLevel(drawing, fault);
        if (!drawn) throw std::invalid_argument(fault);
        // Must be set before inTheMiddle() is called, which reads it. If the walls can't be shared
        // evenly, the spare column stands on the right.
        left = (levelWidth - drawn->level.width) / 2;
        width = drawn->level.width;
        scene = std::make_unique<Scene>(game, inTheMiddle(drawn->level), SceneSetup{.isPicture = true, .currentStage = place});
        scene->start();
        frames.listen<Frame>([this](const Frame& frame) { scene->update(frame.dt); });
    }

    /// Waits until the digger takes a command, if he ever does.
    Play& ready() {
        // Gives up silently after 600 frames. A press that follows is made all the same, and the
        // picture then shows the difference.
        for (int i = 0; i < 600 && !scene->digger->isReady(); ++i) game.step(frameTime);
        return *this;
    }

    Play& press(Button button) {
        ready().scene->digger->press(button);
        return *this;
    }

    Play& wait(double ms) {
        // Runs whole frames, so it may end up to one frame late.
        for (const double end = game.time() + ms; game.time() < end;) game.step(frameTime);
        return *this;
    }

    Play& undo(int moves = 1) {
        // The moves go back one keyframe each while the undo is open, and play resumes from the
        // last one reached.
        scene->rewindManager->openUndo();
        for (int i = 0; i < moves; ++i) scene->rewindManager->rewindToKeyframe(-1);
        scene->rewindManager->resumeUndo();
        return *this;
    }

    Play& restart() {
        scene->restart();
        scene->start();
        return *this;
    }

    using Line = std::source_location;

    // The default argument is evaluated where the call stands, so a failure names the line of the
    // test and not this one.
    Play& shows(const std::string& drawing, Line line = Line::current()) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), "expected this picture");
        std::istringstream words(drawing);
        // Splits at white space, so the indentation of a drawing doesn't matter.
        const std::vector<std::string> expected{std::istream_iterator<std::string>(words), {}};
        EXPECT_EQ(rows(), expected);
        return *this;
    }

    /// Compares once nothing has changed for a second, or after ten.
    Play& settles(const std::string& drawing, Line line = Line::current()) {
        std::vector<std::string> last;
        // The list starts empty, so at least one second passes before the comparison. Two equal
        // pictures a second apart end the wait.
        for (int i = 0; i < 10 && last != rows(); ++i) {
            last = rows();
            wait(1000);
        }
        return shows(drawing, line);
    }

    std::vector<std::string> rows() const {
        std::vector<std::string> rows = pictureOf(*scene);
        // Cuts off the walls that were added on both sides, so pictures compare in the width in
        // which they were drawn.
        for (std::string& row : rows) row = row.substr(std::size_t(left), std::size_t(width));
        return rows;
    }

    Game game;
    std::unique_ptr<Scene> scene;

private:
    LevelData inTheMiddle(const LevelData& level) const {
        LevelData whole = level;
        whole.width = levelWidth;
        // Fills the full width with wall first. The drawing is then copied over it, in coordinates
        // that count from 1.
        whole.level.assign(std::size_t(levelWidth * level.height), letterOf('#')->properties());
        for (int y = 1; y <= level.height; ++y) {
            for (int x = 1; x <= level.width; ++x) whole.at(x + left, y) = level.at(x, y);
        }
        // Checkpoints lie outside the grid of letters, so they have to be moved along with it.
        for (CameraObject& checkpoint : whole.camera) checkpoint.posX += left;
        return whole;
    }

    int left = 0, width = 0;
    // Declared last so that it is destroyed first: its callback uses the scene, and it listens on
    // the bus of the game.
    Listeners frames{game.bus};
};

inline Play play(const std::string& drawing) { return Play(drawing); }

struct Case {
    const char* rule;
    std::vector<Button> presses;
    const char* before;
    const char* after;
};

inline void check(std::initializer_list<Case> cases) {
    for (const auto& [rule, presses, before, after] : cases) {
        // The line reported by settles() is the same for every case, so the rule is what tells
        // them apart.
        SCOPED_TRACE(rule);
        Play play(before);
        for (const Button button : presses) play.press(button);
        play.settles(after);
    }
}
