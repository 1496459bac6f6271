#include "gamecore/player/expedition/qyYuanzhengHandler.h"

#include "gamebase/window/WindowHost.h"
#include "gamecore/GameData.h"
#include "gamecore/player/AwardState.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"

void qyYuanzhengHandler::openYuanzheng() const {
    if (!qyFunHelper::isLockAndTip(EFuncType::Bgz)) WindowHost::current().open("showYuanZhengWnd", WndArgs());
}

bool qyYuanzhengHandler::hasNews() const {
    return !qyFunHelper::isLockNoTip(EFuncType::Bgz) && (isWaiting() || getJiFenNotify());
}

bool qyYuanzhengHandler::isWaiting() const {
    constexpr int kLevels = 8;
    const Value& run = g_GameData["BgzInfo"];
    const int level = run["CurLevel"].integer();
    return level <= kLevels &&
           (level == 1 || run["State"].integer() == static_cast<int>(EAwardState::Waiting));
}

bool qyYuanzhengHandler::getJiFenNotify() const {
    const Value& run = g_GameData["BgzInfo"];
    return hasWaitingScoreAward(g_BgzScoreAwardTable, run["TotalScore"], run["ScoreAwardList"]);
}
