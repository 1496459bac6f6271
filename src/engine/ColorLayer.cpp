/*
 * Fills its content area with one rectangle, after its constructor has set colour, opacity and
 * size.
 */
#include "engine/ColorLayer.h"

#include "engine/Renderer.h"

namespace engine {

ColorLayer::ColorLayer(Color color, int opacity, Size size) {
    setColor(color);
    setOpacity(opacity);
    setContentSize(size);
}

void ColorLayer::draw(Renderer& renderer) { renderer.drawRect({{0, 0}, contentSize()}); }

}  // namespace engine
