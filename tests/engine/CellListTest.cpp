/*
 * Checks how a list lays out its cells, scrolls and shares touches with what lies in, around and
 * beneath it. The usual list is 300 high and holds ten cells of 100, the first being the fixture's
 * button, so touches between 200 and 300 hit the button while the list is at its top. Adding cells
 * has to be followed by refresh(), which lays them out. Drags move the list at once, while glides,
 * springs and animated scrolling need settle() to let time pass.
 */
#include "engine/CellList.h"
#include "tests/engine/ButtonFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;

/// Ten cells, the first of them a button.
class CellListTest : public ButtonTest {
protected:
    CellListTest() {
        scene->addChild(list);
        // The list places cells by their lower left corner here; the button would otherwise hang
        // around its middle.
        button->setAnchor({0, 0});
        list->addCell(button);
        for (int i = 1; i < 10; ++i) {
            cells.push_back(make<Node>());
            cells.back()->setContentSize({100, 100});
            list->addCell(cells.back());
        }
        list->refresh();
    }
    // The offset is smallest at the top and grows to 0 at the end, so this distance is 0 at the
    // top and 700 at the end of ten cells.
    float fromTop() const { return list->contentOffset().y - list->minimumOffset().y; }
    // Ten seconds in steps of a thirtieth, enough for movements to run out.
    void settle() {
        for (int i = 0; i < 300; ++i) stage.step(1 / 30.0);
    }
    std::shared_ptr<CellList> list = make<CellList>(Size{100, 300});
    std::vector<NodePtr> cells;
};

TEST_F(CellListTest, LaysCellsOutFromTheTop) {
    // 300 of view less 1000 of cells gives -700.
    EXPECT_EQ(list->minimumOffset(), (Vec2{0, -700}));
    EXPECT_EQ(list->contentOffset(), (Vec2{0, -700}));
    EXPECT_EQ(button->toWorld({0, 0}), (Vec2{0, 200}));

    list->setContentOffset({0, -500});
    const auto oneMore = make<Node>();
    oneMore->setContentSize({100, 100});
    list->addCell(oneMore);
    list->refresh();
    // The eleventh cell moves the smallest offset to -800, so the offset itself has to become -600
    // for the same cells to stay in view.
    EXPECT_EQ(fromTop(), 200) << "keeps the place";
    list->scrollToCell(3);
    EXPECT_EQ(fromTop(), 300);
    list->scrollToCell(9);
    // Cell 9 begins 900 from the top, but with 1100 of cells the list can go only 800 down.
    EXPECT_EQ(list->contentOffset().y, 0) << "no further than the end";

    list->removeAllCells();
    list->addCell(cells[0]);
    list->refresh();
    EXPECT_EQ(cells[0]->toWorld({0, 0}), (Vec2{0, 200})) << "a short list hangs at the top";
    EXPECT_FALSE(button->isRunning());
    list->removeAllCells();
    list->refresh();
    EXPECT_EQ(list->cellCount(), 0);
}

TEST_F(CellListTest, AcrossItBeginsAtTheLeft) {
    auto across = make<CellList>(Size{250, 100}, Direction::Horizontal);
    scene->addChild(across);
    across->setGap(10);
    for (const NodePtr& cell : cells) across->addCell(cell);
    across->refresh();
    // Nine cells of 100 and eight gaps of 10 make 980. Unlike a vertical list, this one starts at
    // offset 0.
    EXPECT_EQ(across->minimumOffset(), (Vec2{250 - 980, 0}));
    EXPECT_EQ(cells[1]->position(), (Vec2{110, 0}));
    across->scrollToCell(2);
    // Cell 2 begins after two cells and two gaps, at 220.
    EXPECT_EQ(across->contentOffset(), (Vec2{-220, 0}));
}

TEST_F(CellListTest, TakesOverFromAButtonThatIsDragged) {
    // A way of 15 is too short for the list to take the touch, so the button gets its tap.
    EXPECT_THAT(heard({{50, 250}, {50, 265}}), ElementsAre("down", "tap", "end"));
    EXPECT_EQ(fromTop(), 0);
    EXPECT_THAT(heard({{50, 250}, {50, 271}, {50, 291}}), ElementsAre("down", "exit", "outside", "end"));
    // The first 21 make the list take over and don't scroll it; the 20 from 271 to 291 do.
    EXPECT_EQ(fromTop(), 20);
    // Going sideways also costs the button its tap, though the finger is still on it, but doesn't
    // scroll a vertical list.
    EXPECT_THAT(heard({{30, 270}, {60, 270}}), ElementsAre("down", "exit", "outside", "end"));
    EXPECT_EQ(fromTop(), 20);
}

