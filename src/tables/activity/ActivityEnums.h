#pragma once

/// The first three are numbered like the campaign's difficulties. The texts of their page follow this order.
enum class EActDoubleDropType { ForceNormal = 1, ForceElite, ForceNightmare, HeroTrial, Pata, Bgz };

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
