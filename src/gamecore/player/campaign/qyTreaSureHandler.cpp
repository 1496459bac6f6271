#include "gamecore/player/campaign/qyTreaSureHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/campaign/qyTreaSureTable.h"

namespace {

constexpr int kBoxReady = 1;
constexpr int kBoxTaken = -1;

}  // namespace

const Value& qyTreaSureHandler::getTreaSureInfoById(int forceId) const {
    static const Value none;
    for (const Value& chapter : g_GameData["TreasureInfo"]["RecordList"].items()) {
        if (chapter["ForceId"].integer() == forceId) return chapter;
    }
    return none;
}

bool qyTreaSureHandler::isOpen(int forceId) const {
    const qyTreaSureRecord* hunt = g_TreaSureTable.getRecord(forceId);
    return hunt && g_Self->kWarPathHandler->blevelPassed(forceId, hunt->levelId);
}

bool qyTreaSureHandler::hasRedPoint(int forceId) const {
    const Value& boxes = getTreaSureInfoById(forceId);
    if (!isOpen(forceId) || !boxes.isRecord()) return false;
    const bool canHunt = g_Self->kBagItemHandler->getMagnifierInfo();
    return std::ranges::any_of(std::array{"Box1State", "Box2State", "Box3State"}, [&](const char* box) {
        return canHunt ? boxes[box].integer() != kBoxTaken : boxes[box].integer() == kBoxReady;
    });
}
