#pragma once
#include "base/data/Value.h"

extern Value m_kWorldBaseCfg;
/// The same as it was read, with keys in the place of texts.
extern Value kWorldBaseTable;
extern Value m_kWorldBossCfg;
