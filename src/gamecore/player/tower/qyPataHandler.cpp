#include "gamecore/player/tower/qyPataHandler.h"

#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/player/told.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"

static PataInfo::Base climb() {
    return ifTold(&PataInfo::BaseInfo).value_or(PataInfo::Base{.Layer = 0, .BestLayer = 0});
}
static std::vector<ScoreStep> takenSteps() { return told(&PataInfo::ScoreAwardInfo).IndexList; }

bool qyPataHandler::hasInfo() const { return isTold<PataInfo>(); }
PataInfo qyPataHandler::info() const { return told<PataInfo>(); }

void qyPataHandler::updatePataInfo(const Value& info) {
    if (!info.isTable()) return;
    g_GameData.store(PataInfo::kToldAs, info);
    g_Self->kRedPointHandler->refresh(ERedPointType::Bgz);
}

void qyPataHandler::updateParts(const Value& answer) {
    forEachMember<PataInfo>([&](auto part) {
        const Value& given = answer[part.name];
        if (given.isTable()) g_GameData.store(fmt::format("{}.{}", PataInfo::kToldAs, part.name), given);
    });
    g_Self->kRedPointHandler->refresh(ERedPointType::Bgz);
}

EPataLayerType qyPataHandler::getLayerType(int layer) { return g_PataLayerBaseTable.typeOf(layer); }
int qyPataHandler::getLayer() const { return climb().Layer; }
int qyPataHandler::getBestLayer() const { return climb().BestLayer; }

bool qyPataHandler::hasNews() const {
    return !qyFunHelper::isLockNoTip(EFuncType::Pata) &&
           (getLayer() == 1 || getLayerType(getLayer()) == EPataLayerType::Award || getJiFenNotify() ||
            hasTargetTaskRed(ETargetTaskType::Pata));
}

bool qyPataHandler::getJiFenNotify() const {
    return hasWaitingScoreAward(g_PataScoreAwardTable, climb().TotalScore, takenSteps());
}

StepPlace qyPataHandler::getJiFenPageAndIndex() const {
    return firstUntakenStep(g_PataScoreAwardTable, takenSteps());
}
