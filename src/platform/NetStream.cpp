/*
 * Joins plain TCP and TLS in one stream type: a socket and, for secure addresses, a TLS layer that
 * refers to it. A client must `connect` before it reads or writes; `read` and `write` then take
 * the TLS layer where there is one. `drop` closes the socket under whatever is still waiting,
 * which then ends with an error.
 */
#include "platform/NetStream.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/ssl/stream.hpp>

namespace platform {

using asio::ip::tcp;

// Lies on the heap, so that moving a NetStream leaves the socket where `secure` refers to it.
struct NetStream::Inner {
    explicit Inner(tcp::socket connected) : socket(std::move(connected)) {}

    tcp::socket socket;
    /// Stands over the socket on secure connections.
    std::optional<asio::ssl::stream<tcp::socket&>> secure;
    // Tells `connect`, once the host's addresses are there, that it was given up meanwhile.
    bool dropped = false;
};

NetStream::NetStream(NetworkLoop& loop, const Url& url) : NetStream(tcp::socket(loop.context())) {
    if (url.secure) inner_->secure.emplace(inner_->socket, loop.trust());
}
NetStream::NetStream(tcp::socket accepted) : inner_(std::make_unique<Inner>(std::move(accepted))) {}
NetStream::NetStream(NetStream&&) noexcept = default;
NetStream::~NetStream() = default;

NetStream::executor_type NetStream::get_executor() { return inner_->socket.get_executor(); }

asio::awaitable<Error> NetStream::connect(Url url) {
    tcp::resolver resolver(get_executor());
    const auto [notFound, addresses] = co_await resolver.async_resolve(url.host, url.port, kWait);
    if (notFound) co_return notFound;
    // Connecting would open the socket anew.
    if (inner_->dropped) co_return asio::error::operation_aborted;
    const auto [unreachable, address] = co_await asio::async_connect(inner_->socket, addresses, kWait);
    if (unreachable) co_return unreachable;
    Error error;
    inner_->socket.set_option(tcp::no_delay(true), error);
    if (!inner_->secure) co_return Error();

    // Names the host in the handshake, since a server with several hosts picks its certificate by
    // it. The callback below then checks that the certificate is for this host.
    SSL_set_tlsext_host_name(inner_->secure->native_handle(), url.host.c_str());
    inner_->secure->set_verify_callback(asio::ssl::host_name_verification(url.host), error);
    const auto [refused] = co_await inner_->secure->async_handshake(asio::ssl::stream_base::client, kWait);
    co_return refused;
}

void NetStream::drop() {
    inner_->dropped = true;
    Error ignored;
    inner_->socket.close(ignored);
}

bool NetStream::isGone() const {
    // Peeks, so a waiting byte stays for the next read and counts as not gone. 0 means that the
    // peer has closed its side, EAGAIN that the connection is open but silent.
    char next = 0;
    const auto found = recv(inner_->socket.native_handle(), &next, sizeof next, MSG_PEEK | MSG_DONTWAIT);
    return found == 0 || (found < 0 && errno != EAGAIN && errno != EWOULDBLOCK && errno != EINTR);
}

void NetStream::read(std::vector<asio::mutable_buffer> buffers, Transferred done) {
    if (inner_->secure)
        inner_->secure->async_read_some(buffers, std::move(done));
    else
        inner_->socket.async_read_some(buffers, std::move(done));
}

void NetStream::write(std::vector<asio::const_buffer> buffers, Transferred done) {
    if (inner_->secure)
        inner_->secure->async_write_some(buffers, std::move(done));
    else
        inner_->socket.async_write_some(buffers, std::move(done));
}

void NetStream::shutDown(Transferred done) {
    Error error;
    inner_->socket.shutdown(tcp::socket::shutdown_send, error);
    // Posted, since a handler mustn't run within the call that starts its operation.
    asio::post(get_executor(), [done = std::move(done), error] { done(error, 0); });
}

}  // namespace platform
