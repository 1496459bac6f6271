/*
 * Declares the openers of the two battle pass windows; place counts the tracks from 0.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showZhanlingWnd, qyZhanlingWnd, refresh, Fade);
OPENER(showZhanlingBuyWnd, qyZhanlingBuyWnd, refresh, NoBackKey, int place);
