#pragma once
#include <string>

/// What a run of won levels leaves to the player before it may go on, in words; empty while nothing waits.
/// Asked when the last battle's result has come.
std::string whatWaits();
