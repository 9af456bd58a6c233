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

#include "kinds/alphabet.h"
#include "kinds/drawnLevel.h"
#include "scene/letters.h"
#include "scene/rewindManager.h"
#include "script/playthrough.h"

#include <gtest/gtest.h>

#include <source_location>

using enum Button;

inline const Files resources(RESOURCES);

/// A Playthrough of a picture, whose calls chain and which compares the grid with other pictures.
class Play : public Playthrough {
public:
    explicit Play(const std::string& drawing, const CurrentPosition& place = {.level = ""}) : Play(read(drawing), place) {}

    Play& ready() { return awaitDigger(), *this; }
    Play& press(Button button) { return Playthrough::press(button), *this; }
    Play& wait(double ms) { return Playthrough::wait(ms), *this; }
    Play& undo(int moves = 1, double pause = 0) { return Playthrough::undo(moves, pause), *this; }
    Play& restart() { return Playthrough::restart(), *this; }

    using Line = std::source_location;

    Play& shows(const std::string& drawing, Line line = Line::current()) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), "expected this picture");
        std::istringstream words(drawing);
        const std::vector<std::string> expected{std::istream_iterator<std::string>(words), {}};
        EXPECT_EQ(rows(), expected);
        return *this;
    }

    /// Compares once nothing has changed for a second, or after ten.
    Play& settles(const std::string& drawing, Line line = Line::current()) {
        std::vector<std::string> last;
        for (int i = 0; i < 10 && last != rows(); ++i) {
            last = rows();
            wait(1000);
        }
        return shows(drawing, line);
    }

    std::vector<std::string> rows() const {
        std::vector<std::string> rows = lettersOf(scene);
        for (std::string& row : rows) row = row.substr(std::size_t(left), std::size_t(width));
        return rows;
    }

private:
    Play(const LevelData& level, const CurrentPosition& place)
        : Playthrough(resources, inTheMiddle(level), {.isBare = true, .currentStage = place}), left(marginOf(level)), width(level.width) {}

    static LevelData read(const std::string& drawing) {
        std::string fault;
        const auto drawn = readDrawnLevel(drawing, fault);
        if (!drawn) throw std::invalid_argument(fault);
        return drawn->level;
    }

    static int marginOf(const LevelData& level) { return (levelWidth - level.width) / 2; }

    static LevelData inTheMiddle(const LevelData& level) {
        const int left = marginOf(level);
        LevelData whole = level;
        whole.width = levelWidth;
        whole.level.assign(std::size_t(levelWidth * level.height), letterOf('#')->properties());
        for (int y = 1; y <= level.height; ++y) {
            for (int x = 1; x <= level.width; ++x) whole.at(x + left, y) = level.at(x, y);
        }
        for (CameraObject& checkpoint : whole.camera) checkpoint.posX += left;
        return whole;
    }

    const int left, width; ///< columns
};

inline Play play(const std::string& drawing) { return Play(drawing); }

struct Case {
    const char* rule;
    std::vector<Button> presses;
    const char* before;
    const char* after;
    std::source_location line = std::source_location::current();
};

inline void check(std::initializer_list<Case> cases) {
    for (const auto& [rule, presses, before, after, line] : cases) {
        SCOPED_TRACE(rule);
        Play play(before);
        for (const Button button : presses) play.press(button);
        play.settles(after, line);
    }
}
