#pragma once
#include <functional>
#include <string>

#include "gamebase/window/RowList.h"
#include "protocol/records/EAwardState.h"
#include "tables/common/Award.h"

/// What both kinds of task show in a row of their list.
struct TaskRow {
    std::string icon;
    std::string title;
    std::string desc;
    const std::vector<Award>& awards;
    EAwardState state{};
    /// What its buttons do: take the award, and lead to where the task is done.
    std::function<void()> claim;
    std::function<void()> go;

    void showIn(Row& row) const;
};
