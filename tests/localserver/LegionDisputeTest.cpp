/*
 * Plays the dispute between legions through its requests, with a manual clock for pauses and days.
 * A fight takes two steps: FightStart hands out the teams and a random seed, and FightResult takes
 * a signed report that repeats this seed. The helpers wrap the pair, and the tests check what a
 * result pays, who stands in the teams, how strong the enemies become and when an attack is
 * refused. Five attacks a day are the budget that each test has to fit into.
 */
#include "localserver/ServerTime.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/Dispute.h"
#include "tables/hero/HeroAttributes.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class LegionDisputeTest : public LocalServerTest {
protected:
    LegionDisputeTest() {
        // Has to be set before enter(), which creates the role from it.
        server->game().start = Start::Veteran;
        game = enter();
    }
    Value dispute(const std::string& request, const Value& body = Value::record()) {
        return ask("WS_LegionDispute_" + request + "_Req", body);
    }
    // For requests that are expected to fail; the reason is in RetCode, which a served answer does
    // not have.
    EErrorCode refusal(const std::string& request, const Value& body = Value::record()) {
        return EErrorCode{dispute(request, body)["RetCode"].integer()};
    }
    // The seed ties the report to the fight that was started. Signing comes last, so that the
    // signature covers both fields.
    Value report(const Value& ready, int stars) {
        Value result = Value::record({{"RandomSeed", ready["BattleInfo"]["RandomSeed"]}, {"Result", stars}});
        sign(result);
        return result;
    }
    Value fight(int stars) {
        // An attack straight after a reported one is refused, so a minute passes first and fights
        // can follow each other in a loop.
        clock.now += 60;
        return dispute("FightResult", report(dispute("FightStart")["RetData"], stars))["RetData"];
    }

    /// How much the heroes of a side's team hit and bear together.
    static double mightOf(const BattleInfo::Wave& team) {
        // The geometric mean weighs both sides alike: hits of 400 and 900 of life give 600, and
        // doubling both doubles it. Each hero counts with the kind of attack that its template
        // uses; other attributes are left out.
        double hits = 0, bears = 0;
        for (const BattleInfo::Hero& hero : team.HeroList) {
            for (const AttributeValue& attribute : hero.HeroAttr) {
                if (attribute.type == EAttrType::HP) bears += attribute.value;
                if (attribute.type == attackOf(g_HeroTable.getOrEmpty(hero.HeroBaseInfo.TemplateId)))
                    hits += attribute.value;
            }
        }
        return std::sqrt(hits * bears);
    }
    // Looking costs an attack: the fight is started and never reported, so it counts as used and
    // lost.
    double mightOfEnemies() {
        clock.now += 60;
        const Value ready = dispute("FightStart")["RetData"];
        double might = 0;
        for (const auto& team : readAs<BattleInfo>(ready["BattleInfo"]).EnemyFormation)
            might += mightOf(team);
        return might;
    }

    ManualServerClock clock;
    Value game;
};

TEST_F(LegionDisputeTest, EveryGradeBringsItsPrestigeContributionAndGold) {
    struct Grade {
        int stars, prestige;
        double gold;
    };
    const Value standing = dispute("GetDetail")["RetData"]["SelfLegionInfo"];
    int prestige = standing["Prestige"].integer();
    // Prestige is told twice, for the fight and as the legion's total. The four gains of 1, 3, 6
    // and 10 raise the total by 1, 4, 10 and 20 over where it stood.
    for (const Grade& grade : {Grade{0, 1, 5000}, {1, 3, 10000}, {2, 6, 20000}, {3, 10, 50000}}) {
        // A copy, since the fight changes the role's wealth in place.
        const Wealth before = role().game.Wealth;
        const Value told = fight(grade.stars);
        prestige += grade.prestige;
        EXPECT_EQ(told["Prestige"].integer(), grade.prestige);
        EXPECT_EQ(told["LegionDisputeDetail"]["SelfLegionInfo"]["Prestige"].integer(), prestige);
        const Wealth& now = role().game.Wealth;
        EXPECT_EQ(now[ECommonAwardType::Legion] - before[ECommonAwardType::Legion], grade.prestige);
        EXPECT_EQ(now[ECommonAwardType::Gold] - before[ECommonAwardType::Gold], grade.gold);
    }
}

TEST_F(LegionDisputeTest, BothSidesFieldAsManyPlayersOfTheirLegion) {
    const Value ready = dispute("FightStart")["RetData"];
    const Value& battle = ready["BattleInfo"];
    for (const char* part : {"SelfBaseInfo", "SelfFormation", "EnemyBaseInfo", "EnemyFormation"})
        EXPECT_EQ(battle[part].items().size(), 3U) << part;
    EXPECT_EQ(battle["SelfBaseInfo"][0]["PlayerId"], game["BaseInfo"]["PlayerId"]);
    EXPECT_NE(ready["EnemyLegionInfo"]["LegionName"],
              ready["LegionDisputeDetail"]["SelfLegionInfo"]["LegionName"]);
}

