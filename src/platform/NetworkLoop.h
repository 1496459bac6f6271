#pragma once
#include <functional>
#include <memory>

namespace boost::asio {
class io_context;
class thread_pool;
namespace ssl {
class context;
}
}  // namespace boost::asio

namespace platform {

/// Where every connection waits for its peer. All network callbacks are called from `poll` and `wait`, one
/// after the other; clients and servers must not outlive their loop.
class NetworkLoop {
public:
    NetworkLoop();
    ~NetworkLoop();

    /// Delivers what has arrived; called once a frame.
    void poll();
    /// Waits at most that long for something to arrive and delivers it: for programs without frames.
    void wait(double seconds);
    /// Calls once that many seconds have passed.
    void after(double seconds, std::function<void()> call);
    /// Lets another thread do what takes long, and calls `then` once it has. Work that is still waiting when
    /// the loop ends is never done.
    void beside(std::function<void()> work, std::function<void()> then);

    boost::asio::io_context& context() { return *context_; }
    /// What secure connections trust: the system's certificates.
    boost::asio::ssl::context& trust();

private:
    std::unique_ptr<boost::asio::ssl::context> trust_;
    std::unique_ptr<boost::asio::io_context> context_;
    std::unique_ptr<boost::asio::thread_pool> helpers_;
    bool delivering_ = false;
};

}  // namespace platform
