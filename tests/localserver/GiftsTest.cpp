/*
 * Buys goods for money, moves a clock set by hand and checks when the server pays, refuses or
 * mails what was paid for. A test usually buys with buy(), claims with refusalOf() and adds
 * seconds to clock.now to reach another day. What a player left unclaimed is looked for in the
 * mailbox after a heartbeat, which gives the server the occasion to send it. The tests share no
 * role, but the goods come from the global g_VipShopTable, so a test that changes it must put it
 * back.
 */
#include <gmock/gmock.h>

#include "localserver/Calendar.h"
#include "localserver/ServerTime.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/VipInfo.h"
#include "tables/vip/qyVipTable.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

using enum ECommonAwardType;

constexpr int kMonthCard = 20001, kSuperMonthCard = 30001, kFirstPack = 1500680, kPeakCard = 170001,
              kGreatPeakCard = 170002;
constexpr int kDailyGoods = 160001, kSmallPack = 40001, kDirectGift = 60004, kSigniaCard = 190001;
constexpr int kSubscription = 50001;

class GiftsTest : public LocalServerTest {
protected:
    // Members are built before the constructor's body runs, so the role already enters under the
    // manual clock.
    GiftsTest() { enter(); }

    double diamonds() { return role().game.Wealth[Diamond]; }
    // A request that was served yields EErrorCode{}, which is what the tests compare with for
    // success.
    EErrorCode refusalOf(std::string_view request, const Value& body = Value::record()) {
        return refusal(ask(request, body));
    }
    /// With money, as far as the goods are for sale.
    EErrorCode buy(int goodsId) {
        const Value order = ask("WS_Vip_CreateOrder_Req", Value::record({{"GoodsId", goodsId}}));
        // Goods that can't be bought are refused when the order is made, and then there is no
        // GameOrderId to go on with. After that the verification's own answer is passed over, and
        // the result is that of the last request.
        if (!order["RetData"].isRecord()) return refusal(order);
        ask("WS_Vip_VerifyOrder_Req", Value::record({{"GameOrderId", order["RetData"]["GameOrderId"]}}));
        return refusalOf("WS_Vip_SuccessOrder_Req");
    }
    static Value card(EVipGoodsType kind) { return Value::record({{"GoodsType", kind}}); }
    static Value goods(int id) { return Value::record({{"GoodsId", id}}); }

    ManualServerClock clock;
};

TEST_F(GiftsTest, ACardPaysOnceADayForAsLongAsItRuns) {
    const Value month = card(EVipGoodsType::Month);
    EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode::TaskNotDone);
    ASSERT_EQ(buy(kMonthCard), EErrorCode{});
    // Taken after the purchase, so that whatever the purchase itself brings stays out of the sum.
    const double before = diamonds();
    // The day of the purchase is day 0 and pays too. The last award falls on day 29, and after the
    // loop the clock stands on day 30, when the card has run out.
    for (int day = 0; day < 30; ++day) {
        EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode{}) << day;
        EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode::AwardTaken) << day;
        clock.now += kSecondsADay;
    }
    EXPECT_EQ(diamonds(), before + 30 * 300);
    EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode::TaskNotDone);
}

