// The folder that the game reads and never writes.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

/// Paths are relative, with "/", and case-sensitive on every platform. None leads out of the folder. Its copies
/// share what was made of its files, also between games on several threads.
class Files {
public:
    Files(std::convertible_to<std::filesystem::path> auto const& folder) : folder(folder) {}

    /// The whole file, or nothing and a line in the log.
    std::optional<std::string> read(std::string_view path) const;
    bool exists(std::string_view path) const { return !find(path).empty(); }

    /// Calls `make` once for each key and keeps the result. It is for data that is slow to read and never changes.
    template <class T> std::shared_ptr<const T> once(const std::string& key, const auto& make) const {
        const std::lock_guard lock(made->mutex);
        std::shared_ptr<const void>& place = made->things[key];
        if (!place) place = std::make_shared<const T>(make());
        return std::static_pointer_cast<const T>(place);
    }

private:
    struct Made {
        std::mutex mutex;
        std::map<std::string, std::shared_ptr<const void>> things;
    };
    std::filesystem::path find(std::string_view path) const;
    const std::filesystem::path folder;
    const std::shared_ptr<Made> made = std::make_shared<Made>();
};
