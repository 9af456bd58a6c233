#include "base/boxFile.h"

#include "base/boxes.h"
#include "base/log.h"

#include <sqlite3.h>

#include <random>

namespace fs = std::filesystem;

namespace {

constexpr JsonLimits savedLimits{.depth = 1000, .length = 1 << 28}; // beyond whatever a game may save

using Cells = std::vector<std::string>;

/// Asks the file system beneath SQLite, which need not be that of the device.
bool isStored(const fs::path& file) {
    sqlite3_vfs* files = sqlite3_vfs_find(nullptr);
    int found = 0;
    return files->xAccess(files, file.string().c_str(), SQLITE_ACCESS_EXISTS, &found) == SQLITE_OK && found;
}

/// Whether a result blames what the file holds, and not a full, failing or busy disk. One wrong bit in the header
/// makes SQLite take a file for read-only, or for one of an unknown format.
bool isDamage(int result) {
    return result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR || result == SQLITE_READONLY ||
           result == SQLITE_CONSTRAINT || result == SQLITE_MISMATCH;
}

int run(sqlite3* store, const char* commands) { return sqlite3_exec(store, commands, nullptr, nullptr, nullptr); }

/// Gives all cells of the answer, row after row.
int ask(sqlite3* store, const char* question, Cells& cells) {
    const auto addRow = [](void* to, int count, char** row, char**) {
        for (int i = 0; i < count; ++i) static_cast<Cells*>(to)->emplace_back(row[i] ? row[i] : "");
        return 0;
    };
    cells.clear();
    return sqlite3_exec(store, question, addRow, &cells, nullptr);
}

/// Moves what the log holds into the file now and then. SQLite's own way would keep a failure to itself.
int shortenLog(void*, sqlite3* store, const char* name, int pages) {
    constexpr int enough = 100;
    return pages < enough ? SQLITE_OK
                          : sqlite3_wal_checkpoint_v2(store, name, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
}

int open(const fs::path& file, int flags, sqlite3*& store) {
    const int result = sqlite3_open_v2(file.string().c_str(), &store, SQLITE_OPEN_READWRITE | flags, nullptr);
    if (result) return result;
    // Asked before the file's header is read, since a wrong bit there looks the same.
    if (sqlite3_db_readonly(store, "main")) return SQLITE_PERM;
    sqlite3_wal_hook(store, shortenLog, nullptr);
    sqlite3_busy_timeout(store, 2000); // for the game that is just closing
    return run(store, "PRAGMA locking_mode=EXCLUSIVE; PRAGMA synchronous=FULL; PRAGMA fullfsync=1");
}

/// A file that holds anything but the one table with its one row counts as corrupt.
int readValues(sqlite3* store, Value& values) {
    Cells cells;
    if (const int result = ask(store, "PRAGMA quick_check", cells)) return result;
    if (cells != Cells{"ok"}) return SQLITE_CORRUPT;

    if (const int result = ask(store, "SELECT type, name, sql FROM sqlite_schema", cells)) return result;
    if (cells.empty()) return SQLITE_OK; // The first save never came to its end.
    if (cells != Cells{"table", "box", "CREATE TABLE box (id INTEGER PRIMARY KEY, text TEXT)"}) return SQLITE_CORRUPT;

    if (const int result = ask(store, "SELECT id, text FROM box", cells)) return result;
    auto decoded = cells.size() == 2 && cells[0] == "1" ? decode(cells[1], savedLimits) : std::nullopt;
    if (!decoded || !decoded->get<Value::Record>()) return SQLITE_CORRUPT;
    values = std::move(*decoded);
    return SQLITE_OK;
}

/// SQLite reads no log where it can't write, so it gets a copy: in memory if possible, since the disk may be full.
/// Half a copy reads as an empty box or an older one, and counts only if no other can be had.
Value readCopy(const fs::path& path) {
    std::error_code error;
    Value values{Value::Record{}};
    for (const fs::path& folder : {fs::path("/dev/shm"), fs::temp_directory_path(error)}) {
        const fs::path copy = folder / ("kovalt" + std::to_string(std::random_device()()));
        const auto each = [&](const auto& act) {
            for (const char* part : {"", "-wal"}) act(path.string() + part, copy.string() + part);
        };
        bool isWhole = true;
        each([&](const fs::path& from, const fs::path& to) {
            isWhole &= fs::copy_file(from, to, error) || !isStored(from); // A closed box has no log.
            fs::permissions(to, fs::perms::owner_read | fs::perms::owner_write, error);
        });
        sqlite3* store = nullptr;
        const bool isRead = !open(copy, 0, store) && !readValues(store, values);
        sqlite3_close(store);
        each([&](const fs::path&, const fs::path& to) { fs::remove(to, error); });
        if (isRead && isWhole) break;
    }
    return values;
}

int writeText(sqlite3* store, const std::string& text) {
    int result = run(store, "BEGIN IMMEDIATE; CREATE TABLE IF NOT EXISTS box (id INTEGER PRIMARY KEY, text TEXT)");
    if (!result) {
        sqlite3_stmt* change = nullptr;
        result = sqlite3_prepare_v2(store, "INSERT OR REPLACE INTO box VALUES (1, ?)", -1, &change, nullptr);
        if (!result) {
            sqlite3_bind_text(change, 1, text.data(), int(text.size()), SQLITE_STATIC);
            sqlite3_step(change);
        }
        const int ended = sqlite3_finalize(change); // tells how the step went
        result = result ? result : ended;
    }
    if (!result) result = run(store, "COMMIT");
    if (result) run(store, "ROLLBACK");
    return result;
}

} // namespace

Value BoxFile::load() {
    Value values{Value::Record{}};
    if (!isStored(path)) return values;
    int result = open(path, 0, store);
    if (!result) result = readValues(store, values);
    if (!result) return values;

    close();
    if (result == SQLITE_BUSY) throw BoxesInUse("the game is running already, and keeps " + path.string());
    std::error_code error;
    locked = !isDamage(result) || !setAside() || !fs::remove(path, error);
    if (locked) values = readCopy(path);
    report(std::string(values.record().empty() ? "starts empty: " : "can only be read: ") + sqlite3_errstr(result) +
           (locked ? "; its file stays as it is, nothing is saved" : "; its file is set aside"));
    return values;
}

bool BoxFile::save(const Value& values) {
    if (locked) return false;
    const std::string text = encode(values);
    int result = write(text);
    if (isDamage(result)) {
        const std::string damage = sqlite3_errstr(result);
        result = replace(text);
        if (!result) report("gets a new file: " + damage);
    }
    if (result && result != refusal) report(std::string("is not saved: ") + sqlite3_errstr(result));
    refusal = result;
    return !result;
}

int BoxFile::write(const std::string& text) {
    int result = SQLITE_OK;
    if (!store) {
        result = open(path, SQLITE_OPEN_CREATE, store);
        // After a failed save the log may hold what never reached the disk. Nothing is written behind that.
        if (!result) result = run(store, "PRAGMA journal_mode=WAL; PRAGMA wal_checkpoint(TRUNCATE)");
    }
    if (!result) result = writeText(store, text);
    if (result) close(); // The next save starts afresh.
    return result;
}

/// The old file may still be readable, so it stays in its place until the new one is whole.
int BoxFile::replace(const std::string& text) {
    const fs::path fresh = fs::path(path).replace_extension("new");
    std::error_code error;
    fs::remove(fresh, error);
    if (const int result = BoxFile(fresh).write(text)) return result;
    if (!setAside()) return SQLITE_IOERR;
    fs::rename(fresh, path, error);
    return error ? SQLITE_IOERR : write(text); // A write also flushes the folder, and with it the new name.
}

/// Copies the file and moves its log to a free name. What came before the damage may still be read there by hand.
bool BoxFile::setAside() const {
    const auto aside = [&](int n) { return fs::path(path).replace_extension("damaged" + std::to_string(n)); };
    std::error_code error;
    int n = 1;
    while (fs::exists(aside(n), error)) ++n;
    fs::create_hard_link(path, aside(n), error); // needs no room on the disk
    if (error && !fs::copy_file(path, aside(n), error)) {
        fs::remove(aside(n), error); // It may be half a copy, which would take the last room.
        return false;
    }
    fs::rename(path.string() + "-wal", aside(n).string() + "-wal", error); // if there is one
    return true;
}

void BoxFile::close() { sqlite3_close(std::exchange(store, nullptr)); }

void BoxFile::report(const std::string& what) const { logLine("the box " + path.stem().string() + " " + what); }
