#pragma once
#include "engine/Stage.h"
#include "engine/draw/Canvas.h"
#include "testbed/ClientTime.h"

/// A screen for benchmarks: every picture is loaded and everything drawn, but only one pixel is filled.
class OnePixel {
public:
    void draw() {
        const ClientsWork working;
        canvas_.draw([](engine::Renderer& renderer) {
            renderer.beginFrame(engine::kDesignSize);
            engine::Stage::instance().draw(renderer);
        });
    }
    void drawNothing() {
        canvas_.draw([](engine::Renderer&) {});
    }

private:
    engine::Canvas canvas_{{1, 1}};
};
