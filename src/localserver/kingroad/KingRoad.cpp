#include <random>

#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/Servers.h"
#include "localserver/Services.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/ListedPlayer.h"
#include "localserver/season/Season.h"
#include "localserver/vip/Purchase.h"
#include "tables/kingroad/KingRoadSettings.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"
#include "tables/kingroad/qyKingRoadWeekTaskTable.h"

// The king road: levels to climb by the tasks of each week, with two tracks of awards.
namespace {

constexpr std::int64_t kHour = 3600, kWeek = 7 * kSecondsADay, kFirstMonday = 334800;
constexpr std::int64_t kOpens = 5 * kHour, kCloses = 24 * kSecondsADay + 22 * kHour;
constexpr int kPlaces = 5, kUnclaimedMail = 32;

/// A task, and how much of what it counts had been done before.
struct WeekTask {
    int Index = 0;
    int TaskId = 0;
    std::int64_t Before = 0;
};
BOOST_DESCRIBE_STRUCT(WeekTask, (), (Index, TaskId, Before))

struct KingRoad {
    int Month = 0;
    std::int64_t Week = 0;
    int Level = 0;
    int Exp = 0;
    int NormalAwardLv = 0;
    int KingAwardLv = 0;
    int KingState = 0;
    int Score = 0;
    /// How often each offer was bought and each exchange made.
    std::vector<int> Bought;
    std::vector<int> Exchanged;
    std::vector<WeekTask> Tasks;
    int TasksDone = 0;
};
BOOST_DESCRIBE_STRUCT(KingRoad, (),
                      (Month, Week, Level, Exp, NormalAwardLv, KingAwardLv, KingState, Score, Bought,
                       Exchanged, Tasks, TasksDone))
const Note<KingRoad> kRoad{"KingRoad"};

int setting(std::string_view name) { return m_kKingRoadBaseTable[name].integer(); }
int& countAt(std::vector<int>& counts, int index) {
    counts.resize(std::max(counts.size(), static_cast<std::size_t>(index)));
    return counts[static_cast<std::size_t>(index - 1)];
}
int countAt(const std::vector<int>& counts, int index) {
    return index <= std::ssize(counts) ? counts[static_cast<std::size_t>(index - 1)] : 0;
}

std::optional<EErrorCode> refusal(const Role& role) {
    const std::int64_t intoMonth = serverTime() - monthAt(serverTime()).begin;
    if (intoMonth < kOpens || intoMonth >= kCloses) return EErrorCode::NotOffered;
    if (role.level() < setting("levelLimit")) return EErrorCode::LevelLocked;
    return {};
}

// --- the tasks of the week -------------------------------------------------------------------------------

/// What each kind of task counts.
std::int64_t doneSoFar(const Role& role, int targetType) {
    using enum Deed;
    static const std::map<int, std::vector<Deed>> counted = {
        {1, {Recharge}},
        {2, {WinNormalLevel, WinEliteLevel, WinNightmareLevel}},
        {3, {TurnTowerCard}},
        {4, {OpenExpeditionChest}},
        {5, {FightTrial}},
        {6, {GrowLegion}},
        {7, {PlayLegionTreasure}},
        {8, {StartWorldTask}},
        {9, {MeetFriend}},
        {10, {FightWorldBoss}},
    };
    std::int64_t sum = 0;
    if (const auto deeds = counted.find(targetType); deeds != counted.end())
        for (const Deed deed : deeds->second) sum += deedsEver(role, deed);
    return sum;
}

const qyKingRoadWeekTaskRecord& designOf(const WeekTask& task) {
    return g_KingRoadWeekTaskTable.getOrEmpty(task.TaskId);
}

std::int64_t progressOf(const Role& role, const WeekTask& task) {
    return doneSoFar(role, designOf(task).targetType) - task.Before;
}

void deal(Role& role, WeekTask& task, std::mt19937& dice) {
    const auto offered = g_KingRoadWeekTaskTable.having(&qyKingRoadWeekTaskRecord::grid, task.Index);
    std::vector<int> weights;
    for (const auto* each : offered) weights.push_back(each->weight);
    if (offered.empty()) return;
    task.TaskId =
        offered[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(dice)]->taskId;
    task.Before = doneSoFar(role, designOf(task).targetType);
}

void beginWeek(Role& role, std::int64_t week) {
    KingRoad& road = kRoad.of(role);
    road.Week = week;
    road.TasksDone = 0;
    road.Tasks.clear();
    std::mt19937 dice(static_cast<unsigned>(week + role.game.BaseInfo.PlayerId));
    for (int place = 1; place <= kPlaces; ++place) deal(role, road.Tasks.emplace_back(WeekTask{place}), dice);
}

// --- levels ------------------------------------------------------------------------------------------------

void climb(KingRoad& road, int exp) {
    road.Exp += exp;
    road.Level += road.Exp / setting("levelExp");
    road.Exp %= setting("levelExp");
    if (road.Level < g_KingRoadLevelTable.maxLevel()) return;
    road.Level = g_KingRoadLevelTable.maxLevel();
    road.Exp = 0;
}

/// What both tracks hold up to a level, which is taken by this.
std::vector<Award> collect(KingRoad& road, int upTo) {
    std::vector<Award> awards;
    for (const qyKingRoadLevelRecord& level : g_KingRoadLevelTable.records()) {
        if (level.level > upTo) break;
        if (level.level > road.NormalAwardLv)
            awards.insert(awards.end(), level.awardLow.begin(), level.awardLow.end());
        if (road.KingState == 1 && level.level > road.KingAwardLv)
            awards.insert(awards.end(), level.awardHigh.begin(), level.awardHigh.end());
    }
    road.NormalAwardLv = std::max(road.NormalAwardLv, upTo);
    if (road.KingState == 1) road.KingAwardLv = std::max(road.KingAwardLv, upTo);
    return awards;
}

/// What was earned and not taken comes by mail.
void beginSeason(Role& role, int month) {
    KingRoad& road = kRoad.of(role);
    const std::vector<Award> unclaimed = collect(road, road.Level);
    if (!unclaimed.empty()) sendMail(role, kUnclaimedMail, unclaimed);
    road = {.Month = month};
}

/// Before anything is read or done here.
KingRoad& roadOf(Role& role) {
    if (const int month = monthAt(serverTime()).number; kRoad.of(role).Month != month) beginSeason(role, month);
    const std::int64_t week = (serverTime() - kFirstMonday) / kWeek;
    if (kRoad.of(role).Week != week) beginWeek(role, week);
    return kRoad.of(role);
}

// --- what the client is told -------------------------------------------------------------------------------

Value awardInfo(const KingRoad& road) {
    Value offers = Value::list();
    for (const Value& offer : m_kKingRoadBaseTable["buyLevel"].items()) {
        const int index = static_cast<int>(offers.size()) + 1;
        offers.push(Value::record({{"Index", index},
                                   {"AddLevel", offer["level"]},
                                   {"Price", offer["price"]},
                                   {"LimitNum", offer["limit"]},
                                   {"BuyCount", countAt(road.Bought, index)}}));
    }
    return Value::record({{"KingLevel", road.Level},
                          {"KingExp", road.Exp},
                          {"NormalAwardLv", road.NormalAwardLv},
                          {"KingAwardLv", road.KingAwardLv},
                          {"KingState", road.KingState},
                          {"HeroId", setting("heroId")},
                          {"GoodsId", setting("goodsId")},
                          {"BuyLevelList", offers}});
}

Value taskInfo(const Role& role) {
    const KingRoad& road = kRoad.of(role);
    Value tasks = Value::list();
    for (const WeekTask& task : road.Tasks)
        tasks.push(Value::record({{"Index", task.Index},
                                  {"TaskId", task.TaskId},
                                  {"CompleteCount", progressOf(role, task)}}));
    return Value::record({{"TaskCompleteCount", road.TasksDone},
                          {"TaskTotalCount", setting("weekTaskNumMax")},
                          {"TaskRefreshPrice", setting("weekTaskRefreshPrice")},
                          {"WeekTaskList", tasks}});
}

Value exchangeInfo(const KingRoad& road) {
    Value exchanges = Value::list();
    for (const qyKingRoadWeekScoreRecord& exchange : g_KingRoadWeekScoreTable.records())
        exchanges.push(Value::record({{"Index", exchange.grid},
                                      {"ExchangeCount", countAt(road.Exchanged, exchange.grid)}}));
    return Value::record({{"LeftScore", road.Score}, {"ExchangeList", exchanges}});
}

Value told(const Role& role) {
    const KingRoad& road = kRoad.of(role);
    return Value::record({{"KingRoadAwardInfo", awardInfo(road)},
                          {"KingRoadWeekTaskInfo", taskInfo(role)},
                          {"KingRoadExchangeInfo", exchangeInfo(road)}});
}

// --- services ----------------------------------------------------------------------------------------------

/// Serves only who may walk the road now.
template <Reply (*serve)(const Request&, KingRoad&)>
Reply whileOpen(const Request& request) {
    if (const auto refused = refusal(request.role)) return *refused;
    return serve(request, roadOf(request.role));
}

Reply tell(const Request& request, KingRoad&) { return told(request.role); }

Reply claim(const Request& request, KingRoad& road) {
    const int level = request.body["Level"].integer();
    if (level < 1 || level > road.Level) return EErrorCode::TaskNotDone;
    const std::vector<Award> awards = collect(road, level);
    if (awards.empty()) return EErrorCode::AwardTaken;
    giveAwards(request.role, awards);
    return told(request.role);
}

Reply buyLevels(const Request& request, KingRoad& road) {
    const int index = request.body["Index"].integer(), count = request.body["Count"].integer();
    const Value& offer = m_kKingRoadBaseTable["buyLevel"][index - 1];
    if (!offer.isRecord() || count < 1) return EErrorCode::IllegalRequest;
    const int limit = offer["limit"].integer();
    if (limit != 0 && countAt(road.Bought, index) + count > limit) return EErrorCode::NotOffered;
    if (road.Level >= g_KingRoadLevelTable.maxLevel()) return EErrorCode::NotOffered;
    if (const auto lack =
            payCosts(request.role, {{ECommonAwardType::Diamond, 0, offer["price"].integer()}}, count))
        return *lack;
    countAt(road.Bought, index) += count;
    climb(road, offer["level"].integer() * count * setting("levelExp"));
    return told(request.role);
}

WeekTask* findTask(const Request& request, KingRoad& road) {
    const auto found = std::ranges::find(road.Tasks, request.body["Index"].integer(), &WeekTask::Index);
    return found == road.Tasks.end() || road.TasksDone >= setting("weekTaskNumMax") ? nullptr : &*found;
}

/// Another task takes its place. Its stars count towards the exchanges.
Reply finishTask(const Request& request, KingRoad& road) {
    WeekTask* task = findTask(request, road);
    if (!task) return EErrorCode::NotOffered;
    const qyKingRoadWeekTaskRecord& design = designOf(*task);
    if (progressOf(request.role, *task) < design.targetNum) return EErrorCode::TaskNotDone;
    ++road.TasksDone;
    road.Score += design.star * setting("score");
    climb(road, design.expAward);
    std::mt19937 dice(static_cast<unsigned>(request.test.newSeed()));
    deal(request.role, *task, dice);
    return told(request.role);
}

Reply refreshTask(const Request& request, KingRoad& road) {
    WeekTask* task = findTask(request, road);
    if (!task) return EErrorCode::NotOffered;
    if (const auto lack =
            payCosts(request.role, {{ECommonAwardType::Diamond, 0, setting("weekTaskRefreshPrice")}}))
        return *lack;
    std::mt19937 dice(static_cast<unsigned>(request.test.newSeed()));
    deal(request.role, *task, dice);
    return told(request.role);
}

Reply exchange(const Request& request, KingRoad& road) {
    const int grid = request.body["Index"].integer(), count = request.body["Count"].integer();
    const auto* offer = g_KingRoadWeekScoreTable.getRecord(grid);
    if (!offer || count < 1 || count > std::max(road.Score, 0)) return EErrorCode::IllegalRequest;
    if (road.Level < offer->unlockLv) return EErrorCode::LevelLocked;
    if (offer->numLimit != 0 && countAt(road.Exchanged, grid) + count > offer->numLimit)
        return EErrorCode::NotOffered;
    if (offer->score * count > road.Score) return EErrorCode::NotEnoughItems;
    road.Score -= offer->score * count;
    countAt(road.Exchanged, grid) += count;
    std::vector<Award> awards = offer->award;
    for (Award& award : awards) award.awardCount *= count;
    giveAwards(request.role, awards);
    return told(request.role);
}

/// The others rise with the month.
int levelOf(const GameData& other) {
    const std::int64_t days = (serverTime() - monthAt(serverTime()).begin) / kSecondsADay + 1;
    return std::min(static_cast<int>(other.BaseInfo.Level * days / 30), g_KingRoadLevelTable.maxLevel());
}

Reply rank(const Request& request, KingRoad& road) {
    constexpr std::size_t kRanked = 20;
    std::vector<std::tuple<int, int, Value>> players;  // level, server, who
    if (road.Level > 0) players.emplace_back(road.Level, kOwnServer, listedPlayer(request.role));
    for (const GameData& other : cast()) players.emplace_back(levelOf(other), serverOf(other), listedPlayer(other));
    std::ranges::stable_sort(players, std::greater(), [](const auto& player) { return std::get<0>(player); });
    players.resize(std::min(players.size(), kRanked));
    Value ranked = Value::list();
    for (const auto& [level, server, player] : players)
        ranked.push(Value::record({{"Rank", ranked.size() + 1},
                                   {"KingRoadLevel", level},
                                   {"Serverid", server},
                                   {"PlayerBaseInfo", player}}));
    return Value::record({{"RankList", ranked}});
}

const RegisterServices services{
    {MSG_ID::WS_KingRoad_GetBaseInfo_Req, whileOpen<tell>},
    {MSG_ID::WS_KingRoad_GetLevelAward_Req, whileOpen<claim>},
    {MSG_ID::WS_KingRoad_BuyLevel_Req, whileOpen<buyLevels>},
    {MSG_ID::WS_KingRoad_GetTaskAward_Req, whileOpen<finishTask>},
    {MSG_ID::WS_KingRoad_RefreshTask_Req, whileOpen<refreshTask>},
    {MSG_ID::WS_KingRoad_Exchange_Req, whileOpen<exchange>},
    {MSG_ID::WS_KingRoad_GetRankList_Req, whileOpen<rank>},
};

// --- the king's track, for money ---------------------------------------------------------------------------

const OnSale onlyOnce{[](const Role& role, const qyVipShopRecord& goods, auto& refused) {
    if (goods.id != setting("goodsId")) return;
    const KingRoad& road = kRoad.of(role);
    if (refusal(role) || (road.KingState == 1 && road.Month == monthAt(serverTime()).number))
        refused = EErrorCode::OfferEnded;
}};
const OnPurchase opened{[](Role& role, Purchase& purchase) {
    if (purchase.goods.id == setting("goodsId")) roadOf(role).KingState = 1;
}};

// --- what waits is marked in the city ----------------------------------------------------------------------

const OnArrival asked{[](Role& role, Players&) {
    if (!refusal(role)) role.outdated.insert(MSG_ID::WS_KingRoad_GetBaseInfo_Req);
}};
/// A new season or week begins here too, at 5 o'clock, whoever is there.
const OnServed followed{[](const Role& before, Role& role, const Value& answer) {
    if (refusal(role)) return;
    roadOf(role);
    if (!answer.has("KingRoadWeekTaskInfo") && !(told(before) == told(role)))
        role.outdated.insert(MSG_ID::WS_KingRoad_GetBaseInfo_Req);
}};

}  // namespace
