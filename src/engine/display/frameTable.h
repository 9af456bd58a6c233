// The frame table that is baked beside the image of a sheet.
#pragma once

#include "display/sheet.h"

struct FrameTable {
    std::vector<SheetFrame> frames;
    std::map<std::string, int, std::less<>> frameIndex; ///< counts from 1
    Size contentSize;                                   ///< of the image that the table describes
};

/// First the image's width and height. Then a line for each frame: its name, x, y, width and height, and for
/// a trimmed one the place in its cell and the cell's size. A name alone is a second one for the frame before
/// it. Nothing when a line is neither.
std::optional<FrameTable> readFrameTable(std::string_view text);
