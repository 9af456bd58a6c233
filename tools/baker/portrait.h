// The picture of an outfit on its hanger in the shop: the digger's head and shoulders, as the rig has them at rest.
#pragma once

#include "baker/drawing.h"

#include <functional>
#include <nlohmann/json_fwd.hpp>

/// The drawing that holds a part, or null if the outfit lacks it.
using PartSource = std::function<Drawing*(const std::string& part)>;

/// `fineness` is the number of pixels for one unit on the screen.
Bitmap drawPortrait(const nlohmann::ordered_json& rig, const PartSource& sourceOf, int fineness);
