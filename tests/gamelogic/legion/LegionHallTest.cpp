/*
 * Tests the screens of a legion from three sides: finding, joining or founding one, living in its
 * town, and the texts that qyLegionHelp makes. WithoutLegion takes the player out of the legion
 * before the game is entered, whereas LegionTown keeps the veteran's legion and sets it up through
 * visit(). Server state is changed through kLegion, and the client learns of it by a request or by
 * data handed straight to its handler. The checks then compare windows, toasts, sent requests and
 * the diamonds in g_GameData. The LegionHelp tests call plain functions and need no running game.
 */
#include "base/data/Json.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/legionCooling.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/net/onTheseTerms.h"
#include "localserver/Cast.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "protocol/Frame.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/records/PlayerLineUp.h"
#include "testbed/combat/decideBattle.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

// The client's balance, which follows the server's only after an answer, so tests rest before they
// compare.
double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

/// Of the members that stand or walk on the grounds.
int countMembers() {
    int count = 0;
    // A hidden child adds 0, so an avatar that is kept but not shown isn't counted.
    for (const auto& avatar : Traveller::find("memberLayer")->children()) count += avatar->isVisible();
    return count;
}

// --- for who has no legion ---------------------------------------------------------------------------------

/// A veteran who belongs to no legion.
class WithoutLegion : public InGame {
protected:
    void SetUp() override {
        // Set before enterGame, so that the role has already left when the client first hears of
        // it. Leaving starts a wait for the next legion, which endJoinCooling lifts; otherwise
        // applying and founding would be held up in every test.
        game.switches().prepareRole = [](Role& role) {
            leaveLegion(role);
            endJoinCooling(role);
        };
        game.enterGame(Start::Veteran);
        showLegionNoWnd();
        player.rest(0.5);
    }
    // With choosesIcon false no flag is picked, which is one of the refusals under test. The rest
    // at the end gives the server time to answer.
    void found(std::string_view name, bool choosesIcon = true) {
        showLegionCreateWnd();
        if (choosesIcon) {
            player.tap("btnIcon");
            player.tapRow(0);
        }
        player.type("edName", name);
        player.tap("btnCreate");
        player.rest(0.5);
    }
};

TEST_F(WithoutLegion, PagesEndAtTheirEndsAndAFindReplacesThem) {
    // The single request counted here comes from opening the window: on the first page btnPrevious
    // sends nothing.
    player.tap("btnPrevious");
    EXPECT_THAT(game.sent(WS_Legion_PageList_Req), SizeIs(1));
    player.tap("btnNext");
    player.rest(0.3);
    // Page 2 is the last, so this second tap sends nothing and the total stays at 2, one for each
    // page.
    player.tap("btnNext");
    player.rest(0.3);
    EXPECT_EQ(player.read("lbPage"), "2/2");
    EXPECT_THAT(game.sent(WS_Legion_PageList_Req), SizeIs(2));

    // A name of blanks isn't searched for, so no request goes out.
    player.type("edName", "  ");
    player.tap("btnSearch");
    EXPECT_THAT(game.sent(WS_Legion_Search_Req), IsEmpty());
    // A search without a result leaves the old rows in place, yet btnQuickJoin is gone.
    const int before = player.countRows();
    player.type("edName", "无此军团");
    player.tap("btnSearch");
    player.rest(0.3);
    EXPECT_EQ(player.toast(), getStringTable(10058));
    EXPECT_EQ(player.countRows(), before);
    EXPECT_FALSE(player.find("btnQuickJoin"));
}

