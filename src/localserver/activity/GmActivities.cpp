/*
 * Keeps each role's copy of the operators' activities in step with their file, and runs the
 * changes that other code makes to them. At creation, on a new day and at arrival, the copy is
 * rebuilt from the file's text and the progress reached so far; what has left the file is paid out
 * and set aside. Requests change a copy that is stored if the step doesn't refuse. Paid orders may
 * also reach activities that have ended or were set aside. Activities in lists are matched by
 * their id.
 */
#include "localserver/activity/GmActivities.h"

#include <fmt/chrono.h>

#include "localserver/Calendar.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/ActivitiesFile.h"
#include "localserver/activity/Progress.h"
#include "localserver/role/NewRole.h"
#include "platform/Log.h"

namespace {

// --- what a role is told --------------------------------------------------------------------------------

std::string dateOf(std::int64_t stamp) {
    // The zone is added by hand and the sum printed as GMT, so the text doesn't depend on the time
    // zone of the machine.
    return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(static_cast<std::time_t>(stamp + kCalendar.zone)));
}

/// What ends with a day runs until its 24th hour.
std::string dateOfEnd(std::int64_t end) {
    // An end at 23:59:59 on the 5th is written as the 5th, 24:00:00, because the next second is
    // midnight. An end at noon is written as it stands.
    if (kCalendar.timeOfDay(end + 1) != 0) return dateOf(end);
    return fmt::format("{:%Y-%m-%d} 24:00:00", fmt::gmtime(static_cast<std::time_t>(end + kCalendar.zone)));
}

/// What the file says of an activity in words of its own.
struct Listed {
    Value ActId;
    ServerText Title;
    ServerText Content;
    // The first and the last day, counted from 0 since the role was created. A list of any other
    // length sets no times.
    std::vector<std::int64_t> Days;
    std::vector<std::int64_t> ShownDays;
    Value Hidden;
};
BOOST_DESCRIBE_STRUCT(Listed, (), (ActId, Title, Content, Days, ShownDays, Hidden))

GmBaseInfo baseOf(const Listed& listed, std::int64_t made) {
    if (listed.Days.size() != 2) return {listed.Title, listed.Content};
    const auto start = [&](const auto& days) { return startOfDaySince(made, days[0] + 1); };
    // The last day is included: [1, 3] starts with day 2 and ends one second before day 4, three
    // days in all.
    const auto end = [&](const auto& days) { return startOfDaySince(made, days[1] + 1) - 1; };
    GmBaseInfo base = describeActivity(listed.Title, listed.Content, start(listed.Days), end(listed.Days));
    // Without ShownDays the activity is shown for just as long as it runs, as describeActivity
    // sets both spans alike.
    if (listed.ShownDays.size() == 2) {
        base.ShowStartTm = start(listed.ShownDays);
        base.ShowEndTm = end(listed.ShownDays);
        // The text is made from the stamp, so it has to be renewed with it.
        base.ShowEnd = dateOfEnd(base.ShowEndTm);
    }
    return base;
}

/// As the operators have written it today, with what the player has reached in it.
Value offered(const Role& role, std::string_view kind, const Value& written, const Value& before) {
    const auto listed = readAs<Listed>(written);
    const Value base = toValue(baseOf(listed, role.game["CreateTime"].whole()));
    // A notice has no progress and no handlers to run: its texts, times and id are the whole of
    // it.
    if (kind == "Notice") return Value(base).set("ActId", listed.ActId);
    Value activity = written;
    // Hidden must not stay in the role's copy, which is sent to clients. hiddenPartOf reads it
    // from the file instead.
    for (const char* ownWords : {"Title", "Content", "Days", "ShownDays", "Hidden"})
        activity.remove(ownWords);
    activity.set("GmBaseInfo", base);
    // Progress comes before the handlers, since they may depend on it: the fund drops its end only
    // for a role that has bought it.
    takeProgress(kind, before, activity);
    OnActivityOffered::run(role, kind, activity, before);
    return activity;
}

/// Clients take the first of some kinds for the only one.
void putFirstWhatRuns(Value::List& activities) {
    // The moment is taken once, so that the order can't shift while sorting. Running ones rank 0,
    // those merely shown 1 and the rest 2; the stable sort keeps the file's order within a rank.
    const auto order = [now = serverTime()](const Value& activity) {
        const GmBaseInfo base = gmBaseInfo(activity);
        return base.isRunningAt(now) ? 0 : base.isShownAt(now) ? 1 : 2;
    };
    std::ranges::stable_sort(activities, {}, order);
}

