/*
 * Recommends a donation and gives to it twice, once in gold and once in diamonds, comparing the
 * legion money earned and the donations left.
 */
#include "testbed/Walk.h"
#include "testbed/common/closeGains.h"
#include "testbed/legion/visitLegion.h"

namespace {

double legionMoney() { return g_GameData.Wealth[ECommonAwardType::Legion]; }

}  // namespace

WALK(legion_donate, Veteran) {
    visitLegion(player, "donate");
    player.waitForWindow("qyLegionDonateWnd");
    CHECK_EQ(player.read("lbLeft"), "今日剩余捐献次数：3/3");
    player.tapRow("谁能挡我", "btnRecommend");
    CHECK(player.row("谁能挡我").find("spRecommended")->isVisible());
    picture("recommended");

    const double before = legionMoney();
    player.tapRow("谁能挡我");
    player.waitForWindow("qyLegionDonateOpeWnd");
    player.tap("gold/btnDonate");
    closeGains(player);
    CHECK_EQ(legionMoney(), before + 20);
    player.tap("diamond/btnDonate");
    closeGains(player);
    // Measured from before both donations: 20 for gold and 100 for diamonds. Two of the three
    // donations are then used, which leaves 1/3.
    CHECK_EQ(legionMoney(), before + 120);
    player.pressBack();
    CHECK_EQ(player.read("lbLeft"), "今日剩余捐献次数：1/3");
}
