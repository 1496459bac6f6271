/*
 * Checks what the combat show draws for what the battle rules tell it: marks of buffs, missiles,
 * bars, poses and floating words. The fixture joins a Battle to a CombatShow, which the battle is
 * given as its view. pass() moves only the drawing on, while battle->advance() moves the rules, so
 * a test can hold either still. The checks then walk the visible node tree and look for skeletons
 * by their path, or for labels and fills, and compare their places in battlefield coordinates.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/qyCombatTest.h"
#include "gamecore/show/CombatShow.h"
#include "gamecore/show/ZOrder.h"
#include "tables/combat/qyEffectTable.h"
#include "tests/engine/StageFixture.h"
#include "tests/gamecore/DesignData.h"

namespace {

using namespace engine;
using testing::IsEmpty;
using testing::SizeIs;

/// Two units a side stand on the field, and the rules stand still.
class CombatEffects : public StageTest {
protected:
    // The order matters: the design data is loaded before teams and records are made from it, and
    // the show must exist before the battle that reports to it. The three seconds let the entry
    // play out before a test starts.
    CombatEffects() {
        loadDesignData();
        show = std::make_unique<CombatShow>(1);
        scene->addChild(show->scene);
        const auto team = qyCombatTest::readTeam("1@1,1@3");
        battle = std::make_unique<Battle>(qyCombatTest::createRecord(team, team, 1), BattleOptions{}, *show);
        battle->advance();
        pass(3);
    }
    // The show goes first, so that the skeleton pool is emptied only after the figures in it are
    // gone.
    ~CombatEffects() override {
        show.reset();
        clearSkeletonPoolAnimation();
    }

    // Rounds to whole frames at 60 a second: 0.05 s is 3 frames and 0.07 s is 4. The show is
    // updated before the stage steps, and the battle is not advanced at all, so buffs do not run
    // out here.
    void pass(double seconds) {
        for (long frames = std::lround(seconds * 60); frames > 0; --frames) {
            show->update(1.0 / 60);
            stage.step(1.0 / 60);
        }
    }
    // The slot must be taken, as the search result is used unchecked. The fixture's teams fill
    // slots 1 and 3.
    qyHero& unit(ForceType side, int slot = 1) const {
        const auto all = battle->getHeros(side);
        return **std::ranges::find(all, slot, &qyHero::getFormationIndex);
    }
    qyHero& left(int slot = 1) const { return unit(ForceType::Left, slot); }
    qyHero& right(int slot = 1) const { return unit(ForceType::Right, slot); }

    /// A unit's first skill, given other effects.
    qyBaseSkill& skillWith(qyHero& hero, int flyEffectId, int targetEffectId = 0) {
        qyBaseSkill& skill = *hero.skillList.front();
        // Works on a copy, so the design table that other tests read stays as it is.
        row_ = *skill.skillRecord;
        row_.flyEffectId = flyEffectId;
        row_.targetEffectId = targetEffectId;
        skill.skillRecord = &row_;
        skill.missilePathType = EPathType::Line;
        return skill;
    }

    template <class Kind>
    static void collect(const Node& below, std::vector<Kind*>& found) {
        for (const NodePtr& child : below.children()) {
            // An invisible node hides its whole branch, so nothing below it is collected. The
            // starting node itself is not tested, and results are appended to what the vector
            // already holds.
            if (!child->isVisible()) continue;
            if (auto* one = dynamic_cast<Kind*>(child.get())) found.push_back(one);
            collect(*child, found);
        }
    }
    /// Those that stand over the units in full sight.
    auto countWords() const {
        std::vector<Label*> labels;
        collect(*show->scene, labels);
        // Opacity is read from the label's parent, which is what fades. Above 200 of 255 a word
        // counts as fully seen, so words coming or going are left out.
        return std::ranges::count_if(labels,
                                     [](const Label* each) { return each->parent()->opacity() > 200; });
    }
    std::vector<Skeleton*> playing(std::string_view path) const {
        std::vector<Skeleton*> found;
        collect(*scene, found);
        // Compares only the end of the path, so a test can give the bare name of a skeleton
        // without its folder.
        std::erase_if(found, [path](const Skeleton* each) { return !each->path().ends_with(path); });
        return found;
    }
    std::vector<Skeleton*> playing(int effectId) const {
        // Goes by the effect's art, so two effects that share a skeleton cannot be told apart
        // here.
        return playing(g_EffectTable.getRecord(effectId)->skeletonPath);
    }
    Vec2 placeOf(const Node& node) const { return show->scene->toLocal(node.toWorld({})); }
    // Sends a unit step to the right through the node and its parents and sees where it ends up,
    // so a flip anywhere above the node counts, and two flips cancel out.
    static bool isMirrored(const Node& node) { return node.toWorld({1, 0}).x < node.toWorld({}).x; }

    std::unique_ptr<CombatShow> show;
    std::unique_ptr<Battle> battle;

private:
    // The one row that skillWith() hands out. A second call changes it for the skill of the first
    // call too, so use one such skill at a time.
    qyHeroSkillRecord row_;
};

// Allows half a unit on either axis.
MATCHER_P(IsAt, place, "") {
    *result_listener << "is at " << arg.x << ", " << arg.y;
    return std::abs(arg.x - place.x) < 0.5 && std::abs(arg.y - place.y) < 0.5;
}

TEST_F(CombatEffects, TheMarksOfBuffsStayUntilTheirOwnBuffEnds) {
    for (const auto& [buff, mark] : {std::pair<int, int>{BUFF_TYPE_MISC_YANMIE, 11050012},
                                     {BUFF_TYPE_SHIELD_ROUNDREDUCE_XUSHENG, 30170011}}) {
        for (qyHero* hero : {&left(), &right()}) battle->buffs.createBuff(hero, *hero, buff, 0.5, 0, 3);
        // Far longer than the 3 the buffs are given, yet they remain because the rules stand
        // still. Only the removal below may take a mark away.
        pass(10);
        ASSERT_THAT(playing(mark), SizeIs(2)) << mark;
        battle->buffs.removeHeroBuffById(left(), buff);
        pass(0.05);
        ASSERT_THAT(playing(mark), SizeIs(1)) << mark;
        // What remains must be on the right half, so it was the left unit's own mark that went.
        EXPECT_GT(placeOf(*playing(mark)[0]).x, kCombatCenter.x);
    }
    show->waveEntered(ForceType::Right, 2);
    EXPECT_THAT(playing(11050012), IsEmpty()) << "nor does it outlast its unit's wave";
}

TEST_F(CombatEffects, ARemovedEffectNeverStartsAndSparesTheOthers) {
    // Both units get the same effect, and the left one a second, all half a second late. The
    // removal comes before they start and must hit only the left unit's 2001.
    for (qyHero* hero : {&left(), &right()}) show->effect(*hero, 2001, 0.5_s);
    show->effect(left(), 2002, 0.5_s);
    show->effectRemoved(left(), 2001);
    pass(0.7);
    ASSERT_THAT(playing(2001), SizeIs(1));
    EXPECT_TRUE(show->viewOf(right())->holds(*playing(2001)[0]));
    EXPECT_THAT(playing(2002), SizeIs(1));
}

TEST_F(CombatEffects, WhatBurstsWaitsForTheBlowHoweverLateItIsMade) {
    constexpr int kBomb = 20120012;
    const auto makeBomb = [&] { show->groundEffect(left(), ForceType::Right, {700, 300}, kBomb, {}); };
    show->strikeDue(left(), 3_s);
    makeBomb();
    pass(1);
    EXPECT_THAT(playing(kBomb), IsEmpty());
    // Moves the battle clock alone to the moment of the blow. A bomb made now has nothing left to
    // wait for and is seen within 0.1 s, unlike the first, which was still held back after a
    // second.
    battle->clock.setStepTime(battle->clock.now() + 3_s);
    makeBomb();
    pass(0.1);
    EXPECT_THAT(playing(kBomb), SizeIs(1));
}

TEST_F(CombatEffects, AMissileBetweenPlacesFadesInFliesAndBurstsWhereItLands) {
    constexpr int kArrow = 20110011, kArrowRain = 1094013;
    for (qyHero* archer : {&left(), &right()}) {
        show->missileAt(skillWith(*archer, kArrow, kArrowRain), {400, 300}, {1000, 300}, 0.625_s);
        // Four frames in, the arrow is half faded in and has not left its start. Had it flown
        // evenly from the beginning, it would be at 400 + 600 * 0.367 / 0.625 = 752 at the next
        // check, outside the 700 ± 40 that is asked for.
        pass(0.07);
        ASSERT_THAT(playing(kArrow), SizeIs(1));
        const Skeleton& arrow = *playing(kArrow)[0];
        EXPECT_THAT(placeOf(arrow), IsAt(Vec2{400, 300}));
        EXPECT_NEAR(arrow.opacity(), 128, 50);
        pass(0.3);
        EXPECT_NEAR(placeOf(arrow).x, 700, 40);
        EXPECT_THAT(playing(kArrowRain), IsEmpty());
        // That makes 0.667 s in all, just past the 0.625 s of flight, so the arrow is gone and the
        // burst stands at the target.
        pass(0.3);
        EXPECT_THAT(playing(kArrow), IsEmpty());
        ASSERT_THAT(playing(kArrowRain), SizeIs(1));
        EXPECT_THAT(placeOf(*playing(kArrowRain)[0]), IsAt(Vec2{1000, 300}));
        EXPECT_FALSE(isMirrored(*playing(kArrowRain)[0]));
        // Lets the burst end, so that the second archer starts with an empty field.
        pass(5);
    }
}

TEST_F(CombatEffects, EachVolleyLeavesFromItsOwnPlaces) {
    constexpr int kVolley = 31100021;
    const qyBaseSkill& skill = skillWith(left(), kVolley);
    const Vec2 usual = pointOf(left().position) + Vec2{48, 66};
    for (int cast = 0; cast < 2; ++cast) {
        // Starts the row of launch places afresh. Without that the second cast would not be sure
        // to begin again at the first offset.
        show->skillBegan(skill);
        for (const Vec2 offset : {Vec2{78, 71.5F}, Vec2{26, 110.5F}, Vec2{}}) {
            show->missile(left(), right(), skill, 0.2_s);
            EXPECT_THAT(placeOf(*playing(kVolley).at(0)), IsAt(usual + offset));
            // Longer than the flight of 0.2 s, so there is one missile at a time and at(0) is the
            // newest.
            pass(0.3);
        }
    }
}

TEST_F(CombatEffects, AMissileTurnsAlongItsWayUnlessItsArtMustNotOrItLeapsOn) {
    struct Case {
        int effectId;
        qyHero* from;
        bool turns;
    };
    // The skill is the left unit's in all three cases, even where the missile sets out from the
    // right one. That last case is the leap from one enemy to the next, where the same art that
    // turned before stays level yet still faces as its attacker does.
    for (const auto& [effectId, from, turns] :
         {Case{20110011, &left(), true}, Case{140000, &left(), false}, Case{20110011, &right(), false}}) {
        show->missile(*from, right(3), skillWith(left(), effectId), 0.2_s);
        EXPECT_EQ(playing(effectId).at(0)->rotation() != 0, turns) << effectId;
        EXPECT_TRUE(playing(effectId).at(0)->isMirrored()) << "as its attacker faces";
        pass(0.3);
    }
}

TEST_F(CombatEffects, ArtThatIsDrawnAmissIsPutRight) {
    // Both effects come from the same side, so the difference in mirroring is due to the art
    // alone.
    for (const auto& [bomb, mirrored] : {std::pair{1001, true}, {1011012, false}}) {
        show->groundEffect(left(), ForceType::Left, kCombatCenter, bomb);
        EXPECT_EQ(isMirrored(*playing(bomb).at(0)), mirrored) << bomb;
    }
    show->effect(right(), 101600012, {});
    EXPECT_THAT(placeOf(*playing(101600012).at(0)),
                IsAt(show->viewOf(right())->bonePlace("fxdummy_behit") + Vec2{-35, 30}));
}

TEST_F(CombatEffects, TheFocusMarkerIsOnTheChosenEnemyAlone) {
    EXPECT_THAT(playing("ui_jihuoguangquan"), IsEmpty());
    ASSERT_TRUE(battle->focus.setTarget(right(3)));
    // The marker is not drawn by setTarget() itself; the show picks up the chosen target in its
    // next updates.
    pass(0.05);
    ASSERT_THAT(playing("ui_jihuoguangquan"), SizeIs(1));
    EXPECT_TRUE(show->viewOf(right(3))->holds(*playing("ui_jihuoguangquan")[0]));
    battle->focus.clearTarget();
    pass(0.05);
    EXPECT_THAT(playing("ui_jihuoguangquan"), IsEmpty());
}

TEST_F(CombatEffects, BarsShowWhatIsInThem) {
    const qyHeroHud& hud = show->viewOf(left())->hud();
    const auto shown = [&hud] {
        std::string bars;
        for (const NodePtr& bar : hud.children()) {
            std::vector<Progress*> fills;
            collect(*bar, fills);
            // Lists only visible bars, by name and with the percentage of their last visible fill.
            if (bar->isVisible()) bars += fmt::format("{} {:.0f};", bar->name(), fills.back()->percent());
        }
        return bars;
    };
    EXPECT_EQ(shown(), "");
    // 1 of 3 is 33.3 percent but must show as 34, and one lost point still leaves 100: shares are
    // rounded up. 900 of 500 stops at 100, and an empty accumulator shows no bar.
    left().accumulator = {1, 3};
    left().addHp(nullptr, -1);
    pass(0.5);
    EXPECT_EQ(shown(), "hp 100;accumulator 34;");
    left().accumulator = {900, 500};
    // Long enough for the health bar to vanish again, while the accumulator stays for as long as
    // there is something in it.
    pass(2);
    EXPECT_EQ(shown(), "accumulator 100;");
    left().accumulator = {};
    pass(0.1);
    EXPECT_EQ(shown(), "");
}

TEST_F(CombatEffects, NoBarHangsOverTheGround) {
    left().accumulator = {1, 3};
    const qyHeroHud& hud = show->viewOf(left())->hud();
    show->died(left());
    // The bars may stay during the fall, so they are still there after one second and have to be
    // gone after six.
    pass(1);
    EXPECT_TRUE(hud.isVisible());
    pass(5);
    EXPECT_FALSE(hud.isVisible());
    show->revived(left());
    pass(0.1);
    EXPECT_TRUE(hud.isVisible());
}

TEST_F(CombatEffects, AgainstPlayersBothHalvesOfABarFollowAHealAcrossTheMiddle) {
    const auto team = qyCombatTest::readTeam("1@1");
    BattleOptions options;
    options.combatType = COMBAT_TYPE_ARENA;
    // A view that draws nothing: the bar under test is made by hand and needs only the hero. It is
    // declared before the duel, so it outlives it.
    BattleView nobody;
    Battle duel(qyCombatTest::createRecord(team, team, 1), options, nobody);
    duel.advance();
    qyHero& hero = *duel.getHeros(ForceType::Left).first();
    const auto hud = make<qyHeroHud>(hero);
    scene->addChild(hud);
    hero.maxHp = 100;
    // Health swings over the middle and back twice. At 75 of 100 the upper half holds 25 of its
    // 50, hence 50 percent, and at 20 it is empty. Going through the pair again shows that a heal
    // fills both halves anew.
    for (const auto& [hp, lower, upper] : {std::tuple(75, 99, 50), {20, 25, 0}, {75, 99, 50}, {20, 25, 0}}) {
        hero.curHp = hp;
        hud->triggerVisible();
        pass(0.3);
        std::vector<Progress*> fills;
        collect(*hud, fills);
        // Sorted by drawing order, which puts the lower half first whatever the order of the
        // children.
        std::ranges::sort(fills, {}, &Node::zOrder);
        ASSERT_THAT(fills, SizeIs(2));
        EXPECT_EQ(fills[0]->percent(), lower) << hp;
        EXPECT_EQ(fills[1]->percent(), upper) << hp;
    }
    // The scene would keep the bar beyond this test, while the hero it refers to dies with the
    // duel.
    hud->remove();
}

TEST_F(CombatEffects, AScarecrowStandsWhereItsUnitStoodAndFacesAsItDid) {
    battle->buffs.createBuff(&right(), left(), BUFF_TYPE_MISC_DAOCAOREN);
    pass(0.3);
    ASSERT_THAT(playing("buff_daocaoren"), SizeIs(1));
    EXPECT_THAT(placeOf(*playing("buff_daocaoren")[0]), IsAt(pointOf(left().position)));
    EXPECT_TRUE(isMirrored(*playing("buff_daocaoren")[0]));
    battle->buffs.removeHeroAllBuff(left());
    pass(0.1);
    EXPECT_THAT(playing("buff_daocaoren"), IsEmpty());
}

TEST_F(CombatEffects, AScarecrowNeverGivesWayToAnAura) {
    for (const auto buff : {BUFF_TYPE_MISC_BAOZOU, BUFF_TYPE_MISC_DAOCAOREN})
        battle->buffs.createBuff(&left(), left(), buff, 0.5, 0, 3);
    // Three looks, 1.1 s apart, would catch the two taking turns, as buffs that share a place do.
    for (int second = 0; second < 3; ++second) {
        pass(1.1);
        EXPECT_THAT(playing("buff_daocaoren"), SizeIs(1));
        EXPECT_THAT(playing("buff_baozou"), SizeIs(1));
    }
}

TEST_F(CombatEffects, OnlyJiangweiWearsTheDragonsHaloAndItFollowsHisBody) {
    battle->buffs.createBuff(&left(), left(), BUFF_TYPE_MISC_LONGYAN);
    EXPECT_THAT(playing("huanrao_blue"), IsEmpty());

    // Replacing the show leaves the old battle with a view that is gone, so the battle must be
    // made anew before anything advances it.
    show = std::make_unique<CombatShow>(1);
    scene->addChild(show->scene);
    const auto team = qyCombatTest::readTeam("2101@1");
    battle = std::make_unique<Battle>(qyCombatTest::createRecord(team, team, 1), BattleOptions{}, *show);
    battle->advance();
    battle->buffs.createBuff(&left(), left(), BUFF_TYPE_MISC_LONGYAN);
    left().look.scale = 2;
    pass(3);
    // pass() ends with a stage step, which moves the bones after the halo was placed. An update of
    // zero length sets it on the bone again without letting time go by.
    show->update(0);
    ASSERT_THAT(playing("huanrao_blue"), SizeIs(1));
    EXPECT_THAT(placeOf(*playing("huanrao_blue")[0]), IsAt(show->viewOf(left())->bonePlace("bone1")));
}

TEST_F(CombatEffects, BuffsInOnePlaceTakeTurnsAndALockOnLiesAtTheFeet) {
    for (const auto buff : {BUFF_TYPE_MISC_ZUZHOU, BUFF_TYPE_MISC_SUODING})
        battle->buffs.createBuff(&left(), right(), buff, 0.5, 0, 3);
    // Half a second puts each look in the middle of a turn, as the turns change every second. The
    // lock-on is first though it was created last.
    pass(0.5);
    for (const bool isLockOn : {true, false, true}) {
        ASSERT_THAT(playing("buff_suoding"), SizeIs(isLockOn ? 1 : 0));
        ASSERT_THAT(playing("buff_zuzhou"), SizeIs(isLockOn ? 0 : 1));
        if (isLockOn) {
            EXPECT_THAT(placeOf(*playing("buff_suoding")[0]), IsAt(pointOf(right().position) + Vec2{0, 20}));
        }
        pass(1);
    }
}

TEST_F(CombatEffects, TheSignOfAReturnEntersLoopsAndOutlastsItsBuffByItsExit) {
    battle->buffs.createBuff(&left(), left(), BUFF_TYPE_MISC_XIAHOUDUNSP);
    pass(0.1);
    ASSERT_THAT(playing("buff_bumie"), SizeIs(1));
    EXPECT_FALSE(playing("buff_bumie")[0]->current()->loop);
    // By now the entry has played once and the loop has taken over. After the removal a part that
    // does not loop must follow, still there at 0.2 s and gone a second later.
    pass(2);
    EXPECT_TRUE(playing("buff_bumie")[0]->current()->loop);
    battle->buffs.removeHeroBuffById(left(), BUFF_TYPE_MISC_XIAHOUDUNSP);
    pass(0.2);
    ASSERT_THAT(playing("buff_bumie"), SizeIs(1));
    EXPECT_FALSE(playing("buff_bumie")[0]->current()->loop);
    pass(1);
    EXPECT_THAT(playing("buff_bumie"), IsEmpty());
}

TEST_F(CombatEffects, NobodyIsLiftedAboveADarknessThatIsGoing) {
    show->darkened(left(), false);
    pass(0.5);
    // The darkness is only starting to fade when the unit is lifted, and a unit raised at that
    // point would stay above it needlessly.
    show->lightened();
    show->lifted(right());
    pass(0.5);
    EXPECT_LT(show->viewOf(right())->zOrder(), ZORDER_DARK);
}

TEST_F(CombatEffects, TheWordsOfABuffGoByItsSignAndMayComeLater) {
    // The gain of 50 on the left is not put into words. The loss of 0.2 on the right is, but only
    // after its delay of one second: nothing at 0.5 s, one word at 1.5 s.
    battle->buffs.createBuff(&left(), left(), BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0, 50, 2);
    battle->buffs.createBuff(&left(), right(), BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, -0.2, 0, 2, 1_s);
    pass(0.5);
    EXPECT_EQ(countWords(), 0);
    pass(1);
    EXPECT_EQ(countWords(), 1);
}

TEST_F(CombatEffects, AStateThatBouncesOffIsNotNamed) {
    for (const EStatus immunity :
         {EStatus::ImmuneDebuff, EStatus::ShedsDebuffs, EStatus::ShedsAllButDisarming}) {
        left().set(immunity);
        battle->buffs.createControlBuff(&right(), left(), BUFF_TYPE_CONTROL_CHENMO);
        pass(0.5);
        EXPECT_EQ(countWords(), 0) << static_cast<int>(immunity);
        left().set(immunity, false);
    }
    // The same buff without any immunity, after the same wait: it shows that the zeros above come
    // from the immunity and not from looking at the wrong time.
    battle->buffs.createControlBuff(&right(), left(), BUFF_TYPE_CONTROL_CHENMO);
    pass(0.5);
    EXPECT_EQ(countWords(), 1);
}

TEST_F(CombatEffects, TheShieldsOfATreasureLookLikeIt) {
    // A copy, as the battle that owns the record is replaced below.
    BattleInfo record = battle->record;
    record.SelfFormation.front().BattleGod = {
        .GodId = 2, .Energy = 100, .Power = 100, .SkillList = {{1, 201, 1}}};
    show = std::make_unique<CombatShow>(1);
    scene->addChild(show->scene);
    battle = std::make_unique<Battle>(record, BattleOptions{}, *show);
    while (!battle->leftPlayer.legend.execBigSkill()) battle->advance();
    while (battle->isLegendActing()) battle->advance();
    battle->buffs.createShield(&right(), right(), BUFF_TYPE_SHIELD_PHYSICMAGIC, 100);
    // The two units on the left wear the look of the treasure, whose skill has run by now. The
    // shield given to the right unit directly keeps the common look.
    EXPECT_THAT(playing("dun_xuanwupifeng"), SizeIs(2));
    EXPECT_THAT(playing("dun_gudingzhi"), SizeIs(1));
}

TEST_F(CombatEffects, AStanceChangesHowAUnitTakesBlowsAndRestsUntilItIsWeak) {
    left().idleSequence = "win";
    left().behitSequence = "block";
    qyHeroView& view = *show->viewOf(left());
    view.playBehit(false);
    EXPECT_EQ(view.anim().getCurSequenceName(), "block");
    left().maxHp = 100;
    // With a maximum of 100 the health is a percentage: at 30 the unit still rests in its stance,
    // at 29 it is weak, and weakness overrides the stance.
    for (const auto& [hp, rest] : {std::pair(30, "win"), {29, "weak"}}) {
        left().curHp = hp;
        EXPECT_EQ(view.getIdleWeakSequence(), rest);
    }
}

TEST_F(CombatEffects, WhoIsCalledBackStandsAsWellAsItIs) {
    const auto runUntil = [this](HeroState state) {
        // Stops after 90 ticks even if the state is never reached, so a failure shows in the
        // checks and not as a hang. It watches the unit in slot 1 only.
        for (int tick = 0; tick < 90 && left().state != state; ++tick) battle->advance();
        pass(0.1);
    };
    for (qyHero* hero : {&left(), &left(3)}) hero->addHp(nullptr, -hero->maxHp);
    runUntil(HeroState::Die);
    left().resurrect(nullptr, left().maxHp);
    // Called back with a single point, this one must stand weak, while its neighbour with full
    // health stands idle.
    left(3).resurrect(nullptr, 1);
    runUntil(HeroState::Fight);
    EXPECT_EQ(show->viewOf(left())->anim().skeleton()->current()->animation, "idle");
    EXPECT_EQ(show->viewOf(left(3))->anim().skeleton()->current()->animation, "weak");
}

TEST_F(CombatEffects, AtRestAFigureShowsHowItIs) {
    const auto pose = [this] {
        pass(0.05);
        return show->viewOf(left())->anim().skeleton()->current()->animation;
    };
    while (left().state != HeroState::Fight) battle->advance();
    pass(2);
    battle->buffs.createBuff(&right(), left(), BUFF_TYPE_CONTROL_HUNMI);
    EXPECT_EQ(pose(), "weak");
    battle->buffs.removeHeroAllBuff(left());
    EXPECT_EQ(pose(), "idle");
    // Changed without any event, so the resting figure has to notice the new sequence by itself
    // within the next frames.
    left().idleSequence = "idle2";
    EXPECT_EQ(pose(), "idle2");
}

TEST_F(CombatEffects, WhatRisesOverAUnitAtOnceIsReadOneByOne) {
    // Looks every 0.05 s for three seconds, gathers the texts it sees and compares the labels in
    // sight pair by pair. The set keeps a text once however often it is seen, so the count at the
    // end is that of different words.
    const auto expectToRead = [this](std::size_t count) {
        std::set<std::string> read;
        for (int moment = 0; moment < 60; ++moment) {
            pass(0.05);
            std::vector<Label*> labels;
            collect(*show->scene, labels);
            // Words that are fading are dropped, since nobody has to read them and they may
            // overlap.
            std::erase_if(labels, [](const Label* each) { return each->parent()->opacity() < 200; });
            for (const Label* one : labels) {
                read.insert(one->text());
                for (const Label* other : labels) {
                    // Heights are compared at the middle of the text, so that labels of different
                    // size are measured alike. Less than 28 apart counts as one lying on the
                    // other.
                    const auto middle = [](const Label* label) {
                        return label->toWorld({0, label->contentSize().height / 2}).y;
                    };
                    if (one == other) continue;
                    EXPECT_GE(std::abs(middle(one) - middle(other)), 28)
                        << one->text() << " on " << other->text();
                }
            }
        }
        EXPECT_THAT(read, SizeIs(count));
    };
    show->bubble(left(), ECombatBubble::PropertyUp);
    show->hpChanged(left(), 42, {});
    show->hpChanged(left(), 96, {});
    show->bubble(left(), ECombatBubble::MaxHpUp);
    battle->buffs.createBuff(&right(), right(), BUFF_TYPE_MISC_YANMIE);  // has no words
    // Two bubbles and the two numbers 42 and 96. The buff on the other unit must not add a fifth.
    expectToRead(4);

    // Both looks of a damage number are tried, as a critical hit must leave room for the bubble
    // just as a common one does.
    for (const bool critical : {false, true}) {
        show->hpChanged(right(), -13472, {.critical = critical});
        show->bubble(right(), ECombatBubble::MpDown);
        expectToRead(2);
    }
}

}  // namespace
