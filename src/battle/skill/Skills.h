#pragma once
// All that a unit's skills are written with.
#include "battle/Battle.h"
#include "battle/skill/qyBaseAttacks.h"
#include "battle/skill/qySkillSystem.h"
#include "battle/skill/qyTargetHandler.h"
