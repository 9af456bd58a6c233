#include "base/boxes.h"

#include "base/boxFile.h"

#include <algorithm>

namespace fs = std::filesystem;

namespace {

/// Under this key a box keeps its note: for each other box, the `changes` that it must get.
constexpr std::string_view noteKey = "note";

/// The name of a box becomes part of a path, so one that comes from a file must be a plain word.
bool isBoxName(const std::string& name) {
    return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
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

SavedBox& Boxes::box(const std::string& name) {
    const auto known = boxes.find(name);
    if (known != boxes.end()) return known->second;
    std::error_code error; // which the first save will tell
    if (!folder.empty()) fs::create_directories(folder, error);
    return boxes.try_emplace(name, *this, name, folder.empty() ? fs::path() : folder / (name + ".box")).first->second;
}

bool Boxes::saveRefused() {
    bool areAllSaved = true;
    for (auto& [name, box] : boxes) areAllSaved &= !box.isRefused || box.save();
    return areAllSaved;
}