// --- following the file ---------------------------------------------------------------------------------

/// The tavern keeps their calendar.
constexpr std::string_view kTimeHeroes = "LimitTimeHero";

/// Those that have left the file last, by kind: somebody may have taken one out by mistake, and what was
/// ordered in it may still be paid.
const Note<Value> kGone{"GoneActivities"};

// Gives the first activity with the same id, or an empty value if there is none. The reference may
// point into the first argument, so it must not outlive it.
const Value& sameIn(const Value& all, const Value& activity) {
    static const Value none;
    const auto activities = activitiesIn(all);
    const auto same = std::ranges::find(activities, gmActId(activity), gmActId);
    return same == activities.end() ? none : *same;
}

Value knownBefore(const Role& role, std::string_view kind, const Value& activity) {
    const Value& known = sameIn(role.game["ActivityGm"][kind], activity);
    // An activity that comes back after being set aside continues from the progress it had then.
    return known.isNothing() ? sameIn(kGone.of(role)[kind], activity) : known;
}

void noteGone(Role& role, std::string_view kind, Value activity) {
    constexpr std::size_t kKept = 3;
    Value::List& gone = kGone.of(role).member(kind).changeItems();
    // An older entry with this id goes first, so that noting the same activity again doesn't push
    // out another one.
    std::erase_if(gone, [&](const Value& known) { return gmActId(known) == gmActId(activity); });
    // The front is the oldest: with A, B and C kept, D takes the place of A.
    if (gone.size() == kKept) gone.erase(gone.begin());
    // One taken away before its time gets an end a second ago, so that it doesn't pass for
    // running.
    if (!gmBaseInfo(activity).isOverAt(serverTime()))
        activity.member("GmBaseInfo").set("ActEndTm", serverTime() - 1);
    gone.push_back(activity);
}

void payWhatIsLeft(Role& role, std::string_view kind, Value& activity) {
    std::vector<Award> left;
    // Handlers also mark in the activity what they pay, as the fund does with its incomes. Callers
    // must keep the changed activity, or the same awards would be found again.
    OnActivityOver::run(role, kind, activity, left);
    const ServerText title = gmBaseInfo(activity).Title;
    mailWhatIsLeft(role, title.empty() ? leftFrom("activity") : title.written(), left);
}

/// Those that the operators have taken away or replaced.
void endWhatIsGone(Role& role, const Value& listed) {
    // A copy, so that the walk doesn't depend on what the handlers change in the role.
    const Value all = role.game["ActivityGm"];
    for (const auto& [kind, known] : all.members()) {
        if (kind == kTimeHeroes) continue;
        for (Value activity : activitiesIn(known)) {
            if (!sameIn(listed[kind], activity).isNothing()) continue;
            payWhatIsLeft(role, kind, activity);
            // Noted after the payment, so the kept entry already has the awards marked as paid.
            noteGone(role, kind, activity);
        }
    }
}

/// What has come back is no longer among them: an order would be paid twice.
void forgetReturned(Role& role, std::string_view kind, const Value& activities) {
    if (!kGone.of(role).has(kind)) return;
    std::erase_if(kGone.of(role).member(kind).changeItems(),
                  [&](const Value& gone) { return !sameIn(activities, gone).isNothing(); });
}

/// While the file can't be read, nothing is taken away and nothing begins.
void followTheFile(Role& role) {
    // Without readable content the role keeps the activities it has.
    const Value* listed = kActivitiesFile.content();
    if (!listed) return;
    endWhatIsGone(role, *listed);
    const Value before = role.game["ActivityGm"];
    Value activities = Value::record();
    // This kind is carried over whole, without comparing it with the file.
    if (before.has(kTimeHeroes)) activities.set(kTimeHeroes, before[kTimeHeroes]);
    for (const auto& [kind, written] : listed->members()) {
        Value all = written;
        for (Value& activity : activitiesIn(all))
            activity = offered(role, kind, activity, knownBefore(role, kind, activity));
        if (all.isList()) putFirstWhatRuns(all.changeItems());
        // Must follow the loop above, in which knownBefore may still need the progress of the
        // entries that are dropped here.
        forgetReturned(role, kind, all);
        activities.set(kind, all);
    }
    // Stored at the end, because knownBefore reads the role's former activities until then.
    role.game.store("ActivityGm", activities);
}

