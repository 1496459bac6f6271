#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/HeartBeat.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/OnceMore.h"
#include "protocol/arena/Messages.h"
#include "tables/arena/ArenaSettings.h"
#include "tables/arena/qyArenaDailyAwardTable.h"

// The day's fights, and what the rank brings every evening.
namespace {

int fightsADay() { return kArenaBaseTable.dailyCombatNum; }

Reply buyFights(const Request& request) {
    Role& role = request.role;
    ArenaInfo::Combat& today = kArena.of(role).ArenaCombatInfo;
    if (today.left() > 0) return EErrorCode::IllegalRequest;
    const OnceMore more = moreArenaFights(today, role.game.BaseInfo.VipLevel);
    if (!more.isLeft()) return EErrorCode::NotOffered;
    if (const auto lack = payCosts(role, more.price())) return *lack;
    today = {0, fightsADay(), today.ResetCount + 1};
    return Value::record({{"ArenaCombatInfo", toValue(today)}});
}

constexpr int kSettlementMail = 2;
/// Older mails would have expired.
constexpr std::int64_t kMostDaysPaid = 30;

/// The last evening for which the player was paid.
struct Settlement {
    std::int64_t Day = 0;
};
BOOST_DESCRIBE_STRUCT(Settlement, (), (Day))
const Note<Settlement> kSettlement{"ArenaSettlement"};

std::int64_t lastEvening() { return kCalendar.dayOf(serverTime() - kArenaPaysTime); }

/// The evening's rank is paid before the night takes a place.
void beginAnew(Role& role) {
    payArenaEvenings(role);
    ArenaInfo& arena = kArena.of(role);
    ArenaInfo::Combat& fights = arena.ArenaCombatInfo;
    const bool isFirstDay = fights.MaxCombatCount == 0;
    if (!isFirstDay) loseAPlace(role);
    arena.ArenaBaseInfo.LikeState = 0;
    const int bought = boughtFightsLeft(fights.left(), fightsADay(), fights.ResetCount * fightsADay());
    fights = {0, fightsADay() + bought, 0};
}

/// What was paid for evenings that are still to come stays paid, but for no more of them than that.
const OnSetBack paidAhead{[](Role& role) {
    std::int64_t& paid = kSettlement.of(role).Day;
    paid = std::min(paid, lastEvening() + kMostDaysPaid);
}};
const OnNewDay fresh{beginAnew};
const OnHeartBeat settlement{payArenaEvenings};
const RegisterServices<EFuncType::Arena> services{{MSG_ID::WS_Arena_Reset_Req, buyFights}};

}  // namespace

void payArenaEvenings(Role& role) {
    const std::int64_t last = lastEvening();
    std::int64_t& paid = kSettlement.of(role).Day;
    const std::int64_t missed = paid == 0 ? 0 : std::min(last - paid, kMostDaysPaid);
    paid = std::max(paid, last);
    if (missed <= 0 || kArena.of(role).ArenaBaseInfo.Rank == 0) return;
    takeArenaRank(role);
    const auto awards = g_ArenaDailyAwardTable.getRankAwards(kArena.of(role).ArenaBaseInfo.Rank);
    for (std::int64_t day = last - missed + 1; day <= last && !awards.empty(); ++day)
        sendMail(role, kSettlementMail, awards).SenderTm = startOfDay(day) + kArenaPaysTime;
}
