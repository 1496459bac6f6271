#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showBannerWnd, qyBannerWnd, refresh, Modal | Back | Free30, int day);
OPENER(showCreateRoleAwardWnd, qyCreateRoleAwardWnd, refresh, Modal | Back);
OPENER(showNewerTaskWnd, qyNewerTaskWnd, refresh, Modal | Back | Fade);
OPENER(showNewerNextTaskWnd, qyNewerNextTaskWnd, refresh, Modal | Back | Fade);
