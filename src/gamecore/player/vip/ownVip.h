#pragma once
#include "gamecore/GameData.h"
#include "tables/vip/qyVipTable.h"

/// What the player's VIP level allows; nothing at a level that the table lacks.
inline const qyVipRecord& ownVip() { return g_VipTable.getOrEmpty(g_GameData.BaseInfo.VipLevel); }