TEST_F(WithoutLegion, ALegionThatAsksFirstLetsThePlayerWait) {
    player.type("edName", "陷阵营");
    player.tap("btnSearch");
    player.rest(0.3);
    player.tap("btnApply");
    player.rest(0.3);
    EXPECT_EQ(player.toast(), getStringTable(10059));
    EXPECT_TRUE(player.seesWindow("qyLegionNoWnd"));
    // While the application waits, two more windows are opened on top, so that the admission has
    // three windows to close before the town shows.
    player.tap("btnCreate");
    player.tap("btnIcon");
    player.waitForWindow("qyLegionScene", 30);
    for (const char* window : {"qyLegionNoWnd", "qyLegionNoCreateWnd", "qyLegionIconSelWnd"})
        EXPECT_FALSE(player.seesWindow(window)) << window;
    EXPECT_EQ(kLegion.of(game.role()).LegionName, "陷阵营");
}

TEST_F(WithoutLegion, ALegionsLongIdGoesBackWithAllItsDigits) {
    // The id is larger than 2^53, up to which a double holds every whole number. Read as a double
    // it would end in 768 instead of 789, and the application would name another legion.
    game.switches().replaceNext =
        writeFrame(WS_Legion_Search_Ack,
                   *readJson(R"({"RetData": {"LegionList": [{"LegionId": 1234567890123456789}]}})"));
    player.type("edName", "陷阵营");
    player.tap("btnSearch");
    player.rest(0.5);
    player.tap("btnApply");
    EXPECT_EQ(game.sent(WS_Legion_Apply_Req).back()["LegionId"].text(), "1234567890123456789");
}

TEST_F(WithoutLegion, WhatStandsInTheWayOfAFoundingIsTold) {
    found("无双！");
    EXPECT_EQ(player.toast(), getStringTable(10248));
    found("无旗", false);
    EXPECT_EQ(player.toast(), getStringTable(10231));
    // Lowered in the client's data alone, so the refusal is the client's own. The empty list of
    // requests below confirms that none of the three attempts reached the server.
    g_GameData.BaseInfo.VipLevel = 4;
    found("无双");
    EXPECT_EQ(player.toast(), getStringTable(10074) + "（需要VIP5）");
    EXPECT_THAT(game.sent(WS_Legion_Create_Req), IsEmpty());
    // Back to the server's level, since the next attempts have to get through to it.
    g_GameData.BaseInfo.VipLevel = game.role().game.BaseInfo.VipLevel;

    const double before = diamonds();
    // That a name is taken turns up only at the server: the window stays open for another try and
    // no diamonds are spent.
    found("虎豹骑");
    EXPECT_TRUE(player.seesWindow("qyLegionNoCreateWnd")) << "another legion bears the name";
    EXPECT_EQ(diamonds(), before);
    // The blanks around the name are cut off before founding, as getLegionName shows.
    found(" 无双 ");
    player.waitForWindow("qyLegionScene");
    EXPECT_EQ(diamonds(), before - 1000);
    EXPECT_EQ(g_Self->kLegionHandler->getLegionName(), "无双");
}

TEST_F(WithoutLegion, WaitingEndsForDiamondsOnce) {
    // Gives the player a legion to leave. This time endJoinCooling isn't called, so the wait stays
    // in force.
    kLegion.of(game.role()).LegionId = 1;
    leaveLegion(game.role());
    // Hands the new state to the client by hand, because it changed on the server without a
    // message.
    g_GameData.store("LegionInfo", toValue(legionInfo(game.role())));
    player.tap("btnCreate");
    EXPECT_TRUE(player.seesWindow("qyLegionJoinCdClearWnd")) << "founders wait as well";
    showLegionJoinCdClearWnd.hide();
    showLegionCreateWnd.hide();
    // Applying during the wait opens the box with btnClear instead of sending a request.
    player.tap("btnApply");
    EXPECT_THAT(game.sent(WS_Legion_Apply_Req), IsEmpty());
    const double before = diamonds();
    player.tap("btnClear");
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before - 300);
    // Sent past the window a second time. With no wait left to clear, the server must not take
    // another 300.
    onTheseTerms(request::WS_Legion_ClearJoinCD())();
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before - 300);
    player.tap("btnQuickJoin");
    player.waitForWindow("qyLegionScene");
}

