/*
 * Runs WebSocket clients against an echoing server, against servers that behave badly and against
 * no server at all. What a client hears goes into a log of plain lines, and the server's live
 * peers into a list, so that a test waits for either to reach a size and then compares the whole.
 * Client and server share the fixture's loop, and their news comes while a test lets that loop
 * run. The later tests destroy or reconnect clients from within callbacks, and check that one bad
 * guest doesn't harm the others.
 */
#include "platform/WebServer.h"
#include "platform/WebSocketClient.h"
#include "tests/platform/NetworkFixture.h"

namespace {

using platform::WebServer;
using platform::WebSocketClient;
using testing::ElementsAre;

// Callbacks made here capture the fixture, which outlives the servers and clients that the tests
// keep as locals. One comparison of the log covers both what arrived and in which order.
class WebSocketTest : public NetworkTest {
protected:
    using Peer = std::shared_ptr<platform::WebSocketPeer>;

    /// Sends every text back, and keeps its guests.
    platform::WebServerEvents echo() {
        return {.requested = {},
                .connected = [this](const Peer& peer) { guests.push_back(peer); },
                .received = [](const Peer& peer, std::string text) { peer->send("re: " + text); },
                .closed = [this](const Peer& peer) { std::erase(guests, peer); }};
    }
    platform::WebSocketEvents noted() {
        return {.opened = [this] { log.emplace_back("opened"); },
                .received = [this](std::string text) { log.push_back(std::move(text)); },
                .closed = [this](const std::string&) { log.emplace_back("closed"); }};
    }
    static std::string addressOf(const WebServer& server) {
        return fmt::format("ws://127.0.0.1:{}", server.port());
    }
    // Waits for at least this many lines. More may have come by then, so the tests compare the log
    // as a whole afterwards.
    bool reachLog(std::size_t lines) {
        return reach([&] { return log.size() >= lines; });
    }

