#pragma once
#include "gamelogic/home/EntryBar.h"
#include "gamelogic/home/HomePanel.h"

/// The bar along the lower edge of the home screen: the features of every day, and the way to the campaign.
class qyMainMenu : public HomePanel {
public:
    qyMainMenu();
    void onSecond() override;

private:
    EntryBar features_;
    HomeCall fight_;
};
