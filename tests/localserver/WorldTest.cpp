/*
 * Sends the world map's requests to the local server and checks the refusals, prices, awards and
 * stored state that follow. The tests put the player's world into the state they need through
 * world(), move time with the manual clock and read what comes back from the shared answer. A
 * battle takes two steps: a start request, whose answer holds the battle, and then report, which
 * sends a signed result with the seed of that answer.
 */
#include <gmock/gmock.h>

#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum EErrorCode;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int kFarm = 20, kGoldMine = 22, kTask = 11, kBlank = 48, kScouts = 3001;

/// A player whose scouts have come some way, with everything to pay with.
class WorldOnTheServer : public LocalServerTest {
protected:
    WorldOnTheServer() {
        enter();
        role().game.TechList = {{kScouts, 1}};
        for (const auto currency : {ECommonAwardType::Food, ECommonAwardType::Diamond})
            role().game.Wealth.set(currency, 100000);
    }

    WorldInfo& world() { return kWorld.of(role()); }

    EErrorCode send(std::string_view name, std::string_view body) {
        // The answer is kept for the checks that follow and for report. The body has to be valid
        // JSON, since the parsed result is dereferenced unchecked.
        answer = ask(name, *readJson(body));
        return refusal(answer);
    }
    EErrorCode sendTo(int nodeId, std::string_view name) {
        return send(name, fmt::format(R"({{"NodeId": {}}})", nodeId));
    }
    // Call it right after the request that started the battle: the seed is read from the last
    // answer, and any send in between replaces that. The grade is simply claimed, no battle is run
    // for it; in these tests 0 is a defeat, 2 and 3 are victories.
    void report(std::string_view name, int nodeId, int grade) {
        Value result = Value::record({{"NodeId", nodeId},
                                      {"RandomSeed", answer["RetData"]["BattleInfo"]["RandomSeed"]},
                                      {"Result", grade},
                                      {"Energy", 0}});
        sign(result);
        answer = ask(name, result);
    }

    Value answer;
    ManualServerClock clock;
};

TEST_F(WorldOnTheServer, OpensAPlaceOnceForFoodWhenTheScoutsAreGoodEnough) {
    EXPECT_EQ(sendTo(kGoldMine, "WS_World_Unlock_Req"), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Food), 100000 - 700);
    EXPECT_EQ(answer["RetData"]["WorldViewNode"]["NodeId"].integer(), kGoldMine);
    EXPECT_EQ(sendTo(kGoldMine, "WS_World_Unlock_Req"), WorldPlaceChanged);
    // Place 23 exists but asks for better scouts than level 1, while 777 is no place at all: the
    // two are refused differently.
    EXPECT_EQ(sendTo(23, "WS_World_Unlock_Req"), ScoutsTooLow);
    EXPECT_EQ(sendTo(777, "WS_World_Unlock_Req"), IllegalRequest);
    // One less than the 700 paid above, so that the refusal is about the price and not the scouts.
    // The place must stay shut after it.
    role().game.Wealth.set(ECommonAwardType::Food, 699);
    EXPECT_EQ(sendTo(kTask, "WS_World_Unlock_Req"), NotEnoughFood);
    EXPECT_FALSE(isOpen(world(), kTask));
}

