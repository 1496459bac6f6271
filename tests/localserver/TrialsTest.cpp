/*
 * Plays trials against a local server through its requests and reads the answers back as typed
 * records. enterAs signs a player in and comes first, since the other helpers ask in that player's
 * name. fight does a whole round: it starts a fight, builds the signed result from the seed in the
 * answer and keeps that body in last, so that a test can send it again. Days pass by setting the
 * server's clock, not by waiting.
 */
#include "localserver/ServerTime.h"
#include "localserver/trial/Trials.h"
#include "protocol/records/BattleInfo.h"
#include "protocol/vip/Messages.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class TrialsTest : public LocalServerTest {
protected:
    // The start and the hook are set before enter(), because they shape the role that entering
    // brings. Without an argument the hook is empty and the veteran stays as the server makes it.
    void enterAs(const std::function<void(Role&)>& prepare = {}) {
        server->game().start = Start::Veteran;
        server->game().test.prepareRole = prepare;
        enter();
    }
    static Value choice(int trial, int degree) {
        return Value::record({{"TrialType", trial}, {"Level", degree}});
    }
    /// Why the server refuses; 0 when it doesn't.
    int refusal(const std::string& request, const Value& body) {
        return ask("WS_Trial_" + request + "_Req", body)["RetCode"].integer();
    }
    TrialInfo::Trial trial(int id) {
        const auto info = readAs<TrialInfo>(ask("WS_Trial_GetInfo_Req")["RetData"]["AllTrialInfo"]);
        // Returns a copy, since info ends with this call. The id has to be in the list: what is
        // found is dereferenced as it is.
        return *std::ranges::find(info.TrialList, id, &TrialInfo::Trial::TrialType);
    }
    Value fight(int id, int degree, int stars, int hurtPercent = 100) {
        const Value started = ask("WS_Trial_FightStart_Req", choice(id, degree))["RetData"];
        last = choice(id, degree);
        last.set("HpPercent", hurtPercent);
        last.set("Result", stars);
        // The seed ties the result to the fight just started, so the start has to be asked first.
        // The body is signed last, when all its fields are set.
        last.set("RandomSeed", started["BattleInfo"]["RandomSeed"]);
        last.set("Energy", 0);
        sign(last);
        return ask("WS_Trial_FightResult_Req", last)["RetData"];
    }
    // Starts a fight without ever sending a result, and reads the life of the first hero in the
    // first wave.
    double lifeOfEnemy(int id, int degree) {
        const auto battle =
            readAs<BattleInfo>(ask("WS_Trial_FightStart_Req", choice(id, degree))["RetData"]["BattleInfo"]);
        const auto& attributes = battle.EnemyFormation[0].HeroList[0].HeroAttr;
        return std::ranges::find(attributes, EAttrType::HP, &AttributeValue::type)->value;
    }

    Value last;
};

TEST_F(TrialsTest, OpensOneDegreeAfterTheOther) {
    constexpr int kLocked = static_cast<int>(EErrorCode::LevelLocked);
    enterAs();
    EXPECT_EQ(refusal("FightStart", choice(1, 7)), static_cast<int>(EErrorCode::IllegalRequest));
    EXPECT_EQ(refusal("FightStart", choice(1, 4)), kLocked) << "the third has one star";
    EXPECT_EQ(refusal("SaoDang", choice(1, 3)), kLocked);
    // Three stars open two things at once: the sweep of this degree and the start of the next.
    fight(1, 3, 3);
    EXPECT_EQ(refusal("SaoDang", choice(1, 3)), 0);
    EXPECT_EQ(refusal("FightStart", choice(1, 4)), 0);
    fight(1, 4, 0);
    EXPECT_EQ(trialStars(trial(1), 4), 0);
    EXPECT_EQ(trial(1).FightCount, 3);
}

TEST_F(TrialsTest, LowVipLevelsFightLessAndDontSweep) {
    enterAs([](Role& role) { role.game.BaseInfo.VipLevel = 1; });
    EXPECT_EQ(refusal("SaoDang", choice(5, 1)), static_cast<int>(EErrorCode::LevelLocked));
    EXPECT_EQ(trial(5).LimitCount, 1);
    // The limit is one, so this single fight uses up the day.
    fight(5, 1, 3);
    EXPECT_EQ(refusal("FightStart", choice(5, 1)), static_cast<int>(EErrorCode::NoFightsLeft));
}

TEST_F(TrialsTest, AHigherVipLevelBringsItsFightsAtOnce) {
    constexpr int kToVip11 = 1500000;
    enterAs([](Role& role) { role.game.BaseInfo.VipLevel = 1; });
    const auto toldLimit = [&] {
        const auto told = readAs<TrialInfo>(ask("WS_SyncData_GameInfo_Req")["RetData"]["TrialInfo"]);
        return told.TrialList.front().LimitCount;
    };
    EXPECT_EQ(toldLimit(), 3);
    const Value order = ask("WS_Vip_CreateOrder_Req", Value::record({{"GoodsId", kToVip11}}))["RetData"];
    ask("WS_Vip_VerifyOrder_Req", Value::record({{"GameOrderId", order["GameOrderId"]}}));
    // Forgets the frames of the earlier requests, so that only what this last one brings can
    // satisfy the check.
    heard.clear();
    server->game().receive(session, writeFrame(MSG_ID::WS_Vip_SuccessOrder_Req, Value::record()));
    EXPECT_TRUE(std::ranges::any_of(
        heard, [](const Frame& frame) { return frame.body["SyncId"].text() == "WS_SyncData_GameInfo_Req"; }));
    EXPECT_EQ(toldLimit(), 6);
}

