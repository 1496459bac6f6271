#include "testbed/Walk.h"

WALK(shop_golden_touch, Newcomer) {
    const auto owned = [](ECommonAwardType currency) { return g_GameData.Wealth[currency]; };
    const double gold = owned(ECommonAwardType::Gold), diamonds = owned(ECommonAwardType::Diamond);
    player.tap("money.2");
    CHECK_EQ(player.read("lbTimes"), "剩余次数：4/4");
    player.tap("btnUse");
    player.rest(0.6);
    picture("result");
    CHECK(owned(ECommonAwardType::Gold) >= gold + 50000);
    CHECK_EQ(owned(ECommonAwardType::Diamond), diamonds - 10);
    for (int time = 2; time <= 4; ++time) {
        player.rest(3);
        player.tap("btnUse");
    }
    CHECK_EQ(player.read("lbTimes"), "剩余次数：0/4");
    player.tap("btnUse");
    CHECK(player.toast().starts_with("今日兑换次数已用完"));
}
