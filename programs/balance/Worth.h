#pragma once
#include "programs/balance/Journey.h"

/// What each way to grow takes and brings, for a player as the next days make them: those days' income goes
/// into that way alone.
void tellGrowth(Journey& journey);
