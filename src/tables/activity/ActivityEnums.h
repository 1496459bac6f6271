#pragma once

/// The first three are numbered like the campaign's difficulties.
enum class EActDoubleDropType { ForceNormal = 1, ForceElite, ForceNightmare, Pata, Bgz, HeroTrial };

/// Operator activities by the names under which the server sends them.
enum class EGmActivityType {
    RechargeDaily = 1,
    RechargeDailySum,
    RechargeDailySingle,
    RechargeSingle,
    RechargeSum,
    ConsumSum,
    ConsumDailySum,
    LimitTimeShop,
    LoginDailySum,
    BarDrawGift,
    CollectHeroGift,
};
