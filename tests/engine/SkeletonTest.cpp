/*
 * Tests skeletons from both ends. The first half plays named animations and watches tracks,
 * durations and bones as time advances; the second reads small JSON texts and asks for poses at
 * given times. Skeletons that stand in for a missing animation answer to whatever name they are
 * asked for, while a file that was read knows only what it lists. Damaged input has to give a
 * warning and a usable result, not a failure.
 */
#include <gmock/gmock.h>

#include "engine/Skeleton.h"
#include "engine/draw/SkeletonData.h"
#include "tests/Warnings.h"

using namespace engine;

namespace {
const std::string kHero = "animation/hero/character_hubenjun/character_hubenjun";
}

TEST(Skeleton, PlaysOneAfterTheOther) {
    Skeleton hero(kHero);
    const double attack = hero.duration("phyattack"), idle = hero.duration("idle");
    ASSERT_GT(attack, 0);
    ASSERT_GT(idle, 0);

    Track* first = hero.play("phyattack", false);
    ASSERT_NE(first, nullptr);
    EXPECT_DOUBLE_EQ(first->end, attack);
    Track* second = hero.queue("idle", true);
    // Stops 0.1 short of the end. The next 0.3 finishes the attack and leaves 0.2 for the queued
    // track.
    hero.advance(attack - 0.1);
    EXPECT_EQ(hero.current(), first);
    EXPECT_FALSE(first->completed);
    hero.advance(0.3);
    EXPECT_EQ(hero.current(), second);
    EXPECT_NEAR(second->time, 0.2, 1e-9) << "time left over goes on";
    // Ten whole rounds bring a looping track back to the same time, but mark it as completed.
    hero.advance(10 * idle);
    EXPECT_NEAR(second->time, 0.2, 1e-6) << "loops";
    EXPECT_TRUE(second->completed) << "once through";

    Track* last = hero.play("die", false);
    hero.advance(100);
    EXPECT_TRUE(last->completed);
    // A track that doesn't loop stays current after its end, so the last pose remains until the
    // tracks are cleared or replaced.
    EXPECT_EQ(hero.current(), last) << "lies there";
    hero.clearTracks();
    EXPECT_EQ(hero.current(), nullptr);
    // Advancing with no track must do no harm.
    hero.advance(1);
}

TEST(Skeleton, KeepsItsPace) {
    Skeleton hero(kHero);
    hero.setSpeed(2);
    Track* track = hero.play("idle", false);
    track->speed = 0.5;
    track->time = 0.3;
    // Both speeds multiply: 0.3 + 0.4 * 2 * 0.5 = 0.7.
    hero.advance(0.4);
    EXPECT_NEAR(track->time, 0.7, 1e-9);
}

TEST(Skeleton, TellsWhenABlowFalls) {
    Skeleton hero(kHero);
    EXPECT_GT(hero.strikeTime("phyattack"), 0);
    EXPECT_LT(hero.strikeTime("phyattack"), hero.duration("phyattack"));
    // Zero means that the animation has no blow, so callers can't take it for a moment in time.
    EXPECT_EQ(hero.strikeTime("idle"), 0);
}

TEST(Skeleton, StandInsKnowWhatTheGameAsksFor) {
    Skeleton hero(kHero);
    for (const char* animation : {"idle", "show", "skill1", "skill4_2", "relive", "anything"})
        EXPECT_GT(hero.duration(animation), 0) << animation;
    // A numbered variant lasts as long as the animation it belongs to.
    EXPECT_EQ(hero.duration("skill1_2"), hero.duration("skill1"));
    for (const char* bone : {"root", "fxdummy_behit", "fxdummy_attack", "fxdummy_headhud", "fxdummy_headbuff",
                             "bone1", "bone19", "bone40"})
        EXPECT_TRUE(hero.bone(bone)) << bone;
    EXPECT_GT(hero.bone("fxdummy_headhud")->world.y, hero.bone("fxdummy_behit")->world.y);
    EXPECT_FALSE(hero.bone("tail"));

    Skeleton draw("scene/scene_chouka/scene_chouka");
    EXPECT_DOUBLE_EQ(draw.duration("animation2"), 4) << "as the table says";
}

// Windows are carried by these bones, so they must come to rest where the windows belong.
TEST(Skeleton, WindowFadesEndAtTheOrigin) {
    Skeleton fade("animation/effect/peijingxiaoguo/peijingxiaoguo");
    Track* track = fade.play("animation_01", false);
    fade.advance(1.0 / 30);
    EXPECT_NE(fade.bone("06")->world, Vec2{}) << "on the way";
    // This goes past the end by the thirtieth already played. As the track doesn't loop, it holds
    // its last pose.
    fade.advance(track->end);
    for (const char* bone : {"00", "01", "02", "03", "04", "05", "06", "11", "12", "13"})
        EXPECT_EQ(fade.bone(bone)->world, Vec2{}) << bone;
}

