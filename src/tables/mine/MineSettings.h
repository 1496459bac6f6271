#pragma once
#include "base/data/Value.h"

extern Value m_kmineBaseCfg;
