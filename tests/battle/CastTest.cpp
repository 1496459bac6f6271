/*
 * Plays casts in small battles and checks when targets are chosen, when blows and missiles land,
 * when a cast ends and what one cast leaves behind for the next. Some tests teach a unit a tiny
 * skill that queues its steps on a Cast, others let stock units fight. Either way the cast is
 * started, the battle is advanced by a time or up to a condition, and then the spoken lines, the
 * units' state or the skill's own record are read. State is often changed between aim and blow, so
 * the order of those lines matters.
 */
#include "battle/ECombatType.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/Warnings.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/TestSkills.h"

// How a cast plays, step by step, and where its missiles go.

/// Targets are chosen when the cast begins; what became of them counts when the blow falls.
TEST(Casts, AimFirstAndStrikeLater) {
    Fight fight("1@1", "1@1,1@2");
    auto& sweep = fight.teach<Sweep>(fight.left(1), 0);
    fight.begin();
    // The list fills when the cast aims, ahead of the blow. The immunity set next is therefore too
    // late to change the aim but in time to stop the damage: right 2 still gets as many blows as
    // right 1, all without effect.
    ASSERT_TRUE(fight.runUntil([&] { return !sweep.targetList.empty(); }));
    fight.right(2).set(EStatus::ImmunePhysic);
    fight.lines.clear();
    fight.runFor(1_s);
    EXPECT_EQ(fight.said("left 1 Daobing hits right 1").size(), 2);
    EXPECT_EQ(fight.said("left 1 Daobing can't hurt right 2").size(), 2);
}

TEST(Casts, ThrowForTheirHooksWhileTheyAreLaidOut) {
    Fight fight("3001", "1");
    fight.beginQuietly();
    qyHero& sunquan = fight.left(1);
    // Draws are counted in two stretches, inside execSkill and while the steps play. One that
    // moves from the first to the second fails the test even though the total of 8 stays the same.
    EXPECT_EQ(fight.countDraws([&] { sunquan.skill(2)->execSkill(); }), 2)
        << "whom he shields, and the storm";
    sunquan.curMp = 90;
    EXPECT_EQ(fight.countDraws([&] { fight.runFor(5_s); }), 6) << "too late to call off its three hits";
}

TEST(Casts, ThatAreCutOffLeaveNobodyInTheField) {
    Fight fight("1", "1");
    auto& answer = fight.teach<AnswerBlow>(fight.left(1), 3);
    fight.beginQuietly();
    qyHero& unit = fight.left(1);
    unit.skill(0)->execSkill();
    fight.runFor(10_f);
    // Ten frames in, the unit has to be away from its place, or the last check would hold without
    // anything having been brought back.
    ASSERT_NE(unit.position, unit.getFixPosition());
    fight.cast(answer);
    EXPECT_FALSE(unit.skill(0)->isActioning());
    EXPECT_EQ(unit.position, unit.getFixPosition());
}

TEST(Casts, HandOverInTheDarkAndEndTogether) {
    struct Finisher final : qyBaseSkill {
        void action(Cast& cast) override { cast.aim(enemies()).rise().at(9_f).strike().undark().finish(); }
    };
    struct Opener final : qyBaseSkill {
        void action(Cast& cast) override { cast.opening().offer<Finisher>().undark().finish(); }
    };
    Fight fight("1", "1");
    auto& opener = fight.teach<Opener>(fight.left(1), 1);
    fight.teach<Finisher>(fight.left(1), 2);
    fight.beginQuietly();
    opener.execSkill();
    ASSERT_TRUE(fight.runUntil([&] { return !fight.said("left 1 Daobing casts skill 2").empty(); }));
    // Opener lifts the dark in its own steps as well, yet the field must still be dark when the
    // Finisher it offered begins.
    EXPECT_TRUE(fight.battle.isDarkFor(fight.left(1)));
    // Opener has to count as acting until the Finisher is through. That shows in the two checks
    // below: by the time it ends, the one blow has fallen and the dark is lifted.
    ASSERT_TRUE(fight.runUntil([&] { return !opener.isActioning(); }));
    EXPECT_EQ(fight.said("left 1 Daobing hits").size(), 1);
    EXPECT_FALSE(fight.battle.isDarkFor(fight.left(1)));
}

