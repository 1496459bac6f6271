/*
 * Drives qyWsMsgHandler over a fake connection and a clock that moves only when update() is
 * called. Requests leave through the ask functions, are completed and signed, and end up as frames
 * in line->sent; answer() plays the server. Around this the tests check the circle that covers the
 * screen while answers are due, the sign-in that goes ahead of waiting requests, and how silent or
 * broken lines are given up and opened again. What the handler reports, the fixture gathers in its
 * counters and lists.
 */
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/mail/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/tower/Messages.h"
#include "tests/Warnings.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The other end of the line is the test itself.
class FakeConnection final : public GameConnection {
public:
    // Only notes the address. Whether the line opens or fails is up to the test, through accept()
    // and drop().
    void connect(const std::string& address) override { connects.push_back(address); }
    bool isOpen() const override { return open; }
    // Unpacked at once, so that the tests compare ids and bodies and not text.
    void send(std::string text) override { sent.push_back(*readFrame(text)); }
    // Closing reports like a broken line, so the handler hears of its own closing in the same way
    // as of a loss.
    void close() override { drop(); }

    void accept() {
        // The state changes before the event is raised, because the handler may ask isOpen() or
        // send while it deals with the event.
        open = true;
        events.opened();
    }
    void drop() {
        open = false;
        events.closed("dropped");
    }

    std::vector<std::string> connects;
    std::vector<Frame> sent;
    bool open = false;
};

class WsMsgHandler : public testing::Test {
protected:
    WsMsgHandler() {
        // Read at the moment of the question, so a test can change playing halfway through.
        ws.handlers().isPlaying = [this] { return playing; };
        ws.handlers().reconnectWindow = [this] { ++reconnectWindows; };
        ws.handlers().error = [this](const Value& msg) { errors.push_back(msg["RetCode"].integer()); };
        ws.handlers().answers[MSG_ID::WS_Login_Game_Ack] = [](const Value&) {};
        for (const MessageId id : {MSG_ID::WS_Hero_Upgrade_Ack, MSG_ID::WS_Chat_Send_Ack}) {
            ws.handlers().answers[id] = [this, id](const Value&) { handled.push_back(id); };
        }
    }

    // The handler is global and owns the connection; both end here, and line must not be used
    // afterwards.
    ~WsMsgHandler() override { g_WsMsgHandler.reset(); }

    void answer(MessageId id, const char* body = R"({"RetData": {}})") {
        line->events.received(writeFrame(id, *readJson(body)));
    }
    std::vector<MessageId> sent() const {
        std::vector<MessageId> ids;
        for (const Frame& frame : line->sent) ids.push_back(frame.id);
        return ids;
    }

    // The handler takes ownership; this pointer only lets the test reach its end of the line. It
    // has to stand before ws, which uses it when the members are initialized in order.
    FakeConnection* line = new FakeConnection;
    qyWsMsgHandler& ws =
        *(g_WsMsgHandler = std::make_unique<qyWsMsgHandler>(std::unique_ptr<GameConnection>(line)));
    bool playing = false;
    int reconnectWindows = 0;
    std::vector<int> errors;
    std::vector<MessageId> handled;
};

TEST_F(WsMsgHandler, SendsTheArgumentsUnderTheirNames) {
    line->accept();
    ask::WS_Hero_Xilian_Req(3101, 2);
    ask::WS_Player_Formation_Req(77, 3, "hello", true);

    EXPECT_EQ(line->sent[0].body, Value::record({{"TemplateId", 3101}, {"Type", 2}}));
    // The other arguments are meant for the game itself and don't travel. They are kept with the
    // call, where lastCall() finds them.
    EXPECT_EQ(line->sent[1].body, Value::record({{"PlayerId", 77}}));
    EXPECT_EQ(ws.lastCall(MSG_ID::WS_Player_Formation_Req)["tipParam"].text(), "hello");
    // A request that was never made yields nothing rather than an error.
    EXPECT_TRUE(ws.lastCall(MSG_ID::WS_Mail_Read_Req).isNothing());
}

