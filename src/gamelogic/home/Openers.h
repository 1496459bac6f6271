/*
 * Each line ties an opener's name to its window class; announcementWnds.cpp registers three of
 * these windows under them.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showScoreWnd, qyScoreWnd, nothing, Free30);
OPENER(showUpdateAward, qyUpdateAwardWnd, refresh, Free30);
OPENER(showSubjectWnd, qySubjectWnd, refresh, Free30);
OPENER(showMainLvbuSubWnd, qyMainLvbuSubWnd, refresh, Free30);
