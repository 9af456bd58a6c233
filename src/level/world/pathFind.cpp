/*
 * Searches outward from the start, one step further each time, until it meets the target, and then
 * follows the steps back.
 */
#include "world/pathFind.h"

#include <map>

std::vector<GridCell> pathFind(const Grid& grid, GridCell start, GridCell target) {
    const auto index = [&](GridCell cell) { return cell.y * grid.width + cell.x; };
    std::map<int, GridCell> cameFrom{{index(start), start}};
    std::vector<GridCell> reached{start};
    for (std::size_t i = 0; i < reached.size() && !cameFrom.contains(index(target)); ++i) {
        // A copy, since `push_back` below may move the elements.
        const GridCell from = reached[i];
        for (const GridCell next : {from.above(), from.beside(-1), from.beside(1), from.below()}) {
            const GridInfo* cell = grid.getGridInfo(next);
            const bool isSolid = cell && cell->isClosedTop && cell->isClosedLeft && cell->isClosedRight;
            // The first way to reach a cell is a shortest one, so later ones are turned away here.
            if (isSolid && cameFrom.try_emplace(index(next), from).second) reached.push_back(next);
        }
    }
    // A start that is its own target gives an empty path too.
    if (start == target || !cameFrom.contains(index(target))) return {};
    std::vector<GridCell> path{target};
    while (path.back() != start) path.push_back(cameFrom.at(index(path.back())));
    return path;
}
