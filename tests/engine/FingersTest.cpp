/*
 * Sends touches of up to three fingers to the stage and records in taps which controls were
 * tapped. A finger that stays down too long only rests and gives no tap, while one that moves may
 * drag a list or a map. The tests mix such fingers in different orders and check that none spoils
 * what another does. Time passes only through wait(), so each test decides who rests.
 */
#include "engine/Control.h"
#include "engine/MapView.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

/// Two buttons of 100 points, at 0 and at 400.
struct FingersTest : StageTest {
    FingersTest() {
        for (const auto& [name, x] : {std::pair("left", 0.0F), {"right", 400.0F}}) {
            auto* button = addNew<Control>(*scene);
            button->setContentSize({100, 100});
            button->setPosition(x, 0);
            // The name is a pointer to a literal, so the copy in the callback outlives the loop.
            button->onTap([this, name] { taps.emplace_back(name); });
        }
    }
    void down(FingerId finger, Vec2 place) { stage.touch(TouchPhase::Began, place, finger); }
    void move(FingerId finger, Vec2 place) { stage.touch(TouchPhase::Moved, place, finger); }
    void lift(FingerId finger, Vec2 place) { stage.touch(TouchPhase::Ended, place, finger); }
    void wait(double seconds) {
        for (; seconds > 0; seconds -= 0.05) stage.step(0.05);
    }
    /// A list that a finger has begun to scroll.
    ScrollView* draggedList() {
        // The content is 700 points taller than the view, which leaves room to scroll. Finger 1
        // stays down 30 points above its start, so a later move to 80 scrolls by another 50; the
        // caller has to lift it.
        auto* list = addNew<ScrollView>(*scene, Size{100, 300});
        list->setPosition(700, 0);
        list->container()->setContentSize({100, 1000});
        list->scrollToTop();
        down(1, kOnList);
        move(1, kOnList + Vec2{0, 30});
        return list;
    }
    static constexpr Vec2 kLeft{50, 50}, kRight{450, 50}, kOnList{750, 50};
    std::vector<std::string> taps;
};

TEST_F(FingersTest, OneThatRestsLeavesTheGameToTheOthers) {
    // The resting finger lies left of x 0, on a button, and away from both buttons. Even on the
    // button it adds no tap when lifted.
    for (const Vec2 resting : {Vec2{-20, 50}, kLeft, Vec2{1200, 600}}) {
        taps.clear();
        down(1, resting);
        wait(2);
        for (int times = 0; times < 2; ++times) down(2, kRight), lift(2, kRight);
        lift(1, resting);
        EXPECT_THAT(taps, ElementsAre("right", "right")) << resting.x;
    }
}

TEST_F(FingersTest, APalmThatComesSecondAndStaysDoesToo) {
    down(1, kRight);
    down(2, kLeft);
    lift(1, kRight);
    // Finger 2 landed during the first tap and now rests past the time of a tap, so lifting it at
    // the end counts for nothing.
    wait(2);
    down(1, kRight);
    lift(1, kRight);
    lift(2, kLeft);
    EXPECT_THAT(taps, ElementsAre("right", "right"));
}

TEST_F(FingersTest, TapsOfTwoAtOnceBothCountWhoeverLiftsFirst) {
    for (const auto& [first, second] : {std::pair(1, 2), {2, 1}}) {
        taps.clear();
        down(1, kLeft);
        down(2, kRight);
        wait(0.1);
        lift(first, first == 1 ? kLeft : kRight);
        lift(second, second == 1 ? kLeft : kRight);
        // Taps count in the order in which the fingers came down. When finger 2 lifts first, its
        // tap waits until finger 1 has lifted too.
        EXPECT_THAT(taps, ElementsAre("left", "right")) << first;
    }
    taps.clear();
    down(1, kLeft);
    down(2, kRight);
    lift(2, kRight);
    // Waiting settles the matter without a lift: finger 1 can no longer be a tap, so the tap on
    // the right goes through.
    wait(1);
    EXPECT_THAT(taps, ElementsAre("right")) << "the first only came to rest";
    lift(1, kLeft);
    EXPECT_EQ(taps.size(), 1U);
}

