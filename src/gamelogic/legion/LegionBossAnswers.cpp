#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/net/Acks.h"
#include "protocol/legion/Messages.h"

// The answers that start and settle the fights stand in LegionBossFight.cpp.
namespace {

using namespace qyGameEvent;

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

void takeBosses(const Answer& answer) { legion().updateLegionBossInfoAndBase(answer.data); }
void takeBoss(const Answer& answer) { legion().updateLegionBossInfoById(answer.data["BossInfo"]); }
void takeRanking(const Answer& answer) {
    legion().legionBossDamageRank = readAs<std::vector<LegionDetail::Hunter>>(answer.data["RankList"]);
}
/// A purchase: nothing is gained that could be shown.
void takeWealth(const Answer& answer) { g_Self->kWealthHandler->updateWealth(answer.data["Wealth"]); }

/// The result window tells it when the server has answered.
bool keepDamage(Value& request, const Value&) {
    legion().legionbossHit = request["HurtHp"].number();
    return true;
}

const Acks registered = {
    {MSG_ID::WS_LegionBoss_GetInfo_Ack, {takeBosses, tell(Event_LegionBoss_GetInfo_Ack)}},
    {MSG_ID::WS_LegionBoss_GetHurtRank_Ack, {takeRanking, tell(Event_LegionBossDamageRank_Ack)}},
    {MSG_ID::WS_LegionBoss_BuyBuff_Ack, {takeWealth, takeBosses, tell(Event_LegionBossBuff_Ack)}},
    {MSG_ID::WS_LegionBoss_GetAward_Ack, {change, takeBosses, takeBoss, tell(Event_LegionBoss_GetInfo_Ack)}},
};

const BeforeSending prepared = {{MSG_ID::WS_LegionBoss_FightResult_Req, keepDamage}};

}  // namespace
