/*
 * Declares how the mailbox and a single letter are opened, the latter by mail id.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showMailWnd, qyMailWnd, refresh, Free30);
OPENER(showMailContentWnd, qyMailDetailWnd, refresh, Free30, ToldId mailId);
