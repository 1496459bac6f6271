#pragma once
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/task/ChestBar.h"

/// The chores of the day, and the chests that they open.
class DailyPage : public Page {
public:
    explicit DailyPage(qyBaseWnd& window) : Page(window, "daily") {}
    void build() override;
    void refresh() override;

private:
    std::optional<ChestBar> day_;
    std::optional<ChestBar> week_;
};
