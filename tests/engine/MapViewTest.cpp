/*
 * Drives a map by touches, wheel turns and direct calls on the running stage, then asks which map
 * point lies under a screen point. Comparing that point before and after a gesture tells whether
 * the map zoomed around it or slid. The view of 400 by 200 looks at a map of 2000 by 1000, with
 * the zoom held between 0.25 and 1.
 */
#include "engine/MapView.h"
#include "engine/Wheel.h"
#include "tests/engine/StageFixture.h"

using namespace engine;

namespace {

struct MapViewTest : StageTest {
    Vec2 under(Vec2 screen) const { return map->container()->toLocal(screen); }
    MapView* map = addNew<MapView>(*scene, Size{400, 200}, Size{2000, 1000}, 0.25F, 1);
};

TEST_F(MapViewTest, TwoFingersZoomAroundTheirMiddle) {
    map->centreOn({1000, 500});
    const Vec2 between = under({150, 100});
    stage.touch(TouchPhase::Began, {100, 100});
    stage.touch(TouchPhase::Began, {300, 100}, 1);
    // The fingers come from 200 apart to 100, which halves the zoom from 1 to 0.5. Their middle is
    // now (150, 100), and the map point there stays put.
    stage.touch(TouchPhase::Moved, {200, 100}, 1);
    stage.touch(TouchPhase::Ended, {200, 100}, 1);
    stage.touch(TouchPhase::Ended, {100, 100});
    EXPECT_FLOAT_EQ(map->zoom(), 0.5);
    EXPECT_EQ(under({150, 100}), between);

    // The first move only turns the touch into a drag. The map slides by the second, (-20, -10),
    // which takes the point from (150, 100) to (130, 90).
    drag({{200, 100}, {170, 70}, {150, 60}});
    EXPECT_FLOAT_EQ(map->zoom(), 0.5) << "one finger only moves it";
    EXPECT_EQ(under({130, 90}), between);
}

TEST_F(MapViewTest, OnlyATapPicks) {
    std::vector<Vec2> picked;
    map->onPick([&](Vec2 point) { picked.push_back(point); });
    map->flyTo({1000, 500}, 0.5, 0.5);
    for (int frame = 0; frame < 20; ++frame) stage.step(1.0 / 30);
    // The tap is 100 right of the centre, which is 200 on the map at zoom 0.5, hence 1200.
    tap({300, 100});
    stage.touch(TouchPhase::Began, {100, 100});
    stage.touch(TouchPhase::Began, {300, 100}, 1);
    stage.touch(TouchPhase::Moved, {270, 100}, 1);
    stage.touch(TouchPhase::Ended, {270, 100}, 1);
    stage.touch(TouchPhase::Ended, {100, 100});
    // Ends where it began, but strays too far on the way to count as a tap.
    drag({{200, 100}, {150, 100}, {100, 100}, {200, 100}});
    EXPECT_THAT(picked, testing::ElementsAre(Vec2{1200, 500}));
    EXPECT_NE(under({200, 100}), (Vec2{1000, 500})) << "it still moves";
}

TEST_F(MapViewTest, TheWheelZoomsAMapAndScrollsAListUnlessTheyAreCovered) {
    map->centreOn({1000, 500});
    const Vec2 pointed = under({100, 50});
    turnWheel({100, 50}, -2);
    EXPECT_LT(map->zoom(), 0.9);
    EXPECT_NEAR(under({100, 50}).x, pointed.x, 0.01);

    auto* list = addNew<ScrollView>(*scene, Size{400, 200});
    list->container()->setContentSize({400, 1000});
    list->scrollToTop();
    turnWheel({100, 50}, -1);
    const Vec2 scrolled = list->contentOffset();
    EXPECT_GT(scrolled.y, list->minimumOffset().y);
    addNew<Node>(*scene)->setTouchBarrier(true);
    turnWheel({100, 50}, -1);
    EXPECT_EQ(list->contentOffset(), scrolled);
}

TEST_F(MapViewTest, NeverShowsWhatLiesBeyondTheMap) {
    map->centreOn({2000, 0});
    EXPECT_EQ(under({400, 0}), (Vec2{2000, 0}));
    // At 0.25 the map is 500 by 250, still larger than the view, so its corner can stay in place.
    map->setZoom(0);
    EXPECT_FLOAT_EQ(map->zoom(), 0.25);
    EXPECT_EQ(under({400, 0}), (Vec2{2000, 0}));
    map->setZoom(7);
    EXPECT_FLOAT_EQ(map->zoom(), 1);
}

}  // namespace
