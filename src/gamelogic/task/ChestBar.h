#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/Tasks.h"
#include "tables/task/qyActivenessRewardTable.h"

class qyAwardPreviewPop;

/// The points that tasks have earned, and the chests that stand where they open.
class ChestBar : Parts {
public:
    /// `claim` gets the points that open the chest.
    ChestBar(Node& bar, const qyActivenessRewardTable& chests, std::function<void(int points)> claim);
    void refresh(int points, const std::vector<DailyTask::Chest>& told);

private:
    void showChest(int number, const qyActivenessRewardRecord& chest, ClaimState state);

    const qyActivenessRewardTable& chests_;
    std::function<void(int points)> claim_;
    std::shared_ptr<qyAwardPreviewPop> preview_;
};
