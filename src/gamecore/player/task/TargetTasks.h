#pragma once
#include "tables/task/TaskEnums.h"

struct qyTargetTaskRecord;

/// Whether the player has reached a milestone, and whether its award was taken.
bool isTargetTaskReached(const qyTargetTaskRecord& task);
bool isTargetTaskTaken(const qyTargetTaskRecord& task);

/// Whether an award waits among a kind's milestones. For the campaign kinds the parameters are 0 and the
/// chapter, for the handbook the country; other kinds have none.
bool hasTargetTaskRed(ETargetTaskType kind, int param1 = 0, int param2 = 0);
