/*
 * Keeps won and possible totals for each kind of count and area, and shows them beside icons on a
 * pale plate. `setup` copies the totals from the profile, `add` raises the copy, and `draw` turns
 * it into text, so a change stays unseen until the next `draw`. The constructor derives the
 * positions from one table.
 */
#include "stageSelect/mapStats.h"

#include "art/stageSelect_data.h"
#include "victory/showKit.h"

namespace older {

namespace {

struct StatLayout {
    MapStat type;
    std::string_view icon;
    Point place;
    double overlap; ///< how far the count's right edge lies inside the icon's cell
    double room;    ///< for the count
};
constexpr StatLayout layouts[] = {
    {MapStat::stars, "mapStar_16", {-115, 0}, 20, 118},
    {MapStat::chest, "chestGold_iddle_01", {25, -25}, 25, 78},
    {MapStat::crowns, "perfect_crown_18", {190, -17}, 10, 88},
};
constexpr double silhouetteGrowth = 5, countY = 10, plateMargin = 20;

} // namespace

MapStats::MapStats(Game& game) : game(game) {
    double left = 0; // of the longest count
    for (const auto& [type, frame, place, overlap, room] : layouts) {
        const Ref<BorrowedSprite> silhouette = putInto(*view, stageSelect_data::newSprite(game, frame), place);
        Sprite& shape = silhouette->art();
        shape.fill = black;
        // The growth is added to the width but scales both axes: an icon 50 wide gets a silhouette
        // 1.1 times as large, which shows as a dark rim.
        shape.xScale = shape.yScale *= 1 + silhouetteGrowth / silhouette->width();
        const Ref<BorrowedSprite> icon = putInto(*view, stageSelect_data::newSprite(game, frame), place);

        const Point countPlace{place.x - icon->width() / 2 + overlap, countY};
        counterOf(type).text.emplace(game, *view, "0/0", countPlace,
                                     LabelStyle{.size = 46, .room = room, .stroke = black, .anchorX = 1});
        left = std::min(left, countPlace.x - room);
    }
    // The plate allows for the full room of the longest count, since the "0/0" measured now is
    // shorter than what may come.
    const Size plate{view->bounds().right - left + 2 * plateMargin, view->height()};
    putInto(*view, newRectangle(plate, {1, 1, 1, 0.45}, 12))->toBack();
}

void MapStats::setup() {
    const ProfileManager& profile = *game.profileManager;
    for (int area = 1; area <= areaCount; ++area) {
        counterOf(MapStat::stars).areas[area - 1] = profile.getStarsTotal(area);
        counterOf(MapStat::chest).areas[area - 1] = profile.getArtifactsByArea(area);
        counterOf(MapStat::crowns).areas[area - 1] = profile.getCrownsTotal(area);
    }
}

void MapStats::add(MapStat type, int area) {
    if (area >= 1 && area <= areaCount) ++counterOf(type).areas[area - 1].won;
}

void MapStats::draw(MapStat type, std::optional<int> area) {
    Counter& counter = counterOf(type);
    ProfileManager::Total sum;
    // With no area the loop runs over all of them, so that 3/9 and 5/9 add up to 8/18; with one it
    // runs once. An area out of range makes `at` throw.
    for (int i = area.value_or(1); i <= area.value_or(areaCount); ++i) {
        sum.won += counter.areas.at(i - 1).won;
        sum.possible += counter.areas.at(i - 1).possible;
    }
    counter.text->setText(std::to_string(sum.won) + '/' + std::to_string(sum.possible));
}

} // namespace older
