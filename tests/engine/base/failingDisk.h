// A disk in memory that fails when told to. While it stands, all boxes are kept on it.
#pragma once

#include "base/random.h"

#include <sqlite3.h>

#include <algorithm>
#include <climits>
#include <cstring>
#include <map>
#include <string>
#include <vector>

enum class Fault {
    error,    ///< one write or flush fails, half done
    full,     ///< so do all after it, until there is room again
    powerCut, ///< and what was never flushed is gone
    tornCut,  ///< or some of it
};

// SQLite is given this as its default file system. Each file exists twice, as programs see it and
// as it is on the disk, and the writes between the two wait in unflushed. A flush carries them
// over, and restart drops what is left.
class FailingDisk {
public:
    /// For the boxes. The real disk can't have such a folder, so tests that run at once don't meet there.
    static constexpr const char* folder = "/dev/null/boxes";

    FailingDisk() {
        sqlite3_vfs_register(&files, true);
    }
    // SQLite keeps the address of files, and files points back to this object, so it must stay
    // where it is.
    FailingDisk(const FailingDisk&) = delete;
    ~FailingDisk() { sqlite3_vfs_unregister(&files); }

    /// The n-th write, flush or new file from now on fails.
    void failAt(int n, Fault kind) {
        untilFault = n;
        hasFailed = false;
        fault = kind;
    }
    // Stays set after mend, until the next failAt.
    bool hasFailed = false;
    void mend() { untilFault = INT_MAX; }

    /// No file may be open.
    void erase() { content.clear(); }

    /// The device starts again after a power cut.
    void restart() {
        for (auto& [name, file] : content) {
            for (const Write& write : file.unflushed) {
                // Goes by the kind given to the latest failAt. The writes that survive keep their
                // order.
                if (fault == Fault::tornCut && chance.whole(0, 1)) write.applyTo(file.onDisk);
            }
            file.unflushed.clear();
            file.seen = file.onDisk;
            // A file whose creation was never flushed is gone, and one whose removal was never
            // flushed is back.
            file.exists = file.isOnDisk;
        }
        mend();
    }

private:
    struct Write {
        std::size_t offset;
        std::string bytes; ///< none cuts the file off here
        void applyTo(std::string& text) const {
            // A write beyond the end fills the gap with zeros: at offset 10 in a text of 4 bytes,
            // 6 zeros come first. A write across the end makes the text longer.
            if (bytes.empty() || text.size() < offset) text.resize(offset);
            text.replace(offset, bytes.size(), bytes);
        }
    };
    struct File {
        std::string seen, onDisk;
        std::vector<Write> unflushed;
        bool exists = false, isOnDisk = false;
        // Set for a new journal: its first good flush also makes the names in the folder last.
        bool flushesFolder = false;
    };
    // SQLite sets aside szOsFile bytes for this and runs no constructor, so open has to fill in
    // each field.
    struct Handle : sqlite3_file {
        FailingDisk* disk;
        File* file;
    };

    static FailingDisk& of(sqlite3_vfs* files) { return *static_cast<FailingDisk*>(files->pAppData); }
    static File& fileOf(sqlite3_file* handle) { return *static_cast<Handle*>(handle)->file; }
    static FailingDisk& diskOf(sqlite3_file* handle) { return *static_cast<Handle*>(handle)->disk; }

    /// Answers whether the next write or flush goes well.
    bool act() {
        // After failAt(2) the first call leaves 1 and goes well, the second reaches 0 and fails.
        // The count then stays at 0 and all later calls fail until mend, which a single error
        // calls at once.
        if (untilFault > 0 && --untilFault > 0) return true;
        hasFailed = true;
        if (fault == Fault::error) mend();
        return false;
    }

    void flushFolder() {
        // Takes in every file, the new ones as well as the removed ones.
        for (auto& [name, file] : content) file.isOnDisk = file.exists;
    }

    static int write(sqlite3_file* handle, const void* bytes, int count, sqlite3_int64 offset) {
        const bool isGood = diskOf(handle).act();
        // A failed write still leaves its first half: 2048 of 4096 bytes can be read back and wait
        // for a flush.
        const Write write{std::size_t(offset), {static_cast<const char*>(bytes), std::size_t(isGood ? count : count / 2)}};
        write.applyTo(fileOf(handle).seen);
        fileOf(handle).unflushed.push_back(write);
        return isGood ? SQLITE_OK : diskOf(handle).fault == Fault::full ? SQLITE_FULL : SQLITE_IOERR_WRITE;
    }

    static int truncate(sqlite3_file* handle, sqlite3_int64 size) {
        if (!diskOf(handle).act()) return SQLITE_IOERR_TRUNCATE;
        const Write write{std::size_t(size), {}};
        write.applyTo(fileOf(handle).seen);
        fileOf(handle).unflushed.push_back(write);
        return SQLITE_OK;
    }

    /// After a failed flush the system forgets what it had still to write, and later ones go well without it.
    static int sync(sqlite3_file* handle, int) {
        File& file = fileOf(handle);
        const bool isGood = diskOf(handle).act();
        // While there is power, a failed flush forgets the waiting writes though seen still shows
        // them, so they vanish only at restart. In a power cut they keep waiting, for restart to
        // choose from.
        const bool hasPower = isGood || diskOf(handle).fault == Fault::error || diskOf(handle).fault == Fault::full;
        if (isGood) {
            for (const Write& write : file.unflushed) write.applyTo(file.onDisk);
            file.isOnDisk = true;
            if (file.flushesFolder) diskOf(handle).flushFolder();
            file.flushesFolder = false;
        }
        if (hasPower) file.unflushed.clear();
        return isGood ? SQLITE_OK : SQLITE_IOERR_FSYNC;
    }

