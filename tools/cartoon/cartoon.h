// A film that is drawn: one SVG file whose <animate>, <animateTransform> and <set> run by `begin`, `dur`,
// `repeatCount` and `fill`, as in a browser. art/films/README.md tells what it holds beside them.
#pragma once

#include "baker/drawing.h"
#include "baker/svg.h"
#include "display/skeleton.h"

struct CartoonSound {
    std::string file;             ///< below the folder of the baked sounds, without ending
    double begin;                 ///< s
    double volume;                ///< 1 is as recorded
    std::optional<double> length; ///< s; a shorter recording is repeated
    double fadeOut;               ///< s, at the end of that length
};

/// Throws std::runtime_error. Several threads may draw at once.
class Cartoon {
public:
    /// `art` is the folder that holds the digger's drawings.
    Cartoon(const std::filesystem::path& source, const std::filesystem::path& art);

    Bitmap draw(double seconds) const;
    std::vector<CartoonSound> sounds() const;

    double length = 0; ///< s
    int width = 0, height = 0;

private:
    void addDigger(const std::filesystem::path& art);
    void addParts(const std::filesystem::path& drawing);
    void poseDigger(xmlNode* group, double seconds) const;

    const svg::Document document;
    xmlNode* const root;
    SkeletonData digger;
};
