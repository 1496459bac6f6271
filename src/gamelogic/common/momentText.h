#pragma once
#include <string>

/// "2026-03-08 14:05": the date by the device's calendar, the time of day by the server's clock.
std::string momentText(double stamp);
