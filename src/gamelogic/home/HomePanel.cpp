#include "gamelogic/home/HomePanel.h"

#include "gamebase/window/qyLayout.h"

namespace {

bool hasControlAt(const Node& node, Vec2 point) {
    if (!node.isVisible()) return false;
    if (dynamic_cast<const Control*>(&node) && node.containsWorld(point)) return true;
    return std::ranges::any_of(node.children(),
                               [&](const NodePtr& child) { return hasControlAt(*child, point); });
}

}  // namespace

HomePanel::HomePanel(std::string_view layoutName) : HomePanel(engine::Layout::load(layoutName), layoutName) {}

HomePanel::HomePanel(std::shared_ptr<const engine::Layout> layout, std::string_view layoutName)
    : Parts(layout->build(screenLayout().seenDesign()), std::string(layoutName)), layout_(std::move(layout)) {
    setContentSize(engine::kDesignSize);
    addChild(root().shared_from_this());
}

bool HomePanel::isContained(Vec2 point) const { return isVisibleInTree() && hasControlAt(*this, point); }
