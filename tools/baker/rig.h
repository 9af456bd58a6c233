// Reads rigs: bones, slots and key poses, in the language that art/player/README.md tells. The digger's skeleton and
// the posed frames of sheets both come from here. Faults are thrown as exceptions that name the animation.
#pragma once

#include "display/skeleton.h"

#include <map>

struct RigOutfit {
    /// The ink of a part, from its joint.
    struct Part {
        double centreX = 0, centreY = 0, width = 1, height = 1;
    };
    std::string name; ///< before the names of its parts in the skeleton, unless it is empty
    std::map<std::string, Part, std::less<>> parts;
};

/// The text of a skeleton file, with a skin for each outfit.
std::string skeletonOfRig(std::string_view rig, std::vector<RigOutfit> outfits);

/// For posing the frames of a sheet: each attachment is named like its part, and has its origin at the part's joint.
SkeletonData readFigure(std::string_view rig);
