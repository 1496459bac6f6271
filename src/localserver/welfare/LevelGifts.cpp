#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"

// Gifts for reaching levels. For some of them the players race: the first get twice as much.
namespace {

constexpr int kWinners = 20, kNoRace = -1;

/// The levels whose gifts were taken.
const StandingActivity<std::vector<int>> kTaken{"CrazyUpgrade"};

const OnNewDay offered{[](Role& role) { kTaken.keep(role, kTaken.of(role)); }};

/// Whoever of the cast has that level was there before. 0 for too late.
int rankOf(const qyActCrazyUpgradeRecord& gift) {
    if (!gift.rank100) return kNoRace;
    const auto ahead = std::ranges::count_if(
        cast(), [&](const GameData& other) { return other.BaseInfo.Level >= gift.level; });
    return ahead < kWinners ? static_cast<int>(ahead) + 1 : 0;
}

Reply claim(const Request& request) {
    Role& role = request.role;
    const auto* gift = g_ActCrazyUpgradeTable.getRecord(request.body["Level"].integer());
    if (!gift) return EErrorCode::NotOffered;
    if (gift->level > role.level()) return EErrorCode::TaskNotDone;
    std::vector<int> taken = kTaken.of(role);
    if (std::ranges::count(taken, gift->level)) return EErrorCode::AwardTaken;
    taken.push_back(gift->level);

    const int rank = rankOf(*gift);
    for (int share = 0; share < (rank > 0 ? 2 : 1); ++share) giveAwards(role, gift->AwardList);
    return kTaken.keep(role, taken).set("Rank", rank);
}

const RegisterServices services{{MSG_ID::WS_ActivityAct_CrazyUpgrade_Req, claim}};

}  // namespace
