#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/MineWar.h"

/// An altar at the end of a row or column of mines. It tells its name to a finger that stays on it.
class qyMineCrossNodeBuff : public Parts {
public:
    explicit qyMineCrossNodeBuff(int buffId);
    void refresh(const MineMap::Buff& buff);

private:
    void hideTip();

    std::string folder_;
    std::string name_;
};
