/*
 * Breaks the line just as the server deals with a request, lets the client reconnect, and checks
 * that the player sees what was really done. A deed that was done must show its gain and not be
 * offered again; one that wasn't must still be possible. The server's side is read through
 * game.role(), the client's through g_GameData and the windows. The switch that loses an answer
 * has to be set right before the tap whose request it should meet.
 */
#include "base/data/Json.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/battlepass/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "localserver/legion/Legion.h"
#include "protocol/bag/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/tavern/Messages.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/legion/visitLegion.h"
#include "testbed/vip/payInStore.h"
#include "tests/gamelogic/InGame.h"

namespace {

using enum ECommonAwardType;
using testing::SizeIs;

// Seconds in which the client has to be signed in again and to have caught up.
constexpr double kReconnects = 2;

/// Whose line breaks while the server answers.
class CatchUp : public AsVeteran {
protected:
    // Two taps on plus make three pieces, which is where the 3 * 60 soul in the tests comes from.
    void fillFurnace() {
        visitBuilding(player, EBuildingType::Smithy);
        player.tapEach({"slot.4/btnAdd", "tab3"});
        player.tapRow(0);
        player.tapEach({"count/btnPlus", "count/btnPlus", "btnSure", "btnConfirm"});
        player.rest(1);
    }
    void tapAndLoseAnswer(std::string_view control) {
        game.switches().hangUpNext = true;
        player.tap(control);
        player.rest(kReconnects);
    }
    // Read from the server's role, so it tells what was done even if the client hasn't heard of
    // it.
    double owned(ECommonAwardType currency) { return game.role().game.Wealth[currency]; }
};

TEST_F(CatchUp, WhatWasMeltedLeavesTheFurnaceAndItsGainShows) {
    fillFurnace();
    const double soul = owned(Soul);
    player.tap("btnDecompose");
    tapAndLoseAnswer("btnYes");
    EXPECT_EQ(owned(Soul), soul + 3 * 60);
    EXPECT_TRUE(showAwardWnd.isShown());
    player.rest(3);
    // The furnace has to be empty by now: this tap must not lead to a second request.
    player.tap("btnDecompose");
    player.rest(1);
    EXPECT_THAT(game.sent(MSG_ID::WS_HeroFrag_Decompose_Req), SizeIs(1));
}

TEST_F(CatchUp, WhatTheServerNeverDidIsStillOffered) {
    fillFurnace();
    const double soul = owned(Soul);
    player.tap("btnDecompose");
    // Both switches meet the same request: it is refused, and the refusal is lost as well. The
    // client can learn from the caught-up data alone that nothing was melted.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    tapAndLoseAnswer("btnYes");
    EXPECT_EQ(owned(Soul), soul);
    EXPECT_FALSE(showAwardWnd.isShown());
    player.tapEach({"btnDecompose", "btnYes"});
    player.rest(1);
    EXPECT_EQ(owned(Soul), soul + 3 * 60);
}

TEST_F(CatchUp, ADrawnHeroIsShownAllTheSame) {
    showBarWnd();
    const std::size_t heroes = g_GameData.HeroList.size();
    tapAndLoseAnswer("btnOne");
    EXPECT_EQ(g_GameData.HeroList.size(), heroes + 1);
    EXPECT_TRUE(showPubGetHeroWnd.isShown());
}

TEST_F(CatchUp, WhatIsPaidForArrivesAtOnceAndIsNoLongerOnSale) {
    player.tapEach({"btnMore", "btnZhanling", "btnBuy"});
    player.waitForWindow("qyZhanlingBuyWnd");
    player.tapEach({"btnBuy", "btnMoney"});
    // Set after the windows are open, so that it is the payment whose answer gets lost.
    game.switches().hangUpNext = true;
    payInStore(player);
    player.rest(kReconnects);
    EXPECT_FALSE(showZhanlingBuyWnd.isShown());
    EXPECT_FALSE(player.find("btnBuy"));
}

TEST_F(CatchUp, AShopThatWasEnteredAsTheLineBrokeHasItsGoods) {
    game.switches().hangUpNext = true;
    showShopWnd();
    player.rest(kReconnects);
    EXPECT_GT(player.countRows(), 0);
}

TEST_F(CatchUp, WhatThePlayerAskedToSeeAsTheLineBrokeIsShownAfterwards) {
    game.switches().hangUpNext = true;
    ask::WS_Common_RecordList_Req();
    player.waitForWindow("qyBattleRecordWnd", kReconnects);
    // Asking to see something changes nothing, so it is simply sent again, unlike a melting, which
    // must go out once.
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_RecordList_Req), SizeIs(2));
}

