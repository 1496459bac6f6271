/*
 * Plays through the operators' activities and checks the data that describes them. Their state
 * lies in the role under ActivityGm, by kind, and moves on in two ways: reportDeed tells of
 * something the player did, and clock.now lets days pass. Awards are then asked for with claim(),
 * which fills in the activity's id and returns the refusal. Other tests walk through the whole of
 * ActivityGm and look for unknown awards, ids used twice, odd hours or items that run out too
 * early. The steps, prices and dates come from that data, so a change to it can make these tests
 * fail.
 */
#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmExchange.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/InfiniteGift.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Currency.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/shop/qyShopTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum ECommonAwardType;
using enum EErrorCode;

/// The operators' activities as a player meets them who has just been made.
class GmActivities : public LocalServerTest {
protected:
    // The manual clock is a member and stands ready by now, so the activities start on its day.
    void SetUp() override { enter(); }

    // A kind holds either a single record or a list, of which this takes the first. The reference
    // leads into the role's own data, so the tests ask for it again after a request instead of
    // keeping it.
    const Value& activity(std::string_view kind) {
        const Value& all = role().game["ActivityGm"][kind];
        return all.isRecord() ? all : all[0];
    }
    Value request(std::string_view kind, const Value& fields) {
        const Value& id = activity(kind)["ActId"];
        // Works on a copy, as the caller's fields may be sent more than once. A kind without an id
        // gets them unchanged.
        return id.isNothing() ? fields : Value(fields).set("ActId", id);
    }
    // The name is the middle part of the message's name and may differ from the kind: BarDrawGift
    // is claimed with GetBarDrawGift.
    EErrorCode claim(std::string_view kind, const std::string& name, const Value& fields) {
        return refusal(ask("WS_ActivityGm_" + name + "_Req", request(kind, fields)));
    }

    ManualServerClock clock;
};

Value field(const char* name, int number) { return Value::record({{name, number}}); }
Value exchange(int index, int count) { return Value::record({{"Index", index}, {"Count", count}}); }

TEST_F(GmActivities, StepsAreReachedByPlayingAndPaidOnce) {
    // The member step names the field that tells one step from another, both in the list called
    // steps and in the claim. The amount before must fall short of the first step, and reaching
    // must then complete it.
    struct Case {
        const char *kind, *request, *step, *steps;
        Deed deed;
        int before, reaching;
    };
    // Where amounts add up, the last unit completes the step: 199 + 1 = 200. The two Single kinds
    // look at one payment at a time, so 299 is lost for them and the whole 300 has to come at
    // once.
    const Case cases[] = {
        {"ConsumSum", "ConsumSum", "Diamond", "ConsumList", Deed::SpendDiamonds, 199, 1},
        {"ConsumDailySum", "ConsumDailySum", "Diamond", "ConsumList", Deed::SpendDiamonds, 49, 1},
        {"RechargeSum", "RechargeSum", "Diamond", "RechargeList", Deed::Recharge, 59, 1},
        {"RechargeDailySum", "RechargeDailySum", "Diamond", "RechargeList", Deed::Recharge, 59, 1},
        {"RechargeSingle", "RechargeSingle", "Diamond", "RechargeList", Deed::Recharge, 299, 300},
        {"RechargeDailySingle", "RechargeDailySingle", "Diamond", "RechargeList", Deed::Recharge, 59, 60},
        {"RechargeDaily", "RechargeDaily", "Day", "DayList", Deed::Recharge, 59, 1},
        {"BarDrawGift", "GetBarDrawGift", "Count", "DrawList", Deed::DrawInTavern, 0, 1},
    };
    const Value fresh = role().game["ActivityGm"];
    for (const auto& [kind, name, step, steps, deed, before, reaching] : cases) {
        // One deed counts for several kinds. Without the untouched state, the 60 that were paid
        // for RechargeSum would already have completed the step of RechargeDailySum.
        role().game.store("ActivityGm", fresh);
        const Value first = field(step, activity(kind)[steps][0][step].integer());
        reportDeed(role(), deed, before);
        EXPECT_EQ(claim(kind, name, first), TaskNotDone) << kind;
        reportDeed(role(), deed, reaching);
        EXPECT_EQ(claim(kind, name, first), EErrorCode{}) << kind;
        EXPECT_EQ(claim(kind, name, first), AwardTaken) << kind;
        // A step that isn't in the list is an illegal request, not a task that is still to be
        // done.
        EXPECT_EQ(claim(kind, name, field(step, 123456)), IllegalRequest) << kind;
    }
}

