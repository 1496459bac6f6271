#include "tests/battle/BattleFixture.h"

// Whose turn it is, how a cast plays, and who reacts to it.

namespace {

/// "L1 R1 L2": who began a turn, in order.
std::string turnsOf(Fight& fight) {
    std::string turns;
    for (const std::string& line : fight.lines) {
        if (line.find("'s turn") == std::string::npos) continue;
        if (!turns.empty()) turns += ' ';
        turns += line.starts_with("left") ? 'L' : 'R';
        turns += line[line.find(' ') + 1];
    }
    fight.lines.clear();
    return turns;
}

void makeTough(Fight& fight) {
    for (qyHero* hero : fight.battle.getAllHeros()) hero->maxHp = hero->curHp = 1e7;
}

/// Counts when and how often it answers.
struct Answer : qyBaseSkill {
    void action(Cast& cast) override {
        cast.run([this] { ++times; }).finish();
    }
    int times = 0;
};
struct AnswerBlow final : Answer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
};
struct AnswerDeath final : Answer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
};
struct AnswerOthersDeath final : Answer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::NonMyDied; }
};

/// Strikes everybody twice.
struct Sweep final : qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override { cast.aim().rise().at(5_f).strike().at(10_f).strike().rest().finish(); }
};

}  // namespace

TEST(Turns, SidesAlternateInSlotOrder) {
    Fight fight("1@8,1@2", "1@1,1@3,1@4,1@5");
    fight.runToRound(1);
    makeTough(fight);
    fight.runToRound(2);
    EXPECT_EQ(turnsOf(fight), "L2 R1 L8 R3 R4 R5") << "the left side is through and lets the other go on";
    fight.right(3).curHp = 0;
    fight.runToRound(3);
    EXPECT_EQ(turnsOf(fight), "L2 R1 L8 R4 R5");
}

TEST(Turns, AUnitThatStunsItselfSkipsThatVeryTurn) {
    Fight fight("1", "1");
    fight.runToRound(1);
    makeTough(fight);
    fight.runToRound(2);
    fight.left(1).set(EStatus::Hunluan);
    std::set<bool> seen;
    for (int round = 3; round < 18; ++round) {
        fight.lines.clear();
        fight.runToRound(round);
        const bool stunned = !fight.said("left 1 Daobing is given buff 1001").empty();
        EXPECT_EQ(fight.said("left 1 Daobing casts").size(), stunned ? 0 : 1) << "round " << round;
        seen.insert(stunned);
    }
    EXPECT_EQ(seen.size(), 2);
}

/// Both blows of a cast are one to those it hit.
TEST(Reactions, EachVictimAnswersOnce) {
    Fight fight("1@1", "1@1,1@2,1@3");
    fight.teach<Sweep>(fight.left(1), 0);
    auto& blow = fight.teach<AnswerBlow>(fight.right(1), 3);
    auto& death = fight.teach<AnswerDeath>(fight.right(2), 3);
    auto& others = fight.teach<AnswerOthersDeath>(fight.right(3), 3);
    fight.runToRound(1);
    makeTough(fight);
    fight.right(2).curHp = 1;
    fight.runToRound(2);
    EXPECT_EQ(blow.times, 1);
    EXPECT_EQ(death.times, 1);
    EXPECT_EQ(others.times, 1);
    EXPECT_EQ(fight.battle.lostCasts, 0);
}

