/*
 * Runs the HTTP client against a real web server and against rude ones, all on the fixture's loop
 * in one thread. Nothing moves unless a test steps that loop, so each request is followed by a
 * wait until its callback has run. The tests hold the client to one answer for a request, with
 * status 0 and an empty body for a failure.
 */
#include "platform/HttpClient.h"
#include "platform/WebServer.h"
#include "tests/Warnings.h"
#include "tests/platform/NetworkFixture.h"

namespace {

using platform::HttpAnswer;
using platform::HttpClient;
using platform::HttpExchange;
using platform::WebServer;

class HttpClientTest : public NetworkTest {
protected:
    using Exchange = std::shared_ptr<HttpExchange>;

    // Server on a port of its own; whoever gets the exchange answers it, at once or later.
    std::unique_ptr<WebServer> serve(std::function<void(Exchange)> requested) {
        platform::WebServerEvents events;
        events.requested = std::move(requested);
        return std::make_unique<WebServer>(loop, std::move(events));
    }
    static std::string addressOf(const WebServer& server, std::string_view target = "/") {
        return fmt::format("http://127.0.0.1:{}{}", server.port(), target);
    }
    // Fetches one address and returns its answer, while checking that the callback comes exactly
    // once and not from within get itself.
    HttpAnswer getFrom(HttpClient& http, const std::string& address) {
        std::vector<HttpAnswer> answers;
        http.get(address, [&](HttpAnswer answer) { answers.push_back(std::move(answer)); });
        EXPECT_TRUE(answers.empty()) << "answered before the caller had gone on";
        EXPECT_TRUE(reach([&] { return !answers.empty(); }));
        // Stepping on for a moment gives a wrong second answer the time to arrive and be counted
        // below.
        settle();
        EXPECT_EQ(answers.size(), 1U);
        return answers.empty() ? HttpAnswer() : answers.front();
    }
};

TEST_F(HttpClientTest, GetsTextsAndPostsForms) {
    std::string asked;
    const auto server = serve([&](const Exchange& exchange) {
        // The form has no data in its query, which leaves two spaces in a row in the text expected
        // of it. Its body stays encoded as it was sent.
        asked =
            exchange->method + ' ' + exchange->path + ' ' + exchange->query["data"] + ' ' + exchange->body;
        exchange->answer("收到", exchange->method == "GET" ? 200 : 403);
    });
    HttpClient http(loop);
    const HttpAnswer got = getFrom(http, addressOf(*server, "/api/?data={\"名\":\"a b\"}"));
    EXPECT_EQ(asked, "GET /api/ {\"名\":\"a b\"} ");
    EXPECT_EQ(got.status, 200);
    EXPECT_EQ(got.body, "收到");

    HttpAnswer posted;
    http.postForm(addressOf(*server, "/user/login"), "account=a%20b&sign=1",
                  [&](HttpAnswer answer) { posted = std::move(answer); });
    EXPECT_TRUE(reach([&] { return posted.status != 0; }));
    EXPECT_EQ(asked, "POST /user/login  account=a%20b&sign=1");
    EXPECT_EQ(posted.status, 403);
    EXPECT_FALSE(posted.succeeded());
}

TEST_F(HttpClientTest, FailsOnceWhateverGoesWrong) {
    expectWarning("no valid address");
    expectWarning("No answer from");
    const std::string head = "HTTP/1.1 200 OK\r\nContent-Length: ";
    // Promises 100 bytes and closes after 12.
    const RudeServer hangsUpEarly(loop, head + "100\r\n\r\nhalf an answ", true);
    const RudeServer talksGarbage(loop, "\x16\x03\x01 what?\r\n\r\n", false);
    // Keeps its promise of 5000 bytes, but the client below accepts no more than 4000.
    const RudeServer talksTooMuch(loop, head + "5000\r\n\r\n" + std::string(5000, 'x'), true);
    const RudeServer saysNothing(loop, "", false);
    std::string nobodyThere;
    {
        // Lives just long enough to be given a port; after this block nobody listens there.
        const RudeServer gone(loop, "", true);
        nobodyThere = gone.address("http");
    }
    // The limit of one second is what ends the request to the server that says nothing.
    HttpClient http(loop, {.seconds = 1, .answerBytes = 4000});
    for (const std::string& address :
         {hangsUpEarly.address("http"), talksGarbage.address("http"), talksTooMuch.address("http"),
          saysNothing.address("http"), nobodyThere, std::string("http://"), std::string("ftp://127.0.0.1/"),
          std::string()}) {
        const HttpAnswer answer = getFrom(http, address);
        EXPECT_EQ(answer.status, 0) << address;
        EXPECT_EQ(answer.body, "") << address;
    }
}

TEST_F(HttpClientTest, ManyRequestsEachGetTheirOwnAnswerAndNoneHoldsAFrameUp) {
    constexpr int kRequests = 100;
    std::vector<Exchange> waiting;
    // Holding on to the exchanges keeps all 100 requests open, with no answer given yet.
    const auto server = serve([&](Exchange exchange) { waiting.push_back(std::move(exchange)); });
    HttpClient http(loop);
    std::map<int, std::string> answers;
    for (int i = 0; i < kRequests; ++i) {
        http.get(addressOf(*server, "/" + std::to_string(i)),
                 [&, i](const HttpAnswer& answer) { answers[i] = answer.body; });
    }
    EXPECT_TRUE(reach([&] { return waiting.size() == kRequests; }));
    const auto start = std::chrono::steady_clock::now();
    // A poll must not wait for the network: 100 frames with 100 open requests have to fit into one
    // second.
    for (int frame = 0; frame < 100; ++frame) loop.poll();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(1));
    EXPECT_TRUE(answers.empty());

    // The last request to arrive is answered first, so answers matched by their order would end up
    // at the wrong callbacks.
    while (!waiting.empty()) {
        waiting.back()->answer(waiting.back()->path);
        waiting.pop_back();
    }
    EXPECT_TRUE(reach([&] { return answers.size() == kRequests; }));
    for (const auto& [i, body] : answers) EXPECT_EQ(body, "/" + std::to_string(i));
}

TEST_F(HttpClientTest, EndsInsideItsOwnCallbackWithoutFurtherCalls) {
    const auto server = serve([](const Exchange& exchange) { exchange->answer("yes"); });
    auto http = std::make_unique<HttpClient>(loop);
    int calls = 0;
    for (int i = 0; i < 5; ++i) {
        // The first answer destroys the client inside its own callback while the other requests
        // may still be open. They must stay silent, so the count stays at 1 even after settling.
        http->get(addressOf(*server), [&](const HttpAnswer&) {
            ++calls;
            http.reset();
        });
    }
    EXPECT_TRUE(reach([&] { return calls > 0; }));
    settle();
    EXPECT_EQ(calls, 1);
}

}  // namespace
