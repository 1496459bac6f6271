/*
 * Listens on the loopback address and serves each connection in coroutines on the network loop.
 * `run` accepts, `receive` reads one request, and this either becomes an Exchange for `requested`
 * or a WebSocketSession whose events are passed on with the session as the peer. The coroutines of
 * Inner hold a shared pointer to it, so it can outlive the WebServer; `stop` closes the acceptor,
 * and the closed acceptor is the sign by which they end.
 */
#include "platform/WebServer.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>

#include "platform/Log.h"
#include "platform/WebSocketSession.h"

namespace platform {
namespace {

namespace http = beast::http;
using asio::ip::tcp;

/// Accepting fails at once, again and again, while the process has no descriptors left.
constexpr std::chrono::milliseconds kPauseAfterFailure{100};
/// Whoever hasn't asked for anything by then gives their descriptor back.
constexpr std::chrono::seconds kLongestSilence{10};

// The limit covers the whole request: the timer isn't restarted when bytes arrive, so one that
// trickles in for ten seconds is dropped too. `reading` lives only as long as this coroutine, and
// its weak copy tells a late handler that `stream` may be gone.
asio::awaitable<Error> read(NetStream& stream, http::request<http::string_body>& request) {
    // The timer's handler may be on its way already when the reading ends.
    const auto reading = std::make_shared<NetStream*>(&stream);
    asio::steady_timer patience(stream.get_executor(), kLongestSilence);
    patience.async_wait([silent = std::weak_ptr(reading)](Error cancelled) {
        if (const auto still = silent.lock(); still && !cancelled) (*still)->drop();
    });
    beast::flat_buffer buffer;
    const auto [error, size] = co_await http::async_read(stream, buffer, request, kWait);
    co_return error;
}

// Takes both by value: the coroutine's frame must own them, as `answer` returns before the writing
// is done. The stream is dropped even if writing failed.
asio::awaitable<void> write(std::shared_ptr<NetStream> stream, http::response<http::string_body> response) {
    co_await http::async_write(*stream, response, kWait);
    stream->drop();
}

class Exchange : public HttpExchange {
public:
    Exchange(NetStream stream, const http::request<http::string_body>& request)
        : stream_(std::make_shared<NetStream>(std::move(stream))) {
        // The target is split before it is decoded, so an encoded "?" stays in the path.
        // "/a%20b?x=1" gives the path "/a b" and the query x=1. Without a "?", `question` is the
        // target's length, and the second `min` keeps `substr` from throwing.
        const std::string_view target = request.target();
        const std::size_t question = std::min(target.find('?'), target.size());
        method = std::string(request.method_string());
        path = percentDecode(target.substr(0, question));
        query = decodeForm(target.substr(std::min(question + 1, target.size())));
        body = request.body();
    }

    void answer(std::string text, int status) override {
        // The first answer takes the stream along, so a later one does nothing and `isGone` says
        // true from then on.
        if (!stream_) return;
        http::response<http::string_body> response(static_cast<http::status>(status), 11);
        response.set(http::field::content_type, "application/json; charset=utf-8");
        response.set(http::field::connection, "close");
        response.body() = std::move(text);
        // Sets the Content-Length from the body, so it comes after the body is in place.
        response.prepare_payload();
        // Fetched beforehand, because the arguments below are evaluated in no fixed order and
        // `exchange` empties `stream_`.
        const auto executor = stream_->get_executor();
        asio::co_spawn(executor, write(std::exchange(stream_, nullptr), std::move(response)), asio::detached);
    }

    bool isGone() const override { return !stream_ || stream_->isGone(); }

private:
    std::shared_ptr<NetStream> stream_;
};

}  // namespace

struct WebServer::Inner : std::enable_shared_from_this<Inner> {
    Inner(NetworkLoop& loop, WebServerEvents handlers)
        : acceptor(loop.context()), events(std::move(handlers)) {}