/// Only the normal attack knows of the combo, not a skill that acts in its place.
TEST(Casts, InThePlaceOfAComboKeepTheirHooks) {
    struct Hook final : qyBaseSkill {
        void actionEx(Cast&) override { ++times; }
        int times = 0;
    };
    struct Deputy final : qyBaseSkill {
        void action(Cast& cast) override { cast.weave<Hook>().rise().finish(); }
    };
    struct Lazy final : qyBaseSkill {
        void action(Cast& cast) override {
            cast.weave<Hook>();
            sibling<Deputy>()->actFor(*this);
        }
    };
    Fight fight("1", "1");
    auto& lazy = fight.teach<Lazy>(fight.left(1), 0);
    fight.teach<Deputy>(fight.left(1), 2);
    auto& hook = fight.teach<Hook>(fight.left(1), 3);
    fight.beginQuietly();
    // Hook is woven in twice, by Lazy and by the Deputy that acts for it, in a cast played as a
    // combo. The one run expected is the Deputy's; none would mean that the combo had reached it
    // too, two that Lazy had ignored it.
    fight.cast(lazy, true);
    EXPECT_EQ(hook.times, 1);
}

/// Caocao's answer to a blow also joins his attacks, and Zhangliao's normal attack joins his second skill.
TEST(Casts, JoinOthersWithoutWhatTheyWerePromisedAndTheirLastCombo) {
    for (const auto& [unit, slot] : {std::pair("1001", 0), {"1011", 2}}) {
        SCOPED_TRACE(unit);
        Fight fight(unit, "991@1,991@2");
        fight.beginQuietly();
        fight.battle.round.suspended = true;
        qyHero& hero = fight.left(1);
        // A combo comes first, then an answer given under a promised critical hit, so that both
        // marks have been in play before the cast under test. The promise is withdrawn afterwards;
        // a hit that still shows it below got it from the skill itself.
        fight.cast(*hero.skill(0), true);
        hero.nextMustViolent = true;
        hero.execPassiveSkill(EPassiveTriggerType::Beattacked);
        playOut(fight.battle);
        hero.nextMustViolent = false;
        hero.energy.addCount(5);
        for (qyHero* enemy : fight.battle.getHeros(ForceType::Right))
            fight.battle.buffs.createBuff(&hero, *enemy, BUFF_TYPE_MISC_ZUZHOU);
        std::set<int> joining;
        fight.battle.formula.addRule(EHitStep::Through, EHitRole::Attacker, hero,
                                     [&](double damage, const Hit& hit) {
                                         // A hit from another slot than the one cast belongs to
                                         // the skill that joined. The set folds its hits into one
                                         // entry, so the size check fails both when nothing joins
                                         // and when too much does.
                                         if (hit.skill.skillSeqIndex != slot)
                                             joining.insert(hit.skill.skillSeqIndex);
                                         EXPECT_FALSE(hit.skill.mustViolent || hit.skill.isQteRedoing());
                                         return damage;
                                     });
        fight.cast(*hero.skill(slot));
        EXPECT_EQ(joining.size(), 1);
    }
}

/// LvbuSP's second skill plays his normal attack.
TEST(Casts, InAnothersTurnDontMakeUpForTheAnswersToACombo) {
    struct Listener final : qyBaseSkill {
        void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
        void action(Cast&) override { ++asked; }
        int asked = 0;
    };
    Fight fight("4102", "991,991");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& lvbu = fight.left(1);
    auto& struck = fight.teach<Listener>(fight.right(1), 4);
    fight.right(1).force = 100;
    fight.cast(*lvbu.skill(0), true);
    // The force passes from right 1 to right 2 between the combo and the later casts. The count
    // runs over both, so 0 says that the combo drew no answer from right 1 and that none was made
    // up for afterwards.
    fight.right(1).force = 0;
    fight.right(2).force = 100;
    for (const int slot : {2, 0}) fight.cast(*lvbu.skill(slot));
    playOut(fight.battle);
    EXPECT_EQ(struck.asked, 0);
}

