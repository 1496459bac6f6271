/*
 * Builds a template, scales it evenly to the wanted width, or not at all for 0, and takes on the
 * resulting size.
 */
#include "gamebase/window/Widget.h"

Widget::Widget(const std::string& layout, std::string_view layoutTemplate, float width)
    : Parts(engine::Layout::load(layout)->buildTemplate(layoutTemplate), layout) {
    const Size full = root().contentSize();
    const float scale = width > 0 ? width / full.width : 1;
    root().setScale(scale);
    setContentSize({full.width * scale, full.height * scale});
    addChild(root().shared_from_this());
}
