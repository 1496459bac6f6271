#pragma once
#include "tables/common/Award.h"

class Value;

/// Takes what an answer changed about the player's possessions into the game data record, and shows what the
/// player gained by it.
class qyDataChange {
public:
    /// Applies the Wealth and DataChange of the answer's RetData. Answers whose windows show their own
    /// results bring no award window, nor does a caller that doesn't want one.
    void update(const Value& answer, bool showAwards = true);

    /// The gains of the last answer that had some.
    std::vector<Award> awardList;
};
