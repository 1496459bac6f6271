#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showKingRoadWnd, qyKingRoadWnd, refresh, Modal | Back | Fade | Covers);
OPENER(showKingRoadSubjectWnd, qyKingRoadSubjectWnd, refresh, Modal | Back | Free30);
OPENER(showKingRoadActiveWnd, qyKingRoadActiveWnd, refresh, Modal | Back | Free30);
OPENER(showKingRoadLevelUpWnd, qyKingRoadLevelUpWnd, refresh, Modal | Back | Free30);
