/*
 * Drives engine actions by hand and checks what they do to a node, frame by frame. The tests start
 * actions on nodes, move time on with stage.step, and read the nodes' values or the log that note
 * actions and timers write to. They settle how the time of a step is shared out along a sequence,
 * what becomes of actions when a node is paused, detached or removed, and what a callback may do
 * to nodes while a frame is under way.
 */
#include "tests/Warnings.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;
using testing::ElementsAre;

class ActionTest : public StageTest {
protected:
    ActionTest() { scene->addChild(node); }
    auto note(std::string text) {
        return call([this, text] { log.push_back(text); });
    }
    NodePtr node = make<Node>();
    std::vector<std::string> log;
};

TEST_F(ActionTest, EachReachesItsEnd) {
    struct Case {
        const char* name;
        ActionPtr action;
        std::function<std::string(const Node&)> look;
        std::string half, end;
    };
    const auto opacity = [](const Node& n) { return fmt::format("{}", n.opacity()); };
    const auto place = [](const Node& n) {
        return fmt::format("{:.2f},{:.2f}", n.position().x, n.position().y);
    };
    const auto scale = [](const Node& n) { return fmt::format("{:.2f},{:.2f}", n.scaleX(), n.scaleY()); };
    const auto rotation = [](const Node& n) { return fmt::format("{:.1f}", n.rotation()); };
    std::vector<Case> cases;
    const auto expect = [&cases](const char* name, ActionPtr action, auto look, std::string half,
                                 std::string end) {
        cases.push_back({name, std::move(action), look, std::move(half), std::move(end)});
    };
    // fadeIn starts from 0 whatever the opacity was, so half of 255 shows as 128; fadeOut starts
    // from the 100 set below.
    expect("fadeIn", fadeIn(1), opacity, "128", "255");
    expect("fadeOut", fadeOut(1), opacity, "50", "0");
    expect("fadeTo", fadeTo(1, 200), opacity, "150", "200");
    expect("moveTo", moveTo(1, {10, 0}), place, "6.00,2.00", "10.00,0.00");
    expect("moveBy", moveBy(1, {10, 0}), place, "7.00,4.00", "12.00,4.00");
    expect("scaleTo", scaleTo(1, 4, 2), scale, "3.00,2.00", "4.00,2.00");
    expect("scaleBy", scaleBy(1, 0.5F, 2), scale, "1.50,3.00", "1.00,4.00");
    expect("rotateBy", rotateBy(1, 720), rotation, "390.0", "750.0");
    // Takes the short way round: from 30 to 350 is a turn of -40, so it passes 10 and ends at -10.
    expect("rotateTo", rotateTo(1, 350), rotation, "10.0", "-10.0");
    // Halfway along, the four points weigh 1, 3, 3 and 1 eighths: x is (2 + 6 + 30 + 10) / 8 = 6
    // and y is (4 + 24 + 24 + 4) / 8 = 7.
    expect("bezierTo", bezierTo(1, {2, 8}, {10, 8}, {10, 4}), place, "6.00,7.00", "10.00,4.00");
    // The power 2 turns half the time into a quarter of the way: 2 + 8 x 0.25 = 4.
    expect("easeIn", easeIn(moveTo(1, {10, 4}), 2), place, "4.00,4.00", "10.00,4.00");

    for (Case& one : cases) {
        node->setOpacity(100);
        node->setPosition(2, 4);
        node->setScale(2);
        node->setRotation(30);
        node->run(std::move(one.action));
        stage.step(0.5);
        EXPECT_EQ(one.look(*node), one.half) << one.name;
        stage.step(0.5);
        EXPECT_EQ(one.look(*node), one.end) << one.name;
        EXPECT_EQ(node->runningActions(), 0) << one.name;
    }
}

TEST_F(ActionTest, MovesByWaysAddUp) {
    node->run(moveBy(1, {10, 0}));
    node->run(moveBy(1, {0, 10}));
    stage.step(0.5);
    // A shift from outside in mid-move must survive, so each move has to add its own steps instead
    // of writing a position worked out from its start.
    node->setPosition(node->position() + Vec2{100, 0});
    stage.step(0.5);
    EXPECT_EQ(node->position(), (Vec2{110, 10}));
}

