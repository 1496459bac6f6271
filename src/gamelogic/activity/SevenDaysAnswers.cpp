#include "base/event/qyGameEvent.h"
#include "gamecore/player/activity/qySevenHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/net/gainedHeroes.h"

namespace {

using enum MSG_ID;

int& heroOfLevelAward() { return g_Self->kSevenHandler->lastTemplateId; }
int& heroOfLoginAward() { return g_Self->kActivityHandler->lastTemplateId; }

AckStep changeAfter(int& (*claimedHero)()) {
    return [claimedHero](const Answer& answer) { changeAndReveal(answer, claimedHero()); };
}

std::vector<AckStep> claimed(const std::string& section, AckStep take = change) {
    return {std::move(take), store("ActivityOs." + section, section), tell(qyGameEvent::Event_Seven_Ack)};
}

const Acks registered = {
    {WS_ActivityOs_GetData_Ack, {store("ActivityOs", ""), tell(qyGameEvent::Event_Seven_Ack)}},
    {WS_ActivityOs_LevelAward_Ack, claimed("LevelAward", changeAfter(heroOfLevelAward))},
    {WS_ActivityOs_LoginAward_Ack, claimed("LoginAward", changeAfter(heroOfLoginAward))},
    {WS_ActivityOs_StarAward_Ack, claimed("StarAward")},
    {WS_ActivityOs_PataAward_Ack, claimed("PataAward")},
    {WS_ActivityOs_FVAward_Ack, claimed("FVAward")},
    {WS_ActivityOs_ArenaAward_Ack, claimed("ArenaAward")},
    {WS_ActivityOs_HalfPacks_Ack, claimed("HalfPacks")},
    {WS_ActivityOs_RechargeAward_Ack, claimed("RechargeAward")},
};

const Failures failures = {
    {WS_ActivityOs_LevelAward_Ack, [] { heroOfLevelAward() = 0; }},
    {WS_ActivityOs_LoginAward_Ack, [] { heroOfLoginAward() = 0; }},
};

}  // namespace
