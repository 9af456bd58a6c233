// Cuts one sheet, in one of its resolutions, out of its drawing.
#pragma once

#include "baker/sheetFile.h"
#include "sprites/definition.h"

/// Empty if there is none.
std::string readFile(const std::filesystem::path& file);

struct SheetTask {
    const sprites::Definition& sheet;
    bool isSecond;

    std::string image() const;
    /// All that decides how it comes out.
    std::string madeOf(const std::filesystem::path& source) const;
    /// Throws std::runtime_error with the name of the frame.
    void cut(const std::filesystem::path& source, const std::filesystem::path& target) const;
};
