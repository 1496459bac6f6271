/*
 * Makes a pop-up lower by the height its list doesn't need. Both functions climb from the list to
 * the panel: canCloseUp() only looks whether each level allows it, closeUp() shrinks each level
 * and lets its siblings follow. closeUp() relies on a panel above the list, so canCloseUp() has to
 * agree first.
 */
#include "gamebase/window/closeUp.h"

#include "engine/Arrangement.h"
#include "engine/ScrollView.h"

using engine::Node;
using engine::NodePtr;
using engine::Rect;

namespace {

bool isPanel(const Node& node) { return node.name() == "panel" && node.find("btnClose"); }

bool hasSeveralTabs(const Node& panel) {
    const Node* second = panel.find("tab2");
    return second && second->isVisible();
}

float middleOf(const Rect& box) { return box.center().y; }

/// Stands behind the inner one, or around it.
bool spans(const Rect& box, const Rect& inner) {
    // Around a box from 100 to 500, another spans it from a height of 360 on, if its middle lies
    // between 100 and 500.
    constexpr float kNearly = 0.9F;
    return box.size.height >= inner.size.height * kNearly && middleOf(box) > inner.bottom() &&
           middleOf(box) < inner.top();
}

bool isBeside(const Node& other, const Rect& inner) {
    const Rect box = other.boundingBox();
    return other.isVisible() && other.zOrder() >= 0 && box.size.height > 0 &&
           middleOf(box) > inner.bottom() && middleOf(box) < inner.top();
}

/// Its lower edge stays.
void shrink(Node& node, float height) {
    const engine::Size size = node.contentSize();
    node.setContentSize({size.width, size.height - height});
    // With the anchor at 0.5 and 100 taken away, the position sinks by 50, and so the lower edge
    // keeps its place.
    node.setPosition(node.position() - engine::Vec2{0, node.anchor().y * height * node.scaleY()});
}

void follow(Node& sibling, const Rect& before, float height) {
    const Rect box = sibling.boundingBox();
    if (spans(box, before)) return shrink(sibling, height);
    const float middle = middleOf(box);
    if (middle <= before.bottom()) return;
    // What stands above sinks by the full height, what stands below stays. In between it is a
    // share: with the box from 100 to 500, a middle at 200 sinks by a quarter.
    const float share = middle >= before.top() ? 1 : (middle - before.bottom()) / before.size.height;
    sibling.setPosition(sibling.position() - engine::Vec2{0, share * height});
}

}  // namespace

bool canCloseUp(const Node& list) {
    for (const Node* inner = &list; inner; inner = inner->parent()) {
        if (isPanel(*inner)) return !hasSeveralTabs(*inner);
        const Node* around = inner->parent();
        if (!around || dynamic_cast<const engine::Arrangement*>(around) ||
            dynamic_cast<const engine::ScrollView*>(around))
            return false;
        const Rect box = inner->boundingBox();
        if (std::ranges::any_of(around->children(), [&](const NodePtr& child) {
                return child.get() != inner && isBeside(*child, box);
            }))
            return false;
    }
    return false;
}

void closeUp(Node& list, float height) {
    Node* inner = &list;
    while (!isPanel(*inner)) {
        // Measured before shrinking, because the siblings are placed relative to the old box.
        const Rect before = inner->boundingBox();
        shrink(*inner, height);
        for (const NodePtr& child : inner->parent()->children())
            if (child.get() != inner) follow(*child, before, height);
        inner = inner->parent();
    }
    shrink(*inner, height);
    // Shrinking kept the lower edge; half the height upwards brings the panel's middle back to
    // where it was.
    inner->setPosition(inner->position() + engine::Vec2{0, height / 2});
}