    // Each step runs only if those before it succeeded, so `error` still holds the first failure
    // when it is logged.
    bool listen(int port) {
        const tcp::endpoint here(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port));
        Error error;
        acceptor.open(here.protocol(), error);
        if (!error) acceptor.set_option(tcp::acceptor::reuse_address(true), error);
        if (!error) acceptor.bind(here, error);
        if (!error) acceptor.listen(asio::socket_base::max_listen_connections, error);
        // `run` relies on this: its plain `accept` must report `would_block` when nobody waits,
        // not hold up the loop.
        if (!error) acceptor.non_blocking(true, error);
        if (error) logError("Can't listen on port {}: {}", port, error.message());
        return !error;
    }

    asio::awaitable<void> run() {
        const auto self = shared_from_this();
        while (acceptor.is_open()) {
            auto [error, socket] = co_await acceptor.async_accept(kWait);
            // A busy loop's next turn is far away: all who wait come in with this one.
            for (; !error; socket = acceptor.accept(error))
                asio::co_spawn(acceptor.get_executor(), receive(NetStream(std::move(socket))),
                               asio::detached);
            // `would_block` only means that the queue is empty. With three clients waiting, the
            // first comes from the `co_await`, two from the inner loop, and the fourth try ends it
            // without a pause. Other errors pause, unless `stop` has closed the acceptor.
            if (error != asio::error::would_block && acceptor.is_open()) {
                asio::steady_timer pause(acceptor.get_executor(), kPauseAfterFailure);
                co_await pause.async_wait(kWait);
            }
        }
    }

    asio::awaitable<void> receive(NetStream stream) {
        const auto self = shared_from_this();
        http::request<http::string_body> request;
        const Error error = co_await read(stream, request);
        // The server may have stopped during the reading; then no handler may hear of the request.
        if (error || !acceptor.is_open()) co_return;
        if (beast::websocket::is_upgrade(request))
            openSession(std::move(stream), std::move(request));
        else if (events.requested)
            events.requested(std::make_shared<Exchange>(std::move(stream), request));
    }

    void openSession(NetStream stream, http::request<http::string_body> request) {
        // Nothing else removes ended sessions from the list, so it is tidied whenever one is
        // added.
        std::erase_if(sessions, [](const auto& session) { return session.expired(); });
        // The session owns its events, so these may only hold it weakly.
        const auto me = std::make_shared<std::weak_ptr<WebSocketSession>>();
        // The handlers need a session that doesn't exist yet, so `me` is filled after it is made
        // and before `accept` starts it. They hold `this` bare: `stop` abandons every live
        // session, and an abandoned one calls no handler any more.
        const auto session = std::make_shared<WebSocketSession>(
            std::move(stream), WebSocketEvents{
                                   [this, me] {
                                       if (events.connected) events.connected(me->lock());
                                   },
                                   [this, me](std::string text) {
                                       if (events.received) events.received(me->lock(), std::move(text));
                                   },
                                   [this, me](std::string) {
                                       if (events.closed) events.closed(me->lock());
                                   },
                               });
        *me = session;
        sessions.push_back(session);
        session->accept(std::move(request));
    }

    // Exchanges already handed out aren't touched and can still be answered.
    void stop() {
        Error ignored;
        acceptor.close(ignored);
        for (const auto& weak : sessions)
            if (const auto session = weak.lock()) session->abandon();
    }

    tcp::acceptor acceptor;
    WebServerEvents events;
    std::vector<std::weak_ptr<WebSocketSession>> sessions;
};

WebServer::WebServer(NetworkLoop& loop, WebServerEvents events, int port)
    : inner_(std::make_shared<Inner>(loop, std::move(events))) {
    if (inner_->listen(port)) asio::co_spawn(loop.context(), inner_->run(), asio::detached);
}

// Letting go of `inner_` wouldn't be enough: `run` holds a pointer of its own and would go on
// accepting.
WebServer::~WebServer() { inner_->stop(); }

int WebServer::port() const {
    Error error;
    // Asks the socket, not the constructor's argument, so after port 0 it tells the one the system
    // chose.
    const auto here = inner_->acceptor.local_endpoint(error);
    return error ? 0 : here.port();
}

}  // namespace platform
