#pragma once
#include "gamelogic/scene/Opener.h"

struct Award;

OPENER(showGmActivityWnd, qyGmActivityWnd, refresh, Modal | Back | Fade | Covers, OrNone<int> tab);
OPENER(showGmTimeForceFightWnd, qyGmTimeForceFightWnd, refresh, Modal | Back | Transition | Covers,
       Value timeForce);
/// With a list of up to two allies.
WND_CALL(goToTimeForceFight, qyGmTimeForceFightWnd, goToFight, void, Value allies);
OPENER(showGmTimeForceTeamWnd, qyGmTimeForceTeamWnd, refresh, Modal | Back | Free30, Value timeForce);
OPENER(showGmTimeForceBalanceWnd, qyGmTimeForceBalanceWnd, refreshResultData, Modal | Back | Free30);
OPENER(showGmTimeCatcherWnd, qyGmTimeCatcherWnd, refresh, Modal | Back | Covers);
/// The server has refused what the claw brought up.
WND_CALL(loseTimeCatch, qyGmTimeCatcherWnd, loseCatch, void);
OPENER(showGmTimeCatcherAwardWnd, qyGmTimeCatcherAwardWnd, refresh, Modal | Back, Value dropList);
OPENER(showGmInfiniteGiftWnd, qyGmInfiniteGiftWnd, refresh, Modal | Back);
OPENER(showGmShopBuyConfirm, qyGmShopBuyConfirmWnd, refresh, Modal | Back | Free30, Value goods,
       int activityId, int count);
OPENER(showGmSevenDaysWnd, qyGmSevenDaysWnd, refresh, Modal | Back | Free30);
OPENER(showGmSevenDaysActiveWnd, qyGmSevenDaysActiveWnd, refresh, Modal | Back | Free30);
OPENER(showWawajiWnd, qyWawajiWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showTurntableWnd, qyTurntableWnd, refresh, Modal | Back | Free30);
OPENER(showTurntableAwardWnd, qyTurntableAwardWnd, refresh, Modal | Back | Free30, std::vector<Award> awards,
       int drawCount);
/// That many times more.
WND_CALL(turnAgain, qyTurntableWnd, turn, void, int count);
OPENER(showTurntableRankWnd, qyTurntableRankWnd, refresh, Modal | Back | Free30);
