#include "base/boxes.h"

#include "base/log.h"

#include <sqlite3.h>

namespace fs = std::filesystem;

namespace {

constexpr JsonLimits savedLimits{.depth = 1000, .length = 1 << 28}; // beyond whatever a game may save

/// Asks the file system beneath the store, which need not be that of the device.
bool isStored(const fs::path& file) {
    sqlite3_vfs* files = sqlite3_vfs_find(nullptr);
    int found = 0;
    return files->xAccess(files, file.string().c_str(), SQLITE_ACCESS_EXISTS, &found) == SQLITE_OK && found;
}

int run(sqlite3* store, const char* commands) { return sqlite3_exec(store, commands, nullptr, nullptr, nullptr); }

/// Moves what the log holds into the file now and then. The store's own way would keep a failure to itself.
int shortenLog(void*, sqlite3* store, const char* name, int pages) {
    constexpr int enough = 100;
    return pages < enough ? SQLITE_OK
                          : sqlite3_wal_checkpoint_v2(store, name, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
}

int open(const fs::path& file, int flags, sqlite3*& store) {
    const int result = sqlite3_open_v2(file.string().c_str(), &store, SQLITE_OPEN_READWRITE | flags, nullptr);
    if (result) return result;
    sqlite3_wal_hook(store, shortenLog, nullptr);
    sqlite3_busy_timeout(store, 2000); // for the game that is just closing
    return run(store, "PRAGMA locking_mode=EXCLUSIVE; PRAGMA synchronous=FULL; PRAGMA fullfsync=1");
}

int readText(sqlite3* store, std::string& text) {
    sqlite3_stmt* query = nullptr;
    int result = sqlite3_prepare_v2(store, "SELECT text FROM box", -1, &query, nullptr);
    if (!result && (result = sqlite3_step(query)) == SQLITE_ROW) {
        const auto* bytes = static_cast<const char*>(sqlite3_column_blob(query, 0));
        text.assign(bytes ? bytes : "", std::size_t(sqlite3_column_bytes(query, 0)));
    }
    sqlite3_finalize(query);
    return result;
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

SavedBox::SavedBox(fs::path file) : file(std::move(file)) {
    if (!this->file.empty() && isStored(this->file)) load();
}

SavedBox::~SavedBox() { sqlite3_close(store); }

void SavedBox::load() {
    std::string text;
    int result = open(file, 0, store);
    if (!result) result = readText(store, text);
    if (result == SQLITE_DONE || result == SQLITE_ERROR) return; // the first save never came to its end

    if (result == SQLITE_ROW) {
        auto decoded = decode(text, savedLimits);
        if (decoded && decoded->get<Value::Record>()) {
            values = std::move(*decoded);
            return;
        }
        result = SQLITE_CORRUPT;
    }
    const std::string reason = sqlite3_errstr(result);
    sqlite3_close(std::exchange(store, nullptr));
    if (result == SQLITE_BUSY) throw BoxesInUse("the game is running already, and keeps " + file.string());
    isLocked = (result != SQLITE_CORRUPT && result != SQLITE_NOTADB) || !setAside();
    logLine("the box " + file.stem().string() + " starts empty: " + reason +
            (isLocked ? "; its file stays as it is, nothing is saved" : "; its file is set aside"));
}

/// What came before the damage may still be read from the file by hand.
bool SavedBox::setAside() const {
    const auto aside = [&](int n) { return fs::path(file).replace_extension("damaged" + std::to_string(n)); };
    int n = 1;
    while (fs::exists(aside(n))) ++n;
    std::error_code error;
    fs::rename(file, aside(n), error);
    if (error) return false;
    fs::rename(file.string() + "-wal", aside(n).string() + "-wal", error); // if there is one
    return true;
}

bool SavedBox::save() {
    if (isSaved || file.empty()) return true;
    if (isLocked) return false;
    int result = SQLITE_OK;
    if (!store) {
        result = open(file, SQLITE_OPEN_CREATE, store);
        // After a failed save the log may hold what never reached the disk. None is written behind that.
        if (!result) result = run(store, "PRAGMA journal_mode=WAL; PRAGMA wal_checkpoint(TRUNCATE)");
    }
    if (!result) result = writeText(store, encode(values));
    isSaved = !result;
    if (!isSaved) {
        logLine("the box " + file.stem().string() + " is not saved: " + sqlite3_errstr(result));
        sqlite3_close(std::exchange(store, nullptr)); // the next save starts afresh
    }
    return isSaved;
}

void SavedBox::setIfHigher(const Key& key, double value) {
    const auto* held = values[key].get<double>();
    if (!held || *held < value) set(key, value);
}

void SavedBox::write(const Key& key, Value value) {
    if (values[key] != value) {
        if (value) values.make(key) = std::move(value);
        else values.remove(key);
        isSaved = false;
    }
    if (savesAlways) save();
}

void SavedBox::layDown(const Key& key, Value value) {
    defaults.make(key) = value;
    if (has(key)) return;
    values.make(key) = std::move(value);
    isSaved = false;
}

SavedBox& Boxes::box(const std::string& name) {
    const auto known = boxes.find(name);
    if (known != boxes.end()) return known->second;
    std::error_code error; // which the first save will tell
    if (!folder.empty()) fs::create_directories(folder, error);
    return boxes.try_emplace(name, folder.empty() ? fs::path() : folder / (name + ".box")).first->second;
}
