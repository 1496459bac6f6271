/*
 * Plays the tower window with its walks, boxes, buffs, sweeps and score awards. standOn() puts the
 * server's role on a layer, lets the client fetch it and opens the window, so every test starts
 * from a state that both sides share. Many checks count requests, because the client must refuse
 * by itself what cannot succeed and must not repeat what is already under way. Sweeps are kept by
 * the server and go on after their window was closed, until they end or a new day begins.
 */
#include "base/data/Json.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/tower/Openers.h"
#include "localserver/ServerTime.h"
#include "localserver/tower/Climb.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/qyPataScoreAwardTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

class TowerWnd : public AsVeteran {
protected:
    // The order counts: the server's state first, then the question, then time for its answer. A
    // window opened earlier would show the old layer.
    void standOn(int layer) {
        enterLayer(game.role(), layer);
        ask::WS_Pata_GetInfo_Req();
        player.rest(0.5);
        showPataWnd();
        player.rest(2);
    }
    std::size_t sent(MessageId request) const { return game.sent(request).size(); }
};

TEST_F(TowerWnd, EndsAtTheTop) {
    standOn(148);
    // The signs start at the layer itself: on 148 the third is 148 + 2 = 150, the top, and a
    // fourth would name a layer that does not exist.
    EXPECT_EQ(player.read("ahead.3/lbAhead"), "第150层");
    EXPECT_FALSE(player.find("ahead.4/lbAhead"));
    EXPECT_FALSE(player.find("stopSign"));
    standOn(150);
    EXPECT_TRUE(player.find("stopSign"));
    player.tap("card.1");
    player.rest(2);
    player.pressBack();
    player.rest(1);
    // Opening the box on the last layer normally leads on; here there is no next layer, so no
    // button may appear.
    EXPECT_FALSE(player.find("btnNext"));
}

TEST_F(TowerWnd, ARefusalLeavesEverythingUsable) {
    standOn(6);
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("buff.1");
    player.rest(0.5);
    EXPECT_EQ(player.read("buff.1/lbHint"), "战斗中生效");
    // The same buff is tapped three times: the first is refused, the second bought, the third
    // stopped in the client with a toast. That makes two requests.
    player.tap("buff.1");
    player.rest(1.5);
    EXPECT_EQ(player.read("buff.1/lbHint"), "已购买");
    player.tap("buff.1");
    EXPECT_EQ(player.toast(), "已购买");
    EXPECT_EQ(sent(MSG_ID::WS_Pata_BuyBuff_Req), 2U);
}

TEST_F(TowerWnd, ClosingInMidWalkStartsNothingAndLocksNothing) {
    standOn(1);
    player.tap("btnFight");
    // The hero is still walking to the fight. The end of the walk must not open the line-up over a
    // closed window, and the reopened window must take the next tap.
    showPataWnd.hide();
    player.rest(2);
    EXPECT_FALSE(player.seesWindow("qyEmbattleWnd"));
    showPataWnd();
    player.rest(1);
    player.tap("btnFight");
    player.waitForWindow("qyEmbattleWnd");
    player.pressBack();
    player.waitForControl("btnFight");
}

TEST_F(TowerWnd, ASweepThatWasLeftGoesOnWhereItStands) {
    standOn(1);
    player.tap("btnSweep");
    player.waitForWindow("qyPataSaoDangBuyWnd");
    player.pressBack();
    player.rest(1);
    player.tap("btnSweep");
    player.waitForWindow("qyPataSaoDangBuyWnd");
    // The second tap finds the sweep that was left and only shows its window again; starting anew
    // would have made this 2.
    EXPECT_EQ(sent(MSG_ID::WS_Pata_StartSaoDang_Req), 1U);
    // A refused step closes the window rather than leaving the player stuck in it. The sweep
    // itself survives, as the next tap shows.
    game.switches().refuseNext = EErrorCode::SaveFailed;
    player.tap("btnBuffNext");
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyPataSaoDangBuyWnd")) << "there is no other way out of it";
    player.tap("btnSweep");
    player.waitForWindow("qyPataSaoDangBuyWnd");
}