/// An update may end its sale while it runs.
TEST_F(GiftsTest, ACardThatIsNoLongerSoldPaysForTheDaysThatAreLeft) {
    const Value month = card(EVipGoodsType::Month);
    ASSERT_EQ(buy(kMonthCard), EErrorCode{});
    qyVipShopTable shop;
    // Leaves the global table empty until the swap at the end. The checks in between are EXPECTs,
    // as a failed ASSERT would leave the test before the table is back.
    std::swap(shop, g_VipShopTable);
    clock.now += 3 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    std::vector<Award> mailed;
    for (const MailEntry& mail : mailsOfKind(role(), kMailOfLeftAwards))
        std::ranges::copy(readAwards(mail.AwardList), std::back_inserter(mailed));
    // The three missed days arrive as one award of 900, not as three of 300. Today's isn't among
    // them and can still be claimed.
    EXPECT_THAT(mailed, testing::Contains(Award{Diamond, 0, 3 * 300}));
    const double before = diamonds();
    EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode{});
    EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode::AwardTaken);
    EXPECT_EQ(diamonds(), before + 300);
    // Three of the 30 days are gone. Today still counts as left, although its award has just been
    // taken.
    EXPECT_EQ(role().game["VipInfo"]["MonthCard"]["LeftDay"].integer(), 27);

    // Without the record nothing tells of a purchase, and the empty shop doesn't know the card
    // either. That is NotOffered, while a card that is on sale but wasn't bought gives
    // TaskNotDone.
    role().game.store("VipInfo.MonthCard", Value());
    EXPECT_EQ(refusalOf("WS_ActivityAct_VipCardAward_Req", month), EErrorCode::NotOffered) << "never sold";
    std::swap(shop, g_VipShopTable);
}

TEST_F(GiftsTest, BothCardsPayMoreOnlyWhileBothRun) {
    const struct {
        const char* request;
        int cards[2];
    } pairs[] = {{"WS_ActivityAct_TwoCardAward_Req", {kMonthCard, kSuperMonthCard}},
                 {"WS_ActivityAct_PeakTwoCardAward_Req", {kGreatPeakCard, kPeakCard}}};
    for (const auto& [request, cards] : pairs) {
        buy(cards[0]);
        EXPECT_EQ(refusalOf(request), EErrorCode::TaskNotDone) << request;
        // The second card starts on day 10 of the first, so the two overlap for 20 days. When
        // those have passed the first has ended, the second has 10 days left, and the shared award
        // stops.
        clock.now += 10 * kSecondsADay;
        buy(cards[1]);
        EXPECT_EQ(refusalOf(request), EErrorCode{}) << request;
        EXPECT_EQ(refusalOf(request), EErrorCode::AwardTaken) << request;
        clock.now += 20 * kSecondsADay;
        EXPECT_EQ(refusalOf(request), EErrorCode::TaskNotDone) << request;
    }
}

TEST_F(GiftsTest, ADailyPackThatWasClaimedOnTheNextDayDoesntTakeThatDaysPlace) {
    ASSERT_EQ(buy(kSmallPack), EErrorCode{});
    clock.now += kSecondsADay;
    // A pack that was paid for but not claimed blocks the next purchase, even on a new day.
    EXPECT_EQ(buy(kSmallPack), EErrorCode::OfferEnded) << "the first one waits";
    EXPECT_EQ(refusalOf("WS_Vip_LimitAward_Req", goods(kSmallPack)), EErrorCode{});
    EXPECT_EQ(refusalOf("WS_Vip_LimitAward_Req", goods(kSmallPack)), EErrorCode::OfferEnded);
    // The late claim counts for the day of the purchase, so today's pack is still to be had. The
    // one bought now uses up today, as the last line shows.
    EXPECT_EQ(buy(kSmallPack), EErrorCode{});
    EXPECT_EQ(refusalOf("WS_Vip_LimitAward_Req", goods(kSmallPack)), EErrorCode{});
    EXPECT_EQ(buy(kSmallPack), EErrorCode::OfferEnded);
}

