#include "localserver/Calendar.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"

// Gifts for reaching levels. For some of them the players race: the first get twice as much.
namespace {

constexpr int kWinners = 20, kNoRace = -1;

/// The levels whose gifts were taken.
const StandingActivity<std::vector<int>> kTaken{"CrazyUpgrade"};

const OnNewDay offered{[](Role& role) { kTaken.keep(role, kTaken.of(role)); }};

/// The days after which a diligent player reaches a level, as `./run balance` does: the 21st on the first
/// evening, the 40th after ten days and the 85th after forty.
double daysTo(int level) {
    constexpr int kAtOnce = 18;
    return 0.195 * std::pow(std::max(level - kAtOnce, 0), 1.257);
}

/// The others set out on the same day as the player. The strongest need less than half the time of a diligent
/// player, and the twentieth seven tenths. 0 for too late.
int rankOf(const Role& role, const qyActCrazyUpgradeRecord& gift) {
    constexpr double kFirst = 0.4, kNext = 0.015;
    if (!gift.rank100) return kNoRace;
    const double days = static_cast<double>(serverTime() - role.game["CreateTime"].whole()) / kSecondsADay;
    const double ahead = std::ceil((days / daysTo(gift.level) - kFirst) / kNext);
    return ahead < kWinners ? static_cast<int>(std::max(ahead, 0.0)) + 1 : 0;
}

Reply claim(const Request& request) {
    Role& role = request.role;
    const auto* gift = g_ActCrazyUpgradeTable.getRecord(request.body["Level"].integer());
    if (!gift) return EErrorCode::NotOffered;
    if (gift->level > role.level()) return EErrorCode::TaskNotDone;
    std::vector<int> taken = kTaken.of(role);
    if (std::ranges::count(taken, gift->level)) return EErrorCode::AwardTaken;
    taken.push_back(gift->level);

    const int rank = rankOf(role, *gift);
    for (int share = 0; share < (rank > 0 ? 2 : 1); ++share) giveAwards(role, gift->AwardList);
    return kTaken.keep(role, taken).set("Rank", rank);
}

const RegisterServices<EFuncType::Activity> services{{MSG_ID::WS_ActivityAct_CrazyUpgrade_Req, claim}};

}  // namespace
