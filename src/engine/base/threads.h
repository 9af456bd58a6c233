#pragma once

#include <cstddef>
#include <thread>
#include <vector>

/// Calls `work` with each number below `count`, the first here and every other on a thread of its own. Returns when all
/// have ended. The phones' standard library has no std::jthread.
template <class Work> void onThreads(std::size_t count, const Work& work) {
    std::vector<std::thread> others;
    for (std::size_t i = 1; i < count; ++i) others.emplace_back([&work, i] { work(i); });
    if (count > 0) work(std::size_t(0));
    for (std::thread& other : others) other.join();
}