TEST_F(FingersTest, TheTapOfASecondMeetsNothingThatTheFirstHasBroughtUp) {
    auto* opener = addNew<Control>(*scene);
    opener->setContentSize({100, 100});
    opener->setPosition(700, 0);
    opener->onTap([this] {
        auto* buy = addNew<Control>(*scene);
        // Wide enough to lie over both buttons, where fingers 2 and 3 are already down when it
        // appears.
        buy->setContentSize({500, 100});
        buy->onTap([this] { taps.emplace_back("buy"); });
    });
    down(1, kOnList);
    down(2, kRight);
    down(3, kLeft);
    // This tap has to wait for finger 1, whose own tap then brings up the new control. Neither
    // that control nor the button beneath may take it.
    lift(2, kRight);
    lift(1, kOnList);
    lift(3, kLeft);
    EXPECT_THAT(taps, IsEmpty()) << "nobody has seen it";
    down(2, kRight);
    lift(2, kRight);
    EXPECT_THAT(taps, ElementsAre("buy"));
}

TEST_F(FingersTest, ASecondOneDoesNotEndADrag) {
    ScrollView* list = draggedList();
    down(2, kLeft);
    wait(0.8);
    const float before = list->contentOffset().y;
    move(1, kOnList + Vec2{0, 80});
    // Finger 1 went from 30 to 80, so the list follows by 50 although finger 2 has rested
    // meanwhile.
    EXPECT_FLOAT_EQ(list->contentOffset().y, before + 50);
    lift(1, kOnList + Vec2{0, 80});
    lift(2, kLeft);
    EXPECT_THAT(taps, IsEmpty());
}

TEST_F(FingersTest, WhileOneDragsAnotherMayTapElsewhere) {
    ScrollView* list = draggedList();
    // The row fills the list, so a second finger there would hit it; while the list is dragged
    // that tap is ignored, and only the one on the right button counts.
    auto* row = addNew<Control>(*list->container());
    row->setContentSize({100, 1000});
    row->onTap([this] { taps.emplace_back("row"); });
    for (const Vec2 place : {kRight, kOnList}) down(2, place), lift(2, place);
    EXPECT_THAT(taps, ElementsAre("right"));
    const float before = list->contentOffset().y;
    move(1, kOnList + Vec2{0, 80});
    EXPECT_FLOAT_EQ(list->contentOffset().y, before + 50);
    wait(0.8);
    lift(1, kOnList + Vec2{0, 80});
    EXPECT_EQ(taps.size(), 1U);
}

TEST_F(FingersTest, OneThatRestedMayDrag) {
    ScrollView* list = draggedList();
    wait(2);
    down(2, kLeft);
    lift(2, kLeft);
    EXPECT_THAT(taps, ElementsAre("left"));
    const float before = list->contentOffset().y;
    move(1, kOnList + Vec2{0, 80});
    move(1, kOnList + Vec2{0, 100});
    lift(1, kOnList + Vec2{0, 100});
    // Only the direction is checked, not the distance.
    EXPECT_GT(list->contentOffset().y, before);
}

TEST_F(FingersTest, OnAMapOneThatRestsIsNoHalfOfAPinch) {
    auto* map = addNew<MapView>(*scene, Size{600, 200}, Size{2000, 1000}, 0.25F, 2);
    std::vector<Vec2> picked;
    map->onPick([&](Vec2 point) { picked.push_back(point); });
    down(1, kLeft);
    wait(1);
    // Finger 1 has rested for a second, so finger 2 acts alone: its tap picks a point and its drag
    // moves the map without zooming.
    down(2, kRight);
    lift(2, kRight);
    EXPECT_EQ(picked.size(), 1U);
    const Vec2 before = map->contentOffset();
    down(2, kRight);
    for (const float way : {30, 60, 90}) move(2, kRight - Vec2{way, 0});
    EXPECT_EQ(map->zoom(), 1);
    EXPECT_LT(map->contentOffset().x, before.x);
    // As soon as the rested finger moves as well, the two make a pinch, and lifting them picks
    // nothing.
    move(1, kLeft + Vec2{0, 100});
    EXPECT_NE(map->zoom(), 1) << "now both move";
    lift(1, kLeft);
    lift(2, kRight);
    EXPECT_EQ(picked.size(), 1U);

    down(1, kLeft);
    down(2, kRight);
    lift(1, kLeft);
    lift(2, kRight);
    // One pick from before and one for each of these two quick taps.
    EXPECT_EQ(picked.size(), 3U) << "two taps are no pinch";
}

}  // namespace
