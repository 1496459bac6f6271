/*
 * Answers a sign-in with the role's activities, answers later questions about either half of them
 * alone, and pays an award that comes due again after a pause. The handlers read and change the
 * role directly. The pause lives in the kept record as NextTm, which each payment moves on.
 */
#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/login/Openings.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/activity/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

// The activities that a role begins with (config/localserver/newRole.json).
namespace {

constexpr std::int64_t kSecondsBetweenOnlineAwards = 1800;

const StandingActivity<OnlineAward> kOnlineAward{"OnlineAward"};

Reply activities(const Request& request) {
    const GameData& game = request.role.game;
    Value answer = Value::record();
    for (const char* name : {"ActivityAct", "ActivityGm"}) {
        if (game[name].isRecord()) answer.set(name, game[name]);
    }
    // The handlers run before leaveOutWhatIsToCome, so that what they add to the answer passes
    // through it too.
    OnGameComplete::run(request.role, answer);
    leaveOutWhatIsToCome(request.role, answer);
    return answer;
}

Reply standingActivities(const Request& request) { return openPartOf(request.role, "ActivityAct"); }
Reply operatorsActivities(const Request& request) { return openPartOf(request.role, "ActivityGm"); }

// NextTm is a moment, not a duration, so it goes to endPause together with the longest wait that
// onlineAward sets.
const OnSetBack waited{[](Role& role) {
    OnlineAward award = kOnlineAward.of(role);
    endPause(award.NextTm, kSecondsBetweenOnlineAwards);
    kOnlineAward.keep(role, award);
}};

Reply onlineAward(const Request& request) {
    OnlineAward award = kOnlineAward.of(request.role);
    // An empty list is refused before NextTm moves, so no pause begins without an award.
    if (award.AwardList.empty() || serverTime() < award.NextTm) return EErrorCode::IllegalRequest;
    giveAwards(request.role, award.AwardList);
    award.NextTm = serverTime() + kSecondsBetweenOnlineAwards;
    return kOnlineAward.keep(request.role, award);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Login_GameComplete_Req, activities},
    {MSG_ID::WS_ActivityAct_GetData_Req, standingActivities},
    {MSG_ID::WS_ActivityGm_GetData_Req, operatorsActivities},
    {MSG_ID::WS_ActivityAct_OnlineAward_Req, onlineAward},
};

}  // namespace