TEST_F(TowerWnd, TheWayOnIsGreyUntilTheFreeBoxIsOpen) {
    // Checks one way on, before and after a box is opened. The button is grey yet takes taps, so
    // that it can say why it doesn't lead on. Climbing and sweeping share the rule but send
    // different requests, hence the two arguments.
    const auto opensFirst = [this](const char* next, MessageId request) {
        EXPECT_TRUE(player.find(next)->isGrey());
        player.tap(next);
        EXPECT_EQ(player.toast(), "请先开启一个宝箱");
        EXPECT_EQ(sent(request), 0U);
        player.tap("card.1");
        player.rest(2);
        EXPECT_FALSE(player.find(next)->isGrey());
        player.tap(next);
        player.rest(1);
        EXPECT_EQ(sent(request), 1U);
    };
    standOn(3);
    opensFirst("btnNext", MSG_ID::WS_Pata_NextLayer_Req);
    standOn(1);
    player.tap("btnSweep");
    player.waitForWindow("qyPataSaoDangBuyWnd");
    // The number of buff steps depends on the sweep, so they are passed until the button no longer
    // comes; the boxes follow.
    while (player.find("btnBuffNext")) {
        player.tap("btnBuffNext");
        player.rest(1);
    }
    opensFirst("btnAwardNext", MSG_ID::WS_Pata_SaoDangTurnBrandNext_Req);
}

TEST_F(TowerWnd, ANewDayEndsASweepWithItsWindows) {
    ManualServerClock clock;
    standOn(1);
    player.tap("btnSweep");
    player.waitForWindow("qyPataSaoDangBuyWnd");
    clock.now += kSecondsADay;
    // The client doesn't know of the new day yet and still tries to buy. That attempt is what
    // brings the old sweep to its end and the score back to 0.
    player.tap("buff.1");
    player.waitForControl("btnFight");
    EXPECT_FALSE(player.seesWindow("qyPataSaoDangBuyWnd"));
    EXPECT_EQ(player.read("dgDayScore"), "0");
}

TEST_F(TowerWnd, ScoreAwardsAddUpAndOpenAtTheNextStep) {
    Value taken = Value::list();
    // Marks the first 16 steps of the table as taken, in the client only. Rows count from 0, so
    // row 15 is the last one taken and row 16 the next step; 16 times 10 diamonds make the 160
    // below.
    for (int step = 0; step < 16; ++step)
        taken.push(Value::record(
            {{"Score", g_PataScoreAwardTable.records()[static_cast<std::size_t>(step)].score}}));
    g_Self->kPataHandler->updateParts(
        Value::record({{"ScoreAwardInfo", Value::record({{"IndexList", taken}})}}));
    showPataScoreAwardWnd();
    player.rest(1);
    EXPECT_TRUE(player.seesText("未达成")) << "it opens at the next step";
    EXPECT_EQ(player.read("totalAwards/award.2/lbNum"), "160") << "ten diamonds for each step";
    EXPECT_EQ(player.readRow(15, "btnClaim"), "已领取");
    EXPECT_EQ(player.readRow(16, "btnClaim"), "未达成");
    player.tapRow(16, "btnClaim");
    EXPECT_EQ(sent(MSG_ID::WS_Pata_GetScoreAward_Req), 0U) << "out of reach";
}

TEST_F(TowerWnd, ArenaSweepsShowTheirFightsAndClose) {
    Value fights = Value::list();
    // Forty fights are more than the window shows at once, so the button comes only after the list
    // has run through them.
    for (int fight = 0; fight < 40; ++fight) fights.push(*readJson(R"([{"Type": 1, "Count": 100}])"));
    showPataSaoDangAwardWnd(fights, true);
    player.rest(1);
    EXPECT_FALSE(player.find("btnContinue")) << "not before all of them are seen";
    player.waitForControl("btnContinue");
    EXPECT_EQ(player.countRows(), 40);
    EXPECT_EQ(player.readRow(2, "lbTitle"), "第3次战斗");
    player.tap("btnContinue");
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyPataSaoDangAwardWnd"));
    // These fights are already over when the window opens, so going on just closes it and must not
    // ask for a next step of a tower sweep.
    EXPECT_EQ(sent(MSG_ID::WS_Pata_SaoDangNext_Req), 0U);
}

}  // namespace
