#include "base/text/qyLanguage.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "platform/HttpClient.h"
#include "platform/Url.h"
#include "platform/WebServer.h"
#include "protocol/Envelope.h"
#include "protocol/login/Messages.h"
#include "tests/Warnings.h"
#include "tests/gamebase/GameFixture.h"

namespace {

using testing::ElementsAre;

class HttpMsgHandler : public GameTest {
protected:
    // The number counts what the sender was given, from 0, and not what the test asked for: a
    // question that is held back takes no number.
    void answer(std::size_t request, const std::optional<std::string>& body) { waiting[request](body); }
    // Relies on the last callback belonging to this very question. That holds while the one before
    // has been answered, since the same address isn't sent again as long as it waits.
    void askAndGet(const std::optional<std::string>& body) {
        http.sendMsg("http://area/");
        waiting.back()(body);
    }

    // Grows in step with waiting, so one index finds a request's address and its callback. Both
    // stand before http, whose sender writes to them, and so outlive it.
    std::vector<std::string> addresses;
    std::vector<qyHttpMsgHandler::Answered> waiting;
    qyHttpMsgHandler http{[this](const std::string& address, const std::optional<std::string>&,
                                 qyHttpMsgHandler::Answered answered) {
        addresses.push_back(address);
        waiting.push_back(std::move(answered));
    }};
};

TEST_F(HttpMsgHandler, PutsMessagesIntoAddressesSafely) {
    expectWarning("has no address");
    const Value msg = Value::record({{"Query", "a&b=c#d"}});
    http.packMsg(msg, MSG_ID::AS_CommonTranslate_Req, "");
    http.packMsg(msg, MSG_ID::AS_CommonTranslate_Req, "http://area/api_lite/?data=");
    // The message without an address only warns and isn't sent, hence one address from two calls.
    ASSERT_EQ(addresses.size(), 1u);
    EXPECT_THAT(addresses[0], testing::StartsWith("http://area/api_lite/?data=%7B"));
    // Were the & in the message left as it is, decoding would find a second field beginning with
    // b. One field means that the whole message is the value of data.
    EXPECT_EQ(platform::decodeForm(addresses[0].substr(addresses[0].find('?') + 1)).size(), 1u);
}

TEST_F(HttpMsgHandler, GivesAnswersTheirLongNamesAndToTheirHandler) {
    std::vector<int> ports;
    http.answers[MSG_ID::AS_ServerSelect_Ack] = [&](const Value& msg) {
        ports.push_back(msg["ServerData"]["WSPort"].integer());
    };
    askAndGet(R"({"Header": {"MsgID": "AS_ServerSelect_Ack"}, "Msg": {"ServerData": {"WSPort": 80}}})");
    // Short keys, yet the handler reads 81 under the long names. The key that nothing translates
    // must not spoil the rest.
    askAndGet(R"({"h": {"i": "AS_ServerSelect_Ack"}, "m": {"sd": {"p": 81, "unknown": 1}}})");
    askAndGet(R"({"Header": {"MsgID": "AS_Nobody_Ack"}})");
    EXPECT_THAT(ports, ElementsAre(80, 81));
    EXPECT_EQ(toast(), "");
}

TEST_F(HttpMsgHandler, TellsThePlayerWhatIsWrongWithTheLine) {
    expectWarning("is no message");
    askAndGet(std::nullopt);
    EXPECT_EQ(toast(), getStringTable(10030));
    // Well-formed JSON that is no message gets another text than an answer that never came.
    askAndGet("[]");
    EXPECT_EQ(toast(), getStringTable(10031));
    askAndGet("nonsense");
    EXPECT_FALSE(http.circle.isShown());
}

TEST_F(HttpMsgHandler, WhoAsksAgainWhenTheScreenIsFreeWaitsForTheSameAnswer) {
    http.sendMsg("http://area/");
    // Only the player's wait runs out here. The request is still open, so asking again joins it:
    // the circle returns, but no second address is noted.
    http.update(NET_TIMEOUT);
    ASSERT_FALSE(http.circle.isShown());
    EXPECT_EQ(toast(), "") << "late isn't lost";
    http.sendMsg("http://area/");
    EXPECT_TRUE(http.circle.isShown());
    EXPECT_THAT(addresses, ElementsAre("http://area/"));
    answer(0, std::nullopt);
    EXPECT_FALSE(http.circle.isShown());
    EXPECT_EQ(toast(), getStringTable(10030));
    // The failure has closed the request, so now the same address goes out again.
    http.sendMsg("http://area/");
    EXPECT_THAT(addresses, ElementsAre("http://area/", "http://area/"));
}

TEST_F(HttpMsgHandler, ALineAndItsTranslationBelongTogether) {
    using namespace MSG_ID;
    std::vector<std::string> shown;
    http.answers[AS_CommonTranslate_Ack] = [&](const Value& msg) {
        // The last argument of packMsg comes back here, matched to its own request. Outside the
        // handler there is none, as the last check shows.
        const Value& asked = askedWith();
        shown.push_back(asked["original"].text() + " = " + msg["Ret"].text());
    };
    const auto translate = [&](const char* line) {
        http.packMsg(Value::record({{"Query", line}}), AS_CommonTranslate_Req,
                     "http://area/?data=", Value::record({{"original", line}}));
        http.update(NET_TIMEOUT);
    };
    translate("well met");
    translate("farewell");
    answer(1, writeEnvelope(AS_CommonTranslate_Ack, Value::record({{"Ret", "再会"}})));
    // A newer question of the same kind has been asked since, so this answer is dropped and no
    // pair with "well met" appears.
    answer(0, writeEnvelope(AS_CommonTranslate_Ack, Value::record({{"Ret", "幸会"}})));
    EXPECT_THAT(shown, ElementsAre("farewell = 再会"));
    EXPECT_EQ(askedWith(), Value());
}

TEST_F(HttpMsgHandler, ReadsEachPostAsWhatItWas) {
    std::vector<std::string> seen;
    http.agreed[E_QY_MSG_LOGIN] = [&](const Value& data) { seen.push_back("in " + data["token"].text()); };
    http.refused[E_QY_MSG_REFRESH_TOKEN] = [&] { seen.push_back("refused"); };

    http.sendPostMsg("http://acct/user/login", "", E_QY_MSG_LOGIN);
    EXPECT_TRUE(http.circle.isShown());
    // A report runs without the circle of its own, so its answer must not end the wait of request
    // 0.
    http.sendPostMsg("http://rep", "", E_QY_REPORT);
    answer(1, R"({"status": 0})");
    EXPECT_TRUE(http.circle.isShown()) << "the sign-in still waits";
    answer(0, R"({"status": 0, "data": {"token": "abc"}})");
    EXPECT_FALSE(http.circle.isShown());
    http.sendPostMsg("http://acct/auth1/refresh_token", "", E_QY_MSG_REFRESH_TOKEN);
    answer(2, R"({"status": 4009, "message": "no"})");
    EXPECT_THAT(seen, ElementsAre("in abc", "refused"));
    EXPECT_EQ(toast(), "no");

    http.sendPostMsg("http://acct/user/login", "", E_QY_MSG_LOGIN);
    answer(3, R"({"status": "error", "message": "busy"})");
    EXPECT_EQ(seen.size(), 2U) << "a status that is no number is no success";
    EXPECT_EQ(toast(), "busy");

    http.sendPostMsg("http://acct/auth1/refresh_token", "", E_QY_MSG_REFRESH_TOKEN);
    answer(4, R"({"status": 4009})");
    EXPECT_EQ(seen.back(), "refused") << "without a message, too";
    EXPECT_EQ(seen.size(), 3U);
    EXPECT_EQ(toast(), getStringTable(21000));
}

TEST_F(HttpMsgHandler, ARefusalByStatusTellsWhy) {
    platform::NetworkLoop loop;
    platform::WebServerEvents events;
    events.requested = [](const std::shared_ptr<platform::HttpExchange>& asked) {
        // The code 401 says failure, but the reason stands in the body, which has to be read all
        // the same.
        asked->answer(R"({"status": 7, "message": "账号已冻结"})", 401);
    };
    const platform::WebServer server(loop, std::move(events));
    platform::HttpClient client(loop);
    qyHttpMsgHandler overNetwork(sendWith(client));
    const std::string host = fmt::format("http://127.0.0.1:{}", server.port());
    overNetwork.sendPostMsg(host + "/user/login", "", E_QY_MSG_LOGIN);
    // Client and server share this loop, so nothing moves unless it is turned. The count ends the
    // test even when no answer comes.
    for (int i = 0; i < 100 && overNetwork.circle.isShown(); ++i) loop.wait(0.1);
    EXPECT_EQ(toast(), "账号已冻结");
}

TEST_F(HttpMsgHandler, OnlyWhatWasAskedForLastIsAnswered) {
    std::vector<std::string> seen;
    http.agreed[E_QY_MSG_LOGIN] = [&](const Value& data) { seen.push_back(data["token"].text()); };
    http.answers[MSG_ID::AS_RoleInfo_Ack] = [&](const Value& msg) { seen.push_back(msg["Ret"].text()); };
    const auto role = [](const char* name) {
        return fmt::format(R"({{"Header": {{"MsgID": "AS_RoleInfo_Ack"}}, "Msg": {{"Ret": "{}"}}}})", name);
    };
    // These four become requests 0 to 3. The second of each pair differs in content from the
    // first, so it is sent though the first still waits.
    http.sendPostMsg("http://acct/user/login", "account=a", E_QY_MSG_LOGIN);
    http.sendPostMsg("http://acct/user/login", "account=b", E_QY_MSG_LOGIN);
    http.packMsg(Value::record({{"Guid", "a"}}), MSG_ID::AS_RoleInfo_Req, "http://area/");
    http.packMsg(Value::record({{"Guid", "b"}}), MSG_ID::AS_RoleInfo_Req, "http://area/");
    answer(1, R"({"status": 0, "data": {"token": "b"}})");
    answer(0, R"({"status": 0, "data": {"token": "a"}})");
    answer(3, role("b"));
    answer(2, role("a"));
    EXPECT_THAT(seen, ElementsAre("b", "b"));

    http.sendPostMsg("http://acct/user/login", "account=c", E_QY_MSG_LOGIN);
    http.forget();
    EXPECT_FALSE(http.circle.isShown());
    // A lost answer would otherwise bring up a toast, as it does for a request that is still
    // wanted.
    answer(4, std::nullopt);
    EXPECT_EQ(toast(), "") << "nobody waits for it";
}

}  // namespace
