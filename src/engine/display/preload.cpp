/*
 * Holds each texture once and asks the painter for the surface of every one at each draw, leaving
 * the results unused.
 */
#include "display/preload.h"

#include "render/painter.h"

#include <algorithm>

void Preload::add(Ref<const Texture> texture) {
    if (std::ranges::find(textures, texture) == textures.end()) textures.push_back(std::move(texture));
}

void Preload::draw(Painter& painter) const {
    for (const Ref<const Texture>& texture : textures) painter.surface(*texture);
}
