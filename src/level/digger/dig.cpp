// The digger strikes a cell beside or below him. Near the end of a dig a second press digs on, which costs no dig where
// they are counted.
#include "core/game.h"
#include "digger/digger.h"
#include "scene/gameScore.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"

namespace {

constexpr double digTime = 510;  // ms
constexpr double digDelay = 100; // until the blow
constexpr double digComboDelay = 200;
constexpr double comboListen = 450;
constexpr int digPower = 1;

// The struck cell as an offset from the digger's own, with rows counted downward: {0, 1} is the
// cell below him.
struct Way {
    int columns, rows;
    std::string_view animation, dust, hit;
};
constexpr Way left{-1, 0, "Dig_Left", "playerDigLeft", "playerHitLeft"};
constexpr Way right{1, 0, "Dig_Right", "playerDigRight", "playerHitRight"};
constexpr Way down{0, 1, "Dig_Down", "playerDigDown", "playerHitDown"};

class Dig final : public State<Digger> {
public:
    constexpr Dig(std::string_view name, const Way& way, bool isCombo = false)
        : State(name), way(way), isCombo(isCombo) {}

private:
    void enterState(Digger& digger) const override {
        // The target is fixed on entry and copied into the timer, so the blow strikes this cell
        // wherever he is by then.
        const GridCell cell = digger.cell().beside(way.columns).below(way.rows);
        digger.playAnimation(way.animation);
        digger.playSound(digger.audio.dig, channels::playerDig);
        digger.spawnFX(way.dust, digger.scene.worldManager->getTileTint(cell));
        digger.comboReady = false;
        // These timers belong to the state, and changeState() cancels them. A dig broken off
        // before its delay, 100 ms or 200 ms for a combo, therefore neither strikes nor costs
        // anything.
        digger.timers.newTimer(isCombo ? digComboDelay : digDelay, [=, this, &digger] {
            Scene& scene = digger.scene;
            digger.spawnFX(way.hit);
            // A first dig takes one from the count in a dig level. The combo that follows it is
            // free.
            if (!isCombo && scene.levelData.properties.mode == Mode::dig) {
                scene.game.bus.send(GameScore{.type = ScoreType::dig, .owner = ScoreOwner::collected, .ammount = -1});
                scene.viewManager->shakeCavern();
            }
            // The blow lands even if it was one dig too many and has killed the digger.
            scene.worldManager->dig(cell, digPower);
        });
        // The second press counts from 450 ms until the dig ends at 510 ms, a window of 60 ms. A
        // combo opens no window of its own, so combos cannot be chained.
        if (!isCombo) digger.timers.newTimer(comboListen, [&digger] { digger.comboReady = true; });
        digger.timers.newTimer(digTime, [&digger] { digger.actionComplete(); });
    }

    void updateState(Digger& digger, double dt) const override {
        // A dig downward opens the very floor he stands on, and checking it would cut the dig
        // short. His fall then begins from actionComplete() instead.
        if (way.rows == 0) digger.checkFloor(dt);
    }

    const State* exitState(Digger& digger, const State& next) const override {
        // While comboReady is set, actionOf() considers nothing but second presses, so leaving it
        // on would block the ordinary commands from idle.
        digger.comboReady = false;
        return &next;
    }

    // Digger::resume() comes here without enterState(), whose timer would have ended the dig, so
    // it is ended at once.
    void resumeState(Digger& digger) const override { digger.actionComplete(); }

    // Refers to one of the constants above, which last as long as the program. A temporary Way
    // would leave it dangling.
    const Way& way;
    bool isCombo;
};

constexpr Dig digLeftState{"digLeft", left};
constexpr Dig digRightState{"digRight", right};
constexpr Dig digDownState{"digDown", down};
constexpr Dig digComboLeftState{"digComboLeft", left, true};
constexpr Dig digComboRightState{"digComboRight", right, true};
constexpr Dig digComboDownState{"digComboDown", down, true};

} // namespace

// constinit has these references bound at compile time, so the start-up code of other files can
// already use them.
constinit const State<Digger>& Digger::digLeft = digLeftState;
constinit const State<Digger>& Digger::digRight = digRightState;
constinit const State<Digger>& Digger::digDown = digDownState;
constinit const State<Digger>& Digger::digComboLeft = digComboLeftState;
constinit const State<Digger>& Digger::digComboRight = digComboRightState;
constinit const State<Digger>& Digger::digComboDown = digComboDownState;
