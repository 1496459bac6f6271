#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showHeroTrialWnd, qyHeroTrialWnd, refresh, Modal | Back | Transition | Covers, OrNone<int> trialIndex);
OPENER(showHeroTrialSweepWnd, qyHeroTrialSweepWnd, refresh, Modal | Back | Free30, Value swept);
