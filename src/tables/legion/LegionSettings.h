#pragma once
#include "base/data/Value.h"

/// What a legion's affairs cost.
extern Value m_kLegionBaseCfg;
