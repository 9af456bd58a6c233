// What outlives a run: named boxes of values, each a file of its own. A save is on the device when it
// returns, whole or not at all, whatever happens to the process or the battery.
#pragma once

#include "base/json.h"

#include <filesystem>
#include <map>
#include <stdexcept>

struct sqlite3;

/// Hands out and takes copies. A value of the wrong type reads as its default, and stays until it is written.
class SavedBox {
public:
    explicit SavedBox(std::filesystem::path file); ///< in memory, when there is none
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

private:
    void load();
    bool setAside() const;
    void write(const Key& key, Value value);
    void layDown(const Key& key, Value value);

    const std::filesystem::path file;
    sqlite3* store = nullptr;
    Value values{Value::Record{}}, defaults;
    bool isSaved = true;
    bool savesAlways = false;
    bool isLocked = false; ///< its file could not be read, and so must not be replaced
};

/// Another game has them open. Two would take each other's coins.
struct BoxesInUse : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Boxes {
public:
    explicit Boxes(std::filesystem::path folder = {}) : folder(std::move(folder)) {} ///< without one, in memory

    /// A box never saved before is empty. Throws BoxesInUse.
    SavedBox& box(const std::string& name);

private:
    const std::filesystem::path folder;
    std::map<std::string, SavedBox> boxes;
};
