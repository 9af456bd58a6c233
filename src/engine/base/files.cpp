#include "base/files.h"

#include "base/log.h"

#include <algorithm>
#include <fstream>

namespace fs = std::filesystem;

namespace {

#if defined(_WIN32) || defined(__APPLE__)
constexpr bool ignoresCase = true;
#else
constexpr bool ignoresCase = false;
#endif

bool isSpeltSo(const fs::path& folder, const fs::path& name) {
    return std::ranges::any_of(fs::directory_iterator(folder),
                               [&](const fs::directory_entry& entry) { return entry.path().filename() == name; });
}

} // namespace

fs::path Files::find(std::string_view path) const {
    fs::path found = folder;
    for (const fs::path& part : fs::path(path)) {
        if (part == ".." || part.has_root_path()) return {};
        std::error_code error;
        if (ignoresCase && (!fs::is_directory(found, error) || !isSpeltSo(found, part))) return {};
        found /= part;
    }
    std::error_code error;
    return fs::is_regular_file(found, error) ? found : fs::path();
}

std::optional<std::string> Files::read(std::string_view path) const {
    if (const fs::path found = find(path); !found.empty()) {
        std::ifstream file(found, std::ios::binary | std::ios::ate);
        std::string content(std::size_t(std::max(std::streamoff(0), std::streamoff(file.tellg()))), '\0');
        if (file.seekg(0).read(content.data(), std::streamsize(content.size()))) return content;
    }
    logLine("cannot read the file " + std::string(path));
    return {};
}