TEST_F(GiftsTest, DaysThatWerePaidForComeByMailWhenThePlayerStaysAway) {
    using enum ECommonAwardType;
    const struct {
        int goodsId, days;
        Award daily;
    } cards[] = {{kMonthCard, 30, {Diamond, 0, 300}},
                 {kSuperMonthCard, 30, {Diamond, 0, 1420}},
                 {kPeakCard, 30, {Diamond, 0, 2888}},
                 {kSubscription, 31, {BarMoney, 0, 1}},  // from noon to noon
                 {kSigniaCard, 7, {Diamond, 0, 600}}};
    // Empties the mailbox, lets the days pass and turns the mailed awards of the wanted kind back
    // into days. For the month card 8700 diamonds make 8700 / 300 = 29 days.
    const auto daysMailed = [this](int away, const Award& daily) {
        kMailbox.of(role()).MailList.clear();
        clock.now += away * kSecondsADay;
        ask("WS_Common_HeartBeat_Req");
        int count = 0;
        for (const MailEntry& mail : mailsOfKind(role(), kMailOfLeftAwards))
            for (const Award& award : readAwards(mail.AwardList))
                if (award.awardType == daily.awardType && award.awardId == daily.awardId)
                    count += award.awardCount;
        return count / daily.awardCount;
    };
    // Each round moves the clock by 62 days, so the card before has run out and can't add to the
    // next one's mail. The signia card has to go first, since it is sold for a limited time that
    // would be over after one round.
    for (const auto& [goodsId, days, daily] : std::views::reverse(cards)) {
        ASSERT_EQ(buy(goodsId), EErrorCode{}) << goodsId;
        EXPECT_EQ(daysMailed(1, daily), 1) << goodsId;
        // The first absence used up one day, so 60 more bring the rest, such as 29 of 30, and
        // nothing beyond the end.
        EXPECT_EQ(daysMailed(60, daily), days - 1) << goodsId;
        EXPECT_EQ(daysMailed(1, daily), 0) << goodsId;
    }
}

TEST_F(GiftsTest, ASubscriptionPaysOnceADayAlsoWhereOneFollowsTheOther) {
    const Value daily = Value::record({{"Type", Subscription::Daily}});
    ASSERT_EQ(buy(kSubscription), EErrorCode{});
    // One minute before the first subscription ends. The 120 seconds below lead to one minute
    // after its end, still on the same date, so the new subscription can't pay for that date
    // again.
    clock.now += 30 * kSecondsADay - 60;
    EXPECT_EQ(refusalOf("WS_Vip_SubscribeAward_Req", daily), EErrorCode{});
    clock.now += 120;
    ASSERT_EQ(buy(kSubscription), EErrorCode{});
    EXPECT_EQ(refusalOf("WS_Vip_SubscribeAward_Req", daily), EErrorCode::OfferEnded);
    clock.now += kSecondsADay;
    EXPECT_EQ(refusalOf("WS_Vip_SubscribeAward_Req", daily), EErrorCode{});
}