const OnNewRole atFirst{followTheFile, Turn::First};
// Early, so that the handlers that renew daily limits work on the activities as the file has them
// today.
const OnNewDay everyDay{followTheFile, Turn::Early};
const OnDayOver ended{[](Role& role) {
    const Value all = role.game["ActivityGm"];
    for (const auto& [kind, known] : all.members()) {
        if (kind == kTimeHeroes) continue;
        // Going through changeAll stores the marks that payWhatIsLeft leaves, which keep the next
        // day's turn from paying again.
        changeAll(role, kind, [&](Value& activity) {
            if (gmBaseInfo(activity).isGoneAt(serverTime())) payWhatIsLeft(role, kind, activity);
        });
    }
}};
const OnArrival atLogin{[](Role& role, Players&) { followTheFile(role); }};

// --- what runs ------------------------------------------------------------------------------------------

std::string pathOf(std::string_view kind) { return fmt::format("ActivityGm.{}", kind); }

using IsOn = bool (GmBaseInfo::*)(std::int64_t moment) const;

bool isOnAt(IsOn isOn, const Value& activity, std::int64_t moment = serverTime()) {
    return (gmBaseInfo(activity).*isOn)(moment);
}

/// Runs a step, and says so when it changes what will be gone with the next sign-in.
template <class Answer>
Answer change(std::string_view kind, Value& activity, const ActivityStep<Answer>& step) {
    // The comparison sits in a destructor so that it runs after the step, whether the step returns
    // something or void. It logs and undoes nothing. Any other change would be lost when
    // followTheFile next builds the activity from the file, as takeProgress carries over progress
    // alone.
    struct Watch {
        ~Watch() {
            if (kind != kTimeHeroes && !differsInProgressOnly(kind, before, activity))
                platform::logError("{} is changed beyond the progress that Progress.cpp names", kind);
        }
        std::string_view kind;
        Value before;
        const Value& activity;
    } const watch{kind, activity, activity};
    return step(activity);
}

Reply changeWhile(IsOn isOn, const Request& request, std::string_view kind, const ActivityChange& step) {
    // The step works on a copy, which is written back whole. It must not store anything in the
    // same kind itself, or that would be overwritten.
    Value all = request.role.game["ActivityGm"][kind];
    const auto activities = activitiesIn(all);
    // A kind with a single activity needs no id in the request; in a list the request's id
    // decides.
    const auto wanted =
        all.isRecord() ? activities.begin() : std::ranges::find(activities, gmActId(request.body), gmActId);
    if (wanted == activities.end() || !isOnAt(isOn, *wanted)) return EErrorCode::ActivityOver;
    // A refusal drops the changes to the activity but not what the step did to the role, so steps
    // have to refuse before they give anything.
    if (const auto refusal = change(kind, *wanted, step)) return *refusal;
    request.role.game.store(pathOf(kind), all);
    return Value::record({{std::string(kind), all}});
}

/// Whose terms are kept with an order: what was to be reached by it, and what a pack held.
constexpr std::string_view kOrderedByTerms[] = {"DirectGift",          "PrivilegeDraw",    "RechargeDaily",
                                                "RechargeDailySingle", "RechargeDailySum", "RechargeSingle",
                                                "RechargeSum",         "RobTreasure",      "SigniaCard"};

bool isOrderedByTerms(std::string_view kind) { return std::ranges::count(kOrderedByTerms, kind) > 0; }

Value termsOf(std::string_view kind, Value activity) {
    // For other kinds the id is enough to show later that the activity was running.
    if (!isOrderedByTerms(kind)) return Value::record({{"ActId", activity["ActId"]}});
    removeProgress(kind, activity);
    return activity;
}

