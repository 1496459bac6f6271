/*
 * Draws heroes from the tavern's pools and checks what is paid, what is won and what is refused.
 * Each test first sets the role's currencies or counters directly and then sends requests, so that
 * the balances afterwards show the price or the reward. Draws also fill a counter towards a target
 * award, which outlives the day, while the free draw and the country on offer change with it.
 */
#include <gmock/gmock.h>

#include "localserver/ServerTime.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/tavern/Pools.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum ECommonAwardType;

class Tavern : public LocalServerTest {
protected:
    Tavern() { enter(); }

    Value draw(EBarType pool, int count) {
        return ask("WS_Bar_Draw_Req", Value::record({{"BarType", pool}, {"Count", count}}));
    }
    void own(ECommonAwardType currency, double amount) { role().game.Wealth.set(currency, amount); }
};

TEST_F(Tavern, TakesTheFreeDrawThenTicketsThenDiamonds) {
    // The free draw leaves 11 tickets. Ten draws take ten of them, and the one left can't pay for
    // the next ten, which cost 2960 - 280 = 2680 diamonds and leave that ticket alone. It pays for
    // the fourth request, and the last 280 diamonds pay for the fifth.
    own(BarMoney, 11);
    own(Diamond, 2960);
    const std::tuple<int, double, double> draws[] = {
        {1, 11, 2960}, {10, 1, 2960}, {10, 1, 280}, {1, 0, 280}, {1, 0, 0}};
    for (const auto& [count, tickets, diamonds] : draws) {
        EXPECT_EQ(draw(EBarType::Normal, count)["RetData"]["AwardList"].size(),
                  static_cast<std::size_t>(count));
        EXPECT_EQ(wealth(BarMoney), tickets);
        EXPECT_EQ(wealth(Diamond), diamonds);
    }
    EXPECT_EQ(draw(EBarType::Normal, 1)["RetCode"].integer(), static_cast<int>(EErrorCode::NotEnoughDiamond));
    // All draws count, however they were paid: 1 + 10 + 10 + 1 + 1. The refused one doesn't.
    EXPECT_EQ(kBarInfo.of(role()).Normal.TargetAward.Count, 23);
}

TEST_F(Tavern, BringsAGoodHeroWithEveryTenthDraw) {
    // Three pools with fifteen tens each make 450 draws, and a single refused one would leave no
    // tenth award to look at.
    own(BarCard, 200);
    own(BarMoney, 400);
    for (const EBarType pool : {EBarType::Normal, EBarType::Friend, EBarType::Country}) {
        for (int ten = 1; ten <= 15; ++ten) {
            const Award tenth = readAward(draw(pool, 10)["RetData"]["AwardList"][9]);
            EXPECT_EQ(tenth.awardType, Hero);
            EXPECT_GE(g_HeroTable.getHeroRarity(tenth.awardId), static_cast<int>(ERarityType::A));
            if (pool == EBarType::Country)
                EXPECT_EQ(g_HeroTable.getOrEmpty(tenth.awardId).country, ECountryType::Wei);
        }
    }
}

TEST_F(Tavern, RefusesWhatItDoesNotOfferAndTakesNothing) {
    // One card and one ticket short of ten draws, with too few diamonds to make up for it.
    own(BarCard, 9);
    own(BarMoney, 9);
    own(Diamond, 50);
    // The whole role is compared after each case, so a refusal that changes anything at all is
    // noticed. It also means that every case starts from the same balances.
    const Value before = role().document();
    // The first two ask for a pool or a number of draws that doesn't exist, so they are illegal
    // whatever the player owns. The next two are proper requests that fail on the price. Chapter 3
    // is locked because it hasn't been passed; the next test passes it and is paid.
    const std::tuple<const char*, const char*, EErrorCode> cases[] = {
        {"WS_Bar_Draw_Req", R"({"BarType": 4, "Count": 1})", EErrorCode::IllegalRequest},
        {"WS_Bar_Draw_Req", R"({"BarType": 1, "Count": 5})", EErrorCode::IllegalRequest},
        {"WS_Bar_Draw_Req", R"({"BarType": 1, "Count": 10})", EErrorCode::NotEnoughDiamond},
        {"WS_Bar_Draw_Req", R"({"BarType": 2, "Count": 10})", EErrorCode::NotEnoughItems},
        {"WS_Bar_TargetAward_Req", R"({"BarType": 1})", EErrorCode::IllegalRequest},
        {"WS_Bar_SetCountry_Req", R"({"Country": 5})", EErrorCode::IllegalRequest},
        {"WS_Bar_SetCountry_Req", R"({"Country": 1})", EErrorCode::IllegalRequest},
        {"WS_Bar_SetCountry_Req", R"({"Country": 2})", EErrorCode::NotEnoughDiamond},
        {"WS_ActivityAct_ForceAward_Req", R"({"ForceId": 2})", EErrorCode::IllegalRequest},
        {"WS_ActivityAct_ForceAward_Req", R"({"ForceId": 3})", EErrorCode::LevelLocked},
    };
    for (const auto& [request, body, refusal] : cases) {
        EXPECT_EQ(ask(request, *readJson(body))["RetCode"].integer(), static_cast<int>(refusal))
            << request << body;
        EXPECT_EQ(role().document(), before) << request << body;
    }
}

TEST_F(Tavern, PaysTargetsAndChaptersOnce) {
    // The award uses up 20 draws and keeps the surplus: 21 becomes 1. That is too few for a second
    // award, so the same request is refused right after.
    kBarInfo.of(role()).Friend.TargetAward.Count = 21;
    const double cards = wealth(BarCard), tickets = wealth(BarMoney);
    const Value friends = Value::record({{"BarType", EBarType::Friend}});
    EXPECT_EQ(ask("WS_Bar_TargetAward_Req", friends)["RetData"]["BarInfo"]["Friend"]["TargetAward"]["Count"]
                  .integer(),
              1);
    EXPECT_TRUE(ask("WS_Bar_TargetAward_Req", friends).has("RetCode"));
    EXPECT_EQ(wealth(BarCard), cards + 2);

    // Marks the chapter as passed without playing its levels, which is what its award depends on.
    chapterDetail(role(), 3, ELevelType::Normal).Passed = 1;
    const Value chapter = Value::record({{"ForceId", 3}});
    EXPECT_TRUE(
        ask("WS_ActivityAct_ForceAward_Req", chapter)["RetData"]["ForceAward"]["RecordList"].contains(3));
    EXPECT_TRUE(ask("WS_ActivityAct_ForceAward_Req", chapter).has("RetCode"));
    EXPECT_EQ(wealth(BarMoney), tickets + 20);
}

TEST_F(Tavern, HasAFreeDrawAndAnotherCountryEveryDay) {
    ManualServerClock clock;
    draw(EBarType::Normal, 1);
    // A copy, so that NextTm stays the moment of this first renewal when the role's own moves on.
    const BarInfo today = kBarInfo.of(role());
    EXPECT_EQ(today.Normal.DailyFree, 0);
    EXPECT_EQ(today.Country.Country, ECountryType::Wei);

    // One second before the renewal nothing may change; at the very second the heart beat brings
    // the new day.
    clock.now = today.Normal.NextTm - 1;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(kBarInfo.of(role()).Normal.DailyFree, 0);
    clock.now = today.Normal.NextTm;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(kBarInfo.of(role()).Normal.DailyFree, 1);
    EXPECT_EQ(kBarInfo.of(role()).Country.Country, ECountryType::Shu);
    EXPECT_EQ(kBarInfo.of(role()).Normal.TargetAward.Count, 1) << "draws go on counting";
}

}  // namespace
