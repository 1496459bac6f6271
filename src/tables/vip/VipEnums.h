#pragma once

enum class EVipGoodsType {
    Common = 1,
    Month,
    SuperMonth,
    DailyLimit,
    PrivilegeLimit,
    TreasureLimit,
    SevenDays,
    Subscribe
};
