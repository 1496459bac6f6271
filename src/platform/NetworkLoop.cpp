/*
 * Runs network and timer callbacks on the thread that calls `poll` or `wait`, in slices meant to
 * fit into a frame. `beside` gives long work to a pool of threads and posts its `then` back to the
 * context, so that it runs among the other callbacks. The pool and the TLS settings are made at
 * their first use.
 */
#include "platform/NetworkLoop.h"

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>

#include "platform/AllCores.h"
#include "platform/Log.h"

namespace platform {
namespace {

using Seconds = std::chrono::duration<double>;

/// The most of a frame that arrivals may take; the rest waits for the next one.
constexpr Seconds kShareOfFrame(0.008);

std::chrono::nanoseconds duration(double seconds) {
    return std::chrono::duration_cast<std::chrono::nanoseconds>(Seconds(seconds));
}

}  // namespace

NetworkLoop::NetworkLoop() : context_(std::make_unique<boost::asio::io_context>(1)) {}
// Members end in reverse order: the helpers are joined first, while the context to which they post
// still stands.
NetworkLoop::~NetworkLoop() = default;

void NetworkLoop::poll() { wait(0); }

void NetworkLoop::wait(double seconds) {
    // A callback that polls or waits itself returns here at once, so deliveries don't nest.
    if (std::exchange(delivering_, true)) return;
    // Also when a callback throws.
    const std::shared_ptr<void> atEnd(nullptr, [this](void*) { delivering_ = false; });
    // A context that has run out of work stays stopped, and would deliver nothing more without
    // this.
    context_->restart();
    if (seconds > 0) context_->run_one_for(duration(seconds));
    const auto end = std::chrono::steady_clock::now() + kShareOfFrame;
    // The time is checked between callbacks, not within one: of several that take 3 ms each, three
    // start, at 0, 3 and 6 ms, and the fourth waits for the next call.
    while (std::chrono::steady_clock::now() < end && context_->poll_one() > 0) {
    }
}

void NetworkLoop::after(double seconds, std::function<void()> call) {
    auto timer = std::make_shared<boost::asio::steady_timer>(*context_, duration(seconds));
    // The handler holds its own timer, which would be cancelled if it were destroyed here.
    timer->async_wait([timer, call = std::move(call)](const boost::system::error_code& error) {
        if (!error) call();
    });
}

void NetworkLoop::beside(std::function<void()> work, std::function<void()> then) {
    // Leaves one core to the loop but makes at least one thread: 8 cores give 7, a single one
    // gives 1.
    if (!helpers_)
        helpers_ = std::make_unique<boost::asio::thread_pool>(std::max<std::size_t>(countCores(), 2) - 1);
    // The guard counts as pending work, without which `wait` could return at once while a helper
    // is still busy.
    boost::asio::post(*helpers_, [this, isAwaited = boost::asio::make_work_guard(*context_),
                                  work = std::move(work), then = std::move(then)]() mutable {
        try {
            work();
        } catch (const std::exception& fault) {
            // `then` is called after such a failure too, so it must find out for itself whether
            // there is a result.
            logError("Beside the loop: {}", fault.what());
        }
        work = nullptr;  // what it holds belongs to the loop's thread from now on
        boost::asio::post(*context_, std::move(then));
    });
}

boost::asio::ssl::context& NetworkLoop::trust() {
    using boost::asio::ssl::context;
    if (!trust_) {
        trust_ = std::make_unique<context>(context::tls_client);
        trust_->set_options(context::default_workarounds | context::no_tlsv1 | context::no_tlsv1_1);
        trust_->set_verify_mode(boost::asio::ssl::verify_peer);
        boost::system::error_code error;
        trust_->set_default_verify_paths(error);
    }
    return *trust_;
}

}  // namespace platform
