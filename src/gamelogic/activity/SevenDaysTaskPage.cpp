/*
 * Shows the seven days' tasks under a tab for each of six days. refresh() picks the day to begin
 * with, showDay() draws the header and the marks on the tabs, and showTasks() fills the list for
 * day_. A tap on an open day changes day_ and only the list. Each drawing reads the event from the
 * handler again, so nothing but the chosen day and the last drawn today is kept here.
 */
#include "base/data/entryWith.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/hero/featuredHero.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/task/TaskRow.h"
#include "protocol/activity/Messages.h"
#include "tables/activity/qySevenDaysTaskTable.h"

namespace {

enum Text { DayNumber = 11726 };

constexpr int kDays = 6;

qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }
std::string dayName(int day) { return fmt::format("day.{}", day); }

/// A task of the table, and how far the player has come with it.
struct Task {
    // Points at the table's own record, which must outlive the row: showTask() keeps a reference
    // to it in its tap handlers.
    const qySevenDaysTaskRecord* design;
    SevenDays::Task progress;
};

/// What can be claimed comes first, what has been claimed last.
std::vector<Task> tasksOf(int day, const SevenDays& event) {
    std::vector<Task> tasks;
    for (const qySevenDaysTaskRecord& design : g_SevenDaysTaskTable.records())
        if (design.day == day && design.show != 0) {
            // A task the event doesn't mention still gets its row, with a default progress.
            const auto* told = entryWith(event.TaskList, &SevenDays::Task::TaskId, design.taskid);
            tasks.push_back({&design, told ? *told : SevenDays::Task()});
        }
    const auto place = [](const Task& task) {
        using enum ClaimState;
        const ClaimState state = task.progress.State;
        // The group outweighs the table's order: a waiting task with sort 9 becomes (0, 9) and
        // stands before an unreached one with sort 1, which is (1, 1).
        const int group = state == Waiting ? 0 : state == NotReached ? 1 : 2;
        return std::pair(group, task.design->sort);
    };
    std::ranges::stable_sort(tasks, {}, place);
    return tasks;
}

bool isAllClaimed(int day, const SevenDays& event) {
    // none_of is true for an empty list, so that case is ruled out first; otherwise a day would
    // pass for done before any task has been told.
    return !event.TaskList.empty() && std::ranges::none_of(event.TaskList, [day](const auto& task) {
        return g_SevenDaysTaskTable.getOrEmpty(task.TaskId).day == day && task.State != ClaimState::Taken;
    });
}

void showTask(Row& row, const Task& task, const Value& actId, qyBaseWnd& wnd) {
    const qySevenDaysTaskRecord& design = *task.design;
    const ClaimState state = task.progress.State;
    const bool isTaken = state == ClaimState::Taken, isDone = state != ClaimState::NotReached;
    // A Target of 0 means that none was told, and the table's param1 takes its place.
    const int target = task.progress.Target != 0 ? task.progress.Target : design.param1;
    row.root().setGrey(isTaken);
    row.setText("lbExp", fmt::format("+{}", design.exp));
    row.setText("lbDesc", design.desc.text);
    row.setText("lbProgress", fmt::format("{}/{}", task.progress.Count, target));
    row.setShown("btnGet", isDone);
    row.setClaim("btnGet", state);
    row.onTap("btnGet", [&design, isTaken, actId] {
        passOverSecondTap();
        // actId and isTaken are as of the last drawing of the row; showTasks() replaces them with
        // a new handler.
        if (!isTaken) ask::WS_ActivityGm_SevenDaysTaskAward_Req(actId, design.taskid);
    });
    showTaskWay(row, isDone, design.link, [&design, &wnd] {
        wnd.hide();
        qyLinkHelper::execLink(design.link);
    });
}

}  // namespace

void SevenDaysTaskPage::build() {
    for (int day = 1; day <= kDays; ++day) {
        part<Button>(dayName(day)).setTitle(formatText(DayNumber, day));
        // Worked out at the tap and not here, so a day that opens later can be chosen without
        // building the page again.
        const auto obstacle = [day] { return tellIf(day > activities().getSevenDaysToday(), texts::Locked); };
        onTapUnless(part<Button>(dayName(day)), obstacle, [this, day] { choose(day); });
        redDot(dayName(day), [day] { return activities().hasTaskGiftByDay(day); });
    }
    onTap("btnExchange", toExchange_);
}

/// Where it has no beginning, all days are open, and the player takes them one by one.
int SevenDaysTaskPage::dayToShow() const {
    const auto event = activities().getSevenDaysInfo();
    // Today can be below 1, but there is no tab for that, so day 1 is the least.
    if (!event || event->GmBaseInfo.ActStartTm > 0) return std::max(activities().getSevenDaysToday(), 1);
    // Stops at the first day with something left to claim: with days 1 and 2 done it shows 3. With
    // all of them done it stays on day 6.
    int day = 1;
    while (day < kDays && isAllClaimed(day, *event)) ++day;
    return day;
}

void SevenDaysTaskPage::refresh() {
    day_ = dayToShow();
    showDay();
}

void SevenDaysTaskPage::showDay() {
    const auto event = activities().getSevenDaysInfo();
    if (!event) return;
    showTime();
    showSevenDaysLevel(*this, *event);
    showFeaturedHero(Parts(part("featured")), event->HeroId);
    // Remembers which today the marks were drawn for, so that onSecond() notices when it changes.
    const int today = shownToday_ = activities().getSevenDaysToday();
    for (int day = 1; day <= kDays; ++day) {
        // With today at 3, days 4 to 6 get the lock, and only days 1 to 3 can be marked as done.
        setShown(dayName(day) + ".spLock", day > today);
        setShown(dayName(day) + ".lbDone", day <= today && isAllClaimed(day, *event));
    }
    showTasks();
}

void SevenDaysTaskPage::choose(int day) {
    day_ = day;
    showTasks();
}

void SevenDaysTaskPage::showTasks() {
    for (int day = 1; day <= kDays; ++day) part<Button>(dayName(day)).setSelected(day == day_);
    // With the event gone the list still fills from the table, with default progress.
    const SevenDays event = activities().getSevenDaysInfo().value_or(SevenDays());
    list().fill(tasksOf(day_, event),
                [this, id = event.ActId](Row& row, const Task& task) { showTask(row, task, id, wnd); });
}

/// The next day may begin while the player looks on.
void SevenDaysTaskPage::onSecond() {
    showTime();
    // showDay() and not refresh(), which would throw the player off the day they have chosen.
    if (activities().getSevenDaysInfo() && shownToday_ != activities().getSevenDaysToday()) showDay();
}

void SevenDaysTaskPage::showTime() {
    const auto event = activities().getSevenDaysInfo();
    if (!event) return setText("lbTime", getStringTable(texts::IsOver));
    setText("lbTime", gmTimeText(event->GmBaseInfo));
}
