/*
 * Makes endless motions by repeating a pair of actions, there and back, and lines up visible nodes
 * around an x.
 */
#include "gamebase/widget/qyUIEffect.h"

namespace {

void thereAndBack(Node& node, engine::ActionPtr there, engine::ActionPtr back) {
    node.run(forever(sequence(std::move(there), std::move(back))));
}

void pulse(Node& node, float scale, float growth, double seconds) {
    node.setScale(scale);
    thereAndBack(node, engine::scaleTo(seconds, scale * growth), engine::scaleTo(seconds, scale));
}

}  // namespace

void qyUIEffect::createNotifyTagScaleAction(Node& mark, float restingScale) {
    pulse(mark, restingScale, 1.2F, 0.4);
}

// Takes the resting scale from the node, so it has to be called while the node is at rest and not
// in the middle of a pulse.
void qyUIEffect::runScaleToAction(Node& node) { pulse(node, node.scaleX(), 1.04F, 1.5); }

void qyUIEffect::runFadeToAction(Node& node, int opacity, double seconds) {
    thereAndBack(node, engine::fadeTo(seconds, opacity), engine::fadeTo(seconds, 255));
}

void qyUIEffect::createArrowMoveAction(Node& pointer, Vec2 way, double seconds) {
    thereAndBack(pointer, engine::moveBy(seconds, way), engine::moveBy(seconds, Vec2{} - way));
}

void qyUIEffect::setChargeEffect(Node& button) {
    auto* glow = addNew<Skeleton>(button, "effect/ui_huodongtubiao2/ui_huodongtubiao2");
    glow->setPosition(button.contentSize().width / 2, button.contentSize().height / 2);
    glow->setZOrder(ZORDER_TOP);
    glow->play("animation", true);
}

void qyUIEffect::centerNodeItems(const std::vector<Node*>& nodes, float centreX, float gap) {
    std::vector<Node*> shown;
    std::ranges::copy_if(nodes, std::back_inserter(shown), &Node::isVisible);
    // Starts at -gap because n nodes have n - 1 gaps: two of width 50 with a gap of 10 make 110,
    // so around 100 the first begins at 45.
    float width = -gap;
    for (const Node* node : shown) width += node->boundingBox().size.width + gap;

    float left = centreX - width / 2;
    for (Node* node : shown) {
        const Rect box = node->boundingBox();
        // Moves by the distance between left edges, so the node's anchor doesn't matter.
        node->setPosition(node->position() + Vec2{left - box.left(), 0});
        left += box.size.width + gap;
    }
}
