/*
 * Declares how the role's windows are opened, so callers needn't know the window classes.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* A scoped enum declared like this can already be passed by value. */
enum class EChangeBaseInfoType;

OPENER(showChangeName, qyChangeNameWnd, refresh, Free30, EChangeBaseInfoType changeType);
OPENER(showSettingWnd, qySettingWnd, refresh, Free30);
OPENER(showSetDetailWnd, qySetDetailWnd, nothing, Free30);
OPENER(showSetLockWnd, qySetLockWnd, nothing, Free30);
OPENER(showNewRoleWnd, qyShowNewRoleWnd, refresh, Free30, int avatarId);
OPENER(showRoleCreateWnd, qyRoleCreateWnd, refresh, Free30);
