#pragma once

namespace engine::layout {

/// Forgets the layout files that nobody holds.
void dropUnusedLayouts();

}  // namespace engine::layout
