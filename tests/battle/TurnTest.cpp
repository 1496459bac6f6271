/*
 * Plays small battles and checks the order of turns, how deaths and revivals change it, and which
 * passives answer a cast and when. Much of it is read from the lines that Fight collects, where a
 * unit appears as its side, its slot and its name. Skills made for a test are taught to a slot,
 * usually 3, and either count their answers or stretch a cast so that something can happen in the
 * middle of it. The quiet tests start with units that hold still, and let loose the one that is to
 * act.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"
#include "tests/battle/TestSkills.h"

// Whose turn it is, and who reacts to a cast.

namespace {

/// "L1 R1 L2": who began a turn, in order.
std::string turnsOf(Fight& fight) {
    // A line that starts with "left 2" and tells of a turn becomes "L2". One character is read for
    // the slot, which is enough for 1 to 9.
    std::string turns;
    for (const std::string& line : fight.lines) {
        if (line.find("'s turn") == std::string::npos) continue;
        if (!turns.empty()) turns += ' ';
        turns += line.starts_with("left") ? 'L' : 'R';
        turns += line[line.find(' ') + 1];
    }
    // Cleared so that the next call tells only of turns begun since; lines needed for another
    // check must be read before.
    fight.lines.clear();
    return turns;
}

}  // namespace

TEST(Turns, SidesAlternateInSlotOrder) {
    Fight fight("1@8,1@2", "1@1,1@3,1@4,1@5");
    fight.begin();
    // Running to round 2 plays the whole of round 1. The left side is listed as 8, 2 but acts as
    // 2, 8.
    fight.runToRound(2);
    EXPECT_EQ(turnsOf(fight), "L2 R1 L8 R3 R4 R5") << "the left side is through and lets the other go on";
    fight.right(3).curHp = 0;
    fight.runToRound(3);
    EXPECT_EQ(turnsOf(fight), "L2 R1 L8 R4 R5");
}

TEST(Turns, ARevivalBehindTheCursorSendsItRoundAgain) {
    Fight fight("1@1,1@2,1@3", "1@1,1@2,1@3,1@4");
    fight.begin();
    fight.left(2).curHp = 0;
    // Slot 2 is passed over while dead, and rises when the left side has already come to 3.
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(3).casting.busy(); }));
    fight.left(2).resurrect(nullptr, 1e6);
    fight.runToRound(2);
    // The left side starts again from its first slot, so left 1 gets a second turn in this round
    // before left 2 has its first.
    EXPECT_EQ(turnsOf(fight), "L1 R1 L3 R2 L1 R3 L2 R4");
}

TEST(Turns, DeathSkillsComeOneByOneFromTheLeft) {
    Fight fight("1@1,1003@2,1003@3", "1003@1,1@2");
    fight.beginQuietly();
    // They die in the reverse of the order expected below, so the order of the deaths can't be
    // what decides.
    for (qyHero* guojia : {&fight.right(1), &fight.left(3), &fight.left(2)}) guojia->curHp = 0;
    // Right 1 is the last to rise, so its revival ends the wait.
    fight.runUntil([&] { return !fight.right(1).isDie(); });
    std::erase_if(fight.lines, [](const std::string& line) {
        return !line.ends_with("Guojia casts skill 3") && !line.ends_with("rises again");
    });
    EXPECT_THAT(fight.lines,
                testing::ElementsAre("left 2 Guojia casts skill 3", "left 2 Guojia rises again",
                                     "left 3 Guojia casts skill 3", "left 3 Guojia rises again",
                                     "right 1 Guojia casts skill 3", "right 1 Guojia rises again"));
}

/// Whoever rises does so whatever killed it: a blow whose cast outlasts the fall, or a treasure.
TEST(Turns, WaitForTheLastOfASideToRise) {
    // The blow falls after five frames, but the cast lasts four seconds more, well past the death
    // it causes.
    struct LongBlow final : qyBaseSkill {
        void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
        void action(Cast& cast) override { cast.aim().rise().at(5_f).strike().wait(4_s).finishMissile(); }
    };
    for (const std::string_view unit : {"3016", "2009", "4003", "1014", "4105"}) {
        for (const bool byTreasure : {false, true}) {
            Fight fight(unit, "1");
            fight.beginQuietly();
            fight.teach<LongBlow>(fight.right(1), 0);
            fight.left(1).curHp = 1;
            if (byTreasure) fight.battle.formula.calcLegendDamage(fight.left(1), EAttackType::Magic, 1e6);
            // Cleared where the foe's own blow has to kill, set where the treasure does it.
            fight.right(1).set(EStatus::Jiaoxie, byTreasure);
            ASSERT_TRUE(fight.runUntil([&] { return fight.left(1).isDie(); }));
            // The unit is alone on its side, so the battle must not be decided between its fall
            // and its rise.
            EXPECT_TRUE(fight.runUntil([&] { return !fight.left(1).isDie(); }))
                << unit << " by treasure: " << byTreasure;
        }
    }
}

TEST(Turns, ASealHoldsTheOrderOfSkillsUp) {
    Fight fight("4008", "1");
    fight.begin();
    fight.runToRound(2);
    fight.battle.buffs.createControlBuff(nullptr, fight.left(1), BUFF_TYPE_CONTROL_FENGYIN);
    // Rounds 1 to 6 give six casts, one character each.
    fight.runToRound(7);
    std::string order;
    for (const std::string& cast : fight.said("left 1 Caiwenji casts"))
        order += cast.ends_with("2") ? '2' : '0';
    // Skill 2 was due second. The three sealed turns go to skill 0 without moving the sequence on,
    // so it comes fifth.
    EXPECT_EQ(order, "000020") << "three turns are sealed";
}

/// Even the last of a round, whose stun still shows when the next one begins.
TEST(Turns, AUnitThatStunsItselfSkipsThatVeryTurn) {
    Fight fight("1,1", "1");
    fight.begin();
    fight.runToRound(2);
    fight.left(2).set(EStatus::Hunluan);
    std::set<bool> seen;
    // Fifteen rounds, each read from freshly cleared lines, give chance the room to stun it in
    // some and spare it in others.
    for (int round = 3; round < 18; ++round) {
        fight.lines.clear();
        fight.runToRound(round);
        const bool stunned = !fight.said("left 2 Daobing is given buff 1001").empty();
        EXPECT_EQ(fight.said("left 2 Daobing casts").size(), stunned ? 0 : 1) << "round " << round;
        seen.insert(stunned);
    }
    // Both outcomes must have come up, or one half of the check above has not been tried.
    EXPECT_EQ(seen.size(), 2);
}

TEST(Turns, AStunThatStillShowsCostsNoSecondTurn) {
    Fight fight("1", "1");
    fight.beginQuietly();
    qyHero& unit = fight.right(1);
    // The quiet start had held it back; now only the stun keeps it from casting.
    unit.set(EStatus::Jiaoxie, false);
    fight.battle.buffs.createControlBuff(nullptr, unit, BUFF_TYPE_CONTROL_HUNMI);
    const BattleTime stunned = fight.battle.clock.now();
    ASSERT_TRUE(fight.runUntil([&] { return unit.casting.busy(); }));
    // The first turn went to the stun, the second brings the cast.
    EXPECT_EQ(unit.accumRoundCount, 2);
    EXPECT_LT(fight.battle.clock.now() - stunned, 0.5_s) << "nobody else takes any time";
}

TEST(Turns, BetweenPlayersTheSidesTakeTurnsWithTheirUltimates) {
    Fight fight("1@1,1@2", "1@1,1@2", pvp());
    for (qyHero* hero : fight.battle.getAllHeros()) hero->curMp = 100;
    fight.begin();
    fight.runToRound(2);
    std::string order;
    for (const std::string& line : fight.lines) {
        // Takes the first letter of the side and the slot, so "left 1" adds "l1".
        if (line.ends_with("casts the ultimate")) order += {line[0], line[line.find(' ') + 1]};
    }
    EXPECT_EQ(order, "l1r1l2r2");
}

/// Both blows of a cast are one to those it hit.
TEST(Reactions, EachVictimAnswersOnce) {
    Fight fight("1@1", "1@1,1@2,1@3");
    fight.teach<Sweep>(fight.left(1), 0);
    auto& blow = fight.teach<AnswerBlow>(fight.right(1), 3);
    auto& death = fight.teach<AnswerDeath>(fight.right(2), 3);
    auto& others = fight.teach<AnswerOthersDeath>(fight.right(3), 3);
    fight.begin();
    // The first strike kills it and the second finds it dead, while slots 1 and 3 take both.
    fight.right(2).curHp = 1;
    fight.runToRound(2);
    EXPECT_EQ(blow.times, 1);
    EXPECT_EQ(death.times, 1);
    EXPECT_EQ(others.times, 1);
    // No answer was dropped on the way either.
    EXPECT_EQ(fight.battle.lostCasts, 0);
}

/// Who answers control joins after those who were hit, and does so each time the check runs.
TEST(Reactions, ComeInTheOrderOfTheHits) {
    struct Backwards final : qyBaseSkill {
        // Hits slot 3, then slot 2, and leaves slot 1 out, so slot 1 can only answer through its
        // status.
        void action(Cast& cast) override { cast.aim({enemies()[2], enemies()[1]}).rise().strike().finish(); }
    };
    Fight fight("1@1", "1@1,1@2,1@3");
    fight.teach<Backwards>(fight.left(1), 0);
    for (const int slot : {1, 2, 3}) fight.teach<AnswerBlow>(fight.right(slot), 3);
    fight.right(1).set(EStatus::AnswersControl | EStatus::Chenmo, true);
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(1).isRoundEnd(); }));
    std::string order;
    for (const std::string& line : fight.lines) {
        if (line.ends_with("casts skill 3")) order += line[line.find(' ') + 1];
    }
    // Slots 3 and 2 answer in the order they were hit. Slot 1 then answers four times: once for
    // the blow, twice for the answers and once as the turn ends.
    EXPECT_EQ(order, "321111") << "after the blow, after both answers, and at the end of the turn";
}

TEST(Turns, LetWhoRisesWinWhereBothSidesLieDead) {
    Fight fight("3016", "1");
    fight.beginQuietly();
    fight.right(1).addHp(nullptr, -1e9);
    fight.runFor(0.5_s);
    fight.left(1).addHp(nullptr, -1e9);
    // A condition that never holds lets the fight run on to its end.
    fight.runUntil([] { return false; });
    EXPECT_TRUE(fight.battle.result.isWon());
}

/// It dies of embers while who fell before it still answers its blow.
TEST(Turns, LetWhoDiesAfterTheLastBlowRiseOnEitherSide) {
    struct LastWords final : qyBaseSkill {
        void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
        // Three seconds of dying keep the battle open while the striker falls as well.
        void action(Cast& cast) override { cast.wait(3_s).finish(); }
    };
    for (const ForceType side : {ForceType::Left, ForceType::Right}) {
        const bool isLeft = side == ForceType::Left;
        Fight fight(isLeft ? "1003" : "1", isLeft ? "1" : "1003");
        fight.beginQuietly();
        qyHero& striker = *fight.battle.getHeros(side).first();
        qyHero& struck = *fight.battle.getHeros(getFlipForceType(side)).first();
        fight.teach<LastWords>(struck, 3);
        struck.curHp = 1;
        striker.set(EStatus::Jiaoxie, false);
        ASSERT_TRUE(fight.runUntil([&] { return struck.isDie(); }));
        // Half a second is well within those three, so both sides lie dead while the last words
        // still run.
        fight.runFor(0.5_s);
        striker.addHp(nullptr, -1e9);
        const BattleTime fallen = fight.battle.clock.now();
        fight.runUntil([] { return false; });
        // Unit 1003 rises and wins, whichever side it stands on.
        EXPECT_EQ(fight.battle.result.winForce, side);
        // The result comes from the revival and not from the battle dragging on until its time is
        // up.
        EXPECT_LT(toSeconds(fight.battle.clock.now() - fallen), 60);
    }
}

TEST(Turns, EndACastWithItsUnit) {
    struct Storm final : qyBaseSkill {
        void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
        void action(Cast& cast) override {
            // The first strike comes at frame 5 and the second at frame 30, which leaves room to
            // kill the caster in between.
            cast.aim().opening().rise().at(5_f).strike().at(30_f).strike().rest().undark().finish();
        }
    };
    Fight fight("1,1", "1,1");
    fight.teach<Storm>(fight.left(1), 1);
    fight.beginQuietly();
    fight.left(1).curMp = 100;
    // The condition itself tries to cast, again at each step, until the ultimate is accepted.
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(1).checkAndExecBigSkill(); }));
    ASSERT_TRUE(fight.runUntil([&] { return fight.right(1).behitStat > 0; }));
    EXPECT_TRUE(fight.battle.isDarkFor(fight.left(1)));
    fight.left(1).addHp(nullptr, -1e9);
    fight.runFor(2_f);
    // The cast never gets to its own undark(), so its end has to bring back the light.
    EXPECT_FALSE(fight.battle.isDarkFor(fight.left(1)));
    EXPECT_FALSE(fight.left(1).bigSkill->isActioning());
    fight.runFor(3_s);
    // Only the strike at frame 5 has landed; the one at frame 30 died with its caster.
    EXPECT_EQ(fight.said("left 1 Daobing hits").size(), 2) << "each enemy once";
}

TEST(Reactions, OfTwoWhoStrikeBackHoldTheOthersForAWhileOnly) {
    Fight fight("1@1,1@2", "1@1");
    fight.teach<Revenge>(fight.left(1), 3);
    // Each answer is a blow that calls for another answer, so without a bound the two would never
    // stop.
    fight.teach<Revenge>(fight.right(1), 3);
    fight.begin();
    const BattleTime began = fight.battle.clock.now();
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(2).casting.busy(); }));
    // Two turns of at most 6.6 seconds each, so 13.2 in all.
    EXPECT_LT(fight.battle.clock.now() - began, 2 * 6.6_s) << "the turns of the two before it";
    fight.battle.round.suspended = true;
    playOut(fight.battle);
}

TEST(Reactions, ToMissilesWaitForTheEndOfTheTurn) {
    Fight fight("5@7", "1@7");
    auto& blow = fight.teach<AnswerBlow>(fight.right(7), 3);
    fight.begin();
    ASSERT_TRUE(fight.runUntil([&] { return fight.right(7).behitStat > 0; }));
    // It has been hit but must not answer while the shooter's turn lasts.
    EXPECT_FALSE(blow.isActioning());
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(7).isRoundEnd(); }));
    EXPECT_TRUE(blow.isActioning());
}

/// The first chord of her ultimate thaws the enemy whose blow she has just taken. Her answer to that blow
/// came in place of the other two.
TEST(Reactions, WaitForTheUnitsOwnUltimate) {
    Fight fight("3015", "1");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& xiaoqiao = fight.left(1);
    fight.right(1).skill(0)->execSkill();
    ASSERT_TRUE(fight.runUntil([&] { return xiaoqiao.behitStat > 0; }));
    // What was struck before the ultimate must not count among its hits.
    fight.lines.clear();
    castUltimate(fight, xiaoqiao);
    EXPECT_EQ(fight.said("left 1 Xiaoqiao hits").size(), 3);
    playOut(fight.battle);
    // The answer was put off until the ultimate was through, but not lost, and it comes once.
    EXPECT_EQ(fight.said("left 1 Xiaoqiao casts skill 3").size(), 1);
}

/// What a skill may answer beside casts.
TEST(Reactions, SkillsHearWhatHappensToTheirUnit) {
    // Writes one letter for each call, so a single string checks both what is heard and in which
    // order.
    struct Witness final : qyBaseSkill {
        void newBigRound(int) override { heard += 'R'; }
        void newRound(int) override { heard += 't'; }
        // A change of zero would be written as a minus too.
        void onHpChanged(const qyHero*, double change, double) override { heard += change > 0 ? '+' : '-'; }
        void onBeaten() override { heard += 'x'; }
        void onDied() override { heard += 'd'; }
        void onBuffReceived(const qyBaseBuff&) override { heard += 'b'; }
        // A capital U stands for an ultimate of its own side, a small one for the enemy's.
        void onUltimateEnded(const qyHero& caster) override { heard += caster.isSameSide(*hero) ? 'U' : 'u'; }
        std::string heard;
    };
    Fight fight("1,1", "1");
    Witness& witness = fight.teach<Witness>(fight.left(1), 3);
    fight.begin();
    fight.battle.buffs.createBuff(nullptr, fight.left(1), BUFF_TYPE_CONTROL_CHENMO);
    fight.left(1).addHp(nullptr, 5);
    // A friend's healing must leave no letter.
    fight.left(2).addHp(nullptr, 5);
    fight.left(2).curMp = 100;
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(2).checkAndExecBigSkill(); }));
    fight.runToRound(2);
    fight.left(1).curHp = 0;
    fight.runFor(1_s);
    // Round, turn, buff, healing, the friend's ultimate, then loss of hp and blow from the enemy,
    // the second round and death. Writing curHp directly brings no minus before the d.
    EXPECT_EQ(witness.heard, "Rtb+U-xRd");
}
