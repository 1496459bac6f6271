/*
 * Spreads the answers about the world boss over three parts of the handler's state: the boss, the
 * player's own standing and the buffs. Clearing the wait, taking the award and buying fights send
 * the same event as the first answer, so one listener can redraw after each of them.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"

namespace {

using namespace qyGameEvent;

// Each of these three steps hands over the whole answer, so one answer can feed all of them, as
// the first entry does.
void takeBoss(const Answer& answer) { g_Self->kWorldHandler->updateWorldBossInfo(answer.data); }
void takeSelf(const Answer& answer) { g_Self->kWorldHandler->updateWorldBossSelfInfo(answer.data); }
void takeBuffs(const Answer& answer) { g_Self->kWorldHandler->updateWorldBossBuffList(answer.data); }

void openRanking(const Answer& answer) {
    // An answer that is not a record opens no window.
    if (answer.data.isRecord()) showWorldBossRank(answer.data);
}

/// The result window tells it when the server has answered.
bool keepDamage(Value& request, const Value&) {
    // The damage is read from the outgoing request, as the second parameter goes unused here.
    g_Self->kWorldHandler->worldbossHit = request["HurtHp"].number();
    return true;
}

const Acks registered = {
    {MSG_ID::WS_WorldBoss_GetInfo_Ack, {takeBoss, takeSelf, takeBuffs, tell(Event_WorldBoss_GetInfo_Ack)}},
    {MSG_ID::WS_WorldBoss_ClearCD_Ack, {change, takeSelf, tell(Event_WorldBoss_GetInfo_Ack)}},
    {MSG_ID::WS_WorldBoss_Inspire_Ack, {change, takeBuffs, tell(Event_WorldBoss_Inspire_Ack)}},
    {MSG_ID::WS_WorldBoss_DamageRank_Ack, {openRanking}},
    {MSG_ID::WS_WorldBoss_GetAward_Ack,
     {change, takeSelf, hide(showWorldBossAward), tell(Event_WorldBoss_GetInfo_Ack)}},
    {MSG_ID::WS_WorldBoss_BuyFightTimes_Ack, {change, takeSelf, tell(Event_WorldBoss_GetInfo_Ack)}},
};

const BeforeSending prepared = {{MSG_ID::WS_WorldBoss_FightResult_Req, keepDamage}};

}  // namespace