    // Peers in the order in which they connected. Closing takes them out again, so the size tells
    // how many the server still holds.
    std::vector<Peer> guests;
    std::vector<std::string> log;
};

TEST_F(WebSocketTest, TalksInOrderUntilEitherSideCloses) {
    const WebServer server(loop, echo());
    WebSocketClient client(loop, noted());
    client.connect(addressOf(server));
    // Sent before the connection is open, this text is dropped and not kept for later: no echo of
    // it appears in the log below.
    client.send("too early");
    ASSERT_TRUE(reachLog(1));
    EXPECT_TRUE(client.isOpen());
    // Far larger than its neighbours, so that the short text behind it would overtake it if
    // messages weren't sent strictly one after the other.
    const std::string large(300'000, 'x');
    client.send("一");
    client.send(large);
    client.send("three");
    ASSERT_TRUE(reachLog(4));
    guests.at(0)->send("bye");
    // Closing right after sending must not lose what was sent: "bye" still comes before "closed".
    guests.at(0)->close();
    ASSERT_TRUE(reachLog(6));
    EXPECT_THAT(log, ElementsAre("opened", "re: 一", "re: " + large, "re: three", "bye", "closed"));
    EXPECT_FALSE(client.isOpen());

    log.clear();
    client.connect(addressOf(server));
    ASSERT_TRUE(reachLog(1));
    client.close();
    // A second close changes nothing, and neither does sending afterwards; the log gets a single
    // "closed".
    client.close();
    client.send("too late");
    ASSERT_TRUE(reachLog(2));
    // Gives late news the time to arrive, without which a second "closed" could go unseen.
    settle();
    EXPECT_THAT(log, ElementsAre("opened", "closed"));
    EXPECT_TRUE(guests.empty());
}

TEST_F(WebSocketTest, TellsOnceThatAConnectionFailed) {
    platform::WebServerEvents refusing;
    refusing.requested = [](const auto& exchange) { exchange->answer("no sockets here", 404); };
    const RudeServer notAWebSocket(loop, "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", false);
    const RudeServer hangsUp(loop, "", true);
    std::string nobodyThere;
    {
        // Takes a port and gives it up at the end of the block, which leaves an address where
        // nobody listens.
        const RudeServer gone(loop, "", true);
        nobodyThere = gone.address("ws");
    }
    WebSocketClient client(loop, noted());
    // The attempts fail at different stages: an answer that is no upgrade, a server that hangs up,
    // a port without a listener, an address without a host, and no address at all.
    for (const std::string& address : {notAWebSocket.address("ws"), hangsUp.address("ws"), nobodyThere,
                                       std::string("ws://:80"), std::string()}) {
        log.clear();
        client.connect(address);
        // Even an address that can't be used is not reported from within connect, so a caller
        // needn't expect its callback before the call returns.
        EXPECT_TRUE(log.empty()) << address;
        EXPECT_TRUE(reachLog(1)) << address;
        settle();
        EXPECT_THAT(log, ElementsAre("closed")) << address;
    }
}

TEST_F(WebSocketTest, ConnectsAgainFromWithinTheNewsThatTheServerIsGone) {
    auto server = std::make_unique<WebServer>(loop, echo());
    std::unique_ptr<WebServer> next;
    std::unique_ptr<WebSocketClient> client;
    auto events = noted();
    // Replaces only this callback; "opened" and the echoes still go through the ones from noted().
    events.closed = [&](const std::string&) {
        log.emplace_back("closed");
        next = std::make_unique<WebServer>(loop, echo());
        // Connects while the client is still telling about the old connection, so it must have
        // finished with that one before it calls out.
        client->connect(addressOf(*next));
    };
    client = std::make_unique<WebSocketClient>(loop, std::move(events));
    client->connect(addressOf(*server));
    ASSERT_TRUE(reachLog(1));
    // Destroying the server ends the first connection. Three lines are then due: the first
    // "opened", "closed", and "opened" from the new server.
    server.reset();
    ASSERT_TRUE(reachLog(3));
    client->send("still there?");
    ASSERT_TRUE(reachLog(4));
    EXPECT_THAT(log, ElementsAre("opened", "closed", "opened", "re: still there?"));
}

TEST_F(WebSocketTest, EndsInsideItsOwnCallbacks) {
    const WebServer server(loop, echo());
    std::unique_ptr<WebSocketClient> client;
    // One round destroys the client as soon as it opens, the other when the echo of "hello"
    // arrives.
    for (const std::string end : {"opened", "received"}) {
        auto events = noted();
        events.opened = [&] {
            client->send("hello");
            // The callback that is running belongs to the client destroyed here, so the client
            // must not touch its own members once this returns.
            if (end == "opened") client.reset();
        };
        events.received = [&](const std::string&) { client.reset(); };
        client = std::make_unique<WebSocketClient>(loop, std::move(events));
        client->connect(addressOf(server));
        EXPECT_TRUE(reach([&] { return !client; })) << end;
        settle();
        // The closed callback still writes to the log, so an empty log shows that a destroyed
        // client tells nothing more.
        EXPECT_TRUE(log.empty()) << end;
        EXPECT_TRUE(guests.empty()) << end;
    }
}

TEST_F(WebSocketTest, DropsWhoSendsTooMuchReadsNothingOrTalksGarbageAndServesTheOthers) {
    const WebServer server(loop, echo());
    WebSocketClient honest(loop, noted());
    honest.connect(addressOf(server));
    ASSERT_TRUE(reachLog(1));

    bool dropped = false;
    WebSocketClient greedy(loop, {.opened = {}, .received = {}, .closed = [&](auto) { dropped = true; }});
    greedy.connect(addressOf(server));
    // The honest client is the first guest, so a size of two means that the server has taken this
    // one in as well.
    ASSERT_TRUE(reach([&] { return greedy.isOpen() && guests.size() == 2; }));
    // Three MiB in one message is more than the server accepts, and it ends the connection.
    greedy.send(std::string(3 << 20, 'x'));
    EXPECT_TRUE(reach([&] { return dropped; }));

    RudeServer::tcp::socket confused(loop.context());
    confused.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(server.port())});
    // Written by hand, since a proper client wouldn't send the broken bytes that follow or leave
    // its answers unread.
    const std::string handshake =
        "GET / HTTP/1.1\r\nHost: here\r\nUpgrade: websocket\r\nConnection: upgrade\r\n"
        "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n\r\n";
    boost::asio::write(confused, boost::asio::buffer(handshake));
    ASSERT_TRUE(reach([&] { return guests.size() == 2; }));
    // Read as a frame header, the first byte sets all reserved bits and an opcode that the
    // protocol doesn't define.
    boost::asio::write(confused, boost::asio::buffer(std::string("\xff\xff no frame at all")));
    EXPECT_TRUE(reach([&] { return guests.size() == 1; }));

    // Who asks and never reads would have all answers kept.
    RudeServer::tcp::socket deaf(loop.context());
    deaf.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(server.port())});
    boost::asio::write(deaf, boost::asio::buffer(handshake));
    ASSERT_TRUE(reach([&] { return guests.size() == 2; }));
    // The newest guest is the last in the list. Forty answers of one MiB are more than the socket
    // buffers hold, so the rest piles up in the server until it gives the guest up.
    for (int answer = 0; answer < 40; ++answer) guests.back()->send(std::string(1 << 20, 'x'));
    EXPECT_TRUE(reach([&] { return guests.size() == 1; }));

    // The first client is still served after three others were dropped.
    honest.send("and me?");
    ASSERT_TRUE(reachLog(2));
    EXPECT_THAT(log, ElementsAre("opened", "re: and me?"));
}

}  // namespace
