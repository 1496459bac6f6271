/*
 * Plays the scripted first fight to its end and compares it, turn by turn, with a fixed chronicle.
 * Chronicle listens as the battle's view and turns rounds, turns, blows and healing into lines of
 * text, while fallen balls are only counted. A second test casts the skills of the same heroes
 * outside the script, where other numbers come out.
 */
#include "tests/battle/BattleFixture.h"

namespace {

/// Who acts and what each blow costs whom, a line a turn.
struct Chronicle final : BattleView {
    void roundBegan(int round) override { lines.push_back(fmt::format("round {}", round)); }
    void turnBegan(const qyHero& hero) override { lines.push_back(nameOf(hero)); }
    // Blows join the line that a round or a turn opened, so one of those must have come first:
    // back() on an empty vector is undefined.
    void struck(const Hit& hit) override {
        lines.back() += fmt::format(" {}-{:.0f}", nameOf(hit.target), hit.damage);
    }
    void hpChanged(const qyHero& hero, double change, const HpShow&) override {
        // Losses are left out here, since struck has written them already.
        if (change > 0) lines.back() += fmt::format(" {}+{:.0f}", nameOf(hero), change);
    }
    void ballDropped(const EnergyBall&) override { ++balls; }
    void legendBegan(const qyCombatLegend&) override { lines.emplace_back("the treasure"); }

    static std::string nameOf(const qyHero& hero) {
        // Drops two characters, so that FSGuanyu is told as Guanyu; a name shorter than that would
        // make substr throw.
        return qySkillSystem::getUnitName(hero.getTemplateId()).substr(2);
    }
    std::vector<std::string> lines;
    int balls = 0;
};

}  // namespace

TEST(FirstCombat, GoesByItsScript) {
    loadTables();
    // Declared before the battle, so that the view outlives what reports to it.
    Chronicle told;
    Battle battle(qyFirstCombatScript::createRecord(), {.isFirstCombat = true}, told);
    battle.run();
    EXPECT_THAT(
        told.lines,
        testing::ElementsAre(
            "round 1", "Guanyu Lvbu-666666", "Zhaoyun Lvbu-666666", "Zhangfei Lvbu-666666 Diaochan-666666",
            "Liubei Lvbu-666666", "Zhugeliang Lvbu-666666 Diaochan-666666", "Lvbu Zhaoyun-888888",
            "Diaochan Zhaoyun-888888", "round 2", "Guanyu Diaochan-999999",
            "Zhaoyun Lvbu-333333 Diaochan-333333 Lvbu-333333 Diaochan-333333 Lvbu-333333 Diaochan-333333",
            "Zhangfei Lvbu-999999 Diaochan-999999",
            "Liubei Guanyu+1888888 Zhaoyun+1888888 Zhangfei+1888888 Liubei+1888888 Zhugeliang+1888888",
            "Zhugeliang Lvbu-999999 Diaochan-999999", "round 3", "round 1",
            "BossLvbu Guanyu-9999999 Zhaoyun-9999999 Zhangfei-9999999 Liubei-9999999 Zhugeliang-9999999",
            "round 2", "the treasure"));
    // BossLvbu's blow of 9999999 strikes all five in the chronicle, yet exactly one must be left
    // standing.
    EXPECT_EQ(battle.getLivedHeros(ForceType::Left).size(), 1) << "Zhugeliang alone withstands the demon";
    EXPECT_TRUE(battle.result.isWon());
    EXPECT_EQ(battle.lostCasts, 0);
    EXPECT_EQ(told.balls, 2) << "each fallen enemy leaves one, whatever the dice say";
}

/// What their blows do elsewhere, where the rules decide.
TEST(FirstCombat, ItsHeroesCast) {
    expectCasts("FSGuanyu", {{"0", "@6 >9x1!"}, {"1", "@38 ~9 >9x3!"}});
    expectCasts("FSZhaoyun",
                {{"0", "@3 >1x0.7 >2x0.7 >3x0.7"}, {"1 alone", "@39 >1x1/3 @45 >1x1/3 @50 >1x1/3"}});
    expectCasts("FSZhangfei", {{"0 alone", "@50 ~ >1x1"}, {"1 alone", "@50 ~ >1x1"}});
    expectCasts("FSLiubei", {{"0 alone", "@9 >1x1"}, {"1", "@25 a1hp+1888888 a2hp+1888888 a3hp+1888888"}});
    expectCasts("FSZhugeliang", {{"0 alone", "@25 >1x0.35"}, {"1 alone", "@45 >1x0.7"}});
    expectCasts("FSLvbu", {{"0", "@16 >1x1"}, {"1", ""}});
    expectCasts("FSDiaochan", {{"0", "@8 >1x0.7"}, {"1", ""}});
    expectCasts("FSBossLvbu", {{"0", ""}, {"1 alone", "@13 >1x1"}});
}
