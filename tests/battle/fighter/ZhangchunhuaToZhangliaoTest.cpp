/*
 * Checks seven fighters through tables of setups and expected scripts, and adds fights for rules
 * that a single cast can't show. Those turn on moments inside a cast: a target that falls before
 * the blow lands, an ultimate called while a spear still flies, a kill that sends the attacker on
 * to others. The tests stop the battle part of the way, change something and let it play out, then
 * count the hits in the recorded lines. Dodge is cleared in most of them, because one miss would
 * change the count.
 */
#include "battle/ECombatType.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Zhangchunhua, Casts) {
    // The ZHANGCHUNHUA buff is good for one stronger strike at 8, is removed, and the skill then
    // follows as usual. The second strike of the same row is back at x1.
    expectCasts("Zhangchunhua",
                {
                    {"0", "@8 >1x1"},
                    {"0 buff=ZHANGCHUNHUA", "@8 >1x2 1+JIAOXIE:1 a1-ZHANGCHUNHUA @8 >1x1"},
                    {"0 buff=ZHANGCHUNHUA foe=993", "@8 >1x2 a1-ZHANGCHUNHUA @8 >1x1"},
                    {"1", "@0 a1+ZHANGCHUNHUA:30"},
                    {"2", "@6 ~3 >3x1.5"},
                    {"2 buff=ZHANGCHUNHUA", "@8 >3x2 3+JIAOXIE:1 a1-ZHANGCHUNHUA @6 ~3 >3x1.5"},
                    {"3", ""},
                    {"4 hp=50", "a1mp+20 a1hp+210"},
                });
}

TEST(Zhangchunhua, StrikesBackOnceForEachAttackOfHerOwn) {
    BattleInfo record = recordOf({"1015"}, {"991@1,991@2"});
    record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = 1;
    Fight fight(record);
    fight.beginQuietly();
    qyHero& she = fight.left(1);
    // Lets enemy 2 strike her twice, each blow played to its end, and returns how often she hit
    // him back. The recorded lines are cleared first, so each call counts afresh.
    const auto countersOfTwoBlows = [&] {
        fight.lines.clear();
        for (int blow = 0; blow < 2; ++blow) {
            // Cleared before each blow, so the second is as sure to land as the first, whatever
            // playing out changed.
            she.dodge = {};
            fight.right(2).skill(0)->execSkill();
            playOut(fight.battle);
        }
        return fight.said("left 1 Zhangchunhua hits right 2").size();
    };
    // The combo is tried first, while nothing has armed her. After a real attack a counter might
    // still be waiting and spoil the zero.
    fight.cast(*she.skill(0), true);
    EXPECT_EQ(countersOfTwoBlows(), 0) << "a combo doesn't arm her";
    fight.cast(*she.skill(0));
    // Two blows but one counter: the first blow uses up what her attack armed.
    EXPECT_EQ(countersOfTwoBlows(), 1);
    EXPECT_EQ(she.skill(3)->getDamageRatio(fight.right(2)), 2) << "alone";
}

TEST(ZhangfeiSP, Casts) {
    // The tenth energy sets off the strike at 114 and empties the count. Skill 0 adds one for its
    // single hit, so 9 is the turning point; skill 2 adds two, so 7 ends at e9 and 8 goes over.
    expectCasts("ZhangfeiSP", {
                                  {"0 without=3", "@12 ~* >*x0.3 ~* >*x0.3 ~* >*x0.3 ~* >*x0.3 e4"},
                                  {"0 alone", "@41 >1x0.5 @12 ~1 >1x0.3 e1"},
                                  {"0 alone without=3 energy=9", "@12 ~1 >1x0.3 @114 >1x2 1+HUNMI:1 e0"},
                                  {"1 without=3 unlucky",
                                   "@114 >*x2 *+HUNMI:1 >*x0.6 ?500 >*x0.6 ?500 >*x0.6 ?500 >*x0.6 ?500"},
                                  {"2 alone without=3 energy=7", "@41 >1x2 e9"},
                                  {"2 alone without=3 energy=8", "@41 >1x2 @114 >1x2 1+HUNMI:1 e0"},
                                  {"4", ""},
                                  {"4 hp=50 buff=ZUZHOU", "@10 a1hp+510 ..."},
                              });
}

TEST(ZhangfeiSP, DashesThroughThoseBeforeHisTarget) {
    Fight fight("2107", "991@1,991@4,991@7,991@2");
    fight.beginQuietly();
    qyHero& zhangfei = fight.left(1);
    // Makes slot 7 his target, so that slots 1 and 4 stand in his way and slot 2 stands off the
    // line.
    zhangfei.chaofengSrc = &fight.right(7);
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    fight.cast(*zhangfei.skill(2));
    using testing::HasSubstr;
    // Order and number both count: the target is struck first, then the two in between, then the
    // target again. Slot 2 must not appear.
    EXPECT_THAT(fight.said("left 1 ZhangfeiSP hits"),
                testing::ElementsAre(HasSubstr("right 7"), HasSubstr("right 1"), HasSubstr("right 4"),
                                     HasSubstr("right 7")));
    EXPECT_EQ(zhangfei.energy.getCount(), 6);
}

