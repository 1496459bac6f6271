#include "localserver/Deeds.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"

namespace {

void drawOften(Role& role) { reportDeed(role, Deed::DrawInTavern, 45); }
int tickets() { return static_cast<int>(g_GameData.Wealth[ECommonAwardType::BarMoney]); }

}  // namespace

WALK(battlepass_tracks, Veteran, drawOften) {
    player.tap("btnZhanling");
    const int before = tickets();
    player.tapRow(1, "btnClaim");
    CHECK_EQ(tickets(), before + 4);
    player.rest(3);
    player.tap("btnBuy");
    player.waitForWindow("qyZhanlingBuyWnd");
    player.tap("btnBuy");
    player.tap("btnMoney");
    payAndSeeVipRise(player);
    player.tapRow(1, "btnClaim");
    CHECK_EQ(tickets(), before + 4 + 16);
    player.rest(3);
    player.tapEach({"tab2", "tab3", "tab4"});
}
