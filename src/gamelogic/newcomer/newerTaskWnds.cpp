/*
 * Shows seven days of newcomer tasks and the awards for their points, for two events that share
 * one window class. A constant Stage gives the class its event, title, claim requests and the
 * server answer to listen for. What is drawn is read from the event in the player's data, so a
 * claim merely sends a request and changes nothing itself; the event's acknowledgement then
 * redraws the window through showTold. Choosing a tab or a group redraws from the same data, and
 * onSecond keeps the time left current.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/newcomer/Events.h"
#include "gamecore/player/newcomer/qyActivityNewerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/net/gainedHeroes.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/task/TaskRow.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/newcomer/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"

namespace {

enum Text {
    Tomorrow = 11514,
    NextTitle = 13112,
    FirstTitle,
    DayNumber = 27702,
    OpensTomorrow,
    NotOpenYet,
    Unfinished,
    Finished
};

// A target's id is a score measured against this, so 40 stands at 40% of the bar's width.
constexpr float kFullBar = 100;
// kOfferGroup is both the number of the offer's group and the count of group buttons, as the offer
// comes last.
constexpr int kTargets = 5, kFeaturedHero = 2007, kOfferGroup = 3;

/// What sets the two events' windows apart.
struct Stage {
    // A pointer to a member, so that the constant needs no player to exist yet; event() applies it
    // to the current player's handler.
    NewerEvent qyActivityNewerHandler::* event;
    Text title;
    GameEvent changed;
    void (*claimTask)(int taskId);
    void (*claimTarget)(int score);
    /// The first event's days have two groups of tasks and an offer.
    bool hasGroups;
};

const Stage kFirst = {&qyActivityNewerHandler::first,
                      FirstTitle,
                      qyGameEvent::Event_ActivityNewer_Ack,
                      [](int id) { ask::WS_ActivityNewer_TaskAward_Req(id); },
                      [](int score) { ask::WS_ActivityNewer_Score_Req(score); },
                      true};
const Stage kNext = {&qyActivityNewerHandler::next,
                     NextTitle,
                     qyGameEvent::Event_ActivityNewerNext_Ack,
                     [](int id) { ask::WS_ActivityNewerNext_TaskAward_Req(id); },
                     [](int score) { ask::WS_ActivityNewerNext_Score_Req(score); },
                     false};

/// Seven days of tasks, one a tab, and the awards for their points.
class NewerTaskWnd : public qyTabWnd {
public:
    explicit NewerTaskWnd(const Stage& stage) : qyTabWnd("newcomer/newer_task"), stage_(stage) {
        hideAnimDurationFactor = 0.5F;
    }

    // Opening goes to day 1, so a caller who wants another day has to call selectDay afterwards.
    void refresh() { selectTab(1); }
    /// Or tomorrow, where the day is still far.
    void selectDay(int day) { selectTab(std::min(day, event().today() + 1)); }

private:
    /// With what the server last told of it.
    using Task = std::pair<const qyNewerTaskRecord*, NewerTasks::Task>;

    // Looked up at each call instead of being kept, so the window follows whatever handler g_Self
    // holds.
    NewerEvent& event() const { return (*g_Self->kActivityNewerHandler).*stage_.event; }

    void build() override {
        setText("lbTitle", getStringTable(stage_.title));
        setShown("groups", stage_.hasGroups);
        setShown("lbGoals", !stage_.hasGroups);
        for (int group = 1; group <= kOfferGroup; ++group)
            onTap(fmt::format("group.{}", group), [this, group] { selectGroup(group); });
        onTap("btnPreview", [this] { previewHero(); });
        // Reads the tab at the moment of the tap, so the day asked for is the one in view.
        onTap("btnBuy", [this] { ask::WS_ActivityNewer_Discount_Req(currTab()); });
        onWhileShown(stage_.changed, [this] { showTold(); });
        initTab(NewerEvent::kDays);
    }

    /// The days that have begun, and the next one to look at.
    bool bopen(int day) override { return !event().isTold() || day <= event().today() + 1; }

    // Draws before scrolling, so that the jump to the top applies to the new day's list.
    void doSelectTab() override {
        showTold();
        list().scrollTo(0);
    }

    void showTold() {
        // A call while the window is hidden stops here, so isSeen below is set only when the
        // player can really look at the event.
        if (!isShow()) return;
        // Without word from the server there is nothing to draw: the player gets a message and the
        // parts stay as they are.
        if (!event().isTold()) return g_Bubble.bubbleInfo(texts::EventIsOver);
        event().isSeen = true;
        showTargets();
        for (int day = 1; day <= NewerEvent::kDays; ++day) showDay(day);
        showGroups();
        // Fills in the time left at once instead of at the next tick.
        onSecond();
    }

    void onSecond() override {
        const double left = event().leftTime();
        setText("lbLeftTime", left > 0 ? qyUtil::timeLeftText(left) : getStringTable(texts::IsOver));
        // The buy button depends on whether the time is up, but it needs redrawing only when that
        // changes. If left goes from 1 to 0, exchange returns false while isOver_ becomes true,
        // and showOffer runs once; on later ticks both are true.
        const bool wasOver = std::exchange(isOver_, left <= 0);
        if (isOver_ != wasOver) showOffer();
    }

    // --- points and what they bring ------------------------------------------------------------------------

    void showTargets() {
        // A score of 40 fills 40 percent, while 100 or more is held at 99.99.
        constexpr double kNeverFull = 99.99;
        setNumber("lbScore", event().score());
        part<Progress>("barScore").setPercent(std::min<double>(event().score(), kNeverFull));
        int number = 0;
        for (const qyNewerTargetAwardRecord& target : event().targets.records()) {
            // Widgets are named target.1 to target.5, so further records of the table are left
            // out.
            if (++number > kTargets) break;
            showTarget(fmt::format("target.{}", number), target);
        }
    }

    void showTarget(const std::string& name, const qyNewerTargetAwardRecord& target) {
        Parts place(part(name));
        // The id is the score needed and also sets the place: on a bar 500 wide, id 40 gives 500 *
        // 40 / 100 = 200. The height set in the layout is kept.
        place.root().setPosition(
            part("barScore").contentSize().width * static_cast<float>(target.id) / kFullBar,
            place.root().position().y);
        const ClaimState state = claimState(event().score() >= target.id, event().isTargetTaken(target.id));
        place.setNumber("lbNeeded", target.id);
        auto& icon = place.part<qyItem>("icon");
        icon.refreshAward(firstAward(target.award), {.name = false});
        showClaim(icon, state);
        // The handler keeps a reference to the table's record, which must outlive it, and a copy
        // of the state as drawn. Only a waiting award sends a request; in other states the tap
        // shows what the target brings.
        icon.onTap([this, &target, state] {
            if (state != ClaimState::Waiting) return showOnlineAwardWnd(target.award), void();
            stage_.claimTarget(target.id);
        });
    }

    // --- the days ------------------------------------------------------------------------------------------

    void showDay(int day) {
        Parts tab(part(fmt::format("tab{}", day)));
        // With today() at 3, day 5 has 2 ahead and isn't open yet, day 4 opens tomorrow, and days
        // 1 to 3 are finished or unfinished.
        const int ahead = day - event().today();
        tab.whole<Button>().setTitle(formatText(DayNumber, day));
        tab.setText("lbMark", getStringTable(ahead > 1         ? NotOpenYet
                                             : ahead == 1      ? OpensTomorrow
                                             : isComplete(day) ? Finished
                                                               : Unfinished));
        RedDot::on(tab.root()).setWanted(event().hasTaskGift(day));
    }

    /// All its tasks are paid, and its offer, if there is one, is bought.
    bool isComplete(int day) const {
        // all_of holds for an empty list, so a day without told tasks counts as paid.
        const bool isPaid = std::ranges::all_of(
            tasksOf(day, 0), [](const Task& task) { return task.second.State == ClaimState::Taken; });
        return isPaid && (!stage_.hasGroups || g_Self->kActivityNewerHandler->getNewerDiscountState(day));
    }

    /// Those that the server tells of; 0 stands for all groups.
    std::vector<Task> tasksOf(int day, int group) const {
        std::vector<Task> tasks;
        // The server's entries lead and the table adds the rest; an entry whose id the table
        // doesn't know is skipped. Table days are offset by daysBefore: if that is 7, day 2 of the
        // window takes the records of day 9.
        for (const NewerTasks::Task& entry : event().tasksTold()) {
            const qyNewerTaskRecord* task = event().tasks.getRecord(entry.TaskId);
            if (task && task->day == event().daysBefore + day && (group == 0 || task->showtype == group))
                tasks.emplace_back(task, entry);
        }
        return tasks;
    }

    // --- a day's groups ------------------------------------------------------------------------------------

    void selectGroup(int group) {
        group_ = group;
        showGroups();
        list().scrollTo(0);
    }

    void showGroups() {
        const bool showsOffer = stage_.hasGroups && group_ == kOfferGroup;
        // One look at the offer, on whichever day, silences its red dot for all days as long as
        // this window object lives.
        hasSeenOffer_ |= showsOffer;
        bool hasCalled = false;  // the next one to go to is enough
        for (int group = 1; group <= kOfferGroup; ++group) {
            auto& button = part<Button>(fmt::format("group.{}", group));
            button.setSelected(group == group_);
            const bool hasNews = group == kOfferGroup ? isOfferNew() : event().hasTaskGift(currTab(), group);
            // The open group gets no dot, and of the others just the first with news does. If
            // groups 1 and 3 have news while 2 is open, 1 is marked and 3 is not. hasCalled must
            // be updated after this line, or a group would silence itself.
            RedDot::on(button).setWanted(hasNews && group != group_ && !hasCalled);
            hasCalled |= hasNews && group != group_;
        }
        setShown("offer", showsOffer);
        setShown("list", !showsOffer);
        if (showsOffer)
            showOffer();
        else
            showTasks();
    }

    bool isOfferNew() const {
        // The offer calls for attention only if it could be bought by its day: the day has begun
        // and it isn't bought yet.
        return !hasSeenOffer_ && currTab() <= event().today() &&
               !g_Self->kActivityNewerHandler->getNewerDiscountState(currTab());
    }

    void showOffer() {
        // A day missing from the discount table leaves the icon and prices untouched; the button
        // below is set regardless.
        if (const auto* offer = g_NewerDiscountTable.getRecord(currTab())) {
            part<qyItem>("offerIcon").refreshAward(firstAward(offer->award));
            setNumber("lbShownPrice", offer->showDiamond);
            setNumber("lbPrice", offer->saleDiamond);
        }
        const bool isBought = g_Self->kActivityNewerHandler->getNewerDiscountState(currTab());
        const bool isOver = event().leftTime() <= 0, hasBegun = currTab() <= event().today();
        auto& buy = part<Button>("btnBuy");
        // The order of the tests matters: a bought offer says so even after the event has ended,
        // and Tomorrow is left for a day that hasn't begun while time remains.
        buy.setTitle(getStringTable(isBought   ? texts::Bought
                                    : isOver   ? texts::IsOver
                                    : hasBegun ? texts::Buy
                                               : Tomorrow));
        buy.setEnabled(!isBought && !isOver && hasBegun);
    }

    void showTasks() {
        // Where the stage has no groups, 0 takes the whole day and group_ plays no part.
        std::vector<Task> tasks = tasksOf(currTab(), stage_.hasGroups ? group_ : 0);
        // Sorts by turn, then by id: waiting awards first, then tasks that can be worked on,
        // locked ones, and paid ones last. Task 12 with its award waiting comes before task 4 in
        // progress.
        std::ranges::stable_sort(tasks, {}, [](const Task& task) {
            const ClaimState state = task.second.State;
            // Taken is tested before the lock, so a paid task goes to the end even when its link
            // is locked.
            const int turn = state == ClaimState::Waiting ? 0
                             : state == ClaimState::Taken ? 3
                             : isLocked(*task.first)      ? 2
                                                          : 1;
            return std::pair(turn, task.first->id);
        });
        list().fill(tasks, [this, hasBegun = currTab() <= event().today()](Row& row, const Task& task) {
            showTask(row, *task.first, task.second, hasBegun);
        });
    }

    // lockOf answers with a text, and an empty one means that the link is open.
    static bool isLocked(const qyNewerTaskRecord& task) {
        return !qyLinkHelper::lockOf(task.linkUrl).empty();
    }

    // Here task is a record of the event's table and not part of the vector built in showTasks, so
    // the tap handlers can refer to it after that vector is gone.
    void showTask(Row& row, const qyNewerTaskRecord& task, const NewerTasks::Task& entry, bool hasBegun) {
        const ClaimState state = entry.State;
        row.setText("lbName", task.name.text);
        // Tasks on the player's FV show the bare count; others show it against the target, such as
        // 3/5.
        row.setText("lbCount", task.is("Player", "FV") ? std::to_string(entry.Count)
                                                       : fmt::format("{}/{}", entry.Count, entry.Target));
        showAwards(row.part("awards"), task.awardList);
        // Sets the buttons as for a day that has begun. The lines below then hide them for
        // tomorrow's tasks, so they have to come after this call.
        showTaskButtons(
            row, state, [this, &task] { stage_.claimTask(task.id); }, task.linkUrl,
            [this, &task] {
                qyLinkHelper::execLink(task.linkUrl);
                hide();
            });
        row.setShown("btnTomorrow", !hasBegun);
        if (hasBegun) return;
        for (const char* later : {"btnGetAward", "btnGo"}) row.setShown(later, false);
        row.setText("lbLock", "");
    }

    /// This window comes back when the preview closes.
    void previewHero() {
        const qyHeroRecord* hero = g_HeroTable.getRecord(kFeaturedHero);
        // Without a table record for the featured hero, the tap does nothing.
        if (!hero) return;
        giveWayTo(showHeroPreview(hero->country, kFeaturedHero));
    }

    // Held by reference, so the stage must outlive the window; both stages are constants of this
    // file.
    const Stage& stage_;
    // Stays as it is when another tab is selected, so the player keeps to the same group from day
    // to day.
    int group_ = 1;
    bool isOver_ = false;
    bool hasSeenOffer_ = false;
};

// Openers and RegisterWnd tell windows apart by class, so each event needs a type of its own
// though the behaviour is shared.
class qyNewerTaskWnd : public NewerTaskWnd {
public:
    qyNewerTaskWnd() : NewerTaskWnd(kFirst) {}
};
class qyNewerNextTaskWnd : public NewerTaskWnd {
public:
    qyNewerNextTaskWnd() : NewerTaskWnd(kNext) {}
};

// Registers the day selection too, which the second event's window doesn't offer.
const RegisterWnd<qyNewerTaskWnd> first(showNewerTaskWnd, selectNewerTaskDay);
const RegisterWnd<qyNewerNextTaskWnd> next(showNewerNextTaskWnd);

}  // namespace
