#pragma once
#include <string>

/// What a run of won levels leaves to the player before it may go on.
struct Waiting {
    /// Empty while nothing waits.
    std::string text;
    /// Leads there.
    void (*go)() = nullptr;
};

/// Asked when the last battle's result has come.
Waiting whatWaits();
