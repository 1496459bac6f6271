#pragma once
#include "gamebase/window/RowList.h"
#include "protocol/records/ServerLogEntry.h"

/// What happened, and how long ago, in "lbLog" and "lbTime".
void showLogEntry(Row& row, const ServerLogEntry& entry);
