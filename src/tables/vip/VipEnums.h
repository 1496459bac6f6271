/*
 * Tells apart the kinds of paid goods and the feats behind growth gifts, both numbered from 1.
 */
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

/// What a growth gift celebrates.
enum class E_GROWTH_TYPE { E_LEVEL = 1, E_PATA, E_AREA, E_FV, E_PVE, E_EQUIP, E_HERO, E_OFFICE };
