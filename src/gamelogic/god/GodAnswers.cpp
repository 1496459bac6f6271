/*
 * Ties the messages about the battle treasures to what the client does before sending, on an
 * answer and on a failure. Each answer has a list of steps, with takeGods passing the new data to
 * the handler after the step that celebrates.
 */
#include "gamecore/GameData.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/net/cheer.h"
#include "protocol/god/Messages.h"

namespace {

using namespace MSG_ID;

constexpr int kSkillFailed = 10062;

bool noteLevel(Value&, const Value&) {
    // A level of 0 isn't noted, so the earlier note stays. The result is true either way.
    if (g_Self && g_GameData.GodInfo.Level > 0)
        g_Self->kGodHandler->godLevelPreReqLevelUp = g_GameData.GodInfo.Level;
    return true;
}

void takeGods(const Answer& answer) { g_Self->kGodHandler->updateGodInfo(answer.data["GodInfo"]); }

/// The treasures' screen celebrates on its next refresh, which `takeGods` brings.
void celebrateChange(const Answer& answer) {
    if (answer.data["GodInfo"].isTable()) g_Self->kGodHandler->bgodChange = true;
}

void cheerNewLevel(const Answer& answer) {
    // Compares with the level noted before the request: from 12, an answer with 12 brought only
    // experience and plays nothing, while 13 plays the effect.
    if (answer.data["GodInfo"]["Level"].integer() > g_Self->kGodHandler->godLevelPreReqLevelUp)
        showEffectUIPlayWnd(EChengGongFX::Shengji);
}

void cheerSkill(const Answer& answer) {
    // An answer can also report a failed try, with an UpgradeState of 0, which gets a toast
    // instead of the effect.
    const bool hasRisen = answer.data["UpgradeState"].integer() != 0;
    (hasRisen ? cheer(EChengGongFX::Shengji) : toast(kSkillFailed))(answer);
}

const BeforeSending prepared = {
    {WS_God_Upgrade_Req, noteLevel},
    {WS_God_FastUpgrade_Req, noteLevel},
};

const Acks registered = {
    {WS_God_Change_Ack, {celebrateChange, takeGods, tell(qyGameEvent::Event_Update_Formation)}},
    {WS_God_Upgrade_Ack, {change, cheerNewLevel, takeGods}},
    {WS_God_FastUpgrade_Ack, {change, cheerNewLevel, takeGods}},
    {WS_God_UpgradeStar_Ack, {change, cheer(EChengGongFX::Jinjie), takeGods}},
    {WS_God_UpgradeSkill_Ack, {change, cheerSkill, takeGods}},
};

// The level-up window shows the fed experience ahead of the answer, so a refused request has to
// set it back to the real values.
const Failures failures = {{WS_God_Upgrade_Ack, [] { redrawGodLevelUp(); }}};

}  // namespace
