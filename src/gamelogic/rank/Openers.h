#pragma once
#include "gamelogic/scene/Opener.h"

enum class ERankAwardType;
enum class ERankTab;

OPENER(showOfficeWnd, qyOfficeWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showOsRankWnd, qyOsRankWnd, refresh, Modal | Back | Rebuilt | Free30 | Covers);
OPENER(showRankAwardWnd, qyRankAwardWnd, refresh, Modal | Back | Free30, ERankAwardType awardType);
OPENER(showRankListWnd, qyRankListWnd, refresh, Modal | Back | Fade | Covers, OrNone<ERankTab> tab);
OPENER(showRankTipSingleWnd, qyRank_TipSingleWnd, refresh, Modal | Back | Free30, Value hero,
       OrNone<bool> allowAction);
