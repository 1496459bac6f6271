/*
 * Plays the legion windows against the local server: member list, member details, offices, terms
 * for joining and applicants. The fixture sets leader and advisers straight in the client's legion
 * handler, so a test picks the player's own office without asking the server. Tests then open a
 * window, tap, read the screen and look in game.sent for what went out. Where the server's side
 * matters, a switch for the next answer or a change to kLegion comes before the request that
 * should meet it.
 */
#include "base/data/Json.h"
#include "base/text/texts.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/legionCooling.h"
#include "localserver/legion/Legion.h"
#include "protocol/Frame.h"
#include "protocol/legion/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

/// The leader of a legion.
class LegionPeople : public AsVeteran {
protected:
    static qyLegionHandler& legion() { return *g_Self->kLegionHandler; }
    // Tells leader and advisers together, so a call without advisers tells an empty list. With an
    // id such as 1 as leader the player is a plain member.
    static void rule(const ToldId& leader, const Value::List& advisers = {}) {
        legion().updateLegionManagerInfo(Value::record({{"LeaderId", leader}, {"Adviser", advisers}}));
    }
    /// The member in that row of the list.
    const PlayerInfo& member(std::size_t row) {
        // The list is asked for just when none has been loaded, and the rest gives the answer time
        // to arrive. The result refers into the handler's list, so tests that go on to change
        // things keep a copy.
        if (!legion().legionMemberDetail) {
            ask::WS_Legion_GetMembers_Req();
            player.rest(1);
        }
        return legion().members().at(row).PlayerBaseInfo;
    }
};

TEST_F(LegionPeople, TheOwnRowOpensNothing) {
    showLegionMemberWnd();
    player.rest(1);
    player.tapRow(0);
    EXPECT_EQ(player.toast(), "不能查看自己");
    EXPECT_FALSE(showLegionMemInfo.isShown());
}

TEST_F(LegionPeople, InTheTownOfficesFollowWhoIsAppointed) {
    const ToldId own = g_Self->getPlayerId();
    const PlayerInfo heir = member(4);
    const auto leader = [this] {
        for (const NodePtr& each : player.find("memberLayer")->children())
            if (each->isVisible() && player.textOf(each->find("lbOffice")) == getStringTable(texts::Leader))
                return player.textOf(each->find("lbName"));
        return std::string();
    };
    rule(own);
    showLegionSceneWnd();
    player.rest(1);
    ASSERT_EQ(leader(), g_GameData.BaseInfo.RoleName);
    rule(heir.PlayerId);
    // The handler already knows the new leader, but the open window redraws on the event, so it is
    // sent by hand.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionDetailAck);
    EXPECT_EQ(leader(), heir.RoleName);
}

TEST_F(LegionPeople, OnlyHigherOfficesManage) {
    struct Case {
        ELegionOffice own, theirs;
        bool mayManage;
    };
    using enum ELegionOffice;
    const PlayerInfo other = member(4);
    const ToldId own = g_Self->getPlayerId(), id = other.PlayerId;
    for (const Case& c :
         {Case{Leader, Adviser, true}, Case{Adviser, Member, true}, Case{Adviser, Adviser, false},
          Case{Adviser, Leader, false}, Case{Member, Member, false}}) {
        Value::List advisers;
        if (c.own == Adviser) advisers.push_back(own);
        if (c.theirs == Adviser) advisers.push_back(id);
        // 1 leads when neither of the two does. For Adviser against Leader the list holds the
        // player's id and the other's id leads; for Member against Member the list is empty and 1
        // leads.
        rule(c.own == Leader ? own : c.theirs == Leader ? id : 1, advisers);
        showLegionMemInfo(other);
        EXPECT_EQ(player.waitForControl("btnFriend").isVisible(), true);
        EXPECT_EQ(static_cast<Button*>(player.find("btnManage"))->isEnabled(), c.mayManage)
            << static_cast<int>(c.own) << " and " << static_cast<int>(c.theirs);
    }
}

TEST_F(LegionPeople, ChallengesNobodyElseWhileTheLineUpIsMissing) {
    const PlayerInfo first = member(2), second = member(3);
    showLegionMemInfo(first);
    player.rest(1);
    EXPECT_TRUE(player.find("hero.1"));
    // Set after the first line-up has come, so that the refusal meets the request for the second
    // member. The window must then drop the heroes it showed before.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    showLegionMemInfo(second);
    player.rest(1);
    EXPECT_FALSE(player.find("hero.1")) << "those of the first";
    player.tap("btnChallenge");
    EXPECT_FALSE(player.seesWindow("qyEmbattleWnd"));
}

TEST_F(LegionPeople, AnOfficeThatIsHeldIsNotGivenAgain) {
    showLegionMemMgr(member(4));
    player.tap("btnConfirm");
    EXPECT_EQ(player.toast(), "该成员已经是普通成员");
    EXPECT_TRUE(showLegionMemMgr.isShown());
    player.rest(3);
    player.tapRow(0);
    player.tap("btnConfirm");
    EXPECT_FALSE(showLegionMemMgr.isShown());
    // Choosing another office closes the window and leads to a question; answering no must leave
    // the server without a request.
    player.tap("btnNo");
    EXPECT_THAT(game.sent(WS_LegionManage_OfficeSet_Req), IsEmpty());
}

