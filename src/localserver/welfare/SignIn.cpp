#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

// An award for every day on which the player signs in. A round has as many as there are awards.
namespace {

const StandingActivity<SignIn> kSignIn{"DailySign"};

const OnNewDay offered{[](Role& role) {
    SignIn round = kSignIn.offered(role);
    round.SignCount = kSignIn.of(role).SignCount;
    if (round.daysLeft() <= 0) round.SignCount = 0;
    round.LeftDays = round.daysLeft();
    round.SignToday = 0;
    kSignIn.keep(role, round);
}};

Reply sign(const Request& request) {
    SignIn round = kSignIn.of(request.role);
    if (round.SignToday != 0) return EErrorCode::AwardTaken;
    if (round.daysLeft() <= 0) return EErrorCode::NotOffered;
    giveAwards(request.role, {round.next()});
    round.SignToday = 1;
    ++round.SignCount;
    round.LeftDays = round.daysLeft();
    return kSignIn.keep(request.role, round);
}

const RegisterServices<EFuncType::Activity> services{{MSG_ID::WS_ActivityAct_DailySign_Req, sign}};

}  // namespace
