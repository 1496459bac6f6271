/*
 * Plays the legion war through its phases as one adviser of a cast legion, from choosing a side to
 * fighting, gathering, bosses, ranks and the mails that pay at the end. Requests go through
 * send(), which keeps the answer in data, and helpers such as report() build their next request
 * from it, so the order of calls matters. Tests jump from phase to phase by setting clock, and the
 * server catches up with the new time when the next request comes. Where playing would take too
 * long, they write points, scores or action power straight into war().
 */
#include <gmock/gmock.h>

#include "localserver/ServerTime.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/LegionWar.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/mail/Mailbox.h"
#include "tables/legionwar/WarBalanceTables.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

using enum EErrorCode;
using enum ELegionWarState;
/// Mails that pay all of a force, and a fighter by their rank in it.
constexpr int kForForce = 22, kForVictors = 23, kForLosers = 24;
// Points on the map. Both kStronghold and kFortress can be reached from the red home in one move,
// while kFarOff can't.
constexpr int kStronghold = 1202, kFortress = 1102, kFarOff = 1104, kBossCamp = 1206;

/// An adviser of a legion of the cast, as legions choose their sides.
class LegionWarOnTheServer : public LocalServerTest {
protected:
    LegionWarOnTheServer() {
        // The clock is set first, so that the player enters while legions apply. The office comes
        // after joining, because it is written into the legion that the role then belongs to.
        clock.now = nextStartOf(Apply);
        enter();
        joinLegion(role(), castLegions().front());
        kLegion.of(role()).Adviser.push_back(role().game.BaseInfo.PlayerId);
    }

    LegionWar& war() { return kLegionWar.of(role()); }
    std::size_t mails() { return kMailbox.of(role()).MailList.size(); }

    EErrorCode send(std::string_view name, Value body = Value::record()) {
        const Value answer = ask(name, body);
        // Replaced by refused requests too, so whatever a test still needs from an earlier answer
        // has to be copied before the next call.
        data = answer["RetData"];
        return refusal(answer);
    }
    EErrorCode sendTo(int pointId, std::string_view name) {
        return send(name, Value::record({{"PointId", pointId}}));
    }
    EErrorCode apply(int forceId) {
        return send("WS_LegionWar_Apply_Req", Value::record({{"ForceId", forceId}}));
    }
    // Leaves the base info in data, where tests read ApplyForceId or ApplyStartTm right
    // afterwards. As a request it also makes the server catch up with the clock, and some tests
    // call it for that alone.
    ELegionWarState state() {
        send("WS_LegionWar_GetBaseInfo_Req");
        return readAs<ELegionWarState>(data["State"]);
    }
    void beginFighting() {
        clock.now = nextStartOf(Fighting);
        // Brings the player's war up to the new time before a test changes it. A failed ASSERT in
        // here leaves this helper but not the test that called it.
        ASSERT_EQ(send("WS_LegionWar_GetDetail_Req"), kServed);
    }
    EErrorCode report(int grade) {
        // Needs the answer to WS_LegionWar_FightStart_Req in data, as the opponent and the seed
        // come from there. Grade 0 is a defeat; 1 and 3 are victories. sign() comes last, when all
        // fields are in place.
        Value result = Value::record({{"PlayerId", data["PlayerId"]},
                                      {"RandomSeed", data["BattleInfo"]["RandomSeed"]},
                                      {"Result", grade},
                                      {"ResultInfo", Value::list()},
                                      {"Energy", 0}});
        sign(result);
        return send("WS_LegionWar_FightResult_Req", result);
    }
    /// Where both forces stand.
    void standAmongEnemies() {
        // Writes the position directly, which spares the way and its action power, and tries point
        // after point until a fight is granted. That fight is then open and its answer is in data,
        // so report() can follow at once.
        for (const int point : {1104, 1205, 1206, 1305, 2102, 2103, 2201, 2202, 2301, 2302}) {
            war().Self.ToPoint = point;
            if (send("WS_LegionWar_FightStart_Req") == kServed) return;
        }
        FAIL() << "no enemy anywhere";
    }

    Value data;
    ManualServerClock clock;
};

