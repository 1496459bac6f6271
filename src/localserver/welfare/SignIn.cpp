#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"

// An award for every day on which the player signs in. A round has as many as there are awards.
namespace {

struct SignIn {
    int SignToday = 0;
    int SignCount = 0;
    int LeftDays = 0;
    std::vector<Award> SignAward;
    int HeroTid = 0;
};
BOOST_DESCRIBE_STRUCT(SignIn, (), (SignToday, SignCount, LeftDays, SignAward, HeroTid))

const StandingActivity<SignIn> kSignIn{"DailySign"};

int daysLeft(const SignIn& round) { return static_cast<int>(round.SignAward.size()) - round.SignCount; }

const OnNewDay offered{[](Role& role) {
    SignIn round = kSignIn.of(role);
    if (daysLeft(round) <= 0) {
        round = readAs<SignIn>(welfareOffer("DailySign"));
        round.LeftDays = daysLeft(round);
    }
    round.SignToday = 0;
    kSignIn.keep(role, round);
}};

Reply sign(const Request& request) {
    SignIn round = kSignIn.of(request.role);
    if (round.SignToday != 0) return EErrorCode::AwardTaken;
    if (daysLeft(round) <= 0) return EErrorCode::NotOffered;
    giveAwards(request.role, {round.SignAward[static_cast<std::size_t>(round.SignCount)]});
    round.SignToday = 1;
    ++round.SignCount;
    round.LeftDays = daysLeft(round);
    return kSignIn.keep(request.role, round);
}

const RegisterServices<EFuncType::Activity> services{{MSG_ID::WS_ActivityAct_DailySign_Req, sign}};

}  // namespace
