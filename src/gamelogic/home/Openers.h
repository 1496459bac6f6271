#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showScoreWnd, qyScoreWnd, nothing, Modal | Back | Free30);
OPENER(showUpdateAward, qyUpdateAwardWnd, refresh, Modal | Back | Free30);
OPENER(showSubjectWnd, qySubjectWnd, refresh, Modal | Back | Free30);
OPENER(showMainLvbuSubWnd, qyMainLvbuSubWnd, refresh, Modal | Back | Free30);
