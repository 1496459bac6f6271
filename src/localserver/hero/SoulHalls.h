#pragma once
#include "localserver/Role.h"

/// The ranking of those who have bought souls, as WS_Rank_Comm answers it.
Value soulRanking(const Role& role);
