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
        x += qyItem::kFullSize;
    }
    setContentSize({x, kHeight});
}
