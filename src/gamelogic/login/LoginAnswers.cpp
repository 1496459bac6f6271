/*
 * Handles the login to the game server: fills in the request, lets the player in on the answer and
 * leads back to the login on signing out. An answer leads into the scene with fresh game data or,
 * if the player is there already, to catching up. The tables at the end tie the functions to
 * message ids.
 */
#include "base/text/qyLanguage.h"
#include "base/util/ServerEnum.h"
#include "base/util/qyGameCore.h"
#include "gamecore/GameData.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/battlepass/Events.h"
#include "gamecore/player/newcomer/Events.h"
#include "gamecore/player/role/RoleReport.h"
#include "gamecore/player/season/Events.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/net/catchUp.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "platform/Log.h"
#include "protocol/login/Messages.h"

namespace {

bool sayWhoComes(Value& request, const Value&) {
    // Replaces whatever the sender put into the request, so the fields come from the present login
    // state and settings.
    request = Value::record({{"ServerId", g_Login->selectServerId},
                             {"ChannelId", toServer(g_Login->channel)},
                             {"AccountId", g_Login->accountId},
                             {"Account", g_Login->account},
                             {"IMEI", g_Login->device_uuid},
                             {"Version", toNumber(clientSetting("protocolVersion"))},
                             {"Platform", toServer(g_Login->platformType)},
                             {"Ticket", g_Login->ticket},
                             {"Guid", g_Login->Guid},
                             {"Lang", g_eLanguage}});
    return true;
}

/// How the player likes battles, and what they have looked at.
void takeOverEarlierChoices() {
    const ToldId& playerId = g_GameData.BaseInfo.PlayerId;
    const std::string place = fmt::format("{}_{}", g_Login->account, g_Login->selectServerId);
    // The first two keys go by account and server, the rest by player. The separators differ and
    // must match the keys as they were stored: for player 42 it is CombatSpeed_42 but
    // FastSpeedFlag42.
    const std::pair<std::string_view, std::string> keys[] = {
        {"autocombat", place + "_autocombat"},
        {"shake", place + "_shake"},
        {"CombatSpeed", fmt::format("CombatSpeed_{}", playerId)},
        {"FastSpeedFlag", fmt::format("FastSpeedFlag{}", playerId)},
        {"BulletList", fmt::format("BulletList{}", playerId)},
    };
    for (const auto& [key, earlier] : keys) takeOver(earlier, ofRole(key));
    constexpr int kHighest = 20;
    // Numbers 0 to 20 of three marks make 63 keys; for player 42, BuildIngGuide42_3 is taken over
    // as BuildIngGuide_3 of the role.
    for (const std::string_view mark : {"BuildIngGuide", "EquipGuide", "HeroGuide"})
        for (int number = 0; number <= kHighest; ++number)
            takeOver(fmt::format("{}{}_{}", mark, playerId, number),
                     ofRole(fmt::format("{}_{}", mark, number)));
}

void enterScene(const Value& game) {
    g_Login->saveLastServer();
    g_Login->lastErrorCode = -1;
    forgetLostAnswers();
    // Emptied first, so that nothing of an earlier player is left where the answer has no value.
    g_GameData = {};
    g_GameData.storeAll(game);
    // Needs the player's id from storeAll, and runs before the scene starts so that the choices
    // are in place by then.
    takeOverEarlierChoices();
    g_GameStateMachine->setStateImmediate(GameState_Scene);
    submitRoleInfoByChannel(ESubRoleInfoType::E_ENTER_GAME);
}

void letIn(const Answer& answer) {
    // Entering again would reset g_GameData and start the scene over, so a login answer that comes
    // during the scene only catches up.
    if (isInGameScene()) return catchUp(answer);
    if (answer.data.has("BaseInfo")) return enterScene(answer.data);
    platform::logWarning("The game login's answer tells of no player");
    g_WsMsgHandler->disconnect();
    g_WsMsgHandler->popReconnectWnd();
}

void backToLogin(const Answer&) { g_GameStateMachine->setStateImmediate(GameState_Login); }

const BeforeSending prepared = {{MSG_ID::WS_Login_Game_Req, sayWhoComes}};

/// Whoever has signed out of the channel leaves, whatever becomes of the request.
const Failures failures = {
    {MSG_ID::WS_Login_Out_Ack, [] { g_GameStateMachine->SetState(GameState_Login); }},
};

// In the last entry the storing steps stand before the tells, so that listeners find the new data.
const Acks registered = {
    {MSG_ID::WS_Login_Game_Ack, {letIn}},
    {MSG_ID::WS_Login_Out_Ack, {backToLogin}},
    // Of these it also tells by silence that they are over.
    {MSG_ID::WS_Login_GameComplete_Ack,
     {storeFeatures,
      storeEach({"ActivityAct", "ActivityGm", "ActivityOp", "ActivityNewer", "ActivityNewerNext", "MonthTask",
                 "ActivityZhanLing"}),
      tell(qyGameEvent::Event_Activity_Ack), tell(qyGameEvent::Event_GmActivity_Ack),
      tell(qyGameEvent::Event_ActivityNewer_Ack), tell(qyGameEvent::Event_ActivityNewerNext_Ack),
      tell(qyGameEvent::Event_ActivityZhanLing_Ack), tell(qyGameEvent::Event_Season_TaskAck)}},
};

}  // namespace
