#pragma once
#include "tables/common/Award.h"

/// Awards within a sentence: "赵云碎片×400、金币×5000". Those of no type are points.
std::string awardsText(const std::vector<Award>& awards);
