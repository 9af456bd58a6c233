// What outlives a run: named boxes of values, each a file of its own. A save is on the device when it
// returns, whole or not at all, whatever happens to the process or the battery.
#pragma once

#include "base/json.h"

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>

class BoxFile;
class Boxes;

/// Hands out and takes copies. A value of the wrong type reads as its default, and stays until it is written.
class SavedBox {
public:
    SavedBox(Boxes& boxes, std::string name, const std::filesystem::path& path); ///< in memory, without a path
    SavedBox(const SavedBox&) = delete;
    ~SavedBox();

    template <class T> T get(const Key& key) const { return has(key) ? values[key].as(defaults[key].as<T>()) : T{}; }
    bool has(const Key& key) const { return bool(values[key]); }
    /// Setting nothing removes the key.
    template <class T> void set(const Key& key, const T& value) { write(key, valueOf(value)); }
    void remove(const Key& key) { write(key, Value()); }
    /// Lays down a default. It respects any held value and reaches the device with the next save.
    template <class T> void setIfAbsent(const Key& key, const T& value) { layDown(key, valueOf(value)); }
    void add(const Key& key, double amount = 1) { set(key, get<double>(key) + amount); }
    void setIfHigher(const Key& key, double value);
    std::string dump() const { return encode(values); }

    /// False when the device refused; the box keeps its values, and the next save tries again.
    bool save();
    /// From now on every change saves before it returns.
    void autoSave() { savesAlways = true; }

    /// Makes several changes in one save, and returns whether they are on the device. After a refusal they stay in
    /// memory and go with the next save. Calls may be nested; the outermost one saves.
    ///
    /// The changes may reach into other boxes. Then this box is saved with a note of the values that those must get,
    /// they are saved, and the note is removed. One box of a game keeps all notes.
    bool saveTogether(const std::function<void()>& makeChanges);
    /// Completes what a `saveTogether` of the last run left half done. Call it before any box is read.
    void carryOutNote();

private:
    friend class Boxes;
    void write(const Key& key, Value value);
    bool put(const Key& key, Value value); ///< in memory only; returns whether anything changed
    void noteChange(const Key& key, Value value);
    void layDown(const Key& key, Value value);
    bool store();
    void addToNote(SavedBox& box);
    bool saveWithNote();

    Boxes& boxes;
    const std::string name;
    std::unique_ptr<BoxFile> file;
    Value values{Value::Record{}}, defaults;
    bool isSaved = true;
    bool isRefused = false; ///< The device has not taken the last save.
    bool savesAlways = false;

    Value changes;                  ///< since the last save, by key: a list of the new value, empty for a removal
    std::vector<SavedBox*> noted;   ///< the boxes that this one keeps a note for
    SavedBox* noteKeeper = nullptr; ///< the box that keeps a note for this one
};

/// Another game has them open. Two would take each other's coins.
struct BoxesInUse : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Boxes {
public:
    explicit Boxes(std::filesystem::path folder = {}); ///< In memory, without one. Throws BoxesInUse.
    Boxes(const Boxes&) = delete;

    /// A box never saved before is empty. Throws BoxesInUse.
    SavedBox& box(const std::string& name);

    std::function<void()> onRefusal{}; ///< called in the midst of any save that the device refuses
    /// Tries again to save the boxes that it refused. Returns whether all of them are on the device now.
    bool saveRefused();
    /// Whether a box could not be opened for writing. That one is not saved before the next start, whatever changes.
    bool hasLocked() const;

private:
    friend class SavedBox;
    const std::filesystem::path folder;
    std::shared_ptr<void> held; ///< the folder, for this game alone
    std::map<std::string, SavedBox> boxes;
    SavedBox* gathering = nullptr; ///< the box whose `saveTogether` is making its changes
};