TEST_F(GmActivities, DaysAreCountedAndADaysStepsComeBack) {
    EXPECT_EQ(claim("LoginDailySum", "LoginDailySum", field("Day", 1)), EErrorCode{});
    EXPECT_EQ(claim("LoginDailySum", "LoginDailySum", field("Day", 2)), TaskNotDone);
    reportDeed(role(), Deed::SpendDiamonds, 50);
    EXPECT_EQ(claim("ConsumDailySum", "ConsumDailySum", field("Diamond", 50)), EErrorCode{});

    clock.now += kSecondsADay;
    EXPECT_EQ(claim("LoginDailySum", "LoginDailySum", field("Day", 2)), EErrorCode{});
    // The count of the day starts again, so 1 is too little for the step at 50. The answer is
    // TaskNotDone and not AwardTaken, so yesterday's claim is forgotten too. The sum over all days
    // goes on: 50 + 1 = 51.
    reportDeed(role(), Deed::SpendDiamonds, 1);
    EXPECT_EQ(claim("ConsumDailySum", "ConsumDailySum", field("Diamond", 50)), TaskNotDone);
    EXPECT_EQ(activity("ConsumSum")["Count"].integer(), 51);
}

TEST_F(GmActivities, NewHeroesOfTheRightRarityAreCollected) {
    const int before = activity("CollectHeroGift")["TotalCount"].integer();
    // Sets the login days to 1, so that the next day makes them 2 and opens the step that brings a
    // hero.
    role().game.store("ActivityGm.LoginDailySum",
                      Value::list({Value(activity("LoginDailySum")).set("Count", 1)}));
    clock.now += kSecondsADay;
    EXPECT_EQ(claim("LoginDailySum", "LoginDailySum", field("Day", 2)), EErrorCode{}) << "brings a hero";
    EXPECT_EQ(activity("CollectHeroGift")["TotalCount"].integer(), before + 1);
}

TEST_F(GmActivities, ExchangesPayUpToTheirLimit) {
    // One exchange costs 5 of these, so 100 would do for twenty. It is the limit of 10 that
    // refuses the 11, and it refuses them as a whole instead of giving the ten that are left.
    Role::add(role().game.BagItemList, 2040002, 100);
    EXPECT_EQ(claim("ItemExchange", "ItemExchange", exchange(1, 11)), ExchangedOut);
    EXPECT_EQ(claim("ItemExchange", "ItemExchange", exchange(1, 0)), IllegalRequest);
    EXPECT_EQ(claim("ItemExchange", "GetThemeBox", field("Index", 1)), TaskNotDone);
    // The bag has no entry for an item that the role doesn't own, so find may give nothing.
    const int stones =
        role().game.BagItemList.find(2040401) ? role().game.BagItemList.find(2040401)->Count : 0;
    EXPECT_EQ(claim("ItemExchange", "ItemExchange", exchange(1, 10)), EErrorCode{});
    // Ten exchanges took 50 and gave 10 stones each. The 50 that remain don't help, as the limit
    // is used up, and using it up is what opens the theme box.
    EXPECT_EQ(role().game.BagItemList.find(2040002)->Count, 50);
    EXPECT_EQ(role().game.BagItemList.find(2040401)->Count, stones + 100);
    EXPECT_EQ(claim("ItemExchange", "ItemExchange", exchange(1, 1)), ExchangedOut);
    EXPECT_EQ(claim("ItemExchange", "GetThemeBox", field("Index", 1)), EErrorCode{});
    EXPECT_EQ(claim("ItemExchange", "GetThemeBox", field("Index", 1)), AwardTaken);

    EXPECT_EQ(claim("JiZiYouLi", "JiZiGet", exchange(3, 1)), NotEnoughItems);
    // This exchange takes several different characters. It is refused without them and served with
    // one of each.
    for (const int character : {2043001, 2043002}) Role::add(role().game.BagItemList, character, 1);
    EXPECT_EQ(claim("JiZiYouLi", "JiZiGet", exchange(3, 1)), EErrorCode{});

    const double diamonds = wealth(Diamond);
    EXPECT_EQ(claim("LimitTimeShop", "LimitTimeShop", exchange(1, 2)), EErrorCode{});
    // Two pieces at 140 diamonds each.
    EXPECT_EQ(wealth(Diamond), diamonds - 280);
    Role::add(role().game.BagItemList, 2043001, 2);
    EXPECT_EQ(claim("MutualExchange", "MutualExchange", exchange(1, 1)), EErrorCode{});
}