TEST(Casts, KeepTheirTargetsWhenAnotherUltimateFindsNobody) {
    Fight fight("1", "1");
    fight.runToRound(1);
    qyHero& unit = fight.left(1);
    unit.curMp = unit.maxMp;
    ASSERT_TRUE(unit.checkAndExecBigSkill() && unit.bigSkill->isActioning());
    // With the only enemy in this state the second ultimate finds nobody. It still counts as cast,
    // since the call returns true, but it ends at once, and it must not empty the list that the
    // first one's steps go on reading.
    fight.right(1).set(EStatus::Linghun);
    unit.curMp = unit.maxMp;
    ASSERT_TRUE(unit.checkAndExecBigSkill() && !unit.bigSkill->isActioning());
    EXPECT_EQ(unit.bigSkill->targetList.first(), &fight.right(1)) << "its steps play on";
}

TEST(Casts, StartNoComboForAUnitThatMayNot) {
    for (const bool may : {true, false}) {
        Fight fight("1", "1,1", {.combatType = COMBAT_TYPE_LEVEL, .withCombos = true});
        fight.beginQuietly();
        fight.left(1).canExecQte = may;
        // Combos start by chance, so blows are repeated until one does. The unit that may not
        // start any has to get through all 300 without one.
        for (int blow = 0; blow < 300 && !fight.battle.qte.isRunning(); ++blow)
            fight.cast(*fight.left(1).skill(0));
        EXPECT_EQ(fight.battle.qte.isRunning(), may);
    }
}

TEST(Casts, BeginCombosWithEnemiesOnly) {
    Fight fight("1@1,1@2", "1@1,1@2", {.combatType = COMBAT_TYPE_LEVEL, .withCombos = true});
    fight.beginQuietly();
    // The ally has to come first: both share one fight, and a combo begun on the enemy would still
    // be running when the ally's turn came.
    for (qyHero* target : {&fight.left(2), &fight.right(1)}) {
        for (int blow = 0; blow < 1000 && !fight.battle.qte.isRunning(); ++blow)
            fight.battle.qte.checkQte(fight.left(1), *target, *fight.left(1).skill(0), 1);
        EXPECT_EQ(fight.battle.qte.isRunning(), target->forceType == ForceType::Right);
    }
}

/// As a battle treasure freezes everybody while it strikes.
TEST(Casts, OfMissilesAreNotCutOffForTheTimeInWhichTheyWereFrozen) {
    Fight fight("9", "1");
    fight.beginQuietly();
    qyHero& archer = fight.left(1);
    archer.bigSkill->execSkill();
    fight.runFor(10_f);
    archer.pause();
    // Four seconds are longer than the three for which an ultimate's missiles are waited for, so a
    // limit that ran on during the freeze would end the cast.
    fight.runFor(4_s);
    archer.resume();
    EXPECT_TRUE(archer.bigSkill->isActioning());
    // Cleared here so that the hits found below can only have fallen after the thaw.
    fight.lines.clear();
    ASSERT_TRUE(fight.runUntil([&] { return !archer.bigSkill->isActioning(); }));
    EXPECT_THAT(fight.said("left 1 Gongqibing hits"), testing::Not(testing::IsEmpty()));
}

