#pragma once

namespace platform {

/// Gives the system back what the program has freed, which may take 10 milliseconds.
void returnFreedMemory();

/// Threads that start from now on share one heap: each one's own would keep what it once took.
void keepHeapsSmall();

}  // namespace platform
