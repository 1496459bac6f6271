#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/PataInfo.h"

/// A chest to choose, on a layer of the climb or of a sweep: a "card" of tower_parts.xml. The first of a
/// layer is free, the others cost diamonds.
class qyPataWnd_AwardItem : public Parts {
public:
    qyPataWnd_AwardItem(Node& cell, int index, EPataStateType mode = EPataStateType::Normal);
    /// The cards of a layer, which say what became of this one.
    void refresh(const PataInfo::Cards& cards, int layer);

private:
    void showTurned(const PataInfo::Card& card);
    void showPrice(int price);
    void turn() const;

    int index_;
    EPataStateType mode_;
    bool isTurned_ = false;
    int layer_ = 0;
};
