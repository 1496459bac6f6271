/*
 * Claims the awards for layers cleared for the first time, from the list and after a change of
 * day. Progress is written into the server's role, and the client has to ask for it before its
 * windows can show it. The day changes through a manual clock, which the client hears of while the
 * game rests.
 */
#include "gamelogic/tower/Openers.h"
#include "localserver/tower/Climb.h"
#include "protocol/task/Messages.h"
#include "protocol/tower/Messages.h"
#include "testbed/common/closeGains.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

struct TowerAwardTest : InGame {
    TowerAwardTest() {
        game.switches().prepareRole = [](Role& role) {
            role.game.BaseInfo.Level = 30;
            // The best layer is the one reached, not yet cleared: layer 1 can be claimed, and
            // layer 2 is refused.
            kTower.of(role).BaseInfo.BestLayer = 2;
        };
    }
};

TEST_F(TowerAwardTest, ClearedLayersPayOnceAndLeaveTheList) {
    RowList& list = showPataFirstAwardWnd()->list();
    const auto claimFirst = [&] {
        // The row is looked up at each call, since a claimed row leaves and the next one moves
        // into its place.
        player.tapAt(Traveller::middleOf(list.rowOf(0)->part("btnClaim")));
        player.rest(0.5);
    };
    claimFirst();
    EXPECT_TRUE(Traveller::find("layerBg")) << "the awards show";
    EXPECT_EQ(list.rowOf(0)->part<Label>("lbLayer").text(), "通关第2层");
    EXPECT_EQ(list.count(), 10);

    claimFirst();
    EXPECT_EQ(Traveller::toast(), "尚未通关该层，无法领取");
    EXPECT_THAT(game.sent(MSG_ID::WS_TargetTask_Award_Req), SizeIs(1));
}

TEST_F(TowerAwardTest, ANewDayBeginsTheClimbAnewButPaysNoLayerTwice) {
    addScore(kTower.of(game.role()), 30);
    ask::WS_Pata_GetInfo_Req();
    showPataFirstAwardWnd();
    player.tapRow(0, "btnClaim");
    closeGains(player);
    showPataWnd();
    player.rest(1);
    EXPECT_EQ(player.read("dgDayScore"), "30");

    ManualServerClock clock;
    clock.now += kSecondsADay;
    player.rest(12);  // the next heart beat tells
    EXPECT_EQ(player.read("dgDayScore"), "0");
    player.tap("btnFirstAward");
    // The score of the day is gone, but the list still begins at layer 2: layer 1 stays paid.
    EXPECT_EQ(player.readRow(0, "lbLayer"), "通关第2层");
}

}  // namespace
