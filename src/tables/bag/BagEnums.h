/*
 * Names the kinds, slots, tabs and sources by which the bag and its screens tell things apart.
 * Some of the numbers are used as plain ints, such as an item's subType, so they have to agree
 * with the data. No enumerator has the value 0, so a zeroed field matches none of them.
 */
#pragma once

enum class EItemType { Equip = 1, Material, Gem, Box, Key, Fashion };

// Compared with an item's subType. The numbers have gaps, so don't count through them.
enum class EMaterialType {
    HeroSkillBook = 2,
    HeroExpPill = 3,
    HeroXilian = 4,
    HeroTupo = 5,
    HeroQuality = 6,
    HeroReset = 7,
    Dessert = 8,
    Sweep = 10,
    EquipCuilian = 12,
    GemOpenHole = 15,
    Magnifier = 16,
    UpStarStone = 17,
    GiftCard = 19,
    ScratchTicket = 20,
    GodLevel = 21,
    GodSkill = 22,
    GodStar = 23,
    OnlySale = 30,
    Artifact = 37,
};

enum class EEquipType { Weapon = 1, Armor, Mount, Cloak, Book, Magic };

/// Where a piece of equipment sits.
enum class EEquipSlotType { Hero = 1, Bag };

// MaxNum equals the last level instead of lying one past it, so a loop has to include it.
enum class EGemType { Level1 = 1, Level2, Level3, Level4, Level5, Level6, Level7, Level8, MaxNum = Level8 };

enum class EGemShape { Gold = 1, Water, Wood, Fire, Soli };

/// What happens to the chosen count of an item.
enum class EBagItemOption { E_SALE = 1, E_OPEN };

enum class EBagTab { Equip = 1, Item };

enum class EItemTab { All = 1, Consumables, Gemstone, GiftBag, Fashion };

enum class EEquipTab { All = 1, Wuqi, Mapi, Taozhuang, Suipian };

/// The filters that the equipment red point walks through.
enum class EEquipBagTab {
    // These take the numbers of EEquipTab, not of EEquipType: Magic is 4 here and 6 there.
    Weapon = static_cast<int>(EEquipTab::Wuqi),
    Armor = static_cast<int>(EEquipTab::Mapi),
    Magic = static_cast<int>(EEquipTab::Taozhuang),
};

/// Where an item can be had.
enum class EItemGetWayType {
    // The ways of an item are listed in the order of these numbers, so a new kind put in the
    // middle moves the later ones.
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

enum class EEquipForgeTab { Upgrade = 1, Emchant, Cuilian, StarUp, Compose, MaxNum = Compose };

enum class EDecomposeTab { Hero = 1, Equip, Gems, Reset, Chuangong, EquipChuan, E_MAX = EquipChuan };
