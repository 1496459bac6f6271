/*
 * Drives the buff system of small battles and reads the outcome from the units: their status,
 * damage modifiers, shields and hit points. The Buffs fixture gives most tests a carrier, unit,
 * and a giver, enemy. Many tests never advance the battle but call roundBegin, carrierStruck or
 * update themselves. Several effects, such as a used-up shield or a return from death, are settled
 * in update(), so they are checked after that call.
 */
#include "battle/ECombatType.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "tables/tower/qyPataBuffBaseTable.h"
#include "tests/Warnings.h"
#include "tests/battle/BattleFixture.h"

// How buffs come, last and go.

namespace {

/// Three units of Shu against one of none.
struct Buffs : testing::Test {
    // The enemy is the giver, so its status counts too when a buff is accepted or refused. The
    // result is null if the buff doesn't stay.
    qyBaseBuff* give(int buffId, double param1 = 0, int turns = 2) {
        return buffs.createBuff(&enemy, unit, buffId, param1, 0, turns);
    }
    bool has(int buffId) const { return buffs.heroHasBuff(unit, buffId); }

    // Has to be declared before the references, which are bound to parts of it while the fixture
    // is built.
    Fight fight{"994,994,994", "1"};
    qyBuffSystem& buffs = fight.battle.buffs;
    qyHero& unit = fight.left(1);
    qyHero& enemy = fight.right(1);
};

}  // namespace

/// A buff of two turns covers two turns in which its unit acts; one that takes the turn away ends with it.
TEST(Buff, LastsItsTurns) {
    Fight fight("1", "1");
    fight.runToRound(1);
    qyHero& unit = fight.right(1);
    // A million hit points on both sides keep both alive through the rounds that are counted.
    unit.maxHp = unit.curHp = fight.left(1).curHp = fight.left(1).maxHp = 1e6;
    qyBuffSystem& buffs = fight.battle.buffs;
    buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_HUNMI);
    buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_CHENMO);
    // Forgets the log, plays on to the start of the next round and counts what the right unit cast
    // in between.
    const auto turnIn = [&](int round) {
        fight.lines.clear();
        fight.runToRound(round + 1);
        return fight.said("right 1 Daobing casts").size();
    };
    // The stun costs the unit round 1 and ends there. The silence isn't counted in that lost turn,
    // so its two turns are rounds 2 and 3.
    EXPECT_EQ(turnIn(1), 0);
    EXPECT_FALSE(unit.is(EStatus::Hunmi));
    EXPECT_TRUE(unit.is(EStatus::Chenmo));
    EXPECT_EQ(turnIn(2), 1);
    EXPECT_EQ(turnIn(3), 1);
    EXPECT_FALSE(unit.is(EStatus::Chenmo));
}

TEST(Buff, TakesBackWhatItApplied) {
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    qyBuffSystem& buffs = fight.battle.buffs;
    for (const int type :
         {BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC,
          BUFF_TYPE_PROPERTY_HP_DOWN, BUFF_TYPE_SHIELD_PHYSICMAGIC, BUFF_TYPE_SHIELD_ROUNDREDUCE}) {
        ASSERT_TRUE(buffs.createBuff(nullptr, unit, type, 0.25, 8, 3)) << type;
    }
    // A reference, so the same name shows the modifiers again once the buffs are gone.
    const DamageModifier& damage = unit.damageOf(EAttackType::Magic);
    // Each buff was given 0.25 and 8. The ratio for dealing damage starts at 0 and rises to 0.25,
    // whereas the one for taking it is a factor that starts at 1 and falls to 0.75.
    EXPECT_EQ(std::tuple(damage.ratio, damage.abs, damage.defendRatio, damage.defendAbs),
              std::tuple(0.25, 8, 0.75, 8));
    EXPECT_EQ(std::tuple(unit.buffRoundHpAdd, unit.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC),
                         unit.roundReduce.enable),
              std::tuple(0.25, 0.25, true));
    EXPECT_EQ(buffs.removeHeroAllBuff(unit), 5);
    // Back to the neutral values, which are 0 for the sums and 1 for the factor.
    EXPECT_EQ(std::tuple(damage.ratio, damage.abs, damage.defendRatio, damage.defendAbs),
              std::tuple(0, 0, 1, 0));
    EXPECT_EQ(std::tuple(unit.buffRoundHpAdd, unit.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC),
                         unit.roundReduce.enable),
              std::tuple(0, 0, false));
}

