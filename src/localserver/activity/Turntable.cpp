#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Claims.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"

// The turntable's new rounds, and the ranking of who turned it most, which pays when it has ended.
namespace {

constexpr std::size_t kRanked = 20;
constexpr int kRankMail = 60;

const Value& turntableOf(const Role& role) { return role.game["ActivityGm"]["LocalTurntable"][0]; }

/// Its boxes begin anew where the last round ended.
Reply beginRound(const Request& request) {
    return changeActivity(request, "LocalTurntable", [](Value& turntable) -> std::optional<EErrorCode> {
        Value::List& boxes = turntable.member("BoxsState").changeItems();
        const auto isTaken = [](const Value& box) {
            return readAs<ClaimState>(box["State"]) == ClaimState::Taken;
        };
        if (boxes.empty() || !std::ranges::all_of(boxes, isTaken)) return EErrorCode::TaskNotDone;
        const int round = hiddenPartOf("LocalTurntable", turntable)["Round"].integer();
        for (Value& box : boxes) {
            box.set("NeedTm", box["NeedTm"].integer() + round);
            const bool isReached = box["NeedTm"].integer() <= turntable["TotalTimes"].integer();
            box.set("State", isReached ? ClaimState::Waiting : ClaimState::NotReached);
        }
        return std::nullopt;
    });
}

const DayResults kTurns{"LocalTurntable",
                        [](const Role& role) { return Reached{turntableOf(role)["TotalTimes"].number()}; }};

/// The others turn it a little every day, the more the higher their VIP level.
int turnsOf(const GameData& other, const Value& turntable) {
    const Value& times = turntable["GmBaseInfo"];
    if (other.BaseInfo.VipLevel == 0) return 0;
    return timesDone(other, other.BaseInfo.VipLevel, times["ActStartTm"].whole(),
                     std::min(serverTime(), times["ActEndTm"].whole()));
}

std::vector<Place> ranking(const Role& role, const Value& turntable) {
    const Value& times = turntable["GmBaseInfo"];
    auto people = kTurns.of(role, kCalendar.dayOf(times["ActEndTm"].whole()),
                            kCalendar.dayOf(times["ActStartTm"].whole()));
    people.front().reached.Value = turntable["TotalTimes"].number();
    auto places = rankedWith(std::move(people), cast(),
                             [&](const GameData& other) { return Reached{turnsOf(other, turntable) * 1.0}; });
    places.resize(std::min(places.size(), kRanked));
    return places;
}

const Value& awardsFor(std::size_t rank, const Value& turntable) {
    static const Value none;
    for (const Value& step : turntable["RankAwards"].items())
        if (static_cast<double>(rank) <= step["Rank"].number()) return step["AwardList"];
    return none;
}

Reply tellRanking(const Request& request) {
    const Value& turntable = turntableOf(request.role);
    if (!turntable.isRecord()) return EErrorCode::ActivityOver;
    Value rows = Value::list();
    for (const Place& place : ranking(request.role, turntable)) {
        const std::size_t rank = rows.size() + 1;
        rows.push(Value::record({{"Rank", rank},
                                 {"TotalTimes", place.reached.Value},
                                 {"PlayerBaseInfo", listedPlayer(request.role, place.playerId)},
                                 {"AwardList", awardsFor(rank, turntable)}}));
    }
    return Value::record({{"RankList", rows}});
}

void payRank(Role& role, Value& turntable) {
    if (turntable["IsRankPaid"].truth()) return;
    turntable.set("IsRankPaid", true);
    const int rank = rankOf(role, ranking(role, turntable));
    if (rank > 0) sendMail(role, kRankMail, readAwards(awardsFor(static_cast<std::size_t>(rank), turntable)));
}

/// It can be seen for a while after its end.
const OnNewDay ended{[](Role& role) {
    changeAll(role, "LocalTurntable", [&](Value& turntable) {
        if (serverTime() > turntable["GmBaseInfo"]["ActEndTm"].whole()) payRank(role, turntable);
    });
}};
const OnActivityOver takenAway = whenOver(
    "LocalTurntable", [](Role& role, Value& turntable, std::vector<Award>&) { payRank(role, turntable); });
const RegisterServices<"ActivityGm.LocalTurntable"> services{
    {MSG_ID::WS_ActivityGm_ResetLocalTurntable_Req, beginRound},
    {MSG_ID::WS_ActivityGm_LocalTurntableRank_Req, tellRanking},
};

}  // namespace
