#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"

/// An award for every day on which the player did enough of the day's chores.
struct DailyActive : GmActivity {
    static constexpr const char* kToldAs = "DailyActive";

    /// 1 once taken.
    int State = 0;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(DailyActive, (GmActivity), (State, AwardList))

/// A gift for each word spoken through a horn, so many a day.
struct ChatHornGift : GmActivity {
    static constexpr const char* kToldAs = "ChatHornGift";

    /// The gifts that were taken, and those that were earned.
    int AwardCount = 0;
    int TotalCount = 0;
    int Limit = 0;
    std::vector<Award> AwardList;

    int waiting() const { return TotalCount - AwardCount; }
};
BOOST_DESCRIBE_STRUCT(ChatHornGift, (GmActivity), (AwardCount, TotalCount, Limit, AwardList))

/// The card of seven days, which stands among the gifts, as the operators sell it.
struct SigniaOffer : GmActivity {
    static constexpr const char* kToldAs = "SigniaCard";

    int State = 0;
    int GoodsId = 0;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(SigniaOffer, (GmActivity), (State, GoodsId, AwardList))
