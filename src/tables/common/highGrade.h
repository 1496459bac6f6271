#pragma once
#include "tables/common/Award.h"

/// Whether offers let an award shine: heroes, what recruits them, and the best things.
bool isHighGrade(const Award& award);
