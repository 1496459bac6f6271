#include "gamebase/window/messagePlace.h"

#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"

namespace {

// In points of the design.
constexpr float kHalfHeight = 22, kMargin = 16, kNarrowest = 320, kWidest = 1100;
/// In the city, over the empty street.
constexpr float kStreet = 138, kStreetWidth = 700;

engine::Rect boxOf(const Node& node) {
    const Size size = node.contentSize();
    const Vec2 low = node.toWorld({0, 0}), high = node.toWorld({size.width, size.height});
    return {low, {high.x - low.x, high.y - low.y}};
}

/// Between a screen's title and its money.
MessagePlace placeAtTop(const Node& screen) {
    const engine::Rect whole = boxOf(screen);
    const Node *title = screen.find("title"), *money = screen.find("moneyLayer");
    const float left = title ? boxOf(*title).right() : whole.left();
    const float right = money ? boxOf(*money).left() : whole.right();
    const float scale = screenLayout().SCALE;
    return {{(left + right) / 2, whole.top() - kHalfHeight * scale},
            std::max((right - left) / scale - 2 * kMargin, kNarrowest)};
}

MessagePlace placeBelow(const Node& panel) {
    const engine::Rect box = boxOf(panel);
    const float half = kHalfHeight * screenLayout().SCALE;
    return {{box.center().x, std::max(box.bottom() - half, half + screenLayout().fullScreenWndOffsetY())},
            kWidest};
}

/// A window may have several, one at a time.
const Node* seenPanel(const Node& node) {
    for (const NodePtr& child : node.children()) {
        if (!child->isVisible()) continue;
        if (child->name() == "panel") return child.get();
        if (const Node* inside = seenPanel(*child)) return inside;
    }
    return nullptr;
}

std::optional<MessagePlace> placeIn(const Node& window) {
    if (const Node* chosen = window.find("messages")) return MessagePlace{chosen->toWorld({0, 0}), kWidest};
    if (window.find("transition")) return placeAtTop(window);
    if (const Node* panel = seenPanel(window)) return placeBelow(*panel);
    return std::nullopt;
}

}  // namespace

MessagePlace messagePlace() {
    for (const qyBaseWnd* window : visibleWindows() | std::views::reverse)
        if (const auto place = placeIn(window->root())) return *place;
    const qyLayout& screen = screenLayout();
    return {{screen.FRAME_WIDTH / 2, screen.fullScreenWndOffsetY() + kStreet * screen.SCALE}, kStreetWidth};
}

void putInPlace(Node& message, const MessagePlace& place) {
    message.setPosition(message.parent()->toLocal(place.middle));
}
