#pragma once
#include "gamebase/widget/qyCommonRadioProgress.h"
#include "gamebase/window/Parts.h"
#include "protocol/records/MineWar.h"
#include "tables/mine/qyMinenodeTable.h"

/// A point on the map of the mines: how many hold it, and whether it lies in ruins or has something to
/// collect.
class qyMineCrossNode : public Parts {
public:
    explicit qyMineCrossNode(int pointId);

    void refresh(const MineMap::Point& point);
    void onSecond();

private:
    void placeOnMap();
    void showRepair();
    bool isOwn() const;
    bool isWorthCollecting() const;
    void onClick();

    const qyMinenodeRecord& record_;
    std::string folder_;
    MineMap::Point point_;
    qyCommonRadioProgress* progress_;
    bool wasRuin_ = false;
};
