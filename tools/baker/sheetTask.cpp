/*
 * Turns the definition of a sheet into pictures and hands them to a `SheetFile`. `cut` goes
 * through the families of frames, works out the name, fineness and moment of each frame, has the
 * drawing draw it, and writes the files once all frames have succeeded. `madeOf` describes the
 * same job as text without drawing anything, and shares the helpers for names, scale and rigs with
 * `cut`.
 */
#include "baker/sheetTask.h"

#include "baker/rig.h"

#include <fstream>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace {

/// For one unit on the screen.
double tablePixelsOf(const SheetTask& task) { return task.isSecond ? task.sheet.secondScale : 1; }

/// Enough for a phone of 1080 pixels across.
Density densityOf(const SheetTask& task) {
    // The fineness counts in halves, and anything finer is cut off: 1.5 gives {3, 2}. Below, a
    // second scale of 1.5 with {4, 3} makes 1.5 * 4 / 3 = 2 image pixels for a unit.
    if (task.sheet.resolutions != sprites::Resolutions::both) return {int(2 * task.sheet.fineness), 2};
    return task.isSecond && task.sheet.secondScale < 1.9 ? Density{4, 3} : Density{1, 1};
}

// A count of 0 means a single picture whose name stands without a number. Otherwise the number is
// padded with zeros: first 1, index 4 and 3 digits give "005".
std::string nameOf(const sprites::Frames& frames, int index) {
    std::string number = frames.count ? std::to_string(frames.first + index) : "";
    while (frames.count && int(number.size()) < frames.digits) number.insert(number.begin(), '0');
    return std::string(frames.name) + number;
}

std::string rigOf(const sprites::Frames& frames, const fs::path& source) {
    return frames.rig.empty() ? "" : readFile(source.parent_path() / (std::string(frames.rig) + ".json"));
}

/// Lays the parts of a figure into its cell, as they stand at a moment of an animation.
void pose(Drawing& drawing, const sprites::Frames& frames, const SkeletonData& rig, double moment) {
    // `moment` is a fraction of the animation and is stretched to its duration below. The parts go
    // into the cell that bears the rig's name, so `cut` must pose before it draws that cell.
    const SkeletonData::Animation* animation = rig.animation(frames.animation);
    if (!animation) throw std::runtime_error("its rig has no animation \"" + std::string(frames.animation) + '"');
    std::vector<Drawing::Part> parts;
    for (const auto& [look, attachment, place, alpha] : pose(rig, frames.animation, moment * animation->duration)) {
        parts.push_back({attachment->name, {place.a, place.b, place.c, place.d, place.left, place.top}, alpha});
    }
    drawing.fill(std::string(frames.rig), parts);
}

} // namespace

std::string readFile(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

std::string SheetTask::image() const {
    const bool isMarked = sheet.resolutions != sprites::Resolutions::unmarked;
    return std::string(sheet.path) + (isSecond ? "@2" : isMarked ? "@1" : "");
}

// A setting that newly affects the result has to be added here too, or this text stays the same
// when it changes. The rig's own text is included because it lives in a separate file.
std::string SheetTask::madeOf(const fs::path& source) const {
    std::ostringstream all;
    all << readFile(source) << tablePixelsOf(*this) << ' ' << densityOf(*this).ratio();
    for (const sprites::Frames& frames : sheet.frames) {
        all << ' ' << nameOf(frames, 0) << ' ' << frames.count << ' ' << frames.held << ' ' << int(frames.cut) << ' '
            << frames.drawnAt << ' ' << frames.drawnAtSecond << ' ' << frames.isSecondName << frames.animation
            << rigOf(frames, source);
    }
    return all.str();
}

void SheetTask::cut(const fs::path& source, const fs::path& target) const {
    const Density density = densityOf(*this);
    Drawing drawing(source);
    SheetFile file(density);
    // Stands outside the `try` so that the handler can tell which frame was at work.
    std::string name;
    std::set<std::string> cut;
    try {
        for (const sprites::Frames& frames : sheet.frames) {
            name = nameOf(frames, 0);
            // The table ties a second name to the frame before it, so it must be added before any
            // further frame.
            if (frames.isSecondName) file.addName(name);
            const bool isRigged = !frames.rig.empty();
            const SkeletonData rig = isRigged ? readFigure(rigOf(frames, source)) : SkeletonData{};
            const double pixels =
                tablePixelsOf(*this) * density.ratio() / (isSecond ? frames.drawnAtSecond : frames.drawnAt);
            for (int i = 0; i < frames.size(); ++i) {
                name = nameOf(frames, i);
                // The set spans all families, so two of them cannot produce the same name either.
                if (!cut.insert(name).second) throw std::runtime_error("it stands there twice");
                // A family is drawn frame by frame, or once as a drawing that moves, or as the parts of a rig.
                const bool isMoving = frames.count && !drawing.cells().contains(name);
                // The whole-number division holds a pose for several frames: with `held` 2 and
                // `count` 8, frame 5 falls back to 4 and gets the moment 0.5.
                const double moment = isMoving ? double(i / frames.held * frames.held) / frames.count : 0;
                if (isRigged) pose(drawing, frames, rig, moment);
                const std::string cell(isRigged ? frames.rig : isMoving ? frames.name : name);
                // The cut is converted by its number, so reordering `Cut` would change what
                // definitions mean.
                file.add(name, drawing.draw(cell, pixels, density.image, moment), Cut(frames.cut));
            }
        }
    } catch (const std::runtime_error& error) {
        throw std::runtime_error("frame \"" + name + "\": " + error.what());
    }
    file.write(target);
}
