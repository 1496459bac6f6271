#pragma once
#include "gamelogic/scene/Opener.h"
#include "protocol/records/GodInfo.h"

struct qyGodBaseRecord;

OPENER(showNewGodWnd, qyShowNewGodWnd, refresh, Modal | Back | Free30, int godId, OrNone<Value> second);
OPENER(showGodWnd, qyGodWnd, refresh, Modal | Back | Fade | Covers);
OPENER(showGodListWnd, qyGodListWnd, refreCurItem, Modal | Back | Free30);
OPENER(showGodDetailWnd, qyGodDetailWnd, refresh, Modal | Back | Free30, const qyGodBaseRecord* god);
OPENER(showGodLevelUpWnd, qyGodLevelUpWnd, refresh, Modal | Back | Free30);
OPENER(showGodStarUpWnd, qyGodStarUpWnd, refresh, Modal | Back | Free30);
OPENER(showGodSkillUpWnd, qyGodSkillUpWnd, refresh, Modal | Back | Free30, GodInfo::Skill skill);
WND_CALL(redrawGodLevelUp, qyGodLevelUpWnd, refresh, void);
