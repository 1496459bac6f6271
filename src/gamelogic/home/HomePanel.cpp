/*
 * Builds a panel as large as the visible design area from a named layout, and hangs the built root
 * under the panel's own node.
 */
#include "gamelogic/home/HomePanel.h"

#include "gamebase/window/qyLayout.h"

HomePanel::HomePanel(std::string_view layoutName) : HomePanel(engine::Layout::load(layoutName), layoutName) {}

// The bases are built before layout_, so Parts can still use the parameter before it is moved into
// the member.
HomePanel::HomePanel(std::shared_ptr<const engine::Layout> layout, std::string_view layoutName)
    : Parts(layout->build({{0, 0}, screenLayout().seenDesign().size}), std::string(layoutName)),
      layout_(std::move(layout)) {
    addChild(root().shared_from_this());
}
