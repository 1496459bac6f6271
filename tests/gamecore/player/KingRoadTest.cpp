/*
 * Checks when the event counts as open and when its level and exchange gifts are reported as
 * waiting. Each test feeds server records to the handler through its update methods and then asks
 * it the matching question. The handler belongs to the role that the fixture creates, so no test
 * sees another's records.
 */
#include "base/data/Json.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

class KingRoadTest : public PlayerTest {
protected:
    qyKingRoadHandler& road() { return *g_Self->kKingRoadHandler; }
    void tell(int level, int normal, int king, int state) {
        road().updateKingRoadAwardInfo(Value::record(
            {{"KingLevel", level}, {"NormalAwardLv", normal}, {"KingAwardLv", king}, {"KingState", state}}));
    }
};

TEST_F(KingRoadTest, FollowsTheServersCalendarWhereverThePhoneIs) {
    // Midnight in zone 8 is 16:00 UTC of the day before, so these values hold only with the
    // TimeZone given to enter(). kEnd is 25 January at 22:00.
    constexpr double kHour = 3600, kDay = 24 * kHour, kNewYear = 1798732800;  // 2027-01-01 in zone 8
    constexpr double kOpening = kNewYear + 5 * kHour, kEnd = kNewYear + 24 * kDay + 22 * kHour;
    enter(R"({"GameEnvInfo": {"TimeZone": 8}})");
    const struct {
        double now;
        bool isOpen;
    } cases[] = {{kOpening - 1, false}, {kOpening + 1, true},      {kEnd - 1, true},
                 {kEnd, false},         {kEnd + 3 * kHour, false}, {kNewYear - kHour, false}};
    // The end is exclusive: one second before kEnd is open, kEnd itself is closed.
    for (const auto& [now, isOpen] : cases) {
        g_Self->kTimeHandler->setServerTime(now);
        EXPECT_EQ(road().isKingRoadOpen(), isOpen) << now;
    }
    EXPECT_EQ(road().getKingRoadStartTmAndEndTm().start, kOpening);
}

TEST_F(KingRoadTest, ALevelWaitsWhereATrackHoldsSomething) {
    EXPECT_FALSE(road().hasKingRoadLevelGift());
    // With 1 taken on the normal track, level 2 adds nothing there, so only state 1, which brings
    // in the king's track, makes it wait. Level 99 counts as 80: 79 taken leaves one award, 80
    // leaves none.
    const struct {
        int level, normal, king, state;
        bool waits;
    } cases[] = {
        {1, 0, 0, 0, true},  {1, 1, 0, 0, false},   {2, 1, 0, 0, false},    {2, 1, 0, 1, true},
        {2, 2, 2, 1, false}, {99, 80, 79, 1, true}, {99, 80, 80, 1, false},
    };
    for (const auto& [level, normal, king, state, waits] : cases) {
        tell(level, normal, king, state);
        EXPECT_EQ(road().hasKingRoadLevelGift(), waits)
            << level << ' ' << normal << ' ' << king << ' ' << state;
    }
}

TEST_F(KingRoadTest, AnExchangeWaitsWhenItIsOpenPayableAndWanted) {
    tell(80, 80, 80, 1);
    const auto tellScore = [&](int score, int made) {
        road().updateKingRoadExchangeInfo(Value::record(
            {{"LeftScore", score},
             {"ExchangeList", Value::list({Value::record({{"Index", 2}, {"ExchangeCount", made}})})}}));
    };
    // One point short of the price of 70, with no exchange made yet.
    tellScore(69, 0);
    EXPECT_FALSE(road().hasKingRoadExchangeGift());
    tellScore(70, 10);
    EXPECT_FALSE(road().hasKingRoadExchangeGift()) << "ten times are all";
    tellScore(70, 9);
    EXPECT_TRUE(road().hasKingRoadExchangeGift());
    road().setReminded(2, false);
    EXPECT_FALSE(road().hasKingRoadExchangeGift());
    // Restores the reminder, so that the level of 79 alone explains the last answer.
    road().setReminded(2, true);
    tell(79, 79, 79, 1);
    EXPECT_FALSE(road().hasKingRoadExchangeGift());
}

TEST_F(KingRoadTest, AnAnswerWithoutRecordsChangesNothing) {
    tell(5, 0, 0, 0);
    allowWarnings("warning: invalid kingRoad");
    // The award part is missing here, which warns and keeps level 5, while the exchange part is
    // still stored.
    road().updateKingRoadInfoData(
        Value::record({{"KingRoadExchangeInfo", Value::record({{"LeftScore", 3}})}}));
    road().updateKingRoadInfoData({});
    EXPECT_EQ(road().KingRoadAwardInfo->KingLevel, 5);
    EXPECT_EQ(road().KingRoadExchangeInfo->LeftScore, 3);
}

}  // namespace
