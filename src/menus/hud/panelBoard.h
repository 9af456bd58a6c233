// What every panel stands on: a board in the outfit's colour, a paper card, and the ways to put things
// on that card. All places are in the units of `view`, whose origin the HUD moves.
#pragma once

#include "hud/panelDog.h"
#include "hud/slicedButton.h"

#include <deque>

class GameHud;
class ProfileManager;

struct LabelStyle {
    double size = 38;
    double room;           ///< A wider text is broken in two or shrunk.
    bool mayBreak = false; ///< into two lines
    Colour colour{};
    std::optional<Colour> onPaper = {}; ///< Words on the bare card have a colour and no outline.
};

class PanelBoard {
public:
    /// The board stands `raise` above the view's origin.
    PanelBoard(GameHud& hud, Size size, double raise = 60);
    virtual ~PanelBoard() = default;

    const View view;
    const Size size;
    const Box card;
    const double contentWidth; ///< of the holes

    /// Does nothing on a panel without a dog.
    void dogAppear();

    void addDog(const std::string& text, double bubbleOffset = 100, double rise = 10);
    void addHole(Point centre, Size holeSize);
    /// On a ribbon across the top of the board.
    void addTitle(const std::string& text, double ribbonWidth = 290);
    Ref<Group> addLabel(const std::string& text, Point centre, const LabelStyle& style);
    /// A number, and at its right a frame of the game's icons.
    Ref<Group> addAmount(const std::string& amount, std::string_view icon, Point centre);
    /// Green, unless the options give a tint.
    SlicedButton& addButton(SlicedButtonOptions options, Point centre);
    /// A green button with a price, and at its right the icon of the currency.
    SlicedButton& addPriceButton(const std::string& name, const std::string& price, std::string_view icon, Point centre,
                                 double height = 90);

    template <class Object> Ref<Object> add(Ref<Object> object, Point centre) {
        object->x = centre.x;
        object->y = centre.y;
        content->insert(object);
        return object;
    }

    std::string text(std::initializer_list<Key> path) const;

protected:
    GameHud& hud;
    Game& game;
    ProfileManager& profile;
    std::optional<PanelDog> dog;

private:
    Ref<DisplayObject> newLine(const std::string& text, const LabelStyle& style);

    const Ref<Group> behindCard = std::make_shared<Group>(), content = std::make_shared<Group>();
    std::deque<DropShadowText> lines;
    std::deque<SlicedButton> buttons;
};

/// The scale at which a frame is so many units high.
double scaleForHeight(const SpriteData& sheet, std::string_view frame, double height);
