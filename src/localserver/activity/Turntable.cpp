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
#include "tables/common/addAward.h"

// The turntable's new rounds, and the ranking of who turned it most, which pays when it has ended.
namespace {

constexpr std::string_view kKind = "LocalTurntable";
constexpr std::size_t kRanked = 20;
constexpr int kRankMail = 60;

const Value& turntableOf(const Role& role) { return role.game["ActivityGm"][kKind][0]; }

int lastBoxOf(const GmDraw& turntable) {
    const auto& boxes = turntable.BoxsState;
    return boxes.empty() ? 0 : std::ranges::max(boxes, {}, &GmDraw::Box::NeedTm).NeedTm;
}

/// Its boxes begin anew where the last round ended.
Reply beginRound(const Request& request) {
    return changeActivity(request, kKind, [](GmDraw& turntable) -> std::optional<EErrorCode> {
        if (!turntable.areAllBoxesTaken()) return EErrorCode::TaskNotDone;
        const int round = lastBoxOf(turntable) - std::exchange(turntable.RoundStart, lastBoxOf(turntable));
        for (GmDraw::Box& box : turntable.BoxsState) {
            box.NeedTm += round;
            box.State = claimState(box.NeedTm <= turntable.TotalTimes, false);
        }
        return std::nullopt;
    });
}

/// Earlier versions keep only what the boxes take, not when their round has begun. One that was in use for a
/// while has moved them all on by whole rounds.
int roundStartOf(const Value& before, const Value& activity) {
    const auto known = readAs<GmDraw>(before), written = readAs<GmDraw>(activity);
    const int round = lastBoxOf(written), later = lastBoxOf(known) - round;
    if (!activity.has("RoundStart")) return std::max(later, 0);
    const auto isMovedOn = [&](const GmDraw::Box& one, const GmDraw::Box& other) {
        return one.NeedTm == other.NeedTm + later;
    };
    const bool isRound = later > written.RoundStart && round > 0 && later % round == 0 &&
                         std::ranges::equal(known.BoxsState, written.BoxsState, isMovedOn);
    return isRound ? later : written.RoundStart;
}

/// The file says what the boxes take in the first round.
void goOn(const Role&, Value& activity, const Value& before) {
    activity.set("RoundStart", roundStartOf(before, activity));
    for (Value& box : activity.member("BoxsState").changeItems())
        box.set("NeedTm", box["NeedTm"].integer() + activity["RoundStart"].integer());
}
const auto offered = whenOffered<Value>(kKind, goOn, Turn::First);

const DayResults kTurns{"LocalTurntable", [](const Role& role) {
                            return Reached{readAs<GmDraw>(turntableOf(role)).TotalTimes * 1.0};
                        }};

/// The others turn it a little every day, the more the higher their VIP level.
int turnsOf(const GameData& other, const GmBaseInfo& times) {
    if (other.BaseInfo.VipLevel == 0) return 0;
    return timesDone(other, other.BaseInfo.VipLevel, times.ActStartTm,
                     std::min(serverTime(), times.ActEndTm));
}

/// One without an end ranks the last seven days, and never pays.
GmBaseInfo rankedTimes(const GmDraw& turntable) {
    GmBaseInfo times = turntable.GmBaseInfo;
    if (times.ActEndTm == 0) {
        times.ActStartTm = startOfToday() - 6 * kSecondsADay;
        times.ActEndTm = serverTime();
    }
    return times;
}

std::vector<Place> ranking(const Role& role, const GmDraw& turntable) {
    const GmBaseInfo times = rankedTimes(turntable);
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
    const auto awards = restOf(awardsFor(rank, turntable), turntable.RankPaid);
    if (rank == 0 || awards.empty()) return;
    sendMail(role, kRankMail, awards);
    for (const Award& award : awards) addAward(turntable.RankPaid, award);
}

/// The operators have put it back, or prolonged it: at its end the places pay what they haven't yet.
const auto returned = whenOffered<GmDraw>(kKind, [](const Role&, GmDraw& turntable, const Value&) {
    if (turntable.GmBaseInfo.isRunningAt(serverTime())) turntable.IsRankPaid = false;
});

/// It can be seen for a while after its end.
const OnNewDay ended{[](Role& role) {
    changeAll(role, kKind, [&](GmDraw& turntable) {
        if (turntable.GmBaseInfo.isOverAt(serverTime())) payRank(role, turntable);
    });
}};
const auto takenAway = whenOver<GmDraw>(
    kKind, [](Role& role, GmDraw& turntable, std::vector<Award>&) { payRank(role, turntable); });
const RegisterServices<"ActivityGm.LocalTurntable"> services{
    {MSG_ID::WS_ActivityGm_ResetLocalTurntable_Req, beginRound},
    {MSG_ID::WS_ActivityGm_LocalTurntableRank_Req, tellRanking},
};

}  // namespace
