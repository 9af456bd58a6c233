// Plays a game without hands: a text of one line each, first what the game shall find, then what happens when.
//
//     seed 7                              500 press down 50
//     date 2026-01-05 10:00:00            900 tap 320 600
//     platform Android                    900 swipe 400 500 300 500
//     box criticalSave gold 300           900 key back
//     answer purchase cancelled           1200 print grid
//     notification weekly                 1200 shot picture.png
//     level 1 1 3                         1500 press pauseButton
//     screen 1536 2048                    1500 route pauseButton retry
//     scene mainMenu                      2000 monkey 40
//     setting ads {"appstoreID":"1"}      2500 touch began 320 600
//                                         3000 end
//
// `touch` gives one phase of a finger: began, moved, ended or cancelled. `tap` and `swipe` give whole touches.
// Every button has a name. `press` touches it now, `route` presses each as soon as it would answer, and `monkey`
// presses any, so many times. `screen` is in pixels. What a menu understands stands in hud/hudScript.h.
// On the map a level's button is named like the level, and `print map` tells its state and those of its levels.
// `place 1 4 1` lends a drawn level the scenery, name and music of that level; it still pays and saves nothing.
// `level` alone takes the drawing below it, up to an empty line. `answer` is for the ports (ports/scriptedPorts.h),
// and `notification` starts the game from one. What a level understands stands in scriptAnswers.h. All that the
// game announces is printed, a line of JSON each. `setting` stands in for values of data/settings.json.
// A line that begins with "# " is a comment.
#pragma once

#include "core/game.h"
#include "script/buttonPresser.h"
#include "start/startUp.h"

#include <iosfwd>
#include <map>
#include <stdexcept>

struct ScriptError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Script {
public:
    /// Throws a ScriptError.
    Script(std::istream& text, std::ostream& out);

    /// What the game shall find, before it starts.
    void prepare(Engine& engine);
    LaunchArguments launch;
    int screenWidth = 1080, screenHeight = 1920; ///< pixels, unless a window decides them

    /// Between frames. Answers whether there is more to come.
    bool step(Game& game, const std::function<void(const std::string& path)>& saveShot);
    /// Whether an error line has been printed. The script plays on after one.
    bool hasFailed() const { return hasErrors; }

private:
    struct Line {
        int number;
        std::vector<std::string> words;
    };
    void read(const Line& line);
    void follow(Game& game, const Line& line);
    void print(const Engine& engine, std::string_view name, const Value& told);
    void touch(double time, Phase phase, const std::string& x, const std::string& y);

    std::ostream& out;
    std::vector<std::function<void(Engine&)>> preparations;
    bool hasErrors = false;
    ButtonPresser presser;
    Value answers;                     ///< of the ports
    std::multimap<double, Line> lines; ///< by their time
    std::function<void(const std::string& path)> saveShot;
};
