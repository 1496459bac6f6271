#pragma once
#include "localserver/legionwar/LegionWar.h"

/// Sends a player who took part what the war has brought them, once.
void payWar(Role& role);
