#pragma once
// All that a unit's skills are written with.
#include "gamecore/battle/Battle.h"
#include "gamecore/skill/qyBaseAttacks.h"
#include "gamecore/skill/qySkillSystem.h"
#include "gamecore/skill/qyTargetHandler.h"
