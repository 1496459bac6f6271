/*
 * Draws from limited-time heroes, where each draw adds to a score that can be spent on a list of
 * awards. heroes() shows the state after the server has brought it up to date, draw() and take()
 * return the refusal. Moving the clock by half a day brings back the free draw, and moving it by a
 * week replaces the heroes and turns the unspent score into mail.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "protocol/records/TimeHero.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

using enum EErrorCode;

class TimeHeroesOnTheServer : public LocalServerTest {
protected:
    void SetUp() override { enter(); }

    std::vector<TimeHero> heroes() {
        // The request makes the server renew the activity in the role; without it the line below
        // could read last week's heroes.
        ask("WS_ActivityGm_GetData_Req");
        return readAs<std::vector<TimeHero>>(role().game["ActivityGm"]["LimitTimeHero"]);
    }
    EErrorCode draw(const Value& actId) {
        return refusal(ask("WS_ActivityGm_LimitTimeHero_Req", Value::record({{"ActId", actId}})));
    }
    EErrorCode take(const Value& actId, int index) {
        // An answer without a RetCode reads as 0, that is EErrorCode{}.
        return static_cast<EErrorCode>(ask("WS_ActivityGm_LimitTimeScore_Req",
                                           Value::record({{"ActId", actId}, {"Index", index}}))["RetCode"]
                                           .integer());
    }

    ManualServerClock clock;
};

TEST_F(TimeHeroesOnTheServer, OneDrawIsFreeAndTheOthersCostATally) {
    const Value act = heroes().at(0).ActId;
    EXPECT_EQ(draw(act), EErrorCode{});
    EXPECT_EQ(draw(act), NotEnoughItems);
    role().earn(ECommonAwardType::TigerTally, 1);
    EXPECT_EQ(draw(act), EErrorCode{});
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::TigerTally], 0);
    // Two draws were made, at 10 points each. The refused one brought nothing, and the score
    // belongs to this hero's activity alone.
    EXPECT_EQ(heroes().at(0).TotalScore, 20);
    EXPECT_EQ(heroes().at(1).TotalScore, 0);
    EXPECT_EQ(deedsToday(role(), Deed::DrawInTavern), 2);

    // No tally is left, so only a new free draw lets this succeed.
    clock.now += 12 * 3600;
    EXPECT_EQ(draw(act), EErrorCode{});
}

TEST_F(TimeHeroesOnTheServer, ScoreBuysWhatIsLeftAndEndsWithTheWeek) {
    const TimeHero before = heroes().at(0);
    // A row that can be bought once, so that the second purchase must fail although there may be
    // score left. The reference points into before, which lives to the end of the test.
    const auto& limited =
        *std::ranges::find_if(before.ScoreList, [](auto& row) { return row.LimitNum == 1; });
    EXPECT_EQ(take(before.ActId, limited.Index), IllegalRequest) << "without score";
    // More than enough, as the first of the thirty draws is free. Together they bring 300 points.
    role().earn(ECommonAwardType::TigerTally, 30);
    for (int draws = 0; draws < 30; ++draws) ASSERT_EQ(draw(before.ActId), EErrorCode{});
    EXPECT_EQ(take(before.ActId, limited.Index), EErrorCode{});
    EXPECT_EQ(take(before.ActId, limited.Index), IllegalRequest) << "twice";
    EXPECT_EQ(heroes().at(0).LeftScore, 300 - limited.Score);

    clock.now += 7 * kSecondsADay;
    EXPECT_EQ(draw(before.ActId), NotOffered);
    EXPECT_NE(heroes().at(0).TemplateId, before.TemplateId);
    EXPECT_EQ(heroes().at(0).LeftScore, 0);
    const auto mails = mailsOfKind(role(), kMailOfLeftAwards);
    // Looks for one exact award in a mail, 400,000 gold. Other mails of the same kind may lie
    // beside it.
    const auto bought = [&](const MailEntry& mail) {
        return std::ranges::count(readAwards(mail.AwardList), Award{ECommonAwardType::Gold, 0, 400'000}) > 0;
    };
    EXPECT_TRUE(std::ranges::any_of(mails, bought)) << "for the score that was left";
}

}  // namespace
