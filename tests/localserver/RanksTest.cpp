/*
 * Checks the rankings, the awards of a new server's ranking and the salary of an office, through
 * requests to a local server. The tests change the player's role directly, move the clock by hand
 * and read the next answer. The answers depend on earlier ones, as a change of rank is told
 * against an earlier place and a new day begins the count again, so the order of requests and
 * clock steps matters.
 */
#include <gmock/gmock.h>

#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/rank/Offices.h"
#include "localserver/rank/Ranking.h"
#include "tables/rank/qyOfficeTable.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

class RanksOnTheServer : public LocalServerTest {
protected:
    RanksOnTheServer() { enter(); }

    Value ranking(ERankType type) {
        return ask("WS_Rank_Comm_Req", Value::record({{"RankType", type}}))["RetData"];
    }
    // Finds the player by id in the list; the answer is an empty Value when the player isn't in
    // it.
    Value ownEntry(const Value& ranking) {
        for (const Value& entry : ranking["RankList"].items())
            if (entry["PlayerBaseInfo"]["PlayerId"] == role().game.BaseInfo.PlayerId) return entry;
        return {};
    }

    ManualServerClock clock;
};

TEST_F(RanksOnTheServer, PutsThePlayerAmongTheOthersAndTellsWhoHasRisen) {
    clock.now += kSecondsADay;
    const Value before = ranking(ERankType::Level);
    const int place = before["SelfRankInfo"]["Rank"].integer();
    // The player must start far down, or the rise below would prove little.
    EXPECT_GT(place, 40);
    EXPECT_EQ(before["SelfRankInfo"]["RankChange"], Value(0));

    clock.now += 60;
    role().game.BaseInfo.Level = 1000;
    const Value after = ranking(ERankType::Level);
    EXPECT_EQ(after["SelfRankInfo"]["Rank"].integer(), 1);
    // From place 50 to place 1 the change would be 49. Those who are overtaken lose one place,
    // hence the -1 below.
    EXPECT_EQ(after["SelfRankInfo"]["RankChange"].integer(), place - 1);
    EXPECT_EQ(after["SelfRankInfo"]["ExtraValue"].whole(), clock.now) << "when the player got there";
    EXPECT_EQ(after["RankList"][0]["RankInfo"], after["SelfRankInfo"]);
    EXPECT_EQ(after["RankList"][1]["RankInfo"]["RankChange"].integer(), -1) << "overtaken";
    EXPECT_EQ(ownEntry(after)["PlayerBaseInfo"]["OfficeId"].integer(), 1001);

    clock.now += kSecondsADay;
    // The level is still 1000, so only the new day can have set the change back to zero.
    EXPECT_EQ(ranking(ERankType::Level)["SelfRankInfo"]["RankChange"], Value(0)) << "a new day";
}

TEST_F(RanksOnTheServer, RanksNobodyWhoHasNothingToShow) {
    role().game.ForceSection.clear();
    const Value conquerors = ranking(ERankType::GameLevel);
    // The list is exactly as long as the cast, so the player without any sections is missing from
    // it, and has no rank of their own either.
    EXPECT_EQ(conquerors["RankList"].size(), cast().size());
    EXPECT_FALSE(conquerors.has("SelfRankInfo"));
    EXPECT_EQ(ask("WS_Rank_Comm_Req", Value::record({{"RankType", 77}}))["RetCode"].integer(),
              static_cast<int>(EErrorCode::IllegalRequest));
}

TEST_F(RanksOnTheServer, OfEqualsPutsFirstWhoWasThereBefore) {
    const Value conquerors = ranking(ERankType::GameLevel);
    std::vector<std::pair<double, double>> places;
    for (const Value& entry : conquerors["RankList"].items()) {
        const Value& place = entry["RankInfo"];
        // The value is negated so that one ascending order covers both rules: higher values first,
        // and among equals the smaller ExtraValue. For example (-30, 100) comes before (-30, 200),
        // and both before (-20, 50).
        places.emplace_back(-place["RankValue"].number(), place["ExtraValue"].number());
    }
    EXPECT_TRUE(std::ranges::is_sorted(places));
}

TEST_F(RanksOnTheServer, ANewServersRankingPaysWhenItEndsAndChangesNoMore) {
    constexpr int kDays = 3, kAwardMail = 56;
    const auto ownLevel = [&] {
        const Value answer =
            ask("WS_ActivityOpenSer_GetRank_Req", Value::record({{"RankType", ERankType::Level}}));
        return answer["RetData"]["SelfRankInfo"]["RankValue"].integer();
    };
    // Puts the creation two days back, so the ranking of three days still runs and no mail may
    // have come. One more day ends it.
    role().game.store("CreateTime", clock.now - (kDays - 1) * kSecondsADay);
    role().game.BaseInfo.Level = 50;
    ask("WS_ActivityOpenSer_GetData_Req");
    EXPECT_TRUE(mailsOfKind(role(), kAwardMail).empty());

    clock.now += kSecondsADay;
    ask("WS_ActivityOpenSer_GetData_Req");
    EXPECT_FALSE(mailsOfKind(role(), kAwardMail).empty());
    // The level rises only after the ranking has paid, so the answer must stay at 50.
    role().game.BaseInfo.Level = 60;
    EXPECT_EQ(ownLevel(), 50);
}

TEST_F(RanksOnTheServer, ListsHeroesAndLegionsByTheirStrength) {
    for (const std::string_view request : {"WS_Rank_Hero_Req", "WS_Rank_Legion_Req"}) {
        const Value ranked = ask(request)["RetData"]["RankList"];
        // The two lists keep their strength under different names, and heroes are ranked by
        // RankValue, legions by FV.
        const std::string_view strength = request == "WS_Rank_Hero_Req" ? "RankValue" : "FV";
        ASSERT_GT(ranked.size(), 3u) << request;
        for (std::size_t place = 1; place < ranked.size(); ++place) {
            // Ranks are told from 1 while the list counts from 0, and they must have no gaps.
            EXPECT_EQ(ranked[place]["Rank"].integer(), static_cast<int>(place) + 1);
            EXPECT_GE(ranked[place - 1][strength].number(), ranked[place][strength].number());
        }
    }
}

TEST_F(RanksOnTheServer, AnOfficePaysItsSalaryOnceADay) {
    const auto coins = [&] { return role().game.Wealth[ECommonAwardType::Arena]; };
    appoint(role(), 1002);
    // An office that doesn't exist must leave the earlier appointment as it was.
    appoint(role(), 9999);
    ASSERT_EQ(kOffice.of(role()).OfficeId, 1002) << "the other one doesn't exist";
    const auto salary = g_OfficeTable.getDailyAwardByOfficeId(1002);
    const double before = coins();
    EXPECT_EQ(ask("WS_Office_GetAward_Req")["RetData"]["OfficeBaseInfo"]["AwardState"].integer(), 1);
    EXPECT_EQ(coins(), before + 110);
    EXPECT_EQ(ask("WS_Office_GetAward_Req")["RetCode"].integer(),
              static_cast<int>(EErrorCode::IllegalRequest));
    // The refused second request must not have paid anything. A day later the salary comes once
    // more, which makes 2 * 110 = 220.
    EXPECT_EQ(coins(), before + 110);
    clock.now += kSecondsADay;
    ask("WS_Office_GetAward_Req");
    EXPECT_EQ(coins(), before + 220);
}

}  // namespace
