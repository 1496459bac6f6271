/*
 * Keeps a finger on a watched node and lets only taps on that finger through to the stored
 * function. The node is held weakly and its place is read again in each frame, so the finger
 * follows it and goes out of sight when the node does. A touch elsewhere starts a ring of light
 * that closes around the finger. setHeroMove uses the same window without a finger, to play a drag
 * from card to slot, and hiding puts the parts back for the next use.
 */
#include "gamelogic/guide/qyGuideWnd.h"

#include "battle/qyCombatDefine.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

const RegisterWnd<qyGuideWnd> registered(showGuideWnd);

constexpr float kWidestLight = 400, kNarrowestLight = 40;
// Radius lost in a second: from 400 the ring is down to 40 after 0.4 s, and it stays that narrow
// until kLightSeconds is over.
constexpr double kLightClosesBy = 900;
constexpr double kLightSeconds = 0.8;
constexpr float kHandsLength = 120;
constexpr float kFromEdge = 15, kFurthestAside = 120;
constexpr Size kTap{120, 150};

}  // namespace

void qyGuideWnd::build() {
    constexpr int kGhostly = 160;
    auto* figure = addNew<qyUIAnimation>(part("drag"));
    // setHeroMove finds the figure again by this name.
    figure->setName("editingAnimation");
    figure->setMirrored(true);
    part("drag").setCascadesOpacity(true, true);
    part("drag").setOpacity(kGhostly);
    // With no finger in sight there is nothing to light up, so the touch is just swallowed.
    part<Control>("btnTouchTest").on(engine::ControlEvent::Down, [this] {
        if (part("layerFinger").isVisible()) setShown("layerShadow", true);
    });
    onTap("btnFunc", [this] {
        // Called through a copy, since the function may set another one while it runs.
        if (const auto function = touchFunction_) function();
    });
}

void qyGuideWnd::setFingerPosition(const NodePtr& node) {
    watchNode_ = node;
    setTouchPosition();
}

void qyGuideWnd::setTouchPosition() {
    const NodePtr node = watchNode_.lock();
    // A node that still exists but is off the stage hides the finger too.
    setShown("layerFinger", node && node->isRunning());
    if (!node) return;
    const Size size = node->contentSize();
    Node& finger = part("layerFinger");
    // The middle of the node goes through world coordinates, because node and finger have
    // different parents.
    const Vec2 target = finger.parent()->toLocal(node->toWorld({size.width / 2, size.height / 2}));
    finger.setPosition(target);
    // At the right and lower edges there is no room for the hand, so it comes from the other side.
    Node& hand = part("finger");
    // Prices stand in the middle of wide controls, above or below that.
    const float aside = std::clamp(size.width / 2 - kFromEdge, 0.0F, kFurthestAside);
    // The hand needs its own length beyond the offset; where that would pass the right edge, it is
    // mirrored and put on the left. Below a height of 120 it is turned upside down in the same
    // way.
    const bool comesFromRight = target.x + aside < engine::kDesignSize.width - kHandsLength;
    // copysign changes only the sign, so the size given in the layout stays, however often this
    // runs.
    hand.setScale(std::copysign(hand.scaleX(), comesFromRight ? 1.0F : -1.0F),
                  std::copysign(hand.scaleY(), target.y - kHandsLength));
    hand.setPosition(comesFromRight ? aside : -aside, 0);
    // The tap area grows with the offset to both sides. A control 100 wide gives 35 aside and an
    // area of 190; one 300 wide is capped at 120 aside and gets 360.
    part("btnFunc").setContentSize({kTap.width + 2 * aside, kTap.height});
}

void qyGuideWnd::setHeroMove(int heroId, const Node& card, const Node& slot) {
    constexpr double kDragSeconds = 1.5, kRestSeconds = 0.2;
    setFingerPosition(nullptr);
    // Whoever has understood drags at once.
    setShown("btnTouchTest", false);
    setTouchBarrier(false);
    letNextTapCount();
    Node& effect = part("effectLayer");
    // Both places are worked out when the drag starts, so a card or slot that moves later isn't
    // followed.
    const auto place = [&effect](const Node& node) {
        const Size size = node.contentSize();
        return effect.parent()->toLocal(node.toWorld({size.width / 2, size.height / 2}));
    };
    auto& figure = part<qyUIAnimation>("editingAnimation");
    figure.refreshHeroTemplateId(heroId);
    figure.setAnimation(ANIMATION_SEQUENCE_PICKUP, true);
    effect.setPosition(place(card));
    effect.setVisible(true);
    // An earlier drag that still runs would pull the figure along and hide the window before this
    // one ends.
    effect.stopActions();
    effect.run(sequence(engine::moveTo(kDragSeconds, place(slot)), engine::wait(kRestSeconds),
                        engine::call([this] { hide(); })));
}

void qyGuideWnd::onFrame(double seconds) {
    setTouchPosition();
    // The clock stands at 0 while the ring is hidden, so each new ring starts at full width.
    // Touches during a ring don't restart it.
    lightSeconds_ = part("layerShadow").isVisible() ? lightSeconds_ + seconds : 0;
    const double radius = std::max<double>(kWidestLight - kLightClosesBy * lightSeconds_, kNarrowestLight);
    part<engine::Spotlight>("layerShadow")
        .setHole(part("layerFinger").position(), static_cast<float>(radius));
    if (lightSeconds_ > kLightSeconds) setShown("layerShadow", false);
}

void qyGuideWnd::onHidden() {
    setShown("layerShadow", false);
    setShown("effectLayer", false);
    // setHeroMove switches this off; without it the next pointer would let touches beside the
    // finger pass.
    setShown("btnTouchTest", true);
    watchNode_.reset();
}