TEST_F(WithoutLegion, TheCoolingBoxClosesWhenTheTimeIsUp) {
    // 25 × 3600 + 61 seconds are 1 day, 1 hour, 1 minute and 1 second, of which the two largest
    // units are shown.
    showLegionJoinCdClearWnd(25 * 3600 + 61, CoolingToRename);
    EXPECT_EQ(player.read("lbTime"), "1天1小时");
    EXPECT_EQ(player.read("lbCost"), "1000");
    showLegionJoinCdClearWnd(2, CoolingToJoin);
    player.rest(4);
    EXPECT_FALSE(player.seesWindow("qyLegionJoinCdClearWnd"));
    // Leaving has no time to run down, so 0 seconds must not close the box as the end of a wait
    // does.
    showLegionJoinCdClearWnd(0, Leaving);
    player.rest(2);
    EXPECT_EQ(player.read("lbHours") + " " + player.read("lbQuitCost"), "20 300");
}

// --- the town ----------------------------------------------------------------------------------------------

struct LegionTown : AsVeteran {
    /// With a legion of that level, of which the player is the leader or a plain member.
    void visit(int level, bool leads = true) {
        Legion& legion = kLegion.of(game.role());
        // Leadership is only ever given away here: with leads true, LeaderId stays as the
        // veteran's start sets it.
        if (!leads) legion.LeaderId = legion.Members.front().PlayerId;
        // The server's record is changed first, because the detail handed to the client is built
        // from it.
        for (LegionTech& tech : legion.Techs) tech.Level = level;
        g_Self->kLegionHandler->updateLegionDetail(toValue(legionDetail(game.role())));
        showLegionSceneWnd();
        player.rest(0.5);
    }
    // Replaces the client's members with count invented ones, numbered from 9000. Number 9000
    // leads and 9001 to 9003 advise, even when count is too small to include them. The event comes
    // last, so that the town finds both the offices and the list when it redraws.
    static void tellMembers(int count) {
        Value members = Value::list();
        for (int i = 0; i < count; ++i)
            members.changeItems().push_back(Value::record(
                {{"PlayerBaseInfo",
                  Value::record({{"PlayerId", 9000 + i}, {"RoleName", "将士"}, {"HeadId", 2002}})}}));
        auto& legion = *g_Self->kLegionHandler;
        legion.updateLegionManagerInfo(
            Value::record({{"LeaderId", 9000}, {"Adviser", Value::list({9001, 9002, 9003})}}));
        legion.updateLegionMemberDetail(Value::record({{"MemberList", members}}));
        g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionMemberDetailAck);
    }
};

TEST_F(LegionTown, ShowsEightWalkersBesideItsLeaders) {
    visit(8);
    tellMembers(30);
    // 11 are the eight walkers and three leaders, although tellMembers gives four members an
    // office.
    EXPECT_EQ(countMembers(), 11);
    player.rest(20);
    tellMembers(1);
    EXPECT_EQ(countMembers(), 1);
    // Closing and reopening must not bring back avatars of the 30 members told before.
    showLegionSceneWnd.hide();
    player.rest(1);
    showLegionSceneWnd();
    player.rest(1);
    EXPECT_EQ(countMembers(), 1);
}

TEST_F(LegionTown, BuildingsOpenWithTheLegionsLevel) {
    visit(2);
    player.tap("boss/btnTouch");
    EXPECT_EQ(player.toast(), "军团3级开启");
    visit(1);
    player.tap("btnRed");
    EXPECT_EQ(player.toast(), "2级军团开启");
    // A grey button still takes the tap, or the toast with the needed level could not appear.
    EXPECT_TRUE(player.find("btnRed")->isGrey());
}

