// What both searches ask of a running level: what tells one state from another, and which presses are worth a try.
#pragma once

#include "checker/graph.h"

class Scene;

/// The highest row, from 0, that can still matter as a whole. The digger never climbs, so that is his own, unless a
/// spark can reach dynamite above him, or he hurries and something still moves up there.
int findTopRow(const Scene& scene, Pace pace);

/// The rows from `top` down, the things above them that can come down, and the digs that are left.
std::string describeGrid(const Scene& scene, int top);

bool isWorthTrying(const Scene& scene, char press);

/// Whether something that counts is destroyed, or lies above him for good.
bool hasLostTreasure(const Scene& scene);
