#pragma once
#include "gamebase/window/qyTabWnd.h"

enum class EKingRoadTab { Level = 1, Task, Score, Rank };

/// The levels with their two tracks of awards.
class KingRoadLevelPage : public Page {
public:
    explicit KingRoadLevelPage(qyBaseWnd& wnd) : Page(wnd, "levels") {}
    void build() override;
    void refresh() override;
    void onFrame(double seconds) override;

private:
    /// The next tenth level beyond those in sight.
    int milestone();
    int shownMilestone_ = 0;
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
