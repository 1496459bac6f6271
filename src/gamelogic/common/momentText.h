#pragma once
#include <string>

/// "2026-03-08 14:05", by the server's clock and calendar.
std::string momentText(double stamp);
/// The same without the year.
std::string dayAndTimeText(double stamp);
