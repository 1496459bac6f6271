/*
 * Puts the expedition's record into the shared game data and works out from it whether something
 * waits for the player. The questions keep no result of their own, so their answers follow the
 * stored record.
 */
#include "gamecore/player/expedition/qyYuanzhengHandler.h"

#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"

BgzInfo qyYuanzhengHandler::info() const { return told<BgzInfo>(); }

void qyYuanzhengHandler::updateYuanzhengInfo(const Value& info) {
    if (!info.isTable()) return;
    // Stored before the refresh, so that the red point is worked out from the new record.
    g_GameData.store(BgzInfo::kToldAs, info);
    g_Self->kRedPointHandler->refresh(ERedPointType::Bgz);
}

void qyYuanzhengHandler::updateFormationInfo(const Value& info) {
    if (info.isTable()) formationInfo = readAs<PlayerLineUp>(info);
}

bool qyYuanzhengHandler::hasNews() const {
    return !qyFunHelper::isLockNoTip(EFuncType::Bgz) && (isWaiting() || getJiFenNotify());
}

bool qyYuanzhengHandler::isWaiting() const {
    const auto run = ifTold<BgzInfo>();
    // Level 1 counts as a run not yet begun. At level 4 only an unopened chest makes this true.
    return run && !run->isDone() && (run->CurLevel == 1 || run->hasChest());
}

bool qyYuanzhengHandler::getJiFenNotify() const {
    return hasWaitingScoreAward(g_BgzScoreAwardTable, told(&BgzInfo::TotalScore),
                                told(&BgzInfo::ScoreAwardList));
}

StepPlace qyYuanzhengHandler::getJiFenPageAndIndex() const {
    return firstUntakenStep(g_BgzScoreAwardTable, told(&BgzInfo::ScoreAwardList));
}
