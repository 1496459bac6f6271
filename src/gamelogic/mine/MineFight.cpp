/*
 * Describes the two kinds of fight for mines, on the player's own server and on another one, and
 * what their answers set off. Both start from a "ready" value and differ in their requests, scene
 * and result fields. When a result comes, the mine handler is updated before the event is told, so
 * that listeners find the new state.
 */
#include "battle/ECombatType.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/mine/Openers.h"
#include "protocol/mine/Messages.h"

// The mines, of this server and of others.
namespace {

using namespace qyGameEvent;

void toMines() { showMineCrossScene(); }

// The result fields name entries under "ready", the value that startMineCrossBattle() passes on.
const CombatKind kMine{
    .type = COMBAT_TYPE_MINEWAR,
    .scene = COMBAT_SCENE_MINEWAR,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_MineWar_FightStart_Req,
    .resultRequest = MSG_ID::WS_MineWar_FightResult_Req,
    .resultFields = {"ready.PointId", "ready.PlayerId", "ready.Index"},
    .wayBack = toMines,
};
// Shares its combat type with kMine, so only the scene and the requests tell the two apart. The
// result names the server as well, because the point lies on another one.
const CombatKind kRaid{
    .type = COMBAT_TYPE_MINEWAR,
    .scene = COMBAT_SCENE_CS_MINEWAR,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_MineWar_CrossServerFightStart_Req,
    .resultRequest = MSG_ID::WS_MineWar_CrossServerFightResult_Req,
    .resultFields = {"ready.ServerId", "ready.PointId", "ready.PlayerId"},
    .wayBack = toMines,
};
// Holds addresses, so the kinds have to live as long as this list does, as these constants do.
const CombatKinds known = {&kMine, &kRaid};

void takeMines(const Answer& answer) {
    g_Self->kMineCrossHandler->updatePointData(answer.data["MineWarPointTipsInfo"]);
    g_Self->kMineCrossHandler->updateMineWarData(answer.data["MineWarData"]);
}
// Unlike takeMines(), which updates points, this hands over the map of the raided server along
// with the player's own data.
void takeRaidedMines(const Answer& answer) {
    g_Self->kMineCrossHandler->updateMineWarData(answer.data["MineWarData"]);
    g_Self->kMineCrossHandler->updateMineWarServerData(answer.data["TargetServerMapInfo"]);
}

const Acks answers = {
    {MSG_ID::WS_MineWar_FightStart_Ack, {verified({begins(kMine), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_MineWar_FightResult_Ack,
     {graded({keepStatistics, takeMines, changeAndSettle, tell(Event_MineCross_FightResult_Ack)})}},
    {MSG_ID::WS_MineWar_CrossServerFightStart_Ack,
     {verified({begins(kRaid), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_MineWar_CrossServerFightResult_Ack,
     {graded(
         {keepStatistics, takeRaidedMines, changeAndSettle, tell(Event_ServerMineCross_FightResult_Ack)})}},
};

}  // namespace

void qyCombatSystem::startMineCrossBattle(const Value& ready) { start(kMine, ready); }
void qyCombatSystem::startServerMineCrossBattle(const Value& ready) { start(kRaid, ready); }
