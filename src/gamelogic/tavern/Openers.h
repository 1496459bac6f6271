/*
 * Declares the functions by which other code opens the tavern's windows or calls into the main
 * one, without including the window classes. A line names the function, the window class, the
 * method it leads to and the parameters. The window's own source file ties itself to these names
 * through RegisterWnd.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* Declared without a type, these enums have int beneath them; their definitions must agree or the
   code no longer compiles. */
enum class EBarTab;
enum class EBarType;
struct Award;

OPENER(showBarWnd, qyBarWnd, refresh, Covers, OrNone<EBarTab> tab);
WND_CALL(setBarButtonEnabled, qyBarWnd, setButtonEnabled, void, bool enabled);
WND_CALL(drawInBar, qyBarWnd, drawAgain, bool, int count);
OPENER(showBarRateWnd, qyBarRateWnd, refresh, Free30);
OPENER(showBarPreviewWnd, qyBarPreviewWnd, refresh, Free30, EBarTab tab);
OPENER(showBarScoreWnd, qyBarScoreWnd, refresh, Free30, Value actId);
OPENER(showBarCountryWnd, qyBarCountryWnd, refresh, Free30);
OPENER(showPubGetItemWnd, qyPubGetItemWnd, refresh, Free30, Award award);
OPENER(showPubGetHeroWnd, qyPubGetHeroWnd, refresh, Free30, Award hero,
       OrNone<std::function<void()>> onHidden, OrNone<bool> showBottom, OrNone<bool> showScroll,
       OrNone<std::function<void()>> onSkip);
OPENER(showPubGetNewHeroWnd, qyPubGetNewHeroWnd, refresh, Free30, Award hero,
       OrNone<std::function<void()>> onHidden, OrNone<bool> showBottom, OrNone<bool> showScroll);
OPENER(showPubGetTenWnd, qyPubGetTenWnd, refresh, Free30, std::vector<Award> awards);
OPENER(showBar50Wnd, qyBar50Wnd, refresh, Free30);
OPENER(showPubTenNotifyWnd, qyPubTenNotifyWnd, refresh, Free30, EBarType barType);