TEST_F(GiftsTest, PurpleDiamondsDontBuyWhatBringsMoreOfThem) {
    constexpr int kDearPeakCard = 170002, kPurpleDiamonds = 600006;
    // Plenty of them, so that a refusal is due to the goods and not to the price. The month card
    // below is served from the same purse.
    role().game.Wealth.set(PurpleDiamond, 10'000);
    for (const int goodsId : {kPeakCard, kDearPeakCard, kPurpleDiamonds})
        EXPECT_EQ(refusalOf("WS_Vip_PurpleConsume_Req", goods(goodsId)), EErrorCode::NotOffered) << goodsId;
    EXPECT_EQ(refusalOf("WS_Vip_PurpleConsume_Req", goods(kMonthCard)), EErrorCode{});
}

TEST_F(GiftsTest, WhatIsClaimedLaterIsPaidOnce) {
    struct Claim {
        int goodsId;
        const char* request;
        Value body;
    };
    // Each claim is refused before the purchase, served once after it and refused again.
    for (const auto& [goodsId, request, body] :
         {Claim{kFirstPack, "WS_ActivityAct_NovicePack_Req", goods(kFirstPack)},
          {kPeakCard, "WS_ActivityAct_PeakCardAward_Req", goods(kPeakCard)},
          {kSigniaCard, "WS_ActivityAct_SigniaCard_Req", Value::record()},
          {kMonthCard, "WS_Vip_FirstCardAward_Req", Value::record({{"CardType", 1}})}}) {
        EXPECT_NE(refusalOf(request, body), EErrorCode{}) << request;
        EXPECT_EQ(buy(goodsId), EErrorCode{}) << request;
        EXPECT_EQ(refusalOf(request, body), EErrorCode{}) << request;
        EXPECT_NE(refusalOf(request, body), EErrorCode{}) << request;
    }
    EXPECT_THAT(role().game.BaseInfo.HeadBorderInfo, testing::ElementsAre(4)) << "comes with the first pack";
    EXPECT_EQ(buy(kFirstPack), EErrorCode::OfferEnded);
    EXPECT_EQ(buy(kSigniaCard), EErrorCode::OfferEnded) << "while it runs";
}

TEST_F(GiftsTest, LimitedGoodsAreSoldOutAndOnlySomeComeBackTheNextDay) {
    const double coins = diamonds();
    EXPECT_EQ(buy(kDailyGoods), EErrorCode{});
    EXPECT_EQ(diamonds(), coins + 60);
    EXPECT_EQ(buy(kDailyGoods), EErrorCode::OfferEnded);
    // Another of the daily goods, 160005, asks for a higher level than this role has.
    EXPECT_EQ(buy(kDailyGoods + 4), EErrorCode::LevelLocked);
    EXPECT_EQ(buy(kDirectGift), EErrorCode{});
    EXPECT_EQ(buy(kDirectGift), EErrorCode::OfferEnded);
    clock.now += kSecondsADay;
    EXPECT_EQ(buy(kDailyGoods), EErrorCode{});
    EXPECT_EQ(buy(kDirectGift), EErrorCode::OfferEnded);
    clock.now += 30 * kSecondsADay;
    // These goods, 60003, haven't been bought here, so no limit can be the reason for the refusal.
    EXPECT_NE(buy(kDirectGift - 1), EErrorCode{}) << "the activity is over";
}

TEST_F(GiftsTest, ASmallPackComesBackWhenItsCountDownEnds) {
    // Reckons from the clock as it stands at the call. Once it has been set to noon of day D+1,
    // the next call means day D+2, so the pack bought at that noon comes back at 5:00 the morning
    // after. Subtracting the time zone turns the server's hour into the clock's seconds.
    const auto hourOfTomorrow = [](int hour) {
        return (serverDay() + 1) * kSecondsADay + (hour - kServerTimeZone) * 3600;
    };
    clock.now = hourOfTomorrow(12);
    EXPECT_EQ(buy(kSmallPack), EErrorCode{});
    EXPECT_EQ(refusalOf("WS_Vip_LimitAward_Req", goods(kSmallPack)), EErrorCode{});
    clock.now = hourOfTomorrow(5) - 1;
    EXPECT_EQ(buy(kSmallPack), EErrorCode::OfferEnded);
    clock.now += 1;
    EXPECT_EQ(buy(kSmallPack), EErrorCode{});
}

TEST_F(GiftsTest, AwardsForDaysOfTheRoleWaitForTheirDay) {
    const Value half = Value::record({{"Day", 15}});
    // The day on which the role was made is day 1, so day 15 begins 14 days after that midnight.
    // This is the last second of day 14.
    clock.now = startOfToday() + 14 * kSecondsADay - 1;
    EXPECT_EQ(refusalOf("WS_ActivityAct_CreateDayAward_Req", half), EErrorCode::TaskNotDone);
    clock.now += 1;
    EXPECT_EQ(refusalOf("WS_ActivityAct_CreateDayAward_Req", half), EErrorCode{});
    EXPECT_EQ(refusalOf("WS_ActivityAct_CreateDayAward_Req", half), EErrorCode::AwardTaken);
    clock.now += 40 * kSecondsADay;
    EXPECT_EQ(refusalOf("WS_ActivityAct_CreateDayAward_Req", Value::record({{"Day", 30}})),
              EErrorCode::ActivityOver);
    // The time left stays at 0 after the end and doesn't turn negative.
    EXPECT_EQ(ask("WS_ActivityAct_GetCreateDayAward_Req")["RetData"]["ActLeftTm"].integer(), 0);
}

}  // namespace
