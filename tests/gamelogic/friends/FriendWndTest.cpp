/*
 * Walks through the windows around friends: the list with its gifts, applying, searching, the log,
 * duels and friend bosses. Many tests write the wanted state straight into the client's data and
 * send Event_UpdateFriendsAck, because the window redraws on that event and not on the write.
 * Failures are prepared with game.switches() just before the request that they are meant for.
 * Refusals are checked from two sides: the toast that the player reads and the count of messages
 * that went out.
 */
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/FriendBoss.h"
#include "protocol/records/Friendship.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/formation/FormationEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

class FriendWnd : public AsVeteran {
protected:
    static qyFriendHandler& friends() { return *g_Self->kFriendHandler; }
    void open(std::string_view tab = "tab1") {
        showFriendWnd();
        player.tap(tab);
        player.rest(0.5);
    }
};

// The window opens as the result of the tap that asked for the data. If that request is refused,
// data that arrives later for another reason must not open it.
TEST_F(FriendWnd, OpensWithTheFriendsOrNotAtAll) {
    friends().frienddata.reset();
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("menuFriend");
    player.rest(1);
    ask::WS_Friends_GetData_Req();
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyFriendWnd")) << "the player has gone on to something else";
    // Emptied again, so that the second tap can't open the window with what the request above has
    // brought.
    friends().frienddata.reset();
    player.tap("menuFriend");
    player.waitForWindow("qyFriendWnd");
}

TEST_F(FriendWnd, WhoHasNoFriendYetMayInviteSomebody) {
    open();
    // Has to come after open(), and only the client's list is cleared. The event then makes the
    // window draw the empty list.
    friends().frienddata->FriendsList.clear();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateFriendsAck);
    EXPECT_TRUE(player.seesText("还没有好友，去“推荐”里看看吧"));
    player.tap("btnInvite");
    player.rest(0.5);
    EXPECT_TRUE(player.seesWindow("qyInviteWnd"));
}

TEST_F(FriendWnd, GivesNothingOnceTheDaysPointsAreThere) {
    // 200 of 200 points are reached before the window opens, so both buttons are refused by the
    // client and no message leaves.
    friends().updateFriendsBaseInfo(Value::record({{"FriendPointCount", 200}, {"FriendPointMax", 200}}));
    open();
    for (const bool all : {false, true}) {
        all ? player.tap("btnGiveAll") : player.tapRow(0, "btnGive");
        EXPECT_EQ(player.toast(), getStringTable(10189));
        // Lets the toast pass. Both rounds expect the same words, so the second could otherwise
        // read the toast of the first.
        player.rest(3);
    }
    EXPECT_THAT(game.sent(WS_Friends_GiveFriendPoint_Req), IsEmpty());
    EXPECT_THAT(game.sent(WS_Friends_GiveFriendPointAll_Req), IsEmpty());
}

TEST_F(FriendWnd, ARowShowsWhatIsLeftToGiveAndToGet) {
    Friendship& first = friends().frienddata.value().FriendsList.front().FriendsBaseData;
    const auto show = [&](EFriendGift gift, int given) {
        // Assigns the whole record, so the fields that aren't named fall back to their defaults
        // and nothing of the previous case remains.
        first = {.GiveFriendPoint = given, .GetFriendPoint = gift};
        g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateFriendsAck);
        Node& row = player.row(0);
        const auto& get = *row.find<Button>("btnGet");
        const auto& give = *row.find<Button>("btnGive");
        return std::tuple(get.isVisible(), get.isEnabled(), give.isEnabled());
    };
    open();
    // The order is: get is visible, get is enabled, give is enabled. A gift already taken keeps
    // its button in view but disabled, no gift hides it, and a waiting one enables it, independent
    // of giving.
    EXPECT_EQ(show(EFriendGift::Taken, 1), std::tuple(true, false, false));
    EXPECT_EQ(show(EFriendGift::None, 0), std::tuple(false, false, true));
    EXPECT_EQ(show(EFriendGift::Waiting, 0), std::tuple(true, true, true));
}

TEST_F(FriendWnd, WhoCouldNotBeAskedCanBeAskedAgain) {
    open("tab5");
    // Counts for one request only: the first application is refused and the second goes through.
    // Both were sent, which makes 2, and the button is disabled only after the one that succeeded.
    game.switches().refuseNext = EErrorCode::FriendsFull;
    player.tapRow(0, "btnAdd");
    EXPECT_EQ(player.toast(), "您的好友已满！[26101]");
    player.tapRow(0, "btnAdd");
    player.rest(0.5);
    EXPECT_THAT(game.sent(WS_Friends_Apply_Req), SizeIs(2));
    EXPECT_FALSE(player.row(0).find<Button>("btnAdd")->isEnabled());

    player.rest(3);
    const ToldId known = friends().friends().front().id();
    // Somebody who is a friend already is turned away before anything is sent, so the count stays
    // at 2.
    ask::WS_Friends_Apply_Req(known);
    EXPECT_EQ(player.toast(), "已经是好友");
    EXPECT_THAT(game.sent(WS_Friends_Apply_Req), SizeIs(2));
}

TEST_F(FriendWnd, SearchesOnlyForANameAndSaysWhenNobodyHasIt) {
    open("tab4");
    EXPECT_TRUE(player.seesText("寻找志同道合的主公")) << "what to do here";
    // Blanks alone count as no name, so no search is sent.
    player.type("edName", "   ");
    player.tap("btnSearch");
    player.rest(0.5);
    EXPECT_THAT(game.sent(WS_Friends_Search_Req), IsEmpty());
    player.type("edName", "江东");
    player.tap("btnSearch");
    player.rest(0.5);
    EXPECT_GT(player.countRows(), 0);
    player.type("edName", "查无此人");
    player.tap("btnSearch");
    player.rest(0.5);
    EXPECT_EQ(player.toast(), "没有此玩家");
    // The rows of the search before must be gone, not just left standing under the toast.
    EXPECT_EQ(player.countRows(), 0);
}

