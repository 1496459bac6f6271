#pragma once
#include "gamelogic/home/EntryBar.h"
#include "gamelogic/home/HomePanel.h"
#include "gamelogic/home/Reminder.h"

/// The upper right of the home screen: two bars of activities (their rows: Shortcuts.h), the newcomers'
/// banner and the offer of a growth gift.
class qyMainWnd_Shortcut : public HomePanel {
public:
    qyMainWnd_Shortcut();
    void refresh();
    void onSecond() override;

    /// Back in the city: opens an offer that has just begun.
    void mainFunCheckGiftWnd();
    /// Opens any offer.
    void loginCheckGiftWnd();

private:
    void refreshMore();
    void refreshBanner();
    void refreshGrowthGift();
    /// How much the first of those behind 更多 presses.
    std::optional<Urgency> firstCall();

    EntryBar first_;
    EntryBar second_;
    Reminder openServerRank_;
    Reminder legionWar_;
    bool showsEvents_ = false;
    int bannerDay_ = 2;
    bool isBannerClosed_ = false;
    bool isOfferFresh_ = false;
};
