#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showYuanZhengWnd, qyYuanZhengWnd, refresh, Modal | Back | Covers);
WND_CALL(expeditionToWorld, qyYuanZhengWnd, onWorld, void);
OPENER(showYuanzhengScoreAwardWnd, qyYuanzhengScoreAwardWnd, refresh, Modal | Back | Free30);
OPENER(showYuanzhengPlayerWnd, qyYuanzhengPlayerWnd, refresh, Modal | Back | Free30, Value opponent,
       int buttonIndex);
