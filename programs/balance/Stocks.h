#pragma once
#include "programs/balance/Journey.h"

/// What the player keeps, the most days' income first, with what comes and goes a day over the next days.
void tellStocks(Journey& journey);
