/*
 * Plays a client against a LocalServer and checks what comes back: the refusal code, the returned
 * data, or whether the connection was closed. Most steps use ask, which hands the answer straight
 * back. Where frames and connections matter, a test passes bytes to receive and then reads what
 * the fixture gathered in heard and counted in closed. A session has to log in before other
 * requests are served, so the tests start with enter(), which the first of them calls only after
 * checking the refusals.
 */
#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "tables/role/RoleEnums.h"
#include "tests/Warnings.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using GameServerTest = LocalServerTest;

TEST_F(GameServerTest, OpensTheGameForTicketsOnly) {
    EXPECT_EQ(refusal(ask("WS_Common_HeartBeat_Req")), EErrorCode::NotLoginGame);
    EXPECT_EQ(refusal(ask("WS_Login_Game_Req", Value::record({{"AccountId", "100001"}, {"Ticket", ""}}))),
              EErrorCode::LoginTicketWrong);

    const Value game = enter();
    EXPECT_NE(game["BaseInfo"]["RoleName"].text(), "") << "no name would start the tutorial";
    EXPECT_GE(game["BaseInfo"]["Level"].integer(), 10);
    EXPECT_GT(game["Formation"]["FV"].number(), 0);
    EXPECT_EQ(game["HeroList"][0]["HeroAttr"].size(), 14u);
    EXPECT_GT(game["GameEnvInfo"]["ServTime"].number(), 0);
}

TEST_F(GameServerTest, SavesALineUpOfOwnedHeroes) {
    enter();
    const auto save = [&](const Value& layout) {
        return ask("WS_Formation_Save_Req", Value::record({{"TechId", 0}, {"GodId", 0}, {"Layout", layout}}));
    };
    // Slots count from 0, so the fifth entry, 2002, is the one read back as Layout[4].
    const Value saved = save(Value::list({2001, 0, 0, 0, 2002, 0, 0, 0, 2004, 0, 0, 0}));
    EXPECT_EQ(saved["RetData"]["Formation"]["Layout"][4].integer(), 2002);

    // The last list has one entry instead of twelve. None of the five has 2002 in slot 4, so the
    // check after the restart would also notice if a refused one had been stored.
    const Value wrong[] = {
        Value::list({2001, 2001, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}),              // twice
        Value::list({3001, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}),                 // not owned
        Value::list({2001, 2002, 2004, 2014, 2009, 2011, 0, 0, 0, 0, 0, 0}),  // six fighters
        Value::list({2001, 0, 0, 0, 0, 0, 0, 0, 0, 2004, 0, 0}),              // a locked slot
        Value::list({2001}),
    };
    for (const Value& layout : wrong) {
        EXPECT_NE(refusal(save(layout)), kServed) << writeJson(layout);
    }

    // The new server shares nothing but the folder with the old one. Session and ticket came from
    // the old one, so the test signs in and connects again before it looks at the role.
    server = std::make_unique<LocalServer>(folder);
    const Value signedIn = post("/user/login", {{"account", "liubei"}, {"password", "taoyuan"}});
    const Value ticket = ticketFor(signedIn)["Msg"];
    session = connect();
    const Value game =
        ask("WS_Login_Game_Req",
            Value::record({{"AccountId", ticket["AccountId"]}, {"Ticket", ticket["Ticket"]}}))["RetData"];
    EXPECT_EQ(game["Formation"]["Layout"][4].integer(), 2002) << "the role wasn't kept";
}

TEST_F(GameServerTest, RefusesWhatItDoesNotOfferOrUnderstand) {
    expectWarning("is no message");
    enter();
    EXPECT_EQ(refusal(ask("WS_ForKing_BuyCombatNum_Req")), EErrorCode::NotOffered);
    EXPECT_EQ(refusal(ask("WS_Nobody_Knows_Req")), EErrorCode::NotOffered);
    // A heartbeat with an empty body is served, so it is the extra field that makes this one
    // illegal.
    EXPECT_EQ(refusal(ask("WS_Common_HeartBeat_Req", Value::record({{"Gold", 100}}))),
              EErrorCode::IllegalRequest);
    EXPECT_EQ(refusal(ask("WS_Common_SetHeadBorderId_Req", Value::record({{"HeadBorderId", 1}}))),
              EErrorCode::NotOwned);
    // Text that is no frame gets no answer at all. The answers to ask don't land in heard, which
    // is why it can be expected empty here.
    server->game().receive(session, "nonsense");
    EXPECT_TRUE(heard.empty());
}

TEST_F(GameServerTest, NamesAPlayerForFreeOnlyOnce) {
    enter();
    const Value first = Value::record({{"AvatarId", MALE_LORD}, {"RoleName", "another"}});
    EXPECT_EQ(refusal(ask("WS_Common_SetFirst_Req", first)), EErrorCode::IllegalRequest);

    // The role that enter() gave has a name already. Once it is emptied the same request is
    // served, and the name it sets makes the next one fail.
    role().game.BaseInfo.RoleName.clear();
    EXPECT_EQ(ask("WS_Common_SetFirst_Req", first)["RetData"]["BaseInfo"]["RoleName"].text(), "another");
    EXPECT_TRUE(ask("WS_Common_SetFirst_Req", first).has("RetCode"));
}

TEST_F(GameServerTest, SendsTheEarlierClientAway) {
    enter();
    const Value ticket =
        ticketFor(post("/user/login", {{"account", "liubei"}, {"password", "taoyuan"}}))["Msg"];
    // The old session is kept, because the last check speaks through it again.
    const auto earlier = std::exchange(session, connect());
    const auto login =
        writeFrame(MSG_ID::WS_Login_Game_Req,
                   Value::record({{"AccountId", ticket["AccountId"]}, {"Ticket", ticket["Ticket"]}}));
    server->game().receive(session, login);
    // The earlier client is told first, so its notice is heard[0].
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_EQ(refusal(heard[0].body), EErrorCode::UserKicked);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(refusal(server->game().handle(earlier, "WS_Common_HeartBeat_Req", Value::record())),
              EErrorCode::NotLoginGame);
}

TEST_F(GameServerTest, FailsOnDemand) {
    enter();
    const std::string beat = writeFrame(MSG_ID::WS_Common_HeartBeat_Req, Value::record());
    server->game().receive(session, beat);
    // Drops the answer to the first beat, so that the counts below start from nothing.
    heard.clear();
    server->game().test.refuseNext = EErrorCode::NotEnoughTili;
    server->game().receive(session, beat);
    EXPECT_EQ(refusal(heard.back().body), EErrorCode::NotEnoughTili);

    server->game().test.dropNext = true;
    server->game().receive(session, beat);
    // Still the one answer from the refusal: the dropped beat added none. Each switch works for a
    // single message, which the last beat shows by being served as usual.
    EXPECT_EQ(heard.size(), 1u);
    server->game().test.hangUpNext = true;
    server->game().receive(session, beat);
    EXPECT_EQ(closed, 1);
    server->game().receive(session, beat);
    EXPECT_TRUE(heard.back().body.has("RetData"));
}

}  // namespace
