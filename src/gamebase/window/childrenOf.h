#pragma once
#include "gamebase/Ui.h"

/// Those children of a row that are such controls, in their order.
template <class T>
std::vector<T*> childrenOf(const Node& row) {
    std::vector<T*> found;
    for (const NodePtr& child : row.children())
        if (auto* control = dynamic_cast<T*>(child.get())) found.push_back(control);
    return found;
}
