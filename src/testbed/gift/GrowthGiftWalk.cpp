/*
 * Puts two growth offers into the role before the walk, leafs to the second one, buys it and
 * checks that the purchase is counted on that offer.
 */
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"

namespace {

/// For the level, and for the tower.
void isOfferedTwoGifts(Role& role) {
    // An hour ahead of the server's time, so both offers are still running during the walk.
    const std::int64_t end = serverTime() + 3600;
    Value offers = Value::list();
    for (const int goods : {40025, 40044})
        offers.push(Value::record({{"GoodsId", goods}, {"BuyCount", 0}, {"EndTm", end}}));
    role.game.store("VipInfo.GrowthGift", Value::record({{"BuyRecordList", offers}}));
}

}  // namespace

WALK(gift_growth, Newcomer, isOfferedTwoGifts) {
    player.tap("btnGrowth");
    const std::string first = player.read("lbTitle");
    player.tap("btnRight");
    CHECK(player.read("lbTitle") != first);
    player.tap("btnBuy");
    player.tap("btnMoney");
    payInStore(player);
    player.rest(4);
    // Index 1 is the offer for 40044, the one shown after `btnRight`.
    CHECK(game.role().game["VipInfo"]["GrowthGift"]["BuyRecordList"][1]["BuyCount"].integer() == 1);
}
