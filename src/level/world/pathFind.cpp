#include "world/pathFind.h"

#include <map>

std::vector<PathCell> pathFind(const Grid& grid, PathCell start, PathCell target) {
    const auto index = [&](PathCell cell) { return cell.y * grid.width + cell.x; };
    std::map<int, PathCell> cameFrom{{index(start), start}};
    std::vector<PathCell> reached{start};
    for (std::size_t i = 0; i < reached.size() && !cameFrom.contains(index(target)); ++i) {
        const auto [x, y] = reached[i];
        for (const PathCell next : {PathCell{x, y - 1}, {x - 1, y}, {x + 1, y}, {x, y + 1}}) {
            const GridInfo* cell = grid.getGridInfo(next.x, next.y);
            const bool isSolid = cell && cell->isClosedTop && cell->isClosedLeft && cell->isClosedRight;
            if (isSolid && cameFrom.try_emplace(index(next), reached[i]).second) reached.push_back(next);
        }
    }
    if (start == target || !cameFrom.contains(index(target))) return {};
    std::vector<PathCell> path{target};
    while (!(path.back() == start)) path.push_back(cameFrom.at(index(path.back())));
    return path;
}
