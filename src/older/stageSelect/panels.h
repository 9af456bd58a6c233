// The four panels on the bottom bar of the older stage select. None of them listens to the profile: each reads it when
// it is told to.
#pragma once

#include "art/shapes.h"
#include "core/namedButton.h"
#include "stageSelect/timerClass.h"

class Game;
class SpineHelper;

namespace older {

/// The lives, and above them the time to the next one.
class EnergyPanel {
public:
    EnergyPanel(Game& game, std::function<void()> openBuyEnergyOverlay);

    /// Reads the energy and arms the tap. It may be called again.
    void initialize();
    void updateValues();

    const View view;

private:
    Game& game;
    const std::function<void()> openBuyEnergyOverlay;
    const Ref<Rectangle> backdrop;
    Timer clock_timer;
    Label energy, title;
    const Ref<Rectangle> touch;
    const NamedButton name;
};

/// A panel that opens and folds at a tap.
class FoldingPanel {
public:
    virtual ~FoldingPanel() = default;

    void onTouch() { fold(!isCollapsed); }
    void show() { fold(false); }
    void hide() { fold(true); }

    const View view;
    bool isBusy = false; ///< while it moves
    bool isCollapsed;

protected:
    static constexpr double foldTime = 300, foldedScale = 0.0001;

    FoldingPanel(Game& game, bool isCollapsed);
    /// Starts the moves of its parts, of which the longest takes `foldTime`.
    virtual void move(bool shallCollapse) = 0;

    Timers timers;

private:
    void fold(bool shallCollapse);
};

/// The rank. It opens to a bar of experience and the next rank.
class LevelPanel final : public FoldingPanel {
public:
    /// `width` is the room that it takes when it is open.
    LevelPanel(Game& game, double width);

    void initializeValues();

    const Ref<Rectangle> expBarFill; ///< Its x-scale is the filled share.
    const Ref<Rectangle> touch;      ///< The HUD listens to it.

private:
    void move(bool shallCollapse) override;

    Game& game;
    const double expandedX;
    const View expBarGroup{*view}, levelNextGroup{*view};
    const Ref<Rectangle> backdropNext, backdrop;
    Label levelNext, level, title;
    const NamedButton name;
};

/// The gold as it was when the panel was made. It folds into its stack of coins.
class MoneyPanel final : public FoldingPanel {
public:
    /// The amount may reach `room` to the left of the stack's middle.
    MoneyPanel(Game& game, double room);

private:
    void move(bool shallCollapse) override;

    const View textView{*view};
    const Label playerGold;
    const Ref<Group> moneyStack;
};

/// The digger in his ring, in the bottom right corner. It is laid out in the units of the screen.
class PortraitPanel {
public:
    explicit PortraitPanel(Game& game);

    /// He ducks out of sight, and pops up two seconds later.
    void enterPanel();
    void animate(std::string_view animation, bool loop);

    static constexpr double offsetX = 100, maskX = 256, maskY = 256;
    const View view;
    const double portraitPositionX, portraitPositionY;
    double rimLeft; ///< x of the left edge of the rims

private:
    Timers timers;
    Ref<SpineHelper> digger;
};

} // namespace older
