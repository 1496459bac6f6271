/*
 * Starts a level's battle and books its result. startFight hands the server's data to the combat
 * system; takeFightResult needs that system's combatData to put the grade and awards in, and does
 * nothing without it. Both update the player's data before they send their event.
 */
#include "gamebase/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qyGodHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWarPathHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "platform/Log.h"

namespace {

void startFight(const Answer& answer) {
    if (!g_CombatSystem) return;
    g_MainScene->hideGuideWnd();
    // An answer that isn't accepted starts no battle and updates no data, though the guide is
    // hidden by then.
    if (!g_CombatSystem->accepts(answer.data)) return;
    g_Self->kDataChange->update(answer.msg);
    g_CombatSystem->startLevelBattle(answer.data);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LevelBattleReady_Ack);
}

void takeFightResult(const Answer& answer) {
    const Value& data = answer.data;
    if (!g_CombatSystem || !g_CombatSystem->combatData) return;
    // Checked before the first update, so a result without a grade leaves player and battle as
    // they were.
    if (!data["Result"].isNumber()) return platform::logWarning("A level's result came without a grade");

    g_Self->kDataChange->update(answer.msg);
    g_Self->kWarPathHandler->updateForceDetail(data["ForceId"].integer(), data["ForceDetail"]);
    g_Self->kGodHandler->updateGodInfo(data["GodInfo"], true);
    g_CombatSystem->combatData->setBalanceAwards(data, readAs<EBattleResult>(data["Result"]),
                                                 data["AwardList"]);
    g_Self->updateBaseInfo(data["BaseInfo"]);
    g_GameData.store("TeamHire", data["TeamHire"]);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LevelBattleResultSyn_Ack);
    g_Self->kRedPointHandler->refresh(ERedPointType::GameLevel);
}

const Acks registered = {
    {MSG_ID::WS_GameLevel_FightStart_Ack, {startFight}},
    {MSG_ID::WS_GameLevel_FightResult_Ack, {takeFightResult}},
};

}  // namespace
