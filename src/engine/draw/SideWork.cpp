/*
 * Runs tasks on a few threads, the most urgent first. Asking puts a task into a shared list under
 * the lock; each thread takes one out, works on it without the lock and then marks it done, which
 * tells the asker that the results can be read.
 */
#include "engine/draw/SideWork.h"

#include <algorithm>

#include "platform/AllCores.h"
#include "platform/Log.h"

namespace engine {

namespace {
/// More would paint no sooner what players wait for, and take memory.
constexpr std::size_t kMostThreads = 3;
}  // namespace

SideWork::SideWork() {
    const std::size_t besideTheGame = platform::countCores() - 1;
    // At least one thread, even where the game has the only core.
    for (std::size_t i = 0; i < std::clamp<std::size_t>(besideTheGame, 1, kMostThreads); ++i)
        threads_.emplace_back([this] { serve(); });
}

SideWork::~SideWork() {
    {
        const std::scoped_lock lock(lock_);
        // Set under the lock, so that no thread can miss it between its check and falling asleep.
        isOver_ = true;
    }
    asked_.notify_all();
    for (std::thread& thread : threads_) thread.join();
}

void SideWork::ask(const std::shared_ptr<Task>& task, std::uint64_t urgency) {
    const std::scoped_lock lock(lock_);
    task->urgency_ = std::max(task->urgency_, urgency);
    // A task enters the list once in its life; asking again just raises its urgency.
    if (std::exchange(task->isKnown_, true)) return;
    waiting_.push_back(task);
    asked_.notify_one();
}

void SideWork::serve() {
    std::unique_lock lock(lock_);
    while (true) {
        asked_.wait(lock, [this] { return isOver_ || !waiting_.empty(); });
        if (isOver_) return;
        // Of equals this finds the first, which is the oldest, as new ones go to the back.
        const auto first =
            std::ranges::max_element(waiting_, {}, [](const auto& task) { return task->urgency_; });
        const std::shared_ptr<Task> task = std::move(*first);
        waiting_.erase(first);
        lock.unlock();
        try {
            task->work();
        } catch (const std::exception& fault) {
            platform::logError("Beside the game: {}", fault.what());
        }
        // Set after a failure too, so that nobody waits for it forever.
        task->isDone_ = true;
        lock.lock();
    }
}

}  // namespace engine
