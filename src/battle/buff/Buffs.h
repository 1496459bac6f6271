#pragma once
// All that kinds of buffs are written with.
#include "battle/Battle.h"
