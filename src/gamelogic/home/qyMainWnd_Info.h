#pragma once
#include "gamelogic/home/EntryBar.h"
#include "gamelogic/home/HomePanel.h"

struct MainTip;

/// The upper left of the home screen: who the player is, a column of small things that wait, and what to look
/// forward to.
class qyMainWnd_Info : public HomePanel {
public:
    qyMainWnd_Info();
    /// The player has changed.
    void refresh();
    void onSecond() override;

private:
    void refreshHead();
    void refreshOffice();
    void setNextFunc();
    void refreshMarks();
    void setMainTip();
    void runMainTip();
    void onMainTip();

    EntryBar column_;
    HomeCall vip_, office_;
    const MainTip* mainTip_ = nullptr;
    int idleSeconds_ = 0;
};