TEST_F(ActionTest, LeftOverTimeGoesIntoTheNextStep) {
    node->run(sequence(wait(0.25), note("a"), note("b"), moveBy(1, {100, 0}), note("c")));
    // Of this step 0.25 goes to the wait, nothing to the notes, and the remaining 0.5 to the move.
    stage.step(0.75);
    EXPECT_THAT(log, ElementsAre("a", "b"));
    EXPECT_EQ(node->position().x, 50);
    stage.step(0.5);
    EXPECT_THAT(log, ElementsAre("a", "b", "c"));
}

TEST_F(ActionTest, TimesCountedInFramesEndOnTheirFrame) {
    // 1/30 has no exact binary form, so the summed steps drift by tiny amounts. The waits must
    // still end on frames 93 and 93 + 8 = 101, neither one early nor one late.
    node->run(sequence(wait(93 / 30.0), note("hit"), wait(8 / 30.0), note("second hit")));
    for (int frame = 1; frame <= 101; ++frame) {
        stage.step(1 / 30.0);
        EXPECT_EQ(log.size(), frame < 93 ? 0 : frame < 101 ? 1 : 2) << frame;
    }
}

TEST_F(ActionTest, RepeatsWithoutLosingTimeAndWithoutHanging) {
    node->run(repeat(3, sequence(wait(0.1), note("three times"))));
    const int ticks = node->run(forever(sequence(wait(0.25), note("quarter"))));
    stage.step(1);
    EXPECT_EQ(std::ranges::count(log, "three times"), 3);
    EXPECT_EQ(std::ranges::count(log, "quarter"), 4);

    node->stopAction(ticks);
    log.clear();
    node->run(forever(note("at once")));
    stage.step(1);
    stage.step(1);
    EXPECT_EQ(log.size(), 2U) << "what takes no time repeats once a frame";
}

TEST_F(ActionTest, TogetherLastsAsLongAsTheLongest) {
    node->run(sequence(together(wait(0.5), sequence(wait(0.25), note("short"))), moveBy(1, {100, 0})));
    stage.step(0.25);
    EXPECT_THAT(log, ElementsAre("short"));
    stage.step(0.5);
    EXPECT_EQ(node->position().x, 25);
}

TEST_F(ActionTest, EmptyStepsArePassedOver) {
    expectWarning("no action to run");
    node->run(sequence({}));
    node->run(together({}));
    node->run(sequence(call({}), nullptr, repeat(0, note("never")), note("end")));
    EXPECT_EQ(node->run(nullptr), 0);
    stage.step(0.1);
    EXPECT_THAT(log, ElementsAre("end"));
    EXPECT_EQ(node->runningActions(), 0);
}

TEST_F(ActionTest, StandsStillWhileDetachedAndGoesOn) {
    node->detach();
    node->setPosition(10, 0);
    node->run(moveBy(1, {100, 0}));
    const int timer = node->every(0.5, [this] { log.push_back("timer"); });
    stage.step(1);
    EXPECT_EQ(node->position().x, 10);

    node->setPosition(20, 0);
    scene->addChild(node);
    stage.step(0.5);
    EXPECT_EQ(node->position().x, 70);
    node->detach();
    stage.step(1);
    EXPECT_EQ(node->position().x, 70);
    EXPECT_EQ(node->runningActions(), 1) << "a timer is no action";
    scene->addChild(node);
    stage.step(0.5);
    EXPECT_EQ(node->position().x, 120);
    // Two ticks for two half seconds in the scene; the time spent detached counted for nothing.
    EXPECT_EQ(log.size(), 2U);

    node->stopActions();
    stage.step(0.5);
    EXPECT_EQ(log.size(), 3U) << "stopping the actions leaves timers alone";
    node->stopAction(timer);
    stage.step(0.5);
    EXPECT_EQ(log.size(), 3U);
}

TEST_F(ActionTest, RemovingEndsTheWholeSubtree) {
    Node* child = addNew<Node>(*node);
    child->run(note("child"));
    child->every(0.1, [this] { log.push_back("timer"); });
    node->remove();
    // Put back to show that the actions and timers were ended, not merely held as they are by
    // detach.
    scene->addChild(node);
    stage.step(1);
    EXPECT_TRUE(log.empty());
}

