/*
 * Sends touches to overlapping areas and compares a log of who heard which phase. A touch is
 * offered from the top down when it begins, and whoever claims it then hears the rest, wherever
 * the finger goes. Options, barriers, clipping and locks change who is asked or cut the touch
 * short. A claimer that loses its touch gets one cancellation in place of the end.
 */
#include "tests/Warnings.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;

class TouchTest : public StageTest {
protected:
    /// A square of 100 points that claims touches and notes their phases.
    Node* area(Node& parent, std::string name, Vec2 position, TouchOptions options = {}) {
        Node* node = addNew<Node>(parent);
        node->setContentSize({100, 100});
        node->setPosition(position);
        // The phase serves as an index, so the words must stand in the order of TouchPhase.
        // Returning true claims the touch.
        node->setTouchHandler(
            [this, name](const Touch& touch) {
                log.push_back(name +
                              std::array{" began", " moved", " ended", " cancelled"}[int(touch.phase)]);
                return true;
            },
            options);
        return node;
    }
    std::vector<std::string> heard(const std::vector<Vec2>& way) {
        // The log covers one drag at a time. Tests that call the stage directly read it without
        // this and see everything since their start.
        log.clear();
        drag(way);
        return log;
    }
    std::vector<std::string> log;
};

TEST_F(TouchTest, GoesToTheUppermostAndStaysWithIt) {
    area(*scene, "below", {0, 0});
    Node* upper = area(*scene, "upper", {50, 0});
    area(*upper, "behind", {0, 0})->setZOrder(-1);
    // At 60 both areas are hit and the upper wins. It keeps the touch at 10, where only the lower
    // one lies, and at 900, where there is nothing.
    EXPECT_THAT(heard({{60, 50}, {10, 50}, {900, 50}}),
                ElementsAre("upper began", "upper moved", "upper moved", "upper ended"));
    EXPECT_THAT(heard({{40, 50}}), ElementsAre("below began", "below ended"));
    EXPECT_TRUE(heard({{500, 500}}).empty());

    upper->setVisible(false);
    EXPECT_THAT(heard({{60, 50}}), ElementsAre("below began", "below ended"));
    upper->setVisible(true);
    // This takes the subtree out as well: the child "behind" covers the same spot but isn't asked.
    upper->setTouchable(false);
    EXPECT_THAT(heard({{60, 50}}), ElementsAre("below began", "below ended"));
}

TEST_F(TouchTest, NothingPassesABarrierButTheExtremePriorities) {
    area(*scene, "city", {0, 0});
    area(*scene, "bar", {200, 0}, {.priority = -10'000'000});
    Node* modal = addNew<Node>(*scene);
    modal->setTouchBarrier(true);
    // Not swallowing would let the touch through to the city, so it is the barrier that stops it
    // there.
    area(*modal, "button", {50, 0}, {.swallow = false});

    EXPECT_THAT(heard({{60, 50}}), ElementsAre("button began", "button ended"));
    EXPECT_TRUE(heard({{10, 50}}).empty());
    // The bar was added before the modal and lies below it, so its priority alone gets it past the
    // barrier.
    EXPECT_THAT(heard({{210, 50}}), ElementsAre("bar began", "bar ended"));

    modal->setTouchable(false);
    EXPECT_TRUE(heard({{60, 50}}).empty()) << "a window that fades still covers what is below";
    modal->setVisible(false);
    EXPECT_THAT(heard({{60, 50}}), ElementsAre("city began", "city ended"));
}

TEST_F(TouchTest, SharesWithWhatLiesBelow) {
    Node* list = area(*scene, "list", {0, 0}, {.followsInner = true});
    area(*scene, "floor", {0, 0})->setZOrder(-1);
    Node* row = area(*list, "row", {0, 0}, {.swallow = false});
    // The row lets the touch through and the list takes it next. The list swallows it, so the
    // floor hears nothing.
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("row began", "list began", "row ended", "list ended"));

    area(*row, "button", {0, 0});
    // The button swallows the touch, which shuts out the row. The list still hears it because it
    // follows what is inside it, and it comes after the inner one.
    EXPECT_THAT(heard({{50, 50}}), ElementsAre("button began", "list began", "button ended", "list ended"));
}

