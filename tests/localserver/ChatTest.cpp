/*
 * Sends chat lines between two or three players on one server and checks who hears them, who is
 * refused and what is kept for somebody who is away. A line goes out as a request, and listeners
 * find it among the notices of their Visitor; hearing a kind of notice also uses up those that
 * have come. Whoever was away gets the lines as one record on coming back. The clock is set by
 * hand, because a speaker has to wait between two ordinary lines.
 */
#include "localserver/ServerTime.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/records/ChatMessage.h"
#include "tables/chat/ChatLimits.h"
#include "tests/Warnings.h"
#include "tests/localserver/TwoPlayers.h"

namespace {

using testing::ElementsAre;

class ChatTest : public TwoPlayersTest {
protected:
    ChatTest() {
        // Puts both exactly at the level from which chat is allowed; one test lowers it by one to
        // see the refusal.
        for (Visitor* player : {&liubei, &caocao}) player->role().game.BaseInfo.VipLevel = kChatVipLevel;
    }
    /// Answers why not; 0 when it was sent.
    static int say(Visitor& speaker, const ChatMessage& message) {
        return speaker.ask(MSG_ID::WS_Chat_Send_Req, toValue(message))["RetCode"].integer();
    }
    static std::vector<std::string> textsHeard(Visitor& listener) {
        std::vector<std::string> texts;
        for (const Value& notice : listener.hear(MSG_ID::WS_Chat_Ntf))
            texts.push_back(notice["RetData"]["ChatMsg"].text());
        return texts;
    }

