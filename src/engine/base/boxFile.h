// The file of one saved box: an SQLite database with one table, whose one row holds the box as JSON text.
#pragma once

#include "base/json.h"

#include <filesystem>

struct sqlite3;

class BoxFile {
public:
    explicit BoxFile(std::filesystem::path path) : path(std::move(path)) {}
    BoxFile(const BoxFile&) = delete;
    ~BoxFile() { close(); }

    /// The record that was last saved, or an empty one. A damaged file is set aside. Throws BoxesInUse.
    Value load();
    /// Returns true when the values are on the device. A file that turns out to be damaged is replaced.
    bool save(const Value& values);

    /// The file may be sound but can't be written, or not even read. Nothing is saved over it.
    bool isLocked() const { return locked; }

private:
    int write(const std::string& text);
    int replace(const std::string& text);
    bool setAside() const;
    void close();
    void report(const std::string& what) const;

    const std::filesystem::path path;
    sqlite3* store = nullptr;
    int refusal = 0; ///< SQLite's reason against the last save, which is logged once
    bool locked = false;
};
