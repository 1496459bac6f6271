/*
 * Deals the tasks of a week, measures them and pays the finished ones into the road as experience
 * and score. A task keeps no counter of its own: it remembers how much the role had ever done when
 * it was dealt, and progress is the difference since. Tasks are paid when the player asks or when
 * the week or month ends, up to a weekly maximum that both ways share. The score that they bring
 * is spent in exchange, and the road climbs by their experience.
 */
#include "localserver/kingroad/WeekTasks.h"

#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Terms.h"
#include "localserver/ownNumber.h"
#include "protocol/kingroad/Messages.h"
#include "tables/common/addAward.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"
#include "tables/kingroad/qyKingRoadWeekTaskTable.h"

// The tasks of each week, which lead up the king road, and what their stars are exchanged for.
namespace {

constexpr int kPlaces = 5;

/// What each kind of task counts.
std::int64_t doneSoFar(const Role& role, int targetType) {
    using enum Deed;
    static const std::map<int, std::vector<Deed>> counted = {
        {1, {Recharge}},           {2, {WinNormalLevel, WinEliteLevel, WinNightmareLevel}},
        {3, {TurnTowerCard}},      {4, {OpenExpeditionChest}},
        {5, {FightTrial}},         {6, {GrowLegion}},
        {7, {PlayLegionTreasure}}, {8, {StartWorldTask}},
        {9, {MeetFriend}},         {10, {FightWorldBoss}},
    };
    // Several deeds add up: 4 normal, 2 elite and 1 nightmare level won make 7 for type 2. A type
    // that isn't in the map gives 0, so its tasks make no progress.
    std::int64_t sum = 0;
    if (const auto deeds = counted.find(targetType); deeds != counted.end())
        for (const Deed deed : deeds->second) sum += deedsEver(role, deed);
    return sum;
}

const qyKingRoadWeekTaskRecord& designOf(const WeekTask& task) {
    return g_KingRoadWeekTaskTable.getOrEmpty(task.TaskId);
}

// With 40 done when the task was dealt and 43 now, the progress is 3. It holds only while Before
// was taken for the same target type, which is why deal sets both.
std::int64_t progressOf(const Role& role, const WeekTask& task) {
    return doneSoFar(role, designOf(task).targetType) - task.Before;
}

/// What could stand in its place.
auto othersFor(const WeekTask& task) {
    // Tasks belong to a place through their grid. A place newly made has TaskId 0 and so excludes
    // no real task.
    return g_KingRoadWeekTaskTable.having([&](const qyKingRoadWeekTaskRecord& other) {
        return other.grid == task.Index && other.taskId != task.TaskId;
    });
}

/// A place with a single task has it again, from the beginning.
void deal(Role& role, WeekTask& task, Dice& dice) {
    if (const auto others = othersFor(task); !others.empty())
        task.TaskId = drawByWeight(others, &qyKingRoadWeekTaskRecord::weight, dice)->taskId;
    // Taken after the draw, because the new task may count something else.
    task.Before = doneSoFar(role, designOf(task).targetType);
}

WeekTask* findTask(const Request& request, KingRoad& road) {
    const auto found = std::ranges::find(road.Tasks, request.body["Index"].integer(), &WeekTask::Index);
    // Past the weekly maximum no task is found, so neither finishing nor refreshing is possible
    // until the next week.
    return found == road.Tasks.end() || road.TasksDone >= m_kKingRoadBaseTable.weekTaskNumMax ? nullptr
                                                                                              : &*found;
}

// The part of the road that changes with the week. Level, Exp, Score and the counts of purchases
// and exchanges aren't in it and last for the month.
struct RoadWeek {
    std::int64_t Week = 0;
    std::vector<WeekTask> Tasks;
    int TasksDone = 0;
};
BOOST_DESCRIBE_STRUCT(RoadWeek, (), (Week, Tasks, TasksDone))
const Terms kWeeks{"KingRoadWeek", &RoadWeek::Week};

/// Its stars count towards the exchanges.
void pay(KingRoad& road, const qyKingRoadWeekTaskRecord& design) {
    ++road.TasksDone;
    // Score grows also at the top of the road, where climb drops the experience.
    road.Score += design.star * m_kKingRoadBaseTable.score;
    climb(road, design.expAward);
}

/// Another task takes its place.
Reply finishTask(const Request& request, KingRoad& road) {
    WeekTask* task = findTask(request, road);
    if (!task) return EErrorCode::NotOffered;
    const qyKingRoadWeekTaskRecord& design = designOf(*task);
    if (progressOf(request.role, *task) < design.targetNum) return EErrorCode::TaskNotDone;
    // Paid before the next is dealt. design refers to the table and not to the task, so it stays
    // that of the finished one.
    pay(road, design);
    Dice dice = diceFor(request);
    deal(request.role, *task, dice);
    return toldOfKingRoad(request.role);
}

Reply refreshTask(const Request& request, KingRoad& road) {
    WeekTask* task = findTask(request, road);
    // Checked before the diamonds are taken, since a place with a single task would only get the
    // same one again.
    if (!task || othersFor(*task).empty()) return EErrorCode::NotOffered;
    if (const auto lack = payCosts(
            request.role, {{ECommonAwardType::Diamond, 0, m_kKingRoadBaseTable.weekTaskRefreshPrice}}))
        return *lack;
    Dice dice = diceFor(request);
    deal(request.role, *task, dice);
    return toldOfKingRoad(request.role);
}

Reply exchange(const Request& request, KingRoad& road) {
    const int grid = request.body["Index"].integer(), count = request.body["Count"].integer();
    const auto* offer = g_KingRoadWeekScoreTable.getRecord(grid);
    // Bounding the count by the score keeps the sums below small. With a score of 30, a count of
    // 31 is refused here, while 4 exchanges at 10 each pass and fail below for want of score.
    if (!offer || count < 1 || count > std::max(road.Score, 0)) return EErrorCode::IllegalRequest;
    if (road.Level < offer->unlockLv) return EErrorCode::LevelLocked;
    // A numLimit of 0 sets no limit. With a limit of 5 and 3 made, 2 more are allowed and 3 are
    // not.
    if (offer->numLimit != 0 && countAt(road.Exchanged, grid) + count > offer->numLimit)
        return EErrorCode::ExchangedOut;
    if (offer->score * count > road.Score) return EErrorCode::NotEnoughItems;
    road.Score -= offer->score * count;
    countAt(road.Exchanged, grid) += count;
    giveAwards(request.role, timesOver(offer->award, count));
    return toldOfKingRoad(request.role);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_KingRoad_GetTaskAward_Req, onKingRoad<finishTask>},
    {MSG_ID::WS_KingRoad_RefreshTask_Req, onKingRoad<refreshTask>},
    {MSG_ID::WS_KingRoad_Exchange_Req, onKingRoad<exchange>},
};

}  // namespace