TEST_F(GmActivities, NothingExpiresBeforeTheExchangeThatTakesIt) {
    for (const char* kind : {"ItemExchange", "JiZiYouLi", "MutualExchange", "LimitTimeShop"}) {
        const auto exchange = readAs<GmExchange>(activity(kind));
        // An activity ends on the last second of a day, so seven days make 604799 seconds. An item
        // that keeps for seven days, 604800 seconds, just passes.
        const std::int64_t lasts = exchange.GmBaseInfo.ActEndTm - exchange.GmBaseInfo.ActStartTm;
        // The kinds are read into the same type but keep their offers under different names, so
        // all three lists are walked.
        for (const auto* offers :
             {&exchange.ExchangeList, &exchange.MutualExchangeDetail, &exchange.GoodsList})
            for (const GmExchange::Offer& offer : *offers)
                for (const Award& cost : exchange.priceOf(offer)) {
                    if (cost.awardType != Item) continue;
                    // A limit of 0 days means that the item doesn't expire.
                    const int days = g_ItemTable.getOrEmpty(cost.awardId).timeLimit;
                    EXPECT_TRUE(days == 0 || days * kSecondsADay >= lasts) << cost.name();
                }
    }
}

TEST_F(GmActivities, HornsBringGiftsUpToTheDaysLimit) {
    EXPECT_EQ(claim("ChatHornGift", "GetChatHornGift", field("Count", 0)), TaskNotDone);
    reportDeed(role(), Deed::SpeakWithHorn);
    // Count says how many awards the client has had so far today. When the same request comes
    // twice it no longer fits, and it is refused instead of paying a second time.
    EXPECT_EQ(claim("ChatHornGift", "GetChatHornGift", field("Count", 0)), EErrorCode{});
    EXPECT_EQ(claim("ChatHornGift", "GetChatHornGift", field("Count", 0)), AwardTaken)
        << "the same request again";
    const auto counts = [&] {
        const auto horn = readAs<ChatHornGift>(activity("ChatHornGift"));
        return fmt::format("{}/{} of {}", horn.AwardCount, horn.TotalCount, horn.Limit);
    };
    // Eleven horns by now, but only 5 of them count for the day.
    for (int more = 0; more < 10; ++more) reportDeed(role(), Deed::SpeakWithHorn);
    EXPECT_EQ(counts(), "1/5 of 5");
    // Brings the awards taken to 3, so 2 of the 5 are left over. They can still be claimed on the
    // next day, where the count of awards starts at 0 again, and the first claim makes it 1 of 2.
    for (const int taken : {1, 2}) claim("ChatHornGift", "GetChatHornGift", field("Count", taken));
    clock.now += kSecondsADay;
    EXPECT_EQ(claim("ChatHornGift", "GetChatHornGift", field("Count", 0)), EErrorCode{}) << "of yesterday's";
    EXPECT_EQ(counts(), "1/2 of 5");
}

TEST_F(GmActivities, TheFundPaysBackByLevelAndCountsItsBuyers) {
    EXPECT_EQ(claim("Fund", "FundAward", field("Level", 10)), TaskNotDone);
    EXPECT_EQ(claim("Fund", "FundBuy", Value::record()), NotOffered);
    // The fund isn't offered below a certain VIP level, and 2 is enough.
    role().game.BaseInfo.VipLevel = 2;
    EXPECT_EQ(claim("FundWelfare", "FundWelfare", field("Count", 200)), TaskNotDone);
    const double diamonds = wealth(Diamond);
    EXPECT_EQ(ask("WS_ActivityGm_FundBuy_Req")["RetData"]["Fund"]["BuyState"].integer(), 1);
    EXPECT_EQ(ask("WS_ActivityGm_FundBuy_Req")["RetCode"].integer(), static_cast<int>(AwardTaken));
    ask("WS_ActivityGm_FundAward_Req", field("Level", 10));
    ask("WS_ActivityGm_FundAward_Req", field("Level", 10));
    // What one purchase and one award for level 10 leave. The second FundBuy and the second
    // FundAward must not change it.
    EXPECT_EQ(wealth(Diamond), diamonds - 500);
    EXPECT_TRUE(ask("WS_ActivityGm_FundWelfare_Req", field("Count", 200)).has("RetData"));
    // The count of buyers grows with the days, although this player is alone on the server. Right
    // after the purchase it is good for the step at 200, and a week later for the one at 500.
    for (int day = 1; day <= 7; ++day) {
        clock.now += kSecondsADay;
        ask("WS_ActivityGm_GetData_Req");
    }
    EXPECT_TRUE(ask("WS_ActivityGm_FundWelfare_Req", field("Count", 500)).has("RetData"))
        << "others buy it too";
}

