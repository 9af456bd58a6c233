// bake ART RESOURCES: makes of the drawings what the game reads, and leaves alone what is up to date.
//
//     art/sheets     a drawing for each sheet in src/common/sprites, cut into frames; beside it the rigs of its figures
//     art/pictures   single pictures
//     art/skeletons  a file each, as it stands

#include "baker/sheetTask.h"
#include "base/threads.h"
#include "sprites/sheets.h"

#include <atomic>
#include <fstream>
#include <functional>
#include <iostream>
#include <mutex>

namespace fs = std::filesystem;

namespace {

/// Runs `make` unless the target was last made from the same sources. Returns whether it ran.
bool renew(const fs::path& target, const std::string& madeOf, const std::function<void()>& make) {
    const fs::path stamp = target.string() + ".stamp";
    // The baker's version is part of the print, so a new version remakes what it made before even
    // if no drawing has changed.
    const std::string print = std::to_string(std::hash<std::string>()(BAKER_VERSION + madeOf));
    // A matching stamp is not enough: a target that was deleted is made again.
    if (fs::exists(target) && readFile(stamp) == print) return false;
    fs::create_directories(target.parent_path());
    make();
    // Written last: if `make` throws, the new print is not recorded.
    std::ofstream(stamp) << print;
    return true;
}

// Runs on whichever thread takes it. The name goes in front of its error message.
struct Task {
    std::string name;
    std::function<bool()> run; ///< answers whether there was anything to do
};

// The paths are relative to the folder, so that the caller can hang them under both the source and
// the target. Their order is that of the file system and does not matter, as the tasks do not wait
// for each other.
std::vector<fs::path> filesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files.push_back(fs::relative(entry.path(), folder));
    return files;
}

// Only lists the work. Sources are read when a task runs, so a bad drawing fails its own task and
// not the list.
std::vector<Task> tasksFor(const fs::path& art, const fs::path& resources) {
    std::vector<Task> tasks;
    const auto addSheet = [&](const SheetTask& task) {
        // The tasks run after this function has returned, so they copy the paths and the sheet
        // task instead of referring to them.
        tasks.push_back({task.image(), [=] {
                             const fs::path source = art / "sheets" / (std::string(task.sheet.path) + ".svg");
                             const fs::path target = resources / "assets/images" / task.image();
                             // `cut` takes the target without an ending and adds its own; `renew`
                             // watches the picture.
                             return renew(target.string() + ".png", task.madeOf(source),
                                          [&] { task.cut(source, target); });
                         }});
    };
    for (const sprites::Definition* sheet : sprites::sheets) {
        addSheet({*sheet, false});
        if (sheet->resolutions == sprites::Resolutions::both) addSheet({*sheet, true});
    }

    // The second one serves fine screens.
    for (const fs::path& file : filesIn(art / "pictures"))
        for (const int pixels : {1, 2})
            tasks.push_back({file, [=] {
                                 const fs::path source = art / "pictures" / file;
                                 const fs::path target = (resources / file).replace_extension().string() +
                                                         (pixels == 2 ? "@2x.png" : ".png");
                                 // The empty name draws the whole page.
                                 return renew(target, readFile(source),
                                              [&] { writePng(target, Drawing(source).draw("", pixels)); });
                             }});

    for (const fs::path& file : filesIn(art / "skeletons"))
        tasks.push_back({file, [=] {
                             const fs::path source = art / "skeletons" / file;
                             // The file's name becomes a folder: "bat.json" goes to
                             // "data/spine/bat/skeleton.json".
                             const fs::path target =
                                 resources / "data/spine" / fs::path(file).replace_extension() / "skeleton.json";
                             return renew(target, readFile(source),
                                          [&] { fs::copy_file(source, target, fs::copy_options::overwrite_existing); });
                         }});
    return tasks;
}

} // namespace

int main(int count, char** arguments) {
    // The exit code is 2 for a wrong call, 1 if a task failed and 0 otherwise.
    if (count != 3) {
        std::cerr << "bake ART RESOURCES\n";
        return 2;
    }
    // Complete and constant before the threads start, so they read it without a lock.
    const std::vector<Task> tasks = tasksFor(arguments[1], arguments[2]);
    std::atomic<std::size_t> next = 0;
    std::atomic<int> baked = 0, failed = 0;
    std::mutex output;
    const auto work = [&](std::size_t) {
        // The atomic counter hands out an index once, so no task runs twice. A thread stops at the
        // first index past the end.
        for (std::size_t i; (i = next++) < tasks.size();) {
            try {
                // Adds 1 or 0. If the task throws, nothing is added.
                baked += tasks[i].run();
            } catch (const std::exception& error) {
                // Keeps the messages of two threads from mixing. The error ends here, so the
                // thread goes on to the next task.
                const std::lock_guard lock(output);
                std::cerr << tasks[i].name << ": " << error.what() << '\n';
                ++failed;
            }
        }
    };
    // hardware_concurrency may answer 0 when it does not know.
    onThreads(std::max(1u, std::thread::hardware_concurrency()), work);
    if (baked) std::cout << "baked " << baked << '\n';
    return failed ? 1 : 0;
}
