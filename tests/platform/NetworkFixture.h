#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "platform/NetworkLoop.h"

/// Both ends of every conversation live in one loop, like the game and its local server.
class NetworkTest : public testing::Test {
protected:
    /// Steps frames until something has happened.
    bool reach(const std::function<bool()>& happened, double seconds = 20) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!happened() && std::chrono::steady_clock::now() < end) loop.wait(0.01);
        return happened();
    }
    /// Lets everything arrive that is still on its way.
    void settle() {
        reach([] { return false; }, 0.1);
    }

    platform::NetworkLoop loop;
};

/// Says the same to everybody who asks for anything, and hangs up or falls silent.
class RudeServer {
public:
    using tcp = boost::asio::ip::tcp;

    RudeServer(platform::NetworkLoop& loop, std::string says, bool hangsUp)
        : acceptor_(loop.context(), {boost::asio::ip::address_v4::loopback(), 0}),
          says_(std::move(says)),
          hangsUp_(hangsUp) {
        accept();
    }
    std::string address(std::string_view scheme) const {
        return fmt::format("{}://127.0.0.1:{}/", scheme, acceptor_.local_endpoint().port());
    }

private:
    void accept() {
        acceptor_.async_accept([this](auto error, tcp::socket socket) {
            if (error) return;
            guests_.push_back(std::make_unique<tcp::socket>(std::move(socket)));
            hear(*guests_.back());
            accept();
        });
    }
    void hear(tcp::socket& guest) {
        guest.async_read_some(boost::asio::buffer(heard_), [this, &guest](auto error, std::size_t) {
            if (error) return;
            boost::asio::write(guest, boost::asio::buffer(says_), error);
            if (hangsUp_) guest.close();
        });
    }

    tcp::acceptor acceptor_;
    std::string says_;
    bool hangsUp_;
    std::array<char, 4096> heard_{};
    std::vector<std::unique_ptr<tcp::socket>> guests_;
};