TEST(ZhangfeiSP, HasOneSpearAlsoWhenItsTargetFalls) {
    Fight fight("2107", "991,991,991,991");
    fight.beginQuietly();
    qyHero& zhangfei = fight.left(1);
    // Takes away the skill that adds blows of its own, as the table does with without=3, so that
    // the spear's hits are counted alone.
    std::erase_if(zhangfei.skillList, [](const auto& skill) { return skill->skillSeqIndex == 3; });
    // Chooses the targets without letting a blow land yet, which leaves room to kill them first.
    zhangfei.skill(0)->execSkill();
    // Walks over a copy, so the loop stays valid even if the deaths change the skill's own target
    // list.
    for (qyHero* target : HeroList(zhangfei.skill(0)->targetList)) target->addHp(nullptr, -1e9);
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    playOut(fight.battle);
    // The same four hits as when nobody falls: losing the first target may neither cost a throw
    // nor add one.
    EXPECT_EQ(fight.said("left 1 ZhangfeiSP hits").size(), 4);
}

TEST(ZhangfeiSP, KeepsHisUltimateWhileHisSpearStillFlies) {
    Fight fight("2107", "991@1,991@2");
    fight.beginQuietly();
    qyHero& zhangfei = fight.left(1);
    // Fills the gauge: in the table the tenth energy is the one that sets off the ultimate.
    zhangfei.energy.addCount(10);
    beginAttack(fight, zhangfei);
    // Waits for the second hit, when the attack is under way but not over, and calls the ultimate
    // at that point.
    ASSERT_TRUE(fight.runUntil([&] { return fight.said("left 1 ZhangfeiSP hits").size() == 2; }));
    castUltimate(fight, zhangfei);
    playOut(fight.battle);
    EXPECT_EQ(fight.said("left 1 ZhangfeiSP casts the ultimate").size(), 1);
    // The gauge is still full, so the energy was not spent on a further ultimate; the single line
    // above confirms that none was cast.
    EXPECT_TRUE(zhangfei.energy.isFull());
}

TEST(Zhangfei, Casts) {
    // Skill 2 on either side of half: at 49 he first gains XUESHA and 110 hit points, and the blow
    // heals him as well. At 50 it is the bare blow.
    expectCasts("Zhangfei", {
                                {"0 alone", "@50 ~ >1x0.5 1+CANFEI:1 ?200 1+HUNMI:1"},
                                {"1 alone unlucky", "@50 ~ >1x1 1+CANFEI:1 ?200"},
                                {"2 hp=50", "@22 ~9 >9x2"},
                                {"2 hp=49", "a1+XUESHA*:30 @15 a1hp+110 @22 ~9 >9x2! a1hp+*"},
                                {"4", ""},
                                {"4 buff=XUESHA", "@34 >1x0.2! ?100 1+HUNMI:1"},
                            });
}

TEST(Zhangfei, RoarsInPlaceOfHisFirstAttackOnly) {
    Fight fight("2004", "991@1,991@2,991@9");
    fight.beginQuietly();
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    // Both attacks belong to one fight, since the point is what the first changes for the second:
    // the roar reaches all three enemies, the ordinary attack two.
    for (const std::size_t hits : {3u, 2u}) {
        fight.lines.clear();
        fight.cast(*fight.left(1).skill(0));
        EXPECT_EQ(fight.said("left 1 Zhangfei hits").size(), hits);
    }
}

