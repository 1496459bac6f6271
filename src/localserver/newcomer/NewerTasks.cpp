/*
 * Runs two week-long task events through shared handlers, which take the event's record as a
 * template argument. Progress on a task is either read from the player's present state or counted
 * as deeds, less those noted when the event began; stateOf turns that count into a claim state. A
 * paid task adds its score, and the score opens the targets. Once an event is over, awards that
 * were earned but not claimed are collected as the day changes, and a recharge that arrives late
 * can open more of them. The lists of what was paid are shared by both ways, so nothing pays
 * twice.
 */
#include "localserver/Calendar.h"
#include "localserver/Claims.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/newcomer/taskCounts.h"
#include "localserver/vip/Recharges.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/records/Tasks.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"

// The tasks of a new player's first days: those of the first week, and of the week that begins on the ninth
// day.
namespace {

// A deed with the player's total of it when the event began. The function done subtracts it from
// the present total.
struct DeedCount {
    Deed Kind{};
    std::int64_t Count = 0;
};
BOOST_DESCRIBE_STRUCT(DeedCount, (), (Kind, Count))

/// What a player has made of one of the events.
struct NewerProgress {
    // Ids of the tasks that have paid, whether claimed by the player or collected by takeLeft.
    std::vector<int> TasksPaid;
    // Ids of the targets that have paid. A target's id is also the score it asks for.
    std::vector<int> ScoreAward;
    // Sum of the scores of paid tasks. Claiming a target doesn't spend it.
    int ScoreCount = 0;
    // Days whose offer was bought; each can be bought once.
    std::vector<int> Discount;
    /// What had been done before it began.
    std::vector<DeedCount> Before;
    // Set by beginNext, so only the second event uses it. It keeps Before from being filled again
    // with higher totals.
    bool HasBegun = false;
};
BOOST_DESCRIBE_STRUCT(NewerProgress, (), (TasksPaid, ScoreAward, ScoreCount, Discount, Before, HasBegun))

struct Event {
    const char* name;
    const Note<NewerProgress>& progress;
    const qyNewerTaskTable& tasks;
    const qyNewerTargetAwardTable& targets;
    // In days of the player, where 1 is the day the role was created.
    int firstDay;

