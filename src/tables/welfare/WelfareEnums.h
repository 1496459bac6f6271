#pragma once

enum class EActivityType {
    Sign = 1,
    SignAccum,
    Tili,
    Upgrade,
    Vip,
    Desire,
    LuckCat,
    Answer,
    LoginDiamond,
    RechargeTotal,
    E_MAX = RechargeTotal,
};