TEST_F(LegionWarOnTheServer, AnOfficerChoosesTheSideOnceWhileLegionsApply) {
    EXPECT_EQ(apply(7), IllegalRequest);
    EXPECT_EQ(apply(kBlueForce), kServed);
    EXPECT_EQ(data["LegionWarBaseInfo"]["ApplyForceId"].integer(), kBlueForce);
    EXPECT_FALSE(data["ForceApplyList"][1]["LegionList"].entryWith("LegionId", 1).isNothing());
    EXPECT_EQ(apply(kRedForce), LegionHasSide);
    kLegion.of(role()).Adviser.clear();
    // Forgets the blue side. Otherwise the request could be refused for having a side already, and
    // not for the missing office.
    war() = {};
    EXPECT_EQ(apply(kRedForce), LegionOfficeTooLow);
    clock.now = nextStartOf(BeforeWar);
    EXPECT_EQ(state(), BeforeWar);
    EXPECT_EQ(data["ApplyForceId"].integer(), kRedForce) << "another adviser has applied at last";
}

TEST_F(LegionWarOnTheServer, WhoeverIsAloneAndLateOnlyLooksOn) {
    foundLegion(role(), "常山", 1005);
    // Nobody chose a side for the new legion while legions applied, and unlike a legion of the
    // cast it gets none by itself: ApplyForceId stays 0. The map can still be seen, but taking
    // part is refused.
    clock.now = nextStartOf(Fighting);
    EXPECT_EQ(state(), Fighting);
    EXPECT_EQ(data["ApplyForceId"].integer(), 0);
    EXPECT_EQ(send("WS_LegionWar_MapInfo_Req"), kServed);
    EXPECT_EQ(data["PointBaseList"].size(), 26u);
    EXPECT_EQ(send("WS_LegionWar_GetDetail_Req"), LegionNotInWar);
    EXPECT_EQ(sendTo(kStronghold, "WS_LegionWar_Move_Req"), LegionNotInWar);
}

TEST_F(LegionWarOnTheServer, ThePlayerMovesAlongTheRoadsAndRestsAtHome) {
    EXPECT_EQ(sendTo(kStronghold, "WS_LegionWar_Move_Req"), LegionWarPhaseOver);
    apply(kRedForce);
    beginFighting();
    // No road leads there from home, and the refused move costs nothing: the next one leaves 145
    // action power.
    EXPECT_EQ(sendTo(kFarOff, "WS_LegionWar_Move_Req"), IllegalRequest);
    EXPECT_EQ(sendTo(kFortress, "WS_LegionWar_Move_Req"), kServed);
    EXPECT_EQ(data["LegionWarSelfInfo"]["ActionPower"].integer(), 145);
    EXPECT_EQ(war().SelfLog.size(), 1u);
    EXPECT_EQ(sendTo(kRedForce, "WS_LegionWar_Move_Req"), CoolingDown) << "still on the way";
    clock.now += 12;
    // After 12 seconds the way is over, so the refusal is now about the power: 4 is too little for
    // this move.
    war().Self.ActionPower = 4;
    EXPECT_EQ(sendTo(1103, "WS_LegionWar_Move_Req"), ActionPowerTooLow);
    EXPECT_EQ(send("WS_LegionWar_BackCity_Req"), kServed);
    EXPECT_EQ(sendTo(kStronghold, "WS_LegionWar_Move_Req"), CoolingDown) << "resting";
    // The rest takes 90 seconds and restores the action power, from 4 to so much that 150 are
    // there after the move.
    clock.now += 90;
    EXPECT_EQ(sendTo(kStronghold, "WS_LegionWar_Move_Req"), kServed);
    EXPECT_EQ(data["LegionWarSelfInfo"]["ActionPower"].integer(), 150);
}

