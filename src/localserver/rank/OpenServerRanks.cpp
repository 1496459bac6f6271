/*
 * Holds several contests that start with the role's creation and last a set number of days each.
 * While a contest runs, its ranking is read as of today, and afterwards as of its last day. The
 * settle function pays each ended contest once; it runs on a new day and also when the client asks
 * for the activity. A recharge that arrives late is added to the day it belongs to, and if the
 * prize was already sent, only the difference is mailed.
 */
#include <fmt/chrono.h>

#include "base/util/Durations.h"
#include "localserver/Calendar.h"
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionList.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/Ranking.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/Ranks.h"
#include "tables/common/addAward.h"
#include "tables/rank/qyOpenSerTable.h"

// The rankings of a newly opened server. To each player the server is as old as their role. When a ranking
// ends, its awards come by mail.
namespace {

constexpr int kAwardMail = 56;

struct Contest {
    ERankType type;
    // Full days of the player, with the day of creation as the first.
    int days;
};
constexpr Contest kContests[] = {
    {ERankType::FV, 3},        {ERankType::Legion, 3},  {ERankType::Level, 3},    {ERankType::PataLevel, 5},
    {ERankType::GameLevel, 5}, {ERankType::Consume, 6}, {ERankType::Recharge, 6},
};
// Has to equal the longest contest above, since it gives the end of the whole activity.
constexpr int kLastDay = 6;

/// The rankings whose awards were sent.
const Note<std::vector<ERankType>> kSettled{"OpenServerRanks"};
// The legion list as it was when that contest was settled. It isn't a list until then, which is
// how rankingOf tells the two cases apart.
struct LegionResult {
    Value Ranking;
};
BOOST_DESCRIBE_STRUCT(LegionResult, (), (Ranking))
const Note<LegionResult> kLegionResult{"OpenServerLegions"};

std::int64_t endOf(const Role& role, int days) {
    // Exclusive: a contest of 3 days ends as day 4 begins.
    return startOfDaySince(role.game["CreateTime"].whole(), days + 1);
}

std::int64_t lastDayOf(const Role& role, const Contest& contest) {
    // The day before the one on which the end falls: for a role created on day 100, 3 days end as
    // day 103 begins, so this is 102.
    return kCalendar.dayOf(endOf(role, contest.days)) - 1;
}

bool isSettled(const Role& role, const Contest& contest) { return serverTime() >= endOf(role, contest.days); }

Value activity(const Role& role) {
    OpenServerRankings told{endOf(role, kLastDay), {}};
    for (const Contest& contest : kContests)
        told.RankActList.push_back({contest.type, isSettled(role, contest), endOf(role, contest.days)});
    return toValue(told);
}

/// How all stood when it ended: what anybody reaches later doesn't count.
Value rankingOf(const Role& role, const Contest& contest) {
    if (contest.type == ERankType::Legion) {
        const Value& settled = kLegionResult.of(role).Ranking;
        // Legions aren't read by day here, so the list stored by settle stands for the end. Before
        // that the present list is told.
        return Value::record({{"RankList", settled.isList() ? settled : toValue(listLegions(role))}});
    }
    // During the contest today is the smaller day; after it the last day is, and the ranking no
    // longer moves with later results.
    return tellRanking(role, contest.type, std::min(lastDayOf(role, contest), serverDay()));
}

int placeOf(const Role& role, const Value& ranking, ERankType type) {
    if (type != ERankType::Legion)
        return readAs<RankingTold>(ranking).SelfRankInfo.value_or(RankPlace()).Rank;
    // A legion is ranked as a whole, so its members share its place.
    return ranking["RankList"].entryWith("LegionId", kLegion.of(role).LegionId)["Rank"].integer();
}

struct Prize {
    int place = 0;
    std::vector<Award> awards;
};

Prize prizeOf(const Role& role, const Contest& contest) {
    const int place = placeOf(role, rankingOf(role, contest), contest.type);
    // The place is kept even without awards, because the mail is given it along with them.
    if (place > kLastPlaceWithAward) return {place, {}};
    return {place, g_OpenSerTable.getAwardByRank(place, contest.type)};
}

void mailPrize(Role& role, const Prize& prize) {
    if (!prize.awards.empty()) sendMail(role, kAwardMail, prize.awards, {prize.place});
}

void settle(Role& role) {
    for (const Contest& contest : kContests) {
        auto& settled = kSettled.of(role);
        // Safe to call repeatedly: a contest that is still running or already noted is passed
        // over.
        if (!isSettled(role, contest) || std::ranges::count(settled, contest.type)) continue;
        settled.push_back(contest.type);
        // Has to come before prizeOf, which reads this list through rankingOf.
        if (contest.type == ERankType::Legion) kLegionResult.of(role).Ranking = toValue(listLegions(role));
        mailPrize(role, prizeOf(role, contest));
    }
}

/// What was ordered in time raises the player's place also where the awards were sent: the rest follows.
void countLateRecharge(Role& role, const Done& done) {
    if (done.deed != Deed::Recharge || !done.isLate()) return;
    const Contest& contest = *std::ranges::find(kContests, ERankType::Recharge, &Contest::type);
    // Only a recharge made before the end can change a prize that was already sent.
    const bool isPaid =
        std::ranges::count(kSettled.of(role), contest.type) > 0 && done.doneTm < endOf(role, contest.days);
    // Must be read before the ranking is raised, or there would be no difference left to find.
    const Prize before = isPaid ? prizeOf(role, contest) : Prize();
    raiseRanking(role, contest.type, done.day(), {done.count * 1.0, done.doneTm});
    // If the contest isn't settled yet, settle will find the raised result by itself and pay the
    // full prize.
    if (!isPaid) return;
    const Prize now = prizeOf(role, contest);
    // Mails what the new place gives beyond the old one. If the awards are the same nothing
    // remains, and mailPrize sends no mail.
    mailPrize(role, {now.place, restOf(now.awards, before.awards)});
}

Reply tellActivity(const Request& request) {
    // Pays a contest that ended while the player stayed online, without waiting for the next new
    // day.
    settle(request.role);
    return Value::record({{"ActivityOp", activity(request.role)}});
}

std::string timeText() {
    // The offset is added first and the sum is formatted as UTC, so the text shows the server's
    // time whatever zone the machine is set to.
    return fmt::format("{:%m-%d %H:%M}", fmt::gmtime(serverTime() + kServerTimeZone * kHour));
}

Reply tellRanks(const Request& request) {
    const auto type = readAs<ERankType>(request.body["RankType"]);
    const auto contest = std::ranges::find(kContests, type, &Contest::type);
    // The type comes from the client, and only those that have a contest are answered.
    if (contest == std::end(kContests)) return EErrorCode::IllegalRequest;
    Value ranking = rankingOf(request.role, *contest);
    return ranking.set("State", int{isSettled(request.role, *contest)}).set("RankTime", timeText());
}

const OnNewDay settled{settle, Turn::Last};
const OnDeed late{countLateRecharge, Turn::Last};
void tell(const Role& role, Value& answer) { answer.set("ActivityOp", activity(role)); }
const OnLoginAnswer toldAtLogin{tell};
const OnGameComplete toldOnceIn{tell};
const RegisterServices<"ActivityOp"> services{
    {MSG_ID::WS_ActivityOpenSer_GetData_Req, tellActivity},
    {MSG_ID::WS_ActivityOpenSer_GetRank_Req, tellRanks},
};

/// Others have spent and bought by their VIP level.
template <int diamonds>
double asVip(const GameData& other) {
    // Grows with the square of the level: at VIP 5 it is 180 * 25 = 4500 spent and 200 * 25 = 5000
    // recharged.
    return diamonds * other.BaseInfo.VipLevel * other.BaseInfo.VipLevel;
}
template <Deed deed>
double ever(const Role& role) {
    return static_cast<double>(deedsEver(role, deed));
}
// Each entry gives a measure for people, from their counted deeds, and one for the cast, who have
// only a VIP level to go by.
const Rankings spenders{{ERankType::Consume, ever<Deed::SpendDiamonds>, asVip<180>},
                        {ERankType::Recharge, ever<Deed::Recharge>, asVip<200>}};

}  // namespace