TEST_F(ActionTest, PausesOneNodeOnly) {
    Node* child = addNew<Node>(*node);
    child->run(note("child"));
    node->run(note("node"));
    node->pause();
    stage.step(1);
    EXPECT_THAT(log, ElementsAre("child"));
    node->resume();
    stage.step(1);
    EXPECT_THAT(log, ElementsAre("child", "node"));
}

TEST_F(ActionTest, ACallbackMayStopPauseOrDetachItsOwnNode) {
    // Runs the deed from within the node's own sequence and returns what was logged after it.
    // Pausing and detaching keep the rest of the sequence for later, stopping and removing drop
    // it.
    const auto later = [this](std::function<void()> deed) {
        log.clear();
        node->run(sequence(call(std::move(deed)), note("later")));
        stage.step(1);
        return log;
    };
    EXPECT_TRUE(later([this] { node->stopActions(); }).empty());
    EXPECT_EQ(node->runningActions(), 0);

    EXPECT_TRUE(later([this] { node->pause(); }).empty());
    node->resume();
    stage.step(1);
    EXPECT_THAT(log, ElementsAre("later"));

    EXPECT_TRUE(later([this] { node->detach(); }).empty());
    scene->addChild(node);
    stage.step(1);
    EXPECT_THAT(log, ElementsAre("later"));

    EXPECT_TRUE(later([this] { node->remove(); }).empty());
    scene->addChild(node);
    stage.step(1);
    EXPECT_TRUE(log.empty());
}

TEST_F(ActionTest, ACallbackMayDropTheLastHandleOfItsNode) {
    const std::weak_ptr<Node> weak = node;
    // The fixture's handle goes away inside this callback, so the node is freed while its own
    // sequence is running. The rest of that sequence must not run, and the other node must still
    // get its turn.
    node->run(sequence(call([this] { std::exchange(node, nullptr)->remove(); }), note("later")));
    Node* other = addNew<Node>(*scene);
    other->run(note("other"));
    stage.step(1);
    EXPECT_TRUE(weak.expired());
    EXPECT_THAT(log, ElementsAre("other"));
}

TEST_F(ActionTest, ACallbackMayFreeOthersBeforeTheirTurn) {
    NodePtr victim = make<Node>();
    scene->addChild(victim);
    // The node joined the scene first, so it runs before the victim, which is gone by the time its
    // turn would come.
    node->run(call([&] {
        victim->remove();
        victim.reset();
    }));
    victim->run(note("victim"));
    stage.step(1);
    EXPECT_TRUE(log.empty());
}

TEST_F(ActionTest, WhatStartsDuringAFrameMovesWithTheNext) {
    node->setOpacity(255);
    Node* other = addNew<Node>(*scene);
    other->run(note("other"));
    node->run(call([this, other] {
        node->run(note("next frame"));
        other->run(fadeIn(1));
    }));
    stage.step(0.5);
    EXPECT_THAT(log, ElementsAre("other"));
    EXPECT_EQ(other->opacity(), 0) << "its first value shows at once, or it would flash";
    // The fade begins to count here: 0.5 of it gives 128, so the frame it was started in added
    // nothing.
    stage.step(0.5);
    EXPECT_THAT(log, ElementsAre("other", "next frame"));
    EXPECT_EQ(other->opacity(), 128);
}

TEST_F(ActionTest, FramesRunInTheirOrderAndInTheirClocks) {
    stage.setTimeScale(4.5);
    stage.setFrameHook([this](double seconds) {
        log.push_back(fmt::format("hook {}", seconds));
        stage.afterFrame([this] { log.push_back("after"); });
    });
    // Actions run on scaled time, 4.5 of the 9 seconds and so half the way, while the hook is
    // handed the unscaled 1.
    node->run(moveBy(9, {100, 0}));
    node->run(note("action"));
    stage.step(1);
    EXPECT_THAT(log, ElementsAre("hook 1", "action", "after"));
    EXPECT_EQ(node->position().x, 50);
}

}  // namespace
