/*
 * Claims rewards on the tracks of the battle pass, before and after paying for it. The deeds
 * reported for the role beforehand bring the rewards within reach, and tickets() reads the live
 * BarMoney balance.
 */
#include "localserver/Deeds.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"

namespace {

void reachAllTracks(Role& role) {
    reportDeed(role, Deed::DrawInTavern, 45);
    reportDeed(role, Deed::SpendGold, 1'000'000);
    reportDeed(role, Deed::RaiseHeroLevel, 50);
    reportDeed(role, Deed::TrainHero, 100);
}
int tickets() { return static_cast<int>(g_GameData.Wealth[ECommonAwardType::BarMoney]); }

}  // namespace

WALK(battlepass_tracks, Veteran, reachAllTracks) {
    player.tapEach({"btnMore", "btnZhanling"});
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
    // The row claimed earlier for 4 tickets yields 16 more once the pass is bought, 20 in all
    // since `before`.
    CHECK_EQ(tickets(), before + 4 + 16);
    player.rest(3);
    for (const char* track : {"tab2", "tab3", "tab4"}) {
        player.tap(track);
        player.tapRow(0, "btnClaim");
        CHECK_EQ(player.readRow(0, "btnClaim"), "已领取");
        player.rest(3);
    }
}
