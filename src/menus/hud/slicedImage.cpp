/*
 * Builds boxes and ribbons from sprite pieces that keep their shape and others that are stretched
 * between them. One helper turns a frame name into an image of whole units, so that places and
 * overlaps can be reckoned without gaps. For a panel the corner and the middle piece are measured
 * first, the stretched part follows from them, and NineSlice lays the pieces about the origin.
 * What the two free builders hand back is a plain display group, so a panel's tint has to be set
 * before it is returned.
 */
#include "hud/slicedImage.h"

#include "core/game.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double overlap = 2; // units by which a stretched piece reaches under its neighbours

// The capital in "Left" decides: "topLeft" and "botLeft" come from the corner sheet, while "left"
// goes with "top", "bot" and "mid" to the edge sheet.
Ref<Image> pieceOf(const NineSlice::Art& art, std::string_view piece) {
    const SpriteData& sheet = piece.ends_with("Left") ? art.corners : art.edges;
    return newPiece(sheet, std::string(art.name) + '_' + std::string(piece));
}

/// The stretched part between two corners: even, and at least as long as the edge piece.
double spanOf(double outer, double corner, double edge) {
    // With corners of 50, a width of 201 leaves 101, which becomes 102. Where the corners need
    // more than the width, this turns negative and the edge length wins.
    const double inner = outer - 2 * corner;
    return std::max(edge, inner + std::fmod(inner, 2));
}

} // namespace

Ref<Image> newPiece(const SpriteData& sheet, std::string_view frame) {
    constexpr double nearlyWhole = 0.25;
    const Ref<Image> image = sheet.newImage(frame);
    // A width of 40.2 becomes 40, and one of 40.5 becomes 41.
    image->imageWidth = std::ceil(image->imageWidth - nearlyWhole);
    image->imageHeight = std::ceil(image->imageHeight - nearlyWhole);
    return image;
}

Size NineSlice::Art::sizeOf(std::string_view piece) const { return pieceOf(*this, piece)->size(); }

NineSlice::NineSlice(const Art& art, Size middle) {
    // For a middle of 102 the lines lie at -50 and 50, while the middle piece is 104 wide and
    // reaches 52 to either side, which puts 2 units of it under its neighbours.
    const Point lines{std::floor((middle.width - 1) / 2), std::floor((middle.height - 1) / 2)};
    // Column and row are -1, 0 or 1.
    const auto add = [&](int column, int row) {
        const bool isOwnBottom = row > 0 && art.hasOwnBottom;
        const char* name = row == 0 ? (column ? "left" : "mid")
                           : column ? (isOwnBottom ? "botLeft" : "topLeft")
                                    : (isOwnBottom ? "bot" : "top");
        const Ref<Image> piece = pieceOf(art, name);
        if (column == 0) piece->imageWidth = std::ceil(middle.width) + overlap;
        else piece->anchorX = 1;
        if (row == 0) piece->imageHeight = std::ceil(middle.height) + overlap;
        else piece->anchorY = isOwnBottom ? 0 : 1;
        // The piece hangs by the edge that faces the middle, so mirroring it leaves that edge on
        // its line.
        if (column > 0) piece->xScale = -1;
        if (row > 0 && !isOwnBottom) piece->yScale = -1;
        piece->x = column * lines.x;
        piece->y = row * lines.y;
        view->insert(piece);
        pieces.push_back(piece);
    };
    // Corners come last and so cover the ends of the stretched pieces.
    constexpr std::pair<int, int> fromTheBack[] = {{0, 0},   {0, 1},  {1, 0},  {-1, 0}, {0, -1},
                                                   {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
    for (const auto& [column, row] : fromTheBack) add(column, row);
}

void NineSlice::setTint(const Colour& tint) {
    for (const Ref<Image>& piece : pieces) piece->fill = tint;
}

Ref<Group> newSlicedImage(Game& game, PanelFrame frame, double width, double height, const Colour& tint) {
    constexpr std::string_view names[] = {"overlayWhiteFrame", "overlayInnerFrame", "overlayHole"};
    const SpriteData corners = game.spriteLoader->get(sprites::gameHud);
    const SpriteData edges = game.spriteLoader->get(sprites::gameHudStretch);
    const NineSlice::Art art{corners, edges, names[int(frame)], frame != PanelFrame::white};
    const Size corner = art.sizeOf("topLeft"), edge = art.sizeOf("mid");
    NineSlice box(art, {spanOf(width, corner.width, edge.width), spanOf(height, corner.height, edge.height)});
    box.setTint(tint);
    return box.view;
}

Ref<Group> newRibbon(Game& game, double width, double scale) {
    constexpr double bandInEnd = 40;    // units of the band that belong to an end piece
    constexpr double bandMiddle = 0.45; // of the pieces' height
    // The parts are laid out unscaled and the group is scaled at the end. A width of 400 at scale
    // 0.5 gives 400 - 40 = 360 here. Below 80 unscaled units the two ends meet in the middle.
    const double half = std::max(0.0, width / scale / 2 - bandInEnd);

    const auto ribbon = std::make_shared<Group>();
    const Ref<Image> band = newPiece(game.spriteLoader->get(sprites::gameHudStretch), "ribbonSlice");
    band->imageWidth = 2 * half + overlap;
    band->anchorY = bandMiddle;
    ribbon->insert(band);
    for (const double side : {-1, 1}) {
        const Ref<Image> end = newPiece(game.spriteLoader->get(sprites::gameHud), "ribbonSide");
        end->anchorX = 1;
        end->anchorY = bandMiddle;
        end->xScale = -side;
        end->x = side * half;
        ribbon->insert(end);
    }
    ribbon->xScale = ribbon->yScale = scale;
    return ribbon;
}
