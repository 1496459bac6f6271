#pragma once
#include "gamelogic/common/AwardTrackPage.h"

enum class EKingRoadTab { Level = 1, Task, Score, Rank };

/// The levels with their two tracks of awards.
class KingRoadLevelPage : public AwardTrackPage {
public:
    using AwardTrackPage::AwardTrackPage;

private:
    std::optional<AwardTrack> read() const override;
    void claim(int level) const override;
    void sell() const override;
    int milestones() const override { return 10; }
    int tooLow() const override { return 10223; }
};

/// The five tasks of the week.
class KingRoadTaskPage : public Page {
public:
    explicit KingRoadTaskPage(qyBaseWnd& wnd) : Page(wnd, "tasks") {}
    void refresh() override;
    void onSecond() override;
};

/// What the score can be exchanged for.
class KingRoadScorePage : public Page {
public:
    explicit KingRoadScorePage(qyBaseWnd& wnd) : Page(wnd, "scores") {}
    void refresh() override;
};

/// Who leads this season.
class KingRoadRankPage : public Page {
public:
    explicit KingRoadRankPage(qyBaseWnd& wnd) : Page(wnd, "ranks") {}
    void refresh() override;
};
