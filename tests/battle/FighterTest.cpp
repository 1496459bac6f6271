#include "tests/Warnings.h"
#include "tests/battle/BattleFixture.h"

// What sets each fighter apart, played out on the field.

namespace {

/// The unit's ultimate from now to its end.
void castUltimate(Fight& fight, qyHero& hero) {
    hero.curMp = hero.maxMp;
    ASSERT_TRUE(fight.runUntil([&] { return hero.checkAndExecBigSkill(); }));
    ASSERT_TRUE(fight.runUntil([&] { return !hero.bigSkill->isActioning(); }));
}

/// When the hits of casts land, in frames after the last animation began, and whom they strike.
struct Blows final : BattleView {
    void animated(const qyHero& hero, std::string_view, bool) override { began = hero.battle.clock.now(); }
    void missile(const qyHero& from, const qyHero& to, const qyBaseSkill&, BattleTime) override {
        note(from, to);
    }
    void struck(const Hit& hit) override {
        if (!shoots) note(hit.attacker, hit.target);
    }
    void note(const qyHero& from, const qyHero& to) {
        seen += fmt::format("{}{}>{}", seen.empty() ? "" : " ", (from.battle.clock.now() - began) / 1_f,
                            to.getFormationIndex());
    }
    bool shoots = false;
    BattleTime began{};
    std::string seen;
};

}  // namespace

