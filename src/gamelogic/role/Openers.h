#pragma once
#include "gamelogic/scene/Opener.h"

enum class EChangeBaseInfoType;

OPENER(showChangeName, qyChangeNameWnd, refresh, Modal | Back | Free30, EChangeBaseInfoType changeType);
OPENER(showSettingWnd, qySettingWnd, refresh, Modal | Back | Free30);
OPENER(showSetDetailWnd, qySetDetailWnd, nothing, Modal | Back | Free30);
OPENER(showSetLockWnd, qySetLockWnd, nothing, Modal | Back | Free30);
OPENER(showNewRoleWnd, qyShowNewRoleWnd, refresh, Modal | Back | Free30, int avatarId);
OPENER(showRoleCreateWnd, qyRoleCreateWnd, refresh, Modal | Back | Free30);
