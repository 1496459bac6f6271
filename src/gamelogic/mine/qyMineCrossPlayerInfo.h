#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/MineWar.h"

/// Who holds a place at a point, in the template "place" of its window.
class qyMineCrossPlayerInfo : public Parts {
public:
    explicit qyMineCrossPlayerInfo(Node& place);

    /// Null while nobody was told of.
    void refresh(const MinePointDetail::Slot* slot);
    /// Once a second: whether the holder is fought or protected now.
    void updateState();

    const MinePointDetail::Slot& slot() const { return slot_; }
    double protectionLeft() const;
    double fightLeft() const;
    /// Held, and neither fought nor protected.
    bool canBeFought() const;

private:
    MinePointDetail::Slot slot_;
};
