#pragma once
#include <string>

struct qyTechRecord;

/// What a tech gives at a level, in a few words; "" where nothing can be counted.
std::string techEffect(const qyTechRecord& tech, int level);
