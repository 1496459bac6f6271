#include "gamecore/player/expedition/qyYuanzhengHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"

BgzInfo qyYuanzhengHandler::info() const { return readAs<BgzInfo>(g_GameData["BgzInfo"]); }

void qyYuanzhengHandler::updateYuanzhengInfo(const Value& info) {
    if (!info.isTable()) return;
    g_GameData.store("BgzInfo", info);
    g_Self->kRedPointHandler->refresh(ERedPointType::Bgz);
}

void qyYuanzhengHandler::updateFormationInfo(const Value& info) {
    if (info.isTable()) formationInfo = info;
}

bool qyYuanzhengHandler::hasNews() const {
    return !qyFunHelper::isLockNoTip(EFuncType::Bgz) && (isWaiting() || getJiFenNotify());
}

bool qyYuanzhengHandler::isWaiting() const {
    const Value& run = g_GameData["BgzInfo"];
    const int level = run["CurLevel"].integer();
    return level <= BgzInfo::kLevels && (level == 1 || run["State"].integer() == 1);
}

bool qyYuanzhengHandler::getJiFenNotify() const {
    const Value& run = g_GameData["BgzInfo"];
    return hasWaitingScoreAward(g_BgzScoreAwardTable, run["TotalScore"], run["ScoreAwardList"]);
}

StepPlace qyYuanzhengHandler::getJiFenPageAndIndex() const {
    return firstUntakenStep(g_BgzScoreAwardTable, g_GameData["BgzInfo"]["ScoreAwardList"]);
}
