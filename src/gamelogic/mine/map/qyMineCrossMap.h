#pragma once
#include "engine/MapView.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/mine/map/qyMineCrossNode.h"
#include "gamelogic/mine/map/qyMineCrossNodeBuff.h"

/// The map of a server's mines. What stands on it is made when the server first tells of it.
class qyMineCrossMap {
public:
    explicit qyMineCrossMap(engine::MapView& view);

    /// Comes nearer to the middle.
    void doShow();
    /// Shows the map of the server that the player looks at.
    void refresh();
    void onSecond();
    /// Goes to a point and marks it for a moment.
    void focusNode(int pointId);

private:
    engine::MapView& view_;
    qyUIAnimation* effectFocus_;
    std::map<int, std::unique_ptr<qyMineCrossNode>> nodelist_;
    std::map<int, std::unique_ptr<qyMineCrossNodeBuff>> bufflist_;
};
