#pragma once
#include "gamebase/window/Parts.h"
#include "tables/task/qyActivenessRewardTable.h"

class qyAwardPreviewPop;

/// The points that tasks have earned, and the chests that stand where they open.
class ChestBar : Parts {
public:
    /// `claim` gets the points that open the chest.
    ChestBar(Node& bar, const qyActivenessRewardTable& chests, std::function<void(int points)> claim);
    /// Takes the points (ActiveCount) and what has become of the chests (AwardList).
    void refresh(const Value& earned);

private:
    void showChest(int number, const qyActivenessRewardRecord& chest, const Value& earned);

    const qyActivenessRewardTable& chests_;
    std::function<void(int points)> claim_;
    std::shared_ptr<qyAwardPreviewPop> preview_;
};