TEST_F(LegionWarOnTheServer, ResourcesAreGatheredInTurns) {
    beginFighting();
    EXPECT_EQ(send("WS_LegionWar_ResGain_Req"), NothingToGather) << "at home";
    // Set directly, so that the first gathering isn't held up by a way or its costs.
    war().Self.ToPoint = kStronghold;
    const double food = role().game.Wealth[ECommonAwardType::Food];
    EXPECT_EQ(send("WS_LegionWar_ResGain_Req"), kServed);
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::Food], food + 60000) << "a quiet point yields more";
    EXPECT_EQ(send("WS_LegionWar_ResGain_Req"), CoolingDown);
    clock.now += 300;
    EXPECT_EQ(send("WS_LegionWar_ResGain_Req"), kServed);
    // ResGainNum counts the gatherings that are left: two of 5 are used. The 900 seconds below
    // bring both back, and at the full 5 no time of recovery is kept.
    EXPECT_EQ(war().Self.ResGainNum, 3);
    clock.now += 900;
    send("WS_LegionWar_GetDetail_Req");
    EXPECT_EQ(war().Self.ResGainNum, 5);
    EXPECT_EQ(war().Self.ResGainRecoverTm, 0) << "nothing is left to come back";
}

TEST_F(LegionWarOnTheServer, VictoriesSendOthersHomeAndADefeatThePlayer) {
    beginFighting();
    standAmongEnemies();
    // Copied, because report() replaces data.
    const ToldId beaten = data["PlayerId"];
    war().AtHome = {{beaten, clock.now - 1}};  // back from an earlier rest
    // The victory has to renew the entry in AtHome that ran out a second ago. If the old one
    // stayed, the beaten player would still be listed at the point.
    EXPECT_EQ(report(3), kServed);
    EXPECT_TRUE(data["LegionWarPointDetail"]["PointPlayerList"].entryWith("PlayerId", beaten).isNothing());
    EXPECT_EQ(war().Self.DKP, 60);
    standAmongEnemies();
    EXPECT_EQ(report(1), kServed);
    // A victory earns 60 with grade 3 and with grade 1 alike, and the second in a row adds 10,
    // which makes 130.
    EXPECT_EQ(war().Self.DKP, 60 + 60 + 10) << "a series earns more";
    standAmongEnemies();
    EXPECT_EQ(report(0), kServed);
    // Each fight takes one attack, won or lost: 20 less three is 17.
    EXPECT_EQ(war().Self.AttackNum, 17);
    // A defeat is kept with its point, and the player can't fight until they go home.
    // WS_LegionWar_BackCity_Req clears it, and 90 seconds of rest fill the attacks up to 20 again.
    EXPECT_NE(data["LegionWarDetail"]["BeBackInfo"]["PointId"].integer(), 0);
    EXPECT_EQ(send("WS_LegionWar_FightStart_Req"), CoolingDown);
    EXPECT_EQ(send("WS_LegionWar_BackCity_Req"), kServed);
    EXPECT_EQ(data["LegionWarDetail"]["BeBackInfo"]["PointId"].integer(), 0);
    clock.now += 90;
    send("WS_LegionWar_GetDetail_Req");
    EXPECT_EQ(war().Self.AttackNum, 20);
}

TEST_F(LegionWarOnTheServer, AFightThatOutlastsTheWarCountsForNothing) {
    beginFighting();
    standAmongEnemies();
    // The fight began in time and data still holds it, so the report is well formed and gets
    // served. It just must not add to the kills.
    clock.now = nextStartOf(Normal);
    EXPECT_EQ(report(3), kServed);
    EXPECT_EQ(war().Kills, 0);
}

