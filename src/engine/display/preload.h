// Pictures that a screen will show later. A picture is decoded when it is first drawn, which can take several frames'
// time. This object shows nothing, but has all its pictures decoded together in the first frame that it is in.
#pragma once

#include "display/display.h"

#include <vector>

class Texture;

class Preload final : public DisplayObject {
public:
    Preload() = default;
    explicit Preload(Ref<const Texture> texture) { add(std::move(texture)); }

    /// The picture stays loaded as long as this object lives.
    void add(Ref<const Texture> texture);
    Box bounds() const override { return {}; }

protected:
    void draw(Painter&) const override;

private:
    std::vector<Ref<const Texture>> textures;
};
