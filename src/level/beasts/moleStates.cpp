// The states that only the mole has: its patrol and its landing.
#include "beasts/mole.h"
#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/worldManager.h"
#include "sound/audioManager.h"
#include "sound/beastAudio.h"

namespace {

constexpr double idleTime = 840; // ms
constexpr double moveDelay = 250;
// Serves as the time in ms for one cell, which is why `setOut` can subtract its lead from it.
constexpr double moveSpeed = 500;
constexpr double bumpTime = 1300;
constexpr double soundDelay = 400; // of a walk and a bump
constexpr double preTurnTime = 300, postTurnTime = 340;
constexpr double landTime = 420;

class Idle final : public StateOf<Mole> {
public:
    constexpr Idle() : StateOf("idle") {}

private:
    void enterState(Mole& mole) const override {
        mole.play("mole_idle");
        mole.placeShadow();
        // The end of the wait leads to `actionComplete`, which picks the next move.
        mole.completeAfter(idleTime);
    }
};

/// One step. It gathers itself, looks once more, and changes its cell in the midst of the way.
class Walk final : public StateOf<Mole> {
public:
    constexpr Walk() : StateOf("move") {}

private:
    void enterState(Mole& mole) const override {
        // Keeps the column it starts from, so that the footstep and undo can tell whether the next
        // cell was reached.
        mole.params.fromX = mole.posX;
        mole.play("mole_move");
        mole.timers.newTimer(moveDelay, [&mole] { setOut(mole); });
        mole.timers.newTimer(soundDelay, [&mole] { mole.playBusySound(moleAudioData::moveA); });
    }

    static void setOut(Mole& mole) {
        constexpr double stepLead = 80; // ms before it arrives
        // The choice made at the end of idling is 250 ms old by now, and something may have moved
        // into the way.
        const EntityState& action = mole.checkForActions();
        if (&action != &Mole::walk) return mole.changeState(action);
        // Must come before the move, while `cell()` is still the one it leaves.
        mole.scene.worldManager->stepOff(mole.cell().below(), mole);
        const auto arrive = [&mole] {
            takeUpCell(mole); // a long frame may have skipped the way
            // Taking up the cell may have put it into another state, for instance by meeting
            // someone there. Then the walk is no longer its to finish.
            if (mole.currentState == &Mole::walk) mole.actionComplete();
        };
        mole.move({.gridX = mole.posX + mole.facing, .gridY = mole.posY, .speed = moveSpeed, .callback = arrive});
        // The floor feels the step 420 ms after it sets out, shortly before it arrives, and only
        // if it has changed its cell by then.
        mole.timers.newTimer(moveSpeed - stepLead, [&mole] {
            if (mole.posX != mole.params.fromX) mole.stepOnFloor();
        });
    }

    void updateState(Mole& mole, double) const override { takeUpCell(mole); }

    static void takeUpCell(Mole& mole) {
        mole.placeShadow();
        // The column follows from where it is drawn, so the cell changes once on the way, not in
        // each frame. From column 3 to the right it becomes 4 while the mole is still moving.
        if (const int gridX = mole.pixelToPos().x; gridX != mole.posX) mole.changeCell({gridX, mole.posY});
    }

    /// A walk that had reached the next cell ends there.
    void resumeState(Mole& mole) const override {
        // If undo finds it in its starting column, the step begins again from the wind-up.
        if (mole.posX == mole.params.fromX) enterState(mole);
        else mole.actionComplete();
    }
};

/// It runs into the wall ahead, and then turns.
class Bump final : public StateOf<Mole> {
public:
    constexpr Bump() : StateOf("bump") {}

private:
    void enterState(Mole& mole) const override {
        constexpr double bumpOffset = 20; // units
        mole.play("mole_bump");
        mole.timers.newTimer(soundDelay, [&mole] { mole.playSoundHere(moleAudioData::bump); });
        // The scale is multiplied, not set, so that its sign, and with it the way the mole looks,
        // stays. The transition brings both place and scale back.
        mole.timers.newTransition(mole.graphic, {.time = 200,
                                                 .delay = 350,
                                                 .x = mole.graphic->x + bumpOffset * mole.facing,
                                                 .xScale = 0.9 * mole.graphic->xScale,
                                                 .transition = outQuad,
                                                 .cycle = 2,
                                                 .backAndForth = true});
        mole.completeAfter(bumpTime);
    }

