#pragma once
#include "localserver/Role.h"
#include "tables/task/qyTargetTaskTable.h"

/// Lets players claim the milestones of a kind, once each. It stands in the file of the feature that knows
/// when one is reached.
struct RegisterTargets {
    using IsReached = bool (*)(const Role&, const qyTargetTaskRecord&);
    RegisterTargets(ETargetTaskType kind, IsReached isReached);
};