/// What a skill may answer beside casts.
TEST(Reactions, SkillsHearWhatHappensToTheirUnit) {
    struct Witness final : qyBaseSkill {
        void newBigRound(int) override { heard += 'R'; }
        void newRound(int) override { heard += 't'; }
        void onHpChanged(double change, double) override { heard += change > 0 ? '+' : '-'; }
        void onBuffReceived(const qyBaseBuff&) override { heard += 'b'; }
        void onUltimateEnded(const qyHero& caster) override { heard += caster.isSameSide(*hero) ? 'U' : 'u'; }
        std::string heard;
    };
    Fight fight("1,1", "1");
    Witness& witness = fight.teach<Witness>(fight.left(1), 3);
    fight.runToRound(1);
    makeTough(fight);
    fight.battle.buffs.createBuff(nullptr, fight.left(1), BUFF_TYPE_CONTROL_CHENMO);
    fight.left(1).addHp(nullptr, 5);
    fight.left(2).addHp(nullptr, 5);
    fight.left(2).curMp = 100;
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(2).checkAndExecBigSkill(); }));
    fight.runToRound(2);
    EXPECT_EQ(witness.heard, "Rtb+U-R");
}

/// Targets are chosen when the cast begins; what became of them counts when the blow falls.
TEST(Casts, AimFirstAndStrikeLater) {
    Fight fight("1@1", "1@1,1@2");
    auto& sweep = fight.teach<Sweep>(fight.left(1), 0);
    fight.runToRound(1);
    makeTough(fight);
    ASSERT_TRUE(fight.runUntil([&] { return !sweep.targetList.empty(); }));
    fight.right(2).set(EStatus::ImmunePhysic);
    fight.lines.clear();
    fight.runFor(1_s);
    EXPECT_EQ(fight.said("left 1 Daobing hits right 1").size(), 2);
    EXPECT_EQ(fight.said("left 1 Daobing can't hurt right 2").size(), 2);
}

TEST(Casts, ComeToNothingWithoutTargets) {
    Fight fight("1", "1");
    fight.runToRound(1);
    struct Heal final : qyBaseSkill {
        void initMy() override { aimAt(ESideType::Self, ETargetType::Random_1_Died); }
        void action(Cast& cast) override { cast.aim().opening().rise().at(9_f).strike().undark().finish(); }
    };
    auto& heal = fight.teach<Heal>(fight.left(1), 1);
    heal.execSkill();
    EXPECT_FALSE(heal.isActioning());
    EXPECT_FALSE(fight.battle.isDarkFor(fight.left(1)));
}

/// While an ultimate plays, the others stand still, and go on where they were.
TEST(Casts, UltimatesFreezeTheOthers) {
    Fight fight("1@1,1@2", "1@1", {.combatType = COMBAT_TYPE_LEVEL});
    fight.runToRound(1);
    makeTough(fight);
    fight.left(2).curMp = 100;
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(1).casting.busy(); }));
    fight.battle.order(BattleOrder::Kind::Ultimate, 2);
    fight.runFor(2_f);
    EXPECT_TRUE(fight.battle.isDarkFor(fight.left(2)));
    EXPECT_EQ(fight.left(2).curMp, 0);
    EXPECT_EQ(fight.left(1).casting.due(), kNever);
    fight.lines.clear();
    ASSERT_TRUE(fight.runUntil([&] { return !fight.battle.isDarkFor(fight.left(2)); }));
    EXPECT_EQ(fight.said("left 2 Daobing hits").size(), 3);
    EXPECT_LT(fight.left(1).casting.due(), fight.battle.clock.now() + 1_s);
}

TEST(Waves, ComeInOneAfterTheOther) {
    BattleInfo record =
        qyCombatTest::createRecord(qyCombatTest::readTeam("1001:60"), qyCombatTest::readTeam("1:1"), 1);
    record.EnemyFormation.push_back(
        qyCombatTest::createRecord({}, qyCombatTest::readTeam("5:1,5:1"), 1).EnemyFormation.front());
    loadTables();
    BattleView nobody;
    Battle battle(record, {}, nobody);
    battle.run();
    EXPECT_EQ(battle.result.result, EBattleResult::Win3);
    EXPECT_EQ(battle.rightPlayer.getCurSection(), 2);
    EXPECT_EQ(battle.getHeros(ForceType::Right).size(), 2);
    EXPECT_EQ(battle.lostCasts, 0);
}
