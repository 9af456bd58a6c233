// The folder that the game reads and never writes.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// Paths are relative, with "/", and case-sensitive on every platform. None leads out of the folder.
class Files {
public:
    explicit Files(std::filesystem::path folder) : folder(std::move(folder)) {}

    /// The whole file, or nothing and a line in the log.
    std::optional<std::string> read(std::string_view path) const;
    bool exists(std::string_view path) const { return !find(path).empty(); }

private:
    std::filesystem::path find(std::string_view path) const;
    const std::filesystem::path folder;
};
