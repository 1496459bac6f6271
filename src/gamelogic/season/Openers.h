#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showSeasonWnd, qySeasonWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showSeasonSubjectWnd, qySeasonSubjectWnd, refresh, Modal | Back | Free30);
OPENER(showSeasonGiftWnd, qySeasonGiftWnd, refresh, Modal | Back | Free30);
OPENER(showSeasonTaskWnd, qySeasonTaskWnd, refresh, Modal | Back | Free30);
OPENER(showSeasonBigAwardWnd, qySeasonBigAwardWnd, refresh, Modal | Back | Free30);
