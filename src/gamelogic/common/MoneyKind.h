#pragma once
#include <string_view>

#include "protocol/records/ExchangeInfo.h"
#include "tables/common/AwardEnums.h"

struct qyVipRecord;

/// A currency that the money panel can show.
struct MoneyKind {
    /// As layouts call it.
    std::string_view name;
    EMoneyPanelResType type{};
    /// Opens the window where more can be had; null where there is none.
    void (*offer)() = nullptr;
    /// Of what diamonds buy a few times a day: its count, and its limit.
    int ExchangeInfo::* boughtToday = nullptr;
    int qyVipRecord::* dailyLimit = nullptr;
    /// Of what no window offers: a text that says where more comes from.
    int lack = 0;
};

/// Null, with a log line, for an unknown name.
const MoneyKind* findMoneyKind(std::string_view name);
/// Null for what the money panel never shows.
const MoneyKind* findMoneyKind(EMoneyPanelResType type);
