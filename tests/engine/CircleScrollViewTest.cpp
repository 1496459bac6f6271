/*
 * Checks a ring of cells that can be rolled endlessly in both directions, one cell being at the
 * front in the middle. Tests fill it with plain nodes, roll it by code or by finger, and then let
 * two seconds pass in settle() so that it comes to rest.
 */
#include "engine/CircleScrollView.h"
#include "tests/engine/StageFixture.h"

using namespace engine;

namespace {

struct CircleScrollViewTest : StageTest {
    void fill(int count) {
        cells.clear();
        for (int i = 0; i < count; ++i) {
            cells.push_back(make<Node>());
            cells.back()->setContentSize({100, 100});
        }
        ring->setCells(cells);
    }
    void settle() {
        for (int frame = 0; frame < 60; ++frame) stage.step(1.0 / 30);
    }

    CircleScrollView* ring = addNew<CircleScrollView>(*scene, Size{800, 300});
    std::vector<NodePtr> cells;
};

TEST_F(CircleScrollViewTest, GoesAroundWithoutEndAndTellsWhoComesToTheFront) {
    std::vector<int> centred;
    ring->onRoll([&] { centred.push_back(ring->getCenterCellIdx()); });
    // An empty ring has no cell at the front.
    EXPECT_EQ(ring->getCenterCellIdx(), -1);
    fill(5);
    // Indices go around: with five cells, -1 is cell 4 and 5 is cell 0. The new index holds at
    // once, though the roll takes time.
    ring->setCenterCellIdx(-1, true);
    EXPECT_EQ(ring->getCenterCellIdx(), 4) << "the next step starts from there";
    settle();
    ring->setCenterCellIdx(5);
    ring->setCenterCellIdx(2);
    // The first 0 comes from filling the ring. The others are one call per roll, with no repeats
    // from the animated one.
    EXPECT_THAT(centred, testing::ElementsAre(0, 4, 0, 2));
    EXPECT_EQ(cells[2]->position().x, 400);
    EXPECT_GT(cells[2]->scaleX(), cells[3]->scaleX());
    EXPECT_GT(cells[2]->zOrder(), cells[3]->zOrder());
}

TEST_F(CircleScrollViewTest, FollowsTheFingerAndComesToRestOnACell) {
    fill(5);
    drag({{600, 100}, {570, 100}, {400, 100}, {250, 100}});
    settle();
    EXPECT_EQ(ring->getCenterCellIdx(), 1);
    // The finger let go after some 300 to the left, and the ring finished the roll until cell 1
    // was in the middle of its 800.
    EXPECT_NEAR(cells[1]->position().x, 400, 0.01);
}

TEST_F(CircleScrollViewTest, TellsOnlyTapsOnCells) {
    int taps = 0;
    ring->onTap([&] { ++taps; });
    tap({400, 90});
    fill(5);
    tap({400, 90});
    tap({5, 290});
    // Comes back to where it began, but 30 away and back is a drag. Of the four tries, just the
    // tap on the front cell counts.
    drag({{400, 90}, {430, 90}, {400, 90}});
    EXPECT_EQ(taps, 1);
}

TEST_F(CircleScrollViewTest, HidesCellsForWhichTheRingHasNoPlace) {
    const auto seen = [this] { return std::ranges::count_if(cells, &Node::isVisible); };
    fill(12);
    // Twelve cells are more than the ring can show, so some are hidden; a single one stays
    // visible.
    EXPECT_THAT(seen(), testing::AllOf(testing::Ge(5), testing::Le(7)));
    fill(1);
    EXPECT_EQ(seen(), 1);
}

}  // namespace
