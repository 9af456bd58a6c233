// An opaque frame of a sheet whose tint changes from place to place. Light and shadow made in this way cost no second
// coat of pixels.
#pragma once

#include "display/picture.h"

class ShadedImage final : public Picture {
public:
    /// Answers the tint at a place of the screen, in content units. It may exceed white; its alpha is ignored.
    using Shade = std::function<Colour(Point)>;

    /// In each frame `shade` is asked at the knots of a net with `meshes` meshes a side. Position counts from 1.
    ShadedImage(Ref<const Sheet> sheet, int position, Size size, int meshes, Shade shade)
        : sheet(std::move(sheet)), position(position), shownSize(size), meshes(meshes), shade(std::move(shade)) {}

    Size size() const override { return shownSize; }

protected:
    void draw(Painter&) const override;

private:
    const Ref<const Sheet> sheet;
    const int position;
    const Size shownSize;
    const int meshes;
    const Shade shade;
};
