#pragma once
#include "tables/common/qyDataConfig.h"

/// How many friends there may be, and what they do for each other.
inline const Value& friendSettings() { return qyDataConfig::m_kCommonCfg["friendsConfig"]; }
