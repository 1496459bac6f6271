#include "gamebase/window/messagePlace.h"

#include "gamebase/window/qyLayout.h"

engine::Vec2 messagePlace() {
    constexpr float kHeight = 536;  // below titles and the icons of the home screen
    const qyLayout& screen = screenLayout();
    return {screen.FRAME_WIDTH / 2, screen.fullScreenWndOffsetY() + kHeight * screen.SCALE};
}

void putInPlace(engine::Node& message) { message.setPosition(message.parent()->toLocal(messagePlace())); }