    ManualServerClock clock;
};

TEST_F(ChatTest, ReachesThoseWhomTheChannelIsFor) {
    // Only liubei is given a legion, so caocao stands outside: he hears nothing of its lines and
    // can't send any.
    kLegion.of(liubei.role()).LegionId = 7;
    // The sender's id and name are filled in falsely on purpose. The server has to replace both
    // with the speaker's own.
    EXPECT_EQ(say(liubei, {.ChatMsg = "to all", .SenderId = caocao.id(), .SenderName = "somebody else"}), 0);
    const std::vector<Value> heard = caocao.hear(MSG_ID::WS_Chat_Ntf);
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(heard[0]["RetData"]["SenderId"].whole(), liubei.id()) << "nobody speaks in another's name";
    EXPECT_EQ(heard[0]["RetData"]["SenderName"].text(), liubei.role().game.BaseInfo.RoleName);
    EXPECT_THAT(textsHeard(liubei), ElementsAre()) << "the speaker's client shows it by itself";

    EXPECT_EQ(say(liubei, {.ChatType = EChatType::ELegion, .ChatMsg = "to the legion"}), 0);
    EXPECT_THAT(textsHeard(caocao), ElementsAre());
    EXPECT_EQ(say(caocao, {.ChatType = EChatType::ELegion, .ChatMsg = "?"}),
              static_cast<int>(EErrorCode::NoLegionToHear));

    EXPECT_EQ(say(caocao, {.ChatType = EChatType::EPrivate, .ChatMsg = "psst", .TargetId = liubei.id()}), 0);
    EXPECT_THAT(textsHeard(liubei), ElementsAre("psst"));
}

TEST_F(ChatTest, WhoLeavesTheirLegionKeepsNoneOfItsLines) {
    joinLegion(liubei.role(), castLegions().front());
    kLegion.of(liubei.role()).LeaderId = 0;
    EXPECT_EQ(say(liubei, {.ChatType = EChatType::ELegion, .ChatMsg = "to the legion"}), 0);
    // Uses up the records told so far, so that the single one counted below comes from leaving the
    // legion.
    liubei.hear(MSG_ID::WS_ChatRecord_Ntf);
    EXPECT_FALSE(liubei.ask(MSG_ID::WS_Legion_Quit_Req, Value::record()).has("RetCode"));
    const std::vector<Value> records = liubei.hear(MSG_ID::WS_ChatRecord_Ntf);
    ASSERT_EQ(records.size(), 1u);
    // The client is sent an empty list, not merely no news, or it would go on showing the old
    // lines.
    EXPECT_EQ(records[0]["RetData"]["ChatLegionRecord"].size(), 0u);
}

TEST_F(ChatTest, RefusesWhoMayNotSpeakYet) {
    EXPECT_EQ(say(liubei, {.ChatMsg = "first"}), 0);
    EXPECT_EQ(say(liubei, {.ChatMsg = "at once"}), static_cast<int>(EErrorCode::CoolingDown));
    // Ten seconds are enough for the next line. The refused one must not reach anybody, as the
    // list of heard texts shows.
    clock.now += 10;
    EXPECT_EQ(say(liubei, {.ChatMsg = "later"}), 0);
    EXPECT_THAT(textsHeard(caocao), ElementsAre("first", "later"));

    caocao.role().game.BaseInfo.VipLevel = kChatVipLevel - 1;
    // Caocao hasn't spoken in this test yet, so the refusal can't come from having to wait.
    EXPECT_NE(say(caocao, {.ChatMsg = "too early"}), 0);
    // Without this pause the refusals below could come from the waiting time and would prove
    // nothing about the texts.
    clock.now += 10;
    EXPECT_NE(say(liubei, {.ChatMsg = " "}), 0);
    EXPECT_NE(say(liubei, {.ChatMsg = "\xE2\x80\x8B"}), 0) << "nothing to be seen";
    EXPECT_NE(say(liubei, {.ChatMsg = std::string(10'000, 'a')}), 0);
    EXPECT_NE(say(liubei, {.ChatType = EChatType::ESystem, .ChatMsg = "I am the system"}), 0);
    EXPECT_THAT(textsHeard(liubei), ElementsAre());
}

TEST_F(ChatTest, HornsAreBoughtAndUsedUp) {
    Wealth& wealth = liubei.role().game.Wealth;
    wealth.set(ECommonAwardType::Horn, 0);
    // A horn costs 10 diamonds: three would need 30 and are refused with 25, while two leave 25 -
    // 20 = 5.
    wealth.set(ECommonAwardType::Diamond, 25);
    const auto buy = [&](int count) {
        return liubei.ask(MSG_ID::WS_Common_BuyHorn_Req, Value::record({{"Count", count}}))["RetCode"]
            .integer();
    };
    EXPECT_EQ(say(liubei, {.ChatMsg = "hear ye", .IsHorn = 1}), static_cast<int>(EErrorCode::NotEnoughItems));
    EXPECT_EQ(buy(3), static_cast<int>(EErrorCode::NotEnoughDiamond));
    // A negative count has to be refused before any reckoning, since its price would be negative
    // too.
    EXPECT_NE(buy(-1), 0);
    EXPECT_EQ(buy(2), 0);
    EXPECT_EQ(liubei.role().game.Wealth[ECommonAwardType::Diamond], 5);

    EXPECT_EQ(say(liubei, {.ChatMsg = "hear ye", .IsHorn = 1}), 0);
    // Sent at the same second as the one before; an ordinary line would be told to cool down here.
    EXPECT_EQ(say(liubei, {.ChatMsg = "hear ye again", .IsHorn = 1}), 0) << "horns needn't wait";
    EXPECT_EQ(liubei.role().game.Wealth[ECommonAwardType::Horn], 0);
    EXPECT_THAT(textsHeard(caocao), ElementsAre("hear ye", "hear ye again"));
}

TEST_F(ChatTest, WhoWasAwayReadsWhatWasSaid) {
    auto sunquan = std::make_unique<Visitor>(*this, "sunquan");
    const ToldId absentId = sunquan->id();
    // Id and ticket are copied while the Visitor still exists. The ticket lets the same player
    // come back later.
    const Value comeBack = sunquan->ticket;
    sunquan.reset();
    say(liubei, {.ChatMsg = "to all"});
    // Sent in the same second as the line to all, and still accepted: the two channels don't hold
    // each other up. A second private line needs the pause below.
    say(liubei, {.ChatType = EChatType::EPrivate, .ChatMsg = "one", .TargetId = absentId});
    clock.now += 10;
    say(liubei, {.ChatType = EChatType::EPrivate, .ChatMsg = "two", .TargetId = absentId});

    int visits = 0;
    // Twice, as long as no request shows that the client has taken it in.
    for (const std::size_t conversations : {1, 1, 0}) {
        // Each round is a new connection with the old ticket, which ends with the round.
        Visitor again(*server, comeBack);
        const std::vector<Value> records = again.hear(MSG_ID::WS_ChatRecord_Ntf);
        ASSERT_EQ(records.size(), 1u);
        const Value& record = records[0]["RetData"];
        EXPECT_EQ(record["ChatWorldRecord"][0]["ChatMsg"].text(), "to all");
        ASSERT_EQ(record["ChatPrivateRecord"].size(), conversations);
        // In the last round no conversation is left to look into.
        if (conversations == 0) break;
        EXPECT_EQ(record["ChatPrivateRecord"][0]["SenderId"].whole(), liubei.id());
        // The newest line stands first in a conversation.
        EXPECT_EQ(record["ChatPrivateRecord"][0]["RecordList"][0]["ChatMsg"].text(), "two");
        EXPECT_EQ(record["ChatPrivateRecord"][0]["RecordList"].size(), 2u);
        clock.now += 10;
        // Only the second visit sends a request after it was told the record. The first leaves
        // without one, so the second is told the same again, and the third finds the private lines
        // gone.
        if (++visits == 2) again.ask(MSG_ID::WS_Common_HeartBeat_Req);
    }
}

TEST_F(ChatTest, ATalkativeFriendDrownsNobodyElsesLine) {
    auto sunquan = std::make_unique<Visitor>(*this, "sunquan");
    const ToldId absentId = sunquan->id();
    const Value comeBack = sunquan->ticket;
    sunquan.reset();
    say(caocao, {.ChatType = EChatType::EPrivate, .ChatMsg = "one", .TargetId = absentId});
    // Runs from 0 to CHAT_MAX_LINE inclusive, which is one line more than a conversation keeps.
    for (int i = 0; i <= CHAT_MAX_LINE; ++i) {
        clock.now += 10;
        say(liubei, {.ChatType = EChatType::EPrivate, .ChatMsg = fmt::format("{}", i), .TargetId = absentId});
    }
    Visitor again(*server, comeBack);
    const Value told = again.hear(MSG_ID::WS_ChatRecord_Ntf).at(0)["RetData"]["ChatPrivateRecord"];
    // The limit holds for each conversation by itself: liubei's is cut to CHAT_MAX_LINE and stands
    // first, being the latest, while caocao's single line survives behind it.
    ASSERT_EQ(told.size(), 2u);
    EXPECT_EQ(told[0]["RecordList"].size(), static_cast<std::size_t>(CHAT_MAX_LINE));
    EXPECT_EQ(told[1]["RecordList"][0]["ChatMsg"].text(), "one");
}

TEST_F(ChatTest, KeepsWhatARequestChangesInBothRolesOrInNone) {
    expectWarning("couldn't be read back");
    auto sunquan = std::make_unique<Visitor>(*this, "sunquan");
    // The role is the server's and outlives the Visitor, so the reference can still be read after
    // the reset.
    Role& absent = sunquan->role();
    const ToldId absentId = sunquan->id();
    sunquan.reset();
    const Value before = absent.document(), speaker = liubei.role().document();
    // A byte of 0xFF never occurs in UTF-8, so a document that holds this line can't be read back.
    const ChatMessage broken{.ChatType = EChatType::EPrivate, .ChatMsg = "\xFF", .TargetId = absentId};
    EXPECT_NE(liubei.handle(MSG_ID::WS_Chat_Send_Req, toValue(broken))["RetCode"].integer(), 0);
    // A private line touches the notes of both players. When one can't be kept, neither role may
    // show a trace of the request.
    EXPECT_TRUE(absent.document() == before);
    EXPECT_TRUE(liubei.role().document() == speaker);
}

}  // namespace
