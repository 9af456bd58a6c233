// What both searches ask of a running level: what tells one state from another, and which presses are worth a try.
#pragma once

#include "checker/graph.h"

class Scene;

using Rows = std::vector<std::string>; ///< the grid in letters

constexpr std::string_view allPresses = "LRDlrd_";
constexpr std::string_view coinLetters = "125J"; ///< with the diamond; they all hang in the air

bool isAmong(char letter, std::string_view letters);
/// Whether the letter is that of a tile which never changes.
bool isFirm(char letter);
/// Whether a clock runs or the wall comes.
bool isAgainstTime(const LevelData& level);

/// The highest row, from 0, that can still matter as a whole. The digger never climbs, so that is his own, unless a
/// spark can reach dynamite above him, something waits on a gear, a mole can set off its floor, or he hurries and
/// something still moves up there.
int findTopRow(const Scene& scene, const Rows& rows, Pace pace);

/// The rows from `top` down, the things above them that can come down, and the digs that are left.
std::string describeGrid(const Scene& scene, const Rows& rows, int top);

/// Not 0 for the rows down to the digger's, and for the cells from which only one tile parts him.
Rows markNearCells(const Scene& scene, const Rows& rows);

/// Whether a mole in this cell, counted from 0, has no cell to walk to.
bool isPenned(const Rows& rows, int x, int y);

bool isWorthTrying(const Scene& scene, const Rows& rows, char press);

/// Whether something that counts is destroyed, or lies above him for good.
bool hasLostTreasure(const Scene& scene, const Rows& rows);
