#pragma once
#include "gamelogic/common/AwardTrackPage.h"
#include "protocol/records/SevenDays.h"

/// The player's level in the seven days, on a header like "progress" of activity/seven_days.
void showSevenDaysLevel(Parts& page, const SevenDays& event);

/// The tasks of each day, which open one day after another.
class SevenDaysTaskPage : public Page {
public:
    /// The last day has no tasks: its tab leads to the exchange.
    SevenDaysTaskPage(qyBaseWnd& wnd, std::function<void()> toExchange)
        : Page(wnd, "tasks"), toExchange_(std::move(toExchange)) {}
    void build() override;
    /// Begins with today.
    void refresh() override;
    /// The same day again, after an answer.
    void showDay();
    void onSecond() override;

private:
    int dayToShow() const;
    void choose(int day);
    void showTasks();
    void showTime();

    std::function<void()> toExchange_;
    int day_ = 1;
    int shownToday_ = 0;
};

/// The levels with what they give to everybody, and to who has activated the emperor's awards.
class SevenDaysLevelPage : public AwardTrackPage {
public:
    using AwardTrackPage::AwardTrackPage;
    void refresh() override;

private:
    std::optional<AwardTrack> read() const override;
    void claim(int level) const override;
    void sell() const override;
    int milestones() const override { return 5; }
    int tooLow() const override { return 11727; }

    /// Nothing once it is over.
    std::optional<SevenDays> event_;
};

/// What the points beyond the last level can be exchanged for.
class SevenDaysScorePage : public Page {
public:
    explicit SevenDaysScorePage(qyBaseWnd& wnd) : Page(wnd, "scores") {}
    void refresh() override;
};
