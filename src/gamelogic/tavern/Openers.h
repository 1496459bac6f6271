#pragma once
#include "gamelogic/scene/Opener.h"

enum class EBarTab;
enum class EBarType;
struct Award;

OPENER(showBarWnd, qyBarWnd, refresh, Modal | Back | Covers, OrNone<EBarTab> tab);
WND_CALL(setBarButtonEnabled, qyBarWnd, setButtonEnabled, void, bool enabled);
WND_CALL(drawInBar, qyBarWnd, drawAgain, bool, int count);
OPENER(showBarRateWnd, qyBarRateWnd, refresh, Modal | Back | Free30);
OPENER(showBarPreviewWnd, qyBarPreviewWnd, refresh, Modal | Back | Free30, EBarTab tab);
OPENER(showBarScoreWnd, qyBarScoreWnd, refresh, Modal | Back | Free30, int actId);
OPENER(showBarCountryWnd, qyBarCountryWnd, refresh, Modal | Back | Free30);
OPENER(showPubGetItemWnd, qyPubGetItemWnd, refresh, Modal | Back | Free30, Award award);
OPENER(showPubGetHeroWnd, qyPubGetHeroWnd, refresh, Modal | Back | Free30, Award hero,
       OrNone<std::function<void()>> onHidden, OrNone<bool> showBottom, OrNone<bool> showScroll);
OPENER(showPubGetNewHeroWnd, qyPubGetNewHeroWnd, refresh, Modal | Back | Free30, Award hero,
       OrNone<std::function<void()>> onHidden, OrNone<bool> showBottom, OrNone<bool> showScroll);
OPENER(showPubGetTenWnd, qyPubGetTenWnd, refresh, Modal | Back | Free30, std::vector<Award> awards);
OPENER(showBar50Wnd, qyBar50Wnd, refresh, Modal | Back | Free30);
OPENER(showPubTenNotifyWnd, qyPubTenNotifyWnd, refresh, Modal | Back | Free30, EBarType barType);
