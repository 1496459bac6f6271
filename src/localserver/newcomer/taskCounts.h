#pragma once
#include "localserver/Deeds.h"
#include "tables/newcomer/qyNewerTaskTable.h"

// What the tasks of the first days count.

/// The deed that a task wants done; none where it looks at what the player has.
Deed deedOf(const qyNewerTaskRecord& task);
/// How far the player is with what a task wants them to have; nothing where it counts deeds.
std::optional<std::int64_t> stateCount(const Role& role, const qyNewerTaskRecord& task);
