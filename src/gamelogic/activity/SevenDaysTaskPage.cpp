#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/hero/featuredHero.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "tables/activity/qySevenDaysTaskTable.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { TimeLeft = 10383, Ended = 11485, DayNumber = 11726 };

constexpr int kDays = 6;

qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }
const Value& event() { return activities().getSevenDaysInfo(); }
std::string dayName(int day) { return fmt::format("day.{}", day); }

/// A task of the table, and how far the player has come with it.
struct Task {
    const qySevenDaysTaskRecord* design;
    Value progress;
    ClaimState state() const { return readAs<ClaimState>(progress["State"]); }
};

/// What can be claimed comes first, what has been claimed last.
std::vector<Task> tasksOf(int day) {
    std::vector<Task> tasks;
    for (const qySevenDaysTaskRecord& design : g_SevenDaysTaskTable.records())
        if (design.day == day && design.show != 0)
            tasks.push_back({&design, event()["TaskList"].entryWith("TaskId", design.taskid)});
    const auto place = [](const Task& task) {
        using enum ClaimState;
        const int group = task.state() == Waiting ? 0 : task.state() == NotReached ? 1 : 2;
        return std::pair(group, task.design->sort);
    };
    std::ranges::stable_sort(tasks, {}, place);
    return tasks;
}

bool isAllClaimed(int day) {
    const Value& tasks = event()["TaskList"];
    return !tasks.empty() && std::ranges::none_of(tasks.items(), [day](const Value& task) {
        return g_SevenDaysTaskTable.getOrEmpty(task["TaskId"].integer()).day == day &&
               readAs<ClaimState>(task["State"]) != ClaimState::Taken;
    });
}

void claim(const qySevenDaysTaskRecord& task) {
    g_WsMsgHandler->WS_ActivityGm_SevenDaysTaskAward_Req(event()["ActId"], task.taskid);
}

void showTask(Row& row, const Task& task, qyBaseWnd& wnd) {
    const qySevenDaysTaskRecord& design = *task.design;
    const bool isTaken = task.state() == ClaimState::Taken, isDone = task.state() != ClaimState::NotReached;
    row.root().setGrey(isTaken);
    row.setText("lbExp", fmt::format("+{}", design.exp));
    row.setText("lbDesc", design.desc.text);
    row.setText("lbProgress", fmt::format("{}/{}", task.progress["Count"].integer(),
                                          task.progress["Target"].integer(design.param1)));
    row.setShown("btnGet", isDone);
    row.setClaim("btnGet", task.state());
    row.onTap("btnGet", [&design, isTaken] {
        passOverSecondTap();
        if (!isTaken) claim(design);
    });
    row.setShown("btnGo", !isDone && !design.link.empty());
    row.onTap("btnGo", [&design, &wnd] {
        wnd.hide();
        qyLinkHelper::execLink(design.link);
    });
}

}  // namespace

void SevenDaysTaskPage::build() {
    for (int day = 1; day <= kDays; ++day) {
        part<Button>(dayName(day)).setTitle(formatText(DayNumber, day));
        onTap(dayName(day), [this, day] { choose(day); });
        redDot(dayName(day), [day] { return activities().hasTaskGiftByDay(day); });
    }
    onTap("btnExchange", toExchange_);
}

void SevenDaysTaskPage::refresh() {
    day_ = std::max(activities().getSevenDaysToday(), 1);
    showDay();
}

void SevenDaysTaskPage::showDay() {
    if (!event().isTable()) return;
    showTime();
    showSevenDaysLevel(*this);
    showFeaturedHero(Parts(part("featured")), event()["HeroId"].integer());
    const int today = shownToday_ = activities().getSevenDaysToday();
    for (int day = 1; day <= kDays; ++day) {
        setShown(dayName(day) + ".spLock", day > today);
        setShown(dayName(day) + ".lbDone", day <= today && isAllClaimed(day));
    }
    showTasks();
}

void SevenDaysTaskPage::choose(int day) {
    if (day > activities().getSevenDaysToday()) return;
    day_ = day;
    showTasks();
}

void SevenDaysTaskPage::showTasks() {
    for (int day = 1; day <= kDays; ++day) part<Button>(dayName(day)).setSelected(day == day_);
    list().fill(tasksOf(day_), [this](Row& row, const Task& task) { showTask(row, task, wnd); });
}

/// The next day may begin while the player looks on.
void SevenDaysTaskPage::onSecond() {
    showTime();
    if (event().isTable() && shownToday_ != activities().getSevenDaysToday()) showDay();
}

void SevenDaysTaskPage::showTime() {
    if (!event().isTable()) return setText("lbTime", getStringTable(Ended));
    const double left = secondsUntil(event()["GmBaseInfo"]["ActEndTm"]);
    setText("lbTime",
            left >= 0 ? getStringTable(TimeLeft) + qyUtil::timeLeftText(left) : getStringTable(Ended));
}
