/*
 * Declares the names by which other code opens the activity windows. An OPENER ties such a name to
 * a window class, the method that takes the arguments and the way the window appears; a WND_CALL
 * ties one to another method of a window. Each window's own source registers its class under the
 * name.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

struct Award;

// The tab may be left out; refresh() turns to one only when its number is above 0.
OPENER(showGmActivityWnd, qyGmActivityWnd, refresh, Fade | Covers, OrNone<int> tab);
OPENER(showGmTimeForceFightWnd, qyGmTimeForceFightWnd, refresh, Transition | Covers, Value timeForce);
/// With a list of up to two allies.
WND_CALL(goToTimeForceFight, qyGmTimeForceFightWnd, goToFight, void, Value allies);
OPENER(showGmTimeForceTeamWnd, qyGmTimeForceTeamWnd, refresh, Free30, Value timeForce);
OPENER(showGmTimeForceBalanceWnd, qyGmTimeForceBalanceWnd, refreshResultData, Free30);
OPENER(showGmTimeCatcherWnd, qyGmTimeCatcherWnd, refresh, Covers);
/// The server has refused what the claw brought up.
WND_CALL(loseTimeCatch, qyGmTimeCatcherWnd, loseCatch, void);
OPENER(showGmTimeCatcherAwardWnd, qyGmTimeCatcherAwardWnd, refresh, Plain, Value dropList);
OPENER(showGmInfiniteGiftWnd, qyGmInfiniteGiftWnd, refresh, Plain);
OPENER(showGmShopBuyConfirm, qyGmShopBuyConfirmWnd, refresh, Free30, Value goods, Value activityId,
       int count);
OPENER(showGmSevenDaysWnd, qyGmSevenDaysWnd, refresh, Free30);
OPENER(showGmSevenDaysActiveWnd, qyGmSevenDaysActiveWnd, refresh, Free30);
OPENER(showWawajiWnd, qyWawajiWnd, refresh, Free30 | Covers);
OPENER(showTurntableWnd, qyTurntableWnd, refresh, Free30);
OPENER(showTurntableAwardWnd, qyTurntableAwardWnd, refresh, Free30, std::vector<Award> awards, int drawCount);
/// That many times more.
WND_CALL(turnAgain, qyTurntableWnd, turn, void, int count);
OPENER(showTurntableRankWnd, qyTurntableRankWnd, refresh, Free30);
