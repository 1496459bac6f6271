/*
 * Plays the expedition through its requests, as a client would, on a clock that the tests move by
 * hand. The fixture enters a veteran at noon. A fight is a start, whose answer holds the random
 * seed, and then a signed report that sends this seed back. Outcomes are read from the reply codes
 * and from the run's state, which is asked for afresh each time.
 */
#include "localserver/ServerTime.h"
#include "localserver/expedition/Expedition.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class ExpeditionTest : public LocalServerTest {
protected:
    ExpeditionTest() {
        setHour(12);
        server->game().start = Start::Veteran;
        enter();
    }
    // Sets the hour within the current server day. Taking off the time zone turns it into UTC, so
    // small hours may lie before that day's UTC midnight.
    void setHour(int hour) { clock.now = serverDay() * kSecondsADay + (hour - kServerTimeZone) * 3600; }

    int refusal(const std::string& request, const Value& body = Value::record()) {
        return ask("WS_Bgz_" + request + "_Req", body)["RetCode"].integer();
    }
    BgzInfo run() { return readAs<BgzInfo>(ask("WS_Bgz_GetInfo_Req")["RetData"]["BgzInfo"]); }
    static Value level(int number) { return Value::record({{"Index", number}}); }
    Value fight(int number, int stars) {
        const Value started = ask("WS_Bgz_FightStart_Req", level(number))["RetData"];
        return report(started["BattleInfo"]["RandomSeed"], number, stars)["RetData"];
    }
    // The report is kept so that a test can send the very same one again. It is signed last, when
    // its fields are filled.
    Value report(const Value& seed, int number, int stars) {
        last = Value::record({{"RandomSeed", seed}, {"Result", stars}, {"Energy", 0}, {"Index", number}});
        sign(last);
        return ask("WS_Bgz_FightResult_Req", last);
    }

    ManualServerClock clock;
    Value last;
};

constexpr int kIllegal = static_cast<int>(EErrorCode::IllegalRequest);

TEST_F(ExpeditionTest, LeadsOnOnlyPastTheOpponentAndTheChest) {
    EXPECT_EQ(refusal("GetBossInfo", level(2)), kIllegal);
    fight(1, 0);
    EXPECT_EQ(refusal("GetAward"), kIllegal) << "a lost battle opens no chest";
    const int score = run().TotalScore;
    const Value won = fight(1, 2);
    EXPECT_EQ(won["AwardList"][0]["Count"].integer(), 11'000);
    EXPECT_EQ(run().TotalScore, score + 375) << "250 for the level, by 1.5 for two stars";
    EXPECT_EQ(ask("WS_Bgz_FightResult_Req", last)["RetData"], won) << "reported twice, paid once";
    EXPECT_EQ(refusal("FightStart", level(2)), kIllegal) << "the chest comes first";
    EXPECT_EQ(refusal("GetAward"), 0);
    EXPECT_EQ(refusal("GetAward"), kIllegal);
    EXPECT_EQ(refusal("FightStart", level(2)), 0);
    // The lost and the won battle count; the repeated report and the mere start at level 2 don't.
    EXPECT_EQ(run().FightCount, 2);
}

TEST_F(ExpeditionTest, IsClosedAtNight) {
    for (const auto& [hour, refused] : {std::pair(2, 0), {3, 24301}, {4, 24301}, {5, 0}}) {
        setHour(hour);
        EXPECT_EQ(refusal("FightStart", level(1)), refused) << hour;
    }
}

TEST_F(ExpeditionTest, SweepsWhatWasDoneBeforeAndBeginsAnewForDiamonds) {
    // Begun before the sweep and reported after it, which would pay level 1 twice if the seed were
    // still good.
    const Value seed = ask("WS_Bgz_FightStart_Req", level(1))["RetData"]["BattleInfo"]["RandomSeed"];
    EXPECT_EQ(refusal("SaoDang"), 0);
    EXPECT_TRUE(report(seed, 1, 3).has("RetCode")) << "its level was swept and paid";
    EXPECT_EQ(run().CurLevel, 5);
    EXPECT_EQ(refusal("SaoDang"), static_cast<int>(EErrorCode::LevelLocked));
    EXPECT_EQ(refusal("Reset"), 0);
    EXPECT_EQ(run().CurLevel, 1);
    EXPECT_EQ(refusal("SaoDang"), 0);
    EXPECT_EQ(refusal("Reset"), kIllegal) << "once a day";
    clock.now += kSecondsADay;
    EXPECT_EQ(refusal("SaoDang"), 0);
    // Written straight into the state: with the day's fights used up a reset is refused though
    // none was taken that day, and with 4 it is granted.
    kExpedition.of(role()).FightCount = kBgzCommonTable.dayFightCnt;
    EXPECT_EQ(refusal("Reset"), static_cast<int>(EErrorCode::NoFightsLeft)) << "of no use today";
    kExpedition.of(role()).FightCount = 4;
    EXPECT_EQ(refusal("Reset"), 0) << "the next day";
}

TEST_F(ExpeditionTest, ANewDayBeginsAnewAndLosesNothing) {
    const Value seed = ask("WS_Bgz_FightStart_Req", level(1))["RetData"]["BattleInfo"]["RandomSeed"];
    report(seed, 1, 3);
    ASSERT_TRUE(run().hasChest());
    const int score = run().TotalScore;
    clock.now += kSecondsADay;
    // The level, the chest and the count start again, while the score goes on.
    EXPECT_EQ(run().CurLevel, 1);
    EXPECT_FALSE(run().hasChest());
    EXPECT_EQ(run().FightCount, 0);
    EXPECT_EQ(run().TotalScore, score);
}

TEST_F(ExpeditionTest, PaysEachScoreStepOnce) {
    const auto step = [](int score) { return Value::record({{"Score", score}}); };
    // The veteran's score must have reached 9000 but not 13000 for these answers to come out.
    EXPECT_EQ(refusal("GetScoreAward", step(9000)), 0);
    EXPECT_EQ(refusal("GetScoreAward", step(9000)), kIllegal);
    EXPECT_EQ(refusal("GetScoreAward", step(13000)), static_cast<int>(EErrorCode::LevelLocked));
}

}  // namespace
