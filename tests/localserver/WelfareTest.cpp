/*
 * Takes a player through the welfare offers on a clock that is set by hand. The clock stands at a
 * midnight before anybody enters, and each test signs the player in itself. Requests go through
 * ask(), which gives the reason of a refusal or nothing, while told(), wealth() and items() look
 * straight into the role the server holds. A new day needs two things, the moved clock and then a
 * request, and spendDays() does both.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/vip/Purchase.h"
#include "protocol/common/Messages.h"
#include "protocol/records/OnlineBoxes.h"
#include "protocol/task/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/welfare/qyActCrazyAnswerLibsTable.h"
#include "tests/localserver/TwoPlayers.h"

namespace {

using namespace MSG_ID;
using enum EErrorCode;
using enum ECommonAwardType;

constexpr int kHour = 3600;
constexpr int kMerits = 2053901;

/// Begins at the server's midnight.
class WelfareTest : public testing::Test, public FreshServer {
protected:
    WelfareTest() { toNextDay(); }

    // Midnight where the server is, not in universal time. On day 100 in a zone of 8 hours, say,
    // it is 101 * 86400 - 8 * 3600 = 8697600. It goes to the next midnight from any hour.
    void toNextDay() { clock.now = (serverDay() + 1) * kSecondsADay - kServerTimeZone * kHour; }
    const Value& told(std::string_view activity) { return player->role().game["ActivityAct"][activity]; }
    double wealth(ECommonAwardType currency) { return player->role().game.Wealth[currency]; }
    int items(int id) {
        const auto* held = player->role().game.BagItemList.find(id);
        return held ? held->Count : 0;
    }
    /// Answers why it is refused, or nothing.
    std::optional<EErrorCode> ask(MessageId request, const Value& body = Value::record()) {
        const Value answer = player->ask(request, body);
        // An answer without a code was accepted.
        return answer.has("RetCode") ? std::optional(refusal(answer)) : std::nullopt;
    }
    std::optional<EErrorCode> ask(MessageId request, const char* field, int value) {
        return ask(request, Value::record({{field, value}}));
    }
    void enter() { player.emplace(*this, "liubei"); }
    /// The first request of a day brings it.
    void spendDays(int days) {
        for (int day = 0; day < days; ++day) {
            toNextDay();
            ask(WS_Common_HeartBeat_Req);
        }
    }
    void doAllChores() {
        for (const qyDailyTaskRecord& task : g_DailyTaskTable.records()) {
            // Reports each deed as often as its task can ask for, but claims only those tasks the
            // player's level allows. The answers aren't looked at.
            reportDeed(player->role(), static_cast<Deed>(task.type), task.maxComplete);
            if (task.requireLevel <= player->role().level())
                ask(WS_DailyTask_Complete_Req, "TaskType", task.type);
        }
    }

    ManualServerClock clock;
    std::optional<Visitor> player;
};

TEST_F(WelfareTest, ARoundOfSigningInEndsWithItsHero) {
    enter();
    const int days = static_cast<int>(told("DailySign")["SignAward"].items().size());
    for (int day = 1; day <= days; ++day) {
        EXPECT_EQ(ask(WS_ActivityAct_DailySign_Req), std::nullopt) << day;
        EXPECT_EQ(ask(WS_ActivityAct_DailySign_Req), AwardTaken) << day;
        EXPECT_EQ(told("DailySign")["LeftDays"].integer(), days - day);
        // Not after the last day, so the hero is looked for while the finished round still stands.
        // The day after that begins a new one.
        if (day < days) spendDays(1);
    }
    EXPECT_TRUE(player->role().game.HeroList.find(told("DailySign")["HeroTid"].integer()));
    spendDays(1);
    EXPECT_EQ(told("DailySign")["SignCount"].integer(), 0);
}

TEST_F(WelfareTest, AMealIsServedAtItsHoursAndCostsDiamondsLater) {
    enter();
    const auto midnight = clock.now;
    clock.now = midnight + 12 * kHour;
    EXPECT_EQ(ask(WS_ActivityAct_Tili_Req), OfferEnded);
    EXPECT_EQ(ask(WS_ActivityAct_TiliAdded_Req, "Index", 1), IllegalRequest) << "isn't over";
    // Twelve sharp is still too early, and one second later the meal is served.
    ++clock.now;
    EXPECT_EQ(ask(WS_ActivityAct_Tili_Req), std::nullopt);
    EXPECT_EQ(ask(WS_ActivityAct_Tili_Req), AwardTaken);

    clock.now = midnight + 20 * kHour;
    const double diamonds = wealth(Diamond);
    // The first meal was eaten at noon, so it can't be bought as well. The second was missed and
    // costs diamonds.
    EXPECT_EQ(ask(WS_ActivityAct_TiliAdded_Req, "Index", 1), AwardTaken);
    EXPECT_EQ(ask(WS_ActivityAct_TiliAdded_Req, "Index", 2), std::nullopt);
    // The request counts meals from 1 and the list from 0, so meal 2 is entry 1.
    EXPECT_EQ(wealth(Diamond), diamonds - told("Tili")[1]["Cost"].number());
    for (const int none : {0, 4}) EXPECT_EQ(ask(WS_ActivityAct_TiliAdded_Req, "Index", none), NotOffered);
}

TEST_F(WelfareTest, TheFirstToReachALevelGetTwice) {
    enter();
    // High enough for each level claimed below, so that only the days gone by decide about the
    // rank.
    player->role().game.BaseInfo.Level = 90;
    const auto ranked = [&](int level) {
        const double before = wealth(Gold);
        const Value answer = player->ask(WS_ActivityAct_CrazyUpgrade_Req, Value::record({{"Level", level}}));
        // The rank together with the gold gained: -1 comes with the plain award where no rank is
        // given, 0 with the plain award for those too late, and a rank above 0 with twice the
        // award.
        return std::pair(answer["RetData"]["Rank"].integer(), wealth(Gold) - before);
    };
    EXPECT_EQ(ranked(10), std::pair(-1, 10000.0));
    EXPECT_EQ(ranked(20), std::pair(1, 2 * 30000.0)) << "at once: nobody can be faster";
    spendDays(8);
    EXPECT_EQ(ranked(30), std::pair(0, 50000.0)) << "many were there before";
    const auto [rank, gold] = ranked(90);
    EXPECT_GT(rank, 0);
    EXPECT_EQ(gold, 2 * 170000);
    spendDays(21);
    EXPECT_EQ(ranked(70), std::pair(0, 130000.0)) << "a diligent player's pace isn't enough";
    EXPECT_EQ(ask(WS_ActivityAct_CrazyUpgrade_Req, "Level", 90), AwardTaken);
    EXPECT_EQ(ask(WS_ActivityAct_CrazyUpgrade_Req, "Level", 11), NotOffered);
}

TEST_F(WelfareTest, AClaimForDaysTakesAllThatWait) {
    enter();
    spendDays(2);
    const int before = items(kMerits);
    EXPECT_EQ(ask(WS_ActivityAct_LoginDiamondAward_Req), std::nullopt);
    // Two days have passed since entering, so three awards wait, that of the first day included.
    // One claim brings all 45.
    EXPECT_EQ(items(kMerits), before + 10 + 15 + 20);
    EXPECT_EQ(ask(WS_ActivityAct_LoginDiamondAward_Req), TaskNotDone);
}

TEST_F(WelfareTest, BoxesRolledByAWrongClockWaitNoLongerThanOthers) {
    enter();
    const auto slots = [&] { return readAs<OnlineBoxes>(told("OnlineBox")).SlotList; };
    EXPECT_EQ(ask(WS_ActivityAct_OnlineBoxRandom_Req), std::nullopt);
    const std::int64_t first = slots()[0].EndTm;
    // The second box is rolled while the clock is a day ahead. The request after each change lets
    // the server notice the new time.
    clock.now += kSecondsADay;
    ask(WS_Common_HeartBeat_Req);
    EXPECT_EQ(ask(WS_ActivityAct_OnlineBoxRandom_Req), std::nullopt);
    clock.now -= kSecondsADay;
    ask(WS_Common_HeartBeat_Req);
    EXPECT_EQ(slots()[0].EndTm, first) << "the clock was right then";
    // CD is in minutes and EndTm in seconds. Left as it was rolled, the second box would end about
    // a day later than this.
    EXPECT_EQ(slots()[1].EndTm, first + slots()[1].CD * 60) << "one after the other";
}

TEST_F(WelfareTest, RechargesAddUpAndAStepTakesThoseBelowIt) {
    enter();
    deliver(player->role(), g_VipShopTable.getOrEmpty(1000680));
    deliver(player->role(), g_VipShopTable.getOrEmpty(1000060));
    EXPECT_EQ(told("RechargeTotal")["RechargeCount"].integer(), 740);
    const double before = wealth(Gold);
    // The 740 reach the step of 688 but not that of 1688.
    EXPECT_EQ(ask(WS_ActivityAct_RechargeTotalTarget_Req, "Target", 1688), TaskNotDone);
    EXPECT_EQ(ask(WS_ActivityAct_RechargeTotalTarget_Req, "Target", 688), std::nullopt);
    // Two awards for one claim, because the step below is paid along with it. That is why asking
    // for 188 afterwards finds it taken.
    EXPECT_EQ(wealth(Gold), before + 300000 + 600000);
    EXPECT_EQ(ask(WS_ActivityAct_RechargeTotalTarget_Req, "Target", 188), AwardTaken);

    EXPECT_EQ(ask(WS_ActivityAct_RechargeTotalDaily_Req), std::nullopt);
    EXPECT_EQ(ask(WS_ActivityAct_RechargeTotalDaily_Req), AwardTaken);
    spendDays(1);
    EXPECT_EQ(ask(WS_ActivityAct_RechargeTotalDaily_Req), std::nullopt);
}

TEST_F(WelfareTest, TheQuizPaysOnceForWhatWasRight) {
    enter();
    const auto answer = [&](int off) {
        const Value& quiz = told("CrazyAnswer");
        const int asked = quiz["UniqueIndex"].integer();
        const int right = g_ActCrazyAnswerLibsTable.getOrEmpty(asked).answerIndex;
        return ask(WS_ActivityAct_CrazyAnswerCommit_Req,
                   Value::record({{"SubjectIndex", quiz["SubjectIndex"]},
                                  {"UniqueIndex", asked},
                                  {"Answer", (right - 1 + off) % 4 + 1}}));
    };
    EXPECT_EQ(ask(WS_ActivityAct_CrazyAnswerGetAward_Req), TaskNotDone);
    // The comparison serves as the offset, so the first seven are right and the last three wrong.
    // A wrong answer is accepted too, it just doesn't count.
    for (int question = 1; question <= 10; ++question) EXPECT_EQ(answer(question > 7), std::nullopt);
    EXPECT_EQ(answer(0), IllegalRequest) << "there are no more";
    EXPECT_EQ(told("CrazyAnswer")["TrueCount"].integer(), 7);

    const double before = wealth(Diamond);
    EXPECT_EQ(ask(WS_ActivityAct_CrazyAnswerGetAward_Req), std::nullopt);
    EXPECT_EQ(wealth(Diamond), before + 50);
    EXPECT_EQ(ask(WS_ActivityAct_CrazyAnswerGetAward_Req), AwardTaken);
}

TEST_F(WelfareTest, ChoresBringAGiftOnSevenDays) {
    enter();
    EXPECT_EQ(ask(WS_ActivityAct_LoginVip_Req), TaskNotDone);
    spendDays(1);
    // The day has changed but the count hasn't, because no chores were done.
    EXPECT_EQ(told("LoginVip")["Day"].integer(), 1) << "a day without chores doesn't count";

    player->role().game.BaseInfo.Level = 30;
    const double before = wealth(PurpleDiamond);
    for (int day = 1; day <= 7; ++day) {
        doAllChores();
        EXPECT_EQ(ask(WS_ActivityAct_LoginVip_Req), std::nullopt) << day;
        if (day < 7) spendDays(1);
    }
    // Adds up to 3516 over the seven days. Only the gifts may pay in this currency: anything from
    // the chores would upset the sum.
    EXPECT_EQ(wealth(PurpleDiamond), before + 188 + 288 + 388 + 488 + 588 + 688 + 888);
    spendDays(1);
    doAllChores();
    EXPECT_EQ(ask(WS_ActivityAct_LoginVip_Req), AwardTaken) << "there is no eighth day";
}

TEST_F(WelfareTest, ANewRoleIsWelcomedOnce) {
    enter();
    // Opens the welcome again, whatever has become of it while entering.
    player->role().game.store("ActivityAct.AccountAward.CreateRole.IsAward", 0);
    EXPECT_EQ(ask(WS_ActivityAct_CreateRoleAward_Req), std::nullopt);
    EXPECT_EQ(ask(WS_ActivityAct_CreateRoleAward_Req), AwardTaken);
}

}  // namespace