TEST_F(LegionWarOnTheServer, ItEndsWithAResultAndPaysOnce) {
    apply(kRedForce);
    const std::size_t before = mails();
    beginFighting();
    EXPECT_EQ(send("WS_LegionWar_ResultInfo_Req"), LegionWarPhaseOver);
    // Far more than the others can reach, so the player comes first in their force and the awards
    // for rank 1 apply.
    war().Self.DKP = 1e9;
    clock.now = nextStartOf(Normal);
    // This request settles the war; moving the clock alone pays nothing.
    EXPECT_EQ(state(), Normal);
    EXPECT_GT(data["ApplyStartTm"].whole(), clock.now) << "the next war's";
    // Either force may win, so the kind of mail and the list of awards are chosen by the outcome.
    // A loser at rank 1 gets failAwardList.
    const bool hasWon = war().ForceId == war().winner();
    const auto& forTheFirst = *g_WarPlayerScoreAwardTable.forRank(1);
    const auto ranked = mailsOfKind(role(), hasWon ? kForVictors : kForLosers);
    ASSERT_EQ(ranked.size(), 1U);
    EXPECT_EQ(ranked.front().AwardList, toValue(hasWon ? forTheFirst.awardList : forTheFirst.failAwardList));
    EXPECT_EQ(send("WS_LegionWar_ResultInfo_Req"), kServed);
    EXPECT_GT(data["FailForce"]["ScoreCount"].number(), 0);
    EXPECT_GE(data["WinForce"]["ScoreCount"].number(), data["FailForce"]["ScoreCount"].number());
    // Every legion of the cast ends up on one of the two sides, including those that the test
    // didn't apply for.
    EXPECT_EQ(data["WinLegionList"].size() + data["FailLegionList"].size(), castLegions().size());
    const std::size_t paid = mails();
    EXPECT_GT(paid, before + 1) << "for the player and their force";
    // A later request in the same phase finds the war already paid. When legions apply again, the
    // side is back to 0.
    clock.now += 60;
    EXPECT_EQ(state(), Normal);
    EXPECT_EQ(mails(), paid);
    clock.now = nextStartOf(Apply);
    EXPECT_EQ(state(), Apply);
    EXPECT_EQ(data["ApplyForceId"].integer(), 0);
}

TEST_F(LegionWarOnTheServer, WhoeverLeavesInTheMiddleIsPaidWhenTheyComeBack) {
    beginFighting();
    const std::size_t before = mails();
    // No request comes between the start of the fighting and the day after, so a single one has to
    // finish the war and send both payments.
    clock.now += kSecondsADay;
    state();
    EXPECT_GT(mails(), before + 1);
}

TEST_F(LegionWarOnTheServer, AForceWithTheWinningScoreEndsTheFighting) {
    beginFighting();
    // Enough to end the war at the next request, although the clock still stands at the start of
    // the fighting.
    war().BlueScore = 320000;
    EXPECT_EQ(state(), EndWar);
    EXPECT_EQ(send("WS_LegionWar_ResultInfo_Req"), kServed);
    EXPECT_EQ(data["WinForce"]["ForceId"].integer(), kBlueForce);
    EXPECT_EQ(sendTo(kStronghold, "WS_LegionWar_Move_Req"), LegionWarPhaseOver);

    // Counted when the first payment is in. Joining another legion of the same war must not bring
    // the force's mail a second time.
    const std::size_t paid = mailsOfKind(role(), kForForce).size();
    leaveLegion(role());
    joinLegion(role(), castLegions()[1]);
    clock.now = nextStartOf(Normal);
    EXPECT_EQ(state(), Normal);
    EXPECT_EQ(mailsOfKind(role(), kForForce).size(), paid) << "another legion doesn't pay again";
}

TEST_F(LegionWarOnTheServer, AnAchievementIsPaidOnceAWar) {
    const auto claim = [&](int id) {
        return send("WS_LegionWar_AchieveAward_Req", Value::record({{"AchieveId", id}}));
    };
    beginFighting();
    EXPECT_EQ(claim(100), TaskNotDone);
    // Enough for achievement 100 but not for 101. After the claim its State is 2, and claiming it
    // again is refused as taken.
    war().Self.DKP = 250;
    EXPECT_EQ(claim(100), kServed);
    EXPECT_EQ(data["LegionWarDetail"]["AchieveList"].entryWith("AchieveId", 100)["State"].integer(), 2);
    EXPECT_EQ(claim(100), AwardTaken);
    EXPECT_EQ(claim(101), TaskNotDone);
    EXPECT_EQ(claim(7), IllegalRequest);
    // Moves beyond the present war, so that beginFighting() finds the next one. DKP has to be set
    // again there, and the claim made in the last war no longer counts.
    clock.now += kSecondsADay;
    beginFighting();
    war().Self.DKP = 250;
    EXPECT_EQ(claim(100), kServed) << "another war";
}

