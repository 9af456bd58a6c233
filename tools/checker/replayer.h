// One game that answers where a press leads. It goes back by a restart and plays the way again, since undo gives the
// player a moment to look around, and so does not bring back the beat of a gear or the step of a mole.
#pragma once

#include "checker/position.h"
#include "script/playthrough.h"

class Beast;
class Gear;

enum class Aim { exit, everything };

constexpr double blur = 250; ///< ms in which two moments count as one

/// Where a way leads. Three keys tell such places apart, each more finely than the one before. The level's clock and
/// the collapse wall are in none of them: of two like places the earlier is the better.
struct Outcome {
    std::string way;
    std::optional<int> end{}; ///< `won` or `dead`; then nothing below is filled in
    double time = 0;          ///< ms since the start
    std::string layout{};     ///< the grid, without the gears' beat and the moles' steps
    std::string situation{};  ///< adds what goes on near the digger
    std::string moment{};     ///< adds all that goes on within nine rows, and since when
    std::string presses{};    ///< that are worth a try from here
    std::vector<short> ages{};
};

class Replayer {
public:
    Replayer(const Files& resources, const LevelData& level, Aim aim, Pace pace);

    /// The end of the walk that opens the level.
    Outcome begin();
    /// Nothing if the digger doesn't take the press.
    std::optional<Outcome> follow(const Outcome& from, char press);

private:
    struct Watched {
        const Occupant* occupant;
        const Beast* beast;
        const Gear* gear;
        bool neverRests;
        std::uintptr_t doing = 0;
        short age = 0; ///< frames since it began what it is doing

        std::uintptr_t findDoing() const;
        std::string describeDoing() const;
    };

    void goTo(const Outcome& place);
    void watch();
    Outcome settle(std::string way);
    void describe(Outcome& outcome, Rows rows) const;
    std::string describeTally() const;
    std::string findPresses(const Rows& rows) const;

    Playthrough run;
    Scene& scene = run.scene;
    Listeners listeners{run.game.bus}, frames{run.game.bus};
    const Aim aim;
    const Pace pace;
    std::vector<Watched> watched;
    int giantPushes = 0;                ///< the grid doesn't show them
    double startTime = 0;               ///< play time goes on through a restart
    std::optional<std::string> lastWay; ///< at whose end the game stands
};