// Of five entries the log shows the first, third and fourth in the order of the list. 99 has no
// words and takes up no line, and the fifth isn't among the three.
TEST_F(FriendWnd, TheLogTellsOfTheLastThreeThatHaveWords) {
    // A copy, so the new name and the deeds stay out of the friend list itself.
    FriendEntry entry = friends().friends().front();
    entry.PlayerBaseInfo.RoleName = "曹操";
    const ToldId other = entry.id();
    // The times of the entries lack the time zone difference that serverNow() includes, so it is
    // taken off here.
    const auto now = static_cast<std::int64_t>(serverNow() - g_Self->kTimeHandler->getTimeZoneDelt());
    const ToldId own = g_Self->getPlayerId();
    // 90 minutes are cut down to whole hours and read as 1 hour ago. The entry that lies 60
    // seconds in the future reads as just now instead of giving a negative time.
    entry.ActionList = {{own, 1, now - 90 * 60, 1},
                        {own, 99, now, 1},
                        {other, kFriendDuel, now, 0},
                        {other, 5, now + 60, 10},
                        {own, 2, now, 1}};
    showFriendJiohuWnd(entry);
    player.rest(0.5);
    EXPECT_EQ(player.read("log.1"), "1小时前 你戳了戳曹操，友好度+1");
    EXPECT_EQ(player.read("log.2"), "曹操与你进行了切磋，惜败而归");
    EXPECT_EQ(player.read("log.3"), "刚刚 曹操送给你一束鲜花，友好度+10");
}

TEST_F(FriendWnd, ALostAnswerOffersNothingASecondTime) {
    open("tab2");
    player.tapRow(0, "btnInteract");
    player.rest(0.5);
    // Breaks the connection at the next request, the action itself. The window then has to show
    // what the server knows, and the list must agree when the player goes back to it.
    game.switches().hangUpNext = true;
    player.tap("action.1/btnAction");
    player.waitFor("the friend as the server knows them", [&] { return player.find("lbDone"); });
    player.pressBack();
    EXPECT_EQ(player.readRow(5, "btnInteract"), "已互动");
}

TEST_F(FriendWnd, WhoeverDoesNotFightComesBackToWhereTheyMet) {
    const ToldId known = friends().friends().front().id();
    // The lambdas capture nothing, which is what lets them turn into plain function pointers.
    const std::pair<void (*)(), std::string> places[] = {{[] { showFriendWnd(); }, "qyFriendWnd"},
                                                         {[] { showChat(); }, "qyChatWnd"},
                                                         {[] { showRankListWnd(); }, "qyRankListWnd"}};
    // This open is the function from the pair and hides the one of the fixture.
    for (const auto& [open, place] : places) {
        open();
        ask::WS_Player_Formation_Req(known, EFormationTip::Friend);
        player.tap("btnDuel");
        player.waitForWindow("qyEmbattleWnd");
        EXPECT_FALSE(player.seesWindow(place));
        player.pressBack();
        player.waitForWindow(place);
        // Closes the place itself, so the next round doesn't find it still open.
        player.pressBack();
    }
}

TEST_F(FriendWnd, ABossIsFoughtOnlyWhileItCanBe) {
    const auto now = static_cast<std::int64_t>(serverNow());
    FriendBoss boss{.BossRoleId = 901, .RoleHeadIcon = 2002, .BossTid = 902, .BossDegree = 2, .Level = 30};
    boss.EndTm = now + 100;
    boss.TotalFightCount = boss.FightCount = 5;
    // Copied only after the time and the counts are set, so beaten also has its 5 of 5 fights
    // used. Its refusal shows that being defeated is named before the used-up fights.
    FriendBoss beaten = boss, gone = boss;
    beaten.Killed = 1;
    // With no fight used, the time that ran out a second ago is the only reason left to refuse.
    gone.FightCount = 0;
    gone.EndTm = now - 1;
    const std::pair<FriendBoss, std::string> cases[] = {
        {boss, "挑战次数已用完"}, {beaten, "该首领已被击败"}, {gone, "该首领已经离开"}};
    for (const auto& [shown, refusal] : cases) {
        showFriendBossWnd(shown);
        player.tap("btnFight");
        EXPECT_EQ(player.toast(), refusal);
        player.rest(3);
    }
    EXPECT_FALSE(player.seesWindow("qyEmbattleWnd"));
}

// Uses a plain InGame and sets level 5 on the client. The button can still be tapped, but it
// answers with the condition that opens friends and sends no application.
TEST_F(InGame, NobodyIsAskedToBeAFriendBeforeFriendsOpen) {
    g_GameData.BaseInfo.Level = 5;
    PlayerLineUp passerBy;
    passerBy.PlayerTipsInfo =
        readAs<PlayerInfo>(Value::record({{"PlayerId", 77}, {"HeadId", 2001}, {"RoleName", "甲"}}));
    showTipPlayerWnd(passerBy, EFormationTip::Stranger);
    player.tap("btnAddFriend");
    EXPECT_EQ(player.toast(), qyFunHelper::lockOf(EFuncType::Friends));
    EXPECT_THAT(game.sent(WS_Friends_Apply_Req), IsEmpty());
}

}  // namespace
