// bake ART RESOURCES: cuts every sheet of the game from its drawing, and leaves alone those that are up to
// date.

#include "baker/sheetFile.h"
#include "sprites/sheets.h"

#include <atomic>
#include <fstream>
#include <functional>
#include <iostream>
#include <mutex>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

namespace {

struct Task {
    const sprites::Definition& sheet;
    bool isSecond; ///< of two resolutions

    fs::path image() const {
        const bool isMarked = sheet.resolutions != sprites::Resolutions::unmarked;
        return std::string(sheet.path) + (isSecond ? "@2" : isMarked ? "@1" : "");
    }
    double tablePixels() const { return isSecond ? sheet.secondScale : 1; } ///< for one unit on the screen
    /// Enough for a phone of 1080 pixels across.
    Density density() const {
        if (sheet.resolutions != sprites::Resolutions::both) return {int(2 * sheet.fineness), 2};
        return isSecond && sheet.secondScale < 1.9 ? Density{4, 3} : Density{1, 1};
    }
};

std::string read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

/// Changes whenever the sheet would come out differently.
std::string fingerprint(const Task& task, const std::string& drawing) {
    std::ostringstream rows;
    rows << BAKER_VERSION << task.tablePixels() << task.density().ratio();
    for (const sprites::Frames& frames : task.sheet.frames)
        rows << frames.name << ' ' << frames.count << ' ' << frames.held << ' ' << int(frames.cut) << ' '
             << frames.drawnAt << ' ' << frames.drawnAtSecond << ' ' << frames.digits << frames.isSecondName
             << ' ';
    return std::to_string(std::hash<std::string>()(rows.str() + drawing));
}

/// Answers whether there was anything to do.
bool bake(const Task& task, const fs::path& art, const fs::path& resources) {
    const fs::path source = art / "sheets" / (std::string(task.sheet.path) + ".svg");
    const fs::path target = resources / "assets/images" / task.image();
    const fs::path stamp = target.string() + ".stamp";
    if (!fs::exists(source)) return false;
    const std::string print = fingerprint(task, read(source));
    if (read(stamp) == print && fs::exists(target.string() + ".png")) return false;

    Drawing drawing(source);
    const Density density = task.density();
    SheetFile file(density);
    std::string last;
    for (const sprites::Frames& frames : task.sheet.frames) {
        const std::string family(frames.name);
        if (frames.isSecondName) {
            file.addName(family);
            continue;
        }
        const double factor = task.isSecond ? frames.drawnAtSecond : frames.drawnAt;
        for (int i = 0; i < frames.size(); ++i) {
            std::string name = family;
            if (frames.count) {
                const std::string number = std::to_string(i + 1);
                name +=
                    std::string(std::max<std::size_t>(frames.digits, number.size()) - number.size(), '0') +
                    number;
            }
            if (name <= last)
                throw std::runtime_error("\"" + name +
                                         "\" has the wrong place: frames stand in order of their names");
            // A family is drawn frame by frame, or once as a drawing that moves.
            const bool isMoving = !drawing.cells().contains(name);
            const double moment = isMoving ? double(i / frames.held * frames.held) / frames.count : 0;
            file.add(name,
                     drawing.draw(isMoving && frames.count ? family : name,
                                  task.tablePixels() * density.ratio() / factor, density.image, moment),
                     Cut(frames.cut));
            last = name;
        }
    }
    file.write(target);
    std::ofstream(stamp) << print;
    return true;
}

} // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "bake ART RESOURCES\n";
        return 2;
    }
    std::vector<Task> tasks;
    for (const sprites::Definition* sheet : sprites::sheets) {
        tasks.push_back({*sheet, false});
        if (sheet->resolutions == sprites::Resolutions::both) tasks.push_back({*sheet, true});
    }

    std::atomic<std::size_t> next = 0;
    std::atomic<int> baked = 0, failed = 0;
    std::mutex output;
    const auto work = [&] {
        for (std::size_t i; (i = next++) < tasks.size();) {
            try {
                baked += bake(tasks[i], arguments[1], arguments[2]);
            } catch (const std::exception& error) {
                const std::lock_guard lock(output);
                std::cerr << "sheet " << tasks[i].image().string() << ": " << error.what() << '\n';
                ++failed;
            }
        }
    };
    {
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            workers.emplace_back(work);
    }
    if (baked) std::cout << baked << " sheets baked\n";
    return failed ? 1 : 0;
}
