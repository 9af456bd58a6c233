// Boxes of any size, made of four corners and the stretched pieces between them.
#pragma once

#include "display/picture.h"

#include <string_view>

class Game;
struct SpriteData;

/// The three boxes of a panel: its board, which takes the outfit's colour, the paper card, and a recess in the card.
enum class PanelFrame { white, inner, hole };

/// Its origin is its middle. It comes out one or two units smaller than asked, and never smaller than its corners.
Ref<Group> newSlicedImage(Game& game, PanelFrame frame, double width, double height, const Colour& tint = {});

/// A red ribbon about its origin. `width` is that of the band between the two tails. At scale 1 it carries a title,
/// and its band is 70 high.
Ref<Group> newRibbon(Game& game, double width, double scale = 1);

/// The nine pieces of a box. The right column is the left one mirrored.
class NineSlice {
public:
    struct Art {
        const SpriteData &corners, &edges;
        std::string_view name;    ///< before "_topLeft", "_top", "_left", "_mid", "_botLeft" and "_bot"
        bool hasOwnBottom = true; ///< else the bottom row is the top one mirrored

        /// In whole units.
        Size sizeOf(std::string_view piece) const;
    };

    /// `middle` is the size of the stretched part.
    NineSlice(const Art& art, Size middle);

    const Ref<Group> view = std::make_shared<Group>();
    void setTint(const Colour& tint);

private:
    std::vector<Ref<Image>> pieces;
};

/// An image whose size is in whole units. A frame of the second resolution may be a fraction of a unit larger than it
/// was drawn, and that fraction is dropped.
Ref<Image> newPiece(const SpriteData& sheet, std::string_view frame);