TEST(Buff, StacksOrReplacesAsTheTableSays) {
    expectWarning("424242");
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    qyBuffSystem& buffs = fight.battle.buffs;
    for (int i = 0; i < 2; ++i) {
        buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_CHENMO);
        buffs.createBuff(nullptr, unit, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.1, 0, 2);
    }
    // Both were given twice: the second silence left one buff in place, while the two damage buffs
    // stand side by side.
    EXPECT_EQ(buffs.removeHeroBuffById(unit, BUFF_TYPE_CONTROL_CHENMO), 1);
    EXPECT_EQ(buffs.removeHeroBuffById(unit, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC), 2);
    unit.set(EStatus::ImmuneControl);
    EXPECT_FALSE(buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_HUNMI));
    EXPECT_EQ(buffs.createBuff(nullptr, unit, 424242), nullptr) << "nobody knows it";
}

TEST_F(Buffs, AreRenewedByTheSkillThatGaveThemButAddedToByOthers) {
    // Hides the fixture's give() and names a skill as the source, which decides whether a buff
    // renews an older one or adds to it.
    const auto give = [this](int slot, double ratio, int turns) {
        buffs.createBuff(&enemy, unit, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, ratio, 0, turns, {},
                         enemy.skill(slot));
        return unit.damageOf(EAttackType::Physic).ratio;
    };
    EXPECT_DOUBLE_EQ(give(0, 0.4, 2), 0.4);
    EXPECT_DOUBLE_EQ(give(0, 0.3, 2), 0.3) << "the newest counts";
    // A second skill adds its 0.4 to the 0.3 of the first.
    EXPECT_DOUBLE_EQ(give(1, 0.4, 2), 0.7);
    // Now the same skill gives twice. With 1000 turns its buff doesn't replace the earlier one but
    // adds 1 each time: 0.7, 1.7, 2.7.
    EXPECT_DOUBLE_EQ(give(1, 1, 1000), 1.7);
    EXPECT_DOUBLE_EQ(give(1, 1, 1000), 2.7) << "what is for good adds up";
}

TEST(Buff, OfTheTowerIsSoldOnlyIfItChangesABattleThere) {
    // Returns the damage that each unit dealt. Record and seed are the same with and without the
    // buff, so a difference can come from the buff alone.
    const auto fight = [](std::int64_t seed, std::vector<int> buffs) {
        BattleInfo record = recordOf({"991@1,992@5,993@9"}, {"991@1,992@5,993@9"});
        record.RandomSeed = seed;
        record.SelfFormation[0].BuffList = std::move(buffs);
        BattleView unseen;
        Battle battle(record, {.combatType = COMBAT_TYPE_PATA}, unseen);
        battle.run();
        std::vector<double> dealt;
        for (const qyHero* hero : battle.getAllHeros()) dealt.push_back(hero->damageStat);
        return dealt;
    };
    loadTables();
    for (const qyPataBuffBaseRecord& offer : g_PataBuffBaseTable.records()) {
        // An offer without weight isn't sold, so it needn't change anything.
        if (offer.weight == 0) continue;
        // Looks for the first seed at which the buff makes a difference. If there is none up to
        // 50, the loop ends at 51 and the check fails.
        std::int64_t seed = 1;
        while (seed <= 50 && fight(seed, {}) == fight(seed, {offer.buffId})) ++seed;
        EXPECT_LE(seed, 50) << offer.buffId;
    }
}

