#pragma once
#include <functional>
#include <memory>

#include "engine/Renderer.h"
#include "engine/draw/Pixels.h"

namespace engine {

/// Draws frames into memory, without window or graphics card. Everything is drawn twice as large and then
/// shrunk, which smooths all edges.
class Canvas {
public:
    explicit Canvas(Size frame);
    ~Canvas();
    Pixels draw(const std::function<void(Renderer&)>& content, Color background = kBlack);

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

}  // namespace engine
