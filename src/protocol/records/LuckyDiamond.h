#pragma once
#include "base/data/Described.h"

/// The next draw of the lucky diamond: ActivityAct.LuckyDiamond.
struct LuckyDiamond {
    /// What it costs; 0 when none is left today.
    int Diamond = 0;
    int NeedVip = 0;
    /// The most that it may bring.
    int MaxIncome = 0;
};
BOOST_DESCRIBE_STRUCT(LuckyDiamond, (), (Diamond, NeedVip, MaxIncome))

/// Somebody who has won lately: a row of `RecordList`.
struct LuckyWinner {
    std::string RoleName;
    int Diamond = 0;
};
BOOST_DESCRIBE_STRUCT(LuckyWinner, (), (RoleName, Diamond))