TEST_F(Buffs, CountATurnBeforeTheUnitDoesUnlessItIsLost) {
    give(BUFF_TYPE_CONTROL_CHENMO, 0, 0);
    unit.roundBegin();
    EXPECT_TRUE(has(BUFF_TYPE_CONTROL_CHENMO)) << "its turn wasn't counted yet when the buffs looked";
    buffs.update();
    give(BUFF_TYPE_CONTROL_CHENMO, 0, 0);
    // Set directly and not through a buff, so the lost turn is what differs from the first half.
    // This time the silence is already gone after roundBegin.
    unit.set(EStatus::Hunmi);
    unit.roundBegin();
    EXPECT_FALSE(has(BUFF_TYPE_CONTROL_CHENMO));
}

TEST_F(Buffs, EndNewestFirstAndAStunAfterHalfASecond) {
    fight.begin();
    // Waits until the unit's turn is over, so that the new buffs don't meet one that is still
    // going on.
    ASSERT_TRUE(fight.runUntil([&] { return unit.isRoundEnd(); }));
    for (const int id : {BUFF_TYPE_CONTROL_CHENMO, BUFF_TYPE_CONTROL_HUNMI, BUFF_TYPE_CONTROL_LIJIE})
        give(id, 0, 0);
    // By now two of the three are gone, the one given last before the one given first. The stun
    // isn't among them yet and goes with the next step.
    fight.runFor(14_f);
    EXPECT_THAT(fight.said("left 1 994 loses"),
                testing::ElementsAre(testing::HasSubstr("1008"), testing::HasSubstr("1003")));
    fight.runFor(1_f);
    EXPECT_FALSE(unit.is(EStatus::Hunmi));
}

TEST_F(Buffs, AreRefusedOrBounceOff) {
    constexpr int kOfTypeLiZhi = 10101;
    // One row: what the carrier and the giver are, which buff is given, and whether it stays.
    struct Case {
        StatusSet carrier;
        StatusSet giver;
        int buffId;
        bool stays;
    };
    using enum EStatus;
    // Neighbouring rows belong together. ImmuneControl refuses Hunmi but lets Chaofeng through,
    // and a giver that has BreaksControlImmunity gets Hunmi through after all.
    const Case cases[] = {
        {only(ImmuneControl), {}, BUFF_TYPE_CONTROL_HUNMI, false},
        {only(ImmuneControl), {}, BUFF_TYPE_CONTROL_CHAOFENG, true},
        {only(ImmuneControl), only(BreaksControlImmunity), BUFF_TYPE_CONTROL_HUNMI, true},
        {only(ImmuneDebuff), {}, BUFF_TYPE_CONTROL_CHAOFENG, false},
        {only(ImmuneDebuff), {}, BUFF_TYPE_SHIELD_PHYSICMAGIC, true},
        {ImmuneDebuff | KeepsControlBuffs, {}, BUFF_TYPE_CONTROL_HUNMI, true},
        {only(ShedsAllButDisarming), {}, BUFF_TYPE_CONTROL_HUNMI, false},
        {only(ShedsAllButDisarming), {}, BUFF_TYPE_MISC_JIAOXIE, true},
        {only(GathersWounds), {}, BUFF_TYPE_MISC_ZUZHOU, false},
        {only(Rongjie), {}, BUFF_TYPE_IMMUNE_ALLDAMAGE, false},
        {only(BeyondHelp), {}, BUFF_TYPE_SHIELD_PHYSICMAGIC, false},
        {{}, only(Panshan), BUFF_TYPE_SHIELD_PHYSICMAGIC, false},
        {{}, {}, kOfTypeLiZhi, false},
    };
    for (const Case& each : cases) {
        unit.set(each.carrier, true);
        enemy.set(each.giver, true);
        EXPECT_EQ(give(each.buffId, 0.1) != nullptr, each.stays) << "case " << &each - cases;
        // The number of buffs removed is compared with a bool, so it must be 1 where the buff
        // stayed and 0 where it didn't. This also clears the unit for the next row.
        EXPECT_EQ(buffs.removeHeroAllBuff(unit), each.stays) << "case " << &each - cases;
        // Takes both statuses off again, or they would decide the rows that follow.
        unit.set(each.carrier, false);
        enemy.set(each.giver, false);
    }
}

