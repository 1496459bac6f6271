#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/legionwar/Openers.h"
#include "testbed/Walk.h"
#include "testbed/combat/winBattle.h"

WALK(legionwar_dispute, Veteran) {
    g_WsMsgHandler->WS_LegionDispute_GetDetail_Req();
    showLegionDisputeWnd();
    CHECK_EQ(player.read("lbAttacks"), "剩余进攻次数：5");
    const int before = game.role().game.Wealth[ECommonAwardType::Legion];
    player.tap("btnRank");
    player.waitForWindow("qyLegionDisputeRankWnd");
    CHECK(player.countRows() > 3);
    player.pressBack();

    player.tap("btnFight");
    player.waitForControl("btnCancel");
    picture("searching");
    player.waitForControl("dgCountdown");
    picture("found");
    winComingBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyLegionDisputeWnd");
    CHECK_EQ(player.read("lbAttacks"), "剩余进攻次数：4");
    CHECK(game.role().game.Wealth[ECommonAwardType::Legion] > before);
}
