#include "gamebase/window/messagePlace.h"

#include "gamebase/window/qyLayout.h"

void putInPlace(engine::Node& message) {
    constexpr float kHeight = 536;  // below titles and the icons of the home screen
    const qyLayout& screen = screenLayout();
    const engine::Vec2 place{screen.FRAME_WIDTH / 2, screen.fullScreenWndOffsetY() + kHeight * screen.SCALE};
    message.setPosition(message.parent()->toLocal(place));
}