TEST(Buff, OfBigBossesAndMages) {
    Fight fight("7", "1", {.combatType = COMBAT_TYPE_WORLDBOSS});
    qyBuffSystem& buffs = fight.battle.buffs;
    // The enemy of a world boss battle can't be controlled, even without a status that says so.
    EXPECT_FALSE(buffs.createControlBuff(nullptr, fight.right(1), BUFF_TYPE_CONTROL_HUNMI));
    buffs.createBuff(nullptr, fight.left(1), BUFF_TYPE_MISC_JIAOXIE);
    EXPECT_FALSE(buffs.hasDebuffThisRound(ForceType::Left)) << "a mage has no weapon to lose";
    buffs.createBuff(nullptr, fight.left(1), BUFF_TYPE_MISC_ZUZHOU);
    EXPECT_TRUE(buffs.hasDebuffThisRound(ForceType::Left));
}

TEST_F(Buffs, MayBeTakenOffByWhoHearsOfThem) {
    // Removes the buff while createBuff is still at work on it. createBuff has to notice and
    // return null, not a pointer to something that is gone.
    struct Shrug final : qyBaseSkill {
        void onBuffReceived(const qyBaseBuff&) override { battle().buffs.removeHeroAllBuff(*hero); }
    };
    fight.teach<Shrug>(unit, 3);
    // Gives the buff a second reason to go. If both took back the -0.25, the ratio would end at
    // 0.25 instead of 0.
    unit.set(EStatus::ImmuneDebuff);
    EXPECT_EQ(give(BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, -0.25), nullptr);
    EXPECT_EQ(unit.damageOf(EAttackType::Physic).ratio, 0) << "taken back once";
}

TEST_F(Buffs, BleedAndBurnFromTheSecondRoundOnAndNeverKill) {
    // Far more than the million hit points that the unit gets below, so each bleeding would kill
    // if nothing held it back.
    give(BUFF_TYPE_PROPERTY_HP_LIUXUE, -1e9, 5);
    enemy.set(EStatus::Jiaoxie);
    fight.begin(1e6);
    // Round 1 has begun and nothing has been lost yet.
    EXPECT_EQ(unit.behitStat, 0);
    fight.runToRound(3);
    EXPECT_EQ(unit.curHp, 1);

    qyHero& other = fight.left(2);
    buffs.createBuff(&enemy, other, BUFF_TYPE_CONTROL_DIANRAN);
    fight.runToRound(6);
    // A fifth of the million is 200000, and two of them leave 600000.
    EXPECT_EQ(other.curHp, 6e5) << "a fifth at each of two turns";
}

TEST_F(Buffs, OfADuelEndForBoth) {
    for (qyHero* each : {&unit, &enemy}) buffs.createBuff(&unit, *each, BUFF_TYPE_MISC_DUIJUE);
    // The links point both ways and are set by hand here, so that the end of the duel has
    // something to undo.
    unit.targetDuijue = &enemy;
    enemy.sourceDuijue = &unit;
    // Takes the buff from one side alone. The partner's status and both links are cleared by the
    // update() that follows.
    buffs.removeHeroAllBuff(unit);
    EXPECT_TRUE(enemy.is(EStatus::Duijue)) << "until the next look";
    buffs.update();
    EXPECT_FALSE(enemy.is(EStatus::Duijue) || enemy.sourceDuijue || unit.targetDuijue);
}