TEST(Casts, MayRunInsideTheSwingAndSpeakLater) {
    expectWarning("invalid skill");
    struct Leap final : qyBaseSkill {
        void action(Cast& cast) override {
            // Neither bubble is a step of the cast: they are asked for at the start and come at
            // their own frames, 20 and 10, while the steps run on. Since rise is told to show no
            // name, the one at frame 20 is the only one.
            popupSkillBubble(20_f);
            bubble(*hero, ECombatBubble::MpUp, 10_f);
            cast.aim(enemies()).rise({.name = false}).chargeAtFront(50, 18_f).at(24_f).bombEffect(7, 9);
            cast.charge({}).finish();
        }
    };
    struct Notes final : BattleView {
        void skillNamed(const qyBaseSkill& skill) override { note(*skill.hero, "name"); }
        void bubble(const qyHero& hero, ECombatBubble) override { note(hero, "words"); }
        void moved(const qyHero& hero, CombatPos to, BattleTime) override {
            note(hero, fmt::format("to {}", to.x));
        }
        void lunged(const qyHero& hero, CombatPos to, BattleTime) override {
            note(hero, fmt::format("swings to {}", to.x));
        }
        void groundEffect(const qyHero& by, ForceType, CombatPos at, int, const Playback&) override {
            note(by, fmt::format("bomb {}", at.x));
        }
        void note(const qyHero& hero, std::string_view what) {
            seen.push_back(fmt::format("{} {}", hero.battle.clock.now() / 1_f, what));
        }
        std::vector<std::string> seen;
    } notes;
    Battle battle(recordOf({"1@2"}, {"1@2"}), {}, notes);
    Leap leap;
    qySkillSystem::teach(*battle.getHeros(ForceType::Left)[0], leap, 12);
    leap.execSkill();
    while (leap.isActioning()) battle.advance();
    // The number is the frame. The swing starts at 0 although it lasts 18 frames, and the steps
    // after it wait for frame 24. There the bomb, the next swing and the move share one frame and
    // keep the order in which the steps were queued.
    EXPECT_THAT(notes.seen, testing::ElementsAre("0 swings to 852", "10 words", "20 name", "24 bomb 1148",
                                                 "24 swings to 779", "24 to 581"));
}

TEST(Missiles, EndTheirCastAsItSays) {
    /// Two volleys, at frames 0 and 30, that report 9.4 frames later; its steps take that long.
    struct Shooter final : qyBaseSkill {
        void action(Cast& cast) override {
            if (atNobody) cast.aimAnew([] { return HeroList{}; }).charge({});
            if (!atNobody) cast.aim(enemies());
            cast.volley().at(30_f).volley().at(steps).finishMissile(with);
        }
        ECastEnd with{};
        BattleTime steps{};
        bool atNobody = false;
    };
    using enum ECastEnd;
    // First missile: 9.4, seen at frame 10. Last missile: 30 + 9.4 = 39.4, seen at 40. Where the
    // steps count as well, they end at 33 or 63, three frames after the last of them, and the
    // later of steps and missile decides: 40 against 33, but 63 against 40. With nobody to throw
    // at no missile reports back, so the steps end the cast at 60.
    for (const auto& [with, steps, atNobody, frames] : {std::tuple{FirstMissile, 60_f, false, 10},
                                                        {LastMissile, 60_f, false, 40},
                                                        {StepsAndFirstMissile, 30_f, false, 33},
                                                        {StepsAndLastMissile, 30_f, false, 40},
                                                        {StepsAndLastMissile, 60_f, false, 63},
                                                        {FirstMissile, 60_f, true, 60},
                                                        {LastMissile, 60_f, true, 60}}) {
        Fight fight("1@1", "1@1");
        auto& skill = fight.teach<Shooter>(fight.left(1), 2);
        // Has to come before execSkill, because action reads these fields while it lays out the
        // steps.
        std::tie(skill.with, skill.steps, skill.atNobody) = std::tie(with, steps, atNobody);
        fight.beginQuietly();
        const BattleTime began = fight.battle.clock.now();
        skill.execSkill();
        ASSERT_TRUE(fight.runUntil([&] { return !skill.isActioning(); }));
        EXPECT_EQ((fight.battle.clock.now() - began) / 1_f, frames) << static_cast<int>(with);
    }
}

