#pragma once
#include "protocol/ErrorCode.h"
#include "protocol/records/ExchangeInfo.h"
#include "protocol/records/GameData.h"
#include "tables/common/AwardEnums.h"

struct qyVipRecord;

/// What diamonds buy a few times a day, at a price that climbs with every time.
struct DailyExchange {
    EExchangeType type{};
    /// Counts today's times.
    int ExchangeInfo::* usedToday = nullptr;
    int qyVipRecord::* dailyLimit = nullptr;

    int limit(int vipLevel) const;
    /// In diamonds, of the next times after so many today. The last price goes on for ever.
    int price(int used, int times = 1) const;
    /// What one time brings.
    int gain() const;
    /// Why not so many times more today.
    std::optional<EErrorCode> refusal(const GameData& player, int used, int times) const;
};

/// Null for what is sold in any number.
const DailyExchange* findDailyExchange(EExchangeType type);
