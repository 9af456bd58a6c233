// Pictures from files, each loaded once and shared. Without a host only their sizes are read.
#pragma once

#include "base/files.h"
#include "display/sheet.h"

#include <unordered_map>

/// How a picture is drawn larger than it is.
enum class Magnify : unsigned char { linear, nearest };

/// One picture. Its pixels are decoded when a host first draws it.
class Texture {
public:
    Texture(const Files& files, std::string path, Size size, Magnify magnify)
        : path(std::move(path)), size(size), magnify(magnify), files(files) {}

    const std::string path;
    const Size size; ///< in units; 0 × 0 when the file is missing. Its finer twin has more pixels
    const Magnify magnify;

    std::string read() const { return files.read(path).value_or(""); }
    mutable Ref<class Surface> surface{}; ///< what a renderer keeps of it

private:
    const Files files;
};

class Textures {
public:
    /// With less than 1/1.5 units per pixel, the "@2x" twins of pictures serve where there are any.
    Textures(const Files& files, double unitsPerPixel) : files(files), isFine(unitsPerPixel * 1.5 <= 1) {}

    /// The last handle that goes frees it. A missing file logs one line.
    Ref<const Texture> get(std::string_view path, Magnify magnify = Magnify::linear);
    /// A sheet's image with the frame table that was baked beside it.
    Ref<const Sheet> getSheet(std::string_view path, Magnify magnify = Magnify::linear);

private:
    const Files& files;
    const bool isFine;
    std::unordered_map<std::string, std::weak_ptr<const Texture>> textures;
    std::unordered_map<std::string, std::weak_ptr<const Sheet>> sheets;
};
