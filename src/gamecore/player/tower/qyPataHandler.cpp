#include "gamecore/player/tower/qyPataHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/TargetTasks.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"

namespace {

const Value& tower() { return g_GameData["PataInfo"]; }
const Value& climb() { return tower()["BaseInfo"]; }
const Value& takenSteps() { return tower()["ScoreAwardInfo"]["IndexList"]; }

}  // namespace

bool qyPataHandler::hasInfo() const { return tower().isTable(); }
PataInfo qyPataHandler::info() const { return readAs<PataInfo>(tower()); }

void qyPataHandler::updatePataInfo(const Value& info) {
    if (!info.isTable()) return;
    g_GameData.store("PataInfo", info);
    g_Self->kRedPointHandler->refresh(ERedPointType::Bgz);
}

void qyPataHandler::updateParts(const Value& answer) {
    forEachMember<PataInfo>([&](auto part) {
        const Value& given = answer[part.name];
        if (given.isTable()) g_GameData.store(fmt::format("PataInfo.{}", part.name), given);
    });
    g_Self->kRedPointHandler->refresh(ERedPointType::Bgz);
}

EPataLayerType qyPataHandler::getLayerType(int layer) { return g_PataLayerBaseTable.typeOf(layer); }
int qyPataHandler::getLayer() const { return climb()["Layer"].integer(); }
int qyPataHandler::getBestLayer() const { return climb()["BestLayer"].integer(); }

bool qyPataHandler::hasNews() const {
    return !qyFunHelper::isLockNoTip(EFuncType::Pata) &&
           (getLayer() == 1 || getLayerType(getLayer()) == EPataLayerType::Award || getJiFenNotify() ||
            hasTargetTaskRed(ETargetTaskType::Pata));
}

bool qyPataHandler::getJiFenNotify() const {
    return hasWaitingScoreAward(g_PataScoreAwardTable, climb()["TotalScore"], takenSteps());
}

StepPlace qyPataHandler::getJiFenPageAndIndex() const {
    return firstUntakenStep(g_PataScoreAwardTable, takenSteps());
}