TEST_F(LegionDisputeTest, ComradesAreAsStrongAsThePlayerInWhateverLegion) {
    for (const CastLegion& legion : castLegions()) {
        joinLegion(role(), legion);
        // Who has just joined may not attack yet; two days are enough to be let in.
        clock.now += 2 * kSecondsADay;
        const auto battle = readAs<BattleInfo>(dispute("FightStart")["RetData"]["BattleInfo"]);
        ASSERT_EQ(battle.SelfFormation.size(), 3U) << legion.name;
        // The first of the team is the player, the measure for the others. Each comrade may have
        // from 0.5 to 1.1 of the player's might.
        for (const BattleInfo::Wave& comrade : battle.SelfFormation | std::views::drop(1))
            EXPECT_NEAR(mightOf(comrade) / mightOf(battle.SelfFormation[0]), 0.8, 0.3) << legion.name;
        leaveLegion(role());
    }
}

TEST_F(LegionDisputeTest, WhoLosesMeetsWeakerOnesAndWhoWinsStrongerOnes) {
    server->game().test.seed = 1;  // the same legion comes each time
    const double first = mightOfEnemies();
    // With the two fights that are opened for measuring, these three use up the day's five
    // attacks.
    for (int lost = 0; lost < 3; ++lost) fight(0);
    const double afterDefeats = mightOfEnemies();
    EXPECT_LT(afterDefeats, first * 0.8);
    for (int day = 0; day < 4; ++day) {
        clock.now += kSecondsADay;
        for (int won = 0; won < 5; ++won) fight(3);
    }
    // The last day's attacks are spent on wins, so measuring once more needs a new day.
    clock.now += kSecondsADay;
    EXPECT_GT(mightOfEnemies(), first * 1.2);
}

TEST_F(LegionDisputeTest, AFightIsRefusedToWhoMayNotAttack) {
    const Value first = dispute("FightStart")["RetData"];
    ASSERT_FALSE(dispute("FightResult", report(first, 3)).has("RetCode"));
    // A result is accepted once; the same seed with other stars does not change it.
    EXPECT_EQ(refusal("FightResult", report(first, 2)), EErrorCode::WrongBattleResult);
    EXPECT_EQ(refusal("FightStart"), EErrorCode::IllegalRequest) << "the last attack was just now";
    for (int more = 0; more < 4; ++more) fight(3);
    // The minute rules out the pause as the reason, so that the refusal is about the number of
    // fights.
    clock.now += 60;
    EXPECT_EQ(refusal("FightStart"), EErrorCode::NoFightsLeft);
    clock.now += kSecondsADay;
    EXPECT_FALSE(dispute("FightStart").has("RetCode")) << "a new day";

    joinLegion(role(), castLegions().back());
    EXPECT_EQ(refusal("FightStart"), EErrorCode::IllegalRequest) << "a new member";
    leaveLegion(role());
    for (const char* request : {"FightStart", "GetDetail", "RankList"})
        EXPECT_EQ(refusal(request), EErrorCode::NoLegion) << request;
}

TEST_F(LegionDisputeTest, AFightThatIsLeftIsLostAndCountsForTheDayOnWhichItBegan) {
    // The clock stands still, yet none of the starts is refused: the pause follows a reported
    // result, not a fight that was left.
    for (int left = 0; left < 4; ++left) ASSERT_FALSE(dispute("FightStart").has("RetCode")) << left;
    const Value last = dispute("FightStart")["RetData"];
    // A missing field would read as -1, so the zero is really told by the server.
    EXPECT_EQ(last["LegionDisputeDetail"]["LegionDisputeBaseInfo"]["AttackNum"].integer(-1), 0);
    EXPECT_EQ(refusal("FightStart"), EErrorCode::NoFightsLeft);
    clock.now += kSecondsADay;
    const Value over = dispute("FightResult", report(last, 3))["RetData"];
    // The late report is still taken, and all five attacks of the new day are left.
    EXPECT_EQ(over["LegionDisputeDetail"]["LegionDisputeBaseInfo"]["AttackNum"].integer(), 5);
}

TEST_F(LegionDisputeTest, ANewLegionIsUnrankedUntilItHasPrestige) {
    foundLegion(role(), "白波军", 1001);
    const auto ownRank = [this] {
        return dispute("GetDetail")["RetData"]["SelfLegionInfo"]["Rank"].integer();
    };
    const std::size_t ranked = dispute("RankList")["RetData"]["RankList"].items().size();
    EXPECT_EQ(ranked, castLegions().size());
    EXPECT_EQ(ownRank(), 0);
    // The founder, too, has to wait before the first attack.
    clock.now += 2 * kSecondsADay;
    const Value alone = dispute("FightStart")["RetData"];
    // The player has no comrades here, so the enemy fields one player as well.
    EXPECT_EQ(alone["BattleInfo"]["EnemyFormation"].items().size(), 1U);
    dispute("FightResult", report(alone, 3));
    // The win brings the first prestige, which puts the legion on the list behind all that were
    // ranked before.
    EXPECT_EQ(ownRank(), static_cast<int>(ranked) + 1);
}

}  // namespace