TEST_F(TrialsTest, PaysForWhatTheConvoyWasHurtAndOnlyOnce) {
    enterAs();
    GameData& kept = role().game;
    // A copy, because the next line replaces the original. The empty list turns the doubling off,
    // and the copy turns it on again further down.
    const Value doubled = kept["ActivityGm"]["DoubleDrop"];
    kept.store("ActivityGm.DoubleDrop", Value::list());
    const Value hurt = fight(5, 1, 1, 40);
    // 40 percent of 750'000, which is the undoubled half of the 1'500'000 paid below for a convoy
    // hurt to the full.
    EXPECT_EQ(hurt["AwardList"][0]["Count"].integer(), 300'000);
    // Sends the very same signed body again. It gets the same answer as before, and the count of
    // fights stays at one.
    EXPECT_EQ(ask("WS_Trial_FightResult_Req", last)["RetData"], hurt);
    EXPECT_EQ(trial(5).FightCount, 1);
    kept.store("ActivityGm.DoubleDrop", doubled);
    EXPECT_EQ(fight(5, 1, 3)["AwardList"][0]["Count"].integer(), 1'500'000) << "the operators double it";
    serverClock.now += kSecondsADay;
    EXPECT_EQ(fight(5, 2, 1, 5)["AwardList"][0]["Count"].integer(), 1'500'000) << "no less than the last";
}

TEST_F(TrialsTest, SendsTheEnemiesOfTheTrial) {
    enterAs();
    const auto battle = [&](int id) {
        return readAs<BattleInfo>(ask("WS_Trial_FightStart_Req", choice(id, 1))["RetData"]["BattleInfo"]);
    };
    const BattleInfo survival = battle(2);
    // An ASSERT, because the third wave is indexed right after it.
    ASSERT_EQ(survival.EnemyFormation.size(), 3U);
    EXPECT_EQ(survival.EnemyFormation[2].HeroList[0].HeroBaseInfo.TemplateId, 100);
    EXPECT_EQ(survival.MaxRound, 10);
    const BattleInfo mirror = battle(3);
    // Turns the heroes into values that can be compared as a whole. Only their base records are
    // compared, not their attributes.
    const auto heroes = [](const BattleInfo::Wave& wave) {
        Value infos = Value::list();
        for (const BattleInfo::Hero& hero : wave.HeroList) infos.push(toValue(hero.HeroBaseInfo));
        return infos;
    };
    EXPECT_EQ(heroes(mirror.EnemyFormation[0]), heroes(mirror.SelfFormation[0]));
}

TEST_F(TrialsTest, TheEnemiesMatchWhoBeginsAndThenStayWhileThePlayerGrows) {
    server->game().start = Start::Veteran;
    std::vector<double> lives;
    for (const char* name : {"liubei", "guanyu"}) {
        enter(name);
        noteTrialStars(role(), 1, 3, 3);
        // A reference, so the changes below reach the role the server holds.
        double& strength = role().game.Formation.FV;
        // Only the second player is doubled, and before their first start. The tripling comes
        // after it and must change nothing: if the enemies followed the player's present strength,
        // the second reading would differ.
        if (!lives.empty()) strength *= 2;
        lives.push_back(lifeOfEnemy(1, 4));
        strength *= 3;
        EXPECT_EQ(lifeOfEnemy(1, 4), lives.back());
    }
    EXPECT_NEAR(lives[1] / lives[0], 2, 0.01);
}

TEST_F(TrialsTest, TheEnemiesHoldForSomeDaysAndThenGiveWay) {
    ManualServerClock clock;
    enterAs();
    noteTrialStars(role(), 1, 3, 3);
    const double fresh = lifeOfEnemy(1, 4);
    const std::int64_t start = clock.now;
    // Counts the days from the start and not from the last call, so the readings don't add up.
    const auto leftAfter = [&](int days) {
        clock.now = start + days * kSecondsADay;
        return lifeOfEnemy(1, 4) / fresh;
    };
    EXPECT_EQ(leftAfter(1), 1) << "nobody has lost yet";
    // Back to the first day, so that the loss falls there and the days below are counted from it.
    clock.now = start;
    fight(1, 4, 0);
    EXPECT_GT(leftAfter(2), 0.85);
    EXPECT_LT(leftAfter(8), 0.25);
    EXPECT_GT(leftAfter(365), 0.05) << "somebody still stands there";
}

TEST_F(TrialsTest, GivesNewFightsEveryDayAndKeepsTheStars) {
    ManualServerClock clock;
    enterAs();
    fight(4, 3, 2);
    fight(4, 3, 1);  // a worse fight takes none away
    clock.now += kSecondsADay;
    EXPECT_EQ(trial(4).FightCount, 0);
    EXPECT_EQ(trialStars(trial(4), 3), 2);
}

}  // namespace
