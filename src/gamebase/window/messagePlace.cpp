#include "gamebase/window/messagePlace.h"

#include "engine/Stage.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"

namespace {

Rect common(const Rect& a, const Rect& b) {
    const float left = std::max(a.left(), b.left()), bottom = std::max(a.bottom(), b.bottom());
    return {{left, bottom},
            {std::max(std::min(a.right(), b.right()) - left, 0.0F),
             std::max(std::min(a.top(), b.top()) - bottom, 0.0F)}};
}

Rect onScreen(const Node& node) {
    const Vec2 low = node.toWorld({}),
               high = node.toWorld({node.contentSize().width, node.contentSize().height});
    return {low, {high.x - low.x, high.y - low.y}};
}

/// Not those that come and go by themselves, such as the numbers of a battle.
void findTexts(const Node& node, Rect seen, std::vector<Rect>& found) {
    if (!node.isVisible()) return;
    if (node.clipsChildren()) seen = common(seen, onScreen(node));
    const auto* label = dynamic_cast<const Label*>(&node);
    const bool isText = (label && !label->text().empty()) || dynamic_cast<const DigitLabel*>(&node);
    if (isText && node.runningActions() == 0 && node.parent()->runningActions() == 0)
        found.push_back(common(seen, onScreen(node)));
    for (const NodePtr& child : node.children()) findTexts(*child, seen, found);
}

/// Those that players read, not what lies darkened behind a window.
std::vector<Rect> textsBeneath(const Node& message) {
    std::vector<Rect> found;
    const Node* scene = engine::Stage::instance().scene();
    if (!scene) return found;
    const Rect screen{{}, engine::Stage::instance().frameSize()};
    for (const NodePtr& child : scene->children() | std::views::reverse) {
        if (child->holds(message)) continue;
        findTexts(*child, screen, found);
        const auto* window = dynamic_cast<const qyBaseWnd*>(child.get());
        const bool hidesOthers = window && window->isVisible() &&
                                 (window->getWinType() != EWinType::None || window->isTouchBarrier());
        if (hidesOthers) break;
    }
    return found;
}

float covered(const Rect& message, const std::vector<Rect>& texts) {
    float all = 0;
    for (const Rect& text : texts) {
        const Size both = common(message, text).size;
        all += both.width * both.height;
    }
    return all;
}

void findPlace(Node& message, Size band) {
    constexpr Size kFades{60, 10};  // of the band, on either side
    constexpr float kHeight = 536;  // below titles and the icons of the home screen
    constexpr float kHighest = 600, kLowest = 36, kStep = 10;
    const qyLayout& screen = screenLayout();
    const Size whole = Size{band.width - 2 * kFades.width, band.height - 2 * kFades.height} * screen.SCALE;
    const std::vector<Rect> texts = textsBeneath(message);
    const auto coveredAt = [&](Vec2 middle) {
        return covered({middle - Vec2{whole.width / 2, whole.height / 2}, whole}, texts);
    };
    Vec2 best = message.parent()->toWorld(message.position());
    float least = coveredAt(best) / 2;  // it stays where others are little better
    for (float way = 0; way <= kHeight - kLowest && least > 0; way += kStep) {
        for (const float height : {std::min(kHeight + way, kHighest), kHeight - way}) {
            const Vec2 middle{screen.FRAME_WIDTH / 2, screen.fullScreenWndOffsetY() + height * screen.SCALE};
            const float covers = coveredAt(middle);
            if (covers < least) least = covers, best = middle;
        }
    }
    message.setPosition(message.parent()->toLocal(best));
}

}  // namespace

void keepInPlace(Node& message, Size band) {
    constexpr double kOften = 0.1;
    message.every(kOften, [&message, band] { findPlace(message, band); });
}
