#pragma once
#include "localserver/Services.h"

/// A boss stands at the player's point: whoever attacks there attacks it.
bool isBossHere(const Role& role);
/// `WS_LegionWar_FightStart_Req` against it.
Reply startBossFight(const Request& request);
