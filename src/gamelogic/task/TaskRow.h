#pragma once
#include <functional>
#include <string>

#include "gamebase/window/RowList.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

/// A task's two buttons, of which one is seen: "btnGo" leads to where it is done, "btnGetAward" takes what it
/// brought. Where the link's place is still closed, "lbLock" tells what opens it.
void showTaskButtons(Row& row, ClaimState state, std::function<void()> claim, std::string_view link,
                     std::function<void()> go);
/// The way alone, for rows that claim otherwise.
void showTaskWay(Row& row, bool isReached, std::string_view link, std::function<void()> go);

/// What both kinds of task show in a row of their list.
struct TaskRow {
    std::string icon;
    std::string title;
    std::string desc;
    const std::vector<Award>& awards;
    ClaimState state{};
    std::function<void()> claim;
    std::string_view link;
    std::function<void()> go;

    void showIn(Row& row) const;
};