TEST_F(WorldOnTheServer, ABeatenFarmFillsUpAndIsGatheredFromOnce) {
    ASSERT_EQ(sendTo(kFarm, "WS_WorldRes_FightStart_Req"), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Food), 100000 - 500);
    const auto record = readAs<BattleInfo>(answer["RetData"]["BattleInfo"]);
    // This battle only proves that a new player can win; the grade reported below doesn't depend
    // on it.
    EXPECT_TRUE(Battle::fight(record, {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true}).isWon())
        << "the tutorial sends every new player here";
    const auto shown = g_WorldNodeTable.getWorldNpcList(kFarm);
    // An assertion rather than an expectation, because the loop below indexes both lists by the
    // same i.
    ASSERT_EQ(record.EnemyFormation.front().HeroList.size(), shown.size());
    for (std::size_t i = 0; i < shown.size(); ++i)
        EXPECT_EQ(record.EnemyFormation.front().HeroList[i].HeroBaseInfo.Quality, shown[i].quality);
    report("WS_WorldRes_FightResult_Req", kFarm, 3);
    // The start of the fight put the farm among the viewed places; victory takes it from there and
    // makes it a held one.
    EXPECT_THAT(world().ViewNodeList, IsEmpty());
    EXPECT_EQ(answer["RetData"]["WorldHoldNode"]["Output"].number(), 10);
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Gain_Req"), NothingToGather);

    const int pill = g_WorldNodeTable.getOrEmpty(kFarm).resOut.awardId;
    const auto pills = [&] {
        // The bag has no entry for an item the player doesn't own, which counts as 0.
        const ItemEntry* held = role().game.BagItemList.find(pill);
        return held ? held->Count : 0;
    };
    const int before = pills();
    // At 10 an hour, 4140 seconds make 11.5 pills: 11 are paid and the half stays behind.
    clock.now += 3600 + 540;  // one and a half pills more than an hour's ten
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Gain_Req"), kServed);
    EXPECT_EQ(pills(), before + 11);
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Gain_Req"), NothingToGather);
    // 181 seconds bring a little over half a pill. Only with the half left from before does that
    // make a whole one; alone it would be refused as nothing to gather.
    clock.now += 181;
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Gain_Req"), kServed) << "the half pill wasn't lost";
    // At 10 an hour this time would bring over 2700 pills, far beyond the 80 that are paid.
    clock.now += 1000000;
    EXPECT_EQ(send("WS_WorldRes_GainAll_Req", "{}"), kServed);
    EXPECT_EQ(answer["RetData"]["AwardList"][0]["Count"].integer(), 80) << "the store holds no more";
    // With nothing stored, gathering from everywhere is served with an empty list, where gathering
    // from a single place is refused.
    EXPECT_EQ(send("WS_WorldRes_GainAll_Req", "{}"), kServed);
    EXPECT_EQ(answer["RetData"]["AwardList"].size(), 0u);
}

TEST_F(WorldOnTheServer, ABetterTechHurriesWhatThePlayerHoldsAndKeepsWhatIsStored) {
    constexpr int kMedicine = 3004;
    role().game.BaseInfo.Level = 100;
    // The farm is held with an hour already in store, which at the old output of 10 is worth 10
    // pills.
    world().HoldNodeList = {heldNode(role(), kFarm, 3600)};
    send("WS_World_GetInfo_Req", "{}");
    ASSERT_EQ(send("WS_Tech_FastUpgrade_Req", fmt::format(R"({{"TechId": {}}})", kMedicine)), kServed);
    EXPECT_GT(world().HoldNodeList.front().Output, 10);
    EXPECT_TRUE(role().outdated.contains(MSG_ID::WS_World_GetInfo_Req)) << "the client hears of it";
    ASSERT_EQ(send("WS_WorldRes_GainAll_Req", "{}"), kServed);
    // The clock hasn't moved since, so the 10 pills are those of the stored hour, paid as they
    // were before the upgrade.
    EXPECT_EQ(answer["RetData"]["AwardList"][0]["Count"].integer(), 10);
}

TEST_F(WorldOnTheServer, ALostBattleLeavesTheFarmToOthers) {
    sendTo(kFarm, "WS_WorldRes_FightStart_Req");
    report("WS_WorldRes_FightResult_Req", kFarm, 0);
    // After a defeat the answer names no held place, and the farm stays among the viewed ones.
    EXPECT_FALSE(answer["RetData"].has("WorldHoldNode"));
    EXPECT_THAT(world().ViewNodeList, SizeIs(1));
}

TEST_F(WorldOnTheServer, OthersDefendAPlaceAfterACoolDownOrForDiamonds) {
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_ClearCD_Req"), WorldPlaceChanged) << "there is none to clear";
    // The first refresh is free to go and starts the cool-down that refuses the second.
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Refresh_Req"), kServed);
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Refresh_Req"), CoolingDown);
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_ClearCD_Req"), kServed);
    // Only clearing the cool-down has cost diamonds: 30, and nothing for the refresh before it.
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), 100000 - 30);
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Refresh_Req"), kServed);
    // Half an hour is enough for the cool-down to run out by itself, without diamonds.
    clock.now += 1800;
    EXPECT_EQ(sendTo(kFarm, "WS_WorldRes_Refresh_Req"), kServed);
}

