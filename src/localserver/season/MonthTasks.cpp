/*
 * Turns the deeds of a month into score and the score into awards. Deeds raise the counts, payTask
 * adds the score of a finished task, and payScore gives the award of a step that the score has
 * reached. When the month is over, collectLeft gathers what was earned and not taken. It needs the
 * old progress, so it has to run before followTheMonth begins the new month.
 */
#include "localserver/Calendar.h"
#include "localserver/Claims.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/Tell.h"
#include "localserver/Terms.h"
#include "localserver/entryOf.h"
#include "localserver/login/LoginAnswer.h"
#include "protocol/records/Tasks.h"
#include "protocol/season/Messages.h"
#include "tables/season/qyMonthTaskAwardTable.h"
#include "tables/season/qyMonthTaskTable.h"

// The tasks of the month. Of each chain the player sees the one that is next.
namespace {

struct MonthDeed {
    Deed Kind{};
    // One count for each kind of deed, shared by the tasks that ask for it. It runs on past their
    // goals.
    std::int64_t Count = 0;
};
BOOST_DESCRIBE_STRUCT(MonthDeed, (), (Kind, Count))

struct MonthProgress {
    // A running number that goes on across the years. The award table is asked with its remainder
    // by 12.
    int Month = 0;
    std::vector<MonthDeed> Deeds;
    std::vector<int> TasksPaid;
    std::vector<int> ScoreAward;
    // The sum from the paid tasks. Taking an award doesn't lower it.
    int Score = 0;
};
BOOST_DESCRIBE_STRUCT(MonthProgress, (), (Month, Deeds, TasksPaid, ScoreAward, Score))
const Note<MonthProgress> kMonth{"MonthTasks"};

/// What the events of the tasks count.
const std::map<std::string, Deed, std::less<>> kCounted = {
    {"Bar", Deed::DrawNormal},
    {"DailyTask", Deed::FinishDailyTask},
    {"Friend", Deed::MeetFriend},
    {"LegionBoss", Deed::FightLegionBoss},
    {"LegionDinner", Deed::JoinLegionParty},
    {"Pata", Deed::PayForTowerCard},
    {"Login", Deed::StartDay},
    {"Tili", Deed::SpendStamina},
    {"Shop", Deed::BuyInShop},
    {"WorldTask", Deed::FinishWorldTask},
};

bool isPaid(const Role& role, const qyMonthTaskRecord& task) {
    return std::ranges::count(kMonth.of(role).TasksPaid, task.taskid) > 0;
}

std::int64_t countOf(const Role& role, const qyMonthTaskRecord& task) {
    const auto counted = kCounted.find(task.event);
    const auto& deeds = kMonth.of(role).Deeds;
    const auto done =
        std::ranges::find(deeds, counted == kCounted.end() ? Deed{} : counted->second, &MonthDeed::Kind);
    // Capped for the client: 12 deeds of 10 are told as 10. The comparison in stateOf still holds,
    // as the cap is the goal itself.
    return done == deeds.end() ? 0 : std::min<std::int64_t>(done->Count, task.param1);
}

ClaimState stateOf(const Role& role, const qyMonthTaskRecord& task) {
    return claimState(countOf(role, task) >= task.param1, isPaid(role, task));
}

/// The first of each chain that isn't paid, or its last.
std::vector<const qyMonthTaskRecord*> nextTasks(const Role& role) {
    std::vector<const qyMonthTaskRecord*> next;
    for (const qyMonthTaskRecord& task : g_MonthTaskTable.records()) {
        // Relies on the order of the table: a chain starts with id 1 and its other tasks follow it
        // directly. With the first of three paid, the second takes its place, and the third can't
        // because the second is unpaid. If all are paid, the last one stays.
        if (task.id == 1)
            next.push_back(&task);
        else if (!next.empty() && isPaid(role, *next.back()))
            next.back() = &task;
    }
    return next;
}

MonthTask monthTasks(const Role& role) {
    MonthTask told{.Score = kMonth.of(role).Score, .ScoreAward = kMonth.of(role).ScoreAward};
    for (const qyMonthTaskRecord* task : nextTasks(role))
        told.TaskList.push_back({task->taskid, countOf(role, *task), stateOf(role, *task)});
    return told;
}

// Checks nothing, so callers must first see that the task is done and unpaid. The mark and the
// score belong together: without the mark the same task would score again.
void pay(Role& role, const qyMonthTaskRecord& task) {
    kMonth.of(role).TasksPaid.push_back(task.taskid);
    kMonth.of(role).Score += task.score;
}

Reply payTask(const Request& request) {
    Role& role = request.role;
    const auto next = nextTasks(role);
    // Searched among the offered tasks only, so nobody can skip ahead in a chain.
    const auto task = std::ranges::find(next, request.body["TaskId"].integer(), &qyMonthTaskRecord::taskid);
    if (task == next.end()) return EErrorCode::NotOffered;
    if (const auto refusal = refusalOf(stateOf(role, **task))) return *refusal;
    pay(role, **task);
    // Worked out after the payment, so it already shows the chain's next task.
    return answerWith(monthTasks(request.role));
}

Reply payScore(const Request& request) {
    MonthProgress& month = kMonth.of(request.role);
    const auto* step = g_MonthTaskAwardTable.getRecord(request.body["Score"].integer());
    if (!step) return EErrorCode::NotOffered;
    const bool isTaken = std::ranges::count(month.ScoreAward, step->score) > 0;
    if (const auto refusal = refusalOf(claimState(month.Score >= step->score, isTaken))) return *refusal;
    month.ScoreAward.push_back(step->score);
    // Month 25 asks for the award of 1. collectLeft has to choose in the same way, or the mail
    // would bring another award than the one offered.
    giveAwards(request.role, step->awardIn(month.Month % 12));
    return answerWith(monthTasks(request.role));
}

const Terms kMonths{"MonthTasks", &MonthProgress::Month};

void followTheMonth(Role& role) {
    kMonths.begin(role, kMonth.of(role), {.Month = monthAt(serverTime()).number});
}

/// Of the scores that the month has brought, with all tasks that were done in it.
void collectLeft(Role& role, std::vector<Award>& left) {
    MonthProgress& month = kMonth.of(role);
    if (!kMonths.isOver(month, monthAt(serverTime()).number)) return;
    // Tasks before steps, as they raise the score that the steps are measured by: 80 and a waiting
    // task of 30 make 110, which reaches a step at 100. All records are visited, not just the
    // offered ones, so several finished tasks of one chain are paid together.
    for (const qyMonthTaskRecord& task : g_MonthTaskTable.records()) {
        if (stateOf(role, task) == ClaimState::Waiting) pay(role, task);
    }
    for (const auto& step : g_MonthTaskAwardTable.records()) {
        if (step.score > month.Score || std::ranges::count(month.ScoreAward, step.score) > 0) continue;
        // Marked here as well, so that a second run over the same progress adds nothing.
        month.ScoreAward.push_back(step.score);
        const auto awards = step.awardIn(month.Month % 12);
        left.insert(left.end(), awards.begin(), awards.end());
    }
}

void count(Role& role, const Done& done) {
    // Deeds that no event stands for are passed over and take no room in the note.
    if (std::ranges::count(kCounted, done.deed, &decltype(kCounted)::value_type::second))
        entryOf(kMonth.of(role).Deeds, &MonthDeed::Kind, done.deed).Count += done.count;
}

const OnDayOver mailed{"monthTasks", collectLeft};
// Early, so that deeds done in later turns of the morning count for the new month.
const OnNewDay newMonth{followTheMonth, Turn::Early};
const OnSetBack sameMonth{followTheMonth};
const OnDeed counted{count};
const OnGameComplete toldOnceIn{tellOf<monthTasks>};
const RegisterServices<"SeasonInfo"> services{
    {MSG_ID::WS_MonthTask_GetData_Req, tellWhenAsked<monthTasks>},
    {MSG_ID::WS_MonthTask_TaskAward_Req, payTask},
    {MSG_ID::WS_MonthTask_ScoreAward_Req, payScore},
};

}  // namespace
