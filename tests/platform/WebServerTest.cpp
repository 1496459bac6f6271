/*
 * Puts a real server under pressure on the loopback interface: first many guests at once on a busy
 * loop, then a process without free descriptors. Both tests count what the loop does meanwhile, to
 * tell prompt or patient behaviour from waste. The guests connect and write with blocking calls
 * before the loop runs, so their requests already wait when it starts.
 */
#include <sys/resource.h>

#include <boost/asio/io_context.hpp>

#include "platform/WebServer.h"
#include "tests/platform/NetworkFixture.h"

namespace {

using boost::asio::ip::tcp;
using WebServerTest = NetworkTest;

TEST_F(WebServerTest, LetsACrowdInAtOnceHoweverBusyItIs) {
    constexpr int kGuests = 60;
    int asked = 0, turns = 0;
    platform::WebServerEvents events;
    events.requested = [&](const auto&) { ++asked; };
    const platform::WebServer server(loop, events);
    const std::function<void()> work = [&] {
        ++turns;
        // Queues itself again until the last guest has asked, so that the loop doesn't fall idle
        // in between.
        if (asked < kGuests) loop.after(0, work);
    };
    settle();
    std::vector<tcp::socket> guests;
    for (int guest = 0; guest < kGuests; ++guest) {
        guests.emplace_back(loop.context());
        guests.back().connect(
            {boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(server.port())});
        boost::asio::write(guests.back(), boost::asio::buffer(std::string_view("GET / HTTP/1.1\r\n\r\n")));
    }
    work();
    EXPECT_TRUE(reach([&] { return asked == kGuests; }));
    // Sixty guests in at most 29 turns means more than two let in per turn on average; one per
    // turn would fail.
    EXPECT_LT(turns, kGuests / 2);
}

TEST_F(WebServerTest, RestsWhileThereAreNoDescriptorsAndServesAfterwards) {
    bool asked = false;
    platform::WebServerEvents events;
    events.requested = [&](const auto&) { asked = true; };
    const platform::WebServer server(loop, events);
    settle();
    tcp::socket guest(loop.context());
    guest.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(server.port())});
    boost::asio::write(guest, boost::asio::buffer(std::string_view("GET / HTTP/1.1\r\n\r\n")));

    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    // Only the soft limit drops. The hard one stays, since an ordinary process couldn't raise it
    // again.
    const rlimit none{0, usual.rlim_max};
    // Sockets already open go on working, but accepting the guest needs a new descriptor and
    // fails.
    setrlimit(RLIMIT_NOFILE, &none);
    const std::size_t steps = loop.context().run_for(std::chrono::milliseconds(250));
    setrlimit(RLIMIT_NOFILE, &usual);

    EXPECT_FALSE(asked);
    // Trying again without a pause would take far more steps than this in 250 ms.
    EXPECT_LT(steps, 20U);
    EXPECT_TRUE(reach([&] { return asked; }));
}

}  // namespace
