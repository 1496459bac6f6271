/*
 * Buys and claims what the gift window and its neighbours offer: first purchase, daily limits,
 * cards, anniversary gifts and the subscribers' shop. Most walks follow one pattern: choose a tab,
 * pay in the store, wait for the reveal to pass, then check the label or the wealth. Wealth is
 * read just before the claims under test, which keeps what earlier steps brought out of the sum.
 */
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

// Runs on the role before the walk and moves its creation back by 30 days, which makes the gift of
// day 30 due.
void isAMonthOld(Role& role) {
    role.game.store("CreateTime", role.game["CreateTime"].whole() - 30 * kSecondsADay);
}

/// Chooses to pay with money.
void payWithMoney(Traveller& player) {
    player.tap("btnMoney");
    payInStore(player);
}

}  // namespace

WALK(gift_packs, Veteran) {
    const double gold = wealth(Gold);
    player.tapEach({"btnMore", "btnFirstBuy"});
    player.tap("btnBuy");
    payWithMoney(player);
    player.tap("btnClaim");
    // The first purchase reveals two heroes in this order, and each window has to be touched away
    // before the next step can be reached.
    for (const char* reveal : {"qyPubGetHeroWnd", "qyPubGetNewHeroWnd"}) {
        player.waitForWindow(reveal);
        player.rest(2);
        player.tap("btnTouch");
    }
    player.tap("btnOk");
    CHECK_EQ(wealth(Gold), gold + 100000);
    CHECK_EQ(player.read("lbTitle"), "黄金礼包");
    player.rest(4);
    picture("later_packs");

    player.tapText("关羽礼包");
    player.tap("btnPreview");
    player.pressBack();

    player.tapText("每日限购");
    player.tapRow(0, "btnBuy");
    payInStore(player);
    player.rest(4);
    player.tapRow(0, "btnClaim");
    CHECK_EQ(player.readRow(0, "btnClaim"), "已领取");
    player.rest(3);

    player.tap("tab7");
    player.tapRow("每日赠礼", "btnBuy");
    CHECK_EQ(player.readRow(0, "btnBuy"), "已领取");
    player.rest(3);
    player.tapRow("每日补给", "btnBuy");
    payWithMoney(player);
    CHECK_EQ(player.readRow("每日补给", "lbLimit"), "剩余 0/1");
    player.rest(4);

    player.tap("tab9");
    player.tapRow("直购礼包一", "btnBuy");
    payWithMoney(player);
    // One of two purchases is used, so the pack stays on sale, unlike the daily supply above,
    // which is down to 0/1.
    CHECK_EQ(player.readRow("直购礼包一", "lbLimit"), "剩余 1/2");
}

WALK(gift_vip_shop, Veteran) {
    player.tapEach({"btnGift", "tab10"});
    CHECK(player.seesWindow("qyVipWnd"));
}

WALK(gift_peak_cards, Veteran) {
    player.tap("btnGift");
    player.tapText("龙权巅峰");
    player.tap("card1/btnGet");
    payInStore(player);
    player.rest(4);
    player.tap("card2/btnGet");
    payInStore(player);
    player.rest(4);
    // Read once both cards are paid for. The diamonds are compared only after two claims, so the
    // check below also shows that the shared reward brings purple diamonds and no ordinary ones.
    const double purple = wealth(PurpleDiamond), diamonds = wealth(Diamond);
    player.tap("both/btnGet");
    CHECK_EQ(wealth(PurpleDiamond), purple + 288);
    player.rest(3);
    CHECK_EQ(player.read("both/btnGet"), "已领取");
    player.tap("card2/btnGet");
    CHECK_EQ(wealth(Diamond), diamonds + 8888);
    player.rest(3);
    picture("running");
}

WALK(gift_month_cards, Veteran) {
    player.tap("btnGift");
    player.tapText("双月卡");
    for (const char* card : {"card1/btnGet", "card2/btnGet"}) {
        player.tap(card);
        payWithMoney(player);
        player.rest(6);
    }
    player.tap("both/btnGet");
    // The shared reward is available only with both cards bought, and claiming it must leave
    // exactly 2 here.
    CHECK(g_GameData["VipInfo"]["TwoCard"]["DailyAward"] == Value(2));
    player.rest(3);
    const double paid = wealth(Diamond);
    player.tap("card2/btnGet");
    CHECK_EQ(wealth(Diamond), paid + 1420);
    player.rest(3);

    player.tapText("首购月卡");
    // The third bonus is claimed first, which shows that none of them has to wait for the one
    // before it.
    for (const char* bonus : {"bonus3/btnGet", "bonus1/btnGet", "bonus2/btnGet"}) {
        player.tap(bonus);
        CHECK_EQ(player.read(bonus), "已领取");
        player.rest(3);
    }
}

WALK(gift_signia_card, Veteran) {
    player.tap("btnGift");
    player.tapText("VIP豪礼卡");
    player.tap("btnGet");
    payWithMoney(player);
    player.rest(4);
    player.tap("btnGet");
    CHECK_EQ(player.read("btnGet"), "已领取");
    CHECK_EQ(player.read("lbDays"), "剩余6天");
}

WALK(gift_create_day, Veteran, isAMonthOld) {
    const double diamonds = wealth(Diamond);
    player.tap("btnGift");
    player.tapText("开服豪礼");
    player.tap("btnClaim");
    CHECK_EQ(wealth(Diamond), diamonds + 500);
    player.rest(3);
    player.tapEach({"day30", "btnClaim"});
    // Counted from the start of the walk: 500 from the first gift and 1000 from that of day 30.
    CHECK_EQ(wealth(Diamond), diamonds + 1500);
}

WALK(gift_subscribers_shop, Newcomer) {
    player.tapEach({"btnVip", "btnBook", "btnBook", "btnMoney"});
    payAndSeeVipRise(player);
    player.tap("btnShop");
    const double diamonds = wealth(Diamond);
    player.tapRow(2, "btnBuy");
    player.tap("btnYes");
    CHECK_EQ(player.readRow(2, "btnBuy"), "已购买");
    // The price is 200 diamonds, and the balance is read after the payment that opened the shop,
    // so only this purchase counts.
    CHECK_EQ(wealth(Diamond), diamonds - 200);
    player.rest(4);
    picture("shop");
}
