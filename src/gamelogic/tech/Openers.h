/*
 * Declares how other code opens the tech window and triggers its level-up.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

enum class ETechTab;

OPENER(showTechWnd, qyTechWnd, refresh, Fade | RefreshFirst | Covers, OrNone<ETechTab> tab);
WND_CALL(raiseShownTech, qyTechWnd, onLevelUp, void);
