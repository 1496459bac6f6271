#include "engine/MapView.h"
#include "tests/engine/StageFixture.h"

using namespace engine;

namespace {

struct MapViewTest : StageTest {
    Vec2 under(Vec2 screen) const { return map->container()->toLocal(screen); }
    MapView* map = addNew<MapView>(*scene, Size{400, 200}, Size{2000, 1000}, 0.25F, 1);
};

TEST_F(MapViewTest, TwoFingersZoomAroundTheirMiddle) {
    map->centreOn({1000, 500});
    stage.touch(TouchPhase::Began, {100, 100});
    stage.touchSecond(Vec2{300, 100});
    const Vec2 between = under({150, 100});
    stage.touchSecond(Vec2{200, 100});
    stage.touchSecond({});
    stage.touch(TouchPhase::Ended, {100, 100});
    EXPECT_FLOAT_EQ(map->zoom(), 0.5);
    EXPECT_EQ(under({150, 100}), between);

    drag({{200, 100}, {170, 70}, {150, 60}});
    EXPECT_FLOAT_EQ(map->zoom(), 0.5) << "one finger only moves it";
    EXPECT_EQ(under({130, 90}), between);
}

TEST_F(MapViewTest, NeverShowsWhatLiesBeyondTheMap) {
    map->centreOn({2000, 0});
    EXPECT_EQ(under({400, 0}), (Vec2{2000, 0}));
    map->setZoom(0);
    EXPECT_FLOAT_EQ(map->zoom(), 0.25);
    EXPECT_EQ(under({400, 0}), (Vec2{2000, 0}));
    map->setZoom(7);
    EXPECT_FLOAT_EQ(map->zoom(), 1);
}

}  // namespace