TEST(Zhangfei, RoarsInFullAlthoughHisFirstRoarIsStillOnItsWay) {
    Fight fight("2004", "991@1,991@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    playOut(fight.battle);
    qyHero& zhangfei = fight.left(1);
    // Set by hand because the skill is started directly, without a turn that would choose it.
    zhangfei.curSkill = zhangfei.skill(0);
    zhangfei.curSkill->execSkill();
    // Stops 41_f after the ultimate's screen time would end, shortly before the roar lands, which
    // the table puts at 50.
    fight.runFor(FX_DAZHAO_SCREEN_DURATION - 10_f + 51_f);
    // Guards the timing: if the first roar had already landed, the ultimate would not overlap it
    // and the count below would prove nothing.
    ASSERT_THAT(fight.said("left 1 Zhangfei hits"), testing::IsEmpty());
    castUltimate(fight, zhangfei);
    // Two roars, each reaching both enemies. Three or fewer would mean that one roar had cut into
    // the other.
    EXPECT_EQ(fight.said("left 1 Zhangfei hits").size(), 4);
}

TEST(Zhanghe, Casts) {
    // After a kill by skill 0 he pays 60 mp and goes on against the others at 40, but only awake.
    // With CHENMO on him he stops after the blow, even awake.
    expectCasts("Zhanghe", {
                               {"0", "@15 >4x0.2 @12 >4x1"},
                               {"0 combo", "@12 >4x1"},
                               {"0 awake", "@15 >4x0.4! @12 >4x1"},
                               {"0 awake alone", "@15 >1x0.2 @12 >1x1"},
                               {"0 without=4 foehp=0", "@12 >1x1"},
                               {"0 without=4 foehp=0 awake", "@12 >1x1 a1mp-60 @40 >2x2 ... >3x1 ..."},
                               {"0 without=4 foehp=0 awake buff=CHENMO", "@12 >1x1"},
                               {"1 without=4", "@40 >4x1 4+SUODING*:2 >1x2 1+SUODING*:2"},
                               {"1 without=4 alone awake", "@40 >1x2 1+ZUZHOU(-0.25):2"},
                               {"2 without=4", "@20 >4x1.5 4+CANFEI:1"},
                               {"2 without=4 awake", "@20 >4x1.5 4+CANFEI:1 4mp-20"},
                               {"3 hp=0", "@20 a1hp+10 a1+*QIDUN(50010):*"},
                           });
}

TEST(Zhanghe, GoesOnAgainstOthersAfterTheKillOfACombo) {
    BattleInfo record = recordOf({"1012"}, {"991@1,991@2,991@3"});
    record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = 1;
    // Combos have to be switched on here, as the next steps wait for one to start.
    Fight fight(record, {.combatType = COMBAT_TYPE_LEVEL, .withCombos = true});
    fight.beginQuietly();
    qyHero& zhanghe = fight.left(1);
    qyHero& target = fight.right(1);
    // One call may not start a combo, so it is repeated until one runs. The limit of 1000 keeps
    // the test from hanging should none ever start.
    for (int blow = 0; blow < 1000 && !fight.battle.qte.isRunning(); ++blow)
        fight.battle.qte.checkQte(zhanghe, target, *zhanghe.skill(0), 1);
    // Weakened only now that the combo is running, so the blow cast as part of it is the one that
    // kills.
    target.curHp = 1;
    target.dodge = {};
    fight.cast(*zhanghe.skill(0), true);
    EXPECT_TRUE(target.isDie());
    // He may not be struck again once dead.
    EXPECT_EQ(fight.said("left 1 Zhanghe hits right 1").size(), 1);
    // Either of the others may be chosen, so the two are summed rather than one being named.
    EXPECT_GT(fight.right(2).behitStat + fight.right(3).behitStat, 0);
}

TEST(ZhangjiaoSP, Casts) {
    expectCasts("ZhangjiaoSP", {
                                   {"0 without=34 alone", "@22 ~1 >1x1 1+HUNLUAN:2"},
                                   {"0 without=3 alone", "@62 >1x1.3 ?300 1+HUNLUAN:2"},
                                   {"1 without=34 alone", "@62 >1x1"},
                                   {"1 alone unlucky foebuff=HUNLUAN buff=ZUZHOU",
                                    "@0 a1-ZUZHOU @12 >1x0.3 @62 >1x2.6 ?300"},
                                   {"2", "@12 a1+IMMUNE_ALLDAMAGE:1 @15 ~4 >4x2"},
                                   {"2 without=3 foebuff=HUNLUAN", "@15 ~4 ~* ... [1239]+HUNLUAN:2 ..."},
                               });
}

TEST(ZhangjiaoSP, StrikesTheWeakestAgainAfterAKill) {
    Fight fight("4110", "991@1,991@2,991@3");
    fight.beginQuietly();
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    fight.right(1).curHp = 1;
    // Half his hit points make slot 3 the weakest survivor beyond doubt, as slot 2 is still whole.
    fight.right(3).curHp /= 2;
    fight.cast(*fight.left(1).bigSkill);
    EXPECT_EQ(fight.said("left 1 ZhangjiaoSP hits right 2").size(), 1);
    // One hit from the ultimate itself and one more for the kill of slot 1.
    EXPECT_EQ(fight.said("left 1 ZhangjiaoSP hits right 3").size(), 2);
}

TEST(ZhangjiaoSP, PunishesTheConfusedWhoStillStand) {
    Fight fight("4110", "991@1,991@2");
    fight.beginQuietly();
    qyHero& falls = fight.right(1);
    for (qyHero* enemy : {&falls, &fight.right(2)}) {
        enemy->dodge = {};
        fight.battle.buffs.createBuff(&fight.left(1), *enemy, BUFF_TYPE_CONTROL_HUNLUAN);
    }
    // Planned before the cast, so he falls after the skill has begun but before its blows, which
    // the table puts at 15. The loss is worked out when he falls and so takes exactly what he has
    // left.
    fight.battle.later(5_f, [&] { falls.addHp(nullptr, -falls.curHp); });
    fight.cast(*fight.left(1).skill(2));
    // The first check is about who must not be punished and also holds if slot 1 was never hit.
    // The second makes sure that the punishment did come for the one still standing.
    EXPECT_THAT(fight.said("left 1 ZhangjiaoSP hits right 1"), Each(Not(testing::HasSubstr("skill 3"))));
    EXPECT_THAT(fight.said("left 1 ZhangjiaoSP hits right 2"), Contains(testing::HasSubstr("skill 3")));
}

TEST(Zhangjiao, Casts) {
    expectCasts(
        "Zhangjiao",
        {
            {"0 unlucky", "?200 @15 >1x0.7 ?200"},
            {"0 combo", "@15 >1x0.7"},
            {"0 awake alone unlucky", "@35 >1x0.35 ?200 @15 >1x1.4 ?200"},
            {"1 without=3", "@36 ~4 >4x2"},
            {"1 without=3 foehp=0", "@36 ~1 >1x2 >2x0.5 >3x0.5 >4x0.5 >9x0.5"},
            {"2", "?200 @35 >1x0.35 @40 >2x0.35 @45 >3x0.35 @50 >4x0.35 @55 >9x0.35 @25 >3x1.5 3+CHENMO:2"},
            {"4 hp=0", "@0 a1hp+510"},
            {"4 hp=0 awake without=3", "@0 a1hp+510 @36 ~4 >4x2"},
        });
}

TEST(ZhangliaoSP, Casts) {
    expectCasts("ZhangliaoSP", {
                                   {"0 alone", "@37 >1x1 a1mp+20 @20 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.15):1"},
                                   {"1", "@60 >4x3.3 @20 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.15):1"},
                                   {"1 alone foehp=1 without=3", "@60 >1x3.57 ..."},
                                   {"2 without=3", "@76 >1x3"},
                               });
}

TEST(ZhangliaoSP, StrikesOnceMoreForEveryAllyInHisRow) {
    // Slots 4 and 7 share his row and slot 2 does not, so two of his three allies should count.
    Fight fight("1101@1,991@4,991@7,991@2", "991");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    playOut(fight.battle);
    fight.right(1).dodge = {};
    for (const bool asCombo : {true, false}) {
        fight.lines.clear();
        fight.left(1).skill(0)->execSkill(asCombo);
        ASSERT_TRUE(fight.runUntil([&] { return fight.said("left 1 ZhangliaoSP hits").size() == 1; }));
        // Read right after the first hit, while the attack is still going on. A combo keeps the
        // extra strikes but not the bonus.
        EXPECT_DOUBLE_EQ(fight.left(1).damageOf(EAttackType::Physic).ratio, asCombo ? 0 : 0.4);
        playOut(fight.battle);
        // One strike of his own and one for each of the two allies in his row.
        EXPECT_EQ(fight.said("left 1 ZhangliaoSP hits").size(), 3);
    }
}

TEST(Zhangliao, Casts) {
    // Against Zhangfei 0.3 is added to the ratio, not multiplied in: 1 becomes 1.3 and 2 becomes
    // 2.3, where a factor would give 2.6. In the awake row of skill 1 a new HUNMI takes the old
    // one's place instead of joining it.
    expectCasts("Zhangliao",
                {
                    {"0 foe=Zhangfei without=3", "@13 >1x1.3"},
                    {"0 foe=993 hp=50", "?200 @13 >1x1 @14 >1x2 a1hp+10010"},
                    {"0 foe=Zhangfei", "?200 @13 >1x1.3 @14 >1x2.3 a1hp+10010"},
                    {"0 without=24", "?200 @13 >1x1 @14 >1x1 a1hp+10010"},
                    {"0 without=4 awake unlucky", "?250 ?200 @13 >1x1 a1hp+10010"},
                    {"0 without=34 awake", "?200 @13 >1x1 @13 >1x1"},
                    {"0 without=4 combo", "@13 >1x1"},
                    {"1 without=4", "@32 >1x3/3 @35 >1x3/3 @41 >1x3/3"},
                    {"1 without=4 awake", "@32 >1x3/3 1+HUNMI:1 ... @41 >1x3/3 1-HUNMI 1+HUNMI:1"},
                    {"2 without=4", "@14 >1x2 1+HUNMI:1"},
                    {"2 without=4 foebuff=ZUZHOU", "@14 >1x2 1+HUNMI:1 @13 >1x1"},
                });
}
