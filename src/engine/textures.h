// Pictures from files, each loaded once and shared. Without a host only their sizes are read.
#pragma once

#include "engine/files.h"
#include "engine/sheet.h"

#include <unordered_map>

/// One picture. Its pixels are decoded when a host first draws it.
class Texture {
public:
    std::string path;
    Size pixels; ///< 0 × 0 when the file is missing
    enum class Magnify : unsigned char { linear, nearest } magnify = Magnify::linear;
    enum class Wrap : unsigned char { clamp, repeat } wrapX = Wrap::clamp, wrapY = Wrap::clamp;
    mutable std::shared_ptr<void> drawn; ///< what the renderer keeps of it
};

class Textures {
public:
    Textures(Files& files, double contentScale) : files(files), contentScale(contentScale) {}

    /// The last handle that goes frees it. A missing file logs one line.
    Ref<const Texture> get(std::string_view path);
    /// A sheet image with the frame table that was baked beside it.
    Ref<const Sheet> getSheet(std::string_view path);

    Texture::Wrap wrapX = Texture::Wrap::clamp, wrapY = Texture::Wrap::clamp; ///< for those made from now on

private:
    Files& files;
    const double contentScale;
    std::unordered_map<std::string, std::weak_ptr<const Texture>> textures;
    std::unordered_map<std::string, std::weak_ptr<const Sheet>> sheets;
};
