/*
 * Checks that goods bring the same whenever their payment is confirmed. Some tests hand goods over
 * directly with deliver(), on copies of a role, and compare possessions, mails and what is still
 * on sale. Others go the client's way: create an order, verify it by its id, then ask for the
 * success of what was verified. Between these steps the clock moves, the shop is emptied or the
 * role is read anew. All tests share the server's clock and the global shop table, so whatever
 * changes them for a comparison must put them back.
 */
#include <gmock/gmock.h>

#include "localserver/Calendar.h"
#include "localserver/NewDay.h"
#include "localserver/vip/Purchase.h"
#include "localserver/vip/Recharges.h"
#include "protocol/common/Messages.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "tests/localserver/Nobody.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/localserver/otherLife.h"
#include "tests/mailsOfKind.h"

// What is bought for money is ordered, paid and handed over, and the store may take its time in between.
namespace {

using testing::_, testing::Each, testing::Gt, testing::IsEmpty, testing::Pair;
using namespace MSG_ID;

constexpr int kSubscription = 50001, kSmallCoins = 1000060, kDailyPack = 40001;
/// On which the recharges of a new server are ranked.
constexpr int kDayOfRanking = 6;

/// All that a player has and finds in the mails, and what is sold to them.
struct Outcome {
    Possessions has;
    std::vector<int> onSale;
};

std::vector<int> onSaleTo(const Role& role) {
    std::vector<int> ids;
    // Goods are on sale when refusalToSell finds no reason against them. The ids keep the table's
    // order, so two lists can be compared directly.
    for (const qyVipShopRecord& goods : g_VipShopTable.records())
        if (!refusalToSell(role, goods)) ids.push_back(goods.id);
    return ids;
}

Possessions withMails(const Role& role) {
    Possessions all = possessionsOf(role);
    for (const MailEntry& mail : kMailbox.of(role).MailList) {
        if (!mail.holdsAwards()) continue;
        // Mailed awards get keys of their own, such as "mailed 1 20" for type 1 and id 20. The
        // same award thus counts as different when it lies in a mail in one case and in the
        // player's hands in the other.
        for (const Award& award : readAwards(mail.AwardList))
            all[fmt::format("mailed {} {}", static_cast<int>(award.awardType), award.awardId)] +=
                award.awardCount;
    }
    return all;
}

class OrdersTest : public testing::Test, public FreshServer {
protected:
    /// Of goods that were ordered in the evening and handed over either then or on the next day, on which the
    /// player buys something else.
    Outcome outcomeOf(Role role, const qyVipShopRecord& goods, bool isLate) {
        // 20:00 today. Sixteen hours later it is noon of the next day, so the two moments always
        // have a midnight between them.
        const std::int64_t evening = startOfToday() + 20 * kHour;
        Nobody nobody;
        // The role is a copy made for this call, so the caller's role never points to this local
        // object.
        role.server = &nobody;
        serverClock.now = evening;
        if (!isLate) deliver(role, goods);
        serverClock.now = evening + 16 * kHour;
        startDay(role);
        // The day has already changed here, so the evening is passed along as the time to which
        // the purchase belongs.
        if (isLate) deliver(role, goods, PaidWith::Money, evening);
        // What is on sale is noted before the small coins are bought, as that purchase could
        // change it. The possessions are filled in at the end.
        Outcome outcome{{}, onSaleTo(role)};
        deliver(role, g_VipShopTable.getOrEmpty(kSmallCoins));
        // Forty days and then one more, each followed by startDay, so that differences which only
        // show on a later day are caught too.
        for (const std::int64_t days : {40, 1}) {
            serverClock.now += days * kDay;
            startDay(role);
        }
        outcome.has = withMails(role);
        // The caller sets the clock to 20:00 as well, so this gives back the time it had and the
        // next call starts from the same evening.
        serverClock.now = evening;
        return outcome;
    }
};

TEST_F(OrdersTest, BringTheSameAfterMidnightAsAtOnce) {
    server->game().start = Start::Veteran;
    Visitor player(*this, "liubei");
    // Bought before the first day is noted, so the subscription is part of every comparison below.
    deliver(player.role(), g_VipShopTable.getOrEmpty(kSubscription));
    const std::int64_t firstDay = serverDay();
    // On which rankings, newcomers' tasks, activities, the month and a month of the player's end.
    for (const int day : {3, 5, kDayOfRanking, 7, 14, 15, 30}) {
        // Day 1 is firstDay itself, hence the minus one: day 3 is two days after it.
        serverClock.now = startOfDay(firstDay + day - 1) + 20 * kHour;
        player.ask(WS_Common_HeartBeat_Req);
        for (const int goodsId : onSaleTo(player.role())) {
            SCOPED_TRACE(fmt::format("goods {} on day {}", goodsId, day));
            const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(goodsId);
            const Outcome atOnce = outcomeOf(player.role(), goods, false);
            const Outcome late = outcomeOf(player.role(), goods, true);
            // What a lower place had brought before stays with the player.
            const auto more = difference(late.has, atOnce.has);
            // On the day of ranking a late delivery may leave the player with more, but never with
            // less; on the other days nothing may differ at all.
            if (day == kDayOfRanking)
                EXPECT_THAT(more, Each(Pair(_, Gt(0))));
            else
                EXPECT_THAT(more, IsEmpty());
            EXPECT_EQ(late.onSale, atOnce.onSale);
        }
    }
}

/// An update may take them off sale before the store has told that they were paid.
TEST_F(OrdersTest, WhatHasLeftTheShopMeanwhileComesAllTheSame) {
    constexpr int kOperatorsPack = 60002;
    Visitor player(*this, "liubei");
    const auto broughtBy = [&](int goodsId, bool isOffSale) {
        // The same record serves for creating the order and for asking for the award afterwards,
        // as both name the goods by their id.
        const Value order = Value::record({{"GoodsId", goodsId}});
        const Value id = player.ask(WS_Vip_CreateOrder_Req, order)["RetData"]["GameOrderId"];
        const Possessions before = possessionsOf(player.role());
        qyVipShopTable shop;
        // Swapping with an empty table takes everything off sale while the order is verified and
        // succeeds. The second swap brings the goods back before the award is asked for and before
        // the next round.
        if (isOffSale) std::swap(shop, g_VipShopTable);
        player.ask(WS_Vip_VerifyOrder_Req, Value::record({{"GameOrderId", id}}));
        player.ask(WS_Vip_SuccessOrder_Req);
        if (isOffSale) std::swap(shop, g_VipShopTable);
        player.ask(WS_Vip_LimitAward_Req, order);
        return difference(possessionsOf(player.role()), before);
    };
    broughtBy(kSmallCoins, false);  // the first brings more
    for (const int goodsId : {kSmallCoins, kDailyPack, kOperatorsPack}) {
        const Role before = player.role();
        const Possessions usual = broughtBy(goodsId, false);
        // Without this, two purchases that bring nothing would pass as equal.
        EXPECT_THAT(usual, Not(IsEmpty()));
        // The second purchase must start from the same role as the first, or limits and first-time
        // extras would make them differ.
        goBackTo(before, player.role());
        EXPECT_EQ(broughtBy(goodsId, true), usual) << goodsId;
    }
}

/// The game may end before the store has told that they were paid.
TEST_F(OrdersTest, BringTheSameToARoleThatWasReadFromItsSaveMeanwhile) {
    Visitor player(*this, "liubei");
    GrowthGifts offers;
    for (const qyVipShopRecord& goods : g_VipShopTable.records())
        if (goods.countDown > 0) offers.BuyRecordList.push_back({goods.id, 0, serverTime() + kHour});
    // Goods with a countdown get a record that runs out in an hour, and atOnce is copied only
    // after this, so both roles have the same offers.
    player.role().game.store("VipInfo.GrowthGift", toValue(offers));

    Nobody nobody;
    Role atOnce = player.role();
    atOnce.server = &nobody;
    std::vector<Value> orders;
    // The list is made once, before the first delivery, so what is bought on the way doesn't
    // shorten it. Each of the goods is delivered to the copy and only ordered by the player.
    for (const int goodsId : onSaleTo(player.role())) {
        deliver(atOnce, g_VipShopTable.getOrEmpty(goodsId));
        const Value order = Value::record({{"GoodsId", goodsId}});
        orders.push_back(player.ask(WS_Vip_CreateOrder_Req, order)["RetData"]["GameOrderId"]);
    }
    // Writing the role as text and reading it back leaves only what the document holds, so the
    // orders must be part of it.
    goBackTo(Role(*readJson(writeJson(player.role().document()))), player.role());
    for (const Value& id : orders) player.ask(WS_Vip_VerifyOrder_Req, Value::record({{"GameOrderId", id}}));
    // One request hands over all orders that were verified before it.
    player.ask(WS_Vip_SuccessOrder_Req);
    EXPECT_THAT(difference(withMails(player.role()), withMails(atOnce)), IsEmpty());
    EXPECT_EQ(onSaleTo(player.role()), onSaleTo(atOnce));
}

/// What can't be bought twice is one order, however often it is asked for.
TEST_F(OrdersTest, WhoOrdersAgainMeansTheFirstOnlyWhileItsPaymentMayBeUnderWay) {
    server->game().start = Start::Veteran;
    Visitor player(*this, "liubei");
    const Value order = Value::record({{"GoodsId", kDailyPack}});
    // One minute before midnight. A pause of two minutes ends at 00:01 of the next day, which is
    // still the same order but another day.
    const std::int64_t evening = startOfDay(serverDay() + 1) - kMinute;
    for (const std::int64_t pause : {2 * kMinute, 5 * kDay}) {
        const Role before = player.role();
        serverClock.now = evening;
        const Value first = player.ask(WS_Vip_CreateOrder_Req, order)["RetData"]["GameOrderId"];
        serverClock.now += pause;
        EXPECT_EQ(player.ask(WS_Vip_CreateOrder_Req, order)["RetData"]["GameOrderId"], first);
        player.ask(WS_Vip_VerifyOrder_Req, Value::record({{"GameOrderId", first}}));
        player.ask(WS_Vip_SuccessOrder_Req);
        // After two minutes the recharge counts for the day on which it was ordered. After five
        // days the id is the same, but the recharge counts for the day of the second request.
        const std::int64_t day = pause < kDay ? serverDay() - 1 : serverDay();
        EXPECT_GT(rechargedOn(player.role(), day).Diamonds, 0) << pause;
        goBackTo(before, player.role());
    }
}

TEST_F(OrdersTest, AllThatAreUnderWayAreHonoured) {
    Visitor player(*this, "liubei");
    const auto order = [&](int goodsId) {
        return player.ask(WS_Vip_CreateOrder_Req,
                          Value::record({{"GoodsId", goodsId}}))["RetData"]["GameOrderId"];
    };
    const auto isPaid = [&](const Value& id) {
        return !player.ask(WS_Vip_VerifyOrder_Req, Value::record({{"GameOrderId", id}})).has("RetCode");
    };
    // Small coins can be bought repeatedly, so each request makes an order of its own; the daily
    // pack gives the same order twice.
    const Value first = order(kSmallCoins), second = order(kSmallCoins), pack = order(kDailyPack);
    EXPECT_NE(first, second);
    EXPECT_EQ(pack, order(kDailyPack)) << "which is sold once a day: nobody pays twice for one";
    serverClock.now += 3 * kDay;
    // Verified in another order than they were made in, and three days later: neither may matter.
    for (const Value& id : {second, first, pack}) EXPECT_TRUE(isPaid(id));
    player.ask(WS_Vip_SuccessOrder_Req);
    // The pack was ordered twice under one id, so it counts once, while the coins count twice.
    EXPECT_EQ(timesBought(player.role(), kSmallCoins), 2);
    EXPECT_EQ(timesBought(player.role(), kDailyPack), 1);
    for (const Value& id : {second, first, pack}) EXPECT_FALSE(isPaid(id)) << "a second time";
}

}  // namespace
