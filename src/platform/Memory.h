#pragma once

namespace platform {

/// Gives the system back what the program has freed, which may take 10 milliseconds.
void returnFreedMemory();

/// For threads that start from now on. Each one's own heap would keep what it once took.
void shareHeapsAmongThreads();

}  // namespace platform
