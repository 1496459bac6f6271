/*
 * Buys diamonds with money, with purple diamonds and by subscription, and claims the gifts that a
 * VIP level brings. Purchases for money go through payInStore; the balance is compared with the
 * amount read beforehand, so each bonus shows up in the sums.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

}  // namespace

WALK(vip_diamonds, Newcomer) {
    const double diamonds = wealth(Diamond);
    player.tapEach({"btnVip", "tab1"});
    player.tapRow("6480钻石");
    player.tap("btnMoney");
    payInStore(player);
    player.waitForWindow("qyShowVipLevelUpWnd");
    CHECK_EQ(g_GameData.BaseInfo.VipLevel, 3);
    // The purchase pays double: 2 * 6480 = 12960 diamonds.
    CHECK_EQ(wealth(Diamond), diamonds + 2 * 6480);
    player.tap("btnPrivileges");

    // The first of three gifts.
    CHECK_EQ(player.read("lbLevel"), "VIP1");
    player.tap("btnBuyGift");
    // Still counted from the start: 12960 gained less 10 for the gift makes 12950.
    CHECK_EQ(wealth(Diamond), diamonds + 2 * 6480 - 10);
    CHECK_EQ(player.read("btnBuyGift"), "已购买");
    player.rest(3);

    const double gold = wealth(Gold);
    player.tap("tab4");
    player.tapRow("VIP3", "btnClaim");
    CHECK_EQ(wealth(Gold), gold + 30000);
    CHECK_EQ(player.readRow("VIP3", "btnClaim"), "已领取");
}

WALK(vip_purple, Newcomer) {
    player.tapEach({"btnVip", "tab1"});
    player.tapRow("月卡");
    player.tap("btnPurple");
    // The role has no purple diamonds yet, so the choice leads to buying some and not to the
    // payment window.
    CHECK(player.seesText("红钻12") && !player.seesWindow("qyVipPayFuncWnd"));
    player.tapRow("红钻256");
    payInStore(player);
    CHECK_EQ(wealth(PurpleDiamond), 256);
    CHECK(player.seesText("红钻128"));
    player.rest(4);
    // The window may cover the tabs if the purchase raised the level, so it is closed only when
    // seen.
    if (player.seesWindow("qyShowVipLevelUpWnd")) player.pressBack();

    const double diamonds = wealth(Diamond);
    player.tap("tab1");
    player.tapRow("1980钻石");
    picture("terms");
    player.tap("btnPurple");
    CHECK_EQ(player.toast(), "购买成功");
    // 1980 diamonds cost 198 purple ones, which leaves 58 of 256.
    CHECK_EQ(wealth(PurpleDiamond), 256 - 198);
    CHECK_EQ(wealth(Diamond), diamonds + 2 * 1980);
}

WALK(vip_subscription, Newcomer) {
    player.tapEach({"btnVip", "btnBook", "btnBook", "btnMoney"});
    payInStore(player);
    CHECK(g_Self->kVipHandler->bSubscribe());
    player.rest(4);
    if (player.seesWindow("qyShowVipLevelUpWnd")) player.pressBack();
    // Read after the subscription is paid, so the sums below hold just the two claims: 1280 for
    // the month, then 50 for the day.
    const double diamonds = wealth(Diamond);
    player.tap("btnMonth");
    CHECK_EQ(wealth(Diamond), diamonds + 1280);
    player.rest(3);
    player.tap("btnDaily");
    CHECK_EQ(wealth(Diamond), diamonds + 1330);
}
