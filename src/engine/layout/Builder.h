#pragma once
#include "engine/Node.h"
#include "engine/layout/Attributes.h"

namespace engine::layout {

/// The inside of a parent, in which a control finds its size and place.
struct Surroundings {
    Rect inside;
    bool arranged = false;  ///< by a row, column or grid, which places its children itself
    Edges unseen = {};      ///< strips of the control itself that lie outside the screen
};

/// Makes the control that an element describes, with everything inside it. Null, with a log line, when there
/// is no such control, and without one when its `if` says no.
NodePtr build(const Element& element, const Surroundings& around, Scope scope = {});

/// The <template> of that name; without a node when there is none.
Element findTemplate(const Source& source, std::string_view name);

/// While on, controls show their `sample`, for pictures of layouts that the game has yet to fill.
void setShowsSamples(bool shows);
bool showsSamples();

}  // namespace engine::layout
