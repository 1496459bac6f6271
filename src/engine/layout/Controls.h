#pragma once
#include "engine/ScrollView.h"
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

// What several controls read.
Direction direction(const Attributes& attributes);
/// In pictures of layouts an example of what the game will show, else nothing. "one|two" gives each row of
/// a list another one.
std::string sampleOf(const Attributes& attributes);
/// The caption, or the sample where there is none.
std::string textOf(const Attributes& attributes);

/// Gives layouts a control of the game's own; a later one takes the place of an earlier of the same kind:
///
///     static const AddControl registered("rich", [](const Attributes& attributes, Size size) -> Made {
///         ...
///     });
struct AddControl {
    AddControl(const char* kind, Maker maker);
};

}  // namespace engine::layout
