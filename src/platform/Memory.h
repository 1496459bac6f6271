#pragma once

namespace platform {

/// Gives the system back what the program has freed, which may take 10 milliseconds.
void returnFreedMemory();

}  // namespace platform