TEST_F(Buffs, ShieldsGrowWhileTheyStandAndMayLeaveSomething) {
    buffs.createBuff(&unit, unit, BUFF_TYPE_MISC_ENZE);
    buffs.createBuff(&unit, unit, BUFF_TYPE_MISC_RONGGUANG);
    buffs.createShield(&unit, unit, BUFF_TYPE_SHIELD_PHYSICMAGIC, 100);
    unit.shields.useDamageShield(70, EAttackType::Magic);
    // The shield that stands takes the 50 on, so there is no new buff to return. 100 less 70 plus
    // 50 leaves 80 of 150, which is 53.3 percent and is rounded up to 54.
    EXPECT_EQ(buffs.createShield(&unit, unit, BUFF_TYPE_SHIELD_PHYSICMAGIC, 50), nullptr);
    EXPECT_EQ(unit.shields.getMsPercent(), 54);

    buffs.createShield(&unit, unit, BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN, 20);
    // Uses up the 80 that are left and the 20 of the second shield exactly.
    unit.shields.useDamageShield(100, EAttackType::Magic);
    buffs.shieldsUsed(unit);
    buffs.update();
    EXPECT_FALSE(buffs.heroHasShield(unit));
    // What the shields leave behind is a cure of twice the physical attack, rounded up, and 0.2
    // more magic damage.
    EXPECT_EQ(unit.cureStat, std::ceil(2 * unit.physicAttack));
    EXPECT_EQ(unit.damageOf(EAttackType::Magic).ratio, 0.2);
}

TEST_F(Buffs, AShieldGoesWithItsLastHair) {
    // Doubles near 100 lie about 1.4e-14 apart, so a remnant this small is lost in rounding beside
    // the hit. The shield still has to count as used up.
    buffs.createShield(&unit, unit, BUFF_TYPE_SHIELD_PHYSICMAGIC, 1e-14);
    fight.battle.formula.calcDamage(enemy, unit, *enemy.skill(0), 100);
    buffs.update();
    EXPECT_FALSE(buffs.heroHasShield(unit));
}

TEST_F(Buffs, ALiuchanShieldGoesOnWeakerTheFewerAreLeft) {
    const auto levelOf = [&](const qyHero& each) { return buffs.getLayers(each, BUFF_TYPE_MISC_LIUCHAN); };
    // The levels without their owners, since the shield may go to either of the other two units.
    const auto levels = [&] {
        std::multiset<int> found;
        for (const qyHero* each : fight.battle.getHeros(ForceType::Left)) found.insert(levelOf(*each));
        return found;
    };
    give(BUFF_TYPE_MISC_LIUCHAN, 3);
    buffs.carrierStruck(unit);
    EXPECT_EQ(levelOf(unit), 0);
    EXPECT_EQ(levels(), (std::multiset{0, 0, 3}));
    // Finds out who got the shield: slot 2 if it has layers, otherwise slot 3.
    qyHero& next = fight.left(levelOf(fight.left(2)) ? 2 : 3);
    // With this carrier dead two units are left, so the shield goes on with 2 instead of 3.
    next.curHp = 0;
    buffs.carrierStruck(next);
    EXPECT_EQ(levels(), (std::multiset{0, 0, 2}));
}

TEST_F(Buffs, ASeaShieldWashesBeforeMusicHeals) {
    unit.curHp = 100;
    give(BUFF_TYPE_SHIELD_CANGHAIDUN, 50);
    give(BUFF_TYPE_CONTROL_ZHONGSHANG);
    give(BUFF_TYPE_MISC_QINYIN, 100);
    // Set by hand, because carrierStruck is called here without a real hit that would name the
    // attacker.
    unit.lastAttacker = &enemy;
    enemy.curMp = 30;
    buffs.carrierStruck(unit);
    // The full 100 arrive, so the wound that hampers healing was washed off before the music
    // played. The attacker pays 10 of its 30.
    EXPECT_EQ(unit.curHp, 200);
    EXPECT_EQ(enemy.curMp, 20);
}

