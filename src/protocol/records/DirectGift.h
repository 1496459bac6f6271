#pragma once
#include "protocol/records/GmActivity.h"
#include "protocol/records/PaidGoods.h"

/// Packs that the operators sell for money for a while.
struct DirectGift : GmActivity {
    std::vector<PaidGoods> GoodsList;
};
BOOST_DESCRIBE_STRUCT(DirectGift, (GmActivity), (GoodsList))