/// Against an enemy in the way on 1, a wounded one behind it on 4, a tall one on 2, an eager one on 3 and one
/// without armour on 9.
TEST(Fighters, StrikeWhomAndWhenTheyShould) {
    struct Case {
        std::string_view unit;
        int slot;
        double ratio;
        std::string_view blows;
        bool shoots = false;
    };
    const Case cases[] = {
        {"1", 0, 1, "7>1"},
        {"1", 1, 3, "27>1 36>1 47>1"},
        {"2", 0, 1, "8>1"},
        {"5", 0, 1, "22>1", true},
        {"5", 1, 3, "26>1 32>1 40>1", true},
        {"7", 0, 1, "16>1"},
        {"22", 0, 1, "16>1"},
        {"22", 1, 1.5, "48>2"},
        {"1001", 0, 1, "8>1"},
        {"1001", 1, 3, "28>4"},
        {"1001", 2, 2, "36>3"},
        {"1002", 1, 3, "37>4 47>4 62>4"},
        {"1003", 0, 0.5, "14>1 14>4"},
        {"1003", 1, 0.7, "18>1 18>2 18>3 18>4 18>9"},
        {"2002", 0, 2, "6>9"},
        {"2002", 1, 4, "38>9", true},
        {"2002", 2, 3, "22>9"},
        {"3001", 0, 1.1, "6>1", true},
        // Units without a file of their own: a shooter, a swordsman and a mage.
        {"10", 0, 1, "5>1", true},
        {"10", 1, 3, "25>1", true},
        {"2004", 2, 2, "20>1"},
        {"2009", 1, 1, "25>1 25>2 25>3 25>4 25>9"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(fmt::format("skill {} of {}", each.slot, each.unit));
        Blows blows;
        Battle battle(recordOf({each.unit}, {"1@1,1@2,1@3,1@4,1@9"}), {}, blows);
        for (qyHero* hero : battle.getAllHeros()) hero->set(EStatus::Jiaoxie | EStatus::Canfei, true);
        battle.round.maxRound = 100000;
        while (battle.round.getCurRound() < 1) battle.advance();
        const auto enemy = [&](int slot) -> qyHero& { return *battle.getHeroOnSlot(ForceType::Right, slot); };
        for (qyHero* hero : battle.getAllHeros()) hero->maxHp = hero->curHp = 1e6;
        enemy(4).curHp = 5e5;
        enemy(2).maxHp = enemy(2).curHp = 2e6;
        enemy(3).curMp = 60;
        enemy(9).physicDefend.base = 0;

        qyBaseSkill& skill = *battle.getHeros(ForceType::Left)[0]->skill(each.slot);
        EXPECT_DOUBLE_EQ(skill.getDamageRatio(enemy(1)), each.ratio);
        blows.shoots = each.shoots;
        for (skill.execSkill(); skill.isActioning();) battle.advance();
        EXPECT_EQ(blows.seen, each.blows);
    }
}

TEST(Fighters, AllOfTheTableCanFight) {
    loadTables();
    for (const qyHeroRecord& unit : g_HeroTable.records()) {
        Fight fight(fmt::format("{},1", unit.id), "2,2", pvp());
        fight.begin();
        fight.runToRound(7);
        EXPECT_GT(fight.left(1).damageStat + fight.left(1).cureStat, 0) << unit.id;
        EXPECT_FALSE(fight.said(fight.left(1).describe() + " casts the ultimate").empty()) << unit.id;
        EXPECT_EQ(fight.battle.lostCasts, 0) << unit.id;
    }
}

TEST(Fighters, HaveNoSkillsBeyondTheirFiles) {
    expectWarning("invalid skillId");
    Fight fight("22", "1");
    EXPECT_TRUE(qySkillSystem::isSkillExist(223));
    for (const int id : {0, -1, 224, 10015}) {
        EXPECT_FALSE(qySkillSystem::isSkillExist(id)) << id;
        EXPECT_FALSE(qySkillSystem::createSkill(fight.left(1), id)) << id;
    }
}

TEST(Daodunbing, HalvesPhysicalHits) {
    Fight fight("2", "1");
    castUltimate(fight, fight.left(1));
    EXPECT_EQ(fight.left(1).damageOf(EAttackType::Physic).defendRatio, 0.5);
    EXPECT_EQ(fight.left(1).damageOf(EAttackType::Magic).defendRatio, 1);
}

TEST(Leigubing, RaisesMorale) {
    Fight fight("7,1", "1");
    fight.runToRound(1);
    const double before = fight.left(2).curMp;
    castUltimate(fight, fight.left(1));
    EXPECT_EQ(fight.left(2).curMp, before + 10);
}

TEST(Lianyaoshi, HealsTheWeakestAfterEachBlow) {
    Fight fight("22,1", "1");
    fight.begin();
    fight.left(2).curHp = 100;
    fight.runToRound(2);
    EXPECT_GT(fight.left(1).cureStat, 0);
    EXPECT_EQ(fight.said("left 2 Daobing: +").size(), 2) << "the heal, and MP of its turn";
}

TEST(Lianyaoshi, LeavesOneLastMedicine) {
    Fight fight("22,1", "1");
    fight.beginQuietly();
    fight.left(1).curHp = 0;
    fight.left(2).curHp = 100;
    qyBaseSkill& medicine = *fight.left(1).skill(3);
    for (int death = 0; death < 2; ++death) fight.cast(medicine);
    EXPECT_EQ(fight.left(2).curHp,
              100 + std::ceil(fight.left(1).magicAttack * 0.2 + medicine.getDamageAbsBase()));
}

TEST(Caocao, ReleasesHisSwordWithTheFifthPoint) {
    Fight fight("1001@1", "1@1,1@2,1@3");
    fight.begin();
    EXPECT_TRUE(fight.runUntil([&] { return fight.left(1).energy.isFull(); }));
    fight.lines.clear();
    EXPECT_TRUE(fight.runUntil([&] { return fight.left(1).energy.getCount() == 0; }));
    fight.runFor(2_s);
    for (const int slot : {1, 2, 3})
        EXPECT_FALSE(fight.said(fmt::format("left 1 Caocao hits right {}", slot)).empty()) << slot;
}

TEST(Caocao, ReleasesHisSwordInACombo) {
    Fight fight("1001", "1");
    fight.beginQuietly();
    fight.left(1).energy.addCount(5);
    fight.cast(*fight.left(1).skill(0), true);
    EXPECT_EQ(fight.said("left 1 Caocao hits").size(), 2);
    EXPECT_EQ(fight.left(1).energy.getCount(), 2) << "a new count, by his blow on a stranger";
}

TEST(Caocao, TakesHalfTheMpAndFinishesTheWounded) {
    Fight fight("1001", "1");
    fight.beginQuietly();
    qyHero& caocao = fight.left(1);
    qyHero& enemy = fight.right(1);
    caocao.set(EStatus::Canfei, false);
    enemy.curMp = 35;
    caocao.skill(2)->execSkill();
    ASSERT_TRUE(fight.runUntil([&] { return enemy.curMp != 35; }));
    EXPECT_EQ(enemy.curMp, 17);

    qyBaseSkill& ultimate = *caocao.bigSkill;
    enemy.curHp = enemy.maxHp - 100;
    EXPECT_DOUBLE_EQ(ultimate.getDamageAbs(enemy), ultimate.getDamageAbsBase() + 40);
    enemy.curHp = 1;
    EXPECT_DOUBLE_EQ(ultimate.getDamageAbs(enemy), ultimate.getDamageAbsBase() + 3 * caocao.physicAttack);
}

TEST(Dianwei, GrowsWithTheFirstKillOfARound) {
    Fight fight("1002", "1@1,1@2,1@3,1@4,1@5");
    fight.begin();
    const auto strength = [&] { return fight.left(1).damageOf(EAttackType::Physic).ratio; };
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->curHp = 1;
    fight.runToRound(2);
    EXPECT_DOUBLE_EQ(strength(), 0.8) << "0.3 for the kill, 0.5 of his cry";
    fight.left(1).curHp = 1;
    castUltimate(fight, fight.left(1));
    EXPECT_GT(fight.left(1).curHp, 1) << "and recovers after it";
}

TEST(Guojia, ReturnsForTwoTurns) {
    Fight fight("1003,1", "1");
    fight.begin();
    qyHero& guojia = fight.left(1);
    const double moraleBefore = fight.left(2).curMp;
    fight.teach<qyBaseNormalAttack>(fight.right(1), 0);
    guojia.curHp = 1;
    ASSERT_TRUE(fight.runUntil([&] { return guojia.isDie(); }));
    ASSERT_TRUE(fight.runUntil([&] { return !guojia.isDie(); }));
    EXPECT_EQ(guojia.curHp, guojia.maxHp);
    EXPECT_TRUE(guojia.is(EStatus::Chuisi));
    EXPECT_GE(fight.left(2).curMp, std::min(moraleBefore + 50, 100.0));
    const int turns = guojia.accumRoundCount;
    ASSERT_TRUE(fight.runUntil([&] { return guojia.isRealDied; }));
    EXPECT_EQ(guojia.accumRoundCount, turns + 2);
    fight.runToRound(fight.battle.round.getCurRound() + 2);
    EXPECT_TRUE(guojia.isDie()) << "once in a battle";
}

TEST(Guojia, LivesWhenTheBattleIsWonInHisStruggle) {
    Fight fight("1003,1", "1");
    fight.beginQuietly();
    qyHero& guojia = fight.left(1);
    fight.battle.buffs.createBuff(&guojia, guojia, BUFF_TYPE_MISC_GUOJIA_CHUISI, 0, 0, 1000);
    fight.right(1).addHp(nullptr, -1e9);
    fight.battle.run();
    EXPECT_FALSE(guojia.is(EStatus::Chuisi)) << "all buffs end with the battle";
    EXPECT_FALSE(guojia.isDie());
}

TEST(Guojia, HealsNoMoreThanTheStrongestEnemyHas) {
    Fight fight("1003,1", "1");
    fight.beginQuietly();
    fight.left(2).curHp = 100;
    fight.right(1).curHp = 7;
    fight.cast(*fight.left(1).skill(2));
    EXPECT_EQ(fight.left(2).curHp, 107);
}

TEST(Liubei, EvensOutHitPointsWithTheWeakest) {
    Fight fight("2001@1,1@2,1@3", "1");
    fight.beginQuietly(1000);
    fight.left(2).curHp = 101;
    fight.left(3).curHp = 400;
    qyHero& liubei = fight.left(1);
    fight.cast(*liubei.skill(2));
    EXPECT_EQ(fight.left(2).curHp, 551);
    EXPECT_EQ(liubei.curHp, 551 + std::ceil(200 + liubei.skill(2)->getDamageAbsBase()));
}

TEST(Liubei, StrengthensShuFourTimesAtMost) {
    Fight fight("2001@1,1@2,2002@3", "1");
    fight.beginQuietly();
    qyHero& liubei = fight.left(1);
    EXPECT_EQ(fight.left(3).extraViolentPercent, 0.25) << "at his entrance";
    for (int cast = 0; cast < 25; ++cast) fight.cast(*liubei.skill(2));
    EXPECT_EQ(fight.left(3).extraViolentPercent, 1);
    EXPECT_EQ(fight.left(2).extraViolentPercent, 0) << "soldiers are of no country";
}

TEST(Liubei, MakesTheNextCastOfEverybodyCritical) {
    Fight fight("2001@1,1@2", "1");
    fight.beginQuietly();
    fight.cast(*fight.left(1).bigSkill);
    qyBaseSkill& threeBlows = *fight.left(2).bigSkill;
    fight.cast(threeBlows);
    EXPECT_EQ(fight.said("left 2 Daobing hits critically").size(), 3);
    fight.cast(threeBlows);
    EXPECT_FALSE(threeBlows.mustViolent);
}

TEST(Guanyu, StrikesTheTroubledAgainButNotInACombo) {
    for (const auto& [isTroubled, isCombo, blows] :
         {std::tuple{false, false, 1}, {true, false, 2}, {true, true, 1}}) {
        Fight fight("2002", "1");
        fight.beginQuietly();
        if (isTroubled)
            fight.battle.buffs.createBuff(nullptr, fight.right(1), BUFF_TYPE_CONTROL_CHENMO, 0, 0, 1000);
        fight.cast(*fight.left(1).skill(0), isCombo);
        EXPECT_EQ(fight.said("left 1 Guanyu hits").size(), blows) << isTroubled << isCombo;
    }
}

TEST(Guanyu, BecomesAWarSoulWithHisThirdBlow) {
    Fight fight("2002", "1@1,1@2");
    fight.begin();
    qyHero& guanyu = fight.left(1);
    ASSERT_TRUE(fight.runUntil([&] { return guanyu.is(EStatus::Wuhun); }));
    EXPECT_EQ(fight.said("left 1 Guanyu hits").size(), 3);
    EXPECT_TRUE(guanyu.skill(0)->isMustViolent(fight.right(1)));
    EXPECT_EQ(fight.battle.formula.calcDamage(fight.right(1), guanyu, *fight.right(1).skill(0)).result,
              EDamageResult::Immune);
    ASSERT_TRUE(fight.runUntil([&] { return !guanyu.is(EStatus::Wuhun); }));
}

TEST(Guanyu, FightsTheLastEnemyHarderThanTheOthers) {
    Fight fight("2002", "1@1,1@2");
    fight.begin();
    fight.runToRound(3);
    qyBaseSkill& blow = *fight.left(1).skill(0);
    EXPECT_DOUBLE_EQ(blow.getDamageRatio(fight.right(1)), 1.6) << "0.6 is left of the first rounds";
    fight.right(2).curHp = 0;
    EXPECT_DOUBLE_EQ(blow.getDamageRatio(fight.right(1)), 2.8);
}

TEST(Sunquan, StormsForNothingWhileHeHasLittleMp) {
    Fight fight("3001", "1@1,1@2");
    fight.begin();
    fight.runToRound(2);
    EXPECT_EQ(fight.said("left 1 Sunquan hits").size(), 7) << "three blows on both, and his own shot";
    EXPECT_DOUBLE_EQ(fight.left(1).skill(0)->getDamageRatio(fight.right(1)), 1.1) << "his own shield counts";
}

/// The storm is no cast of its own, so nothing ever empties its own list of those it hit.
TEST(Sunquan, EveryStormIsAnswered) {
    Fight fight("3001@1", "1@1,4008@2");
    fight.beginQuietly();
    fight.cast(*fight.left(1).skill(2));
    fight.right(2).curHp = 1;
    fight.cast(*fight.left(1).skill(2));
    fight.runFor(2_s);
    EXPECT_FALSE(fight.said("left 1 Sunquan is given buff 1006").empty()) << "she seals who killed her";
}

TEST(Caiwenji, HerMusicHealsAfterTheNextBlow) {
    Fight fight("4008,1", "1");
    fight.begin();
    qyHero& soldier = fight.left(2);
    qyBuffSystem& buffs = fight.battle.buffs;
    buffs.createBuff(&fight.left(1), soldier, BUFF_TYPE_MISC_QINYIN, 500, 0, 30);
    soldier.curHp = 1000;
    buffs.carrierStruck(soldier);
    buffs.carrierStruck(soldier);
    EXPECT_EQ(soldier.curHp, 1500) << "once, though two casts end at one moment";
    EXPECT_FALSE(buffs.heroHasBuff(soldier, BUFF_TYPE_MISC_QINYIN));
    EXPECT_GE(fight.left(1).cureStat, 500);
}

TEST(Caiwenji, SealsWhoKillsHer) {
    Fight fight("4008,1", "1:60");
    fight.begin();
    fight.left(1).curHp = 1;
    ASSERT_TRUE(fight.runUntil([&] { return fight.right(1).is(EStatus::Fengyin); }));
    EXPECT_DOUBLE_EQ(fight.right(1).damageOf(EAttackType::Physic).ratio, -0.2);
}