TEST_F(LegionPeople, AnAdviserAppointsNobodyAndSeesWhenTheLeaderMayChange) {
    const PlayerInfo other = member(4);
    rule(1, {g_Self->getPlayerId()});
    // 30 hours are 108000 seconds, shown as one day and six hours.
    legion().legionDetail->ManagerInfo.LeaderChangeCD = static_cast<std::int64_t>(serverNow()) + 30 * 3600;
    showLegionMemMgr(other);
    EXPECT_EQ(player.read("lbCooling"), "剩余时间：1天6小时");
    player.tapRow(0);
    EXPECT_EQ(player.toast(), "只有团长才能任命职位");
    // Both taps bring the same words, so a pause keeps the first toast from passing for the
    // second.
    player.rest(3);
    player.tap("btnConfirm");
    EXPECT_EQ(player.toast(), "只有团长才能任命职位");
    EXPECT_THAT(game.sent(WS_LegionManage_OfficeSet_Req), IsEmpty());
}

TEST_F(LegionPeople, TermsStayWithinTheirBounds) {
    // 0 reads as no limit, yet confirming sends it as level 1.
    legion().legionDetail->LegionBaseInfo.LimitLvl = 0;
    legion().legionDetail->LegionBaseInfo.Confirm = 1;
    showLegionLimitSetWnd();
    EXPECT_EQ(player.read("lbJoinLevel"), "无等级限制");
    player.tap("btnNextType");
    EXPECT_EQ(player.read("lbType"), "需要审批");
    game.switches().refuseNext = EErrorCode::LegionOfficeTooLow;
    player.tap("btnConfirm");
    player.rest(0.5);
    ASSERT_THAT(game.sent(WS_LegionManage_JoinSet_Req), SizeIs(1));
    EXPECT_EQ(game.sent(WS_LegionManage_JoinSet_Req)[0]["LimitLvl"].integer(), 1);
    EXPECT_EQ(game.sent(WS_LegionManage_JoinSet_Req)[0]["Confirm"].integer(), 1);
    EXPECT_TRUE(showLegionLimitSetWnd.isShown()) << "what was chosen isn't lost";

    // 60 is the upper end: one step up stays at 60, one step down gives 59.
    legion().legionDetail->LegionBaseInfo.LimitLvl = 60;
    showLegionLimitSetWnd();
    player.tap("btnNextLevel");
    EXPECT_EQ(player.read("lbJoinLevel"), "60级可加入");
    player.tap("btnPrevLevel");
    EXPECT_EQ(player.read("lbJoinLevel"), "59级可加入");
}

TEST_F(LegionPeople, APlainMemberSeesApplicantsButNoButtonsForAll) {
    showLegionMemberWnd();
    player.rest(1);
    rule(1);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionMemberDetailAck);
    player.tap("btnRename");
    EXPECT_EQ(player.toast(), "只有团长和副团长才能修改");
    player.tap("tab2");
    player.rest(0.5);
    EXPECT_GT(player.countRows(), 0);
    EXPECT_FALSE(player.find("btnRecruit"));
}

TEST_F(LegionPeople, AnApplicantsLongIdGoesBackWithAllItsDigits) {
    showLegionMemberWnd();
    player.rest(0.5);
    // The id is above 2^53, 9007199254740992, past which a double can't hold every whole number,
    // so the last digits would change on the way through one. The answer is replaced before the
    // tap on the tab, which asks for the applicants.
    game.switches().replaceNext = writeFrame(
        WS_Legion_GetApply_Ack,
        *readJson(R"({"RetData": {"LegionApply": [{"PlayerId": 1234567890123456789, "HeadId": 1001}]}})"));
    player.tap("tab2");
    player.rest(0.5);
    player.tapRow(0, "btnAccept");
    EXPECT_EQ(game.sent(WS_LegionManage_ApplyPass_Req).back()["PlayerId"].text(), "1234567890123456789");
}

TEST_F(LegionPeople, AnEmptyAnswerTakesNothingAway) {
    const auto held = [] {
        return fmt::format("{} of level {}: {} members, {} applicants", legion().getLegionName(),
                           legion().getLegionLevel(), legion().members().size(),
                           legion().LegionGetApplyAckData.size());
    };
    member(0);
    ask::WS_Legion_GetApply_Req();
    player.rest(0.5);
    const std::string before = held();
    for (const MessageId request :
         {WS_Legion_GetData_Req, WS_Legion_GetMembers_Req, WS_LegionManage_Signature_Req,
          WS_LegionManage_JoinSet_Req, WS_LegionManage_Kick_Req, WS_LegionManage_ApplyRefuse_Req,
          WS_LegionManage_OfficeSet_Req, WS_Legion_NameChange_Req, WS_Legion_IconChange_Req}) {
        // Each answer arrives with a RetData that has no fields. A handler that read missing
        // fields as defaults would blank the name or empty a list, and held() would differ.
        game.switches().replaceNext =
            writeFrame(answerOf(request), Value::record({{"RetData", Value::record({})}}));
        g_WsMsgHandler->ask({request, Value::record({{"PlayerId", 1}})});  // who is nobody
        player.rest(0.3);
        EXPECT_EQ(held(), before) << messageName(request);
    }
}

TEST_F(LegionPeople, WhoIsSentAwaySeesTheWindowsClose) {
    const PlayerInfo other = member(4);
    showLegionMemberWnd();
    showLegionMemInfo(other);
    showLegionMemMgr(other);
    showChangeLegionIconWnd();
    showLegionWelfare();
    showLegionJoinCdClearWnd(0, Leaving);
    // The legion is taken away at the server alone; the client learns it from the answer to the
    // next request, and that has to close the whole stack of windows.
    kLegion.of(game.role()) = {};
    ask::WS_Legion_GetSelfInfo_Req();
    player.rest(1);
    EXPECT_TRUE(player.seesWindow("qyMainWnd"));
    for (const char* window : {"qyLegionMemberWnd", "qyLegionMemInfoWnd", "qyLegionMemberManage",
                               "qyLegionChangeIcon", "qyLegionWelfareWnd", "qyLegionJoinCdClearWnd"})
        EXPECT_FALSE(player.seesWindow(window)) << window;
}

}  // namespace
