#include "gamecore/player/legion/qyLegionHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "tables/legion/qyLegionTechTable.h"

bool qyLegionHandler::isInLegion() const { return g_GameData["LegionInfo"]["LegionId"].integer() > 0; }

const Value& qyLegionHandler::bosses() const {
    static const Value none;
    const bool isUnlocked =
        getLegionLevel() >= g_LegionTechTable.getOrEmpty(ELegionTechType::LegionBoss).unlock;
    return isUnlocked ? legionDetail["BossInfoList"] : none;
}

bool qyLegionHandler::hasBossFight() const {
    const Value& today = g_GameData["LegionInfo"]["LegionBoss"];
    if (today.isTable() && today["FightCount"].number() >= today["FightMax"].number()) return false;
    return anyRowWith(bosses(), "State", static_cast<int>(ELegionBossState::Fighting));
}

bool qyLegionHandler::hasBossAwardGet() const { return anyRowWith(bosses(), "AwardState", 1); }
