#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showBannerWnd, qyBannerWnd, refresh, Modal | Back | Free30 | Notice, int day);
OPENER(showCreateRoleAwardWnd, qyCreateRoleAwardWnd, refresh, Modal | Back | Notice);
OPENER(showNewerTaskWnd, qyNewerTaskWnd, refresh, Modal | Back | Fade);
OPENER(showNewerNextTaskWnd, qyNewerNextTaskWnd, refresh, Modal | Back | Fade);