TEST_F(LegionWarOnTheServer, EnemiesTryThePlayersStrengthAndThatCountsToo) {
    beginFighting();
    standAmongEnemies();
    const WarSelfInfo before = war().Self;
    // Attacks come as time passes and requests are made. The limit of 60 minutes ends the loop if
    // they don't, and the ASSERT below then reports it.
    for (int minute = 0; minute < 60 && war().Defends < 10; ++minute) {
        clock.now += 60;
        role().game.Formation.FV = 1e9;  // counted anew after each request
        send("WS_LegionWar_GetPointDetail_Req");
    }
    ASSERT_EQ(war().Defends, 10);
    // Ten attacks held off earn 20 DKP each and cost one action power each.
    EXPECT_EQ(war().Self.DKP, before.DKP + 200);
    EXPECT_EQ(war().Self.ActionPower, before.ActionPower - 10);
    EXPECT_EQ(send("WS_LegionWar_AchieveAward_Req", Value::record({{"AchieveId", 400}})), kServed);
}

TEST_F(LegionWarOnTheServer, WhoHoldsOutAtOnePointReachesTheLastAchievement) {
    beginFighting();
    standAmongEnemies();
    // Steps of 10 seconds that stop 20 seconds before the end, so the last request still falls
    // into the fighting: the clock stays below FightEndTm - 10.
    while (serverTime() < warCalendar().FightEndTm - 20) {
        clock.now += 10;
        role().game.Formation.FV = 1e9;
        send("WS_LegionWar_GetPointDetail_Req");
    }
    EXPECT_EQ(send("WS_LegionWar_AchieveAward_Req", Value::record({{"AchieveId", 404}})), kServed)
        << war().Defends;
}

TEST_F(LegionWarOnTheServer, TheRestAtHomeEndsEarlyForActionPowerOrDiamonds) {
    // 0 pays with action power and 1 with diamonds.
    const auto end = [&](int way) {
        return send("WS_LegionWar_CancelBackCity_Req", Value::record({{"Diamond", way}}));
    };
    apply(kRedForce);
    beginFighting();
    EXPECT_EQ(end(0), IllegalRequest) << "no rest";
    war().Self.ToPoint = kFortress;
    send("WS_LegionWar_BackCity_Req");
    war().Self.ActionPower = 0;
    EXPECT_EQ(end(0), ActionPowerTooLow);
    // Ending the rest takes one action power, so 7 become 6, and the player is back at the point
    // they left.
    war().Self.ActionPower = 7;
    EXPECT_EQ(end(0), kServed);
    EXPECT_EQ(data["LegionWarDetail"]["LegionWarSelfInfo"]["ToPoint"].integer(), kFortress);
    EXPECT_EQ(war().Self.ActionPower, 6);

    send("WS_LegionWar_BackCity_Req");
    // The price is 100 diamonds: 99 are refused, 100 are accepted and leave 0. Paid this way, the
    // action power is also back at 150 instead of 6.
    role().game.Wealth.set(ECommonAwardType::Diamond, 99);
    EXPECT_EQ(end(1), NotEnoughDiamond);
    role().game.Wealth.set(ECommonAwardType::Diamond, 100);
    EXPECT_EQ(end(1), kServed);
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::Diamond], 0);
    EXPECT_EQ(data["LegionWarDetail"]["LegionWarSelfInfo"]["ActionPower"].integer(), 150);
    EXPECT_EQ(sendTo(kStronghold, "WS_LegionWar_Move_Req"), kServed);
}

