/*
 * Plays levels of the campaign by request and checks what the server grants, refuses and pays.
 * start() opens a fight, resultOf() turns its answer into a signed result, and report() sends that
 * back, so the three are called in this order. Two tests also run the record they received through
 * the battle code, to see that a level can be won. The later ones cover what winning leads to,
 * such as star boxes, sweeps and resets, and finally the feeding of heroes.
 */
#include "base/util/BattleSign.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/NewDay.h"
#include "localserver/campaign/CampaignProgress.h"
#include "tables/vip/qyVipTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class LevelFightTest : public LocalServerTest {
protected:
    LevelFightTest() { game = enter(); }

    // Returns the whole answer, because some tests want the fight in it and others the refusal.
    // Difficulty 2 is elite.
    Value start(int force, int level, int difficulty = 1) {
        return ask("WS_GameLevel_FightStart_Req", Value::record({{"ForceId", force},
                                                                 {"LevelId", level},
                                                                 {"LevelType", difficulty},
                                                                 {"TeamList", Value::list()}}));
    }
    Value resultOf(const Value& started, int grade) {
        const Value& fight = started["RetData"];
        // Takes the level and the seed from the answer that opened the fight, since the server
        // accepts a result just for a fight it knows. The grade is the number of stars, with 0 for
        // a defeat.
        Value result = Value::record({{"ForceId", fight["ForceId"]},
                                      {"LevelId", fight["LevelId"]},
                                      {"LevelType", fight["LevelType"]},
                                      {"Result", grade},
                                      {"RandomSeed", fight["BattleInfo"]["RandomSeed"]},
                                      {"Energy", 40},
                                      {"TeamList", Value::list()}});
        // Comes last, as a field that is changed after signing makes the result invalid.
        sign(result);
        return result;
    }
    Value report(const Value& result) { return ask("WS_GameLevel_FightResult_Req", result); }
    void win(int level, int stars = 3) {
        // The force is part of the level's number: 10003 / 10000 = 1.
        EXPECT_TRUE(report(resultOf(start(level / 10000, level), stars)).has("RetData")) << level;
    }

    // What the player was told on entering. It isn't brought up to date, so tests use it as the
    // state before the first fight.
    Value game;
};

TEST_F(LevelFightTest, SendsBothSidesSignedAndSeeded) {
    server->game().test.seed = 4711;
    const Value info = start(1, 10001)["RetData"]["BattleInfo"];
    EXPECT_EQ(info["RandomSeed"].integer(), 4711);
    // Computed here again from the record that arrived, so both ends have to agree on how it is
    // signed.
    EXPECT_EQ(info["Sign"].text(), qyUtil::fightReqAckSign(info));
    EXPECT_EQ(info["SelfFormation"][0]["HeroList"].size(), 5u);
    EXPECT_EQ(info["SelfBaseInfo"][0]["PlayerId"], game["BaseInfo"]["PlayerId"]);
    const Value& enemy = info["EnemyFormation"][0]["HeroList"][0];
    EXPECT_EQ(enemy["HeroAttr"].size(), 14u);
    EXPECT_GE(enemy["HeroBaseInfo"]["Index"].integer(), 1);
}

TEST_F(LevelFightTest, ANewPlayerWinsTheFirstLevel) {
    const auto record = readAs<BattleInfo>(start(1, 10001)["RetData"]["BattleInfo"]);
    EXPECT_TRUE(Battle::fight(record, {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true}).isWon());
}

TEST_F(LevelFightTest, AVeteranWinsTheNextLevel) {
    // Has to be set before enter(). The constructor has already let in a new player, so this test
    // enters another one.
    server->game().start = Start::Veteran;
    server->game().test.seed = 1;
    // The first chapter that isn't in the list yet: with three in ForceSection this is 4, and the
    // level is 40001.
    const int chapter = static_cast<int>(enter("huangzhong")["ForceSection"].size()) + 1;
    const Value started = start(chapter, chapter * 10000 + 1);
    ASSERT_EQ(refusal(started), kServed);
    const auto record = readAs<BattleInfo>(started["RetData"]["BattleInfo"]);
    EXPECT_TRUE(Battle::fight(record, {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true}).isWon());
}

