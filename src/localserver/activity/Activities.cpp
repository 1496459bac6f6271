#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/login/Openings.h"

// The activities that a role begins with (config/localserver/newRole.json).
namespace {

constexpr std::int64_t kSecondsBetweenOnlineAwards = 1800;

Reply activities(const Request& request) {
    const GameData& game = request.role.game;
    Value answer = Value::record();
    for (const char* name : {"ActivityAct", "ActivityGm"}) {
        if (game[name].isRecord()) answer.set(name, game[name]);
    }
    OnGameComplete::run(request.role, answer);
    leaveOutWhatIsToCome(request.role, answer);
    return answer;
}

Reply standingActivities(const Request& request) { return openPartOf(request.role, "ActivityAct"); }
Reply operatorsActivities(const Request& request) { return openPartOf(request.role, "ActivityGm"); }

Reply onlineAward(const Request& request) {
    Value award = request.role.game["ActivityAct"]["OnlineAward"];
    if (!award.isRecord() || serverTime() < award["NextTm"].whole()) return EErrorCode::IllegalRequest;
    giveAwards(request.role, readAwards(award["AwardList"]));
    award.set("NextTm", serverTime() + kSecondsBetweenOnlineAwards);
    request.role.game.store("ActivityAct.OnlineAward", award);
    return Value::record({{"OnlineAward", award}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Login_GameComplete_Req, activities},
    {MSG_ID::WS_ActivityAct_GetData_Req, standingActivities},
    {MSG_ID::WS_ActivityGm_GetData_Req, operatorsActivities},
    {MSG_ID::WS_ActivityAct_OnlineAward_Req, onlineAward},
};

}  // namespace
