/*
 * Plays through the war for the mines on the local server: taking and leaving points, gathering,
 * fighting for places, buying attacks and raiding other servers. The fixture sets the clock into
 * the hours of war before the player enters. The last answer is kept in a member, from which
 * report() builds the signed result of a battle, so a report has to follow the start of its battle
 * directly. Times are reached by adding seconds to the clock, while strength, money and attacks
 * are written straight into the role.
 */
#include <gmock/gmock.h>

#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/mine/Mines.h"
#include "protocol/mine/Messages.h"
#include "tables/combat/CombatEnums.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum EErrorCode;
constexpr int kPalace = 13, kFarm = 20, kOther = 2, kHour = 3600;

/// In the hours of war, in the middle of them.
class MinesOnTheServer : public LocalServerTest {
protected:
    MinesOnTheServer() {
        // The server's day begins eight hours before that of UTC, hence the eight hours taken off.
        // Twelve and a half hours later it is 12:30 there, which is 04:30 in UTC.
        clock.now = serverDay() * kSecondsADay - 8 * kHour + 12 * kHour + 1800;
        enter();
        // Round amounts to start from, so that the tests can check totals: 1020 diamonds after a
        // raid, 880 after eleven purchases.
        role().game.Wealth.set(ECommonAwardType::Diamond, 1000);
        role().game.Wealth.set(ECommonAwardType::Tili, 0);
        ask("WS_MineWar_GetData_Req");
    }

    MineWarState& mines() { return kMines.of(role()); }

    // Replaces the answer that was kept. Whatever a test still needs from the one before has to be
    // copied first.
    EErrorCode send(std::string_view name, Value body = Value::record()) {
        answer = ask(name, body);
        return refusal(answer);
    }
    EErrorCode sendTo(int pointId, std::string_view name) {
        return send(name, Value::record({{"PointId", pointId}}));
    }
    // Places count from 1. Like a client, it names the holder who is there now; for a place beyond
    // the last holder the id is 0.
    EErrorCode attack(int pointId, int place) {
        const auto holders = holdersOf(role(), kOwnServer, pointId);
        const ToldId held =
            place <= std::ssize(holders) ? holders[static_cast<std::size_t>(place - 1)].PlayerId : 0;
        return send("WS_MineWar_FightStart_Req",
                    Value::record({{"PointId", pointId}, {"PlayerId", held}, {"Index", place}}));
    }
    EErrorCode raid(int serverId, int pointId) {
        return send("WS_MineWar_CrossServerFightStart_Req",
                    Value::record({{"ServerId", serverId}, {"PointId", pointId}}));
    }
    // Fills the result from the battle that was just begun, with its point, opponent and random
    // seed. Grade 0 is a defeat, and the tests use 2 and 3 for victories. Index comes only with
    // battles at home and ServerId only with raids, so they are copied where the answer has them.
    // Signing comes last, when the result is complete.
    EErrorCode report(std::string_view name, int grade, int leavesName = 0) {
        const Value& battle = answer["RetData"];
        Value result = Value::record({{"PointId", battle["PointId"]},
                                      {"PlayerId", battle["PlayerId"]},
                                      {"RandomSeed", battle["BattleInfo"]["RandomSeed"]},
                                      {"Result", grade},
                                      {"ResultInfo", Value::list()},
                                      {"Energy", 0}});
        if (battle.has("Index")) result.set("Index", battle["Index"]);
        if (battle.has("ServerId")) result.set("ServerId", battle["ServerId"]).set("IsNtf", leavesName);
        sign(result);
        return send(name, result);
    }
    // New entries are put in at the front. The text is the key of a template, not a sentence.
    std::string lastLogText() { return mines().LogList.front().Log.written()["Data"].text(); }

    Value answer;
    ManualServerClock clock;
};

