/*
 * Declares an opener for each king road window, through which other code shows or hides it.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showKingRoadWnd, qyKingRoadWnd, refresh, Fade | Covers);
OPENER(showKingRoadSubjectWnd, qyKingRoadSubjectWnd, refresh, Free30);
OPENER(showKingRoadActiveWnd, qyKingRoadActiveWnd, refresh, Free30);
OPENER(showKingRoadLevelUpWnd, qyKingRoadLevelUpWnd, refresh, Free30);
