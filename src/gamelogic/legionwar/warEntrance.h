#pragma once
#include <string>

// The ways into the legions' war, from the city and from the legion, show and open the same.

/// The present phase and what is left of it.
struct WarSign {
    std::string title;
    std::string timeLeft;
    /// The same in seconds.
    double left = 0;
};
WarSign warSign();
/// Asks for what the present phase is about; its answer opens the window.
void enterLegionWar();
