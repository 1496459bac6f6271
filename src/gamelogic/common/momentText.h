#pragma once
#include <string>

/// "2026-03-08 14:05", by the server's clock and calendar.
std::string momentText(double stamp);
/// The same without the year.
std::string dayAndTimeText(double stamp);
/// When something is over. A day's end is "2026-03-08 24:00", whether its last second was named, its last
/// minute or the next day's first.
std::string endText(double stamp);
