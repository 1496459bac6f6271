#include "gamebase/window/messagePlace.h"

#include "engine/Stage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"
#include "gamebase/window/qyTabWnd.h"

namespace {

Rect common(const Rect& a, const Rect& b) {
    const float left = std::max(a.left(), b.left()), bottom = std::max(a.bottom(), b.bottom());
    return {{left, bottom},
            {std::max(std::min(a.right(), b.right()) - left, 0.0F),
             std::max(std::min(a.top(), b.top()) - bottom, 0.0F)}};
}

Rect onScreen(const Node& node, Vec2 lowerLeft, Vec2 upperRight) {
    const Vec2 one = node.toWorld(lowerLeft), other = node.toWorld(upperRight);
    return {{std::min(one.x, other.x), std::min(one.y, other.y)},
            {std::abs(one.x - other.x), std::abs(one.y - other.y)}};
}
Rect onScreen(const Node& node) {
    return onScreen(node, {}, {node.contentSize().width, node.contentSize().height});
}

struct Mark {
    Rect place;
    float weight = 1;
};

/// A figure's, with its hat and room to jump.
std::optional<Rect> headOf(const Node& node) {
    constexpr Vec2 kLowerLeft{-28, 0}, kUpperRight{28, 95};
    const auto* figure = dynamic_cast<const Skeleton*>(&node);
    const auto neck = figure ? figure->bone("head") : std::nullopt;
    if (!neck) return std::nullopt;
    return onScreen(node, neck->world + kLowerLeft, neck->world + kUpperRight);
}

/// Words and icons may be covered rather than these: whose head it is, or where one is.
constexpr float kTold = 2;

/// Of a picture. Badges and portraits tell more than what goods look like.
float weightOf(const Sprite& sprite) {
    constexpr float kLargestIcon = 130, kIcon = 0.2F;
    const std::string& picture = sprite.path();
    const float size = std::max(sprite.contentSize().width, sprite.contentSize().height);
    if (picture.empty() || size > kLargestIcon) return 0;
    if (dynamic_cast<const RedDot*>(&sprite)) return kTold;
    if (picture.starts_with("skin/")) return 0;
    const bool tellsMore = picture.starts_with("image/office/") || picture.find("/headicon/") != picture.npos;
    return tellsMore ? kTold : kIcon;
}

/// Words, icons, tabs and heads: what players look for.
Mark markOf(const Node& node) {
    const auto* label = dynamic_cast<const Label*>(&node);
    const auto* button = dynamic_cast<const Button*>(&node);
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    if (const auto head = headOf(node)) return {*head, kTold};
    const bool isText = (label && !label->text().empty()) || dynamic_cast<const DigitLabel*>(&node);
    const bool isTab = button && button->background()->path().starts_with("skin/tab");
    return {onScreen(node), sprite ? weightOf(*sprite) : isTab ? kTold : isText ? 1.0F : 0.0F};
}

/// Not words that come and go by themselves, such as the numbers of a battle.
void findMarks(const Node& node, Rect seen, std::vector<Mark>& found) {
    if (!node.isVisible()) return;
    if (node.clipsChildren()) seen = common(seen, onScreen(node));
    const bool isPassing = node.runningActions() > 0 || node.parent()->runningActions() > 0;
    if (!isPassing || dynamic_cast<const Skeleton*>(&node)) {
        const Mark mark = markOf(node);
        if (mark.weight > 0) found.push_back({common(seen, mark.place), mark.weight});
    }
    for (const NodePtr& child : node.children()) findMarks(*child, seen, found);
}

/// Those that players see, not what lies darkened behind a window.
std::vector<Mark> marksBeneath(const Node& message) {
    std::vector<Mark> found;
    const Node* scene = engine::Stage::instance().scene();
    if (!scene) return found;
    const Rect screen{{}, engine::Stage::instance().frameSize()};
    for (const NodePtr& child : scene->children() | std::views::reverse) {
        const auto* window = dynamic_cast<const qyBaseWnd*>(child.get());
        const bool isLeaving = window && !window->isShow();
        if (child->holds(message) || isLeaving) continue;
        findMarks(*child, screen, found);
        const bool hidesOthers = window && window->isVisible() &&
                                 (window->getWinType() != EWinType::None || window->isTouchBarrier());
        if (hidesOthers) break;
    }
    return found;
}

float covered(const Rect& message, const std::vector<Mark>& marks) {
    float all = 0;
    for (const Mark& mark : marks) {
        const Size both = common(message, mark.place).size;
        all += both.width * both.height * mark.weight;
    }
    return all;
}

/// `isNew` where it hasn't been seen elsewhere.
void findPlace(Node& message, Size band, bool isNew) {
    constexpr Size kFades{55, 5};   // of the band, on either side
    constexpr float kHeight = 536;  // below titles and the icons of the home screen
    constexpr float kHighest = 600, kLowest = 66, kStep = 10;
    constexpr float kWorth = 2;  // covers so much more rather than go a point further
    const qyLayout& screen = screenLayout();
    const Size whole = Size{band.width - 2 * kFades.width, band.height - 2 * kFades.height} * screen.SCALE;
    const std::vector<Mark> marks = marksBeneath(message);
    const auto coveredAt = [&](Vec2 middle) {
        return covered({middle - Vec2{whole.width / 2, whole.height / 2}, whole}, marks);
    };
    Vec2 best = message.parent()->toWorld(message.position());
    float least = isNew ? std::numeric_limits<float>::max() : coveredAt(best) / 2;
    for (float way = 0; way <= kHeight - kLowest && way * kWorth < least; way += kStep) {
        for (const float height : {std::min(kHeight + way, kHighest), kHeight - way}) {
            const Vec2 middle{screen.FRAME_WIDTH / 2, screen.fullScreenWndOffsetY() + height * screen.SCALE};
            const float covers = coveredAt(middle) + way * kWorth;
            if (covers < least) least = covers, best = middle;
        }
    }
    message.setPosition(message.parent()->toLocal(best));
}

/// The window that players read beneath messages, and its tab.
std::pair<const Node*, int> beneath() {
    for (const qyBaseWnd* window : visibleWindows() | std::views::reverse) {
        if (window->zOrder() >= ZORDER_TOP) continue;
        const auto* tabs = dynamic_cast<const qyTabWnd*>(window);
        return {window, tabs ? tabs->currTab() : 0};
    }
    return {};
}

}  // namespace

void keepInPlace(Node& message, Size band) {
    constexpr double kOften = 0.1;
    constexpr double kUntilThere = 0.35;  // windows come up, and are filled
    message.every(kOften, [&message, band, seen = beneath(), since = 0.0, last = -1.0]() mutable {
        const double now = g_FrameClock.time;
        const bool isNew = !message.isVisibleInTree() || now - std::exchange(last, now) > 3 * kOften;
        if (const auto window = beneath(); window != seen || isNew) seen = window, since = now;
        if (now - since <= kUntilThere) findPlace(message, band, isNew);
    });
}
