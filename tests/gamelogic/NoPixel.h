#pragma once
#include "engine/Renderer.h"
#include "engine/Stage.h"
#include "testbed/ClientTime.h"

/// A screen for benchmarks that takes frames up to the point where pixels are filled.
class NoPixel {
public:
    void draw() {
        const ClientsWork working;
        renderer_.beginFrame(engine::kDesignSize);
        engine::Stage::instance().draw(renderer_);
        renderer_.endFrame();
    }

private:
    engine::Renderer renderer_;
};
