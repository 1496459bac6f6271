#pragma once

/// What an award gives and a price asks for. Members without a comment are currencies: their award id is 0 or
/// -1, and the player's wealth holds them under the same name.
enum class ECommonAwardType {
    Gold = 1,
    Diamond = 2,
    Food = 3,
    Tili = 4,
    BarCard = 5,
    Soul = 6,
    EquipSoul = 7,
    Arena = 8,
    Bgz = 9,
    Legion = 10,
    DollsMoney = 11,
    BarMoney = 12,
    Horn = 13,
    WishTicket = 14,
    FriendPoint = 15,
    RoleExp = 19,
    VipExp = 20,
    Item = 21,       ///< by item template id
    EquipFrag = 22,  ///< by item template id
    Hero = 23,       ///< by hero template id
    HeroFrag = 24,   ///< by hero template id
    PurpleDiamond = 32,
    GoldenKey = 34,
    TigerTally = 35,
    Exploit = 36,
    Buckle = 37,
    ArtifactSoul = 38,
    ArtifactMoney = 39,
    ArtifactWheelCoin = 40,
    CatcherCoin = 41,
    PrivilegeCoin = 42,
    TreasureCoin = 43,

    // Materials whose count in the bag the money panel shows; no award is of these kinds.
    SkillBook = 101,
    Reset,
    Sweep,
    GemOpen,
};
using EMoneyPanelResType = ECommonAwardType;
using EMoneyType = ECommonAwardType;

/// What diamonds buy in the resource-purchase window.
enum class EExchangeType {
    Gold = 1,
    Food,
    Tili,
    Sweep,
    SkillBook,
    GemOpenHole,
    BarMoney,
    DollsMoney,
    WishTicket,
    FriendPoint,
    TigerTally,
    GoldenKey,
    ArtifactMoney,
    ArtifactSoul,
    ArtifactWheelCoin,
    CatcherCoin,
};

/// What the window for buying or exchanging a count does.
enum class EBatchType {
    E_BARMONEY = 1,
    E_BARCARD,
    E_TIGERTALLY,
    E_GOLDENKEY,
    E_WISHTICKET,
    E_ARTIFACTSOUL,
    E_ARTIFACTMONEY,
    E_ARTIFACTWHEELCOIN,
    E_KINGROAD,
    E_BUY,
    E_EXCHANGE,
    E_MutualExchange,
    E_JIZI,
    E_GMSEVENDAYS,
};