TEST_F(GmActivities, TavernAndShopSellAtHalfPriceOnTheirDays) {
    // Measures the price by what is gone from the purse, so it shows what was really charged.
    const auto paidForADraw = [&] {
        const double before = wealth(Diamond);
        ask("WS_Common_DiamondExchange_Req",
            Value::record({{"ExchangeType", EExchangeType::BarMoney}, {"CountTime", 1}}));
        return before - wealth(Diamond);
    };
    const auto shareOfShopPrice = [&] {
        const Value goods =
            ask("WS_Shop_GetShopItems_Req")["RetData"]["AllShopInfo"]["AllShopList"][0]["ItemList"][0];
        // The goods on the first shelf may differ from day to day, so the full price is looked up
        // for whatever lies there.
        const int full = g_ShopTable.getOrEmpty(goods["ShopIndex"].integer()).price;
        return 1.0 * readAward(goods["Price"]).awardCount / full;
    };
    const std::int64_t firstMidnight = startOfToday();
    for (int day = 1; day <= 8; ++day) {
        // On day 1 the midnight has passed, and the clock stays where it is instead of going back.
        // On the later days it stands at midnight exactly, so a price has to change with the first
        // second.
        clock.now = std::max(clock.now, firstMidnight + (day - 1) * kSecondsADay);
        // The two offers overlap on day 5, when both the draw and the goods cost half.
        EXPECT_EQ(paidForADraw(), day >= 3 && day <= 5 ? 140 : 280) << "day " << day;
        EXPECT_NEAR(shareOfShopPrice(), day >= 5 && day <= 7 ? 0.5 : 1, 0.01) << "day " << day;
    }
}

/// Whatever the hour at which the player came. The calendar's notice tells it in days.
TEST_F(GmActivities, BeginAndEndAtMidnightOnTheDaysThatTheNoticeNames) {
    // The role of SetUp came at another hour. A second one, made 8 hours later on a session of its
    // own, shows that the hour of arrival doesn't shift the dates.
    clock.now += 8 * 3600;
    session = connect();
    enter("guanyu");
    // Times count in UTC, so the zone is added before the division to find the server's midnight.
    const auto isMidnight = [](std::int64_t time) {
        return (time + kServerTimeZone * kHour) % kSecondsADay == 0;
    };
    const Value& all = role().game["ActivityGm"];
    for (const auto& [kind, activities] : all.members()) {
        for (const Value& one : activities.items()) {
            // Some kinds keep their dates in a record of their own, others among their other
            // fields.
            const auto times = readAs<GmBaseInfo>(one.has("GmBaseInfo") ? one["GmBaseInfo"] : one);
            for (const auto start : {times.ActStartTm, times.ShowStartTm})
                EXPECT_TRUE(isMidnight(start)) << kind;
            // An end is the last second that still belongs to the activity, so midnight comes one
            // second later.
            for (const auto end : {times.ActEndTm, times.ShowEndTm}) EXPECT_TRUE(isMidnight(end + 1)) << kind;
            for (const auto& end : {times.ActEnd, times.ShowEnd})
                EXPECT_TRUE(end.empty() || end.ends_with("24:00:00")) << kind;
        }
    }

    const std::string calendar = all["Notice"].entryWith("ActId", 102)["Content"].text();
    const std::pair<const char*, const char*> lines[] = {
        {"武将试练双倍", "DoubleDrop"}, {"招募令半价", "DiscountBar"}, {"商店半价", "DiscountShop"}};
    for (const auto& [words, kind] : lines) {
        const auto times = readAs<GmBaseInfo>(all[kind][0]["GmBaseInfo"]);
        // Counts from 1. With half-price draws on days 3 to 5, the start lies 2 whole days after
        // midnight and gives 3. The end, one second short of 5 days, is rounded down to 4 and
        // gives 5.
        const auto dayOf = [](std::int64_t time) { return (time - startOfToday()) / kSecondsADay + 1; };
        const std::string line =
            fmt::format("第{}至{}天：{}", dayOf(times.ActStartTm), dayOf(times.ActEndTm), words);
        EXPECT_NE(calendar.find(line), std::string::npos) << line;
    }
}

