/*
 * Runs battles against a CombatShow on a test stage and checks what the player would see. The
 * rules advance through a BattlePump, the show follows them, and the stage then plays the
 * movements; watch() keeps these three in step. Other tests drive a skill by hand to see whether
 * the scenery shakes, or ask the preloader what it would fetch for a hero. The animation pool and
 * the camera shake setting are shared between tests, so they are put back at the end.
 */
#include "battle/BattleLog.h"
#include "battle/BattlePump.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/qyCombatTest.h"
#include "engine/Preload.h"
#include "gamecore/show/CombatShow.h"
#include "gamecore/show/qyCombatPreLoad.h"
#include "gamecore/show/qyHeroYanwu.h"
#include "tables/combat/qyAvatarSoundTable.h"
#include "tables/combat/qyEffectTable.h"
#include "tables/hero/qyAvatarTable.h"
#include "tests/engine/StageFixture.h"
#include "tests/gamecore/DesignData.h"

namespace {

class CombatShowTest : public StageTest {
protected:
    CombatShowTest() { loadDesignData(); }
    // Pooled animations outlive the show that used them, so they are cleared here and the next
    // test starts with none.
    ~CombatShowTest() override { clearSkeletonPoolAnimation(); }

    static BattleInfo record(std::int64_t seed) {
        const auto team = [](const char* units) { return qyCombatTest::readTeam(units); };
        BattleInfo info = qyCombatTest::createRecord(team("1001,5,1,1,1001"), team("1,1,5,5,1001"), 2);
        // The seed is all that differs between two records made here, so a test can name the
        // battle it wants by a number.
        info.RandomSeed = seed;
        return info;
    }
    static BattleOptions options() {
        BattleOptions how;
        how.autoCombat = true;
        return how;
    }
    /// Watches a battle for some seconds, or to its end.
    void watch(Battle& battle, CombatShow& show, double seconds) {
        constexpr double kFrame = 1.0 / 30;
        BattlePump pump(battle);
        // Time counts from zero at each call, so repeated calls carry a battle onward. With 0
        // seconds not a single frame runs, and a finished battle ends the loop early.
        for (double time = 0; time < seconds && !battle.isFinished(); time += kFrame) {
            pump.frame(kFrame);
            show.update(kFrame);
            stage.step(kFrame);
        }
    }
};

TEST_F(CombatShowTest, LeavesNothingBehindWheneverItEnds) {
    // The moments run from 0 s, before the first frame, to 29.7 s in steps of 2.7 s, each in a
    // battle with its own seed, so that the show is cut off in different situations.
    for (int i = 0; i < 12; ++i) {
        auto show = std::make_unique<CombatShow>(1);
        scene->addChild(show->scene);
        auto battle = std::make_unique<Battle>(record(i), options(), *show);
        watch(*battle, *show, i * 2.7);
        // A weak pointer doesn't keep the field alive, so its expiry shows that neither the scene
        // nor a running action still holds it.
        const std::weak_ptr<engine::Node> field = show->scene;
        show.reset();
        battle.reset();
        EXPECT_TRUE(field.expired());
        EXPECT_TRUE(scene->children().empty());
        EXPECT_EQ(countPooledInUse(), 0) << "left after " << i * 2.7 << " s";
        // Lets a second pass without the show, in which a leftover action would run against
        // objects that are gone.
        stage.step(1);
    }
}

TEST_F(CombatShowTest, DustStartsAnewWithEveryMove) {
    const auto dust = std::make_shared<qyHeroYanwu>();
    // The cast to a reference throws if the first child is no skeleton, so the test can't go on
    // with the wrong node.
    auto& skeleton = dynamic_cast<engine::Skeleton&>(*dust->children().at(0));
    EXPECT_FALSE(dust->isVisible());

    dust->playRunYanwu();
    ASSERT_TRUE(skeleton.current());
    // The time is moved by hand to have something other than 0 to lose; otherwise the check for 0
    // below would pass even if the animation simply went on.
    skeleton.current()->time = 0.3;
    dust->stop();
    EXPECT_FALSE(dust->isVisible());

    dust->playMoveYanwu();
    EXPECT_TRUE(dust->isVisible());
    EXPECT_EQ(skeleton.current()->animation, "move");
    EXPECT_EQ(skeleton.current()->time, 0);
    EXPECT_TRUE(skeleton.current()->loop);
}

TEST_F(CombatShowTest, ShowsWhereTheRulesPutEverybody) {
    CombatShow show(1);
    scene->addChild(show.scene);
    Battle battle(record(3), options(), show);
    // The 1000 s are only an upper bound, since watch() returns when the battle is finished.
    watch(battle, show, 1000);
    ASSERT_TRUE(battle.isFinished());
    // Three more seconds for show and stage alone. The rules stand still meanwhile, so the views
    // can finish their way to where the heroes ended up.
    for (int i = 0; i < 30; ++i) {
        show.update(0.1);
        stage.step(0.1);
    }
    for (const qyHero* hero : battle.getAllHeros()) {
        const qyHeroView* unit = show.viewOf(*hero);
        ASSERT_TRUE(unit) << hero->describe();
        EXPECT_NEAR(unit->position().x, hero->position.x, 1) << hero->describe();
        EXPECT_NEAR(unit->position().y, hero->position.y, 1) << hero->describe();
    }
}

// Each call of isShaken() fights a new battle with the same seed, so the setting alone makes the
// difference.
TEST_F(CombatShowTest, ATreasureShakesTheSceneryUnlessThePlayerHasSaidNoInAnEarlierBattle) {
    const auto isShaken = [this] {
        BattleInfo info = record(3);
        info.SelfFormation.front().BattleGod = {
            .GodId = 5, .Energy = 100, .Power = 100, .SkillList = {{1, 501, 1}}};
        CombatShow show(1);
        scene->addChild(show.scene);
        Battle battle(info, {}, show);
        // Short steps, because the treasure's skill can't be set off at once: the loop below tries
        // again after each 0.1 s until execBigSkill() agrees.
        const auto step = [&] { watch(battle, show, 0.1); };
        while (!battle.leftPlayer.legend.execBigSkill()) step();
        const auto& [picture, restingPlace] = show.scene->getShakeList().front();
        bool hasMoved = false;
        // One displaced sample is enough and is remembered, since a shaking picture may be back at
        // its resting place when the next sample is taken.
        for (; battle.isLegendActing(); step()) hasMoved = hasMoved || picture->position() != restingPlace;
        return hasMoved;
    };
    EXPECT_TRUE(isShaken());
    // Set through a temporary object, yet it holds for the shake of the battle that follows: the
    // setting is shared by all instances. That is also why it is switched on again at the end.
    qyCameraShake().setEnable(false);
    EXPECT_FALSE(isShaken());
    qyCameraShake().setEnable(true);
}

/// LiubeiSP, nearly beaten, draws all eyes on himself before he strikes.
TEST_F(CombatShowTest, ATauntShakesNoScenery) {
    const auto team = [](const char* units) { return qyCombatTest::readTeam(units); };
    CombatShow show(1);
    scene->addChild(show.scene);
    Battle battle(qyCombatTest::createRecord(team("2117"), team("1"), 2), {}, show);
    battle.round.suspended = true;
    while (battle.round.getCurRound() < 1) watch(battle, show, 0.1);

    qyHero& liubei = *battle.getHeros(ForceType::Left).first();
    // Brings about the state in which this skill taunts, without having to fight for it.
    liubei.curHp = 1;
    liubei.skill(0)->execSkill();
    const auto& [picture, restingPlace] = show.scene->getShakeList().front();
    for (; liubei.skill(0)->isActioning(); watch(battle, show, 0.1))
        EXPECT_EQ(picture->position(), restingPlace);
    // Proves that the taunt took place; scenery that rests because the skill did nothing would
    // pass the loop above as well.
    EXPECT_TRUE(liubei.has(BUFF_TYPE_MISC_SHENEN));
}

TEST_F(CombatShowTest, LoadsTheSoundsAndEveryPictureOfAnUltimateAheadAndNoneTwice) {
    // The plain base class is enough of a view, as this test needs the heroes but no picture of
    // them.
    BattleView nobody;
    Battle battle(record(3), options(), nobody);
    battle.advance();
    const qyHero& hero = *battle.getHeros(ForceType::Left).first();
    qyCombatPreLoad preload;
    preload.add(hero);
    const auto tasks = preload.taskList();
    preload.add(hero);
    // Adding the same hero a second time must leave the list as it was, which is how the test sees
    // that nothing is loaded twice.
    EXPECT_EQ(preload.taskList(), tasks);

    const auto pictures = engine::skeletonPictures(
        g_EffectTable.getRecord(hero.bigSkill->skillRecord->riseEffectId)->skeletonPath);
    ASSERT_FALSE(pictures.empty());
    for (const std::string& picture : pictures)
        EXPECT_GT(std::ranges::count(tasks, picture, &qyCombatPreLoad::Task::path), 0) << picture;

    // The sound hangs on the look and not on the hero: the avatar id leads to a template id, and
    // that to the attack sound at index 0.
    const int look = g_AvatarTable.getRecord(hero.avatarId)->templateId;
    const std::string& blow = g_AvatarSoundTable.getAttackSoundRecord(look, 0)->attackSound;
    EXPECT_EQ(std::ranges::count(preload.soundsLeft(), blow), 1) << blow;
}

}  // namespace