    // Inclusive: the events cover days 1 to 7 and 9 to 15.
    int lastDay() const { return firstDay + 6; }
};
const Note<NewerProgress> kFirstProgress{"NewerTasks"}, kNextProgress{"NewerNextTasks"};
const Event kFirst = {"ActivityNewer", kFirstProgress, g_NewerTaskTable, g_NewerTargetAwardTable, 1};
const Event kNext = {"ActivityNewerNext", kNextProgress, g_NewerNextTaskTable, g_NewerNextTargetAwardTable,
                     9};

std::int64_t firstDayOf(const Role& role) { return kCalendar.dayOf(role.game["CreateTime"].whole()); }
/// Of the player, from 1.
int today(const Role& role) { return static_cast<int>(serverDay() - firstDayOf(role)) + 1; }
std::int64_t startOf(const Role& role, const Event& event) {
    return startOfDaySince(role.game["CreateTime"].whole(), event.firstDay);
}
// Exclusive: the moment at which the day after the last begins, day 8 or day 16.
std::int64_t endOf(const Role& role, const Event& event) {
    return startOfDaySince(role.game["CreateTime"].whole(), event.lastDay() + 1);
}

// --- what the tasks count ----------------------------------------------------------------------------------

using Task = qyNewerTaskRecord;

/// Deeds are counted from the event's beginning.
std::int64_t done(const Role& role, const Event& event, Deed deed) {
    const auto& before = event.progress.of(role).Before;
    const auto known = std::ranges::find(before, deed, &DeedCount::Kind);
    // With 30 deeds ever and 12 noted, 18 count. A deed that isn't noted counts in full, which is
    // the case throughout the first event, since beginNext notes deeds for the second only.
    return deedsEver(role, deed) - (known == before.end() ? 0 : known->Count);
}

bool isRecharge(const Task& task) { return task.is("ReCharge", "Amount"); }

std::int64_t countOf(const Role& role, const Event& event, const Task& task) {
    constexpr int kDiamondsAYuan = 10;
    // A task of a later day stays at 0, even if what it asks for is already there; it catches up
    // when its day comes.
    if (task.day > today(role)) return 0;
    if (isRecharge(task)) {
        // The bound is the calendar day of the event's last day: for a role created on day 100 the
        // first event gives 100 + 7 - 1 = 106. Recharges of later days therefore stay out, even
        // when this is asked after the end. The division rounds down, so 59 diamonds make 5 yuan.
        const std::int64_t yuan = rechargedBy(role, firstDayOf(role) + event.lastDay() - 1) / kDiamondsAYuan;
        return std::min<std::int64_t>(yuan, task.param1);
    }
    const auto state = stateCount(role, task);
    // State goes first, and deeds are counted only where it gives nothing. The cap shows 5 of 5 to
    // a player who has 7, and still lets stateOf find the task done.
    return std::min<std::int64_t>(state ? *state : done(role, event, deedOf(task)), task.param1);
}

ClaimState stateOf(const Role& role, const Event& event, const Task& task) {
    return claimState(countOf(role, event, task) >= task.param1,
                      std::ranges::count(event.progress.of(role).TasksPaid, task.id) > 0);
}

// --- what the client is told -------------------------------------------------------------------------------

NewerTasks forClient(const Role& role, const Event& event) {
    const NewerProgress& progress = event.progress.of(role);
    NewerTasks tasks{.StartTm = startOf(role, event),
                     .EndTm = endOf(role, event),
                     .Day = today(role),
                     .ScoreCount = progress.ScoreCount,
                     .ScoreAward = progress.ScoreAward,
                     .Discount = progress.Discount};
    // Tasks of later days are listed too, with a count of 0.
    for (const Task& task : event.tasks.records())
        tasks.TaskList.push_back(
            {task.id, countOf(role, event, task), task.param1, stateOf(role, event, task)});
    return tasks;
}

// Looks at the clock and not at the player's visits, so it turns true in the middle of a session.
bool isOver(const Role& role, const Event& event) { return serverTime() >= endOf(role, event); }

// Each handler below ends with this, after its changes, so the reply to a claim carries the new
// state of the whole event.
Value answer(const Role& role, const Event& event) {
    return Value::record({{event.name, toValue(forClient(role, event))}});
}

// --- what the player takes ---------------------------------------------------------------------------------

template <const Event& event>
Reply tell(const Request& request) {
    return answer(request.role, event);
}

template <const Event& event>
Reply payTask(const Request& request) {
    Role& role = request.role;
    const Task* task = event.tasks.getRecord(request.body["TaskId"].integer());
    if (isOver(role, event)) return EErrorCode::ActivityOver;
    // The id comes from the client and may be unknown, so the null test has to stand before the
    // first use of the record.
    if (!task || task->day > today(role)) return EErrorCode::NotOffered;
    if (const auto refusal = refusalOf(stateOf(role, event, *task))) return *refusal;
    NewerProgress& progress = event.progress.of(role);
    progress.TasksPaid.push_back(task->id);
    // This can bring a target within reach, which the player then claims through payTarget.
    progress.ScoreCount += task->score;
    giveAwards(role, task->awardList);
    return answer(role, event);
}

template <const Event& event>
Reply payTarget(const Request& request) {
    NewerProgress& progress = event.progress.of(request.role);
    // The score in the request serves as the id of the target.
    const auto* target = event.targets.getRecord(request.body["Score"].integer());
    if (isOver(request.role, event)) return EErrorCode::ActivityOver;
    if (!target) return EErrorCode::NotOffered;
    const bool isTaken = std::ranges::count(progress.ScoreAward, target->id) > 0;
    if (const auto refusal = refusalOf(claimState(progress.ScoreCount >= target->id, isTaken)))
        return *refusal;
    progress.ScoreAward.push_back(target->id);
    giveAwards(request.role, target->award);
    return answer(request.role, event);
}

// Only the first event has offers. Those of earlier days can still be bought until the event ends.
Reply sellOffer(const Request& request) {
    Role& role = request.role;
    const int day = request.body["Day"].integer();
    const auto* offer = g_NewerDiscountTable.getRecord(day);
    if (isOver(role, kFirst)) return EErrorCode::ActivityOver;
    if (!offer || day > today(role)) return EErrorCode::NotOffered;
    auto& bought = kFirstProgress.of(role).Discount;
    if (std::ranges::count(bought, day)) return EErrorCode::AwardTaken;
    // Has to remain the last check: from here on the diamonds are paid, and no refusal may follow.
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, offer->saleDiamond}})) return *lack;
    bought.push_back(day);
    giveAwards(role, offer->award);
    return answer(role, kFirst);
}

