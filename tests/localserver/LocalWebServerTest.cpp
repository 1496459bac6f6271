/*
 * Runs the web server on a loopback port and talks to it through real HTTP and WebSocket clients.
 * Answers arrive in callbacks, so the tests start a request and then let reach() wait until the
 * callbacks have filled what they look for. Switches in the server's game make it hang up, answer
 * nonsense or wait.
 */
#include "base/util/ClientSettings.h"
#include "localserver/LocalWebServer.h"
#include "platform/HttpClient.h"
#include "platform/WebSocketClient.h"
#include "protocol/Envelope.h"
#include "protocol/SignedForm.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "tables/chat/ChatEnums.h"
#include "tests/Warnings.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/platform/NetworkFixture.h"

namespace {

class LocalWebServerTest : public NetworkTest, public FreshServer {
protected:
    // HTTP and WebSocket share one port, so only the scheme differs.
    std::string address(const char* scheme) const {
        return fmt::format("{}://127.0.0.1:{}", scheme, web.port());
    }
    // Turns the callback into a plain return value. If no answer comes in time, the caller gets a
    // default HttpAnswer, which has to be told from a real one by its content.
    platform::HttpAnswer get(const std::string& path) {
        std::optional<platform::HttpAnswer> answer;
        http.get(address("http") + path, [&](platform::HttpAnswer found) { answer = std::move(found); });
        reach([&] { return answer.has_value(); });
        return answer.value_or(platform::HttpAnswer{});
    }

    // Takes loop and server from the base classes, which are constructed before any member here
    // and destroyed after them.
    LocalWebServer web{loop, *server};
    platform::HttpClient http{loop};
};

TEST_F(LocalWebServerTest, LeadsFromTheAreaServerToTheGame) {
    const std::string request = writeEnvelope(MSG_ID::AS_ServerSelect_Req, Value::record());
    const auto answer = get("/api_lite/?data=" + platform::percentEncode(request));
    const Value game = (*readJson(answer.body))["Msg"]["ServerData"];
    EXPECT_EQ(game["WSPort"].integer(), web.port());

    // Events and messages go into one list, so its size tells how far the talk has come: "opened"
    // first, then the answer to the heartbeat, then "closed".
    std::vector<std::string> heard;
    platform::WebSocketClient client(loop, {[&] { heard.push_back("opened"); },
                                            [&](std::string text) { heard.push_back(std::move(text)); },
                                            [&](const std::string&) { heard.push_back("closed"); }});
    client.connect(fmt::format("ws://{}:{}", game["WSIP"].text(), game["WSPort"].text()));
    ASSERT_TRUE(reach([&] { return client.isOpen(); }));
    client.send(writeFrame(MSG_ID::WS_Common_HeartBeat_Req, Value::record()));
    ASSERT_TRUE(reach([&] { return heard.size() == 2; }));
    EXPECT_EQ((*readFrame(heard[1])).body["RetCode"].integer(), static_cast<int>(EErrorCode::NotLoginGame));

    // Has to be set before the request it is meant for. The third entry is then the closing
    // instead of a second answer.
    server->game().test.hangUpNext = true;
    client.send(writeFrame(MSG_ID::WS_Common_HeartBeat_Req, Value::record()));
    ASSERT_TRUE(reach([&] { return heard.size() == 3; }));
    EXPECT_EQ(heard[2], "closed");
}

TEST_F(LocalWebServerTest, PlayersHearEachOtherOverTheirConnections) {
    server->game().start = Start::Veteran;
    // Declared before the clients, whose callbacks refer to it, so it outlives them. The array
    // never grows, which keeps those references valid.
    std::vector<Frame> heard[2];
    std::vector<std::unique_ptr<platform::WebSocketClient>> clients;
    for (const std::string name : {"liubei", "caocao"}) {
        // Read before the client is added, so the size is this client's own index: 0, then 1.
        std::vector<Frame>& hears = heard[clients.size()];
        auto& client = *clients.emplace_back(std::make_unique<platform::WebSocketClient>(
            loop, platform::WebSocketEvents{
                      [] {}, [&hears](const std::string& text) { hears.push_back(*readFrame(text)); },
                      [](const std::string&) {}}));
        client.connect(address("ws"));
        ASSERT_TRUE(reach([&] { return client.isOpen(); }));
        const Value ticket = ticketFor(registerAs(name))["Msg"];
        client.send(writeFrame(MSG_ID::WS_Login_Game_Req, Value::record({{"AccountId", ticket["AccountId"]},
                                                                         {"Ticket", ticket["Ticket"]}})));
        client.send(writeFrame(MSG_ID::WS_Common_HeartBeat_Req, Value::record()));
        // Lets the frames of login and heartbeat arrive first. It also makes sure that heard[1]
        // isn't empty when back() is called on it below.
        ASSERT_TRUE(reach([&] { return hears.size() > 2; }));
    }
    clients[0]->send(writeFrame(MSG_ID::WS_Chat_Send_Req,
                                Value::record({{"ChatType", EChatType::EWorld}, {"ChatMsg", "会猎于吴"}})));
    EXPECT_TRUE(reach([&] {
        return heard[1].back().id == MSG_ID::WS_Chat_Ntf &&
               heard[1].back().body["RetData"]["ChatMsg"].text() == "会猎于吴";
    }));
}

TEST_F(LocalWebServerTest, ServesOthersWhilePasswordsAreHashedAndNobodyWhoHasGivenUp) {
    const auto registration = [&](const std::string& name) {
        return signForm({{"account", name}, {"password", "taoyuan"}}, clientSetting("appSecret"));
    };
    constexpr int kPlayers = 40;
    // Starts at the full number, so the comparison with half of it fails if the page is never
    // answered.
    int registered = 0, before = kPlayers;
    for (int player = 0; player < kPlayers; ++player)
        http.postForm(address("http") + "/user/register", registration(fmt::format("p{}", player)),
                      [&](const platform::HttpAnswer& answer) {
                          registered += (*readJson(answer.body))["status"].integer() == 0;
                      });
    // Asked after all 40 registrations, yet it must be answered while fewer than 20 of them are
    // done.
    http.get(address("http") + "/api_lite/", [&](const platform::HttpAnswer&) { before = registered; });

    // A bare socket can send a complete request and close without reading the answer, as somebody
    // does who has given up.
    RudeServer::tcp::socket impatient(loop.context());
    impatient.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(web.port())});
    const std::string form = registration("impatient");
    boost::asio::write(
        impatient, boost::asio::buffer(fmt::format(
                       "POST /user/register HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", form.size(), form)));
    impatient.close();

    EXPECT_TRUE(reach([&] { return registered == kPlayers; }));
    EXPECT_LT(before, kPlayers / 2);
    // Status 0 is success, so the abandoned request can't have created the account.
    EXPECT_EQ(registerAs("impatient")["status"].integer(), 0) << "the name is still free";
}

TEST_F(LocalWebServerTest, FailsOnDemand) {
    expectWarning("No answer from");
    TestSwitches& test = server->game().test;
    test.hangUpNext = true;
    EXPECT_EQ(get("/api_lite/").status, 0);
    // The hang-up was used up by the request before, so this one gets an answer again.
    test.replaceNext = "nonsense";
    EXPECT_EQ(get("/api_lite/").body, "nonsense");
    test.delay = 0.2;
    // Taken before the request, so the measured time includes the whole delay of 0.2 seconds.
    const auto begun = std::chrono::steady_clock::now();
    EXPECT_NE(get("/api_lite/").body, "");
    EXPECT_GE(std::chrono::steady_clock::now() - begun, std::chrono::milliseconds(200));
}

}  // namespace