TEST_F(Buffs, LayersAddUpAndAreSpentOneByOne) {
    buffs.createLayers(&unit, unit, BUFF_TYPE_MISC_QINGCHE, 1);
    // Added to the layer already there, which makes three. Turning away the stun and the silence
    // costs one each and leaves the one checked below.
    buffs.createLayers(&unit, unit, BUFF_TYPE_MISC_QINGCHE, 2);
    give(BUFF_TYPE_CONTROL_HUNMI);
    give(BUFF_TYPE_CONTROL_CHENMO);
    unit.roundBegin();
    EXPECT_TRUE(unit.casting.busy()) << "awake in time for its turn";
    EXPECT_EQ(buffs.getHeroHasBuff(unit, BUFF_TYPE_MISC_QINGCHE)->getLayers(), 1);

    const double before = unit.maxHp;
    for (int i = 0; i < 12; ++i) buffs.createLayers(&unit, unit, BUFF_TYPE_MISC_JUDAHUA, 1);
    // Compared with a tolerance, since adding the layers and taking them back in floating point
    // leaves rounding behind.
    EXPECT_NEAR(unit.maxHp, 3 * before, 0.01);
    buffs.removeHeroAllBuff(unit);
    EXPECT_NEAR(unit.maxHp, before, 0.01);

    give(BUFF_TYPE_IMMUNE_PHYSICDAMAGE);
    give(BUFF_TYPE_IMMUNE_MAGICDAMAGE);
    // A single layer takes a single buff at the start of the turn and is spent by it. The magic
    // immunity was given last, so it goes and the physical one stays.
    buffs.createLayers(&enemy, unit, BUFF_TYPE_MISC_CHI, 1);
    unit.roundBegin();
    EXPECT_TRUE(has(BUFF_TYPE_IMMUNE_PHYSICDAMAGE)) << "the newest goes first";
    EXPECT_FALSE(has(BUFF_TYPE_IMMUNE_MAGICDAMAGE) || has(BUFF_TYPE_MISC_CHI));
}

TEST_F(Buffs, OfThePhoenixStrikeHarderAndCallBackOnce) {
    give(BUFF_TYPE_MISC_FENGMING, 300);
    const auto strike = [&] {
        return fight.battle.formula.calcDamage(unit, enemy, *unit.skill(0), 100).damage;
    };
    // The 300 of the buff count twice: here they lift 100 to 400, and below they are the hit
    // points with which the unit returns. After that the buff is spent and a strike is worth 100
    // again.
    EXPECT_EQ(strike(), 400);
    unit.curHp = 0;
    buffs.update();
    EXPECT_EQ(unit.curHp, 300);
    EXPECT_EQ(strike(), 100);
}

TEST_F(Buffs, OfTheDeadAreGoneWhenTheyRiseAtOnce) {
    give(BUFF_TYPE_CONTROL_CHENMO);
    give(BUFF_TYPE_MISC_FENGMING, 300);
    unit.curHp = 0;
    // One update both clears the buffs of the dead and calls the unit back. The silence has to go
    // even though the unit is alive again at the end.
    buffs.update();
    EXPECT_EQ(unit.curHp, 300);
    EXPECT_FALSE(unit.is(EStatus::Chenmo));
}

TEST_F(Buffs, OfYanmieKeepOthersFromCallingBack) {
    give(BUFF_TYPE_MISC_YANMIE);
    unit.curHp = 0;
    // Refused because the call comes from somebody else; the same call from the unit itself works.
    unit.resurrect(&enemy, 100);
    EXPECT_TRUE(unit.isDie());
    unit.resurrect(&unit, 100);
    EXPECT_FALSE(unit.isDie());
}

TEST_F(Buffs, OfCaozaTradeHitPointsForAShield) {
    // Heals during the start of the round, which makes the order visible: before or after the
    // trade gives different numbers.
    struct Recovery final : qyBaseSkill {
        void newRound(int) override { hero->addHp(hero, 100); }
    };
    fight.teach<Recovery>(unit, 3);
    unit.maxHp = 2000;
    unit.curHp = 1000;
    buffs.createBuff(&enemy, unit, BUFF_TYPE_MISC_CAOZA);
    unit.roundBegin();
    // A fifth of the 1000 hit points goes and comes back doubled as a shield of 400, then the
    // skill heals 800 to 900. Healing first would trade from 1100 and end at 880 and 440.
    EXPECT_EQ(std::pair(unit.curHp, unit.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC)), std::pair(900.0, 400.0))
        << "before its own skills heal it";
}
