/*
 * Shows a single bubble that is hung onto whichever parent asks for it, and takes itself away
 * after its time.
 */
#include "gamelogic/common/qyPopTip.h"

#include "gamelogic/guide/qyGuide.h"
#include "platform/CodePage.h"

namespace {

constexpr double kShownSeconds = 3;
constexpr Size kBubble{180, 54};
constexpr float kMargin = 16;

}  // namespace

qyPopTip::qyPopTip() : Widget("common/pop_tip", "popTip") {
    part<Sprite>("bgsprite").setNineSlice(32, 24, 14, 22);
    setZOrder(ZORDER_TOP);
    setVisible(false);
}

void qyPopTip::show(EPopTip kind, Node& parent, Vec2 position, float scaleX, std::string_view text) {
    // A lesson moves on after a single tap.
    if (popTipCheck_.contains(kind) || g_Guide.isGuiding()) return;
    if (!text.empty()) setText("txt", a2u(text));
    Node& bubble = part("bgsprite");
    // A text 200 wide makes the bubble 232 wide; one of 100 would need 132 and gets the minimum of
    // 180.
    const float needed = part("txt").contentSize().width + 2 * kMargin;
    bubble.setContentSize({std::max(kBubble.width, needed), kBubble.height});
    bubble.setScale(scaleX, 1);

    setPosition(position);
    parent.addChild(shared_from_this());
    setVisible(true);
    stopActions();
    // The kind is noted only after the wait. A new show() stops these actions first, so a kind cut
    // short can come again.
    run(sequence(engine::wait(kShownSeconds), engine::call([this, kind] { popTipCheck_.insert(kind); }),
                 engine::hideNode(), engine::removeNode()));
}
