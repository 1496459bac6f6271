#pragma once

/// What the welfare window shows, in the order of its tabs.
enum class EActivityType {
    Sign = 1,
    Answer,
    LuckCat,
    Desire,
    Tili,
    Upgrade,
    RechargeTotal,
    LoginDiamond,
    Vip,
    E_MAX = Vip,
};
