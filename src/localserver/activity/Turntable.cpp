#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmDraw.h"

// The turntable's new rounds, and the ranking of who turned it most, which pays when it has ended.
namespace {

constexpr std::string_view kKind = "LocalTurntable";
constexpr std::size_t kRanked = 20;
constexpr int kRankMail = 60;

const Value& turntableOf(const Role& role) { return role.game["ActivityGm"][kKind][0]; }

/// Its boxes begin anew where the last round ended.
Reply beginRound(const Request& request) {
    return changeActivity(request, kKind, [](GmDraw& turntable) -> std::optional<EErrorCode> {
        if (!turntable.areAllBoxesTaken()) return EErrorCode::TaskNotDone;
        const int round = hiddenPartOf(kKind, turntable.ActId).Round;
        for (GmDraw::Box& box : turntable.BoxsState) {
            box.NeedTm += round;
            box.State = claimState(box.NeedTm <= turntable.TotalTimes, false);
        }
        return std::nullopt;
    });
}

const DayResults kTurns{"LocalTurntable", [](const Role& role) {
                            return Reached{readAs<GmDraw>(turntableOf(role)).TotalTimes * 1.0};
                        }};

/// The others turn it a little every day, the more the higher their VIP level.
int turnsOf(const GameData& other, const GmBaseInfo& times) {
    if (other.BaseInfo.VipLevel == 0) return 0;
    return timesDone(other, other.BaseInfo.VipLevel, times.ActStartTm,
                     std::min(serverTime(), times.ActEndTm));
}

std::vector<Place> ranking(const Role& role, const GmDraw& turntable) {
    const GmBaseInfo& times = turntable.GmBaseInfo;
    auto people = kTurns.of(role, kCalendar.dayOf(times.ActEndTm), kCalendar.dayOf(times.ActStartTm));
    people.front().reached.Value = turntable.TotalTimes;
    auto places = rankedWith(std::move(people), cast(),
                             [&](const GameData& other) { return Reached{turnsOf(other, times) * 1.0}; });
    places.resize(std::min(places.size(), kRanked));
    return places;
}

std::vector<Award> awardsFor(int rank, const GmDraw& turntable) {
    for (const GmDraw::RankAward& step : turntable.RankAwards)
        if (rank <= step.Rank) return step.AwardList;
    return {};
}

Reply tellRanking(const Request& request) {
    const Value& told = turntableOf(request.role);
    if (!told.isRecord()) return EErrorCode::ActivityOver;
    const auto turntable = readAs<GmDraw>(told);
    std::vector<GmDraw::Ranked> rows;
    for (const Place& place : ranking(request.role, turntable)) {
        const int rank = static_cast<int>(rows.size()) + 1;
        rows.push_back({rank, static_cast<int>(place.reached.Value),
                        listedPlayer(request.role, place.playerId), awardsFor(rank, turntable)});
    }
    return Value::record({{"RankList", toValue(rows)}});
}

void payRank(Role& role, GmDraw& turntable) {
    if (std::exchange(turntable.IsRankPaid, true)) return;
    const int rank = rankOf(role, ranking(role, turntable));
    if (rank > 0) sendMail(role, kRankMail, awardsFor(rank, turntable));
}

/// It can be seen for a while after its end.
const OnNewDay ended{[](Role& role) {
    changeAll(role, kKind, [&](GmDraw& turntable) {
        if (serverTime() > turntable.GmBaseInfo.ActEndTm) payRank(role, turntable);
    });
}};
const auto takenAway = whenOver<GmDraw>(
    kKind, [](Role& role, GmDraw& turntable, std::vector<Award>&) { payRank(role, turntable); });
const RegisterServices<"ActivityGm.LocalTurntable"> services{
    {MSG_ID::WS_ActivityGm_ResetLocalTurntable_Req, beginRound},
    {MSG_ID::WS_ActivityGm_LocalTurntableRank_Req, tellRanking},
};

}  // namespace