TEST_F(WsMsgHandler, CompletesAndSignsBeforeSending) {
    line->accept();
    // A step before sending may add to the request, and by returning false it stops the request
    // altogether, as the next one does for player 1.
    ws.handlers().before[MSG_ID::WS_Pata_FightResult_Req] = [](Value& request, const Value&) {
        request.set("Layer", 7);
        return true;
    };
    ws.handlers().before[MSG_ID::WS_Friends_Apply_Req] = [](Value&, const Value& call) {
        return call["PlayerId"].integer() != 1;
    };
    ws.handlers().sign = [](const Value& request) { return "over" + std::to_string(request.size()); };

    ask::WS_Pata_FightResult_Req(12345, 2);
    ask::WS_Friends_Apply_Req(1);
    ws.WS_Chat_SendReq(Value::record({{"ChatMsg", "hi"}}));

    ASSERT_THAT(sent(), ElementsAre(MSG_ID::WS_Pata_FightResult_Req, MSG_ID::WS_Chat_Send_Req));
    // The two arguments and Layer make 3 entries, so signing comes after the step has completed
    // the request, and the signature doesn't count itself.
    EXPECT_EQ(line->sent[0].body["Sign"].text(), "over3");
    EXPECT_EQ(line->sent[1].body["ChatMsg"].text(), "hi");
}

TEST_F(WsMsgHandler, CoversTheScreenUntilEveryAnswerIsThere) {
    expectWarning("WS_Chat_Send_Req goes without the step");
    line->accept();
    ask::WS_Hero_Upgrade_Req(1, 2, 3);
    ask::WS_Chat_Send_Req();
    answer(MSG_ID::WS_Hero_Upgrade_Ack);
    EXPECT_TRUE(ws.circle.isShown());
    // A refusal is an answer too and must free the screen; it was the second of two, so the circle
    // goes only now.
    answer(MSG_ID::WS_Chat_Send_Ack, R"({"RetCode": 4001})");
    EXPECT_FALSE(ws.circle.isShown());

    // Neither of these covers the screen: the first by its nature, the second because it is asked
    // with Cover::Nothing.
    ask::WS_LegionWar_MapInfo_Req();
    ws.ask({MSG_ID::WS_Mail_GetList_Req}, Cover::Nothing);
    EXPECT_FALSE(ws.circle.isShown());

    ask::WS_Mail_GetList_Req();
    // No answer comes, and the cover has to give way once the time is over.
    ws.update(NET_TIMEOUT + 1);
    EXPECT_FALSE(ws.circle.isShown());
}

TEST_F(WsMsgHandler, HandsErrorsAndNonsenseToNoAnswerHandler) {
    expectWarning("is no message");
    line->accept();
    // The code decides: even with data present, a refusal goes to the error handler and not to the
    // one for the answer.
    answer(MSG_ID::WS_Hero_Upgrade_Ack, R"({"RetCode": 4001, "RetData": {}})");
    line->events.received("nonsense");
    EXPECT_THAT(handled, IsEmpty());
    // Just one entry, so the nonsense gave a warning but was not passed on as an error.
    EXPECT_THAT(errors, ElementsAre(4001));
    answer(MSG_ID::WS_Hero_Upgrade_Ack, R"({"RetCode": 0, "RetData": {}})");
    EXPECT_THAT(handled, ElementsAre(MSG_ID::WS_Hero_Upgrade_Ack)) << "0 is no refusal";
}

TEST_F(WsMsgHandler, TakesAnswersForWhatTheyHave) {
    playing = true;
    line->accept();
    // Bodies that are empty, of the wrong kind or with wrong types inside. Each must still reach
    // its handler once, free the screen and leave the line open.
    for (const char* body : {"{}", "null", "[]", R"({"RetData": null})", R"({"RetData": []})",
                             R"({"RetData": {"Wealth": "much", "DataChange": []}})"}) {
        ask::WS_Hero_Upgrade_Req(1, 2, 3);
        answer(MSG_ID::WS_Hero_Upgrade_Ack, body);
        EXPECT_THAT(handled, ElementsAre(MSG_ID::WS_Hero_Upgrade_Ack)) << body;
        EXPECT_FALSE(ws.circle.isShown());
        EXPECT_TRUE(ws.isConnected());
        handled.clear();
    }
}