/// Whether the game knows all that a record and its members promise.
void expectKnownAwards(const Value& written, const std::string& where) {
    const Award award = readAward(written);
    // Only a record with both fields is taken for an award. Others are just searched for awards
    // further down.
    if (written.has("Type") && written.has("Count")) {
        const bool isThing = award.isItem()   ? g_ItemTable.getRecord(award.awardId) != nullptr
                             : award.isHero() ? g_HeroTable.getRecord(award.awardId) != nullptr
                                              : findCurrency(award.awardType) != nullptr;
        EXPECT_TRUE(isThing && award.awardCount > 0) << where << ": " << writeJson(written);
    }
    for (const Value& item : written.items()) expectKnownAwards(item, where);
    // The path grows by the member's name, so a failure tells where in the data the award stands.
    for (const auto& [name, member] : written.members()) expectKnownAwards(member, where + "." + name);
}

TEST_F(GmActivities, TheFilePromisesNothingUnknownAndNoIdTwice) {
    // One set for all kinds, as an id must not come back under another kind either.
    std::set<int> ids;
    for (const auto& [kind, all] : role().game["ActivityGm"].members()) {
        expectKnownAwards(all, kind);
        for (const Value& one : all.items())
            EXPECT_TRUE(ids.insert(one["ActId"].integer()).second) << kind << one["ActId"].integer();
    }
    // Makes sure that the loops had something to look at.
    EXPECT_GT(ids.size(), 30);
}

/// The shop offers to buy whatever is good for nothing else.
TEST_F(GmActivities, WhatTheyExchangeIsNoMereWare) {
    int asked = 0;
    const auto expectUse = [&](const Value& item) {
        const auto* known = g_ItemTable.getRecord(item.integer());
        // An id that the item table doesn't know passes without being counted. The check at the
        // end therefore demands at least six known ones, or the test could succeed without having
        // looked at anything.
        if (known) ++asked;
        EXPECT_FALSE(known && known->isMaterial(EMaterialType::OnlySale)) << item.integer();
    };
    for (const auto& [kind, all] : role().game["ActivityGm"].members()) {
        for (const Value& one : all.items()) {
            expectUse(one["TemplateId"]);
            for (const Value& item : one["TemplateList"].items()) expectUse(item);
        }
    }
    EXPECT_GE(asked, 6);
}

TEST_F(GmActivities, TheChainOfGiftsGoesRoundAndIsTakenInOrder) {
    // Reads the list as it stands at the moment, since what is taken makes it move on.
    const auto chain = [this] { return toValue(readAs<InfiniteGift>(activity("InfiniteGift")).GoodsList); };
    const auto takeFree = [&](int index) {
        return claim("InfiniteGift", "InfiniteGiftAward", field("Index", index));
    };
    // The gift at index 1 has to go first.
    EXPECT_EQ(takeFree(2), IllegalRequest);
    const Value atFirst = chain();
    int score = 0;
    // Walks over the copy from the start, because the live list changes with each gift. Free ones,
    // with GoodsId 0, are claimed. The others refuse that claim and move on when their goods are
    // delivered.
    for (const Value& goods : atFirst.items()) {
        const int index = goods["Index"].integer(), sold = goods["GoodsId"].integer();
        EXPECT_EQ(takeFree(index), sold == 0 ? EErrorCode{} : IllegalRequest) << index;
        if (sold != 0) deliver(role(), g_VipShopTable.getOrEmpty(sold));
        score += goods["Score"].integer();
    }
    // After a whole round the chain stands as it did at first, while the count and the score keep
    // what was gathered on the way.
    EXPECT_EQ(chain(), atFirst);
    EXPECT_EQ(activity("InfiniteGift")["BuyCount"], Value(atFirst.size()));
    EXPECT_EQ(activity("InfiniteGift")["TotalScore"], Value(score));
    deliver(role(), g_VipShopTable.getOrEmpty(1000060));
    EXPECT_EQ(chain(), atFirst) << "it isn't that one's turn";
    EXPECT_EQ(claim("InfiniteGift", "InfiniteGiftTarget", field("Index", 1)), EErrorCode{});
    EXPECT_EQ(claim("InfiniteGift", "InfiniteGiftTarget", field("Index", 1)), AwardTaken);
    EXPECT_EQ(claim("InfiniteGift", "InfiniteGiftTarget", field("Index", 4)), TaskNotDone);
}