TEST_F(TouchTest, ClippedAndFlattenedNodesAreOutOfReach) {
    Node* view = addNew<Node>(*scene);
    view->setContentSize({50, 50});
    view->setClipsChildren(true);
    Node* row = area(*view, "row", {0, 0});
    EXPECT_FALSE(heard({{25, 25}}).empty());
    // The point lies on the row but outside the view that clips it.
    EXPECT_TRUE(heard({{75, 25}}).empty());
    // Without height there is no way back to local points, so even a touch on the remaining line
    // must miss.
    row->setScale(1, 0);
    EXPECT_TRUE(heard({{25, 0}}).empty());
}

TEST_F(TouchTest, HandlersMayCloseWhatIsAskedNext) {
    Node* lower = area(*scene, "lower", {0, 0});
    Node* upper = area(*scene, "upper", {0, 0});
    upper->setTouchHandler(
        [&](const Touch& touch) {
            if (touch.phase == TouchPhase::Began) {
                // The lower area is next in line, since the upper one doesn't swallow. Removed in
                // the middle of the search, it must not be asked any more.
                lower->remove();
                upper->setTouchHandler({});
                upper->remove();
            }
            return true;
        },
        {.swallow = false});
    EXPECT_TRUE(heard({{50, 50}, {60, 50}}).empty());
}

TEST_F(TouchTest, ADetachedClaimerHearsOfTheEndOnly) {
    // The shared pointer keeps the node alive after detaching, so its silence comes from having
    // left the tree, not from being gone.
    const NodePtr node = area(*scene, "node", {0, 0})->shared_from_this();
    stage.touch(TouchPhase::Began, {50, 50});
    node->detach();
    stage.touch(TouchPhase::Moved, {60, 50});
    stage.touch(TouchPhase::Ended, {60, 50});
    EXPECT_THAT(log, ElementsAre("node began", "node cancelled"));
}

TEST_F(TouchTest, ASecondBeginningEndsALostTouch) {
    area(*scene, "node", {0, 0});
    stage.touch(TouchPhase::Began, {50, 50});
    // The same finger can't begin twice, so its first touch must have lost its end. The new one
    // lands outside the node and finds nobody.
    stage.touch(TouchPhase::Began, {500, 50});
    EXPECT_THAT(log, ElementsAre("node began", "node cancelled"));
}

TEST_F(TouchTest, LocksCountAndRunOutInRealTime) {
    expectWarning("lasted too long");
    area(*scene, "node", {0, 0});
    {
        const TouchLock fade("fade");
        TouchLock spinner("spinner");
        // Assigning drops the old spinner's lock and takes over the new one. The count has to be
        // right for the stage to be free after the block.
        spinner = TouchLock("another spinner");
        EXPECT_TRUE(heard({{50, 50}}).empty());
    }
    EXPECT_FALSE(stage.touchesLocked());

    stage.setTimeScale(100);
    const TouchLock lost("lost", 6);
    // Steps are given in real seconds. Were the lock to run on the scaled clock, 5.5 would count
    // as 550 and end it here; so it lasts until 5.5 + 0.5 = 6.
    stage.step(5.5);
    EXPECT_TRUE(stage.touchesLocked());
    stage.step(0.5);
    EXPECT_FALSE(stage.touchesLocked());

    const TouchLock first("first");
    const TouchLock second("second");
    // The two locks still exist and are destroyed after this, so a released lock must not be
    // counted down a second time.
    stage.releaseTouchLocks();
    EXPECT_FALSE(stage.touchesLocked());
}

TEST_F(TouchTest, ALockCancelsTheTouchUnderWay) {
    area(*scene, "node", {0, 0});
    stage.touch(TouchPhase::Began, {50, 50});
    // Taking the lock ends a touch that has already been claimed: the later move and end leave a
    // single cancellation in the log.
    const TouchLock lock("fade");
    stage.touch(TouchPhase::Moved, {60, 50});
    stage.touch(TouchPhase::Ended, {60, 50});
    EXPECT_THAT(log, ElementsAre("node began", "node cancelled"));
}

}  // namespace
