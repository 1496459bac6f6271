/*
 * Draws prizes with privilege coins and checks when the result window appears. The server books a
 * draw at once, while the client holds the result back until its light effect is over, or until
 * the window is opened again if the player left meanwhile. The same result window also serves as
 * the preview of a box. The last test moves the activity's end and then removes the activity
 * altogether.
 */
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;
using namespace MSG_ID;
using enum ECommonAwardType;

struct PrizeDraws : InGame {
    PrizeDraws() {
        // Set in the constructor because SetUp already brings the role into the game. Of the 11
        // coins a draw with btnSeveral takes 10, and the one left is too little for another.
        game.switches().prepareRole = [](Role& role) {
            role.game.BaseInfo.Level = 30;
            role.earn(PrivilegeCoin, 11);
        };
    }
    void SetUp() override {
        InGame::SetUp();
        showPrivilegeDrawWnd();
        player.waitForWindow("qyPrivilegeDrawWnd");
    }
    // Works on a copy of the list, changes its first entry, which must exist, and stores the whole
    // again. Opening the window anew makes it read the change.
    static void change(std::string_view member, const Value& value) {
        Value all = g_GameData["ActivityGm"]["PrivilegeDraw"];
        all.changeItems()[0].set(member, value);
        g_GameData.store("ActivityGm.PrivilegeDraw", all);
        showPrivilegeDrawWnd();
    }
};

TEST_F(PrizeDraws, TheResultShowsOnceAfterTheLight) {
    g_Self->kSetHandler->setPrivilegeEffectState(true);
    player.tap("btnOnce");
    player.rest(1);
    // While the light is on there is neither a result nor a button for a second draw.
    EXPECT_FALSE(player.seesWindow("qyPrivilegeDrawAwardWnd") || player.find("btnOnce"));
    player.waitForWindow("qyPrivilegeDrawAwardWnd");
    EXPECT_TRUE(player.find("alone")) << "a single prize stands alone";
    player.tap("btnOk");
    // Time enough for a result that was wrongly kept to show again.
    player.rest(5);
    EXPECT_FALSE(player.seesWindow("qyPrivilegeDrawAwardWnd"));
    EXPECT_TRUE(player.find("btnOnce"));
}

TEST_F(PrizeDraws, WhoLeavesDuringTheLightIsToldUponTheReturn) {
    g_Self->kSetHandler->setPrivilegeEffectState(true);
    player.tap("btnSeveral");
    player.rest(2);
    showPrivilegeDrawWnd.hide();
    player.rest(2);
    EXPECT_EQ(g_GameData.Wealth[PrivilegeCoin], 1) << "all was gained already";
    showPrivilegeDrawWnd();
    player.waitForWindow("qyPrivilegeDrawAwardWnd");
    player.tap("btnAgain");
    EXPECT_EQ(player.toast(), "特权币不足");
    // Still the one request of the first draw: the client refuses for want of coins and leaves the
    // result open.
    EXPECT_THAT(game.sent(WS_ActivityGm_PrivilegeDraw_Req), SizeIs(1));
    EXPECT_TRUE(player.seesWindow("qyPrivilegeDrawAwardWnd"));
}

TEST_F(PrizeDraws, ABoxIsPreviewedUntilItIsReached) {
    player.tap("box5/btnBox");
    player.waitForWindow("qyPrivilegeDrawAwardWnd");
    EXPECT_EQ(player.read("panel/lbTitle"), "宝箱奖励预览");
    EXPECT_FALSE(player.find("btnAgain")) << "nothing was drawn";
    player.tap("btnOk");
    EXPECT_THAT(game.sent(WS_ActivityGm_GetPrivilegeDrawBox_Req), IsEmpty());
}

TEST_F(PrizeDraws, TheTimeLeftStopsAtTheEnd) {
    EXPECT_TRUE(player.read("lbTime").starts_with("剩余时间："));
    // A start and an end at seconds 1 and 2 lie long in the past.
    change("GmBaseInfo", Value::record({{"ActStartTm", 1}, {"ActEndTm", 2}}));
    EXPECT_EQ(player.read("lbTime"), "已结束");
    // Now both reasons to refuse hold, and the toast shows that the time is checked before the
    // coins.
    g_GameData.Wealth.set(PrivilegeCoin, 0);
    player.tap("btnSeveral");
    EXPECT_EQ(player.toast(), "不在活动时间内") << "nobody needs coins for it any more";
    g_GameData.store("ActivityGm.PrivilegeDraw", Value::list());
    showPrivilegeDrawWnd();
    EXPECT_FALSE(showPrivilegeDrawWnd.isShown());
}

}  // namespace
