/*
 * Ties each tech answer to its effects: all of them bring the handler's list up to date from
 * `TechList`, and the two upgrades cheer as well.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/net/cheer.h"
#include "protocol/tech/Messages.h"

namespace {

using namespace MSG_ID;

void takeTechs(const Answer& answer) { g_Self->kTechHandler->updateTechList(answer.data["TechList"]); }

const Acks registered = {
    {WS_Tech_Upgrade_Ack, {change, takeTechs, cheer(EChengGongFX::Shengji)}},
    {WS_Tech_FastUpgrade_Ack, {change, takeTechs, cheer(EChengGongFX::Shengji)}},
    {WS_Tech_GetData_Ack, {change, takeTechs}},
};

}  // namespace
