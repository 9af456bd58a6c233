// What the process has spent so far.
#pragma once

#include <ctime>
#include <malloc.h>

/// In ms. The clock is CLOCK_THREAD_CPUTIME_ID or CLOCK_PROCESS_CPUTIME_ID.
inline double processorTime(clockid_t clock) {
    timespec now;
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

inline double threadTime() { return processorTime(CLOCK_THREAD_CPUTIME_ID); }

/// With the large blocks, which the allocator keeps apart.
inline double heapInKB() {
    const auto heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1024;
}
