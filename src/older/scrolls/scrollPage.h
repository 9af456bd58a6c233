// A page of paper between two rolls, which unrolls and rolls up around its contents.
#pragma once

#include "scrolls/rolls.h"

namespace older {

class ScrollPage final : public RolledPage {
public:
    /// It is made open.
    explicit ScrollPage(Game& game, const ScrollMargins& margins = {});

    // Times are in ms. The page is busy for 50 ms longer than it moves.
    void animate_open(double time = 500, double delay = 1);
    /// The contents are hidden at the end.
    void animate_closed(double time = 500, double delay = 1);
    /// At once. The contents keep their visibility.
    void initScroll_open() { jumpTo(ScrollState::open); }
    void initScroll_closed() { jumpTo(ScrollState::closed); }

    const double paperHeight;
    const double topY; ///< where the contents start

private:
    struct Layout {
        double y, yScale;
    };
    struct Part {
        Ref<DisplayObject> object;
        Layout open, closed;
        const Layout& in(ScrollState state) const { return state == ScrollState::open ? open : closed; }
    };
    void addPaper(const ScrollMargins& margins);
    void addPart(const Ref<DisplayObject>& object, Layout closed);
    void animate(ScrollState goal, double time, double delay);
    void jumpTo(ScrollState goal);

    const View paper;
    std::vector<Part> parts;
};

} // namespace older