TEST_F(LevelFightTest, PaysAWinOnceHoweverOftenItIsReported) {
    const Value result = resultOf(start(1, 10001), 3);
    const Value first = report(result);
    const Value& data = first["RetData"];
    EXPECT_EQ(data["Result"].integer(), 3);
    EXPECT_EQ(data["ForceDetail"]["LevelList"][0]["StarCount"].integer(), 3);
    EXPECT_GT(data["Wealth"]["Gold"].number(), game["Wealth"]["Gold"].number());
    EXPECT_LT(data["Wealth"]["Tili"].number(), game["Wealth"]["Tili"].number());
    EXPECT_FALSE(data["DataChange"]["Hero"]["Update"].empty());

    // A client may send its result twice, for instance when the answer got lost. It gets the very
    // same answer again, and the wealth below shows that nothing was paid a second time.
    EXPECT_EQ(report(result), first);
    EXPECT_EQ(ask("WS_Common_HeartBeat_Req")["RetData"]["Wealth"], data["Wealth"]);
    EXPECT_TRUE(start(1, 10002).has("RetData")) << "the next level is open";
}

TEST_F(LevelFightTest, GivesNothingForADefeat) {
    const Value answer = report(resultOf(start(1, 10001), 0));
    EXPECT_EQ(answer["RetData"]["AwardList"].size(), 0u);
    EXPECT_EQ(refusal(start(1, 10002)), EErrorCode::LevelLocked);
}

TEST_F(LevelFightTest, RefusesResultsThatItDidNotAskFor) {
    const Value result = resultOf(start(1, 10001), 3);
    const std::pair<const char*, Value> lies[] = {
        {"Sign", "0"}, {"Result", 2}, {"LevelId", 10003}, {"RandomSeed", 1}};
    for (const auto& [field, lie] : lies) {
        // Each lie goes into a fresh copy, so one field is wrong at a time and the true result
        // stays intact for the end.
        Value forged = result;
        forged.set(field, lie);
        EXPECT_EQ(refusal(report(forged)), EErrorCode::WrongBattleResult) << field;
    }
    // Properly signed, but for a level that wasn't started and without a seed. The signature alone
    // must not be enough.
    Value signedLie =
        resultOf(Value::record({{"RetData", Value::record({{"ForceId", 1}, {"LevelId", 10002}})}}), 3);
    EXPECT_EQ(refusal(report(signedLie)), EErrorCode::WrongBattleResult);
    // The refusals haven't used up the fight, so the true result is still accepted.
    EXPECT_TRUE(report(result).has("RetData"));
}

TEST_F(LevelFightTest, KeepsLevelsLockedAndStaminaCounted) {
    // Four ways to ask for a closed level: one before its predecessor is won, the elite form, a
    // level under the wrong force, and a number far beyond the chapter.
    EXPECT_EQ(refusal(start(1, 10002)), EErrorCode::LevelLocked);
    EXPECT_EQ(refusal(start(1, 10003, 2)), EErrorCode::LevelLocked);
    EXPECT_EQ(refusal(start(2, 10001)), EErrorCode::LevelLocked);
    EXPECT_EQ(refusal(start(1, 99999)), EErrorCode::LevelLocked);
    // Starting alone uses up stamina, as no result is reported here. The limit of 200 is there to
    // end the test if it doesn't.
    for (int fights = 0; fights < 200; ++fights) {
        const Value answer = start(1, 10001);
        if (answer.has("RetData")) continue;
        EXPECT_EQ(refusal(answer), EErrorCode::NotEnoughTili);
        return;
    }
    FAIL() << "stamina never ends";
}

TEST_F(LevelFightTest, PaysTheSameFightAgainWhenItIsFoughtAgain) {
    // Both fights get the same seed and so look alike. The second one must still count as a new
    // fight and not as a repeated report.
    server->game().test.seed = 1;
    win(10001);
    const double rich = ask("WS_Common_HeartBeat_Req")["RetData"]["Wealth"]["Gold"].number();
    win(10001);
    EXPECT_GT(ask("WS_Common_HeartBeat_Req")["RetData"]["Wealth"]["Gold"].number(), rich);
}

