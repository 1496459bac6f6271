/*
 * Turns the deeds counted for a player today into finished tasks, points and chests. A task brings
 * its award and adds points to both the day and the week; a chest opens once the points of its
 * span reach its threshold. Requests take these one at a time, while payWhatIsLeft collects what
 * wasn't asked for when the day is over. It has to run before startAnew clears the day and moves
 * on the week. The state lives in the role's DailyProgress note, and dailyTasks builds the
 * client's view from it.
 */
#include "localserver/Calendar.h"
#include "localserver/Claims.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/Tell.h"
#include "localserver/Terms.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/task/activenessToday.h"
#include "protocol/records/Tasks.h"
#include "protocol/task/Messages.h"
#include "tables/task/qyActivenessRewardTable.h"
#include "tables/task/qyDailyTaskTable.h"

// The chores of the day, and the chests that they open on that day and over the week.
namespace {

/// The points earned in a day or a week, and the chests taken, by the points that open them.
struct Activeness {
    int Points = 0;
    std::vector<int> ChestsTaken;
};
BOOST_DESCRIBE_STRUCT(Activeness, (), (Points, ChestsTaken))

struct DailyProgress {
    std::vector<int> TasksPaid;
    Activeness Day;
    Activeness Week;
    std::int64_t WeekNumber = 0;
};
BOOST_DESCRIBE_STRUCT(DailyProgress, (), (TasksPaid, Day, Week, WeekNumber))

const Note<DailyProgress> kProgress{"DailyProgress"};

const Terms kWeeks{"DailyProgress", &DailyProgress::WeekNumber};

void followTheWeek(Role& role) {
    DailyProgress& progress = kProgress.of(role);
    // Copied first and put back below, so that today's paid tasks and points outlast the start of
    // a new week, which is to affect the weekly part alone.
    const DailyProgress today = progress;
    kWeeks.begin(role, progress, {.WeekNumber = serverWeek()});
    progress.TasksPaid = today.TasksPaid;
    progress.Day = today.Day;
}

void startAnew(Role& role) {
    followTheWeek(role);
    kProgress.of(role).TasksPaid.clear();
    kProgress.of(role).Day = {};
}

// --- what the client is told ----------------------------------------------------------------------------

std::int64_t timesDone(const Role& role, const qyDailyTaskRecord& task) {
    // Capped at the maximum: with a maxComplete of 3, five deeds are told as 3.
    return std::min<std::int64_t>(deedsToday(role, static_cast<Deed>(task.type)), task.maxComplete);
}

ClaimState stateOf(const Role& role, const qyDailyTaskRecord& task) {
    return claimState(timesDone(role, task) >= task.maxComplete,
                      std::ranges::count(kProgress.of(role).TasksPaid, task.type) > 0);
}

ClaimState stateOf(const Activeness& earned, const qyActivenessRewardRecord& chest) {
    // A chest is known by its threshold alone, so two chests of one table can't share the same
    // requireActive.
    return claimState(earned.Points >= chest.requireActive,
                      std::ranges::count(earned.ChestsTaken, chest.requireActive) > 0);
}

std::vector<DailyTask::Chest> chestList(const Activeness& earned, const qyActivenessRewardTable& chests) {
    std::vector<DailyTask::Chest> list;
    for (const auto& chest : chests.records()) list.push_back({chest.requireActive, stateOf(earned, chest)});
    return list;
}

DailyTask dailyTasks(const Role& role) {
    const auto& [paid, day, week, weekNumber] = kProgress.of(role);
    DailyTask told{.ActiveCount = day.Points,
                   .AwardList = chestList(day, g_ActivenessRewardTable),
                   .WeekTaskInfo = {week.Points, chestList(week, g_ActivenessWeekRewardTable)}};
    for (const qyDailyTaskRecord& task : g_DailyTaskTable.records()) {
        // Tasks above the role's level aren't listed, and complete refuses them by the same test.
        if (task.requireLevel <= role.level())
            told.TaskList.push_back({task.type, timesDone(role, task), stateOf(role, task)});
    }
    return told;
}

void collectLeft(Activeness& earned, const qyActivenessRewardTable& chests, std::vector<Award>& left) {
    for (const auto& chest : chests.records()) {
        if (stateOf(earned, chest) != ClaimState::Waiting) continue;
        // Noted at once, so that the chest no longer counts as waiting. If chests stood at 20 and
        // 40, then 40 points with 20 already taken would add just the award of 40.
        earned.ChestsTaken.push_back(chest.requireActive);
        left.insert(left.end(), chest.rewardItem.begin(), chest.rewardItem.end());
    }
}

/// Answers what it brings.
std::vector<Award> finish(Role& role, const qyDailyTaskRecord& task) {
    DailyProgress& progress = kProgress.of(role);
    // Nothing is checked here: both callers make sure first that the task is waiting, or its
    // points would count twice. The awards are answered and not given, as one caller hands them
    // out and the other gathers them.
    progress.TasksPaid.push_back(task.type);
    reportDeed(role, Deed::FinishDailyTask);
    progress.Day.Points += task.active;
    progress.Week.Points += task.active;
    return task.awardAt(role.level());
}

/// Tasks that were done open chests too, though nobody has asked for their awards.
void payWhatIsLeft(Role& role, std::vector<Award>& left) {
    DailyProgress& progress = kProgress.of(role);
    for (const qyDailyTaskRecord& task : g_DailyTaskTable.records()) {
        if (task.requireLevel > role.level() || stateOf(role, task) != ClaimState::Waiting) continue;
        const auto awards = finish(role, task);
        left.insert(left.end(), awards.begin(), awards.end());
    }
    // Chests come after the tasks, whose points may have just opened them.
    collectLeft(progress.Day, g_ActivenessRewardTable, left);
    // The week's chests wait until the noted week is no longer the present one; before that the
    // player can still open them.
    if (progress.WeekNumber != serverWeek()) collectLeft(progress.Week, g_ActivenessWeekRewardTable, left);
}

// --- what the player takes ------------------------------------------------------------------------------

Reply complete(const Request& request) {
    Role& role = request.role;
    const auto* task = g_DailyTaskTable.getRecord(request.body["TaskType"].integer());
    if (!task || task->requireLevel > role.level()) return EErrorCode::NotOffered;
    if (const auto refusal = refusalOf(stateOf(role, *task))) return *refusal;

    // finish runs before giveAwards does, so the award is that of the level the role had until
    // then, even if the award raises it.
    giveAwards(role, finish(role, *task));
    return answerWith(dailyTasks(role)).set("BaseInfo", toValue(role.game.BaseInfo));
}

Reply openChest(const Request& request, Activeness DailyProgress::* span,
                const qyActivenessRewardTable& chests) {
    Role& role = request.role;
    const auto* chest =
        chests.first(&qyActivenessRewardRecord::requireActive, request.body["Active"].integer());
    if (!chest) return EErrorCode::NotOffered;
    // span picks the day's or the week's points, and chests must be the table of that same span.
    Activeness& earned = kProgress.of(role).*span;
    if (const auto refusal = refusalOf(stateOf(earned, *chest))) return *refusal;
    earned.ChestsTaken.push_back(chest->requireActive);
    giveAwards(role, chest->rewardItem);
    return answerWith(dailyTasks(role));
}

const RegisterServices<EFuncType::DailyTask> services{
    {MSG_ID::WS_DailyTask_GetData_Req, tellWhenAsked<dailyTasks>},
    {MSG_ID::WS_DailyTask_Complete_Req, complete},
    {MSG_ID::WS_DailyTask_Award_Req,
     [](const Request& request) { return openChest(request, &DailyProgress::Day, g_ActivenessRewardTable); }},
    {MSG_ID::WS_DailyTask_WeekAward_Req,
     [](const Request& request) {
         return openChest(request, &DailyProgress::Week, g_ActivenessWeekRewardTable);
     }},
};

/// Before all that counts finished chores.
const OnDayOver mailed{"dailyTasks", payWhatIsLeft, Turn::Early};
const OnNewDay freshTasks{startAnew};
const OnSetBack sameWeek{followTheWeek};
const OnLoginAnswer toldAtLogin{tellOf<dailyTasks>};

}  // namespace

int activenessToday(const Role& role) { return kProgress.of(role).Day.Points; }