void changeAsOrdered(std::string_view kind, Value& activity, const OrderTime& ordered,
                     const ActivityStep<void>& change) {
    Value then = sameIn(ordered.activities[kind], activity);
    // An order without noted activities goes by time: the activity must have been running at that
    // moment. Otherwise it must be among those noted.
    const bool isMeant = ordered.activities.isNothing() ? isOnAt(&GmBaseInfo::isRunningAt, activity, ordered)
                                                        : !then.isNothing();
    if (!isMeant) return;
    if (then.isNothing() || !isOrderedByTerms(kind)) return change(activity);
    // The step runs on the terms of the order with today's progress, and the new progress then
    // goes back into today's activity. If a pack held 50 when it was ordered and holds 30 now, the
    // step sees 50, while the activity still offers 30.
    takeProgress(kind, activity, then);
    change(then);
    takeProgress(kind, then, activity);
}

}  // namespace

Reply changeActivity(const Request& request, std::string_view kind, const ActivityChange& change) {
    return changeWhile(&GmBaseInfo::isRunningAt, request, kind, change);
}

// Reaches further than changeActivity: what is still shown after its run can be claimed here.
Reply changeShownActivity(const Request& request, std::string_view kind, const ActivityChange& change) {
    return changeWhile(&GmBaseInfo::isShownAt, request, kind, change);
}

void changeAll(Role& role, std::string_view kind, const ActivityStep<void>& step) {
    Value all = role.game["ActivityGm"][kind];
    if (!all.isTable()) return;
    for (Value& activity : activitiesIn(all)) change(kind, activity, step);
    role.game.store(pathOf(kind), all);
}

void changeRunning(Role& role, std::string_view kind, const ActivityStep<bool>& progress) {
    changeAll(role, kind, [&](Value& activity) {
        // The step's answer isn't used; changeAll stores the kind either way.
        if (isOnAt(&GmBaseInfo::isRunningAt, activity)) progress(activity);
    });
}

void changeOrdered(Role& role, std::string_view kind, const OrderTime& orderedTm,
                   const ActivityStep<void>& change) {
    const auto changeIfMeant = [&](Value& activity, bool isGone) {
        const Value before = activity;
        changeAsOrdered(kind, activity, orderedTm, change);
        // Nothing is mailed for an activity that the order didn't touch.
        if (activity == before) return;
        // The player can no longer claim in an activity that is gone or not shown, so what the
        // order has earned is mailed at once.
        if (isGone || !isOnAt(&GmBaseInfo::isShownAt, activity)) payWhatIsLeft(role, kind, activity);
    };
    changeAll(role, kind, [&](Value& activity) { changeIfMeant(activity, false); });
    Value gone = kGone.of(role)[kind];
    for (Value& activity : activitiesIn(gone)) changeIfMeant(activity, true);
    // Written back after the loop, with both the order's progress and the marks of what was
    // mailed.
    if (!gone.isNothing()) kGone.of(role).set(kind, gone);
}

Value activitiesOn(const Role& role) {
    Value on = Value::record();
    // A kind with a single activity becomes a list here too, which sameIn searches just as well.
    for (const auto& [kind, known] : role.game["ActivityGm"].members())
        for (const Value& activity : activitiesIn(known))
            if (isOnAt(&GmBaseInfo::isRunningAt, activity)) on.member(kind).push(termsOf(kind, activity));
    return on;
}

bool isActivityOn(const Role& role, std::string_view kind) {
    return isActivityOn(role, kind, [](const Value&) { return true; });
}

bool isActivityOn(const Role& role, std::string_view kind, const ActivityStep<bool>& isMeant) {
    // Taken by value, so a check that alters the activity leaves the role as it was.
    return std::ranges::any_of(activitiesIn(role.game["ActivityGm"][kind]), [&](Value activity) {
        return isOnAt(&GmBaseInfo::isRunningAt, activity) && isMeant(activity);
    });
}

Value hiddenPartOf(std::string_view kind, const Value& actId) {
    const Value* listed = kActivitiesFile.content();
    // Empty when the file can't be read or doesn't list the id, so callers have to test what they
    // get.
    return listed ? (*listed)[kind].entryWith("ActId", actId)["Hidden"] : Value();
}

GmBaseInfo describeActivity(ServerText title, ServerText content, std::int64_t start, std::int64_t end) {
    // One span serves both as the running time and as the shown time; baseOf overwrites the latter
    // where the file asks for it.
    return {std::move(title), std::move(content), start,         end, start, end,
            dateOf(start),    dateOfEnd(end),     dateOfEnd(end)};
}
