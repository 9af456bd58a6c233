#pragma once

#include "base/geometry.h"

constexpr Point centreOf(const Box& box) { return {(box.left + box.right) / 2, (box.top + box.bottom) / 2}; }