TEST_F(GmActivities, EachRightCodeOpensABoxUntilNoneIsLeft) {
    const auto tryCode = [this](int last) {
        // The first three digits are right, so the last one decides: 1 is wrong and 2 opens the
        // box.
        return claim("CipherBox", "CipherBox", Value::record({{"Cipher", Value::list({1, 5, 4, last})}}));
    };
    const int boxes = static_cast<int>(activity("CipherBox")["BoxList"].size());
    for (int opened = 0; opened < boxes; ++opened) {
        // A wrong code is no refusal. The request is served, and only the box's State tells that
        // it stayed shut.
        EXPECT_EQ(tryCode(1), EErrorCode{});
        EXPECT_EQ(activity("CipherBox")["BoxList"][opened]["State"].integer(), 0);
        EXPECT_EQ(tryCode(2), EErrorCode{});
        EXPECT_EQ(activity("CipherBox")["BoxList"][opened]["State"].integer(), 1);
        clock.now += kSecondsADay;
    }
    EXPECT_EQ(tryCode(2), ExchangedOut) << "also on another day";
}

TEST_F(GmActivities, TheClientAsksForThemAnewEveryDay) {
    for (int day = 2; day <= 6; ++day) {
        // Forgets the mark of the day before, so that the one found below must come from this
        // day's change.
        role().outdated.clear();
        clock.now += kSecondsADay;
        ask("WS_Common_HeartBeat_Req");
        EXPECT_TRUE(role().outdated.contains(MSG_ID::WS_ActivityGm_GetData_Req)) << "day " << day;
    }
}

/// The window may be open below the store.
TEST_F(GmActivities, EveryPaymentIsToldNotOnlyThoseThatReachAStep) {
    reportDeed(role(), Deed::Recharge, 60);
    ask("WS_ActivityGm_GetData_Req");
    // The payment of 60 completed a first step and left its own mark. That has to go, so that the
    // mark found at the end can only come from the 10 that follow.
    role().outdated.clear();
    reportDeed(role(), Deed::Recharge, 10);
    ask("WS_Common_HeartBeat_Req");
    EXPECT_TRUE(role().outdated.contains(MSG_ID::WS_ActivityGm_GetData_Req));
}

TEST_F(GmActivities, AKindThatHasLeftTheFileIsOver) {
    const int heroes = activity("LimitTimeHero")["ActId"].integer();
    // Plants a kind that the file doesn't have. The next day's renewal has to remove it.
    role().game.store("ActivityGm.Retired", Value::list({field("ActId", 7)}));
    clock.now += kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_FALSE(role().game["ActivityGm"].has("Retired"));
    EXPECT_EQ(activity("LimitTimeHero")["ActId"].integer(), heroes) << "these have a calendar of their own";
}

TEST_F(GmActivities, AnActivityEndsAndTheClientNeverLearnsWhatIsHidden) {
    // The role's data goes to the client, so the code of the box isn't in it. The server finds it
    // by kind and id.
    EXPECT_TRUE(activity("CipherBox")["Hidden"].isNothing());
    EXPECT_EQ(hiddenPartOf("CipherBox", activity("CipherBox")["ActId"])["Cipher"].size(), 4);
    // The task is done in time, so the refusal below is due to the end of the activity and not to
    // a missing draw.
    reportDeed(role(), Deed::DrawInTavern);
    clock.now += 30 * kSecondsADay;
    EXPECT_EQ(claim("BarDrawGift", "GetBarDrawGift", field("Count", 1)), ActivityOver);
    // Goods that belong to an activity leave the shop along with it.
    for (const int goods : {60002, 190001, 200001, 210001})
        EXPECT_EQ(refusalToSell(role(), g_VipShopTable.getOrEmpty(goods)), OfferEnded) << goods;
}

}  // namespace
