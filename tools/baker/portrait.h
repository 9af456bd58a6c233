// The picture of an outfit on its hanger in the shop: the digger's head and shoulders, as the rig has them at rest.
#pragma once

#include "baker/drawing.h"

#include <functional>
#include <nlohmann/json_fwd.hpp>

/// The drawing that holds a part, or null if the outfit lacks it.
using PartSource = std::function<Drawing*(const std::string& part)>;

/// The cell "portrait" of the outfit's own drawing is the backdrop, and frames him: its 0,0 is the joint of his head.
/// `fineness` is the number of pixels for one unit on the screen.
Bitmap drawPortrait(const nlohmann::ordered_json& rig, Drawing& outfit, const PartSource& sourceOf, int fineness);
