#pragma once
#include "engine/layout/Attributes.h"

namespace engine::layout {

/// A control just made, and how to go on with it.
struct Made {
    NodePtr node;
    /// Where the controls inside its element go; the node itself when null.
    Node* holder = nullptr;
    /// Grows with its text or children, and so has to stand on the side that its place names.
    bool sizesItself = false;
    /// Once the children are in.
    std::function<void()> finish = {};
};

/// `size` is 0 where nothing is said about it.
using Maker = Made (*)(const Attributes& attributes, Size size);
/// Null for a kind that is unknown.
Maker findMaker(std::string_view kind);

}  // namespace engine::layout
