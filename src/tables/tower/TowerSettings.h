#pragma once
#include "base/data/Value.h"

extern Value kPataCommonTable;

/// By how much a battle's grade, 1 to 3 stars, multiplies the score of its layer.
double pataScoreRate(int result);
/// The diamonds for one more card of a layer, after so many are turned. The first is free.
int pataCardPrice(int layer, int turned);
