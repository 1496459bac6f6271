#pragma once
// All that kinds of buffs are written with.
#include "gamecore/battle/Battle.h"
