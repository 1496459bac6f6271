/*
 * Puts label buffs on units and reads off what they change. The first test goes through a table
 * and plays a new fight for each number of bearers; the second notes the rounds in which a stun is
 * reported. The last two play one situation each and compare hit points, shields and healing at
 * its end.
 */
#include "battle/buff/kind/LabelBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

// What labels make of a side.

TEST(Labels, GrowWithTheirBearers) {
    const auto deals = +[](qyHero& hero) { return hero.damageOf(EAttackType::Magic).ratio; };
    const auto takes = +[](qyHero& hero) { return hero.damageOf(EAttackType::Magic).defendRatio; };
    struct Case {
        int label;
        /// The round at whose start the last bearer is looked at.
        int round;
        double (*valueOf)(qyHero&);
        /// With one to four bearers.
        std::array<double, 4> expected;
    };
    // The place in `expected` is the number of bearers less one: two bearers of HAOZHAN give 0.08,
    // four give 0.2. JIANZHA stands here twice because its bonus, 0.3 for two bearers in round 3,
    // has to be gone in round 4.
    const Case cases[] = {
        {BUFF_TYPE_LABEL_HAOZHAN, 1, deals, {0, 0.08, 0.12, 0.2}},
        {BUFF_TYPE_LABEL_CIKE, 1, deals, {0.35, 0.35, 0.55, 0.55}},
        {BUFF_TYPE_LABEL_JIANZHA, 3, deals, {0, 0.3, 0.5, 0.5}},
        {BUFF_TYPE_LABEL_JIANZHA, 4, deals, {0, 0, 0, 0}},
        {BUFF_TYPE_LABEL_ZHONGYI, 7, deals, {0, 0.15, 0.25, 0.4}},
        {BUFF_TYPE_LABEL_JIEAO, 7, takes, {0.8587, 0.7738, 0.7738, 0.6591}},
        {BUFF_TYPE_LABEL_ZHUGONG, 1, deals, {0.15, 0.3, 0.45, 0.6}},
        {BUFF_TYPE_LABEL_HUODA, 1, [](qyHero& hero) { return hero.cureStat / 1000; }, {0, 0.08, 0.12, 0.2}},
        {BUFF_TYPE_LABEL_RENCI,
         1,
         [](qyHero& hero) { return hero.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC) / 1000; },
         {0, 0.08, 0.15, 0.25}},
        {BUFF_TYPE_LABEL_YIZHE, 1, [](qyHero& hero) { return hero.cureExtraPercent; }, {0.2, 0.35, 0.35, 1}},
        {BUFF_TYPE_LABEL_GONGJIANSHOU,
         1,
         [](qyHero& hero) {
             // This value is summed over the whole left side, so it also shows what a label gives
             // to units without it.
             double all = 0;
             for (qyHero* each : hero.battle.getHeros(ForceType::Left))
                 all += each->damageOf(EAttackType::Physic).ratio;
             return all;
         },
         {0, 0.2, 0.2, 1.8}},
    };
    // With 1000 hit points for everybody, the cases that divide by 1000 read shares: a shield of
    // 80 becomes 0.08.
    BattleInfo record = recordOf({"1,1,1,1"}, {"1"});
    for (auto& hero : record.SelfFormation[0].HeroList)
        hero.HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, 1000}};
    for (const Case& each : cases) {
        for (int bearers = 1; bearers <= 4; ++bearers) {
            Fight fight(record);
            for (qyHero* hero : fight.battle.getAllHeros()) hero->set(EStatus::ImmunePhysic);
            // The labels must be there before the fight runs, since many cases are read at the
            // start of round 1.
            for (int slot = 1; slot <= bearers; ++slot)
                fight.battle.buffs.createBuff(nullptr, fight.left(slot), each.label);
            fight.runToRound(each.round);
            EXPECT_NEAR(each.valueOf(fight.left(bearers)), each.expected[bearers - 1], 0.0001)
                << each.label << " x " << bearers;
        }
    }
}

TEST(Labels, RidersStunInTwosAndFours) {
    for (const auto& [bearers, rounds] : {std::pair{1, ""}, {2, "1"}, {3, ""}, {4, "13"}}) {
        Fight fight("1,1,1,1", "1");
        for (int slot = 1; slot <= bearers; ++slot)
            fight.battle.buffs.createBuff(nullptr, fight.left(slot), BUFF_TYPE_LABEL_QIBING);
        fight.begin();
        std::string stunning;
        for (int round = 1; round <= 4; ++round) {
            // Forgets the lines of earlier rounds, so that a stun is counted for the round that is
            // played next. Stuns in rounds 1 and 3 make "13".
            fight.lines.clear();
            fight.runToRound(round + 1);
            if (!fight.said("right 1 Daobing is given buff 1001").empty()) stunning += std::to_string(round);
        }
        EXPECT_EQ(stunning, rounds) << bearers;
    }
}

TEST(Labels, ALordServesHisCountryForThreeRoundsEvenWhenDead) {
    Fight fight("2001@1,994@2,1@3", "1");
    fight.beginQuietly(1000);
    fight.left(1).curHp = 0;
    fight.left(2).curHp = fight.left(3).curHp = 100;
    // Runs well past round 3, so that a payment too many would show: 100 and two tenths of 1000
    // make 300.
    fight.runToRound(6);
    EXPECT_EQ(fight.left(2).curHp, 300) << "a tenth in rounds 2 and 3";
    EXPECT_EQ(fight.left(3).curHp, 100);
}

TEST(Labels, CountShapeshiftersOnceAndPayAfterUltimatesAndKills) {
    Fight fight("1,1,1", "1,1");
    const auto label = [&](qyHero& hero, int id) { fight.battle.buffs.createBuff(nullptr, hero, id); };
    qyHero& unit = fight.left(1);
    for (const int id : {BUFF_TYPE_LABEL_MOUSHI, BUFF_TYPE_LABEL_HUWEI, BUFF_TYPE_LABEL_DAOFUSHOU})
        label(unit, id);
    // Two bearers of one label, so that counting bearers and counting the label once would differ.
    for (const int slot : {2, 3}) label(fight.left(slot), BUFF_TYPE_LABEL_BAIBIAN);
    label(fight.right(2), BUFF_TYPE_LABEL_MOSHEN);
    fight.beginQuietly(1000);
    fight.right(1).curHp = 1;
    unit.set(EStatus::Canfei, false);
    fight.cast(*unit.bigSkill);
    EXPECT_EQ(unit.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC), 50);
    EXPECT_EQ(unit.damageOf(EAttackType::Physic).ratio, 0.05);
    qyHero& demon = fight.right(2);
    // The death of its neighbour alone heals the demon by nothing; its own blow afterwards does.
    EXPECT_EQ(demon.cureStat, 0);
    fight.cast(*demon.skill(0));
    EXPECT_GT(demon.cureStat, 0) << "a demon feeds on its blows once somebody has been killed";
}
