/*
 * Plays through the wheel of wishes, the diamond stakes, the online boxes and the daily exchanges
 * as one visitor. Each test sends requests and compares the answers with the wealth and the
 * activity records stored in the role. Time stands still unless a test moves the clock, which is
 * how waits end and new days begin.
 */
#include "localserver/ServerTime.h"
#include "protocol/common/Messages.h"
#include "protocol/records/OnlineBoxes.h"
#include "protocol/records/WishTurntable.h"
#include "protocol/shop/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tests/localserver/TwoPlayers.h"

namespace {

using namespace MSG_ID;
using enum EErrorCode;
using enum ECommonAwardType;

/// Draws of the standing activities, and what diamonds buy every day.
class LuckTest : public testing::Test, public FreshServer {
protected:
    Value ask(MessageId request, const Value& body = Value::record()) { return player.ask(request, body); }
    Value ask(MessageId request, const char* field, int value) {
        return ask(request, Value::record({{field, value}}));
    }
    // Gives a copy of what the role holds at this moment, so it has to be read again after a
    // request that changes it.
    template <class Record>
    Record told(std::string_view activity) {
        return readAs<Record>(role().game["ActivityAct"][activity]);
    }
    Role& role() { return player.role(); }
    double wealth(ECommonAwardType currency) { return role().game.Wealth[currency]; }