TEST_F(CellListTest, GlidesOnAndATouchOnlyStopsIt) {
    stage.touch(TouchPhase::Began, {50, 100});
    // Steps between the moves give the finger a speed, 25 in a thirtieth of a second, from which
    // the glide starts.
    for (float y = 125; y < 250; y += 25) {
        stage.touch(TouchPhase::Moved, {50, y});
        stage.step(1 / 30.0);
    }
    stage.touch(TouchPhase::Ended, {50, 225});
    const float released = fromTop();
    stage.step(1 / 30.0);
    EXPECT_GT(fromTop(), released + 10);
    EXPECT_TRUE(list->isGliding());

    // Goes straight into the container, not in as a cell, and is 400 high, so that it lies under
    // the next touch wherever the glide has come to.
    list->container()->addChild(button);
    button->setPosition(0, 600);
    button->setContentSize({100, 400});
    // The touch that stops a glide is used up by that and never reaches the button.
    EXPECT_TRUE(heard({{50, 250}}).empty());
    const float stopped = fromTop();
    settle();
    EXPECT_EQ(fromTop(), stopped);
}

TEST_F(CellListTest, SpringsBackFromBeyondItsEnds) {
    stage.touch(TouchPhase::Began, {50, 280});
    stage.touch(TouchPhase::Moved, {50, 255});
    stage.touch(TouchPhase::Moved, {50, 55});
    stage.touch(TouchPhase::Moved, {50, 5});
    // The finger pulls the list well beyond its top, and letting go sends it back to exactly 0.
    EXPECT_LT(fromTop(), -50);
    stage.touch(TouchPhase::Ended, {50, 5});
    settle();
    EXPECT_EQ(fromTop(), 0);

    list->setBounces(false);
    drag({{50, 280}, {50, 255}, {50, 55}});
    EXPECT_EQ(fromTop(), 0);
}

TEST_F(CellListTest, LockedItMovesOnlyByCode) {
    list->setScrollable(false);
    // The finger goes 80 but stays on the button, and a locked list doesn't take it over.
    EXPECT_THAT(heard({{50, 210}, {50, 290}}), ElementsAre("down", "tap", "end"));
    EXPECT_EQ(fromTop(), 0);
    int scrolled = 0;
    list->onScroll([&scrolled] { ++scrolled; });
    list->setContentOffset({0, -300}, true);
    settle();
    EXPECT_EQ(list->contentOffset().y, -300);
    // More than three calls show that the list went there in steps and didn't jump.
    EXPECT_GT(scrolled, 3);
}

TEST_F(CellListTest, WithoutAnythingToScrollItLetsTouchesThrough) {
    Node* city = addNew<Node>(*scene);
    city->setZOrder(-1);
    city->setContentSize({1480, 720});
    int touches = 0;
    // The count doubles as the answer: being above 0, it claims the touch. The handler then hears
    // of the release, too, hence 2 for one tap.
    city->setTouchHandler([&touches](const Touch&) { return ++touches; });
    tap({50, 50});
    EXPECT_EQ(touches, 0);
    list->removeAllCells();
    list->addCell(cells[0]);
    list->refresh();
    tap({50, 50});
    EXPECT_EQ(touches, 2);
}

TEST_F(CellListTest, TheListThatMovesFirstLeavesTheOthersStill) {
    auto inner = make<CellList>(Size{100, 100}, Direction::Horizontal);
    auto wide = make<Node>();
    wide->setContentSize({500, 100});
    inner->addCell(wide);
    inner->refresh();
    list->removeAllCells();
    list->addCell(inner);
    for (const NodePtr& cell : cells) list->addCell(cell);
    list->refresh();

    // The first move is far enough for both lists, 30 across and 25 up. The inner one gets it, and
    // the next 30 across scroll it alone.
    drag({{80, 250}, {50, 275}, {20, 290}});
    EXPECT_EQ(inner->contentOffset().x, -30);
    EXPECT_EQ(fromTop(), 0);
    // Straight up, the move means nothing to the inner list. Once the outer one has the touch, the
    // later 30 across no longer count, only the 10 up.
    drag({{50, 250}, {50, 280}, {20, 290}});
    EXPECT_EQ(inner->contentOffset().x, -30);
    EXPECT_EQ(fromTop(), 10);
}

TEST_F(CellListTest, MarkersShowWhereMoreLies) {
    auto above = make<Node>();
    auto below = make<Node>();
    list->setEdgeMarkers(above, below);
    const auto shown = [&] { return std::pair(above->isVisible(), below->isVisible()); };
    // At the top there is more below, in between more on both sides, and at offset 0 only above.
    // The markers follow without a step of time.
    EXPECT_EQ(shown(), std::pair(false, true));
    list->setContentOffset({0, -100});
    EXPECT_EQ(shown(), std::pair(true, true));
    list->setContentOffset({0, 0});
    EXPECT_EQ(shown(), std::pair(true, false));
}

}  // namespace
