#pragma once
#include "base/data/Value.h"

/// The seven days: the experience of a level, and what a point of it beyond the last level is worth.
extern Value m_kSevenDaysBaseTable;