TEST_F(WorldOnTheServer, BlankPlacesBearSomethingNewEveryDay) {
    ASSERT_THAT(world().SpecialList, testing::ElementsAre(kBlank));
    for (int day = 0; day < 12; ++day) {
        ASSERT_EQ(sendTo(kBlank, "WS_WorldSpe_Open_Req"), kServed) << day;
        // Opening uses the place up for the day, so a second try finds it changed.
        EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_Open_Req"), WorldPlaceChanged);
        ASSERT_TRUE(world().specialAt(kBlank));
        // Yesterday's finds are cleared by hand so that they don't occupy the place. SpecialList
        // is not refilled here: that the place can be opened again on the next day is the server's
        // doing.
        world().HorseCarList.clear();
        world().FaceList.clear();
        world().AwardBoxList.clear();
        clock.now += kSecondsADay;
        ask("WS_WorldSpe_GetInfo_Req");
    }
}

TEST_F(WorldOnTheServer, TheFirstFindOfWhoCanEnterTheTombsIsAClue) {
    // Makes the place blank again by hand before opening it, so a find doesn't depend on the
    // server having renewed it. Answers what now lies there.
    const auto find = [this] {
        world().SpecialList = {kBlank};
        sendTo(kBlank, "WS_WorldSpe_Open_Req");
        return world().specialAt(kBlank);
    };
    constexpr int kTombsOpen = 21;
    // One level short of the tombs: in twenty days no find may be a clue.
    role().game.BaseInfo.Level = kTombsOpen - 1;
    for (int day = 0; day < 20; ++day, clock.now += kSecondsADay) {
        EXPECT_NE(find(), EWorldSpecialNode::BgzClue);
        // Wiping the whole world lets each day start without leftovers of the earlier finds.
        world() = {};
        ask("WS_WorldSpe_GetInfo_Req");
    }
    role().game.BaseInfo.Level = kTombsOpen;
    // At the level itself the very first find has to be a clue, not just a likely one.
    EXPECT_EQ(find(), EWorldSpecialNode::BgzClue);
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_BgzBribe_Req"), kServed);
    EXPECT_TRUE(world().BgzInfo.IsFound) << "food for one attempt is enough";
    // Takes the found tomb away, so that the next finds aren't held up by it.
    world().BgzInfo = {};
    int clues = 0;
    for (int day = 0; day < 20; ++day, clock.now += kSecondsADay) {
        clues += find() == EWorldSpecialNode::BgzClue;
        ask("WS_WorldSpe_GetInfo_Req");
        // The world is wiped after each find. Were the first clue remembered only there, each day
        // would count as the first and all 20 finds would be clues.
        world() = {};
    }
    EXPECT_LT(clues, 20) << "later ones are luck";
}

TEST_F(WorldOnTheServer, AGodDomainBlessesThePlacesNearIt) {
    constexpr int kDomain = 4, kNear = 26, kFar = 20;
    role().game.TechList = {{kScouts, 5}};
    // The order matters below: index 0 is the place near the domain, index 1 the far one.
    world().HoldNodeList = {heldNode(role(), kNear), heldNode(role(), kFar)};
    const double before = world().HoldNodeList[0].Output;
    ASSERT_EQ(sendTo(kDomain, "WS_World_Unlock_Req"), kServed);
    // Opening the domain raises the output of a near place that is already held by a tenth, while
    // the far one keeps its 10.
    EXPECT_NEAR(world().HoldNodeList[0].Output, before * 1.1, 0.01);
    EXPECT_EQ(world().HoldNodeList[1].Output, 10);

    const qyWorldNodeRecord& battle = g_WorldNodeTable.getOrEmpty(15);
    // Domain 4 is not near this battle and leaves the strength at 68000. Domain 6 takes a tenth
    // off: 68000 * 0.9 = 61200.
    EXPECT_EQ(strengthNeededAt(battle, {kDomain}), 68000);
    EXPECT_EQ(strengthNeededAt(battle, {6}), 61200) << "官渡 lies near 邺城";
}

