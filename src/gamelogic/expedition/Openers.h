/*
 * Declares how other code opens the expedition's windows and sends the player from there to the
 * world, without including the window classes.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

struct PlayerLineUp;

OPENER(showYuanZhengWnd, qyYuanZhengWnd, refresh, Covers);
WND_CALL(expeditionToWorld, qyYuanZhengWnd, onWorld, void);
OPENER(showYuanzhengScoreAwardWnd, qyYuanzhengScoreAwardWnd, refresh, Free30);
OPENER(showYuanzhengPlayerWnd, qyYuanzhengPlayerWnd, refresh, Free30, PlayerLineUp opponent, int buttonIndex);

/// Opens the expedition, or tells what unlocks it.
void openYuanzheng();
