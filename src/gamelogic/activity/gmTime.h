#pragma once
#include "base/text/texts.h"
#include "protocol/records/GmActivity.h"

// What players hear of when an operators' activity runs, on all its pages and in all its windows.

/// Some servers tell a start or an end only as a date.
std::int64_t gmMoment(std::int64_t told, const std::string& date);
/// From when to when: "7月17日10时 - 7月24日24时".
std::string gmPeriodText(const GmBaseInfo& times);
/// The same by the day: "7月17日 - 7月24日"; empty without an end.
std::string gmDaysText(const GmBaseInfo& times);
/// When it begins, that it has no end or is over; while it runs to its end, how long that takes, behind a
/// caption or as the window has it.
std::string gmTimeText(const GmBaseInfo& times, int caption = texts::TimeLeft);
std::string gmTimeText(const GmBaseInfo& times, const std::function<std::string(double left)>& running);
/// Why nothing can be done there now; empty while it runs.
std::string gmObstacle(const Value& activity);