TEST_F(LegionTown, TheWarsBuildingShowsAndOpensThePresentPhase) {
    visit(8);
    const double now = serverNow();
    g_GameData.store("LegionWarBaseInfo", Value::record({{"State", ELegionWarState::Apply},
                                                         {"ApplyForceId", 1101},
                                                         {"ApplyEndTm", now + 600}}));
    player.rest(1.2);
    EXPECT_EQ(player.read("war/lbName"), getStringTable(11533));
    // 600 seconds remain until ApplyEndTm, and the building counts 3600 more: 600 + 3600 = 4200.
    EXPECT_EQ(player.read("war/lbTime"), qyUtil::TimeMainBtn(4200));
    player.tap("war/btnTouch");
    EXPECT_THAT(game.sent(WS_LegionWar_ApplyList_Req), SizeIs(1));
    EXPECT_FALSE(g_Self->kLegionWarHandler->firstFight) << "the fighting calls all the same";
}

TEST_F(LegionTown, ADuelWithAMemberLeadsBackToIt) {
    visit(8);
    const GameData& member = *membersOf(castLegions().front()).back();
    // The town is closed before the duel, so btnReturn has to open it again and can't merely
    // uncover it.
    showLegionSceneWnd.hide();
    showEmbattleLegionMem(PlayerLineUp{readAs<PlayerInfo>(toValue(playerCard(member))), shownLineUp(member)});
    winBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyLegionScene");
}

TEST_F(LegionTown, WhoIsExpelledDuringADuelComesBackToTheCity) {
    visit(8);
    // Emptying the server's record expels the player. The client hears of it only through the
    // request below, while the town is closed, so the refusal has to come when the town is opened.
    kLegion.of(game.role()) = {};
    showLegionSceneWnd.hide();
    ask::WS_Legion_GetSelfInfo_Req();
    player.rest(1);
    showLegionSceneWnd();
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyLegionScene"));
    EXPECT_TRUE(player.seesWindow("qyMainWnd"));
}

TEST_F(LegionTown, WhoIsAdmittedOrComesInAppearsAtOnce) {
    visit(8);
    const int members = countMembers();
    // This window lies over the town, whose avatars countMembers() goes on counting underneath.
    showLegionMemberWnd();
    player.tap("tab2");
    player.rest(0.5);
    player.tapRow(0, "btnAccept");
    player.rest(0.5);
    EXPECT_EQ(countMembers(), members + 1);

    player.tap("tab1");
    player.rest(0.5);
    Legion& legion = kLegion.of(game.role());
    // Adds a member on the server without any act of the player, as when someone else lets them
    // in. The request for the data then has to bring the change to both the town and the list.
    legion.Members.push_back({.PlayerId = legion.Applicants.back()});
    ask::WS_Legion_GetData_Req();
    player.rest(0.5);
    EXPECT_EQ(countMembers(), members + 2);
    EXPECT_EQ(player.countRows(), members + 2);
}

TEST_F(LegionTown, OnlyLeadersChangeFlagAndSignature) {
    visit(8, false);
    player.rest(3);
    EXPECT_FALSE(player.find("lbSignature"));
    player.tap("btnSign");
    EXPECT_TRUE(player.find("lbSignature"));
    // A plain member may read the signature, but a tap on the flag opens nothing.
    player.tap("btnIcon");
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyLegionChangeIcon"));

    // Both requests go out past the windows, so here it is the server that has to refuse them and
    // leave diamonds and signature alone.
    const double before = diamonds();
    onTheseTerms(request::WS_Legion_IconChange(1006))();
    ask::WS_LegionManage_Signature_Req("换我来");
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before);
    EXPECT_NE(kLegion.of(game.role()).Signature, "换我来");
}

TEST_F(LegionTown, OffersEveryFlagButItsOwnAndWantsAChoice) {
    visit(8);
    showChangeLegionIconWnd();
    EXPECT_EQ(player.countRows(), 7);
    // Nothing is chosen yet, so the window answers with the same text as a founding without a flag
    // and sends no request.
    player.tap("btnSure");
    EXPECT_EQ(player.toast(), getStringTable(10231));
    EXPECT_THAT(game.sent(WS_Legion_IconChange_Req), IsEmpty());
}

