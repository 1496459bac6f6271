#include "platform/WebSocketSession.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/beast/core/buffers_to_string.hpp>

namespace platform {
namespace {

/// The largest text that a server takes from strangers.
constexpr std::size_t kRequestBytes = 2 << 20;
/// The largest that a client takes from its server: whatever the player owns comes in one.
constexpr std::size_t kAnswerBytes = 16 << 20;
/// What may wait for a peer that reads slowly; one that doesn't read at all would fill the memory.
constexpr std::size_t kWaitingBytes = 16 << 20;
constexpr std::chrono::seconds kHandshakeLimit(15);
/// A silent peer is pinged after half of this time and given up at its end.
constexpr std::chrono::seconds kSilenceLimit(60);

}  // namespace

void WebSocketSession::open(Url url) {
    asio::co_spawn(socket_.get_executor(), runClient(std::move(url)), asio::detached);
}

void WebSocketSession::accept(Request request) {
    asio::co_spawn(socket_.get_executor(), runServer(std::move(request)), asio::detached);
}

asio::awaitable<void> WebSocketSession::runClient(Url url) {
    const auto self = shared_from_this();
    if (const Error error = co_await socket_.next_layer().connect(url)) co_return end(error.message());
    setLimits(kAnswerBytes);
    const auto [refused] = co_await socket_.async_handshake(url.host + ':' + url.port, url.target, kWait);
    if (refused) co_return end(refused.message());
    co_await receive();
}

asio::awaitable<void> WebSocketSession::runServer(Request request) {
    const auto self = shared_from_this();
    setLimits(kRequestBytes);
    const auto [refused] = co_await socket_.async_accept(request, kWait);
    if (refused) co_return abandon();
    co_await receive();
}

void WebSocketSession::setLimits(std::size_t largestText) {
    socket_.set_option(beast::websocket::stream_base::timeout{kHandshakeLimit, kSilenceLimit, true});
    socket_.read_message_max(largestText);
    socket_.text(true);
}

asio::awaitable<void> WebSocketSession::receive() {
    if (state_ != State::Opening) co_return;
    state_ = State::Open;
    if (events_.opened) events_.opened();
    while (state_ != State::Ended) {
        beast::flat_buffer buffer;
        const auto [error, size] = co_await socket_.async_read(buffer, kWait);
        if (error) co_return end(error.message());
        if (isOpen() && events_.received) events_.received(beast::buffers_to_string(buffer.data()));
    }
}

void WebSocketSession::end(std::string reason) {
    if (std::exchange(state_, State::Ended) == State::Ended) return;
    socket_.next_layer().drop();
    if (events_.closed) events_.closed(std::move(reason));
}

void WebSocketSession::send(std::string text) {
    if (!isOpen()) return;
    waitingBytes_ += text.size();
    if (waitingBytes_ > kWaitingBytes) return socket_.next_layer().drop();
    queue_.push_back(std::move(text));
    wakeSender();
}

void WebSocketSession::close() {
    if (state_ == State::Open) state_ = State::Closing;
    wakeSender();
}

void WebSocketSession::wakeSender() {
    if (!std::exchange(sending_, true)) asio::co_spawn(socket_.get_executor(), sendQueue(), asio::detached);
}

asio::awaitable<void> WebSocketSession::sendQueue() {
    const auto self = shared_from_this();
    if (state_ == State::Opening) co_return end("closed before it opened");
    for (; !queue_.empty(); queue_.pop_front()) {
        const auto [error, size] = co_await socket_.async_write(asio::buffer(queue_.front()), kWait);
        if (error) co_return;
        waitingBytes_ -= queue_.front().size();
    }
    // Closing is the last thing sent: the queue stays asleep.
    if (state_ == State::Closing) {
        co_await socket_.async_close(beast::websocket::close_code::normal, kWait);
    } else {
        sending_ = false;
    }
}

void WebSocketSession::giveUp(std::string reason) {
    if (state_ != State::Open) end(std::move(reason));
}

void WebSocketSession::abandon() {
    state_ = State::Ended;
    socket_.next_layer().drop();
}

}  // namespace platform
