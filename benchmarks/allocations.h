// Counts what the whole program asks of the heap.
#pragma once

#include <cstddef>

std::size_t allocations();