TEST_F(LegionTown, AForbiddenSignatureStaysInItsBox) {
    visit(8);
    showChangeLegionSignWnd();
    // Sets the text directly in the box. The quotation marks are what gets refused, and the text
    // must remain there to be corrected.
    static_cast<EditBox*>(player.find("edSign"))->setText("说\"不\"");
    player.tap("btnSure");
    EXPECT_EQ(player.toast(), getStringTable(10129));
    EXPECT_EQ(player.read("edSign"), "说\"不\"");
}

TEST_F(LegionTown, WhoIsExpelledLeavesIt) {
    visit(8);
    kLegion.of(game.role()) = {};
    // The town is open when the news arrives, so it has to close by itself.
    ask::WS_Legion_GetSelfInfo_Req();
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyLegionScene"));
}

TEST_F(LegionTown, WhoComesBackMeetsItsPresentMembers) {
    visit(8);
    // Leaves a list of one invented member with the client. If it outlived leaving and joining,
    // the count at the end would be 1 instead of the server's number.
    tellMembers(1);
    leaveLegion(game.role());
    ask::WS_Legion_GetSelfInfo_Req();
    player.rest(1);
    joinLegion(game.role(), castLegions().front());
    ask::WS_Legion_GetSelfInfo_Req();
    player.rest(0.5);
    showLegionSceneWnd();
    player.rest(1);
    EXPECT_EQ(countMembers(), static_cast<int>(kLegion.of(game.role()).Members.size()));
}

// --- what all of its screens say ---------------------------------------------------------------------------

TEST(LegionHelp, BringsLimitsIntoTheirBounds) {
    using namespace qyLegionHelp;
    // Joins text and value into one string, so that each case checks both at once.
    const auto level = [](std::optional<int> wanted) {
        const Limit limit = getLimitedLevel(wanted);
        return fmt::format("{} {}", limit.text, limit.value);
    };
    const std::string any = getStringTable(10747) + " 1";
    // No wish and 0 both become the lowest value 1 with the text for any level. At the other end,
    // 61 is brought down to 60 but gets a text of its own.
    EXPECT_EQ(level({}), any);
    EXPECT_EQ(level(0), any);
    EXPECT_EQ(level(1), "1级可加入 1");
    EXPECT_EQ(level(60), "60级可加入 60");
    EXPECT_EQ(level(61), getStringTable(10748) + " 60");
    EXPECT_EQ(getLimitedType(0).value, 1);
    EXPECT_EQ(getLimitedType(3).text, getStringTable(10739));
}

TEST(LegionHelp, TellsWhatHappened) {
    // Type is passed as a Value, so that it can arrive as the text "6" or the number 6; both must
    // read alike.
    const auto entry = [](const Value& type, int currency) {
        return readAs<LegionLogEntry>(
            Value::record({{"Type", type}, {"RoleName", "张飞"}, {"Value", 100000}, {"VType", currency}}));
    };
    EXPECT_EQ(qyLegionHelp::getLogDesc(entry("6", 1)), "张飞捐献了100000金币");
    EXPECT_EQ(qyLegionHelp::getLogDesc(entry(6, 2)), "张飞捐献了100000钻石");
    EXPECT_EQ(qyLegionHelp::getLogDesc(entry(99, 1)), "");
    EXPECT_EQ(qyLegionHelp::getLogDesc({}), "nil");
    EXPECT_EQ(qyLegionHelp::getPartyLogDesc(entry(8, 0)), "张飞参加了军团宴会，获得了双倍奖励");
    // 15 is the last level with a maximum. Beyond it the answer is 0, which a bar has to take as
    // having no end.
    EXPECT_EQ(qyLegionHelp::getLegionMaxExp(15), 160000);
    EXPECT_EQ(qyLegionHelp::getLegionMaxExp(16), 0);
}

}  // namespace
