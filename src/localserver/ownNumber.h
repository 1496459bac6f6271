#pragma once
#include "base/data/ToldId.h"

/// This server's own people and the cast have numbers for ids, from 1.
inline std::int64_t ownNumber(const Value& id) { return id.whole(); }
