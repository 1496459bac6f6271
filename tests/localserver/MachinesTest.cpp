/*
 * Plays the timed activities stored under ActivityGm: three kinds of draws with boxes, the catcher
 * and the tasks and levels of the seven days. Tests reach a state either by sending requests or by
 * writing members straight into the stored record, and then check refusals, payments and counters.
 * Requests carry the ActId of the stored activity, so the record must exist before one is sent.
 * Moving the clock by seven days ends an activity.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/vip/Purchase.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

using enum ECommonAwardType;
using enum EErrorCode;

/// The operators' machines and their seven days.
class MachinesTest : public LocalServerTest {
protected:
    void SetUp() override { enter(); }

    Value first(std::string_view kind) { return role().game["ActivityGm"][kind][0]; }
    // Works on a copy of the list and stores it back as a whole, since changing the copy alone
    // wouldn't reach the role. Only the first entry is touched, and members that aren't named keep
    // their values.
    void change(std::string_view kind, const Value& members) {
        Value all = role().game["ActivityGm"][kind];
        for (const auto& [name, value] : members.members()) all.changeItems()[0].set(name, value);
        role().game.store("ActivityGm." + std::string(kind), all);
    }
    // Builds the full message name, so "RobTreasure" becomes "WS_ActivityGm_RobTreasure_Req", and
    // adds the ActId to the caller's members.
    Value act(std::string_view kind, const std::string& request, Value body = Value::record()) {
        return ask("WS_ActivityGm_" + request + "_Req", body.set("ActId", first(kind)["ActId"]));
    }
    int fragments(int hero) {
        // A hero without fragments has no entry at all, which counts as 0.
        const auto* frag = role().game.HeroFragList.find(hero);
        return frag ? frag->Count : 0;
    }

    ManualServerClock clock;
};

Value field(const char* name, int number) { return Value::record({{name, number}}); }

TEST_F(MachinesTest, DrawsCostTheirCoinsAndOpenBoxesOnce) {
    // choice names the member that selects the size of a draw, several is the value sent in it,
    // and draws is the number of items that come back. They differ for RobTreasure, where Type 2
    // brings 5 items.
    struct Case {
        const char *kind, *draw, *box, *choice;
        ECommonAwardType coin;
        int several, draws;
    };
    const Case cases[] = {
        {"RobTreasure", "RobTreasure", "GetRobTreasureBox", "Type", TreasureCoin, 2, 5},
        {"PrivilegeDraw", "PrivilegeDraw", "GetPrivilegeDrawBox", "Count", PrivilegeCoin, 10, 10},
        {"LocalTurntable", "LocalTurntable", "GetLocalTurntableBox", "Count", GoldenKey, 10, 10},
    };
    for (const auto& [kind, draw, box, choice, coin, several, draws] : cases) {
        SCOPED_TRACE(kind);
        EXPECT_EQ(refusal(act(kind, draw, field(choice, 1))), NotEnoughItems);
        // Enough for one single draw and two large ones: 11 coins for RobTreasure, 21 for the
        // others. Any coin taken by a refused request would be missing in the second round.
        role().earn(coin, 2 * draws + 1);
        EXPECT_EQ(act(kind, draw, field(choice, 1))["RetData"]["ItemList"].size(), 1U);
        EXPECT_EQ(refusal(act(kind, box, field("Index", 1))), TaskNotDone);
        EXPECT_EQ(refusal(act(kind, draw, field(choice, 7))), IllegalRequest);
        for (int round = 0; round < 2; ++round)
            EXPECT_EQ(act(kind, draw, field(choice, several))["RetData"]["ItemList"].size(),
                      std::size_t(draws));
        EXPECT_EQ(wealth(coin), 0);
        EXPECT_EQ(first(kind)["TotalTimes"].integer(), 2 * draws + 1);
        EXPECT_FALSE(act(kind, box, field("Index", 1)).has("RetCode"));
        EXPECT_EQ(refusal(act(kind, box, field("Index", 1))), AwardTaken);
    }
}

TEST_F(MachinesTest, FullLuckIsSureToBringTheFirstPrize) {
    role().earn(PrivilegeCoin, 1);
    // With this luck stored, the next single draw has to bring prize 1 and set the luck back to 0.
    change("PrivilegeDraw", field("LuckyValue", 99));
    EXPECT_EQ(
        act("PrivilegeDraw", "PrivilegeDraw", field("Count", 1))["RetData"]["ItemList"][0]["Index"].integer(),
        1);
    EXPECT_EQ(first("PrivilegeDraw")["LuckyValue"].integer(), 0);
}

TEST_F(MachinesTest, TheTurntablesBoxesBeginAnewAndItsRankingPaysAtTheEnd) {
    role().earn(GoldenKey, 2000);
    const auto turn = [&](int times) {
        for (int i = 0; i < times; ++i) act("LocalTurntable", "LocalTurntable", field("Count", 10));
    };
    turn(6);
    // The 60 draws have filled the boxes, but they must all be taken before a reset.
    EXPECT_EQ(refusal(act("LocalTurntable", "ResetLocalTurntable")), TaskNotDone);
    for (int box = 1; box <= 3; ++box) act("LocalTurntable", "GetLocalTurntableBox", field("Index", box));
    act("LocalTurntable", "ResetLocalTurntable");
    // Draws made before the reset still count: 60 are enough for the new first box, which needs
    // 55, but not for the second.
    EXPECT_EQ(first("LocalTurntable")["BoxsState"][0]["NeedTm"].integer(), 55);
    EXPECT_EQ(first("LocalTurntable")["BoxsState"][0]["State"].integer(), 1);
    EXPECT_EQ(first("LocalTurntable")["BoxsState"][1]["State"].integer(), 0);

    turn(100);
    const Value leader = ask("WS_ActivityGm_LocalTurntableRank_Req")["RetData"]["RankList"][0];
    // 6 and 100 turns of 10 draws each make 1060.
    EXPECT_EQ(leader["TotalTimes"].integer(), 1060);
    clock.now += 7 * kSecondsADay;
    // 940 of the 2000 keys are left, so only the end of the activity can be the reason.
    EXPECT_EQ(refusal(act("LocalTurntable", "LocalTurntable", field("Count", 1))), ActivityOver);
    const Value buyKey = Value::record({{"ExchangeType", EExchangeType::GoldenKey}, {"CountTime", 1}});
    role().earn(Diamond, 1000);
    EXPECT_EQ(refusal(ask("WS_Common_DiamondExchange_Req", buyKey)), ActivityOver);
    EXPECT_FALSE(act("LocalTurntable", "GetLocalTurntableBox", field("Index", 1)).has("RetCode"))
        << "still shown";
    EXPECT_EQ(mailsOfKind(role(), 60).size(), 1U);
    clock.now += kSecondsADay;
    ask("WS_ActivityGm_GetData_Req");
    // The ranking pays by mail, and neither another day nor another request may send it twice.
    EXPECT_EQ(mailsOfKind(role(), 60).size(), 1U);
}

TEST_F(MachinesTest, ACatchIsWorthItsCoinsAndTokensBuyTheAward) {
    const auto coin = [&] { return act("LimitTimeCatcher", "LimitTimeCatcherCoin", field("Count", 1)); };
    const auto grab = [&](int hero) {
        return act("LimitTimeCatcher", "LimitTimeCatcherGrab", field("TemplateId", hero));
    };
    EXPECT_EQ(refusal(coin()), NotEnoughItems);
    EXPECT_EQ(refusal(grab(2014)), NotEnoughItems);
    role().earn(CatcherCoin, 10);
    for (int i = 0; i < 8; ++i) coin();
    // Eight coins are the most the machine takes; two are still in the bag.
    EXPECT_EQ(refusal(coin()), IllegalRequest);
    EXPECT_EQ(refusal(grab(3104)), IllegalRequest) << "no such doll";
    const int before = fragments(2014);
    grab(2014);
    // The refused grab kept the eight coins inside, and this one turns them into eight fragments.
    EXPECT_EQ(fragments(2014), before + 8);
    EXPECT_EQ(first("LimitTimeCatcher")["CoinCount"].integer(), 0);

    Value tokens = first("LimitTimeCatcher")["TargetList"];
    // Two of each token pay for exactly two awards: one while the activity runs and one after its
    // end. The third is refused.
    for (Value& token : tokens.changeItems()) token.set("Count", 2);
    change("LimitTimeCatcher", Value::record({{"TargetList", tokens}}));
    EXPECT_FALSE(act("LimitTimeCatcher", "LimitTimeCatcherAward").has("RetCode"));
    clock.now += 7 * kSecondsADay;
    EXPECT_FALSE(act("LimitTimeCatcher", "LimitTimeCatcherAward").has("RetCode")) << "shown, but over";
    EXPECT_EQ(refusal(act("LimitTimeCatcher", "LimitTimeCatcherAward")), NotEnoughItems);
}

TEST_F(MachinesTest, TasksOfTheSevenDaysCountAllDaysArePaidFromTheirOwnOnAndRaiseTheLevel) {
    const auto task = [&](int id) { return first("SevenDays")["TaskList"].entryWith("TaskId", id); };
    const auto claim = [&](int id) {
        // Gives EErrorCode{} when the request is served.
        return refusal(act("SevenDays", "SevenDaysTaskAward", field("TaskId", id)));
    };
    reportDeed(role(), Deed::DrawNormal, 100);
    // The count stops at 20, although 100 draws were reported.
    EXPECT_EQ(task(1)["Count"].integer(), 20);
    // The same deed has counted for this task too. On the next day it is paid without any further
    // draw.
    EXPECT_EQ(claim(11), TaskNotDone) << "of the second day";
    EXPECT_EQ(claim(2), TaskNotDone);
    EXPECT_EQ(claim(1), EErrorCode{});
    EXPECT_EQ(claim(1), AwardTaken);
    EXPECT_EQ(first("SevenDays")["Exp"].integer(), 50);

    clock.now += kSecondsADay;
    // One step before the last level, so the next task both raises the level and leaves something
    // over for TotalScore.
    change("SevenDays", Value::record({{"Level", 19}, {"Exp", 70}}));
    EXPECT_EQ(claim(11), EErrorCode{});
    EXPECT_EQ(first("SevenDays")["Level"].integer(), 20);
    EXPECT_EQ(first("SevenDays")["TotalScore"].integer(), 20) << "what lies beyond the last level";
}

TEST_F(MachinesTest, LevelsOfTheSevenDaysPayOnceOnEachTrackAndOpenTheExchange) {
    const auto claim = [&](int level) {
        return refusal(act("SevenDays", "SevenDaysLevelAward", field("Level", level)));
    };
    const auto exchange = [&](int index, int count) {
        return refusal(
            act("SevenDays", "SevenDaysScoreAward", Value::record({{"Index", index}, {"Count", count}})));
    };
    change("SevenDays", Value::record({{"Level", 20}, {"TotalScore", 900}}));
    const double gold = wealth(Gold);
    EXPECT_EQ(claim(21), TaskNotDone);
    EXPECT_EQ(claim(5), EErrorCode{});
    EXPECT_EQ(wealth(Gold), gold + 50000);
    EXPECT_EQ(claim(5), AwardTaken);
    // The score of 900 is there, but the exchange stays locked until the goods below are
    // delivered.
    EXPECT_EQ(exchange(1, 1), LevelLocked) << "for buyers only";

    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(1020098);
    EXPECT_FALSE(refusalToSell(role(), goods));
    // Delivers without any payment. Afterwards the same goods can't be sold again.
    deliver(role(), goods);
    EXPECT_EQ(refusalToSell(role(), goods), OfferEnded);
    const int before = fragments(2014);
    EXPECT_EQ(claim(20), EErrorCode{});
    // These fragments come from level 20 after the purchase; the gold of level 5 was paid without
    // it.
    EXPECT_EQ(fragments(2014), before + 80);

    // Asking for two is refused without using up the one that may be had.
    EXPECT_EQ(exchange(1, 2), ExchangedOut);
    EXPECT_EQ(exchange(1, 1), EErrorCode{});
    EXPECT_EQ(exchange(2, 1), NotEnoughItems);
    // A count this large is refused as illegal, not for want of score as the request before.
    EXPECT_EQ(exchange(4, 1'000'000'000), IllegalRequest);
    EXPECT_EQ(exchange(4, 10), EErrorCode{});
    EXPECT_EQ(exchange(4, 1), IllegalRequest) << "nothing is left";
}

}  // namespace
