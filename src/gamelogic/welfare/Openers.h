#pragma once
#include "gamelogic/scene/Opener.h"

enum class EActivityType;
struct Award;

OPENER(showRobberWnd, qyRobberWnd, refresh, Modal | Back | Fade);
OPENER(showRobberAwardWnd, qyRobberAwardWnd, refresh, Modal | Back | Free30, OrNone<bool> ofBox,
       OrNone<int> boxIndex);
OPENER(showPrivilegeDrawWnd, qyPrivilegeDrawWnd, refresh, Modal | Back | Free30);
OPENER(showPrivilegeDrawAwardWnd, qyPrivilegeDrawAwardWnd, refresh, Modal | Back | Free30, OrNone<bool> ofBox,
       OrNone<int> boxIndex);
OPENER(showActivityWnd, qyActivityWnd, refresh, Modal | Back | Fade | Covers, OrNone<EActivityType> page);
OPENER(showRateLuckyDiamondWnd, qyRateLuckyDiamondWnd, refresh, Modal | Back, int vipLevel);
OPENER(showOnlineAwardWnd, qyOnlineAwardWnd, refresh, Modal | Back | Free30, std::vector<Award> awards);
OPENER(showOnlineWnd, qyOnlineWnd, refresh, Modal | Back | Free30);
OPENER(showOnlineBoxWnd, qyOnlineBoxWnd, refresh, Modal | Back | Free30, OrNone<bool> slotsFull);
OPENER(showOnlinePreviewWnd, qyOnlinePreviewWnd, refresh, Modal | Back | Free30, Value slotOrBoxId,
       OrNone<bool> previewOnly);
OPENER(showPreviewWnd, qyPreviewWnd, refresh, Modal | Back | Free30, Value cipherBox);
