// How the tables name sounds.
#pragma once

#include <string>
#include <string_view>

/// Interchangeable recordings under one name: "PlyrDig_{1,2,3}" stands for three files. Paths are those below
/// the resource folder, without extension.
struct Cue {
    std::string_view files;
    double volume = 100; ///< percent
    bool isStream = false;

    int variants() const;
    std::string path(int variant) const; ///< from 1
    void writePath(int variant, std::string& path) const;
    constexpr Cue at(double newVolume) const { return {files, newVolume, isStream}; }
};

/// A place to play: a new sound there cuts the one before. The channels of a group take turns.
struct Channel {
    int first = 0; ///< 0 is any free one
    int last = first;
    bool operator==(const Channel&) const = default;
};

namespace channels {
inline constexpr Channel music{1}, musicCue{2}, ambient{3};
inline constexpr Channel playerMoveH{4}, playerMoveL{5}, playerDig{6}, playerVoice{7};
inline constexpr Channel tileBreak{8, 12}, tileBreakCollapse{8}, tileAmbient{13, 15};
inline constexpr Channel all{1, 32};
} // namespace channels
