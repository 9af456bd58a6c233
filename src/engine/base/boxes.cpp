#include "base/boxes.h"

#include "base/boxFile.h"

#include <algorithm>
#include <thread>
#if __has_include(<sys/file.h>)
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#endif

namespace fs = std::filesystem;

namespace {

/// Under this key a box keeps its note: for each other box, the `changes` that it must get.
constexpr std::string_view noteKey = "note";

/// The name of a box becomes part of a path, so one that comes from a file must be a plain word.
bool isBoxName(const std::string& name) {
    return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
}

/// Keeps other games out until the result is gone, or the process is. It holds the folder itself, since a full disk may
/// have no room for a file. Where a folder can't be held, only the open box files keep others out.
std::shared_ptr<void> hold([[maybe_unused]] const fs::path& folder) {
#if __has_include(<sys/file.h>)
    const int handle = open(folder.c_str(), O_RDONLY | O_CLOEXEC);
    std::shared_ptr<void> held(nullptr, [handle](void*) { close(handle); });
    int patience = 200; // pauses, for the game that is just closing
    while (flock(handle, LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK) {
        if (patience-- == 0) throw BoxesInUse("the game is running already, and keeps " + folder.string());
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return held;
#else
    return {};
#endif
}

} // namespace

SavedBox::SavedBox(Boxes& boxes, std::string name, const fs::path& path) : boxes(boxes), name(std::move(name)) {
    if (path.empty()) return;
    file = std::make_unique<BoxFile>(path);
    values = file->load();
}

SavedBox::~SavedBox() = default;

void SavedBox::setIfHigher(const Key& key, double value) {
    const auto* held = values[key].get<double>();
    if (!held || *held < value) set(key, value);
}

void SavedBox::write(const Key& key, Value value) {
    // The values of a locked box must not reach its file by way of a note either.
    if (put(key, value) && file && !file->isLocked()) noteChange(key, std::move(value));
    if (savesAlways || boxes.gathering) save();
}

bool SavedBox::put(const Key& key, Value value) {
    if (values[key] == value) return false;
    if (value) values.make(key) = std::move(value);
    else values.remove(key);
    isSaved = false;
    return true;
}

void SavedBox::noteChange(const Key& key, Value value) {
    changes.make(key) = value ? Value::List{std::move(value)} : Value::List{};
}

void SavedBox::layDown(const Key& key, Value value) {
    defaults.make(key) = value;
    if (!has(key)) put(key, std::move(value));
}

bool SavedBox::save() {
    if (boxes.gathering) {
        if (!isSaved) boxes.gathering->addToNote(*this);
        return true;
    }
    if (noteKeeper) return noteKeeper->saveWithNote() && isSaved;
    if (!noted.empty()) return saveWithNote();
    if (!store()) return false;
    changes = {};
    return true;
}

bool SavedBox::store() {
    if (!isSaved) isSaved = !file || file->save(values);
    isRefused = !isSaved || (file && file->isLocked());
    if (isRefused && boxes.onRefusal) boxes.onRefusal();
    return !isRefused;
}

bool SavedBox::saveTogether(const std::function<void()>& makeChanges) {
    SavedBox* const outer = boxes.gathering;
    if (!outer) boxes.gathering = this;
    makeChanges();
    boxes.gathering = outer;
    return save();
}

void SavedBox::addToNote(SavedBox& box) {
    if (&box == this || box.noteKeeper) return;
    box.noteKeeper = this;
    noted.push_back(&box);
}

/// Until the note has left the device, every save of a noted box comes here and renews the note first. So no box is
/// saved ahead of this one, and a note that a start finds is never older than the box it is for.
bool SavedBox::saveWithNote() {
    Value note{Value::Record{}};
    for (const SavedBox* box : noted) {
        if (box->changes) note.make(box->name) = box->changes;
    }
    put(noteKey, std::move(note));
    if (!store()) return false;
    changes = {};

    bool areAllSaved = true;
    for (SavedBox* box : noted) areAllSaved &= box->store();
    if (!areAllSaved) return true;

    put(noteKey, {});
    if (!store()) return true;
    for (SavedBox* box : std::exchange(noted, {})) {
        box->noteKeeper = nullptr;
        box->changes = {};
    }
    return true;
}

void SavedBox::carryOutNote() {
    if (!has(noteKey)) return;
    const Value note = values[noteKey];
    put(noteKey, {});
    for (const auto& [boxName, boxChanges] : note.record()) {
        if (!isBoxName(boxName)) continue;
        SavedBox& box = boxes.box(boxName);
        for (const auto& [key, change] : boxChanges.record()) {
            box.put(key, change[1]);
            box.noteChange(key, change[1]);
        }
        addToNote(box);
    }
    save();
}

Boxes::Boxes(fs::path path) : folder(std::move(path)) {
    if (folder.empty()) return;
    std::error_code error; // which the first save will tell
    fs::create_directories(folder, error);
    held = hold(folder);
}

SavedBox& Boxes::box(const std::string& name) {
    const auto known = boxes.find(name);
    if (known != boxes.end()) return known->second;
    return boxes.try_emplace(name, *this, name, folder.empty() ? fs::path() : folder / (name + ".box")).first->second;
}

bool Boxes::saveRefused() {
    bool areAllSaved = true;
    for (auto& [name, box] : boxes) areAllSaved &= !box.isRefused || box.save();
    return areAllSaved;
}

bool Boxes::hasLocked() const {
    return std::ranges::any_of(boxes,
                               [](const auto& named) { return named.second.file && named.second.file->isLocked(); });
}
