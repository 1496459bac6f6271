/*
 * A strip of award icons that sizes itself to its content and is placed above or below a box. It
 * must already have a parent when shown, since its place is reckoned in the parent's coordinates.
 */
#include "gamelogic/common/qyAwardPreviewPop.h"

#include "gamelogic/common/qyItem.h"

namespace {

constexpr float kHeight = 120, kMargin = 20, kAboveName = 30;
constexpr float kIconSize = qyItem::kFullSize * 0.8F;

}  // namespace

qyAwardPreviewPop::qyAwardPreviewPop() : Sprite("image/common/tips_bg.png") {
    setAnchor({0, 0});
    setNineSlice(kMargin, kMargin, kMargin, kMargin);
    refresh({});
}

void qyAwardPreviewPop::refresh(const std::vector<Award>& awards) {
    removeAllChildren();
    float x = kMargin;
    for (const Award& award : awards) {
        auto* icon = addNew<qyItem>(*this, kIconSize);
        icon->setPosition(x, kAboveName);
        icon->refreshAward(award);
        // Steps by the full size though icons are drawn at 0.8 of it, which leaves the gaps.
        x += qyItem::kFullSize;
    }
    setContentSize({x, kHeight});
}

void qyAwardPreviewPop::showBeside(const Node& box, Side side, const std::vector<Award>& awards) {
    // Must come first: the position below depends on the new width.
    refresh(awards);
    const Vec2 edge = parent()->toLocal(box.toWorld({0, side == Side::Above ? box.contentSize().height : 0}));
    // Moves left where it would pass the parent's right edge.
    setPosition(std::min(edge.x, parent()->contentSize().width - contentSize().width),
                side == Side::Above ? edge.y : edge.y - contentSize().height);
    setVisible(true);
}
