/*
 * Checks the pool of skeleton animations, the hero figure that draws from it, and the shaking
 * battlefield. An animation counts as in use while it hangs in a scene and is free again once
 * detached, so the tests attach and detach nodes and watch the count. The pool and the shake
 * setting outlast a test and are restored afterwards.
 */
#include "engine/Action.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamecore/show/qyUIAnimation.h"
#include "tests/Warnings.h"
#include "tests/engine/StageFixture.h"
#include "tests/gamecore/DesignData.h"

using namespace engine;

namespace {

class ShowTest : public StageTest {
protected:
    ShowTest() { loadDesignData(); }
    ~ShowTest() override { clearSkeletonPoolAnimation(); }
};

TEST_F(ShowTest, PoolHandsOutWhatCameBack) {
    const auto first = createPooledAnimation("animation/effect/a/a");
    scene->addChild(first);
    const auto second = createPooledAnimation("animation/effect/a/a");
    EXPECT_NE(first, second) << "one is on the screen";
    // Two were handed out, but only the first has a parent.
    EXPECT_EQ(countPooledInUse(), 1);

    // Leaves traces of every kind, looks, place and a running action, which the next user must not
    // inherit.
    first->setOpacity(9);
    first->setPosition(5, 5);
    first->run(moveBy(1, {50, 0}));
    first->detach();
    const auto again = createPooledAnimation("animation/effect/a/a");
    EXPECT_EQ(again, first);
    EXPECT_EQ(again->opacity(), 255);
    scene->addChild(again);
    stage.step(0.5);
    // The old action would have moved it by 25 after this half second.
    EXPECT_EQ(again->position(), Vec2()) << "nobody's actions go on";

    // Clearing the pool must not tear an animation out of the scene that shows it.
    clearSkeletonPoolAnimation();
    EXPECT_EQ(again->parent(), scene.get()) << "stays where it is seen";
}

TEST_F(ShowTest, FigureChangesOnlyWithItsHero) {
    auto figure = make<qyUIAnimation>();
    scene->addChild(figure);
    EXPECT_TRUE(figure->refreshHeroTemplateId(1001));
    figure->setAnimation("skill1", false);
    // False means that nothing was changed, so the running skill1 isn't started over.
    EXPECT_FALSE(figure->refreshHeroTemplateId(1001));
    EXPECT_EQ(figure->getCurSequenceName(), "skill1") << "plays on";
    EXPECT_FALSE(figure->isComplete());
    stage.step(figure->getAnimDuration("skill1") + 0.1);
    EXPECT_TRUE(figure->isComplete());

    EXPECT_TRUE(figure->refreshHeroTemplateId(1));
    figure->playAnimationOnce("show", "idle");
    stage.step(figure->getAnimDuration("show") + 0.1);
    EXPECT_EQ(figure->skeleton()->current()->animation, "idle");
    // The figure has shown two heroes, yet one animation is in use: the first went back when the
    // hero changed.
    EXPECT_EQ(countPooledInUse(), 1);
    figure->free();
    EXPECT_EQ(countPooledInUse(), 0);
    // Freeing also forgets the hero, or the same id would count as no change and nothing would
    // appear.
    EXPECT_TRUE(figure->refreshHeroTemplateId(1)) << "comes back after it was freed";
}

TEST_F(ShowTest, BattlefieldShakesAndComesToRest) {
    expectWarning("invalid sceneId: 99");
    auto field = make<qyCombatScene>();
    field->load(1);
    const auto watched = field->getShakeList();
    ASSERT_FALSE(watched.empty());
    qyCameraShake shake;
    shake.setWatchNode(watched);
    shake.shake();
    shake.update(0.1);
    EXPECT_NE(watched.front().node->position(), watched.front().initPos);
    // After the shake the picture has to be exactly where it began, or the scenery would drift a
    // little with each one.
    shake.update(1);
    EXPECT_EQ(watched.front().node->position(), watched.front().initPos);

    shake.setEnable(false);
    shake.shake();
    shake.update(0.1);
    EXPECT_EQ(watched.front().node->position(), watched.front().initPos);

    field->load(99);
    EXPECT_TRUE(field->children().empty());
    EXPECT_TRUE(field->getShakeList().empty());
    // The setting holds for every shake, so it is put back for the tests that follow.
    shake.setEnable(true);
}

}  // namespace
