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
    for (std::size_t i = 0; i < std::clamp<std::size_t>(besideTheGame, 1, kMostThreads); ++i)
        threads_.emplace_back([this](const std::stop_token& stop) { serve(stop); });
}

SideWork::~SideWork() {
    for (std::jthread& thread : threads_) thread.request_stop();
}

void SideWork::ask(const std::shared_ptr<Task>& task, std::uint64_t urgency) {
    const std::scoped_lock lock(lock_);
    task->urgency_ = std::max(task->urgency_, urgency);
    if (std::exchange(task->isKnown_, true)) return;
    waiting_.push_back(task);
    asked_.notify_one();
}

void SideWork::serve(const std::stop_token& stop) {
    std::unique_lock lock(lock_);
    while (asked_.wait(lock, stop, [this] { return !waiting_.empty(); }) && !stop.stop_requested()) {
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
        task->isDone_ = true;
        lock.lock();
    }
}

}  // namespace engine