void beginNext(Role& role) {
    NewerProgress& progress = kNextProgress.of(role);
    // The order matters: before day 9 the first test ends it and HasBegun stays false. From then
    // on the first call sets the flag and goes on, and later calls return. Who is away on day 9
    // gets the totals noted on the first new day after it.
    if (today(role) < kNext.firstDay || std::exchange(progress.HasBegun, true)) return;
    for (const Task& task : kNext.tasks.records()) {
        const Deed deed = deedOf(task);
        // Several tasks may want the same deed, and one entry serves them all. An empty deed means
        // that the task looks at state, which needs no starting total.
        if (deed != Deed{} && !std::ranges::count(progress.Before, deed, &DeedCount::Kind))
            progress.Before.push_back({deed, deedsEver(role, deed)});
    }
}

/// Of an event that is over: the tasks that `isMeant` names, and all targets.
void takeLeft(Role& role, const Event& event, const std::function<bool(const Task&)>& isMeant,
              std::vector<Award>& left) {
    NewerProgress& progress = event.progress.of(role);
    for (const Task& task : event.tasks.records()) {
        // Only tasks that are done but unpaid are waiting. Paid ones fail this test, so a second
        // run adds nothing for them.
        if (!isMeant(task) || stateOf(role, event, task) != ClaimState::Waiting) continue;
        progress.TasksPaid.push_back(task.id);
        progress.ScoreCount += task.score;
        std::ranges::copy(task.awardList, std::back_inserter(left));
    }
    // Has to follow the tasks, because the scores just added may reach further targets.
    for (const auto& target : event.targets.records()) {
        if (target.id > progress.ScoreCount || std::ranges::count(progress.ScoreAward, target.id)) continue;
        progress.ScoreAward.push_back(target.id);
        std::ranges::copy(target.award, std::back_inserter(left));
    }
}

/// Whether it ended after a day on which the player was here.
bool hasEndedSince(std::int64_t day, const Role& role, const Event& event) {
    // Turns a calendar day into the player's: for a role created on day 100, day 106 is day 7, the
    // last of the first event.
    const std::int64_t ofRole = day - firstDayOf(role) + 1;
    return isOver(role, event) && ofRole >= event.firstDay && ofRole <= event.lastDay();
}

void collectLeft(Role& role, std::vector<Award>& left) {
    const std::int64_t lastHere = role.notes.Day - firstDayOf(role) + 1;
    for (const Event* event : {&kFirst, &kNext}) {
        // Tasks of days the player never saw are left out. Who was last here on day 5 and returns
        // on day 10 gets what was waiting from days 1 to 5.
        if (hasEndedSince(role.notes.Day, role, *event))
            takeLeft(role, *event, [&](const Task& task) { return task.day <= lastHere; }, left);
    }
}

void countLateRecharge(Role& role, const Done& done) {
    if (done.deed != Deed::Recharge || !done.isLate()) return;
    std::vector<Award> left;
    for (const Event* event : {&kFirst, &kNext}) {
        // Only recharge tasks are looked at again. Their count is bound to the event's last day,
        // while other tasks would also count what was done after the end.
        if (hasEndedSince(done.day(), role, *event)) takeLeft(role, *event, isRecharge, left);
    }
    mailWhatIsLeft(role, leftFrom("newerTasks"), left);
}

const OnDayOver mailed{"newerTasks", collectLeft};
const OnDeed late{countLateRecharge, Turn::Last};
// First, so that deeds counted by later steps of the new day aren't taken into the starting
// totals.
const OnNewDay begun{beginNext, Turn::First};
const OnGameComplete toldOnceIn{[](const Role& role, Value& given) {
    for (const Event* event : {&kFirst, &kNext}) {
        // The second event is told even before it begins, since only its end is tested.
        if (!isOver(role, *event)) given.set(event->name, toValue(forClient(role, *event)));
    }
}};
const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityNewer_GetData_Req, tell<kFirst>},
    {MSG_ID::WS_ActivityNewer_TaskAward_Req, payTask<kFirst>},
    {MSG_ID::WS_ActivityNewer_Score_Req, payTarget<kFirst>},
    {MSG_ID::WS_ActivityNewer_Discount_Req, sellOffer},
    {MSG_ID::WS_ActivityNewerNext_GetData_Req, tell<kNext>},
    {MSG_ID::WS_ActivityNewerNext_TaskAward_Req, payTask<kNext>},
    {MSG_ID::WS_ActivityNewerNext_Score_Req, payTarget<kNext>},
};

}  // namespace