TEST_F(CatchUp, ForgetsNothingOfWhatWasTold) {
    const Value before = g_GameData.written();
    game.lines().cut();
    player.rest(kReconnects);
    const Value after = g_GameData.written();
    // Looks at the states known before the break; GameEnvInfo alone may differ.
    for (const auto& [state, told] : before.members())
        if (state != "GameEnvInfo") EXPECT_EQ(writeJson(after[state]), writeJson(told)) << state;
}

TEST_F(CatchUp, WhoHasLeftTheLegionIsLedOutOfItsTown) {
    // Makes sure that the player isn't the leader, however the legion was set up.
    kLegion.of(game.role()).LeaderId = 0;
    visitLegion(player, "members");
    player.rest(1);
    player.tap("btnQuit");
    tapAndLoseAnswer("btnYes");
    EXPECT_TRUE(g_MainScene->isOnlyMainVisible());
    EXPECT_EQ(player.toast(), "退出军团成功");
}

TEST_F(CatchUp, ADrawCanBeRepeatedWhenItsResultCameOverTheCity) {
    showBarWnd();
    player.tap("btnOne");
    player.rest(0.2);
    // Hidden before the result is dealt with, so that it arrives over the city. If that draw still
    // counted as running, drawInBar would refuse the next.
    showBarWnd.hide();
    for (int again = 0; again < 2; ++again) {
        EXPECT_TRUE(drawInBar(1));
        player.rest(1);
    }
    // The one tapped and the two repeated.
    EXPECT_THAT(game.sent(MSG_ID::WS_Bar_Draw_Req), SizeIs(3));
}

/// To whom inheritance costs nothing.
class CatchUpAsPatron : public CatchUp {
protected:
    CatchUpAsPatron() {
        // Written into the role before play begins, so that client and server agree on the level
        // from the start.
        game.switches().prepareRole = [](Role& role) { role.game.BaseInfo.VipLevel = 12; };
    }
};

TEST_F(CatchUpAsPatron, AFreeInheritanceIsntOfferedAgain) {
    visitBuilding(player, EBuildingType::Smithy);
    player.tapEach({"tab5", "left/btnChoose"});
    player.tapRow(0);
    player.tapEach({"right/btnChoose", "tab3"});
    player.tapRow(0);
    const std::string level = player.read("left/level/lbNow");
    // The two have to differ, or an exchange couldn't be told from none at all.
    ASSERT_NE(player.read("right/level/lbNow"), level);
    player.tap("btnChuangong");
    EXPECT_TRUE(player.seesText("确定互换双方的成长吗？")) << "no diamonds are spoken of";
    game.switches().hangUpNext = true;
    player.tapText("确定");
    player.rest(kReconnects);
    EXPECT_EQ(player.read("right/level/lbNow"), level);
    EXPECT_TRUE(player.find("success"));
    EXPECT_FALSE(player.find("btnChuangong"));
}

/// Windows ask for it when a request fails: the line is down then.
TEST_F(CatchUp, NewsAskedForWhileTheLineIsBrokenComeWithTheNextOne) {
    game.lines().cut();
    player.rest(0.1);
    // Signed in, the client could send both at once and the test would prove nothing.
    ASSERT_FALSE(g_WsMsgHandler->isSignedIn());
    for (int twice = 0; twice < 2; ++twice) askUnnoticed(MSG_ID::WS_LegionGame_GetBless_Req);
    player.rest(kReconnects);
    // The two wait for the new line and go out as one, without the circle that shows the player a
    // wait.
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionGame_GetBless_Req), SizeIs(1));
    EXPECT_FALSE(g_WsMsgHandler->circle.isShown());
}

}  // namespace
