#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showHeroTrialWnd, qyHeroTrialWnd, refresh, Transition | Covers, OrNone<int> trialIndex);
OPENER(showHeroTrialSweepWnd, qyHeroTrialSweepWnd, refresh, Free30, Value swept);

/// Opens the trials, once the server has told today's fights.
void openHeroTrial();
