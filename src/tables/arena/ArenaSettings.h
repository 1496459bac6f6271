#pragma once
#include "base/data/Value.h"

extern Value kArenaBaseTable;

/// The diamonds for one more reset of the day's fights, after so many were bought. The last price stays.
int arenaResetPrice(int bought);
