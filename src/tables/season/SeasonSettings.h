#pragma once
#include "base/data/Value.h"

/// What a season gives beside its tasks.
extern Value m_kSeasonBasetable;
