#pragma once

#include <atomic>
#include <thread>
#include <vector>

namespace content {

/// Calls `work` for every element, on all cores.
template <class List, class F>
void ForEachInParallel(List& list, F work)
{
    std::atomic<size_t> next = 0;
    const auto run = [&] {
        for (size_t i = next++; i < list.size(); i = next++)
            work(list[i]);
    };
    std::vector<std::jthread> helpers;
    for (unsigned i = 1; i < std::thread::hardware_concurrency() && i < list.size(); ++i)
        helpers.emplace_back(run);
    run();
}

} // namespace content
