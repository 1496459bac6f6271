#pragma once
#include "localserver/Note.h"
#include "protocol/records/BarInfo.h"
#include "tables/tavern/TavernEnums.h"

extern const Note<BarInfo> kBarInfo;

/// Null for a pool that there isn't.
BarPool* findPool(Role& role, EBarType pool);
