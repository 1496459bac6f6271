/*
 * Serves the requests that a client sends while entering the city and standing there. A table
 * registers the handlers as the program's globals are set up. Signing out and progress tracking
 * are merely acknowledged, while the sync requests all get the complete login answer.
 */
#include "localserver/HeartBeat.h"
#include "localserver/Services.h"
#include "localserver/login/LoginAnswer.h"
#include "protocol/common/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/login/Messages.h"

// What the client asks for on its way into the city, and while it stands there.
namespace {

Reply heartBeat(const Request& request) {
    // Runs before the answer is put together, so that what the hooks change in the role is told in
    // the same heartbeat.
    OnHeartBeat::run(request.role);
    return Value::record({{"CDInfo", request.role.game["CDInfo"]},
                          {"Wealth", request.role.game.Wealth.written()},
                          {"GameEnvInfo", gameEnvironment()}});
}

Reply environment(const Request&) { return gameEnvironment(); }

Reply wholeGame(const Request& request) { return loginAnswer(request.role); }

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Login_Out_Req, acknowledge},       {MSG_ID::WS_Common_ProcessTracking_Req, acknowledge},
    {MSG_ID::WS_Common_HeartBeat_Req, heartBeat},  {MSG_ID::WS_Common_GetGameEnv_Req, environment},
    {MSG_ID::WS_SyncData_GameInfo_Req, wholeGame}, {MSG_ID::WS_SyncData_UpgradeInfo_Req, wholeGame},
    {MSG_ID::WS_SyncData_HeroList_Req, wholeGame},
};

}  // namespace