TEST(Casts, AimAnewAndStrikeOthersWhileTheyPlay) {
    struct Reaper final : qyBaseSkill {
        void action(Cast& cast) override {
            aimAt(ESideType::Enemy, ETargetType::Default);
            cast.aim()
                .charge()
                .rise()
                .strike()
                .aimAnew()
                .charge({})
                .run([this] { stood = hero->position; })
                .strike();
            // The function is asked when the blow falls, not when the steps are laid out. Right 1
            // is dead by then, so the enemies are those in slots 4 and 9 and the second of them is
            // 9; asked at the start, it would have been 4.
            cast.strike([this] { return HeroList{enemies()[1]}; }).rest().retreat().finish();
        }
        void onHurt(const Hit& hit) override { slots.push_back(hit.target.getFormationIndex()); }
        CombatPos stood;
        std::vector<int> slots;
    };
    Fight fight("1@1", "1@1,1@4,1@9");
    auto& skill = fight.teach<Reaper>(fight.left(1), 2);
    fight.beginQuietly();
    // One hit point makes sure that the first blow kills, so that aiming anew has to find somebody
    // else. The kill must still be remembered after the later strikes.
    fight.right(1).curHp = 1;
    fight.cast(skill);
    EXPECT_THAT(skill.slots, testing::ElementsAre(1, 4, 9));
    EXPECT_TRUE(skill.hasKilled);
    EXPECT_EQ(skill.stood, fight.right(4).getBeattackPosition(fight.left(1), 2));
}

TEST(Missiles, FlyByTheDistanceAndMayBounceOrLandAnywhere) {
    struct Bouncing final : qyBaseSkill {
        void action(Cast& cast) override {
            began = battle().clock.now();
            cast.aim({enemies()[0]}).volley().settle(ECastEnd::LastMissile);
        }
        void onStruck(const Hit& hit) override {
            note();
            // The first enemy passes the missile on to the second, and the second sends it to the
            // ground, where hitTarget ends the chain. Each stage notes the time since the one
            // before, which gives three entries.
            if (&hit.target == enemies()[0]) return launch(*enemies()[1], hit.target);
            launchAt({0, 0}, {1000, 0});
        }
        void hitTarget() override { note(); }
        void note() {
            seconds.push_back(toSeconds(battle().clock.now() - std::exchange(began, battle().clock.now())));
        }
        BattleTime began{};
        std::vector<double> seconds;
    };
    Fight fight("1@1", "1@1,1@7");
    auto& skill = fight.teach<Bouncing>(fight.left(1), 2);
    fight.beginQuietly();
    fight.cast(skill);
    // Between units the time follows the distance at 1200 a second, plus 0.1: 255 / 1200 + 0.1 =
    // 0.3125 seconds. The throw at the ground doesn't: 1000 would take 0.933 that way, but 0.725
    // is expected.
    EXPECT_THAT(skill.seconds, testing::Pointwise(testing::DoubleNear(0.001),
                                                  {255.0 / 1200 + 0.1, 246.0 / 1200 + 0.1, 0.125 + 0.6}));
}

TEST(Missiles, OfAnUltimateAreWaitedForThreeSeconds) {
    struct Slow final : qyBaseMissileSuperSkill {
        // Later than the limit of three seconds, so the cast is ended by the limit and not by a
        // hit.
        void initMy() override { hitFrame = 4_s; }
    };
    Fight fight("1", "1");
    auto& skill = fight.teach<Slow>(fight.left(1), 1);
    fight.beginQuietly();
    skill.execSkill();
    fight.runFor(3_s);
    EXPECT_TRUE(skill.isActioning());
    fight.runFor(1_f);
    EXPECT_FALSE(skill.isActioning());
}

