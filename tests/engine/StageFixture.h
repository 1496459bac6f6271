/*
 * Gives each test a fresh scene on the one shared stage, and helpers that send whole touches.
 */
#pragma once
#include <gmock/gmock.h>

#include "engine/Node.h"
#include "engine/Stage.h"

/// A running scene of the design's size.
class StageTest : public testing::Test {
protected:
    StageTest() {
        scene->setContentSize({1480, 720});
        stage.runScene(scene);
    }
    ~StageTest() override {
        // The stage outlives the test, so locks, hook, time scale and scene would otherwise reach
        // the next one.
        stage.releaseTouchLocks();
        stage.setFrameHook({});
        stage.setTimeScale(1);
        stage.runScene(nullptr);
    }
    void tap(engine::Vec2 position) { drag({position}); }
    // Needs at least one point; a single one gives a beginning and an end without a move.
    void drag(const std::vector<engine::Vec2>& way) {
        stage.touch(engine::TouchPhase::Began, way.front());
        for (std::size_t i = 1; i < way.size(); ++i) stage.touch(engine::TouchPhase::Moved, way[i]);
        stage.touch(engine::TouchPhase::Ended, way.back());
    }

    engine::Stage& stage = engine::Stage::instance();
    engine::NodePtr scene = engine::make<engine::Node>();
};