TEST_F(WsMsgHandler, AnAnswerUnderAnotherNameFreesItsRequest) {
    std::vector<Value> asked;
    ws.handlers().answers[MSG_ID::WS_ActivityOpenSer_GetLegionRank_Ack] = [&](const Value&) {
        // Asked while the answer is being handled, this gives the request that belongs to it, here
        // the 7 of GetRank, although the answer bears the name of GetLegionRank.
        asked.push_back(askedWith()["RankType"]);
    };
    line->accept();
    ask::WS_ActivityOpenSer_GetRank_Req(7);
    answer(MSG_ID::WS_ActivityOpenSer_GetLegionRank_Ack);
    EXPECT_FALSE(ws.circle.isShown());
    EXPECT_THAT(asked, ElementsAre(Value(7)));
}

TEST_F(WsMsgHandler, SignsInFirstAndThenSendsWhatHadToWait) {
    expectWarning("WS_Login_Game_Req goes without the step");
    EXPECT_FALSE(ws.isConnected());
    ws.wsUrl = "ws://127.0.0.1:1";
    ws.needLoginReq = true;
    ws.wsConnect();
    // The line isn't open yet, so this request waits.
    ask::WS_Hero_Upgrade_Req(1, 2, 3);
    line->accept();
    EXPECT_THAT(line->connects, ElementsAre("ws://127.0.0.1:1"));
    // Opening sends the sign-in alone; the waiting request follows only after its answer.
    EXPECT_THAT(sent(), ElementsAre(MSG_ID::WS_Login_Game_Req));

    answer(MSG_ID::WS_Login_Game_Ack);
    EXPECT_THAT(sent(), ElementsAre(MSG_ID::WS_Login_Game_Req, MSG_ID::WS_Hero_Upgrade_Req));
}

TEST_F(WsMsgHandler, ConnectsAgainWhilePlayingAndAsksWhenThatFails) {
    expectWarning("WS_Login_Game_Req goes without the step");
    playing = true;
    ws.needLoginReq = true;
    ws.wsConnect();
    line->accept();
    answer(MSG_ID::WS_Login_Game_Ack);

    ask::WS_Hero_Upgrade_Req(1, 2, 3);
    line->drop();
    // The answer can't come any more, so the screen mustn't stay covered for it.
    EXPECT_FALSE(ws.circle.isShown());
    // Each round waits until the handler connects again, then lets that fail. With the first
    // connection this makes 4, and the window appears after the third failure, not before.
    for (int attempt = 0; attempt < 3; ++attempt) {
        EXPECT_EQ(reconnectWindows, 0);
        ws.update(10);
        line->drop();
    }
    EXPECT_EQ(line->connects.size(), 4u);
    EXPECT_EQ(reconnectWindows, 1);

    // Entering by hand after the window. The upgrade was already on the line when it broke, so it
    // isn't repeated after the sign-in.
    ws.needLoginReq = true;
    ws.wsConnect();
    line->accept();
    answer(MSG_ID::WS_Login_Game_Ack);
    EXPECT_EQ(sent().back(), MSG_ID::WS_Login_Game_Req)
        << "a request that may have been served was sent again";
}

