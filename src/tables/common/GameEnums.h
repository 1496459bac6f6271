#pragma once

// The game's general kinds. Most numbers stand in the tables' cells or travel to and from the server.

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

/// Features that open step by step. The notice of a new one can wait for the main city up to Follower; the
/// preview of the next one knows those below 29 and the artifacts.
enum class EFuncType {
    MainTask = 1,
    Activity,
    Friends,
    Chat,
    DailyTask,
    Arena,
    Trial,
    Tech,
    World,
    Fate,
    HeroRefresh,
    Legion,
    Rank,
    Bgz,
    Cuilian,
    Pata,
    Smelt,
    Shop,
    GemSet,
    Follower,
    HeroSoul,
    Temple,
    FriendsBoss,
    EquipUpStar,
    EliteLevel,
    NightmareLevel,
    God,
    CrossServer = 29,
    MineWar,
    LegionDispute,
    WorldBoss = 34,
    CrossServerMineWar = 50,
    Artifact = 52,
    ArtifactStar,
};

enum class ERedPointType {
    Hero = 1,
    Bag,
    Equip,
    Friend,
    Legion,
    Mail,
    Task,
    Arena,
    Chat,
    Tech,
    HeroTrial,
    Bgz,
    World,
    GameLevel,
    Pub,
    Formation,
    GodLevelUp,
    GodStarUp,
    GodSkillUp,
    Wawaji,
    Preview,
    ArtiFact,
    Shop,
    E_MAX = Shop,
};

/// Where an item can be had.
enum class EItemGetWayType {
    GetWay_ForceAward = 1,
    GetWay_ShopNormal,
    GetWay_ShopShenMi,
    GetWay_ShopHonor,
    GetWay_ShopEquipSoul,
    GetWay_ShopLegion,
    GetWay_ShopExploit,
    GetWay_ShopWorld,
    GetWay_Pub,
    GetWay_Yuanzheng,
    GetWay_YuanzhengJiFen,
    GetWay_WishTurn,
    GetWay_Trial,
    GetWay_Pata,
    GetWay_PataJiFen,
    GetWay_PataDiaoluo,
    GetWay_WorldNode,
    GetWay_WorldTask,
    GetWay_VipGift,
    GetWay_Legionwar,
    GetWay_ArtifactWheel,
};

enum class EGetWayType { NormalItem = 1, Hero };

enum class ELinkType { Equip = 1, Hero };

enum class EForceEnterWay { Normal = 1, FragWay };

enum class EFormationTip { Arena = 1, Friend, Stranger };

enum class EChangeBaseInfoType { E_NAME = 1, E_LEGION, E_SEX, E_SIGN, E_CODE };

/// The effect that plays when something was raised.
enum class EChengGongFX {
    Shengji = 1,
    Jinjie,
    Qianghua,
    Shengxing,
    Ronglian,
    Hecheng,
    Chuangong,
    Cuilian,
    JieYin,
    Wukong,
    Fuling,
    Jihuo,
    Xiulian,
    Tupo,
    Xunlian,
    Zhuzao,
};

/// How far a new player has come.
enum class EProcessTracking {
    FirstRoleNameEnd = 1,
    FirstMainCityIn,
    FirstBarIn,
    FirstBarEnd,
    FirstFormationEnd,
    FirstForceLevelStart,
    FirstForceLevelBeforeEnd,
    FirstForceLevelEnd,
};

enum class ESubRoleInfoType { E_CREATE = 1, E_ENTER_GAME, E_LEVEL_UP };

enum class ELevelType { Normal = 1, Elite = 2, Nightmare = 3 };

/// The first three are numbered like the campaign's difficulties.
enum class ETargetTaskType {
    GameLevelNormal = 1,
    GameLevelElite,
    GameLevelHard,
    Pata,
    HeroTrial,
    HeroHandBook,
    HeroSoulHall,
};

enum class EPataLayerType { Fight = 1, Buff = 2, Award = 3 };

enum class ETrialLevel { Easy = 1, Normal, Difficult, Master, Abyss, Dead, MaxCount = Dead };

enum class ETaskType { Daily = 1, Success };

enum class EMainTaskType { RoleLevel = 1, GameLevelNormal, GameLevelElite, FightValue, BuildingUpgrade };

/// The first three are numbered like the campaign's difficulties.
enum class EActDoubleDropType { ForceNormal = 1, ForceElite, ForceNightmare, Pata, Bgz, HeroTrial };

enum class EBarrageDungeonType { HeroTrial = 1, Tuitu = 2 };
enum class EBarrageFontColorType { White = 1, Red };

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

enum class EBarType { Normal = 1, Friend, Country };

enum class EScrollNotifyType { BarHero = 1, LegionHongbao };