TEST_F(MinesOnTheServer, AFreePlaceFillsUpAndIsCollectedFromOnce) {
    ASSERT_EQ(sendTo(kPalace, "WS_MineWar_OccupyEmptyPoint_Req"), kServed);
    EXPECT_EQ(answer["RetData"]["MineWarData"]["MineWarBaseInfo"]["OccupyPointId"].integer(), kPalace);
    EXPECT_EQ(sendTo(kPalace, "WS_MineWar_OccupyEmptyPoint_Req"), MineWarPointDataChanged) << "held already";
    EXPECT_EQ(sendTo(kPalace, "WS_MineWar_CollectRes_Req"), NothingToGather);
    // The palace gives one every 180 seconds, so 3690 seconds make 20.5, of which 20 can be
    // collected and 90 seconds remain.
    clock.now += kHour + 90;  // twenty and a half
    EXPECT_EQ(sendTo(kFarm, "WS_MineWar_CollectRes_Req"), MineWarPointDataChanged) << "not the player's";
    EXPECT_EQ(sendTo(kPalace, "WS_MineWar_CollectRes_Req"), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Tili), 20);
    EXPECT_EQ(sendTo(kPalace, "WS_MineWar_CollectRes_Req"), NothingToGather);
    // With the 90 seconds left over that makes 181, enough for one more. Without them 91 seconds
    // would give nothing and the request would be refused.
    clock.now += 91;
    EXPECT_EQ(sendTo(kPalace, "WS_MineWar_CollectRes_Req"), kServed) << "the half wasn't lost";
    // Six hours would bring 120 at this pace, but the store holds no more than 100: 21 and 100
    // make the 121 below.
    clock.now += 6 * kHour;
    ASSERT_EQ(sendTo(kFarm, "WS_MineWar_OccupyEmptyPoint_Req"), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Tili), 121) << "what the store held comes along when the player moves";
}

// A defeat changes nothing but the time until the next attack, which is 300 seconds. A victory
// puts the player in the very place of the beaten one, who leaves the point, so the number of
// holders stays the same.
TEST_F(MinesOnTheServer, WhoeverIsBeatenMakesRoomForThePlayer) {
    const auto before = holdersOf(role(), kOwnServer, kPalace);
    ASSERT_EQ(attack(kPalace, 1), kServed);
    EXPECT_EQ(report("WS_MineWar_FightResult_Req", 0), kServed);
    EXPECT_EQ(holdersOf(role(), kOwnServer, kPalace).front().PlayerId, before.front().PlayerId);
    EXPECT_EQ(attack(kPalace, 1), CoolingDown);
    clock.now += 300;
    ASSERT_EQ(attack(kPalace, 1), kServed);
    EXPECT_EQ(report("WS_MineWar_FightResult_Req", 3), kServed);
    const auto after = holdersOf(role(), kOwnServer, kPalace);
    EXPECT_EQ(after.front().PlayerId, role().game.BaseInfo.PlayerId);
    EXPECT_EQ(after.size(), before.size());
    EXPECT_EQ(lastLogText(), "mineWarLog.temp.2");
    clock.now += 300;
    EXPECT_EQ(attack(kPalace, 2), MineWarPointDataChanged) << "the player's own point";
    // The farm has fewer than four holders, so attack() sends 0 as the id.
    EXPECT_EQ(attack(kFarm, 4), MineWarPointDataChanged) << "nobody is there";
}

// The clock goes a day ahead and back again, with a heartbeat each time. A protection noted while
// it was ahead would last for another day; ten minutes later the holder must be open to attack all
// the same.
TEST_F(MinesOnTheServer, AWrongClockProtectsNoHolderForLonger) {
    for (const int days : {1, -1}) {
        clock.now += days * kSecondsADay;
        send("WS_Common_HeartBeat_Req");
    }
    clock.now += 10 * 60;
    EXPECT_EQ(attack(kPalace, 1), kServed);
}

TEST_F(MinesOnTheServer, PlayersMeetThoseOfTheirOwnStrength) {
    for (const double strength : {50000.0, 150000.0}) {
        // The garrisons are thrown away and the strength is set before entering, so that the
        // holders are chosen anew for it. For a strength of 50000 they must lie between 30000 and
        // 125000.
        mines().Garrisons.clear();
        role().game.Formation.FV = strength;
        enterMines(role());
        for (const MineWarState::Holder& holder : holdersOf(role(), kOwnServer, kPalace))
            EXPECT_THAT(findInCast(holder.PlayerId)->Formation.FV / strength,
                        testing::AllOf(testing::Gt(0.6), testing::Lt(2.5)));
    }
}

