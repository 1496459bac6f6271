#pragma once
#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

/// Threads that work beside the game, for its later frames.
class SideWork {
public:
    /// Whoever asked holds it, and takes what it has made once it is done.
    class Task {
    public:
        virtual ~Task() = default;
        bool isDone() const { return isDone_; }

    protected:
        /// On any thread, so it has copies of what the game may change or drop meanwhile.
        virtual void work() = 0;

    private:
        friend class SideWork;
        std::atomic<bool> isDone_ = false;
        // Guarded by the threads' lock.
        bool isKnown_ = false;
        std::uint64_t urgency_ = 0;
    };

    SideWork();
    /// Waits for what has been begun, and leaves the rest.
    ~SideWork();

    /// The most urgent task comes first, and the older one of two that are as urgent. Asking again makes one
    /// more urgent.
    void ask(const std::shared_ptr<Task>& task, std::uint64_t urgency);

private:
    void serve();

    std::mutex lock_;
    std::condition_variable asked_;
    std::vector<std::shared_ptr<Task>> waiting_;
    bool isOver_ = false;
    std::vector<std::thread> threads_;
};

}  // namespace engine
