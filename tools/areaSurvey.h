// A whole area at a glance: its levels as one picture, and their figures as a table.
#pragma once

#include "checker/checker.h"
#include "core/mapFile.h"
#include "render/pixels.h"

#include <iosfwd>

struct NamedLevel {
    CurrentPosition place;
    DrawnLevel drawn;
};

/// A line for each level. The presses that spoil it are known only where the search ends within its patience.
void printTable(const Files& resources, const std::vector<NamedLevel>& levels, Seconds patience, std::ostream& out);

/// Each level as the player first sees it, in the scenery of its area.
Pixels paintSheet(const Files& resources, const std::vector<NamedLevel>& levels);
