#pragma once
#include "gamebase/window/Parts.h"

/// A control that code makes: a node around a layout's template, as large as that or scaled to a width.
class Widget : public Node, public Parts {
protected:
    Widget(const std::string& layout, std::string_view layoutTemplate, float width = 0);
};