    const EntityState* exitState(Mole&, const EntityState& next) const override {
        // The end of the bump asks for idle, and this is where that becomes a turn. A fall or a
        // crush goes through unchanged.
        return &next == &Mole::idle || &next == &Mole::bump ? &Mole::preTurn : &next;
    }
};

/// The first half of a turn, with a growl.
class PreTurn final : public StateOf<Mole> {
public:
    constexpr PreTurn() : StateOf("preTurn") {}

private:
    void enterState(Mole& mole) const override {
        mole.play("mole_turn_part1");
        // Set before the earshot check, so a mole that nobody hears still finishes its turn.
        mole.changeStateAfter(preTurnTime, Mole::postTurn);
        if (!mole.isInEarshot()) return;
        mole.playBusySound(moleAudioData::turn);
        double delay = 0;
        for (const char* letter : {"moleTurn_1", "moleTurn_2", "moleTurn_3"}) {
            // The letters come at 50, 100 and 150 ms. Each timer copies its pointer, since the
            // loop variable is gone by then.
            mole.timers.newTimer(delay += 50, [&mole, letter] { growl(mole, letter); });
        }
    }

    static void growl(const Mole& mole, std::string_view letter) {
        // Makes the letter swing: a tilt of 8 runs through -4, 8 and -4 degrees.
        const double tilt = mole.scene.game.looks.whole(-10, 10);
        mole.scene.fxManager->spawnTextFx({.preset = letter,
                                           .x = mole.graphic->x,
                                           .y = mole.graphic->y,
                                           .rotation = sprites::Keys{-tilt / 2, tilt, -tilt / 2}});
    }
};

/// The second half. Only at its end the mole faces the other way.
class PostTurn final : public StateOf<Mole> {
public:
    constexpr PostTurn() : StateOf("postTurn") {}

private:
    void enterState(Mole& mole) const override {
        mole.play("mole_turn_part2");
        mole.completeAfter(postTurnTime);
    }

    const EntityState* exitState(Mole& mole, const EntityState& next) const override {
        // Done on leaving, so a turn that is cut short by another state also ends with the mole
        // facing the other way.
        mole.facing = -mole.facing;
        mole.setFacingDirection();
        mole.graphic->x = mole.posToPixel(mole.cell()).x; // A long frame may have cut its bump short.
        mole.placeShadow();
        return &next;
    }
};

class Landing final : public StateOf<Mole> {
public:
    constexpr Landing() : StateOf("landing") {}

private:
    void enterState(Mole& mole) const override {
        mole.placeShadow();
        mole.raiseDust();
        // Only a mole bound for idle takes time to land. With any other state ahead it goes on at
        // once, and the landing sequence, the sound and the step on the floor are left out.
        if (mole.params.newState != &Mole::idle) return mole.changeState(*mole.params.newState);
        mole.play("mole_land");
        mole.scene.game.audioManager->playSound({.cue = moleAudioData::land});
        // The way to idle is set up before the floor is stepped on, so whatever the floor does to
        // the mole comes after it.
        mole.changeStateAfter(landTime, Mole::idle);
        mole.stepOnFloor(); // last, because the floor may kill it
    }

    const EntityState* exitState(Mole& mole, const EntityState& next) const override {
        // Set on each way out of the landing, while the request itself goes through unchanged.
        mole.params.jitterAmmount = 1;
        return &next;
    }
};

// Their addresses are their identity: `infoIn`, `isBusy` and the exits above compare against these
// very objects.
constexpr Idle idleState;
constexpr Walk walkState;
constexpr Bump bumpState;
constexpr PreTurn preTurnState;
constexpr PostTurn postTurnState;
constexpr Landing landingState;

} // namespace

// Bound at compile time, so the constructor in the other file can take `&idle` at any moment.
constinit const EntityState& Mole::idle = idleState;
constinit const EntityState& Mole::walk = walkState;
constinit const EntityState& Mole::bump = bumpState;
constinit const EntityState& Mole::preTurn = preTurnState;
constinit const EntityState& Mole::postTurn = postTurnState;
constinit const EntityState& Mole::landing = landingState;
