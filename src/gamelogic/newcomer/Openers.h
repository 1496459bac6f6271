/*
 * Declares the calls that open the newcomer windows, and one that picks a day in the task window.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showBannerWnd, qyBannerWnd, refresh, Free30, int day);
OPENER(showCreateRoleAwardWnd, qyCreateRoleAwardWnd, refresh, Plain);
OPENER(showNewerTaskWnd, qyNewerTaskWnd, refresh, Fade);
WND_CALL(selectNewerTaskDay, qyNewerTaskWnd, selectDay, void, int day);
OPENER(showNewerNextTaskWnd, qyNewerNextTaskWnd, refresh, Fade);
