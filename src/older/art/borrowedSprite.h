// The older screens have no art of their own. Their tables give the older names to frames of the live sheets.
#pragma once

#include "display/sheet.h"
#include "sprites/definition.h"

class Game;

namespace older {

enum class Mirror {
    none,
    flipped, ///< shown as its mirror image
    doubled  ///< The live frame is a left half, and its mirror image completes it.
};

/// One older frame or sequence.
struct Borrowed {
    std::string_view name;
    const sprites::Definition& sheet;
    std::string_view from;   ///< the first live frame
    Size cell;               ///< the size that the older layouts measure; the art may reach beyond it
    double scale = 1;        ///< of the live art
    Point offset{};          ///< of the live art, from the middle of the cell
    int count = 1;           ///< of live frames
    std::string_view then{}; ///< a live frame that follows those
    std::string_view over{}; ///< a live frame that stands still behind them
    double time = 100;       ///< ms
    int loopCount = 1;
    bool isBackwards = false;
    Mirror mirror = Mirror::none;
    Colour fill{};
};

/// A sprite of such a table. It is placed by the middle of its cell, unless it is given an anchor.
class BorrowedSprite final : public Group {
public:
    BorrowedSprite(Game& game, std::span<const Borrowed> table, std::string_view name);

    /// Goes to the first frame and stops. An unknown name is logged and changes nothing.
    void setSequence(std::string_view name);
    /// Plays the sequence from its start.
    void play(std::string_view name);
    std::string_view sequence() const { return row ? row->name : ""; }

    /// The live art, until the next change of sequence.
    Sprite& art() const { return *sprite; }
    Box bounds() const override;

private:
    void showRow();

    Game& game;
    const std::span<const Borrowed> table;
    const Borrowed* row = nullptr;
    std::vector<int> frames;
    Sequence live; ///< plays `frames`
    Ref<Sprite> sprite;
};

} // namespace older
