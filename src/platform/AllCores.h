#pragma once
#ifdef __linux__
#include <sched.h>
#endif

#include <atomic>
#include <cstddef>
#include <future>
#include <thread>
#include <vector>

namespace platform {

/// Those that the program may use, of the machine's.
inline std::size_t countCores() {
#ifdef __linux__
    cpu_set_t own;
    if (sched_getaffinity(0, sizeof own, &own) == 0) return static_cast<std::size_t>(CPU_COUNT(&own));
#endif
    return std::max(1U, std::thread::hardware_concurrency());
}

/// Calls work(0) to work(count - 1), on all cores at once and in no order, and returns when all is done.
/// Throws what one of them threw.
template <class Work>
void onAllCores(std::size_t count, const Work& work) {
    std::atomic<std::size_t> next = 0;
    const auto help = [&] {
        for (std::size_t i = next++; i < count; i = next++) work(i);
    };
    const std::size_t cores = countCores();
    std::vector<std::future<void>> helpers;
    for (std::size_t i = 1; i < std::min(count, cores); ++i) helpers.push_back(std::async(help));
    help();
    for (std::future<void>& helper : helpers) helper.get();
}

}  // namespace platform
