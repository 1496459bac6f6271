#include "gamelogic/combat/optionsFor.h"

#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/qyCombatData.h"
#include "gamelogic/guide/qyFirstCombat.h"

namespace {

/// A big boss goes on from where the server last saw it; nothing where the server hasn't told.
Value bossHpPercent(const qyCombatData& data) {
    switch (data.kind.type) {
        case COMBAT_TYPE_LEGIONBOSS:
            return g_Self->kLegionHandler->fightBossInfo["LeftHp"];
        case COMBAT_TYPE_FRIENDBOSS:
            return g_Self->kFriendHandler->curBossInfo["HpPercent"];
        case COMBAT_TYPE_WORLDBOSS:
            return g_Self->kWorldHandler->worldBossInfo["HpPercent"];
        case COMBAT_TYPE_GMTIMEFORCE:
            return g_Self->kGmActivityHandler->timeForceInfo["LeftHpPercent"];
        case COMBAT_TYPE_LEGIONWARBOSS:
            return data.readyAckData["LegionWarPointDetail"]["BossInfo"]["HpPercent"];
        default:
            return {};
    }
}

}  // namespace

BattleOptions optionsFor(const qyCombatData& data) {
    BattleOptions options;
    options.combatType = data.kind.type;
    options.trialType = data.getTrialType();
    options.withCombos = true;
    options.gradedByWaves =
        data.getLevelType() == ELevelType::Nightmare || data.kind.type == COMBAT_TYPE_LEGIONDISPUTE;
    options.bossHpPercent = std::min(bossHpPercent(data).number(100), 100.0);
    if (data.kind.type == COMBAT_TYPE_FRIENDBOSS)
        options.bossDegree = g_Self->kFriendHandler->curBossInfo["BossDegree"].integer();
    options.isFirstCombat = g_FirstCombat.isActive();
    return options;
}
