#pragma once

namespace platform {

/// From now on large blocks, such as pictures, go back to the system as soon as they are freed, instead of leaving
/// gaps in a heap that only grows.
void returnLargeBlocks();

/// Gives the system back the gaps that are left in the heap, which takes some milliseconds.
void returnGaps();

}  // namespace platform
