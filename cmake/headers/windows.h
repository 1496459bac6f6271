#pragma once
// What the windows of features are written with.
#include "game.h"
// ... and on top of that:
#include "gamecore/GameData.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/Award.h"