TEST_F(LegionWarOnTheServer, WhoeverKillsABossHelpsTheirForce) {
    beginFighting();
    clock.now += 700;
    war().Self.ToPoint = kBossCamp;
    const auto fightBoss = [&](double percentTaken) {
        EXPECT_EQ(send("WS_LegionWar_FightStart_Req"), kServed);
        // The answer to the start of the fight names the boss and the seed, so it has to be read
        // before the result is sent.
        Value result = Value::record({{"BossId", data["BossId"]},
                                      {"RandomSeed", data["BattleInfo"]["RandomSeed"]},
                                      {"HpPercent", percentTaken},
                                      {"HurtHp", 5000},
                                      {"Energy", 0}});
        sign(result);
        EXPECT_EQ(send("WS_LegionWar_BossFightResult_Req", result), kServed);
        return data["LegionWarPointDetail"]["BossInfo"];
    };
    // HpPercent in the request is what this fight took and in the answer what is left: 100 - 60 =
    // 40. The second fight takes those 40, which kills the boss and brings the buff.
    EXPECT_EQ(fightBoss(60)["HpPercent"].number(), 40);
    EXPECT_TRUE(war().BuffList.empty());
    EXPECT_EQ(readAs<ELegionWarBossState>(fightBoss(40)["BossState"]), ELegionWarBossState::Waiting);
    EXPECT_EQ(war().BuffList.size(), 1u);
    EXPECT_EQ(war().Self.AttackNum, 18);
    send("WS_LegionWar_LogData_Req", Value::record({{"LogType", ELegionWarLogType::Buff}}));
    EXPECT_EQ(data["LogList"].size(), 1u);

    // A set drops repeated ids, so three entries after three bosses mean three different buffs.
    // After 1200 seconds the next boss can be fought.
    std::set<int> won = {war().BuffList.back().BuffId};
    for (int boss = 2; boss <= 3; ++boss) {
        clock.now += 1200;
        fightBoss(100);
        won.insert(war().BuffList.back().BuffId);
    }
    EXPECT_EQ(won.size(), 3u) << "every buff comes in its turn";
}

TEST_F(LegionWarOnTheServer, ThePlayerIsRankedAmongTheOthers) {
    beginFighting();
    war().Kills = 1000;
    EXPECT_EQ(send("WS_LegionWar_SelfRank_Req", Value::record({{"RankType", ELegionWarRankType::Kills}})),
              kServed);
    EXPECT_EQ(data["RankList"][0]["PlayerBaseInfo"]["PlayerId"], role().game.BaseInfo.PlayerId);
    EXPECT_EQ(data["RankList"][1]["Rank"].integer(), 2);
    EXPECT_EQ(send("WS_LegionWar_SelfRank_Req", Value::record({{"RankType", 9}})), IllegalRequest);
    EXPECT_EQ(send("WS_LegionWar_LegionRank_Req"), kServed);
    EXPECT_GE(data["LegionRankList"][0]["LegionDKP"].number(),
              data["LegionRankList"][1]["LegionDKP"].number());
}

TEST_F(LegionWarOnTheServer, WhoLosesEveryFightIsntFirst) {
    constexpr int kOpensAt = 18, kRest = 90;
    role().game.BaseInfo.Level = kOpensAt;
    beginFighting();
    int lost = 0;
    // Steps as long as a rest. One step loses a fight, the next goes home, so fights come every
    // second step. Asking for state() also moves the war on and ends the loop if a force wins
    // early.
    for (; clock.now < warCalendar().FightEndTm - kRest && state() == Fighting; clock.now += kRest) {
        if (war().Defeat.PointId != 0) {
            send("WS_LegionWar_BackCity_Req");
        } else {
            standAmongEnemies();
            // The comparison binds more tightly than +=, so this adds 1 for a served report and 0
            // otherwise.
            lost += report(0) == kServed;
        }
    }
    EXPECT_GT(lost, 20);
    const auto comrades = rankedFighters(role(), war().ForceId);
    // Looks for the player by the address of their game, not by an id. More than 2 places from the
    // beginning means that at least three comrades are ahead.
    const auto own = std::ranges::find(comrades, &role().game, &WarFighter::game);
    EXPECT_GT(own - comrades.begin(), 2) << war().Self.DKP;
}

/// Without the player, who looks at it afterwards.
TEST_F(LegionWarOnTheServer, MostWarsLastToTheirEndAndEitherForceWins) {
    constexpr int kWars = 24;
    int decided = 0, won = 0;
    for (int each = 0; each < kWars; ++each) {
        // One second past the start of the quiet phase, so that the next turn of the loop finds
        // the following war and not this one again.
        clock.now = nextStartOf(Normal) + 1;
        EXPECT_EQ(state(), Normal);
        decided += war().isDecided();
        won += war().winner() == war().ForceId;
    }
    // Of 24 wars fewer than 12 may be decided early, and the player's force has to win 7 to 17.
    // The wide bounds leave room for chance but show a side that is much too strong.
    EXPECT_LT(decided, kWars / 2);
    EXPECT_GT(won, kWars / 4);
    EXPECT_LT(won, kWars * 3 / 4);
}

}  // namespace