class SkeletonFile : public testing::Test {
protected:
    // Key times are fractions of the motion's length, not seconds: with "seconds" at 2, the key at
    // 0.5 falls at one second. Bones are numbered in the order they stand here, so the arm is 1. A
    // motion given as a string is another name for an existing one.
    static constexpr std::string_view kArm = R"({
        "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "at": [10, 0], "turn": 90}, {"name": "hand", "parent": "arm", "at": [5, 0]}],
        "animations": {"lift": {"seconds": 2, "arm": {"turn": [[0, 0], [0.5, -90]], "move": [[0, 0, 0], [1, 0, 8]]}}, "again": "lift"}})";
};

TEST_F(SkeletonFile, MovesBonesBetweenKeys) {
    const SkeletonData data = readSkeleton(kArm, "arm");
    const Motion* lift = data.motion("lift");
    ASSERT_NE(lift, nullptr);
    EXPECT_EQ(data.motion("drop"), nullptr) << "real files know only their own";
    EXPECT_EQ(data.motion("again")->seconds, 2);
    // Half a second is halfway to the key at one second, hence half of -90. The bone's own turn of
    // 90 is not included in the pose.
    EXPECT_FLOAT_EQ(data.pose(*lift, 0.5)[1].turn, -45);
    EXPECT_FLOAT_EQ(data.pose(*lift, 1.7)[1].turn, -90) << "the last key holds";
    EXPECT_FLOAT_EQ(data.pose(*lift, 2)[1].move.y, 8);
}

TEST_F(SkeletonFile, SurvivesDamage) {
    expectWarning("Skeleton cut off");
    expectWarning("Skeleton odd: no bone");
    // Every cut leaves broken JSON, beginning with an empty text. Reading must come back from each
    // one.
    for (std::size_t length = 0; length < kArm.size(); length += 7)
        readSkeleton(kArm.substr(0, length), "cut off");
    const SkeletonData odd = readSkeleton(
        R"({"bones": [{"parent": "nobody"}, 7, {"name": "b", "parent": "later"}], "parts": [{"bone": "gone"}],
        "animations": {"a": {"seconds": -1, "ghost": {"turn": [[1], "x", [0, 5]]}, "b": 3}, "c": "nothing"}})",
        "odd");
    // The bare 7 still takes up a place, so the numbers of the bones after it don't shift.
    ASSERT_EQ(odd.bones.size(), 3u);
    // A parent never stands later than its bone, even when the named one doesn't exist. Positions
    // can then be worked out in one pass from front to back.
    for (std::size_t i = 0; i < odd.bones.size(); ++i) EXPECT_LE(odd.bones[i].parent, i);
    EXPECT_EQ(odd.pose(*odd.motion("a"), 0.5).size(), 3u);
}

TEST_F(SkeletonFile, PlaysOtherFilesAsPiecesOnlyInTheirTime) {
    expectWarning("Skeleton two");
    const SkeletonData piece = readSkeleton(R"({"like": "shock"})", "one");
    const SkeletonData whole =
        readSkeleton(R"({"bones": [{"name": "root"}], "animations": {"a": {"seconds": 4}},
        "pieces": [{"file": "shock", "plays": [[1, 30, 0]]}, {"file": "none", "plays": [[0, 0, 0]]}]})",
                     "two");
    ASSERT_EQ(piece.parts.size(), 1u);
    // The unknown file adds a warning but no part.
    ASSERT_EQ(whole.parts.size(), 1u);
    const auto poseAt = [&](double time) { return whole.pose(*whole.motion("a"), time); };
    // The piece starts one second into the whole, so 1.2 here is 0.2 in its own time.
    EXPECT_NEAR(poseAt(1.2)[whole.parts[0].bone].scale.x,
                piece.pose(*piece.motion("animation"), 0.2)[piece.parts[0].bone].scale.x, 1e-4);
    // The piece hangs on a bone added after the root, placed at the (30, 0) given in "plays".
    constexpr std::size_t kHolder = 1;
    EXPECT_EQ(whole.bones[kHolder].at, (Vec2{30, 0}));
    // Before its start and after its own end the piece is hidden by its holder, though the whole
    // runs on to 4.
    for (const auto& [time, shown] : {std::pair{0.9, 0}, {1.2, 1}, {3.0, 0}})
        EXPECT_EQ(poseAt(time)[kHolder].shown, shown) << time;
}
