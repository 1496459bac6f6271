#pragma once
#include "protocol/records/BattleStatistics.h"

/// Of the battle that still stands under its result window; nobody when it is gone.
BattleStatistics statisticsOfBattle();

/// Of a `ResultInfo` from the server. That is a stored record, or only the lists of numbers with which a
/// battle was reported; the rest then comes from the battle, as does everything when there is no
/// `ResultInfo`.
BattleStatistics statisticsOf(const Value& resultInfo);