    // Declared before player, so the clock is there when the visitor is made.
    ManualServerClock clock;
    Visitor player{*this, "liubei"};
};

TEST_F(LuckTest, EachWishIsWonOnceUntilTheWheelIsFilledAnew) {
    role().earn(WishTicket, 8);
    std::set<int> won;
    for (int run = 1; run <= 8; ++run)
        won.insert(ask(WS_ActivityAct_WishTabRun_Req)["RetData"]["Index"].integer());
    EXPECT_EQ(won.size(), 8U);
    // Eight runs with the first one free take seven of the eight tickets.
    EXPECT_EQ(wealth(WishTicket), 1) << "the first run is free";
    // A ticket is still left, so the refusal is due to the emptied wheel.
    EXPECT_EQ(refusal(ask(WS_ActivityAct_WishTabRun_Req)), ExchangedOut);
    EXPECT_EQ(ask(WS_ActivityAct_WishTabRefresh_Req)["RetData"]["WishTurntable"]["RefreshCount"].integer(),
              1);
    EXPECT_FALSE(ask(WS_ActivityAct_WishTabRun_Req).has("RetCode"));
    EXPECT_EQ(refusal(ask(WS_ActivityAct_WishTabRefresh_Req)), NotEnoughItems);
    clock.now += kSecondsADay;
    // The clock alone changes nothing in the role; a request lets the server notice the new day.
    ask(WS_Common_HeartBeat_Req);
    EXPECT_EQ(told<WishTurntable>("WishTurntable").RunCost, 0);
}

TEST_F(LuckTest, EachStakeBringsMoreThanItCostsOnceADay) {
    role().earn(Diamond, 20000);
    EXPECT_GT(ask(WS_ActivityAct_LuckyDiamond_Req)["RetData"]["HitDiamond"].integer(), 88);
    EXPECT_EQ(refusal(ask(WS_ActivityAct_LuckyDiamond_Req)), LevelLocked);
    role().game.BaseInfo.VipLevel = 8;
    for (int stage = 2; stage <= 7; ++stage) {
        const double before = wealth(Diamond);
        const Value answer = ask(WS_ActivityAct_LuckyDiamond_Req)["RetData"];
        // Stake and prize are settled in the same request, so more diamonds than before means that
        // the prize exceeded the stake.
        EXPECT_GT(wealth(Diamond), before);
        // The newest draw stands first in the record.
        EXPECT_EQ(answer["RecordList"][0]["Diamond"], answer["HitDiamond"]);
    }
    EXPECT_EQ(role().game["ActivityAct"]["LuckyDiamond"]["Diamond"].integer(), 0);
    EXPECT_EQ(refusal(ask(WS_ActivityAct_LuckyDiamond_Req)), ExchangedOut);
}

TEST_F(LuckTest, BoxesOpenOneAfterTheOtherAndSoonerForDiamonds) {
    ask(WS_ActivityAct_OnlineBoxRandom_Req);
    ask(WS_ActivityAct_OnlineBoxRandom_Req);
    EXPECT_EQ(refusal(ask(WS_ActivityAct_OnlineBoxRandom_Req)), ExchangedOut) << "two places need VIP";
    auto boxes = told<OnlineBoxes>("OnlineBox");
    const auto first = boxes.SlotList[0], second = boxes.SlotList[1];
    // The waits follow each other, and CD is in minutes: with a CD of 30 the second box ends 1800
    // seconds after the first.
    EXPECT_EQ(second.EndTm - first.EndTm, second.CD * 60);
    EXPECT_EQ(refusal(ask(WS_ActivityAct_OnlineBoxAward_Req, "Index", 2)), CoolingDown);

    const double diamonds = wealth(Diamond);
    clock.now += 60;
    ask(WS_ActivityAct_OnlineBoxAward_Req, "Index", 1);
    // One minute has passed, and the remaining ones cost half as many diamonds: with a CD of 31,
    // 30 minutes are left and cost 15.
    EXPECT_EQ(wealth(Diamond), diamonds - (first.CD - 1) / 2);
    boxes = told<OnlineBoxes>("OnlineBox");
    EXPECT_TRUE(boxes.SlotList[0].isEmpty());
    // Opening the first box early starts the second one's wait now, not at the end once planned.
    EXPECT_EQ(boxes.SlotList[1].EndTm, clock.now + second.CD * 60) << "its own wait begins";
    EXPECT_EQ(refusal(ask(WS_ActivityAct_OnlineBoxAward_Req, "Index", 1)), IllegalRequest);

    clock.now += second.CD * 60;
    const double before = wealth(Diamond);
    EXPECT_FALSE(ask(WS_ActivityAct_OnlineBoxAward_Req, "Index", 2).has("RetCode"));
    EXPECT_GE(wealth(Diamond), before);
}

TEST_F(LuckTest, DailyExchangesClimbInPriceUpToTheirLimit) {
    const auto exchange = [&](EExchangeType type, int times = 1) {
        return ask(WS_Common_DiamondExchange_Req,
                   Value::record({{"ExchangeType", type}, {"CountTime", times}}));
    };
    const double diamonds = wealth(Diamond), gold = wealth(Gold);
    for (int time = 1; time <= 4; ++time) {
        const Value answer = exchange(EExchangeType::Gold)["RetData"];
        // Violent multiplies the basic 50000, so a 2 brings 100000 gold.
        EXPECT_EQ(answer["AwardList"][0]["Count"].integer(), 50000 * answer["Violent"].integer());
    }
    EXPECT_EQ(wealth(Diamond), diamonds - 10 - 10 - 20 - 20);
    // Four exchanges bring at least 4 times 50000; multipliers can only add to that.
    EXPECT_GE(wealth(Gold), gold + 200000);
    EXPECT_EQ(refusal(exchange(EExchangeType::Gold)), ExchangedOut);
    EXPECT_EQ(refusal(exchange(EExchangeType::SkillBook, 0)), IllegalRequest);
    // Three at once are refused as a whole and use up nothing, since a single exchange succeeds
    // right after.
    EXPECT_EQ(refusal(exchange(EExchangeType::SkillBook, 3)), ExchangedOut);

    // Materials lie in the bag.
    const Value books = exchange(EExchangeType::SkillBook)["RetData"]["AwardList"][0];
    EXPECT_EQ(readAward(books), (Award{Item, 2040201, 10}));
    clock.now += kSecondsADay;
    EXPECT_FALSE(exchange(EExchangeType::Gold).has("RetCode"));
}

}  // namespace