TEST_F(WorldOnTheServer, NoSecondMerchantTakesTheFirstOnesPlace) {
    // A merchant stands at place 2 for another hour. The clock doesn't move in this test, so he is
    // there through all the finds.
    world().ShopInfo = {2, serverTime() + 3600};
    // What a blank place bears is drawn by chance, so it takes many finds to give a second
    // merchant the occasion to appear.
    for (int find = 0; find < 40; ++find) {
        world().SpecialList = {kBlank};
        ASSERT_EQ(sendTo(kBlank, "WS_WorldSpe_Open_Req"), kServed);
        ASSERT_EQ(world().ShopInfo.NodeId, 2);
    }
}

TEST_F(WorldOnTheServer, WhatIsFoundIsPaidOnce) {
    world().AwardBoxList = {{kBlank}};
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_AwardBox_Req"), kServed);
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_AwardBox_Req"), WorldPlaceChanged);

    world().FaceList = {{kBlank}};
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_FaceEnd_Req"), WorldPlaceChanged) << "before the first round";
    // A face of 4 is out of range and must not use up the round: the valid one after it is still
    // served.
    EXPECT_EQ(send("WS_WorldSpe_FaceStart_Req", R"({"NodeId": 48, "Face": 4})"), IllegalRequest);
    EXPECT_EQ(send("WS_WorldSpe_FaceStart_Req", R"({"NodeId": 48, "Face": 1})"), kServed);
    // The other side's face is overwritten to make the outcome certain: face 1 wins against
    // scissors.
    world().FaceList[0].OtherFace = EWorldFace::Scissors;
    // Once a round is played the player can't choose again, so a known outcome can't be improved.
    EXPECT_EQ(send("WS_WorldSpe_FaceStart_Req", R"({"NodeId": 48, "Face": 1})"), WorldPlaceChanged);
    // Read after the round and before its end, because it is the end that pays the 10000.
    const double gold = wealth(ECommonAwardType::Gold);
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_FaceEnd_Req"), kServed);
    EXPECT_EQ(wealth(ECommonAwardType::Gold), gold + 10000);
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_FaceEnd_Req"), WorldPlaceChanged);

    world().BgzInfo = {kBlank};
    // Enough food for all the bribes, so that a refusal can't be for want of it.
    role().game.Wealth.set(ECommonAwardType::Food, 1'000'000);
    for (int bribe = 0; bribe < 4; ++bribe) {
        EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_BgzBribe_Req"), kServed);
        // A bribe that happened to succeed would make the next one fail with WorldPlaceChanged, as
        // the last line of this test shows. Resetting the flag keeps the count of attempts going.
        world().BgzInfo.IsFound = false;
    }
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_BgzBribe_Req"), IllegalRequest) << "the fifth is a VIP privilege";
    role().game.BaseInfo.VipLevel = 3;
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_BgzBribe_Req"), kServed);
    EXPECT_TRUE(world().BgzInfo.IsFound) << "the fifth always talks";
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_BgzBribe_Req"), WorldPlaceChanged);
}

TEST_F(WorldOnTheServer, ACaravanIsRobbedOrLetGo) {
    // The caravan at kBlank needs an owner from the cast, because it is fought. The one at place 2
    // is only let go, so any owner will do.
    world().HorseCarList = {{kBlank, cast().back().BaseInfo.PlayerId}, {2, 1}};
    ASSERT_EQ(sendTo(kBlank, "WS_WorldSpe_HCFightStart_Req"), kServed);
    report("WS_WorldSpe_HCFightResult_Req", kBlank, 0);
    EXPECT_THAT(world().HorseCarList, SizeIs(2)) << "lost: it is still there";
    // A defeat leaves the caravan, and it may be attacked again at once.
    ASSERT_EQ(sendTo(kBlank, "WS_WorldSpe_HCFightStart_Req"), kServed);
    report("WS_WorldSpe_HCFightResult_Req", kBlank, 2);
    EXPECT_EQ(answer["RetData"]["AwardList"].size(), 1u);
    // The robbed caravan is gone, so there is nothing left to let go; the other is untouched by
    // the robbery.
    EXPECT_EQ(sendTo(kBlank, "WS_WorldSpe_HCGiveUp_Req"), WorldPlaceChanged);
    EXPECT_EQ(sendTo(2, "WS_WorldSpe_HCGiveUp_Req"), kServed);
    EXPECT_THAT(world().HorseCarList, IsEmpty());
}

