// The digger: a machine of states, driven by commands. A state is a constant; all that changes is here.
#pragma once

#include "core/state.h"
#include "world/mover.h"

/// What undo brings back of the digger.
struct DiggerRecord {
    const State<class Digger>* currentState = nullptr;
    bool operator==(const DiggerRecord&) const = default;
};

enum class Button { left, right, down };

class Digger final : public Rewinds<DiggerRecord, Mover> {
public:
    Digger(Scene& scene, int startX, int startY);

    static const State<Digger>&idle, &moveLeft, &moveRight, &digLeft, &digRight, &digDown, &falling;

    /// Does what the button offers among the cells around him.
    void press(Button button);
    /// Whether he takes a command now.
    bool isReady() const { return currentState == &idle; }
    void sendCommand(const State<Digger>& command);
    void changeState(const State<Digger>& next) { changeStateOf(*this, next); }
    void actionComplete() override;
    void update(double dt) override { currentState->updateState(*this, dt); }

private:
    void announceTo(Occupant& earlier) override { earlier.playerEnter(*this); }
    void resume() override;
};
