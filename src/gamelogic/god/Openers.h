/*
 * Declares the calls that open the windows of the battle treasures. redrawGodLevelUp differs from
 * them: it runs refresh() of the level-up window, which takes back a preview after a failed
 * request.
 */
#pragma once
#include "gamelogic/scene/Opener.h"
#include "protocol/records/GodInfo.h"

struct qyGodBaseRecord;

OPENER(showNewGodWnd, qyShowNewGodWnd, refresh, Free30, int godId, OrNone<Value> second);
OPENER(showGodWnd, qyGodWnd, refresh, Fade | Covers);
OPENER(showGodListWnd, qyGodListWnd, refreCurItem, Free30);
OPENER(showGodDetailWnd, qyGodDetailWnd, refresh, Free30, const qyGodBaseRecord* god);
OPENER(showGodLevelUpWnd, qyGodLevelUpWnd, refresh, Free30);
OPENER(showGodStarUpWnd, qyGodStarUpWnd, refresh, Free30);
OPENER(showGodSkillUpWnd, qyGodSkillUpWnd, refresh, Free30, GodInfo::Skill skill);
WND_CALL(redrawGodLevelUp, qyGodLevelUpWnd, refresh, void);