// Measures the same defender twice, with the line whole and with a gap in it. The attacks are only
// begun and never reported, so nobody is driven out in between.
TEST_F(MinesOnTheServer, ALineThatIsHeldWholeMakesItsDefendersStronger) {
    constexpr int kRowOfThePalace = 3;
    const auto hpOfDefender = [&] {
        clock.now += 300;
        EXPECT_EQ(attack(kPalace, 1), kServed);
        const auto battle = readAs<BattleInfo>(answer["RetData"]["BattleInfo"]);
        const auto& attributes = battle.EnemyFormation[0].HeroList[0].HeroAttr;
        return std::ranges::find(attributes, EAttrType::HP, &AttributeValue::type)->value;
    };
    // Asks for the map each time, so the state follows from who holds the points at that moment.
    // Rows count from 1.
    const auto isLit = [&] { return mapOf(role(), kOwnServer).BuffList[kRowOfThePalace - 1].BuffState == 1; };
    ASSERT_TRUE(isLit());
    const double helped = hpOfDefender();
    // Point 11 belongs to the same line as the palace. Without holders there the line is broken,
    // and a defender who had 1200 is back at 1000.
    garrisonAt(role(), 11)->Holders.clear();
    ASSERT_FALSE(isLit());
    EXPECT_NEAR(helped, 1.2 * hpOfDefender(), 1);
}

TEST_F(MinesOnTheServer, AttacksAreSpentComeBackAndCanBeBought) {
    role().game.BaseInfo.VipLevel = 3;
    mines().BaseInfo.AttackNum = 1;
    mines().BaseInfo.AttackRecoverTm = clock.now + kHour;
    ASSERT_EQ(attack(kPalace, 1), kServed);
    // An attack is taken off with the result, not with the start. So the one attack left is enough
    // for two starts, and only the report brings it down to 0.
    ASSERT_EQ(attack(kPalace, 1), kServed) << "the first answer got lost, and cost nothing";
    EXPECT_EQ(report("WS_MineWar_FightResult_Req", 0), kServed);
    EXPECT_EQ(answer["RetData"]["MineWarData"]["MineWarBaseInfo"]["AttackNum"].integer(), 0);
    // The rest after a battle has to be over, or the refusal would be CoolingDown instead of the
    // one that is meant here.
    clock.now += 300;
    EXPECT_EQ(attack(kPalace, 1), NoFightsLeft);
    // Ten attacks at 10 diamonds and the eleventh at 20 make 120.
    for (int bought = 0; bought < 11; ++bought) EXPECT_EQ(send("WS_MineWar_BuyCount_Req"), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), 1000 - 120) << "the eleventh costs twice as much";
    EXPECT_EQ(answer["RetData"]["AttackNum"].integer(), 11);
    mines().BaseInfo.AttackNum = 7;
    // One attack comes back each hour, so two hours bring 7 to 9.
    clock.now += 2 * kHour;
    send("WS_MineWar_GetData_Req");
    EXPECT_EQ(mines().BaseInfo.AttackNum, 9);
    role().game.Wealth.set(ECommonAwardType::Diamond, 0);
    EXPECT_EQ(send("WS_MineWar_BuyCount_Req"), NotEnoughDiamond);
}

TEST_F(MinesOnTheServer, WhoLooksOnHearsOfWhatTimeBrings) {
    // Tells whether a heartbeat marks the mines as outdated. The mark is read before the data is
    // fetched; the fetching then brings the onlooker up to date, so that the next call notices
    // only what is new.
    const auto hasChanged = [&] {
        role().outdated.clear();
        send("WS_Common_HeartBeat_Req");
        const bool isOutdated = role().outdated.contains(MSG_ID::WS_MineWar_GetData_Req);
        send("WS_MineWar_GetData_Req");
        return isOutdated;
    };
    mines().BaseInfo.AttackNum = 0;
    mines().BaseInfo.AttackRecoverTm = clock.now + kHour;
    send("WS_MineWar_GetData_Req");
    EXPECT_FALSE(hasChanged());
    clock.now += kHour;
    EXPECT_TRUE(hasChanged()) << "an attack has come back";
    EXPECT_FALSE(hasChanged());
    clock.now += kSecondsADay;
    EXPECT_TRUE(hasChanged()) << "attacks have become cheap again";
}