void payDoneTasks(Role& role) {
    KingRoad& road = kKingRoad.of(role);
    for (WeekTask& task : road.Tasks) {
        // Asked anew for each task, as pay raises TasksDone: with a maximum of 10 and 9 done, only
        // the first of two finished tasks is paid.
        if (road.TasksDone >= m_kKingRoadBaseTable.weekTaskNumMax ||
            progressOf(role, task) < designOf(task).targetNum)
            continue;
        pay(road, designOf(task));
        // The task stays in its place, so its count starts again from here; a second call finds
        // nothing to pay.
        task.Before = doneSoFar(role, designOf(task).targetType);
    }
}

void beginWeek(Role& role, std::int64_t week) {
    // Must come first, while the old tasks are still on the road. A road just begun has none, and
    // nothing is paid.
    payDoneTasks(role);
    KingRoad& road = kKingRoad.of(role);
    RoadWeek present{road.Week, road.Tasks, road.TasksDone}, next{week};
    // Seeded by week and player, so the same player is dealt the same tasks for a week however
    // often it is begun.
    Dice dice(static_cast<unsigned>(week + ownNumber(role.game.BaseInfo.PlayerId)));
    // The new entry is dealt at once, before the next one can move the list and leave the
    // reference dangling.
    for (int place = 1; place <= kPlaces; ++place) deal(role, next.Tasks.emplace_back(WeekTask{place}), dice);
    kWeeks.begin(role, present, std::move(next));
    // Only these three are written back, so the rest of the road passes into the new week
    // untouched.
    std::tie(road.Week, road.Tasks, road.TasksDone) =
        std::tie(present.Week, present.Tasks, present.TasksDone);
}

KingRoadInfo::Week weekTaskInfo(const Role& role) {
    const KingRoad& road = kKingRoad.of(role);
    KingRoadInfo::Week week{road.TasksDone, m_kKingRoadBaseTable.weekTaskNumMax,
                            m_kKingRoadBaseTable.weekTaskRefreshPrice};
    // Progress is told as it stands, also beyond the target.
    for (const WeekTask& task : road.Tasks)
        week.WeekTaskList.push_back({task.Index, task.TaskId, Value(progressOf(role, task)).integer()});
    return week;
}

KingRoadInfo::Exchanges weekExchangeInfo(const KingRoad& road) {
    KingRoadInfo::Exchanges made{road.Score};
    // Exchanged may be shorter than the table; countAt gives 0 for what lies past its end.
    for (const qyKingRoadWeekScoreRecord& exchange : g_KingRoadWeekScoreTable.records())
        made.ExchangeList.push_back({exchange.grid, countAt(road.Exchanged, exchange.grid)});
    return made;
}
