// What both paper scrolls have: a roll at either end, a shadow under the top one, and a way to open and close.
#pragma once

#include "art/borrowedSprite.h"
#include "display/timeline.h"

namespace older {

/// From the edges of the screen.
struct ScrollMargins {
    double leftSpacing = 60, rightSpacing = 60, topSpacing = 150, botSpacing = 200;
};

enum class Turn { up, down };

/// A left end, a stretched middle and a right end.
class Roll {
public:
    Roll(Game& game, const ScrollMargins& margins, Turn resting);

    /// Turns once, from the first frame.
    void play(Turn newTurn);
    /// Turns without end, from the picture that it shows.
    void keepTurning(Turn newTurn);
    void pause();
    void setSpeed(double timeScale);

    bool isPlaying() const { return left->art().isPlaying(); }
    Turn turn() const { return currentTurn; }

    const View view;
    const Ref<BorrowedSprite> middle, right, left;

private:
    std::array<BorrowedSprite*, 3> pieces() const { return {left.get(), middle.get(), right.get()}; }
    void show(Turn newTurn, std::string_view ending, int frame);

    Turn currentTurn;
};

enum class ScrollState { open, closed };

/// The base of both scrolls. It is built around its own origin, which its owner puts in the middle of the screen.
class RolledPage {
public:
    const View view;
    const View contents_group;             ///< for the owner
    ScrollState state = ScrollState::open; ///< changes only at the end of an animation
    bool isBusy = false;

protected:
    static constexpr double shadowOffsetY = 20; ///< from the top roll

    /// Places the top roll and its shadow. The derived page puts all parts into `view`.
    RolledPage(Game& game, const ScrollMargins& margins);
    ~RolledPage() = default;

    /// Ends the running animation. After the delay the sound plays, both rolls turn, and `move` is called.
    void startRolling(ScrollState goal, double delay, std::function<void()> move);
    /// Ends the running animation in this state.
    void restIn(ScrollState newState);

    Game& game;
    Roll topRoll, btmRoll;
    const Ref<Rectangle> shadow;
    Timers animation;
};

} // namespace older
