// The mole paces its row: it waits, looks ahead, and walks one cell, bumps into a wall or turns round. Its own states
// are in moleStates.cpp.
#pragma once

#include "beasts/beast.h"

class Mole final : public Beast {
public:
    Mole(Scene& scene, const BeastKind& kind, GridCell start, const TileProperties& cell);

    static const EntityState &idle, &walk, &bump, &preTurn, &postTurn, &landing;

    void actionComplete() override;
    /// What the cells ahead ask of it: `walk`, `bump` or `preTurn`.
    const EntityState& checkForActions() const;
    /// At a changing pitch, and the quieter the further away it is.
    void playBusySound(const Cue& cue) const;

private:
    bool isBusy() const override;
    bool hasFallen() const override { return currentState == &landing; }
    const GridInfo& infoIn(GridCell) const override;

    void begin(Motion motion) override;
    const EntityState* afterFall(const EntityState& next) override { return landBefore(next, landing); }
    double recoverFrom(Motion motion, const EntityState& next) override;
    void beFreed() override;

    void playerEnter(Digger& digger) override;
    void boulderEnter(Mover& boulder) override { crush(boulder); }
    void chestEnter(Mover& chest) override { crush(chest); }
    void keyEnter(Mover& key) override { crush(key); }
    void trapEnter(Mover& trap) override { crush(trap); }
    void batEnter(Mover& bat) override { crush(bat); }
    void moleEnter(Mover& mole) override { crush(mole); }
    void frogEnter(Mover& frog) override;

    GridInfo standing; ///< its cell info while it idles or turns
};
