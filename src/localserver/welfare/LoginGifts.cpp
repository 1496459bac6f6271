/*
 * Gives awards for days on which the player came and for days of finished chores. The first counts
 * days and remembers up to which one awards were given. The second offers one chore day at a time
 * and moves on only when its award is taken, be it through `claimChores` or by `mailed` at the
 * close of the day. Each has its own stored record, so neither affects the other.
 */
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/task/activenessToday.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActLoginDiamondTable.h"
#include "tables/welfare/qyActLoginVipTable.h"

// Awards for coming back: for the number of days on which the player came, and for seven days of finished
// chores.
namespace {

// --- days -----------------------------------------------------------------------------------------------

const StandingActivity<LoginDays> kDays{"LoginDiamond"};

void countDay(Role& role) {
    LoginDays days = kDays.of(role);
    // Goes up by one for each new day that is begun, and nothing here sets it back after a pause.
    ++days.LoginCount;
    kDays.keep(role, days);
}

/// All that wait, not only the latest: the client counts the days before it as taken.
Reply claimDays(const Request& request) {
    LoginDays days = kDays.of(request.role);
    const int latest = g_ActLoginDiamondTable.showFingerDay(days.LoginCount, days.AwardCount);
    if (latest == 0) return EErrorCode::TaskNotDone;
    for (const qyActLoginDiamondRecord& record : g_ActLoginDiamondTable.records()) {
        // With awards given up to day 2 and `latest` at 5, days 3, 4 and 5 are given together.
        // Setting `AwardCount` to 5 afterwards keeps them from being given twice.
        if (record.day > days.AwardCount && record.day <= latest) giveAwards(request.role, {record.award});
    }
    days.AwardCount = latest;
    return kDays.keep(request.role, days);
}

// --- chores ---------------------------------------------------------------------------------------------

const StandingActivity<ChoreDays> kChores{"LoginVip"};

const OnDayOver mailed{"choreDays",
                       [](Role& role, std::vector<Award>& left) {
                           ChoreDays chores = kChores.of(role);
                           // Only an award that was earned but not claimed is left over. The
                           // activeness read here has to be still that of the day that ends.
                           if (chores.isTaken() || activenessToday(role) < kFullActiveness) return;
                           // Marked as taken so that `offerNext` goes on to the next day;
                           // otherwise the same award could be earned again.
                           chores.State = 1;
                           kChores.keep(role, chores);
                           std::ranges::copy(g_ActLoginVipTable.getOrEmpty(chores.Day).AwardList,
                                             std::back_inserter(left));
                       },
                       Turn::Last};

/// A day on which too little was done is offered again.
void offerNext(Role& role) {
    ChoreDays chores = kChores.of(role);
    // Day 0 means that none was offered yet. Day 3, once taken, becomes day 4 with state 0. After
    // the last day of the table the taken one stays, and `claimChores` refuses it.
    if ((chores.Day == 0 || chores.isTaken()) && g_ActLoginVipTable.getRecord(chores.Day + 1))
        chores = {chores.Day + 1, 0};
    kChores.keep(role, chores);
}

Reply claimChores(const Request& request) {
    Role& role = request.role;
    ChoreDays chores = kChores.of(role);
    if (chores.isTaken()) return EErrorCode::AwardTaken;
    if (activenessToday(role) < kFullActiveness) return EErrorCode::TaskNotDone;
    chores.State = 1;
    giveAwards(role, g_ActLoginVipTable.getOrEmpty(chores.Day).AwardList);
    return kChores.keep(role, chores)
        .set("VipInfo", role.game["VipInfo"])
        .set("BaseInfo", toValue(role.game.BaseInfo));
}

const OnNewDay counted{countDay};
const OnNewDay offered{offerNext};
const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_LoginDiamondAward_Req, claimDays, "ActivityAct.LoginDiamond"},
    {MSG_ID::WS_ActivityAct_LoginVip_Req, claimChores},
};

}  // namespace
