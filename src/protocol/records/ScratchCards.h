#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

/// A card of covered fields, whose symbols win prizes.
struct ScratchCards : GmActivity {
    static constexpr const char* kToldAs = "ScratchCard";

    static constexpr int kFields = 9;

    struct Win {
        int Index = 0;
        /// Its grade, from 0 for the best.
        int Prize = 0;
        ClaimState State{};
        /// The symbols that it takes. One that stands here three times must have been uncovered three times.
        std::vector<int> BallList;
        std::vector<Award> AwardList;
    };
    /// The symbols from the first field on, 0 where it is still covered.
    std::vector<int> ScratchCard;
    std::vector<Win> ScratchPrize;
    int ResetDiamond = 0;
    int ResetMax = 0;
    int ResetCount = 0;

    int resetsLeft() const { return ResetMax - ResetCount; }
    /// A new one would be the same.
    bool isUntouched() const {
        return std::ranges::all_of(ScratchCard, [](int symbol) { return symbol == 0; });
    }
};
BOOST_DESCRIBE_STRUCT(ScratchCards::Win, (), (Index, Prize, State, BallList, AwardList))
BOOST_DESCRIBE_STRUCT(ScratchCards, (GmActivity),
                      (ScratchCard, ScratchPrize, ResetDiamond, ResetMax, ResetCount))