TEST_F(WsMsgHandler, TakesLateAnswersAndSendsNothingTwice) {
    expectWarning("WS_Login_Game_Req goes without the step");
    playing = true;
    line->accept();
    std::vector<Value> answeredCalls;
    ws.handlers().answers[MSG_ID::WS_Hero_Upgrade_Ack] = [&](const Value&) {
        answeredCalls.push_back(ws.lastCall(MSG_ID::WS_Hero_Upgrade_Req)["HeroTid"]);
    };
    ask::WS_Hero_Upgrade_Req(1, 2, 3);
    // Takes the cover away but doesn't forget the request: its answer may still come. Being in the
    // game, the handler also sends a heart beat now.
    ws.update(NET_TIMEOUT + 1);
    EXPECT_FALSE(ws.circle.isShown()) << "the screen is the player's again";
    ask::WS_Hero_Upgrade_Req(1, 2, 3);
    EXPECT_TRUE(ws.circle.isShown());
    ask::WS_Hero_Upgrade_Req(7, 2, 3);
    // The repeated request isn't here, since the same one is still waiting for its answer; it only
    // covers the screen again. The one for hero 7 differs and is sent.
    EXPECT_THAT(sent(), ElementsAre(MSG_ID::WS_Hero_Upgrade_Req, MSG_ID::WS_Common_HeartBeat_Req,
                                    MSG_ID::WS_Hero_Upgrade_Req));
    answer(MSG_ID::WS_Hero_Upgrade_Ack);
    answer(MSG_ID::WS_Hero_Upgrade_Ack);
    EXPECT_THAT(answeredCalls, ElementsAre(Value(1), Value(7))) << "each answer knows its own request";
    EXPECT_FALSE(ws.circle.isShown());

    // Only a line that answers nothing any more is left.
    ask::WS_Hero_Upgrade_Req(1, 2, 3);
    // 28 seconds of silence are borne, and the 2 below make it 30, at which the line is given up.
    for (const double seconds : {14, 14}) {
        ws.update(seconds);
        EXPECT_TRUE(ws.isConnected());
    }
    ws.update(2);
    EXPECT_FALSE(ws.isConnected());
    ws.update(1);
    line->accept();
    EXPECT_EQ(sent().back(), MSG_ID::WS_Login_Game_Req);
    ws.update(30);
    EXPECT_TRUE(ws.isConnected()) << "the largest answer of all may take its time";
    // While the sign-in is awaited more patience applies: 30 seconds were still fine, 41 are too
    // many.
    ws.update(11);
    EXPECT_FALSE(ws.isConnected());
}

TEST_F(WsMsgHandler, ASecondTapDoesNotDropTheWayIntoTheGame) {
    expectWarning("WS_Login_Game_Req goes without the step");
    const auto enter = [this](const char* server) {
        ws.wsUrl = server;
        ws.needLoginReq = true;
        ws.wsConnect();
        EXPECT_TRUE(ws.circle.isShown());
    };
    enter("ws://one");
    ws.update(NET_TIMEOUT + 1);
    // The same server is still being connected to, so the tap covers the screen again but opens no
    // second line. The third tap, during the sign-in, likewise sends no second request.
    enter("ws://one");
    line->accept();
    ws.update(NET_TIMEOUT + 1);
    enter("ws://one");
    answer(MSG_ID::WS_Login_Game_Ack);
    EXPECT_FALSE(ws.circle.isShown());
    EXPECT_THAT(line->connects, ElementsAre("ws://one"));
    EXPECT_THAT(sent(), ElementsAre(MSG_ID::WS_Login_Game_Req));

    line->drop();
    enter("ws://one");
    // Another server replaces the attempt under way, although that one hasn't failed.
    enter("ws://two");
    line->accept();
    answer(MSG_ID::WS_Login_Game_Ack, R"({"RetCode": 4001})");
    // The sign-in was refused, so the same address is now connected to afresh, unlike above. That
    // gives the fourth entry.
    enter("ws://two");
    EXPECT_THAT(line->connects, ElementsAre("ws://one", "ws://one", "ws://two", "ws://two"));
    line->drop();
    EXPECT_FALSE(ws.circle.isShown());
}

TEST_F(WsMsgHandler, LeavesALineThatAnswersNoHeartBeat) {
    line->accept();
    ws.update(100);
    EXPECT_THAT(sent(), IsEmpty()) << "no heart beats before the game";

    playing = true;
    ws.update(100);
    EXPECT_THAT(sent(), ElementsAre(MSG_ID::WS_Common_HeartBeat_Req));
    EXPECT_FALSE(ws.circle.isShown());
    // Even a refusal shows that the line is alive. It outlasts the next 100 seconds, and only
    // another 100 without a word end it.
    answer(MSG_ID::WS_Common_HeartBeat_Ack, R"({"RetCode": 4001})");
    ws.update(100);
    EXPECT_TRUE(ws.isConnected());
    ws.update(100);
    EXPECT_FALSE(ws.isConnected());
}

TEST_F(WsMsgHandler, TellsThePlayerWhenTheGameCannotBeReached) {
    ws.needLoginReq = true;
    ws.wsConnect();
    line->drop();
    // Outside the game there are no silent attempts as there are while playing: the first failure
    // already opens the window.
    EXPECT_EQ(reconnectWindows, 1);
}

}  // namespace
