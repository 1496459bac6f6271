#pragma once
#include "gamebase/window/Parts.h"

/// A line that names one kind of bonus that a side brings into a battle, and what it raises.
class qyBuffLogItem : public Parts {
public:
    static constexpr int kKinds = 4;

    explicit qyBuffLogItem(Node& line) : Parts(line) {}

    /// The side has nothing of that kind.
    void showNone(int kind);
    /// An entry of a wave's `BattleAttrList`.
    void refresh(const Value& entry);

private:
    void showKind(int kind);
};
