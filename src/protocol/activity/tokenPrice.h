#pragma once
#include "base/data/Value.h"
#include "tables/common/Award.h"

/// What an exchange of tokens takes so many times. Some take diamonds besides, or in place of them.
std::vector<Award> tokenPrice(int tokenId, const Value& offer, int times = 1);
