/*
 * Puts buffs on units and checks what they change: ratios, statuses, looks, morale, and what a hit
 * costs. Most tests share the HeroBuffs fixture, which gives a buff from the enemy to the first
 * unit on the left, then strikes, lets rounds pass or removes the buff, and reads the unit's
 * state. Others walk the buff and artifact tables, or build a fresh fight for each row of a list
 * of cases. Much of the checking comes after removal, because a buff has to take back what it
 * changed.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tests/battle/BattleFixture.h"

// The states that skills of single heroes put on units.

namespace {

using enum EAttackType;

/// Three units of Shu against one of none; only what a test starts happens.
struct HeroBuffs : testing::Test {
    // The fight is a member declared further down, yet it is ready here: members are initialised
    // before the constructor's body runs.
    HeroBuffs() { fight.beginQuietly(100000); }

    qyBaseBuff* give(int type) { return buffs.createBuff(&enemy, unit, type); }
    qyBaseBuff* give(int type, double param1, double param2, int turns) {
        return buffs.createBuff(&enemy, unit, type, param1, param2, turns);
    }
    // The calculation also lands the hit, so tests read hp, shields and stats right after it. The
    // attacker's skill in slot 0 is the one that strikes, and the given damage replaces what
    // attack and defence would yield.
    double strike(qyHero& attacker, qyHero& target, double damage) {
        return fight.battle.formula.calcDamage(attacker, target, *attacker.skill(0), damage).damage;
    }
    double lost() const { return unit.maxHp - unit.curHp; }

    // Must stay the first member: the references below are bound to parts of it, and members are
    // initialised in the order of their declaration.
    Fight fight{"994,994,994", "1"};
    qyBuffSystem& buffs = fight.battle.buffs;
    qyHero& unit = fight.left(1);
    qyHero& enemy = fight.right(1);
};

struct Words final : BattleView {
    void bubble(const qyHero&, ECombatBubble kind) override { said.push_back(kind); }
    std::vector<ECombatBubble> said;
};

}  // namespace

TEST(BuffKinds, StandBehindEveryRowOfTheTableOnce) {
    loadTables();
    for (const qyBuffRecord& row : g_BuffTable.records())
        EXPECT_TRUE(BuffKinds::find(row.buffType)) << row.id;
    // A second kind for a type that is already taken has to throw, and the lookup below must still
    // find the first.
    EXPECT_THROW(BuffKinds{BuffKind(BUFF_TYPE_CONTROL_HUNMI)}, std::logic_error);
    EXPECT_TRUE(BuffKinds::find(BUFF_TYPE_CONTROL_HUNMI)->removeWhenDied) << "the first one stays";
}

TEST(BuffKinds, StandBehindAllThatArtifactsPromise) {
    loadTables();
    std::set<int> promised;
    // Generic, because artifacts and artifact sets have records of different types that share
    // these two lists. The set keeps a skill once, however many records promise it.
    const auto note = [&](const auto& record) {
        promised.insert(record.skillList.begin(), record.skillList.end());
        promised.insert(record.phaseSkillList.begin(), record.phaseSkillList.end());
    };
    std::ranges::for_each(g_ArtiFactTable.records(), note);
    std::ranges::for_each(g_ArtiFactSetTable.records(), note);
    for (const int skill : promised) {
        // The way leads from the promised skill to its buffId, from there to the row of the buff
        // table, and by the row's type to the kind, whose damage list must hold something.
        const auto& buff = g_BuffTable.getOrEmpty(g_ArtiFactSkillTable.getOrEmpty(skill).buffId);
        EXPECT_FALSE(BuffKinds::find(buff.buffType)->damage.empty()) << buff.description.text;
    }
}

TEST(HeroBuff, IsGoodOrBadLastsItsTurnsAndMayOutliveItsUnit) {
    struct Case {
        int type;
        int turns;
        bool isDebuff;
        bool endsWithUnit;
    };
    const Case cases[] = {
        {BUFF_TYPE_MISC_JIUQI, 2, true, false},          {BUFF_TYPE_MISC_BAOFENG, 30, true, false},
        {BUFF_TYPE_MISC_YUJI, 30, false, false},         {BUFF_TYPE_MISC_LONGYAN, 3, false, false},
        {BUFF_TYPE_MISC_ZUOCI, 30, false, false},        {BUFF_TYPE_MISC_BAOZOU, 2, false, true},
        {BUFF_TYPE_MISC_ZHUOSHAO, 2, true, true},        {BUFF_TYPE_MISC_ZHONGDU, 3, true, true},
        {BUFF_TYPE_MISC_BAWANG_SP, 2, false, true},      {BUFF_TYPE_MISC_BIAOJI, 2, true, true},
        {BUFF_TYPE_MISC_YISUN, 2, true, false},          {BUFF_TYPE_MISC_SHENEN, 2, false, false},
        {BUFF_TYPE_MISC_XUEYESHENGYAN, 2, false, false}, {BUFF_TYPE_MISC_MENGJI, 2, false, false},
        {BUFF_TYPE_MISC_YEGUI, 3, false, false},         {BUFF_TYPE_MISC_ZHANGCHUNHUA, 30, false, false},
        {BUFF_TYPE_MISC_DAOCAOREN, 1, true, true},       {BUFF_TYPE_MISC_LIUFANG, 2, true, true},
        {BUFF_TYPE_MISC_FANGZHU, 3, false, true},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.type);
        // A new fight for each case, so that no buff or turn count is carried over from the one
        // before.
        Fight fight("994,994", "1");
        fight.beginQuietly();
        qyHero& living = fight.left(2);
        qyHero& dying = fight.left(1);
        // Read before the buff is given; the difference at the end is the number of turns it
        // lasted, 2 for BUFF_TYPE_MISC_JIUQI.
        const int begun = living.accumRoundCount;
        for (qyHero* unit : {&living, &dying}) {
            const qyBaseBuff* buff = fight.battle.buffs.createBuff(nullptr, *unit, each.type);
            ASSERT_TRUE(buff);
            EXPECT_EQ(buff->isDebuff(), each.isDebuff);
        }
        // Hp is set by hand, without a killing hit, so it is the update below that has to notice
        // the death and drop the buffs that end with their unit.
        dying.curHp = 0;
        fight.battle.buffs.update();
        EXPECT_EQ(dying.has(each.type), !each.endsWithUnit);
        ASSERT_TRUE(fight.runUntil([&] { return !living.has(each.type); }));
        EXPECT_EQ(living.accumRoundCount - begun, each.turns);
    }
}

TEST(HeroBuff, ChangesWhatItsUnitDealsAndTakesAndSaysSo) {
    struct Case {
        int type;
        /// Physical and magic: dealt, and taken.
        std::array<double, 4> ratios;
        std::vector<ECombatBubble> said;
    };
    using enum ECombatBubble;
    const Case cases[] = {
        {BUFF_TYPE_MISC_BAOZOU, {0.5, 0.5, 1, 1}, {PhysicMagicDamageUp}},
        {BUFF_TYPE_MISC_BAWANG, {0.5, 0, 1, 1}, {PhysicDamageUp}},
        {BUFF_TYPE_MISC_BAWANG_SP, {0, 0, 1, 1}, {}},
        {BUFF_TYPE_MISC_BIAOJI, {-0.3, -0.3, 1.25, 1.25}, {}},
        {BUFF_TYPE_MISC_JIUQI, {0, 0, 1, 1.5}, {}},
        {BUFF_TYPE_MISC_SUODING, {0, 0, 1.5, 1}, {PhysicMagicDefendDown}},
        {BUFF_TYPE_MISC_XUESHA, {0, 0, 0.7, 0.7}, {PhysicMagicDefendUp}},
        {BUFF_TYPE_MISC_POJIA, {0, 0, 1.3, 1}, {}},
        {BUFF_TYPE_MISC_SUODI, {0, 0, 1.15, 1.15}, {}},
        {BUFF_TYPE_MISC_WEISHE, {-0.4, -0.4, 1, 1}, {}},
        {BUFF_TYPE_MISC_WEIZHEN, {-0.5, -0.5, 1, 1}, {}},
        {BUFF_TYPE_MISC_ZHANLI, {-0.3, 0, 1.2, 1}, {}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.type);
        // A battle of its own for each case, with its own listener, so the bubbles heard belong to
        // this one buff. The listener comes first because it has to outlive the battle.
        Words words;
        Battle battle(recordOf({"1"}, {"1"}), {}, words);
        qyHero& unit = *battle.getHeroOnSlot(ForceType::Left, 1);
        const auto expectRatios = [&](const std::array<double, 4>& ratios) {
            EXPECT_THAT((std::array{unit.damageOf(Physic).ratio, unit.damageOf(Magic).ratio,
                                    unit.damageOf(Physic).defendRatio, unit.damageOf(Magic).defendRatio}),
                        testing::Pointwise(testing::DoubleEq(), ratios));
        };
        // Each type gets the same 0.5 as its first parameter. BUFF_TYPE_MISC_BAOZOU deals exactly
        // that much more, while BUFF_TYPE_MISC_WEISHE comes out at -0.4.
        battle.buffs.createBuff(nullptr, unit, each.type, 0.5, 0, 2);
        expectRatios(each.ratios);
        EXPECT_EQ(words.said, each.said);
        battle.buffs.removeHeroAllBuff(unit);
        // The neutral state adds 0 to what is dealt and multiplies what is taken by 1. DoubleEq
        // leaves room for the last bits lost in applying a ratio and undoing it.
        expectRatios({0, 0, 1, 1});
    }
}

TEST_F(HeroBuffs, BounceOffWhoShedsThemWhenAnImmunityHasEnded) {
    unit.set(EStatus::ShedsDebuffs);
    // Given and taken away again, so that what follows rests on the status set above and not on
    // this buff.
    give(BUFF_TYPE_MISC_BAWANG);
    buffs.removeHeroAllBuff(unit);
    EXPECT_FALSE(give(BUFF_TYPE_CONTROL_HUNMI));
    // The same type is bad with -100 and good with 100: the sign of the parameter decides whether
    // it bounces off.
    EXPECT_FALSE(give(BUFF_TYPE_MISC_YEGUI, -100, 0, 3));
    EXPECT_TRUE(give(BUFF_TYPE_MISC_YEGUI, 100, 0, 3));
    EXPECT_EQ(unit.buffRoundHpAdd, 100);
}

TEST_F(HeroBuffs, EmbersBurnByTheLayerAndTheLastOnesBurst) {
    struct Case {
        std::vector<int> spent;
        double damage;
        int left;
    };
    // The buff starts with four layers, and each layer spent burns 500, half of the 1000 given.
    // Spending the last ones adds a burst of 3000 for each layer in that final call. So {3, 3}
    // costs 1500, then 500 for the one layer left and 3000 for its burst; {4, 1} costs 2000 +
    // 12000, and the second call finds nothing.
    const Case cases[] = {
        {{1, 1}, 1000, 2},
        {{1, 1, 2}, 1000 + 1000 + 6000, 0},
        {{3, 3}, 1500 + 500 + 3000, 0},
        {{4, 1}, 2000 + 12000, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        // The unit is shared by the cases, so its hp is filled up again. The first case also
        // leaves two layers behind, and giving the buff anew must bring them back to four, not to
        // six.
        unit.curHp = unit.maxHp;
        give(BUFF_TYPE_MISC_ZHUOTONG, 0, 1000, 1000);
        for (const int layers : each.spent) buffs.spendLayers(unit, BUFF_TYPE_MISC_ZHUOTONG, layers);
        buffs.update();
        EXPECT_EQ(lost(), each.damage);
        // Sets the enemy's damage back to 0 while reading it, so the next case counts from
        // nothing.
        EXPECT_EQ(std::exchange(enemy.damageStat, 0), each.damage) << "in the name of who lit them";
        EXPECT_EQ(unit.lastAttacker, &enemy);
        EXPECT_EQ(buffs.getLayers(unit, BUFF_TYPE_MISC_ZHUOTONG), each.left);
        EXPECT_EQ(unit.has(BUFF_TYPE_MISC_ZHUOTONG), each.left > 0);
    }
}

TEST_F(HeroBuffs, EmbersBurnAfterAnActionButNotAfterALostTurn) {
    give(BUFF_TYPE_MISC_ZHUOTONG, 0, 1000, 1000);
    fight.runToRound(3);
    EXPECT_EQ(lost(), 0);
    // Until now this status cost the unit its turns, and the embers with them; without it the unit
    // acts again.
    unit.set(EStatus::Jiaoxie, false);
    ASSERT_TRUE(fight.runUntil([&] { return lost() > 0; }));
    // One layer's worth, half of the 1000 given, and it falls when the turn is already at its end.
    EXPECT_EQ(lost(), 500);
    EXPECT_TRUE(unit.isRoundEnd());
}

TEST_F(HeroBuffs, PoisonEatsMoraleAtEachOfThreeTurns) {
    unit.curMp = 50;
    give(BUFF_TYPE_MISC_ZHONGDU);
    // Runs beyond the three turns: 50 - 3 * 10 = 20, and the later rounds take nothing more.
    fight.runToRound(6);
    EXPECT_EQ(unit.curMp, 20);
}

TEST_F(HeroBuffs, GraceSharesWhatItSparedAmongTheLiving) {
    // A fifth of each hit gets through, so the two strikes spare 800 + 400 = 1200. Removing the
    // buff pays this out in two shares of 600, which lifts the second unit from 1000 to 1600. The
    // third one is dead and must neither count nor rise.
    give(BUFF_TYPE_MISC_SHENEN);
    EXPECT_EQ(strike(enemy, unit, 1000), 200);
    EXPECT_EQ(strike(enemy, unit, 500), 100);
    fight.left(2).curHp = 1000;
    fight.left(3).curHp = 0;
    buffs.removeHeroAllBuff(unit);
    EXPECT_EQ(fight.left(2).curHp, 1600);
    EXPECT_TRUE(fight.left(3).isDie());
    EXPECT_EQ(unit.cureStat, 1200);
    EXPECT_EQ(strike(enemy, unit, 500), 500);
}

TEST_F(HeroBuffs, MusicGoesIntoOneFierceBlow) {
    give(BUFF_TYPE_MISC_QINYIN, 300, 0, 30);
    // The stored 300 does nothing by itself. BUFF_TYPE_MISC_MENGJI lets the next strike use it,
    // 1000 + 300, and the strike after that is plain again.
    EXPECT_EQ(strike(unit, enemy, 1000), 1000);
    give(BUFF_TYPE_MISC_MENGJI);
    EXPECT_EQ(strike(unit, enemy, 1000), 1300);
    EXPECT_EQ(strike(unit, enemy, 1000), 1000);
}

TEST_F(HeroBuffs, TheVoidAsksToBeLeftAfterTwoTurnsAndOutlastsItsBuff) {
    const int begun = unit.accumRoundCount;
    give(BUFF_TYPE_MISC_YUJI);
    EXPECT_EQ(strike(enemy, unit, 1000), 0);
    EXPECT_FALSE(give(BUFF_TYPE_MISC_ZHONGDU));
    // The wish to leave comes after two turns, long before the buff's own 30 are over.
    ASSERT_TRUE(fight.runUntil([&] { return unit.is(EStatus::YikongNeedExit); }));
    EXPECT_EQ(unit.accumRoundCount, begun + 2);

    give(BUFF_TYPE_MISC_YUJI);
    EXPECT_FALSE(unit.is(EStatus::YikongNeedExit)) << "entered anew";
    buffs.removeHeroAllBuff(unit);
    EXPECT_TRUE(unit.is(EStatus::Yikong) && unit.is(EStatus::YikongNeedExit));
    // Refusing debuffs hangs on the buff and not on the status: the unit is still in the void
    // here, but the poison that was refused above now takes hold.
    EXPECT_TRUE(give(BUFF_TYPE_MISC_ZHONGDU));
}

TEST_F(HeroBuffs, ASoulGathersItsWoundsWithWhatShieldsTook) {
    // The 50 must be gone once the buff is given: the first strike brings the value to 400, not
    // 450, with the 100 the shield took included. The second would make 800 and stops at the
    // maximum of 600.
    unit.accumulator = {.value = 50, .max = 600};
    give(BUFF_TYPE_MISC_ZUOCI);
    buffs.createShield(&unit, unit, BUFF_TYPE_SHIELD_PHYSICMAGIC, 100);
    strike(enemy, unit, 400);
    EXPECT_EQ(unit.accumulator.value, 400);
    strike(enemy, unit, 400);
    EXPECT_EQ(unit.accumulator.value, 600);
    EXPECT_EQ(lost(), 0);
}

TEST_F(HeroBuffs, TheSignOfAReturnStaysWhileItsUnitLiesDead) {
    unit.curHp = 0;
    // Given to a unit that is already dead. It must survive the rounds until the return and be
    // gone 1_f after it.
    give(BUFF_TYPE_MISC_XIAHOUDUNSP);
    fight.runToRound(4);
    EXPECT_TRUE(unit.has(BUFF_TYPE_MISC_XIAHOUDUNSP));
    unit.resurrect(&unit, 100);
    fight.runFor(1_f);
    EXPECT_FALSE(unit.has(BUFF_TYPE_MISC_XIAHOUDUNSP));
}

TEST_F(HeroBuffs, ChangeTheFigureUntilTheyEnd) {
    const auto figure = [&] { return std::tuple(unit.look.hidden, unit.look.opacity, unit.look.scale); };
    const std::pair<int, decltype(figure())> cases[] = {
        {BUFF_TYPE_MISC_DAOCAOREN, {true, 255, 1}},  {BUFF_TYPE_MISC_LIUFANG, {true, 255, 1}},
        {BUFF_TYPE_MISC_LINGHUN, {true, 255, 1}},    {BUFF_TYPE_MISC_FANGZHU, {false, 100, 1}},
        {BUFF_TYPE_MISC_JUDAHUA, {false, 255, 1.1}},
    };
    for (const auto& [type, looks] : cases) {
        give(type);
        EXPECT_EQ(figure(), looks) << type;
        buffs.removeHeroBuffById(unit, type);
        EXPECT_EQ(figure(), std::tuple(false, 255, 1)) << type;
    }
    // Both buffs hide the figure. Taking one away must not show it while the other still lasts, so
    // the end of a buff can't simply clear the flag.
    give(BUFF_TYPE_MISC_DAOCAOREN);
    give(BUFF_TYPE_MISC_LIUFANG);
    buffs.removeHeroBuffById(unit, BUFF_TYPE_MISC_DAOCAOREN);
    EXPECT_TRUE(unit.look.hidden) << "still in exile";
}

TEST_F(HeroBuffs, WhoIsInExileKeepsFullMpForTheReturn) {
    give(BUFF_TYPE_MISC_LIUFANG);
    unit.curMp = unit.maxMp;
    // The refused attempt must not spend the mp, because the same full bar has to fire the skill
    // once the exile is over.
    EXPECT_FALSE(unit.checkAndExecBigSkill());
    EXPECT_EQ(unit.curMp, unit.maxMp);
    buffs.removeHeroBuffById(unit, BUFF_TYPE_MISC_LIUFANG);
    EXPECT_TRUE(unit.checkAndExecBigSkill());
}

TEST_F(HeroBuffs, PassivesLessenAndRaiseHitsByTheirNumbers) {
    // A passive with a ratio of 0.125 and a flat 40. As target it lessens with the factor 2, as
    // attacker it raises once.
    struct Guard final : qyBaseSkill {
        void initMy() override {
            damageRatio = 0.125;
            changesHit(EHitStep::RoundShield, EHitRole::Target,
                       [this](double damage, Hit& hit) { return lessened(damage, hit, 2); });
            changesHit(EHitStep::Zhuling, EHitRole::Attacker,
                       [this](double damage, Hit& hit) { return raised(damage, hit); });
        }
        double getDamageAbs(const qyHero&) override { return 40; }
    };
    fight.teach<Guard>(unit, 1);
    // The flat part is shared out among the sections of the striking skill: 1000 * (1 - 2 * 0.125)
    // - 2 * 40 / 4 = 730. The unit's own strike below isn't split and gets the whole 40.
    enemy.skill(0)->damageSectionCount = 4;
    EXPECT_EQ(strike(enemy, unit, 1000), 750 - 20);
    EXPECT_EQ(strike(unit, enemy, 1000), 1125 + 40);
}
