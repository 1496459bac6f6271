#pragma once
#include "engine/Node.h"
#include "engine/layout/Source.h"

namespace engine::layout {

/// Starts the <timeline> of that name on a tree built from the same file, from its beginning where it is
/// running already; false when there is none.
bool playTimeline(const Source& source, std::string_view name, Node& tree);

/// Starts those that are marked to run at once.
void playAutomaticTimelines(const Source& source, Node& tree);

}  // namespace engine::layout