    static int read(sqlite3_file* handle, void* bytes, int count, sqlite3_int64 offset) {
        const std::string& text = fileOf(handle).seen;
        const auto start = std::min(text.size(), std::size_t(offset));
        const auto found = std::min(text.size() - start, std::size_t(count));
        // SQLite requires the part of a short read that isn't found to be zeros. Of 20 bytes at
        // offset 90 in a file of 100, 10 are copied and 10 stay zero.
        std::memset(bytes, 0, std::size_t(count));
        std::memcpy(bytes, text.data() + start, found);
        return found == std::size_t(count) ? SQLITE_OK : SQLITE_IOERR_SHORT_READ;
    }

    static int open(sqlite3_vfs* files, const char* name, sqlite3_file* handle, int flags, int* outFlags) {
        // Version 1 has no shared memory, so SQLite can keep a write-ahead log here only in
        // exclusive locking mode. The locks can do nothing but succeed.
        static const sqlite3_io_methods methods{
            .iVersion = 1,
            .xClose = [](sqlite3_file*) { return SQLITE_OK; },
            .xRead = read,
            .xWrite = write,
            .xTruncate = truncate,
            .xSync = sync,
            .xFileSize =
                [](sqlite3_file* handle, sqlite3_int64* size) {
                    *size = sqlite3_int64(fileOf(handle).seen.size());
                    return SQLITE_OK;
                },
            .xLock = [](sqlite3_file*, int) { return SQLITE_OK; },
            .xUnlock = [](sqlite3_file*, int) { return SQLITE_OK; },
            .xCheckReservedLock =
                [](sqlite3_file*, int* isLocked) {
                    *isLocked = 0;
                    return SQLITE_OK;
                },
            .xFileControl = [](sqlite3_file*, int, void*) { return SQLITE_NOTFOUND; },
            .xSectorSize = [](sqlite3_file*) { return 4096; },
            .xDeviceCharacteristics = [](sqlite3_file*) { return 0; },
            .xShmMap = nullptr,
            .xShmLock = nullptr,
            .xShmBarrier = nullptr,
            .xShmUnmap = nullptr,
            .xFetch = nullptr,
            .xUnfetch = nullptr,
        };
        // Without methods SQLite doesn't try to close a file whose opening failed.
        handle->pMethods = nullptr;
        File& file = of(files).content[name ? name : "temporary"];
        // Only the making of a new file counts as a step that can fail. Opening one that exists
        // doesn't use up the count.
        if (!file.exists && !(flags & SQLITE_OPEN_CREATE && of(files).act())) return SQLITE_CANTOPEN;
        if (!file.exists) {
            file.exists = true;
            file.seen.clear();
            // A removed file of the same name may still have bytes on the disk. This empty write
            // cuts them off at the next flush.
            file.unflushed.push_back({0, {}});
            // As the store does it on a real disk, once for each new journal.
            file.flushesFolder = flags & (SQLITE_OPEN_MAIN_JOURNAL | SQLITE_OPEN_WAL);
        }
        static_cast<Handle*>(handle)->pMethods = &methods;
        static_cast<Handle*>(handle)->disk = &of(files);
        // The pointer holds while other files come, since a map doesn't move its entries.
        static_cast<Handle*>(handle)->file = &file;
        if (outFlags) *outFlags = flags;
        return SQLITE_OK;
    }

    static int remove(sqlite3_vfs* files, const char* name, int isFlushed) {
        if (!of(files).act()) return SQLITE_IOERR_DELETE;
        File& file = of(files).content[name];
        // The bytes stay, so that a power cut before the folder is flushed can bring the file
        // back.
        file.exists = false;
        if (isFlushed) of(files).flushFolder();
        return SQLITE_OK;
    }

    static int access(sqlite3_vfs* files, const char* name, int, int* exists) {
        *exists = of(files).content[name].exists;
        return SQLITE_OK;
    }

    sqlite3_vfs files{
        .iVersion = 1,
        .szOsFile = sizeof(Handle),
        .mxPathname = 512,
        .pNext = nullptr,
        .zName = "failing",
        .pAppData = this,
        .xOpen = open,
        .xDelete = remove,
        .xAccess = access,
        .xFullPathname =
            [](sqlite3_vfs*, const char* name, int size, char* out) {
                sqlite3_snprintf(size, out, "%s", name);
                return SQLITE_OK;
            },
        .xDlOpen = nullptr,
        .xDlError = nullptr,
        .xDlSym = nullptr,
        .xDlClose = nullptr,
        .xRandomness = [](sqlite3_vfs* files, int count, char* bytes) {
            // Drawn from the fixed seed, so that the n-th step is the same one in each run. The
            // fixed day below serves the same end.
            std::generate_n(bytes, count, [&] { return char(of(files).chance.whole(0, 255)); });
            return count;
        },
        .xSleep = [](sqlite3_vfs*, int) { return 0; },
        .xCurrentTime = [](sqlite3_vfs*, double* day) {
            *day = 2461000;
            return SQLITE_OK;
        },
        .xGetLastError = [](sqlite3_vfs*, int, char*) { return 0; },
        .xCurrentTimeInt64 = nullptr,
        .xSetSystemCall = nullptr,
        .xGetSystemCall = nullptr,
        .xNextSystemCall = nullptr,
    };
    std::map<std::string, File> content;
    Random chance{7};
    int untilFault = INT_MAX;
    Fault fault = Fault::error;
};