TEST_F(LevelFightTest, OpensStarBoxesOnce) {
    const auto open = [&](int stars) {
        return ask("WS_GameLevel_StarAward_Req",
                   Value::record({{"ForceId", 1}, {"LevelType", 1}, {"StarCount", stars}}));
    };
    for (const int level : {10001, 10002}) win(level);
    EXPECT_EQ(refusal(open(2)), EErrorCode::IllegalRequest) << "only every third level counts";
    // Two stars here open the box for 2, while the six stars from the levels before count for
    // nothing. The box for 3 stays closed, and the one for 2 opens once.
    win(10003, 2);
    const Value opened = open(2);
    EXPECT_EQ(opened["RetData"]["ForceDetail"]["StarAwardList"], Value::list({2}));
    constexpr int kInFirstBox = 2041601;
    const Value& items = opened["RetData"]["DataChange"]["BagItem"]["New"];
    EXPECT_EQ(items.entryWith("TemplateId", kInFirstBox)["Count"].integer(), 5);
    EXPECT_EQ(refusal(open(2)), EErrorCode::IllegalRequest);
    EXPECT_EQ(refusal(open(3)), EErrorCode::IllegalRequest);
}

TEST_F(LevelFightTest, SweepsWhatWasWonWithThreeStars) {
    const auto sweep = [&](int level, int count) {
        return ask("WS_GameLevel_SaoDang_Req",
                   Value::record({{"ForceId", 1}, {"LevelId", level}, {"LevelType", 1}, {"Count", count}}));
    };
    server->game().test.seed = 1;
    for (const int level : {10001, 10002, 10003}) win(level);
    const Value swept = sweep(10003, 3);
    EXPECT_EQ(swept["RetData"]["LevelAwardList"].size(), 3u);
    EXPECT_EQ(swept["RetData"]["LevelAwardList"][0][0]["Type"].integer(), 21);
    // Won with three stars as well, but this level can't be swept.
    EXPECT_EQ(refusal(sweep(10002, 1)), EErrorCode::LevelLocked);
    EXPECT_EQ(refusal(sweep(10003, 0)), EErrorCode::IllegalRequest);
    // The answer isn't looked at: this sweep is there to use up tickets, so that the next ten
    // can't be paid for.
    sweep(10003, 10);
    EXPECT_EQ(refusal(sweep(10003, 10)), EErrorCode::NotEnoughItems) << "tickets are few";
}

TEST_F(LevelFightTest, SellsMoreFightsAsOftenAsTheVipLevelAllows) {
    constexpr int kVip = 12;
    const int allowed = g_VipTable.getOrEmpty(kVip).eliteLevelResetNum;
    server->game().start = Start::Veteran;
    server->game().test.prepareRole = [&](Role& role) {
        // The day is started before the counts are written, so that its start doesn't wipe them.
        startDay(role);
        role.game.BaseInfo.VipLevel = kVip;
        // The last number is the resets already used: one below the limit leaves a single reset,
        // and at the limit there is none.
        levelProgress(role, {1, 10003, ELevelType::Elite}) = {10003, 3, 3, allowed - 1};
        levelProgress(role, {1, 10006, ELevelType::Elite}) = {10006, 3, 3, allowed};
    };
    enter("huangzhong");
    const auto reset = [&](int level) {
        return refusal(ask("WS_GameLevel_Reset_Req",
                           Value::record({{"ForceId", 1}, {"LevelId", level}, {"LevelType", 2}})));
    };
    EXPECT_EQ(reset(10003), kServed);
    EXPECT_EQ(reset(10006), EErrorCode::IllegalRequest);
}

TEST_F(LevelFightTest, HeroesGrowWithWhatTheyAreFed) {
    const auto feed = [&](int hero, int item, int count) {
        return ask("WS_Hero_Upgrade_Req",
                   Value::record({{"HeroTid", hero}, {"ItemTid", item}, {"Count", count}}));
    };
    const Value fed = feed(2001, 2020301, 50);
    const Value& hero = fed["RetData"]["DataChange"]["Hero"]["Update"][0];
    EXPECT_GT(fed["RetData"]["UpLevel"].integer(), 0);
    EXPECT_LE(hero["HeroBaseInfo"]["Level"].integer(), game["BaseInfo"]["Level"].integer());
    // integer(50) gives 50 when there is no count, so a missing update fails the test too.
    EXPECT_LT(fed["RetData"]["DataChange"]["BagItem"]["Update"][0]["Count"].integer(50), 50);

    EXPECT_EQ(refusal(feed(3001, 2020301, 1)), EErrorCode::NotOwned);
    // The first hero ate some of the 50, so as many can't be fed to another. The hero before is
    // refused for not being owned, and item 1 below because it isn't food.
    EXPECT_EQ(refusal(feed(2002, 2020301, 50)), EErrorCode::NotEnoughItems);
    EXPECT_EQ(refusal(feed(2002, 1, 1)), EErrorCode::IllegalRequest);
}

}  // namespace
