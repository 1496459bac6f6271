#pragma once
// A heavy header, for the network sources of this folder only.
#include <boost/asio/as_tuple.hpp>
#include <boost/asio/awaitable.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/error.hpp>
#include <boost/beast/core/role.hpp>
#include <boost/beast/core/stream_traits.hpp>

#include "platform/NetworkLoop.h"
#include "platform/Url.h"

namespace platform {

namespace asio = boost::asio;
namespace beast = boost::beast;
using Error = beast::error_code;

/// How the network sources wait: `const auto [error, size] = co_await async_read(..., kWait);`
constexpr auto kWait = asio::as_tuple(asio::use_awaitable);

/// A connection with or without TLS, which Beast reads and writes like any stream.
///
/// Handlers and buffers lose their types here, else every reader and writer would be compiled once more for
/// each kind of connection.
class NetStream {
public:
    using executor_type = asio::ip::tcp::socket::executor_type;
    using Transferred = std::function<void(Error, std::size_t)>;

    /// To be connected to the address.
    NetStream(NetworkLoop& loop, const Url& url);
    explicit NetStream(asio::ip::tcp::socket accepted);
    NetStream(NetStream&&) noexcept;
    ~NetStream();

    /// Finds the host, connects and, on secure connections, makes sure that it is the one asked for.
    asio::awaitable<Error> connect(Url url);
    /// Ends the connection at once.
    void drop();
    /// Whether the peer has hung up, who has nothing more to say.
    bool isGone() const;

    executor_type get_executor();
    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        read({asio::buffer_sequence_begin(buffers), asio::buffer_sequence_end(buffers)},
             erase(std::forward<Handler>(handler)));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        write({asio::buffer_sequence_begin(buffers), asio::buffer_sequence_end(buffers)},
              erase(std::forward<Handler>(handler)));
    }

    // What Beast asks of a stream below a WebSocket.
    template <class Handler>
    friend void async_teardown(beast::role_type, NetStream& stream, Handler&& handler) {
        stream.shutDown(
            [done = erase(std::forward<Handler>(handler))](Error error, std::size_t) { done(error, 0); });
    }
    friend void teardown(beast::role_type, NetStream& stream, Error&) { stream.drop(); }
    friend void beast_close_socket(NetStream& stream) { stream.drop(); }

private:
    struct Inner;

    /// Handlers can only be moved, functions must be copyable.
    template <class Handler>
    static Transferred erase(Handler&& handler) {
        auto shared = std::make_shared<std::decay_t<Handler>>(std::forward<Handler>(handler));
        return [shared](Error error, std::size_t size) {
            if constexpr (std::is_invocable_v<std::decay_t<Handler>&, Error, std::size_t>)
                std::move (*shared)(error, size);
            else
                std::move (*shared)(error);
        };
    }
    void read(std::vector<asio::mutable_buffer> buffers, Transferred done);
    void write(std::vector<asio::const_buffer> buffers, Transferred done);
    void shutDown(Transferred done);

    std::unique_ptr<Inner> inner_;
};

}  // namespace platform
