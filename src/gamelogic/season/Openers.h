/*
 * Declares the openers of the season windows, of which only showSeasonWnd has Covers and so hides
 * the home window.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showSeasonWnd, qySeasonWnd, refresh, Free30 | Covers);
OPENER(showSeasonSubjectWnd, qySeasonSubjectWnd, refresh, Free30);
OPENER(showSeasonGiftWnd, qySeasonGiftWnd, refresh, Free30);
OPENER(showSeasonTaskWnd, qySeasonTaskWnd, refresh, Free30);
OPENER(showSeasonBigAwardWnd, qySeasonBigAwardWnd, refresh, Free30);
