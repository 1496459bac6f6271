/*
 * Declares the openers of the welfare windows, among them those of the two prize draws and of
 * their results.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* Declared here without their definitions to keep this header light; code that builds a list of
   awards to pass on has to include the full type. */
enum class EActivityType;
struct Award;

OPENER(showRobberWnd, qyRobberWnd, refresh, Fade);
/* Without arguments it shows the result of a draw; PrizeDraw.cpp passes true and an index for an
   opened box. */
OPENER(showRobberAwardWnd, qyRobberAwardWnd, refresh, Free30, OrNone<bool> ofBox, OrNone<int> boxIndex);
OPENER(showPrivilegeDrawWnd, qyPrivilegeDrawWnd, refresh, Free30);
OPENER(showPrivilegeDrawAwardWnd, qyPrivilegeDrawAwardWnd, refresh, Free30, OrNone<bool> ofBox,
       OrNone<int> boxIndex);
OPENER(showActivityWnd, qyActivityWnd, refresh, Fade | Covers, OrNone<EActivityType> page);
OPENER(showRateLuckyDiamondWnd, qyRateLuckyDiamondWnd, refresh, Plain, int vipLevel);
OPENER(showOnlineAwardWnd, qyOnlineAwardWnd, refresh, Free30, std::vector<Award> awards);
OPENER(showOnlineWnd, qyOnlineWnd, refresh, Free30);
OPENER(showOnlineBoxWnd, qyOnlineBoxWnd, refresh, Free30);
OPENER(showOnlinePreviewWnd, qyOnlinePreviewWnd, refresh, Free30, Value slotOrBoxId,
       OrNone<bool> previewOnly);
OPENER(showPreviewWnd, qyPreviewWnd, refresh, Free30, Value cipherBox);