TEST(Casts, ComeToNothingWithoutTargets) {
    Fight fight("1", "1");
    fight.runToRound(1);
    struct Heal final : qyBaseSkill {
        // Nobody on the caster's side has fallen, so there is no target to be found. The cast has
        // to be over when execSkill returns, as no time passes before the checks, and its opening
        // must not leave the field dark.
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
    fight.begin();
    fight.left(2).curMp = 100;
    // Left 1 has to be in the middle of a cast when the ultimate is ordered, or there would be no
    // step to freeze. While frozen, its next step has no time at all.
    ASSERT_TRUE(fight.runUntil([&] { return fight.left(1).casting.busy(); }));
    fight.battle.order(BattleOrder::Kind::Ultimate, 2);
    fight.runFor(2_f);
    EXPECT_TRUE(fight.battle.isDarkFor(fight.left(2)));
    EXPECT_EQ(fight.left(2).curMp, 0);
    EXPECT_EQ(fight.left(1).casting.due(), kNever);
    fight.lines.clear();
    ASSERT_TRUE(fight.runUntil([&] { return !fight.battle.isDarkFor(fight.left(2)); }));
    EXPECT_EQ(fight.said("left 2 Daobing hits").size(), 3);
    // The step that was held back is due again within a second, so the cast goes on instead of
    // being dropped.
    EXPECT_LT(fight.left(1).casting.due(), fight.battle.clock.now() + 1_s);
}

/// Whoever throws at each by itself, too.
TEST(Casts, GoToTheLivingWhenTheirTargetsHaveFallen) {
    for (const auto& [unit, slot] : {std::pair("3006", 0), {"1107", 0}, {"2007", 1}}) {
        Fight fight(unit, "991,991,991,991,991");
        fight.beginQuietly();
        qyBaseSkill& skill = *fight.left(1).skill(slot);
        skill.execSkill();
        // Walks a copy, since the deaths could change the skill's own list during the loop. The
        // living are gathered only afterwards, so a hit on one of them can't have been aimed at
        // the start.
        for (qyHero* target : HeroList(skill.targetList)) target->addHp(nullptr, -1e9);
        const HeroList living = fight.battle.getLivedHeros(ForceType::Right);
        playOut(fight.battle);
        EXPECT_TRUE(std::ranges::any_of(living, [](const qyHero* each) { return each->behitStat > 0; }))
            << unit;
    }
}

/// Once they have gone home, those whom their first attack killed are no targets any more.
TEST(Casts, RunOutAgainAgainstTheLiving) {
    for (const auto& [unit, slot] : {std::pair(1011, 0), {1015, 0}, {3014, 1}, {4012, 2}, {4102, 0}}) {
        SCOPED_TRACE(unit);
        Fight fight(std::to_string(unit), "991,991,991,991,991");
        fight.beginQuietly();
        fight.runToRound(2);
        fight.battle.round.suspended = true;
        // Every chance comes true and nobody dodges, so neither the second run nor its blows
        // depend on luck.
        fight.battle.loadedDice = [](double) { return true; };
        const HeroList& enemies = fight.battle.getHeros(ForceType::Right);
        for (qyHero* enemy : enemies) enemy->dodge = {};
        qyHero& hero = fight.left(1);
        fight.battle.buffs.createBuff(&hero, hero, BUFF_TYPE_MISC_ZHANGCHUNHUA);
        hero.skill(slot)->execSkill();
        const auto isHit = [](const qyHero& enemy) { return enemy.behitStat > 0; };
        ASSERT_TRUE(fight.runUntil([&] { return !enemies.where(isHit).empty(); }));
        // Everybody hit so far is killed. A survivor who has been hit by the end must therefore
        // have been struck after this point, which is what the last check looks for.
        for (qyHero* enemy : enemies.where(isHit)) enemy->addHp(nullptr, -1e9);
        playOut(fight.battle);
        const HeroList living = fight.battle.getLivedHeros(ForceType::Right);
        EXPECT_FALSE(living.where(isHit).empty());
    }
}

/// Machao strikes back by chance.
TEST(Casts, LeaveAPromiseToTheNextWhenNothingComesOfThem) {
    Fight fight("2007", "991");
    fight.beginQuietly();
    qyHero& machao = fight.left(1);
    machao.lastAttacker = &fight.right(1);
    machao.nextMustViolent = true;
    // With every chance lost the answer comes to nothing, and the normal attack can't be critical
    // by luck either. The critical hit below can only come from the promise, which the failed
    // answer must not use up and the attack must.
    fight.battle.loadedDice = [](double) { return false; };
    machao.execPassiveSkill(EPassiveTriggerType::Beattacked);
    fight.cast(*machao.skill(0));
    EXPECT_FALSE(fight.said("left 1 Machao hits critically").empty());
    EXPECT_FALSE(machao.nextMustViolent);
}