TEST_F(MinesOnTheServer, BattlesAtTheMinesCanBeLookedAtAgain) {
    ASSERT_EQ(attack(kPalace, 1), kServed);
    // Copied now, since the report replaces the answer. The victory also gives the player a point
    // at home, without which the raid below would be refused.
    const auto holder = answer["RetData"]["PlayerId"];
    report("WS_MineWar_FightResult_Req", 2);
    clock.now += 300;
    ASSERT_EQ(raid(kOther, kPalace), kServed);
    report("WS_MineWar_CrossServerFightResult_Req", 0);
    send("WS_Common_RecordList_Req");
    const Value& records = answer["RetData"]["RecordList"];
    ASSERT_EQ(records.size(), 2U);
    // The newest battle comes first: the raid, though it was fought later, is entry 0.
    EXPECT_EQ(readAs<EBattleType>(records[0]["BattleType"]), EBattleType::MineWarCrossServer);
    EXPECT_EQ(readAs<EBattleType>(records[1]["BattleType"]), EBattleType::MineWar);
    EXPECT_EQ(records[1]["EnemyBaseInfo"]["PlayerId"], holder);
}

// Goes through the conditions one by one: no point at home, then 14:30, when the war is closed,
// then both fulfilled. Each refusal has a code of its own, so the order shows which condition was
// missing.
TEST_F(MinesOnTheServer, OtherServersAreRaidedInTheHoursOfWar) {
    EXPECT_EQ(raid(kOther, kPalace), IllegalRequest) << "without a point at home";
    ASSERT_EQ(sendTo(kPalace, "WS_MineWar_OccupyEmptyPoint_Req"), kServed);
    clock.now += 2 * kHour;
    EXPECT_EQ(raid(kOther, kPalace), MineWarClosed);
    clock.now -= 2 * kHour;
    ASSERT_EQ(raid(kOther, kPalace), kServed);
    EXPECT_EQ(report("WS_MineWar_CrossServerFightResult_Req", 2, 1), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), 1020);
    EXPECT_EQ(lastLogText(), "mineWarLog.temp.4");
    // A raided point loses all its holders at once and is repaired after 1200 seconds. The 300 and
    // 900 seconds below add up to just that moment, at which holders must be there again.
    EXPECT_EQ(mapOf(role(), kOther).PointList[kPalace - 1].PlayerCount, 0);
    EXPECT_EQ(repairTime(role(), kOther, kPalace), clock.now + 1200);
    clock.now += 300;
    EXPECT_EQ(raid(kOther, kPalace), MineWarPointDataChanged) << "it lies in ruins";
    clock.now += 900;
    EXPECT_GT(mapOf(role(), kOther).PointList[kPalace - 1].PlayerCount, 0);
}

// The last server is the poor one. At first the player's own server hasn't been raided; eight
// hours later, at 20:30, IsDestroy says that it has, and the raid is served.
TEST_F(MinesOnTheServer, OnlyTheRaidedMayRaidThePoor) {
    constexpr int kPoor = kServers, kLastHours = 8;
    sendTo(kPalace, "WS_MineWar_OccupyEmptyPoint_Req");
    const auto stateOf = [&](int serverId) {
        return mineServers(role())[static_cast<std::size_t>(serverId - 1)].MineState;
    };
    EXPECT_EQ(stateOf(kPoor), EServerMineState::Idle);
    EXPECT_EQ(mines().BaseInfo.IsDestroy, 0);
    clock.now += kLastHours * kHour;
    send("WS_MineWar_GetData_Req");
    EXPECT_EQ(mines().BaseInfo.IsDestroy, 1);
    EXPECT_EQ(raid(kPoor, kPalace), kServed);
}

}  // namespace
