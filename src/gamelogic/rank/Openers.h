/*
 * Declares the calls that open the office and ranking windows. The enums are merely declared,
 * which is enough for these signatures and spares includers the full tables.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

enum class ERankAwardType;
enum class ERankTab;

OPENER(showOfficeWnd, qyOfficeWnd, refresh, Free30 | Covers);
OPENER(showOsRankWnd, qyOsRankWnd, refresh, Rebuilt | Free30 | Covers);
OPENER(showRankAwardWnd, qyRankAwardWnd, refresh, Free30, ERankAwardType awardType);
OPENER(showRankListWnd, qyRankListWnd, refresh, Fade | Covers, OrNone<ERankTab> tab);
WND_CALL(rankingOnShow, qyRankListWnd, rankingOnShow, ERankTab);
OPENER(showRankTipSingleWnd, qyRank_TipSingleWnd, refresh, Free30, Value hero, OrNone<bool> allowAction);
