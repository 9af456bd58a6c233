/*
 * Builds the room as one group, from back to front: wallpaper, light and lamps, floor, barrier.
 * The helpers measure their images and derive counts and positions from them, with x = 0 in the
 * middle of the room. Widths follow the visible screen at the time of `create`, so a later change
 * of its size needs a new hall.
 */
#include "museum/museumHall.h"

#include "core/game.h"
#include "profile/artifactData.h"

namespace museumHall {

namespace {

constexpr double shelfPitch = 400;
constexpr Colour wallTints[] = {rgb(120, 165, 135), rgb(107, 150, 124)};

void addAt(Group& hall, const Ref<Image>& image, double x, double y) {
    image->x = x;
    image->y = y;
    hall.insert(image);
}

void addWallpaper(Group& hall, const MuseumArt& art, double width) {
    int row = 0;
    // Rows are laid from the floor upwards until one reaches the top edge. With rows of 500 the
    // tops lie at 1290, 790, 290 and -210, so the last one sticks out above.
    for (double bottom = floorY; bottom > 0; ++row) {
        const Ref<Image> paper = art.stretchParts.newImage("wallpaperSlice");
        // Read before the height grows by 1, or the rows would no longer overlap.
        const double rowHeight = paper->height();
        paper->imageWidth = width;
        paper->imageHeight += 1; // over the row below, so that no seam shows
        paper->anchorY = 0;
        paper->fill = wallTints[row % 2];
        bottom -= rowHeight;
        addAt(hall, paper, 0, bottom);
    }
}

void addLamps(Game& game, Group& hall, const MuseumArt& art, double width) {
    const auto addPool = [&](double y) {
        addAt(hall, game.newImage("assets/images/museum/lampPool.png", Size{width + 100, 440}), 0, y);
    };
    for (int pack = 1; pack <= artifactData::packCount; ++pack) addPool(shelfY(pack) - 70);
    addPool(60);

    for (const int side : {-1, 1}) {
        const Ref<Image> lamp = art.parts.newImage("museumLamp");
        lamp->anchorX = 1;
        lamp->anchorY = 0;
        // One scale for both directions makes each half as wide as half the screen: at a width of
        // 800 a lamp of 200 is scaled by 2. The halves are mirrored and overlap by 1 in the
        // middle.
        lamp->yScale = width / 2 / lamp->width();
        lamp->xScale = -side * lamp->yScale;
        addAt(hall, lamp, -side * 0.5, 0);
    }
}

void addFloor(Group& hall, const MuseumArt& art, double width) {
    // One less than the tile's width, so that neighbours overlap.
    const double pitch = art.parts.newImage("floor")->width() - 1;
    // The first tile is centred on the left edge, so one more is needed to cover the right one.
    // For a width of 800 and a pitch of 150 that makes 7 tiles, centred from -400 to 500.
    const int tiles = int(std::ceil(width / pitch)) + 1;
    for (int i = 0; i < tiles; ++i) addAt(hall, art.parts.newImage("floor"), i * pitch - width / 2, floorY);
}

void addBarrier(Group& hall, const MuseumArt& art) {
    constexpr double postTop = floorY - 36;
    const double ropeWidth = art.parts.newImage("rope")->width();
    for (const int side : {-1, 1}) {
        // A rope of 200 puts the poles at -112 and 112. The ropes lie 230 apart, which leaves gaps
        // of 30 for the poles to stand in.
        const double x = side * (ropeWidth / 2 + 12);
        const Ref<Image> pole = art.stretchParts.newImage("pole_slice");
        pole->anchorY = 0;
        pole->imageHeight = height - postTop;
        addAt(hall, pole, x, postTop);
        addAt(hall, art.parts.newImage("pole_top"), x, postTop);
    }
    for (const int place : {-1, 0, 1}) addAt(hall, art.parts.newImage("rope"), place * (ropeWidth + 30), postTop + 24);
}

} // namespace

// The pack with the highest number stands at 440, and each number below it 400 further down.
double shelfY(int pack) { return (artifactData::packCount - pack + 1) * shelfPitch + 40; }

Ref<Group> create(Game& game, const MuseumArt& art) {
    const double width = game.screen.visible.width();
    const auto hall = std::make_shared<Group>();
    addWallpaper(*hall, art, width);
    addLamps(game, *hall, art, width);
    addFloor(*hall, art, width);
    addBarrier(*hall, art);
    return hall;
}

} // namespace museumHall
