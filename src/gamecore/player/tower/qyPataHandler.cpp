#include "gamecore/player/tower/qyPataHandler.h"

#include "gamebase/window/WindowHost.h"
#include "gamecore/GameData.h"
#include "gamecore/player/AwardState.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"

namespace {

const Value& climb() { return g_GameData["PataInfo"]["BaseInfo"]; }

}  // namespace

void qyPataHandler::openPata() const {
    if (!qyFunHelper::isLockAndTip(EFuncType::Pata)) WindowHost::current().open("showPataWnd", WndArgs());
}

EPataLayerType qyPataHandler::getLayerType(int layer) {
    return g_PataLayerBaseTable.getOrEmpty(layer).layerType;
}

int qyPataHandler::getLayer() const { return climb()["Layer"].integer(); }
int qyPataHandler::getBestLayer() const { return climb()["BestLayer"].integer(); }

bool qyPataHandler::getJiFenNotify() const {
    return hasWaitingScoreAward(g_PataScoreAwardTable, climb()["TotalScore"],
                                g_GameData["PataInfo"]["ScoreAwardInfo"]["IndexList"]);
}
