/*
 * Uses up the day's four exchanges of diamonds for gold, then tries a fifth, which must be refused
 * with a toast. The first is checked for its price and its gain.
 */
#include "testbed/Walk.h"
#include "testbed/wealth.h"
WALK(shop_golden_touch, Newcomer) {
    const double gold = wealth(ECommonAwardType::Gold), diamonds = wealth(ECommonAwardType::Diamond);
    player.tap("money.2");
    CHECK_EQ(player.read("lbTimes"), "剩余次数：4/4");
    player.tap("btnUse");
    player.rest(0.6);
    picture("result");
    CHECK(wealth(ECommonAwardType::Gold) >= gold + 50000);
    CHECK_EQ(wealth(ECommonAwardType::Diamond), diamonds - 10);
    // Uses 2, 3 and 4 take the counter from 3/4 to 0/4.
    for (int time = 2; time <= 4; ++time) {
        player.rest(3);
        player.tap("btnUse");
    }
    CHECK_EQ(player.read("lbTimes"), "剩余次数：0/4");
    player.tap("btnUse");
    CHECK(player.toast().starts_with("今日兑换次数已用完"));
}
