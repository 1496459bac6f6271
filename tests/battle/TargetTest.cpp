/*
 * Asks the target handler directly, without a cast, whom a skill would strike on a small fixed
 * field, and compares the slots in the order they come back. Where chance takes part, the throws
 * are counted too, since one throw more or less would shift all that the battle draws later.
 * Taunts, the player's focus and deaths are set by hand between the questions. The last test asks
 * Battle itself about the units that are left.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

// Whom a skill strikes, and what the choice costs in dice.

namespace {

using Slots = std::vector<int>;

struct TargetTest : testing::Test {
    Slots pick(ETargetType target, ESubTargetType sub = ESubTargetType::All,
               ESideType side = ESideType::Enemy) {
        Slots slots;
        for (const qyHero* each : qyTargetHandler::selectTarget(hero, skill, side, target, sub))
            slots.push_back(each->getFormationIndex());
        return slots;
    }

    // Slots 1 to 3, 4 to 6 and 7 to 9 are columns, so 3, 6, 9 is a row. The hero on 2 looks along
    // 2, 5, 8, where only 5 is taken.
    Fight fight{"1@2,1@9", "1@1,1@3,1@5,1@6,1@9"};
    // The order of these members counts: each reference is initialised from the member before it.
    qyHero& hero = fight.left(2);
    qyBaseSkill& skill = *hero.skill(0);
};

}  // namespace

TEST_F(TargetTest, StrikesWhoFacesIt) {
    EXPECT_EQ(pick(ETargetType::Default), Slots{5});
    fight.right(5).curHp = 0;
    EXPECT_EQ(pick(ETargetType::Default), Slots{1}) << "nobody in the row: the lowest slot";
    EXPECT_EQ(pick(ETargetType::Random_1_Died), Slots{5});
}

TEST_F(TargetTest, TakesNeighboursAlong) {
    fight.right(5).curHp = 1e9;
    EXPECT_EQ(pick(ETargetType::Condition_MaxHp), Slots{5});
    // Around 5 lie 2, 4, 6 and 8, and only 6 is taken; the column 4, 5, 6 gives the same two.
    EXPECT_EQ(pick(ETargetType::Condition_MaxHp, ESubTargetType::Ten), (Slots{5, 6}));
    EXPECT_EQ(pick(ETargetType::Condition_MaxHp, ESubTargetType::Column), (Slots{5, 6}));
    fight.right(6).curHp = 2e9;
    EXPECT_EQ(pick(ETargetType::Condition_MaxHp, ESubTargetType::Row), (Slots{3, 6, 9}));
    EXPECT_EQ(pick(ETargetType::Condition_MinMp), Slots{1}) << "the lowest slot of those who have as little";
}

/// Whoever is picked twice costs another throw; the picked ones stand in slot order.
TEST_F(TargetTest, PicksByTheDice) {
    const Slots all{1, 3, 5, 6, 9};
    for (int i = 0; i < 50; ++i) {
        // A copy, so that working out the expected picks doesn't move the battle's own dice.
        BattleDice dice = fight.battle.dice;
        std::set<int> expected;
        int draws = 0;
        // Throws of 0, 2, 2 and 4 pick slots 1, 5, 5 and 9: four draws for three targets.
        for (; expected.size() < 3; ++draws)
            expected.insert(all[static_cast<std::size_t>(dice.draw()) % all.size()]);
        Slots picked;
        EXPECT_EQ(fight.countDraws([&] { picked = pick(ETargetType::Random_3); }), draws);
        EXPECT_EQ(picked, Slots(expected.begin(), expected.end()));
    }
    EXPECT_EQ(pick(ETargetType::Random_5), all);
}

TEST_F(TargetTest, ATauntTakesTheBlowButNotTheDice) {
    hero.chaofengSrc = &fight.right(9);
    for (int i = 0; i < 20; ++i) {
        Slots picked;
        // The throws are made although the taunter comes first in any case, so a taunt doesn't
        // shift the dice for what follows.
        EXPECT_GE(fight.countDraws([&] { picked = pick(ETargetType::Random_2); }), 2);
        EXPECT_EQ(picked.front(), 9);
    }
    EXPECT_EQ(pick(ETargetType::Default), Slots{9});
    EXPECT_EQ(pick(ETargetType::Default, ESubTargetType::Row), (Slots{3, 6, 9}));
    EXPECT_EQ(pick(ETargetType::Random_5).size(), 5) << "who strikes all needn't choose";
    EXPECT_EQ(pick(ETargetType::Default, ESubTargetType::All, ESideType::Self), Slots{2});
    fight.right(9).curHp = 0;
    EXPECT_EQ(pick(ETargetType::Default), Slots{5}) << "the dead don't taunt";
    hero.chaofengSrc = &hero;
    EXPECT_EQ(pick(ETargetType::Default), Slots{5}) << "nobody is taunted into striking himself";
}

TEST_F(TargetTest, ThePlayersWishGoesBeforeATaunt) {
    hero.chaofengSrc = &fight.right(9);
    fight.runToRound(1);
    fight.battle.order(BattleOrder::Kind::Focus, 3);
    // The order takes effect with the next advance().
    fight.battle.advance();
    EXPECT_EQ(pick(ETargetType::Default), Slots{3});
    EXPECT_EQ(pick(ETargetType::Condition_MaxHp, ESubTargetType::Row), (Slots{3, 6, 9}));
    fight.battle.order(BattleOrder::Kind::Focus, 1);
    fight.battle.advance();
    EXPECT_EQ(pick(ETargetType::Default), Slots{3}) << "locked for three rounds";
}

TEST_F(TargetTest, TheDeadAreNobodysWish) {
    fight.runToRound(1);
    fight.right(3).curHp = 0;
    fight.battle.order(BattleOrder::Kind::Focus, 3);
    fight.battle.advance();
    EXPECT_EQ(fight.battle.focus.getTarget(), nullptr);
}

/// A skill that chooses for itself would strike it for nothing.
TEST_F(TargetTest, ASoulLeadsNobody) {
    fight.battle.focus.setTarget(fight.right(3));
    // The marked unit on 3 isn't among those chosen, yet heed() puts it first until it becomes a
    // soul.
    const HeroList chosen{&fight.right(1), &fight.right(5)};
    const auto leader = [&] { return qyTargetHandler::heed(hero, skill, chosen).first(); };
    EXPECT_EQ(leader(), &fight.right(3));
    fight.right(3).set(EStatus::Linghun);
    EXPECT_EQ(leader(), &fight.right(1));
}

TEST_F(TargetTest, TriesTenTimesForARow) {
    // Leaves 3, 6 and 9, which are one row; the other two rows are empty.
    for (const int slot : {1, 5}) fight.right(slot).curHp = 0;
    std::set<Slots> seen;
    for (int i = 0; i < 400; ++i) {
        Slots picked;
        const int draws = fight.countDraws([&] { picked = pick(ETargetType::RandomRow); });
        // Ten misses in a row end in a single target, while the row may still be found on the
        // tenth throw. If a throw finds it one time in three, about one pick in 58 misses all ten,
        // hence the 400 tries.
        EXPECT_TRUE(picked.size() == 1 ? draws == 10 : draws <= 10) << draws;
        seen.insert(picked);
    }
    EXPECT_EQ(seen, (std::set<Slots>{{3}, {3, 6, 9}}));
    // A throw is spent even if the sub-target then leaves nobody.
    EXPECT_EQ(
        fight.countDraws([&] { EXPECT_EQ(pick(ETargetType::Random_1, ESubTargetType::None), Slots{}); }), 1);
}

TEST_F(TargetTest, LooksForShields) {
    EXPECT_EQ(pick(ETargetType::Random_1_ShieldOnly), Slots{});
    fight.battle.buffs.createShield(nullptr, fight.right(6), BUFF_TYPE_SHIELD_PHYSICMAGIC, 10);
    EXPECT_EQ(pick(ETargetType::Random_1_ShieldOnly), Slots{6});
    // With a single candidate there is nothing to throw for.
    EXPECT_EQ(fight.countDraws([&] { EXPECT_EQ(pick(ETargetType::Random_1_Shield), Slots{6}); }), 0);
    fight.battle.focus.setTarget(fight.right(1));
    EXPECT_EQ(pick(ETargetType::Random_1_ShieldOnly), Slots{1}) << "the player's wish needs none";
}

TEST(Sides, TellWhoIsLeft) {
    BattleInfo record = recordOf({"1001@1,1003@2,1002@3,2001@4"}, {"1@1,1@2,1@3"});
    for (const int place : {0, 2}) record.EnemyFormation[0].HeroList[place].HeroBaseInfo.Boss = 1;
    Fight fight(record);
    const Battle& battle = fight.battle;
    fight.left(3).curHp = fight.right(1).curHp = 0;
    fight.left(1).curHp = 5;
    fight.left(4).curHp = 6;
    EXPECT_EQ(battle.getLiveCountryCount(ForceType::Left, ECountryType::Wei), 2);
    EXPECT_EQ(battle.getHeroByTemplateId(ForceType::Left, 1002), &fight.left(3)) << "dead or alive";
    // The unit itself has less, 5 hp against 6, and slot 3 lies at 0: neither itself nor the dead
    // are considered.
    EXPECT_EQ(&battle.getFriendMinHpHero(fight.left(1)), &fight.left(4));
    // Slots 1 and 3 are both bosses, but 1 is dead.
    EXPECT_EQ(battle.getBossHero(), &fight.right(3));
    EXPECT_TRUE(battle.isMorePhysicHero(ForceType::Left));
    fight.left(4).curHp = 0;
    // A tie counts as not more.
    EXPECT_FALSE(battle.isMorePhysicHero(ForceType::Left)) << "one of each";
}
