#pragma once

namespace platform {

/// Gives the system back what the program has freed, which takes some milliseconds.
void returnFreedMemory();

}  // namespace platform
