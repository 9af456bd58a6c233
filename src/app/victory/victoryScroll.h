// The scroll on which a win is counted: paper, title and two rollers.
#pragma once

#include "core/levelData.h"
#include "victory/showKit.h"

class VictoryScroll {
public:
    static constexpr double paperWidth = 500;
    static constexpr double rowWidth = 424;
    static constexpr double titleHeight = 132; ///< from the paper's top

    /// Starts rolled up and hidden.
    VictoryScroll(ShowKit& kit, const CurrentPosition& place);

    void swingIn();
    void unroll();

    const View fullScroll;
    const double paperHeight;
    const Ref<Group> content; ///< its origin is the middle of the paper
    const Ref<Group> topScroll, botScroll;

private:
    void addPaper(const SpriteData& sheet);
    void addTitle(const CurrentPosition& place);
    void addRoller(const SpriteData& sheet, Group& roller, const std::string& way);

    ShowKit& kit;
    Timers timers;
    std::vector<Ref<Sprite>> rollerPieces;
};