TEST_F(WorldOnTheServer, TeamsGoOutThreeTimesADayAndComeBackWithAnAward) {
    constexpr std::array kHeroes{2002, 4001, 3001, 2001};
    sendTo(kTask, "WS_World_Unlock_Req");
    role().game.BaseInfo.Level = 90;
    // Hero 1019 stays at level 1 to be the team that is too weak.
    role().game.HeroList.put(newHero(1019, 1));
    for (const int id : kHeroes) role().game.HeroList.put(grownHero(id, 90, 30, 10));
    // The heroes were put in directly, so their strength has to be counted anew before the server
    // judges a team by it.
    recountHeroes(role());
    // Sends a team to the task at place 11. The heroes are a comma-separated list of ids, pasted
    // into the JSON as it stands; raises goes out as Count and costs diamonds.
    const auto start = [&](std::string_view heroes, int raises = 0) {
        return send("WS_WorldTask_Start_Req",
                    fmt::format(R"({{"NodeId": 11, "Count": {}, "HeroList": [{}]}})", raises, heroes));
    };
    const auto welcome = [&](int team) {
        return send("WS_WorldTask_Gain_Req", fmt::format(R"({{"NodeId": 11, "Index": {}}})", team));
    };

    EXPECT_EQ(start(""), IllegalRequest);
    EXPECT_EQ(start("2002, 2002"), IllegalRequest);
    EXPECT_EQ(start("9999"), NotOwned);
    EXPECT_EQ(start("1019"), TeamTooWeak);
    EXPECT_EQ(start("2002", 11), IllegalRequest);
    // None of the refused starts has cost anything, not even the one with 11 raises.
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), 100000);

    EXPECT_EQ(start("2002", 2), kServed);
    // Two raises cost 10 for the first and 20 for the second.
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), 100000 - 10 - 20);
    // Hero 2002 is already out, which is told apart from having no teams left.
    EXPECT_EQ(start("2002"), TeamIsAway);
    EXPECT_EQ(start("4001"), kServed);
    EXPECT_EQ(start("3001"), kServed);
    EXPECT_EQ(start("2001"), NoTeamsLeft);

    EXPECT_EQ(welcome(1), TeamIsAway);
    // Twenty minutes bring all three teams home.
    clock.now += 20 * 60;
    EXPECT_EQ(welcome(4), WorldPlaceChanged);
    for (int team = 0; team < 3; ++team) {
        // Indexes count from 1, and a welcomed team leaves the list, so the next one moves up:
        // asking three times for the first brings in all three.
        EXPECT_EQ(welcome(1), kServed);
        EXPECT_TRUE(answer["RetData"].has("DataChange"));
    }
    EXPECT_EQ(welcome(1), WorldPlaceChanged);
    // Teams that are back still count towards the day's three.
    EXPECT_EQ(start("2001"), NoTeamsLeft);

    constexpr int kStones = 2041501, kTeams = 200;
    int withStones = 0;
    for (int team = 0; team < kTeams; ++team) {
        // Puts in a team that came back a second ago, which goes round both the waiting and the
        // daily limit.
        world().TaskList.front().TeamList = {{serverTime() - 1, {}, 0}};
        const auto held = role().game.BagItemList.find(kStones);
        const int stones = held ? held->Count : 0;
        welcome(1);
        const auto now = role().game.BagItemList.find(kStones);
        // The bag may have no entry for the stones before or after, so both lookups allow for
        // null.
        withStones += now && now->Count > stones;
    }
    // About 100 of the 200 teams should bring stones, and 75 to 125 pass. The spread of such a
    // count is about 7, so chance alone hardly ever leaves that range.
    EXPECT_NEAR(withStones, kTeams / 2, kTeams / 8) << "by the weights, every second team brings stones";
    clock.now += kSecondsADay;
    // A new day gives new teams: the very hero refused above may go now.
    EXPECT_EQ(start("2001"), kServed);
}

}  // namespace
