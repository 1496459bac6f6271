/*
 * Keeps each player's road for the month, serves the requests about it and settles it when the
 * month is over. Requests pass through onKingRoad, which turns away who may not walk and then
 * calls kingRoadOf, so a handler sees a road whose month and week have begun. What is earned
 * reaches the road through climb, and both tracks are emptied through collect, whether by a claim
 * or by the mail at the end. The heartbeat calls kingRoadOf too, so a change of month or week
 * doesn't wait for a request.
 */
#include "localserver/kingroad/KingRoad.h"

#include "base/data/entryWith.h"
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/HeartBeat.h"
#include "localserver/ScoreAwards.h"
#include "localserver/Servers.h"
#include "localserver/Terms.h"
#include "localserver/kingroad/WeekTasks.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"
#include "localserver/vip/Purchase.h"
#include "protocol/kingroad/LevelOffers.h"
#include "protocol/kingroad/Messages.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"
#include "tables/kingroad/qyKingRoadRankTable.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

// The king road: levels to climb by the tasks of each week, with two tracks of awards.

const Note<KingRoad> kKingRoad{"KingRoad"};

namespace {

// The day of a season whose standing decides the final places, and how many places are listed and
// rewarded.
constexpr int kLastDay = 25, kRanked = 20;
constexpr int kEndMail = 32;

/// What both tracks hold up to a level, which is taken by this.
std::vector<Award> collect(KingRoad& road, int upTo) {
    // Each track has its own mark of what was taken. If the low track was taken to 10 and the
    // king's track is opened then, a claim up to 12 brings low awards 11 and 12 and high awards 1
    // to 12.
    std::vector<Award> awards;
    for (const qyKingRoadLevelRecord& level : g_KingRoadLevelTable.records()) {
        // Relies on the records being in rising order of level.
        if (level.level > upTo) break;
        if (level.level > road.NormalAwardLv)
            awards.insert(awards.end(), level.awardLow.begin(), level.awardLow.end());
        if (road.KingState == 1 && level.level > road.KingAwardLv)
            awards.insert(awards.end(), level.awardHigh.begin(), level.awardHigh.end());
    }
    // The larger value is kept, so that a claim of a lower level can't make awards above it due
    // again. Without the king's track its mark stays where it is, and those awards wait.
    road.NormalAwardLv = std::max(road.NormalAwardLv, upTo);
    if (road.KingState == 1) road.KingAwardLv = std::max(road.KingAwardLv, upTo);
    return awards;
}

/// The others rise with the month.
int levelOn(std::int64_t day, const GameData& other) {
    // Multiplied before it is divided, to keep the fraction: a level of 60 gives 20 on day 10 and
    // 50 on day 25.
    return std::min(static_cast<int>(other.BaseInfo.Level * day / 30), g_KingRoadLevelTable.maxLevel());
}

/// A road of an earlier month may still lie there.
const DayResults kLevels{"KingRoad", [](const Role& role) {
                             const KingRoad& road = kKingRoad.of(role);
                             const bool isOfThatDay =
                                 road.Month == monthAt(startOfDay(role.notes.Day)).number;
                             return Reached{isOfThatDay ? road.Level * 1.0 : 0};
                         }};

/// All who have come anywhere by that day of a season, on all servers.
std::vector<Place> ranking(const Role& role, const Month& season, std::int64_t day) {
    // Days of a season count from 1, so day 1 is firstDay itself, hence the day - 1 below.
    const std::int64_t firstDay = kCalendar.dayOf(season.begin);
    const auto levelOfCast = [day](const GameData& other) { return Reached{levelOn(day, other) * 1.0}; };
    return rankedWith(rankedWith(kLevels.of(role, firstDay + day - 1, firstDay), cast(), levelOfCast),
                      castAbroad(), levelOfCast);
}

/// The player's among all when the season closed; 0 for one that isn't listed.
int finalPlace(const Role& role) {
    // Reads the month from the road itself, so it has to be asked before the next month's road
    // takes its place.
    const int place = rankOf(role, ranking(role, kCalendar.month(kKingRoad.of(role).Month), kLastDay));
    return place <= kRanked ? place : 0;
}

// Holds roads apart by their month. collectLate relies on begin to bring back one that was set
// aside.
const Terms kRoads{"KingRoad", &KingRoad::Month};

/// What was earned and not taken comes by mail, and what the player's place brings.
void payWhatIsLeft(Role& role) {
    std::vector<Award> awards = g_KingRoadRankTable.getAwardByRank(finalPlace(role));
    // Comes before the levels and the score are paid out, because finished tasks can still raise
    // both.
    payDoneTasks(role);
    KingRoad& road = kKingRoad.of(role);
    for (const Award& unclaimed : collect(road, road.Level)) awards.push_back(unclaimed);
    // A numLimit of 0 means that the exchange may be made without limit, so left score can go into
    // it. The score is set to 0 as it is handed over.
    const auto* offer = g_KingRoadWeekScoreTable.first(&qyKingRoadWeekScoreRecord::numLimit, 0);
    if (offer && road.Level >= offer->unlockLv)
        spendLeftScore(std::exchange(road.Score, 0), offer->score, offer->award, awards);
    if (!awards.empty()) sendMail(role, kEndMail, awards);
}

KingRoadInfo::Awards awardInfo(const KingRoad& road) {
    const KingRoadSettings& terms = m_kKingRoadBaseTable;
    KingRoadInfo::Awards info{road.Level,     road.Exp,     road.NormalAwardLv, road.KingAwardLv,
                              road.KingState, terms.heroId, terms.goodsId};
    for (const auto& [level, price, limit] : terms.buyLevel) {
        // Counted from 1, as countAt expects; the client sends the same index back to buy.
        const int index = static_cast<int>(info.BuyLevelList.size()) + 1;
        info.BuyLevelList.push_back({index, level, price, limit, countAt(road.Bought, index)});
    }
    return info;
}

Reply tell(const Request& request, KingRoad&) { return toldOfKingRoad(request.role); }

// Takes everything up to the level at once, on both tracks. collect moves the marks before
// anything is given, so asking again finds an empty list and gets AwardTaken.
Reply claim(const Request& request, KingRoad& road) {
    const int level = request.body["Level"].integer();
    if (level < 1 || level > road.Level) return EErrorCode::TaskNotDone;
    const std::vector<Award> awards = collect(road, level);
    if (awards.empty()) return EErrorCode::AwardTaken;
    giveAwards(request.role, awards);
    return toldOfKingRoad(request.role);
}

Reply buyLevels(const Request& request, KingRoad& road) {
    const int index = request.body["Index"].integer(), count = request.body["Count"].integer();
    const KingRoadInfo::Awards told = awardInfo(road);
    // Has to come before the lookup, whose result is used as a found offer.
    if (const auto refusal = refusalOf(told, index, count)) return *refusal;
    const auto* offer = entryWith(told.BuyLevelList, &KingRoadInfo::LevelOffer::Index, index);
    const Award price{ECommonAwardType::Diamond, 0, offer->Price};
    if (const auto lack = payCosts(request.role, {price}, count)) return *lack;
    countAt(road.Bought, index) += count;
    // Levels are given as experience, so progress within the present level is kept. With a
    // levelExp of 1000, two purchases of 5 levels add 10000, and an Exp of 300 is 300 afterwards,
    // unless the road reaches its top.
    climb(road, offer->AddLevel * count * m_kKingRoadBaseTable.levelExp);
    return toldOfKingRoad(request.role);
}

Reply rank(const Request& request, KingRoad&) {
    const Month season = monthAt(serverTime());
    // Counted from 1, as ranking expects: three and a half days into the season is day 4.
    const std::int64_t today = (serverTime() - season.begin) / kSecondsADay + 1;
    std::vector<KingRoadInfo::Ranked> ranked;
    for (const Place& place : ranking(request.role, season, today) | std::views::take(kRanked)) {
        ranked.push_back({static_cast<int>(ranked.size()) + 1, static_cast<int>(place.reached.Value),
                          serverOf(place.playerId), listedPlayer(request.role, place.playerId)});
    }
    return Value::record({{"RankList", toValue(ranked)}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_KingRoad_GetBaseInfo_Req, onKingRoad<tell>},
    {MSG_ID::WS_KingRoad_GetLevelAward_Req, onKingRoad<claim>},
    {MSG_ID::WS_KingRoad_BuyLevel_Req, onKingRoad<buyLevels>},
    {MSG_ID::WS_KingRoad_GetRankList_Req, onKingRoad<rank>},
};

// --- the king's track, for money ---------------------------------------------------------------------------

const OnSale onlyOnce{[](const Role& role, const qyVipShopRecord& goods, auto& refused) {
    if (goods.id != m_kKingRoadBaseTable.goodsId) return;
    const KingRoad& road = kKingRoad.of(role);
    // The role can't be changed here, so last month's road may still lie there with its KingState
    // of 1. The month is compared so that this doesn't block the new season.
    if (refusalOfKingRoad(role) || (road.KingState == 1 && road.Month == monthAt(serverTime()).number))
        refused = EErrorCode::OfferEnded;
}};

/// What the king's track held in an earlier season, for who ordered it then and hasn't had it.
std::vector<Award> collectLate(Role& role, KingRoad& road, int season) {
    // Kept aside, because road is the very note that begin exchanges below.
    const int present = road.Month;
    if (season >= present) return {};
    kRoads.begin(role, road, {.Month = season});
    // Set before collecting, since collect passes over the king's track otherwise. The low awards
    // went out when that season was settled, so what comes now is the high ones. If the track had
    // been open then, nothing is left and the list is empty.
    const int state = std::exchange(road.KingState, 1);
    std::vector<Award> awards = collect(road, road.Level);
    if (awards.empty()) road.KingState = state;  // it is paid for another season
    // Must follow on every path past the first begin, or the player would go on walking the old
    // road.
    kRoads.begin(role, road, {.Month = present});
    return awards;
}

const OnPurchase opened{[](Role& role, Purchase& purchase) {
    if (purchase.goods.id != m_kKingRoadBaseTable.goodsId) return;
    // Brings the road to the present month first, so that collectLate can tell an earlier order
    // from a present one.
    KingRoad& road = kingRoadOf(role);
    const std::vector<Award> late = collectLate(role, road, monthAt(purchase.orderedTm).number);
    // An order of last month delivered in this one pays last month's track by mail and leaves this
    // month's shut. If last month has nothing to give, the purchase opens this month's instead.
    if (late.empty())
        road.KingState = 1;
    else
        sendMail(role, kEndMail, late);
}};

// --- what waits is marked in the city ----------------------------------------------------------------------

const OnArrival asked{[](Role& role, Players&) {
    if (!refusalOfKingRoad(role)) role.outdated.insert(MSG_ID::WS_KingRoad_GetBaseInfo_Req);
}};
/// A new season or week begins at 5 o'clock, whoever is there.
const OnHeartBeat begun{[](Role& role) {
    // Called for what it does on the way; the road it returns isn't needed.
    if (!refusalOfKingRoad(role)) kingRoadOf(role);
}};

}  // namespace

std::optional<EErrorCode> refusalOfKingRoad(const Role& role) {
    const std::int64_t intoMonth = serverTime() - monthAt(serverTime()).begin;
    // Opening and closing count in seconds from the start of the month; the moment of opening is
    // inside, that of closing outside.
    if (intoMonth < kKingRoadOpens || intoMonth >= kKingRoadCloses) return EErrorCode::ActivityOver;
    if (role.level() < m_kKingRoadBaseTable.levelLimit) return EErrorCode::LevelLocked;
    return {};
}

KingRoad& kingRoadOf(Role& role) {
    const int month = monthAt(serverTime()).number;
    // The old road is paid out while it still lies in the note; after begin its level, score and
    // tasks would be out of reach here.
    if (kRoads.isOver(kKingRoad.of(role), month)) payWhatIsLeft(role);
    kRoads.begin(role, kKingRoad.of(role), {.Month = month});
    // Roles count them from the first Monday.
    const std::int64_t week = kCalendar.weekOf(serverTime() - kKingRoadOpens) - 1;
    // The week comes after the month, since beginWeek pays finished tasks into whichever road lies
    // in the note. Those of the old month have been paid into the old road by then.
    if (kKingRoad.of(role).Week != week) beginWeek(role, week);
    return kKingRoad.of(role);
}

// Experience beyond a level carries over: with a levelExp of 1000, an Exp of 800 and 1500 more
// make two levels and leave 300. At the top level what is left over is dropped.
void climb(KingRoad& road, int exp) {
    road.Exp += exp;
    road.Level += road.Exp / m_kKingRoadBaseTable.levelExp;
    road.Exp %= m_kKingRoadBaseTable.levelExp;
    if (road.Level < g_KingRoadLevelTable.maxLevel()) return;
    road.Level = g_KingRoadLevelTable.maxLevel();
    road.Exp = 0;
}

Value toldOfKingRoad(const Role& role) {
    const KingRoad& road = kKingRoad.of(role);
    return toValue(KingRoadInfo{awardInfo(road), weekTaskInfo(role), weekExchangeInfo(road)});
}
